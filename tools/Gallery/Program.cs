using Gallery;

Dictionary<string, Func<ArtSheet>> sheets = new()
{
    ["kit"] = () => new KitSheet(),
    ["scenery"] = () => new ScenerySheet(),
    ["effects"] = () => new EffectsSheet(),
};

if (args is [var name, "--png", var file] && sheets.TryGetValue(name, out var create))
{
    using var sheet = create();
    sheet.Save(file);
    return 0;
}

Console.Error.WriteLine("""
    Draws parts of the game's look.

        dotnet run --project tools/Gallery -- kit --png FILE        every piece of the kit
        dotnet run --project tools/Gallery -- scenery --png FILE    home page, backdrop and offers
        dotnet run --project tools/Gallery -- effects --png FILE    sparkles, confetti and dust, moment by moment
    """);
return 1;
