/*
 * Paints a gradient sky with 130 small stars of varying size and brightness.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The starry evening sky behind a pack opening.</summary>
public sealed record PackSkyArt : Art
{
    const int Stars = 130;

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        var sky = Brush.Down(Palette.Dimming, SKColor.Parse("#34209A"), SKColor.Parse("#8A2CD0"), SKColor.Parse("#FF5C9A"));
        // The gradient ends at 1640, around the height where the hill's crest begins.
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), sky.Between(0, 1640));
        // The fixed seed puts the stars in the same places on every repaint.
        var dice = new RandomSource(3);
        for (var i = 0; i < Stars; i++)
            canvas.Fill(
                Shape.Disc(dice.Range(0, 1080), dice.Range(0, 1400), 1 + 2.2f * dice.Value()), SKColors.White.Fade(0.2f + 0.6f * dice.Value()));
    }
}
