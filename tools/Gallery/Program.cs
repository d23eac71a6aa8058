using Gallery;

// What the gallery can write: the command, what comes out, and who does it.
(string Command, string About, Action<string> Write)[] commands =
[
    ("kit --png FILE", "every piece of the kit", file => Save(new KitSheet(), file)),
    ("scenery --png FILE", "home page, backdrop and offers", file => Save(new ScenerySheet(), file)),
    ("effects --png FILE", "sparkles, confetti and dust, moment by moment", file => Save(new EffectsSheet(), file)),
    ("sounds --wav FOLDER", "every sound and tune, with a table of their levels", SoundFiles.Write),
];

foreach (var (command, _, write) in commands)
{
    if (args.Length == 3 && command.StartsWith($"{args[0]} {args[1]} ", StringComparison.Ordinal))
    {
        write(args[2]);
        return 0;
    }
}

Console.Error.WriteLine("Shows parts of the game alone.\n");
foreach (var (command, about, _) in commands)
    Console.Error.WriteLine($"    dotnet run --project tools/Gallery -- {command,-24}{about}");

return 1;

static void Save(ArtSheet sheet, string file)
{
    using (sheet)
        sheet.Save(file);
}
