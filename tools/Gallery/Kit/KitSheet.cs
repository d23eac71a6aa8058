/*
 * Renders the kit onto one bitmap of fixed size and writes it as a PNG. Save is the way in: it
 * creates the surface, lets a short-lived sheet draw its sections from top to bottom, then encodes
 * a snapshot. The drawing helpers share the canvas, which belongs to the surface, and the art
 * cache, which the sheet disposes.
 */
using SkiaSharp;

namespace Gallery;

/// <summary>Every piece of the kit at its true size, on one sheet.</summary>
sealed partial class KitSheet : IDisposable
{
    const int Width = 2160;
    const int Height = 3100;

    readonly ArtCache pictures = new();
    readonly SKCanvas canvas;

    KitSheet(SKCanvas canvas) => this.canvas = canvas;

    public static void Save(string file)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        // The inner block releases the art cache as soon as drawing is done; the surface must live
        // on for the snapshot.
        using (var sheet = new KitSheet(surface.Canvas))
            sheet.Draw();

        using var picture = surface.Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        using var output = File.Create(file);
        png.SaveTo(output);
    }

    public void Dispose() => pictures.Dispose();

    void Draw()
    {
        canvas.Fill(Shape.Box(0, 0, Width, Height + 300), Brush.Down(Palette.LightBackdrop.Dark(0.04f), Palette.Backdrop, Palette.DeepBackdrop));
        DrawCoins(40);
        DrawSlots(804);
        DrawButtons(1900);
        DrawSheets(2338);
    }

    void Heading(string text, float y) =>
        TextPainter.Draw(canvas, text, 52, y + 16, new("display", 52, SKColors.White) { Outline = Palette.OnBackdrop, OutlineWidth = 5, Depth = 4 }, TextAlign.Left);

    void Caption(string text, float x, float y, SKColor? color = null, float size = 26) =>
        TextPainter.Draw(canvas, text, x, y, new("text", size, color ?? Palette.Ink));

    void Put(Art art, float x, float y)
    {
        canvas.Save();
        canvas.Translate(x, y);
        pictures.Get(art, 1).Draw(canvas);
        canvas.Restore();
    }

    /// <summary>
    /// Put places art by its top-left corner, so half the size is taken off: a piece of 100 by 60
    /// centred on (200, 100) goes to (150, 70).
    /// </summary>
    void PutCentred(Art art, float x, float y) => Put(art, x - art.Size.Width / 2, y - art.Size.Height / 2);
}
