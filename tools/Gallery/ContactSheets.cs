/*
 * Draws the screens whose names match the wanted patterns and packs the pictures onto numbered PNG
 * sheets. Save runs one game for each matching name, and Add hands Lay a picture for every
 * language and window size. Lay fills the sheet row by row, keeping its position in shared fields,
 * and calls Finish when a picture no longer fits below. Finish writes the sheet and resets that
 * state, so it must also run once after the last picture.
 */
using System.IO.Enumeration;
using SkiaSharp;

namespace Gallery;

/// <summary>Draws many screens in several window sizes and languages, and lays them on sheets to compare them.</summary>
sealed class ContactSheets(string folder, Options options) : IDisposable
{
    /// <summary>The longer side of a picture on the sheet, in pixels.</summary>
    const int LongSide = 640;

    /// <summary>
    /// Four cells of 360 with gaps only between them make 1470. A 1080 x 1920 screen shrinks to
    /// just that width.
    /// </summary>
    const int SheetWidth = 4 * (360 + Gap) - Gap;
    const int SheetHeight = 2 * (LongSide + CaptionHeight + Gap);
    const int CaptionHeight = 24;
    const int Gap = 10;

    static readonly SKColor background = new(0xFF202028);

    readonly SKFont font = new(SKTypeface.FromFile(AssetFiles.Find("fonts/Nunito-Black.ttf")), 18);
    readonly SKPaint ink = new() { Color = SKColors.White, IsAntialias = true };
    SKSurface? sheet;
    int sheets;
    /// <summary>
    /// Top left corner of the next cell, where its caption goes; the picture starts CaptionHeight
    /// below it.
    /// </summary>
    SKPointI place;
    int rowHeight;

    /// <returns>False if no screen has a matching name.</returns>
    public static bool Save(Options options)
    {
        var patterns = (options.Name ?? "*").Split(',');
        var names = GalleryCatalog.Names.Where(name => patterns.Any(pattern => FileSystemName.MatchesSimpleExpression(pattern, name))).ToList();
        Directory.CreateDirectory(options.Sheets!);
        using var sheets = new ContactSheets(options.Sheets!, options);
        foreach (var name in names)
            sheets.Add(name);

        // Writes the last, partly filled sheet. Dispose would only throw it away.
        sheets.Finish();
        return names.Count > 0;
    }

    public void Dispose()
    {
        sheet?.Dispose();
        font.Dispose();
        ink.Dispose();
    }

    void Add(string name)
    {
        // The "is var" part always matches and only gives the path a name for the check and the
        // block.
        if (options.References is { } references && Path.Combine(references, name + ".png") is var file && File.Exists(file))
        {
            using var reference = SKImage.FromEncodedData(file);
            Lay(reference, "reference");
        }

        // Cannot be null here, because Save takes its names from the catalog's own exhibits, which
        // Find searches first.
        var found = GalleryCatalog.Find(name)!;
        using var game = options.Adjust(found.Save).Start(options.Adjust(found.Game));
        game.Advance(options.Moments.Max());
        foreach (var language in options.Languages)
        {
            Texts.ChangeLanguage(language);
            game.Frame(3);
            foreach (var size in options.Windows is [] ? [new SKSizeI(1080, 1920)] : options.Windows)
            {
                using var picture = game.DrawWindow(size);
                Lay(picture, $"{name} {language}");
            }
        }
    }

    void Lay(SKImage picture, string caption)
    {
        // Fits the longer side to 640: 1080 x 1920 becomes 360 x 640, and 1920 x 1080 becomes 640
        // x 360. Smaller pictures are enlarged.
        var scale = (float)LongSide / Math.Max(picture.Width, picture.Height);
        var (width, height) = ((int)(picture.Width * scale), (int)(picture.Height * scale));
        if (place.X > 0 && place.X + width > SheetWidth)
            place = new(0, place.Y + rowHeight);

        // A second row starts at 674 and ends by 1338, which fits into 1348; a third does not.
        // Finish also resets the place, so this picture then opens a new sheet at the top left.
        if (place.Y + height + CaptionHeight > SheetHeight)
            Finish();

        if (sheet is null)
        {
            sheet = SKSurface.Create(new SKImageInfo(SheetWidth, SheetHeight));
            sheet.Canvas.Clear(background);
            (place, rowHeight) = (default, 0);
        }

        if (place.X == 0)
            rowHeight = 0;

        sheet.Canvas.DrawText(caption, place.X + 4, place.Y + 18, SKTextAlign.Left, font, ink);
        var area = SKRect.Create(place.X, place.Y + CaptionHeight, width, height);
        sheet.Canvas.DrawImage(picture, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        rowHeight = Math.Max(rowHeight, height + CaptionHeight + Gap);
        place.X += width + Gap;
    }

    void Finish()
    {
        if (sheet is null)
            return;

        using (sheet)
        using (var picture = sheet.Snapshot())
            HeadlessGame.SavePicture(picture, Path.Combine(folder, $"{++sheets:00}.png"));

        // The surface is disposed by now. Null makes Lay create a new one and keeps Dispose from
        // touching the old one.
        sheet = null;
        place = default;
    }
}
