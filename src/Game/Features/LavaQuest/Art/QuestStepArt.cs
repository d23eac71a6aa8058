/*
 * Paints a floating step around the middle of its surface, from back to front: glow, light from
 * below, rocky side, surface, clouds and badge. The theme picks the colours and one extra: glowing
 * cracks for lava, clouds for the sky, a second ring on the surface for the forest. The kind
 * decides on the glow, the bounds and the badge's colour and content.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>What a step's badge shows: a tick on a passed one, the number on the others.</summary>
public enum QuestStepKind { Ahead, Next, Passed }

/// <summary>A floating step, 460 wide. The players stand around <see cref="Top"/>.</summary>
/// <param name="Number">0 draws no badge.</param>
public sealed record QuestStepArt(LavaQuestThemeTypes Theme, int Number = 0, QuestStepKind Kind = QuestStepKind.Ahead) : Art
{
    /// <summary>The middle of the surface.</summary>
    public static readonly SKPoint Top = new(250, 80);

    const string Side = "M-232 0 L-222 84 Q-196 120 -150 122 L-96 142 L-20 138 L60 146 L130 128 Q204 116 222 80 L232 0 Z";
    const string LitFaces = "M-232 0 L-222 84 Q-196 120 -150 122 L-140 50 Z M-60 60 L-96 142 L-20 138 L10 62 Z";
    const string ShadedFaces = "M90 58 L60 146 L130 128 L160 46 Z M190 36 L180 110 Q216 100 222 80 L232 0 Z";
    const string Cracks = "M-176 64 L-160 92 L-176 112 M104 74 L92 104 L112 128 M196 40 L190 74";

    static readonly float[] clouds = [-190, -120, -44, 44, 120, 190];

    public override SKSize Size => new(500, 250);

    /// <summary>
    /// The glow of a next step reaches 290 to either side of the middle, to x = -40 and 540, and
    /// has a soft edge beyond that, so the plain bounds would cut it off.
    /// </summary>
    public override SKRect Bounds => Kind == QuestStepKind.Next ? new(-120, -110, 620, 330) : new(-30, -10, 530, 290);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Top.X, Top.Y);
        var (edge, stone) = (Theme.Pick("#3A1440", "#4A4AA8", "#4A2418"), Theme.Stone);
        if (Kind == QuestStepKind.Next)
            canvas.Fill(Shape.Oval(0, 20, 290, 120), Palette.Glow.Fade(0.9f), 30);

        canvas.Fill(Shape.Oval(0, 112, 250, 58), Theme.Pick("#FFF3A0", "#FFFFFF", "#D8FFF4").Fade(0.95f), 9);
        canvas.FillContour(Side, Brush.Across((stone.Light(0.08f), 0), (stone, 0.4f), (stone.Dark(0.5f), 1)), edge, 14);
        canvas.FillContour(LitFaces, SKColors.White.Fade(0.16f));
        canvas.FillContour(ShadedFaces, edge.Fade(0.22f));
        if (Theme == LavaQuestThemeTypes.LAVA)
            canvas.StrokeContour(Cracks, 7, Brush.Down(SKColor.Parse("#FFE070"), SKColor.Parse("#FF7A1E")));

        PaintTop(canvas, edge, stone);
        if (Theme == LavaQuestThemeTypes.SKY)
        {
            // The puffs rise towards the sides, as the rock does: at x = 44 the centre is at about
            // 132, at x = 190 at about 94.
            foreach (var x in clouds)
                canvas.Fill(Shape.Disc(x, 134 - 0.0011f * x * x, 52), Brush.Down(SKColors.White, SKColor.Parse("#C4DCFF")));
        }

        // Comes after the clouds, whose two middle puffs would otherwise cover the badge.
        if (Number > 0)
            PaintBadge(canvas);
    }

    void PaintTop(SKCanvas canvas, SKColor edge, SKColor stone)
    {
        var top = Theme.Pick("#E6C4DC", "#FFFFFF", "#FFE0A8");
        // The edge shows 3 at the back, 6 at the sides and 9 in front, as the surface on it is
        // smaller and sits 3 higher. This makes the rim look thick.
        canvas.Fill(Shape.Oval(0, 0, 236, 70), edge);
        canvas.Fill(Shape.Oval(0, -3, 230, 64), Brush.Down(top, top.Mix(stone, 0.45f)));
        canvas.Outline(Shape.Oval(0, -2, 186, 49), 7, stone.Fade(0.55f));
        if (Theme == LavaQuestThemeTypes.FOREST)
            canvas.Outline(Shape.Oval(4, -2, 120, 30), 6, stone.Fade(0.5f));
    }

    void PaintBadge(SKCanvas canvas)
    {
        // Ahead takes the last case, purple.
        var color = Kind switch { QuestStepKind.Passed => Palette.Green, QuestStepKind.Next => Palette.Orange, _ => Palette.Purple };
        canvas.Fill(Shape.Disc(0, 92, 45), QuestLook.Ink);
        canvas.Fill(Shape.Disc(0, 89, 41), Brush.Metal(Palette.Gold));
        canvas.Fill(Shape.Disc(0, 89, 32), Brush.Down(color.Light(0.25f), color));
        if (Kind == QuestStepKind.Passed)
            canvas.DrawCentred(new GlyphArt(Glyph.Check, 46, SKColors.White, 20), 0, 89);
        else
            TextPainter.Draw(canvas, $"{Number}", 0, 89, ButtonArt.Text(46, color));
    }
}
