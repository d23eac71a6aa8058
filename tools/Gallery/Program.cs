using Gallery;
using Quenmarsh.Vellacor.Endless;

// The first thing to see of a page should be the page.
TutorialController.IsLeftOut = true;
if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine(GalleryCatalog.Help);
    return 2;
}

if (options.Recordings is { } folder)
{
    SoundFiles.Write(folder);
    return 0;
}

if (options.Name is null)
{
    Console.WriteLine(GalleryCatalog.Help);
    return 0;
}

if (options.Picture is { } file && GalleryCatalog.SheetNamed(options.Name) is { } sheet)
{
    using (sheet)
        sheet.Save(file);

    return 0;
}

if (GalleryCatalog.Find(options.Name) is not { } game)
{
    Console.Error.WriteLine($"There is no '{options.Name}' in the gallery.");
    Console.Error.WriteLine(GalleryCatalog.Help);
    return 1;
}

if (options.Picture is not null)
{
    FrameStrip.Save(game, options);
    return 0;
}

var settings = new WindowSettings("Gallery") { IsDeveloper = true, DataFolder = Path.Combine(Path.GetTempPath(), "vellacor-gallery") };
return WindowProgram.Run(game, settings) ? 0 : 1;
