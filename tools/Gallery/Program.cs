using Gallery;

if (args is not ["kit", "--png", var file])
{
    Console.Error.WriteLine("""
        Draws parts of the game's look.

            dotnet run --project tools/Gallery -- kit --png FILE    every piece of the kit on one sheet
        """);
    return 1;
}

KitSheet.Save(file);
return 0;
