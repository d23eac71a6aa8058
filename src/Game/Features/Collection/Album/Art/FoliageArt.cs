using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>
/// Fans of leaves, or of crystals where nothing grows, that spring from both lower corners. The picture is as wide as the screen, so
/// that they go on in a wide window.
/// </summary>
sealed record FoliageArt(float Length, Land Land) : Art
{
    /// <summary>How far outside the screen they have their roots.</summary>
    const float RootsBeside = 14;

    public override SKSize Size => new(Screen.Width, Length);

    /// <summary>Ends at the screen's sides, or it would show at the edge of the page beside it.</summary>
    public override SKRect Bounds => Grown(0.16f * Length) with { Left = 0, Right = Size.Width };

    public override void Paint(SKCanvas canvas)
    {
        PaintFan(canvas, -RootsBeside, 1);
        PaintFan(canvas, Screen.Width + RootsBeside, -1);
    }

    void PaintFan(SKCanvas canvas, float x, int direction)
    {
        using var place = canvas.Moved(x, Length, Length / 100);
        canvas.Scale(direction, 1);
        foreach (var (turn, length, shade) in new[] { (2, 1.1f, 0.3f), (72, 0.9f, 0.25f), (22, 1.05f, 0.12f), (48, 0.9f, 0) })
        {
            using var blade = canvas.Moved(0, 0, length, turn);
            if (Land is Land.Moon or Land.Cave or Land.Snow)
                canvas.Crystal(SKColor.Parse("#5CC8F0").Dark(shade));
            else
                canvas.Leaf(SKColor.Parse("#1FA04E").Dark(shade));
        }
    }
}
