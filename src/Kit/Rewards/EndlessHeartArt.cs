/*
 * Paints the heart icon at full size and lays an infinity sign over it, in units of a hundredth of
 * Length.
 */
namespace UiKit;

/// <summary>A heart with an infinity sign.</summary>
public sealed record EndlessHeartArt(float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.16f * Length);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Draw(new IconArt(Icon.Heart, Length), 0, 0);
        using var place = canvas.Moved(Length / 2, 0.45f * Length, Length / 100);
        using var loop = Contour.Of("M0 0 C-9 -14 -24 -12 -24 0 C-24 12 -9 14 0 0 C9 -14 24 -12 24 0 C24 12 9 14 0 0 Z");
        // The wider dark stroke comes first, so the narrower white one leaves a dark edge along
        // both sides.
        canvas.Outline(loop, 12, Palette.Red.Dark(0.55f));
        canvas.Outline(loop, 7, SKColors.White);
    }
}
