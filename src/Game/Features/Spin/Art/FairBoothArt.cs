/*
 * Paints the fairground scenery in page coordinates, from back to front: tents and sparks first,
 * then the stage, and the awning over everything. Paint calls one helper for each layer, and they
 * share only the centre axis and the fixed tables of flags and sparks. A tent is described once,
 * on the left, and mirrored.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Everything that stands still around the wheel: tents, bunting, stage and awning. It goes on in a wide window, so what there is only one of is <see cref="FairPieceArt"/>.</summary>
public sealed record FairBoothArt : Art
{
    /// <summary>
    /// Half of the 1080 units that the stage and awning span; mirroring and the awning's stripes
    /// are measured from it.
    /// </summary>
    const float Axis = 540;

    static readonly (float X, float Y, float Turn, SKColor Color)[] flags =
        [(330, 352, 24, Palette.Gold), (408, 380, 12, Fairground.Aqua), (490, 388, -2, Palette.Cream)];

    static readonly (float X, float Y, float Radius)[] sparks = [(70, 540, 26), (1014, 520, 30), (150, 488, 14), (1046, 640, 14), (36, 660, 14), (936, 486, 13)];

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        // The sparks stay outside the mirroring, so their table lists both sides and they needn't
        // match.
        canvas.DrawMirrored(Axis, () => PaintTent(canvas));
        foreach (var (x, y, radius) in sparks)
            canvas.DrawCentred(new SparkArt(radius), x, y);

        PaintStage(canvas);
        PaintAwning(canvas);
    }

    static void PaintTent(SKCanvas canvas)
    {
        var cloth = SKColor.Parse("#C23C9C");
        // Reaches x 590, 50 past the axis, so the mirrored halves overlap and leave no gap in the
        // middle.
        canvas.Fill(Shape.Box(0, 1196, 590, 200), Brush.Down(cloth.Dark(0.2f), cloth));
        canvas.FillContour("M480 1030 Q450 1140 346 1200 H614 Q510 1140 480 1030 Z", cloth);
        canvas.FillContour("M480 1030 Q466 1140 400 1200 H452 Z M480 1030 Q494 1140 560 1200 H508 Z", SKColor.Parse("#FFB6CE"));
        canvas.StrokeContour("M480 1034 V984", 5, cloth);
        canvas.FillContour("M482 982 l44 13 l-44 15 Z", Palette.Glow);
        canvas.StrokeContour("M230 290 Q400 420 560 380", 4, Fairground.Night);
        foreach (var (x, y, turn, color) in flags)
        {
            using var place = canvas.Moved(x, y, turn: turn);
            canvas.FillContour("M-32 0 H32 L0 70 Z", Brush.Down(color.Light(0.2f), color.Dark(0.1f)));
        }
    }

    static void PaintStage(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 1340, 1080, 580), Brush.Down(SKColor.Parse("#8E2A8E"), Fairground.Night, SKColor.Parse("#32125A")));
        canvas.Fill(Shape.Oval(Axis, 1450, 600, 70), Palette.Dimming.Fade(0.6f), 20);
        PaintDrum(canvas);
        canvas.StrokeContour("M-10 1396 A550 70 0 0 0 1090 1396", 14, Palette.DeepGold);
        // Painted after the drum so that the oval floor covers the drum's straight top edge at y
        // 1336.
        canvas.Fill(Shape.Oval(Axis, 1336, 556, 70), Brush.Down(Palette.MapleLip, Palette.LightMaple));
        canvas.Outline(Shape.Oval(Axis, 1336, 556, 70), 12, Brush.Down(Palette.DeepGold, Palette.Gold.Light(0.2f)));
    }

    static void PaintDrum(SKCanvas canvas)
    {
        // The lower arc has its centre at y 1396 and a height radius of 70, so the drum reaches
        // down to 1466.
        using var drum = Contour.Of("M-10 1336 V1396 A550 70 0 0 0 1090 1396 V1336 Z");
        canvas.Fill(drum, Fairground.Candy);
        using var clip = canvas.Within(drum);
        // Stripes are 55 wide at a step of 110, so the candy colour beneath shows through as the
        // other half. The boxes run past the drum and rely on the clip.
        for (var x = -10; x < 1100; x += 110)
            canvas.Fill(Shape.Box(x, 1330, 55, 150), Palette.Cream);

        var (shade, clear) = (Fairground.Shade.Fade(0.6f), Fairground.Shade.Fade(0));
        // Dark at both ends and clear from 0.4 to 0.6, which makes the flat shape look round.
        canvas.Fill(drum, Brush.Across((shade, 0), (clear, 0.4f), (clear, 0.6f), (shade, 1)));
    }

    static void PaintAwning(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, 1080, 190), Palette.Dimming.Fade(0.5f), 18);
        for (var i = -6; i <= 6; i++)
        {
            var color = i % 2 == 0 ? Fairground.Candy : Palette.Cream;
            // Stripes lie 84 apart at the top and 108 at the foot, so they fan out. For i = -6 the
            // top is at 36 but the foot at -108, beyond the page's left edge.
            var (top, foot) = (Axis + 84 * i, Axis + 108 * i);
            // One unit wider than the spacing at both ends (85 against 84, 109 against 108), so
            // neighbours overlap without a seam.
            using var stripe = Contour.Of(FormattableString.Invariant($"M{top - 42} 0 h85 L{foot + 55} 112 H{foot - 54} Z"));
            using var scallop = Contour.Of(FormattableString.Invariant($"M{foot - 54} 111 h108 v22 a54 50 0 0 1 -108 0 Z"));
            canvas.Fill(stripe, Brush.Down(color.Mix(Fairground.Shade, 0.45f), color));
            canvas.Fill(scallop, Brush.Down(color.Light(0.2f), color.Mix(Fairground.Candy, 0.2f)));
        }

        canvas.Line(0, 112, 1080, 112, 8, Palette.Gold);
    }
}
