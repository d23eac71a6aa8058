/*
 * Paints a dragon from fixed contours in one of three poses. Paint moves the origin to the middle
 * of the head, draws the body unless the pose is Peeks, and then the head on top. The contours are
 * therefore written in unscaled units around the head, with y growing downwards, and the scale is
 * applied once, through the canvas. Paired parts such as wings, horns and eyes are written for the
 * right side and drawn through DrawMirrored. DragonWear adds neckwear and hat in the same units,
 * in the HugsKey pose alone.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The little dragon that minds the treasury.</summary>
/// <param name="Theme">It dresses for the season while it hugs the key; the other poses wear the crown.</param>
public sealed record DragonArt(float Scale, DragonPose Pose, SeasonPassThemeType Theme) : Art
{
    /// <summary>
    /// Half of the 600 by 540 grid, so Head is also the middle of Size: centring the art on a point
    /// puts the head's middle there.
    /// </summary>
    const float CentreX = 300;
    const float CentreY = 270;
    const float EdgeWidth = 8;

    static readonly SKColor skin = SKColor.Parse("#2FCFA4");
    static readonly SKColor edge = SKColor.Parse("#0C4A5E");
    static readonly SKColor horn = Palette.Gold;
    static readonly SKColor cream = SKColor.Parse("#FFF3CC");
    static readonly SKColor rose = SKColor.Parse("#FFB3D6");

    /// <summary>The head's middle lies at <see cref="Head"/>.</summary>
    public override SKSize Size => new(2 * CentreX * Scale, 540 * Scale);

    public Vector2 Head => new(CentreX * Scale, CentreY * Scale);

    public override SKRect Bounds => Grown(30 * Scale);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(CentreX * Scale, CentreY * Scale, Scale);
        // Size does not depend on the pose, so the head keeps its place when the body is left out.
        if (Pose != DragonPose.Peeks)
            PaintBody(canvas);

        // Starts after the body is painted, so only the head turns, about its own middle; the hat
        // tilts along because PaintHead paints it.
        using var tilt = canvas.Moved(0, 0, turn: Pose == DragonPose.HugsKey ? -4 : 0);
        PaintHead(canvas);
    }

    /// <summary>
    /// Works from back to front: shadow, wings, tail, trunk, belly, feet, arms. The trunk begins at
    /// y 74 and the skull reaches down to 94, so the head painted later hides the joint.
    /// </summary>
    void PaintBody(SKCanvas canvas)
    {
        // The oval ends at 246 + 24 = 270, the lower edge of the 540 grid.
        canvas.Fill(Shape.Oval(10, 246, 170, 24), Palette.Shadow.Fade(0.5f), 9);
        canvas.DrawMirrored(0, () => PaintWing(canvas));
        canvas.FillContour(
            "M30 188 C110 222 168 204 172 150 C174 128 168 116 160 106 C200 112 224 140 220 176 C212 238 120 262 20 246 Z",
            Brush.Down(skin, skin.Dark(0.25f)), edge, EdgeWidth);
        canvas.FillContour(
            "M166 116 C140 112 126 88 134 58 C150 66 160 62 172 48 C182 66 196 72 212 66 C216 96 196 118 166 116 Z",
            Brush.Down(SKColor.Parse("#FFE08A"), horn), edge, EdgeWidth);
        canvas.FillContour(
            "M-66 74 C-106 130 -112 204 -84 246 H84 C112 204 106 130 66 74 Z",
            Brush.Around(-24, 130, 160, (skin.Light(0.3f), 0), (skin, 0.5f), (skin.Dark(0.32f), 1)), edge, EdgeWidth);
        canvas.FillContour("M-40 86 C-70 140 -70 208 -52 243 H52 C70 208 70 140 40 86 Z", Brush.Down(cream, SKColor.Parse("#FFD98A")));
        canvas.StrokeContour("M-54 132 Q0 148 54 132 M-60 166 Q0 182 60 166 M-58 200 Q0 216 58 200", 5, SKColor.Parse("#D99A3C").Fade(0.6f));
        canvas.DrawMirrored(0, () => PaintFoot(canvas));
        if (Pose == DragonPose.HugsKey)
        {
            // Comes before the arms, so that the paw at -58, 178 lies over the hanging end of a
            // scarf.
            DragonWear.PaintNeck(canvas, Theme);
            PaintArm(canvas, "M-72 112 C-108 132 -104 176 -62 178", -58, 178);
            // Comes before the right arm, whose paw at 160, 100 then closes over the shaft. At
            // 1.16 the key is about 290 units long.
            canvas.DrawSeasonKey(Theme, 172, 62, 1.16f, 16);
            PaintArm(canvas, "M72 116 C112 136 146 130 160 104", 160, 100);
        }
        else
        {
            PaintArm(canvas, "M-72 118 C-120 110 -140 66 -132 22", -132, 16);
            PaintArm(canvas, "M72 118 C120 110 140 66 132 22", 132, 16);
        }
    }

    void PaintWing(SKCanvas canvas)
    {
        const string bone = "M50 112 C78 44 144 6 240 -10";

        // Turns about the head's middle, not the wing's root: cheering lifts the tip from y -12 to
        // about -79.
        using var wing = canvas.Moved(0, 0, turn: Pose == DragonPose.Cheers ? -16 : 0);
        canvas.FillContour(
            "M48 108 C74 40 140 2 246 -12 C228 16 230 40 252 58 C220 64 208 84 214 112 C186 102 162 114 158 142 C130 126 92 130 64 150 Z",
            Brush.Across((SKColor.Parse("#FF6FB0"), 0), (rose, 1)), edge, EdgeWidth);
        canvas.StrokeContour(
            "M206 8 C160 36 100 84 66 124 M244 58 C200 62 126 92 68 130 M208 108 C170 104 114 114 72 134", 5, SKColor.Parse("#D8407F").Fade(0.6f));
        // The same course twice, 20 wide in the edge colour and 12 in skin, leaves a rim of 4 on
        // both sides.
        canvas.StrokeContour(bone, 20, edge);
        canvas.StrokeContour(bone, 12, skin);
    }

    static void PaintFoot(SKCanvas canvas)
    {
        canvas.Fill(Shape.Oval(74, 236, 48, 28), edge);
        canvas.Fill(Shape.Oval(74, 235, 44, 24), Brush.Down(skin.Light(0.2f), skin.Dark(0.1f)));
        foreach (var toe in (int[])[48, 74, 100])
            canvas.Fill(Shape.Oval(toe, 249, 9, 8), cream);
    }

    /// <summary>
    /// The point x, y is the middle of the paw and must lie near the end of the course to cover it.
    /// The widths 42 and 34 leave a rim of 4, and so do the discs of 26 and 22, so arm and paw look
    /// like one piece.
    /// </summary>
    static void PaintArm(SKCanvas canvas, string course, float x, float y)
    {
        canvas.StrokeContour(course, 42, edge);
        canvas.StrokeContour(course, 34, skin.Light(0.08f));
        canvas.Fill(Shape.Disc(x, y, 26), edge);
        canvas.Fill(Shape.Disc(x, y, 22), Brush.Down(skin.Light(0.35f), skin));
    }

    /// <summary>
    /// Ears, horns and the crest between them come before the skull, which covers their roots; the
    /// headwear comes last and lies over all of them.
    /// </summary>
    void PaintHead(SKCanvas canvas)
    {
        canvas.DrawMirrored(0, () =>
        {
            canvas.FillContour(
                "M86 -34 C112 -70 148 -78 176 -66 C164 -52 166 -40 176 -28 C160 -26 154 -16 158 0 C138 -6 116 4 96 22 Z",
                Brush.Down(rose, SKColor.Parse("#FF6FB0")), edge, EdgeWidth);
            canvas.FillContour(
                "M28 -84 C34 -126 62 -152 100 -152 C94 -126 90 -100 66 -66 Z", Brush.Down(SKColor.Parse("#FFF0A8"), horn, Palette.DeepGold), edge, EdgeWidth);
            canvas.StrokeContour("M44 -112 Q62 -108 76 -96 M56 -132 Q72 -130 86 -122", 5, Palette.DeepGold.Dark(0.2f).Fade(0.7f));
        });
        canvas.FillContour("M-20 -84 C-22 -108 -14 -128 0 -142 C14 -128 22 -108 20 -84 Z", Brush.Down(rose, Palette.Pink), edge, EdgeWidth);
        canvas.FillContour(
            "M0 -100 C64 -100 104 -58 104 -8 C104 12 110 22 108 42 C104 78 56 94 0 94 C-56 94 -104 78 -108 42 C-110 22 -104 12 -104 -8 C-104 -58 -64 -100 0 -100 Z",
            Brush.Around(-30, -50, 170, (skin.Light(0.42f), 0), (skin, 0.55f), (skin.Dark(0.28f), 1)), edge, EdgeWidth);
        canvas.FillContour(
            "M0 12 C54 8 92 22 94 46 C92 74 50 88 0 88 C-50 88 -92 74 -94 46 C-92 22 -54 8 0 12 Z", Brush.Down(skin.Light(0.55f), skin.Light(0.25f)));
        PaintFace(canvas);
        // Outside HugsKey the theme has no effect on the head.
        if (Pose == DragonPose.HugsKey)
            DragonWear.PaintHat(canvas, Theme);
        else
            canvas.DrawCentred(new IconArt(Icon.Crown, 104), 0, -134);
    }

    static void PaintFace(SKCanvas canvas)
    {
        canvas.DrawMirrored(0, () =>
        {
            canvas.Fill(Shape.Oval(82, 34, 18, 12), Palette.Pink.Fade(0.6f), 4);
            canvas.Fill(Shape.Oval(48, -18, 27, 33), edge);
            canvas.Fill(Shape.Oval(48, -18, 24, 30), SKColors.White);
            canvas.Fill(Shape.Oval(43, -14, 18, 24), SKColor.Parse("#3A1A78"));
            canvas.Fill(Shape.Oval(43, -4, 11, 11), TreasuryColors.Violet);
            canvas.Fill(Shape.Oval(16, 26, 5, 7), edge);
            canvas.StrokeContour("M28 -62 Q48 -74 68 -60", 6, edge);
        });
        // The glints are not mirrored, because the light falls from one side: both sit at the
        // upper left of their pupil, at -51 for the one at -43 and at 36 for the one at 43.
        foreach (var eye in (int[])[-51, 36])
        {
            canvas.Fill(Shape.Disc(eye, -25, 8.5f), SKColors.White);
            canvas.Fill(Shape.Disc(eye + 12, -6, 4), SKColors.White.Fade(0.9f));
        }

        canvas.FillContour("M-38 46 Q0 56 38 46 Q34 82 0 82 Q-34 82 -38 46 Z", SKColor.Parse("#8E1F4A"));
        canvas.Fill(Shape.Oval(0, 74, 18, 8), Palette.Pink);
        canvas.FillContour("M-32 48 L-18 50 L-25 63 Z M32 48 L18 50 L25 63 Z", SKColors.White);
        // The lip line goes last, to cover the upper edges of mouth and teeth.
        canvas.StrokeContour("M-44 42 Q-40 47 -36 47 Q0 57 36 47 Q40 47 44 42", 5, edge);
    }
}

public enum DragonPose
{
    HugsKey,

    /// <summary>The head alone, to look over an edge. <see cref="DragonPawArt"/> lies on it.</summary>
    Peeks,

    Cheers,
}
