using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>An avatar on its coloured background, without a frame.</summary>
public sealed record PortraitArt(string Animal, SKColor Color, float Length) : Art
{
    public override SKSize Size => new(Length, Length);
    public override SKRect Bounds => Grown(0.12f * Length, below: 0.06f * Length);

    /// <summary>The line that frames follow, on a grid of 100 around the centre.</summary>
    internal static Shape Rim => Shape.Box(-45, -45, 90, 90, 25);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Length / 2, Length / 2, Length / 100);
        canvas.Shadow(Rim.Inset(-5), 5, 3.5f, 0.35f);
        canvas.Fill(Rim, Brush.Around(0, -8, 62, (Color.Light(0.75f), 0), (Color.Light(0.08f), 1)));
        canvas.DrawCentred(new IconArt(Animal, 72), 0, 2);
        canvas.InnerShadow(Rim.Inset(4), 3, 2, Palette.Shadow.Fade(0.35f));
    }
}
