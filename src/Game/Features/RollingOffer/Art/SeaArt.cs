using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>Sunlit water above a sandy ground. It fills a window of any shape.</summary>
public sealed record SeaArt(TreasureColors Colors) : Art, IExtendsPastScreen
{
    const float Overlap = 6;
    const float BeamHeight = 1150;
    const float BeamBlur = 10;

    static readonly (float X, float Width, float Lean)[] beams = [(120, 90, -260), (330, 130, -150), (560, 110, 0), (770, 140, 140), (980, 90, 280)];

    public SKSize Area { get; init; } = new(Screen.Width, Screen.Height);

    public override SKSize Size => Area;

    public override float Detail => 0.5f;

    public bool IsOpaque => true;

    public Art Around(SKSize window) => this with { Area = window };

    public override void Paint(SKCanvas canvas)
    {
        var (left, top) = ((Area.Width - Screen.Width) / 2, (Area.Height - Screen.Height) / 2);
        var water = Colors.Ground;
        canvas.Fill(
            Shape.Box(0, 0, Area.Width, Area.Height),
            Brush.Down((water.Top, 0), (water.Upper, 0.2f), (water.Middle, 0.48f), (water.Lower, 0.78f), (water.Foot, 1)).Between(top, top + Screen.Height));

        using var place = canvas.Moved(left, top);

        // The beams go on above the screen as on it, and would meet in a point there. Their blurred upper ends lie outside.
        var rise = Math.Min((top + 3 * BeamBlur) / BeamHeight, 1 / 2.2f);
        foreach (var (x, width, lean) in beams)
        {
            var (upperX, upperWidth) = (x - lean * rise, width - 2.2f * width * rise);
            using var beam = Contour.Of(
                $"M{upperX - upperWidth / 2} {-rise * BeamHeight} H{upperX + upperWidth / 2} L{x + lean + 1.6f * width} {BeamHeight} H{x + lean - 1.6f * width} Z");
            canvas.Fill(beam, Brush.Down(SKColors.White.Fade(0.42f), SKColors.White.Fade(0)).Between(0, BeamHeight), BeamBlur);
        }

        canvas.DrawCentred(new GlowArt(420, Colors.Light.Fade(0.75f)), 540, 440);
        canvas.FillContour(
            "M-260 1100 Q-130 720 0 560 Q70 470 150 540 Q230 600 300 640 V1100 Z M1340 1100 Q1210 640 1080 520 Q1000 450 930 530 Q860 590 780 650 V1100 Z",
            Brush.Down(water.Middle.Light(0.14f), water.Middle.Fade(0)));

        // The sand beside the screen continues that on it, and reaches under it.
        foreach (var (x, height) in (ReadOnlySpan<(float, float)>)[(-left, SeaFloorArt.LeftEdge), (Screen.Width - Overlap, SeaFloorArt.RightEdge)])
            canvas.Fill(Shape.Box(x, height, left + Overlap, Area.Height - top - height), SeaFloorArt.Sand.Between(1730, Screen.Height));
    }
}
