/*
 * Runs the gallery from the command line. Each block handles one mode and returns, so their order
 * decides which option wins when several are given: recordings, contact sheets, icons, help, a
 * named sheet, a frame strip and last a window. The exit code is 2 for arguments that can't be
 * read and 1 for a name that isn't found or a window run that fails.
 */
using Gallery;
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

if (options.Sheets is not null)
{
    if (ContactSheets.Save(options))
        return 0;

    Console.Error.WriteLine($"Nothing in the gallery is called '{options.Name}'.");
    return 1;
}

if (options.Icons is { } icons)
{
    IconFiles.Write(icons);
    return 0;
}

if (options.Name is null)
{
    Console.WriteLine(GalleryCatalog.Help);
    return 0;
}

// A sheet is looked up only when there is a file to draw into; otherwise the name goes on to the
// exhibits.
if (options.Picture is { } file && GalleryCatalog.SheetNamed(options.Name) is { } sheet)
{
    using (sheet)
        sheet.Save(file);

    return 0;
}

if (GalleryCatalog.Find(options.Name) is not { } found)
{
    Console.Error.WriteLine($"There is no '{options.Name}' in the gallery.");
    Console.Error.WriteLine(GalleryCatalog.Help);
    return 1;
}

var exhibit = found with { Save = options.Adjust(found.Save), Game = options.Adjust(found.Game) };
if (options.Picture is not null)
{
    FrameStrip.Save(exhibit, options);
    return 0;
}

var dataFolder = Directory.CreateTempSubdirectory("vellacor-gallery");
var settings = new WindowSettings("Gallery")
{
    IsDeveloper = true,
    Size = options.Windows is [var size, ..] ? size : null,
    DataFolder = dataFolder.FullName,
    CloudFolder = Path.Combine(dataFolder.FullName, "cloud"),
    UtcAtStart = exhibit.Save.Time is { } time ? PreparedSave.ParseTime(time)?.ToUniversalTime() : null,
};
// The settings point the data and cloud folders into the temporary folder, so it can be deleted
// only after Run has returned.
var succeeded = WindowProgram.Run(exhibit.Save.ApplyTo(exhibit.Game), settings);
dataFolder.Delete(recursive: true);
return succeeded ? 0 : 1;
