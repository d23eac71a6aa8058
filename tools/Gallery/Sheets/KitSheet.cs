/*
 * Paints the gradient backdrop over the whole sheet first, since it would cover anything drawn
 * before it, then calls the four drawing methods with rising offsets; Heading and Caption hold the
 * two text styles for labels.
 */
using SkiaSharp;

namespace Gallery;

/// <summary>Every piece of the kit at its true size.</summary>
sealed partial class KitSheet() : ArtSheet(2160, 3100)
{
    protected override void Draw()
    {
        Canvas.Fill(Shape.Box(0, 0, Width, Height), Brush.Down(Palette.LightBackdrop, Palette.Backdrop, Palette.DeepBackdrop));
        DrawCoins(40);
        DrawSlots(804);
        DrawButtons(1900);
        DrawSheets(2338);
    }

    void Heading(string text, float y) =>
        Text(text, 52, y + 16,
            new("display", 52, SKColors.White) { Outline = Palette.OnBackdrop, OutlineWidth = 5, Depth = 4 }, TextAlign.Left);

    void Caption(string text, float x, float y, SKColor? color = null, float size = 26) =>
        Text(text, x, y, new("text", size, color ?? Palette.Ink));
}
