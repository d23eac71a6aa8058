/*
 * Paints a gold-rimmed plate as a shield or a disc, from one contour that serves the shadow, the
 * rim and the face.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The plate behind a step's number: a shield on a checkpoint step, otherwise a disc; green once reached.</summary>
public sealed record StepPlateArt(float Length, bool IsShield, bool IsReached) : Art
{
    const float Grid = 150;
    const string Shield = "M0 -62 Q30 -46 62 -48 V4 Q58 48 0 72 Q-58 48 -62 4 V-48 Q-30 -46 0 -62 Z";
    const string Disc = "M-54 0 A54 54 0 0 1 54 0 A54 54 0 0 1 -54 0 Z";

    /// <summary>
    /// Being reached comes first, so a reached shield is green too and only its form still marks
    /// it.
    /// </summary>
    public SKColor Color => IsReached ? Palette.Green : IsShield ? Palette.Red : Palette.Blue;

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.1f * Length, below: 0.15f * Length);

    public override void Paint(SKCanvas canvas)
    {
        var form = IsShield ? Shield : Disc;
        using var place = canvas.Moved(Length / 2, Length / 2, Length / Grid);
        using (canvas.Moved(0, 12, 1.12f))
            canvas.FillContour(form, Palette.Shadow.Fade(0.5f), blur: 6);

        // Strokes lie half outside the contour: 12.5 dark and 9 gold, which leaves a dark edge of
        // 3.5. The fill must come last, as it covers their inner halves.
        canvas.StrokeContour(form, 25, Palette.Gold.Dark(0.55f));
        canvas.StrokeContour(form, 18, Brush.Down(Palette.Gold.Light(0.6f), Palette.Gold, Palette.DeepGold));
        canvas.FillContour(form, Brush.Down(Color.Light(0.3f), Color, Color.Dark(0.2f)), Color.Dark(0.5f), 4);
    }
}
