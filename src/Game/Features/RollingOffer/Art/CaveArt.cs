using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The light in the dragon's cave. It fills a window of any shape.</summary>
public sealed record CaveArt(TreasureColors Colors) : Art, IExtendsPastScreen
{
    /// <summary>The rock beside the screen reaches under that on it.</summary>
    const float Overlap = 6;

    public SKSize Area { get; init; } = new(Screen.Width, Screen.Height);

    public override SKSize Size => Area;

    public override float Detail => 0.25f;

    public bool IsOpaque => true;

    public Art Around(SKSize window) => this with { Area = window };

    public override void Paint(SKCanvas canvas)
    {
        var (left, top) = ((Area.Width - Screen.Width) / 2, (Area.Height - Screen.Height) / 2);
        var ground = Colors.Ground;
        canvas.Fill(
            Shape.Box(0, 0, Area.Width, Area.Height),
            Brush.Down((ground.Top, 0), (ground.Upper, 0.3f), (ground.Lower, 0.7f), (ground.Foot, 1)).Between(top, top + Screen.Height));

        using var place = canvas.Moved(left, top);
        canvas.Fill(Shape.Box(0, 0, Screen.Width, 1100), Brush.Around(540, 420, 640,
            (SKColor.Parse("#FFF6B0"), 0), (Palette.Glow.Mix(Colors.Light, 0.45f), 0.35f), (Colors.Light.Fade(0.8f), 0.7f), (Colors.Light.Fade(0), 1)));
        foreach (var x in (float[])[-left, Screen.Width - Overlap])
            canvas.Fill(Shape.Box(x, -top, left + Overlap, 1300 + top), CaveWallsArt.Rock(Colors).Between(0, 1300));

        // A tall window shows the rock above the cave, from which the creepers come.
        canvas.Fill(Shape.Box(0, -top, Screen.Width, top + Overlap), CaveWallsArt.Rock(Colors).Between(0, 1300));
        foreach (var (x, _) in CaveWallsArt.Creepers)
            canvas.DrawMirrored(Screen.Width / 2, () => canvas.Line(x, -top, x, 0, CreepersArt.Thickness, CreepersArt.Stem));
    }
}
