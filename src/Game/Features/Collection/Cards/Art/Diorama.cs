/*
 * Paints a landscape in two passes, from far to near, so that the caller can put its subject
 * between PaintBack and PaintFront. Both passes scale the canvas so that 100 units fill the
 * height, with y growing downwards. Land picks shapes and colours, and the hour tints them through
 * Lit. Positions and sizes come from one seeded sequence of random numbers, so the same picture
 * needs the same calls in the same order: a Roll added, dropped or moved shifts everything painted
 * after it.
 */
using SkiaSharp;
using static System.FormattableString;

namespace Quenmarsh.Collection;

/// <summary>
/// Paints the landscape behind cards, set tiles and page heads: sky, a light in the middle, skyline, trees, ground, and plants in the
/// front corners. It works on a grid 100 high and as wide as needed; the seed moves everything but the light.
/// </summary>
sealed class Diorama(SKCanvas canvas, float width, float height, Land land, Hour hour, int seed)
{
    const float Horizon = 80;
    /// <summary>
    /// Lies between the far trees, at 0.42 to 0.58, and the near ones, at 0.8 to 1.2, so PaintTree
    /// can tell the rows apart by scale alone.
    /// </summary>
    const float NearTreeScale = 0.7f;

    /// <summary>
    /// Both passes draw from this, so a second PaintBack on the same instance would go on in the
    /// sequence and give a different picture.
    /// </summary>
    readonly Random random = new(seed);
    /// <summary>
    /// The width in grid units: a scene of 270 by 335 is about 80.6 wide.
    /// </summary>
    readonly float wide = 100 * width / height;
    readonly LandColors colors = LandColors.Of(land);
    readonly HourColors sky = HourColors.Of(hour, land);

    /// <summary>
    /// Colours the lower sky and also the haze in Lit, so distant things fade into what lies behind
    /// them. The reef keeps its own in every hour.
    /// </summary>
    SKColor Low => land == Land.Reef ? SKColor.Parse("#8FF0F0") : sky.Low;

    bool HasStars => hour is Hour.Twilight or Hour.Night || land == Land.Moon;

    bool HasWater => land is Land.Sea or Land.Beach;

    public void PaintBack(bool hasRays = false)
    {
        using var place = canvas.Moved(0, 0, height / 100);
        PaintSky(hasRays);
        // The farther row comes first, with higher tops and more haze than the nearer one.
        PaintSkyline(Lit(colors.Skyline, 0.58f), 24, 38);
        PaintSkyline(Lit(colors.Skyline, 0.22f), 40, 52);
        // Far trees are left out over water, but the first Roll is still taken.
        for (var x = Roll(2, 12); x < wide && !HasWater; x += Roll(11, 19))
            PaintTree(x, 77, Roll(0.42f, 0.58f), Lit(colors.Trees, 0.3f));

        // Comes after the far trees, to overlap their feet, and before the near ones, which stand
        // on it.
        PaintGround();
        PaintTree(Roll(3, 9), 84, Roll(0.95f, 1.2f), Lit(colors.Trees));
        PaintTree(wide - Roll(3, 9), 83, Roll(0.8f, 1.1f), Lit(colors.Trees));
        if (land == Land.Cave)
            PaintStalactites();
    }

    public void PaintFront()
    {
        using var place = canvas.Moved(0, 0, height / 100);
        foreach (var side in (int[])[1, -1])
        {
            using var corner = canvas.Moved(side > 0 ? 0 : wide, 102, Roll(0.85f, 1.1f));
            // A side of -1 mirrors the right corner, so both groups lean towards the middle.
            canvas.Scale(side, 1);
            // From the darkest to the unshaded plant, so the brightest one lies on top.
            foreach (var (turn, length, shade) in new[] { (6f, 36f, 0.3f), (62, 28, 0.2f), (32, 31, 0) })
                PaintPlant(turn + Roll(-7, 7), length, Lit(colors.Plants.Dark(shade)));
        }
    }

    float Roll(float from, float to) => from + (to - from) * random.NextSingle();

    /// <summary>A colour in the light of the hour, paler the further away it is.</summary>
    SKColor Lit(SKColor color, float haze = 0)
    {
        // Gilded drops the colour's own hue and keeps only its brightness, as a place between the
        // tint and yellow: a luminance of 0.5 gives 1.1 - 0.5 = 0.6. The clamp holds dark colours
        // at the pure tint and light ones at pure yellow.
        var lit = hour == Hour.Gilded
            ? sky.Tint.Mix(SKColor.Parse("#FFE23A"), Math.Clamp(2.2f * color.Luminance - 0.5f, 0, 1))
            : color.Mix(sky.Tint, sky.TintShare);
        return lit.Mix(Low, haze);
    }

    void PaintSky(bool hasRays)
    {
        canvas.Fill(Shape.Box(0, 0, wide, 100), Brush.Down((sky.Top, 0), (Low, 0.66f)));
        if (hour == Hour.Night)
            PaintAurora();

        if (hasRays)
            canvas.DrawCentred(new RaysArt(85, sky.Light, HasStars ? 0.34f : 0.6f), wide / 2, 50);

        // The discs overlap, so the light grows towards the middle in three steps.
        foreach (var (radius, alpha) in new[] { (41f, 0.13f), (33, 0.2f), (25, 0.5f) })
            canvas.Fill(Shape.Disc(wide / 2, 46, radius), sky.Light.Fade(alpha));

        // Reef and Moon are tested first, so they keep their bubbles and stars even when gilded;
        // other gilded skies stay empty.
        if (HasStars || land == Land.Reef)
            PaintStarsOrBubbles();
        else if (hour != Hour.Gilded)
            PaintClouds();
    }

    void PaintAurora()
    {
        var (left, right) = (0.3f * wide, 0.6f * wide);
        // Path data needs a point as decimal mark. Invariant ensures it, where a culture with
        // decimal commas would split one number into two.
        canvas.StrokeContour(Invariant($"M-5 30 C{left} 0 {right} 36 {wide + 5} 8"), 9, SKColor.Parse("#5CFFC0").Fade(0.6f), 3.5f);
        canvas.StrokeContour(Invariant($"M-5 16 C{left} -8 {right} 22 {wide + 5} -2"), 7, SKColor.Parse("#D070FF").Fade(0.55f), 3.5f);
    }

    void PaintClouds()
    {
        for (var x = Roll(4, 14); x < wide + 6; x += Roll(58, 70))
            canvas.DrawCentred(new CloudArt(Roll(22, 31)), x, Roll(13, 27));
    }

    void PaintStarsOrBubbles()
    {
        // The bound is a fraction, so the count rounds up: a width of 80.6 gives 21 dots.
        for (var i = 0; i < wide / 4; i++)
        {
            var dot = Shape.Disc(Roll(0, wide), Roll(5, 46), Roll(0.3f, 0.85f));
            if (land == Land.Reef)
                canvas.Outline(dot.Inset(-1), 0.5f, SKColors.White.Fade(0.55f));
            else
                canvas.Fill(dot, SKColors.White.Fade(Roll(0.5f, 1)));
        }
    }

    void PaintStalactites()
    {
        for (var x = -2f; x < wide + 6; x += Roll(7, 12))
        {
            // The second term is 0 in the middle and 11 at the sides, so the stalactites hang
            // longer at the edges and leave the light free.
            var tip = Roll(10, 15) + 22 * MathF.Abs(x / wide - 0.5f);
            canvas.FillContour(Invariant($"M{x - 8} -1 Q{x - 2} 8 {x} {tip} Q{x + 2} 8 {x + 8} -1 Z"), Lit(colors.Skyline.Dark(0.3f)));
        }
    }

    void PaintSkyline(SKColor color, float highest, float lowest)
    {
        // Larger values lie lower: the far row moves from 24-38 to 44-52, which keeps the horizon
        // of sea and moon low.
        if (HasWater || land == Land.Moon)
            (highest, lowest) = (highest + 20, lowest + 14);

        for (var x = Roll(-8, 8); x < wide + 20; x += Roll(22, 36))
        {
            // Hills within 26 units of the middle are pushed down by up to 14, so that they leave
            // room for the light.
            var top = Roll(highest, lowest) + 14 * MathF.Max(0, 1 - MathF.Abs(x - wide / 2) / 26);
            using var place = canvas.Moved(x, top);
            // The foot is measured from the hill's own top, which puts it at the horizon whatever
            // the height.
            PaintHill(color, Horizon - top);
        }
    }

    /// <summary>Its top is at the origin.</summary>
    void PaintHill(SKColor color, float foot)
    {
        var fill = Brush.Down(color.Light(0.1f), color.Mix(Low, 0.3f));
        if (land is Land.Forest or Land.Snow or Land.Desert or Land.Cave or Land.Moon)
        {
            PaintPeak(color, fill, foot);
        }
        else if (land == Land.Savanna)
        {
            canvas.FillContour(Invariant($"M-32 {foot} Q-15 {foot - 12} -11 13 Q-10 10 -7 10 H7 Q10 10 11 13 Q15 {foot - 12} 32 {foot} Z"), fill);
        }
        else
        {
            canvas.FillContour(Invariant($"M-21 {foot} C-15 {foot / 2} -15 0 0 0 C15 0 15 {foot / 2} 21 {foot} Z"), fill);
            canvas.StrokeContour("M-8 7 Q-5 2.4 0 2.4", 1.3f, SKColors.White.Fade(0.22f));
        }
    }

    void PaintPeak(SKColor color, Brush fill, float foot)
    {
        // Equal half width and height give slopes of 45 degrees; the other peaks are steeper.
        var half = foot * (land is Land.Desert or Land.Moon ? 1 : 0.72f);
        using var peak = Contour.Of(Invariant($"M{-half} {foot} L-2 1.5 Q0 -1 2 1.5 L{half} {foot} Z"));
        canvas.Fill(peak, fill);
        using var clip = canvas.Within(peak);
        // The snow cap is wider than the summit and relies on the clip to trim it, as does the
        // shaded side below.
        if (land is Land.Forest or Land.Snow)
            canvas.FillContour("M-20 -2 V13 L-8 11 L-4 15 L0 10 L4 14 L8 10 L20 13 V-2 Z", SKColors.White.Mix(Low, 0.2f));

        // Each ridge ends with an x that still lacks its y; the foot is appended in the path
        // below.
        var ridge = land == Land.Desert ? "L9" : "L3 9 L-1 16 L6 27 L3";
        canvas.FillContour(Invariant($"M0 0 {ridge} {foot} H60 V0 Z"), color.Dark(0.5f).Fade(0.22f));
    }

    void PaintGround()
    {
        var ground = Lit(colors.Ground);
        var sea = LandColors.Of(Land.Sea);
        // Water gets a level edge and takes no rolls, while land slopes between two random
        // heights.
        var (left, right) = HasWater ? (68, 68) : (Roll(69, 77), Roll(69, 77));
        // The beach borrows the sea's colours for its water, and its own ground colour goes to the
        // mound in front.
        var far = HasWater ? Brush.Down(Lit(sea.Ground.Light(0.3f)), Lit(sea.Plants)) : ground.Dark(0.1f).Mix(Low, 0.18f);
        canvas.FillContour(Invariant($"M0 {left} C{wide * 0.3f} {left - 3} {wide * 0.6f} {right + 4} {wide} {right} V100 H0 Z"), far);
        if (land != Land.Sea)
        {
            using var mound = Contour.Of(Invariant($"M-4 86 Q{wide / 2} 66 {wide + 4} 86 V102 H-4 Z"));
            canvas.Fill(mound, Brush.Down(ground.Light(0.25f), ground, ground.Dark(0.2f)));
            canvas.Outline(mound, 0.8f, ground.Light(0.5f));
        }

        for (var i = 0; i < wide / 6; i++)
            PaintGroundMark(Roll(0, wide), Roll(land == Land.Sea ? 75 : 84, 98), ground);
    }

    /// <summary>A wave, a crater or a pebble.</summary>
    void PaintGroundMark(float x, float y, SKColor ground)
    {
        var scale = land == Land.Moon ? 1.8f : 1;
        if (land == Land.Sea)
            canvas.StrokeContour(Invariant($"M{x} {y} q2 2 4 0 q2 2 4 0"), 0.9f, SKColors.White.Fade(0.7f));
        else
            canvas.Fill(Shape.Oval(x, y, scale * Roll(1.2f, 3), scale * 0.8f), ground.Dark(0.35f).Fade(0.3f));
    }

    void PaintTree(float x, float foot, float scale, SKColor color)
    {
        using var place = canvas.Moved(x, foot, scale);
        // Trees right of the middle are mirrored, so the two sides face each other.
        canvas.Scale(x < wide / 2 ? 1 : -1, 1);
        var isNear = scale > NearTreeScale;
        var bark = Lit(SKColor.Parse("#A5693C")).Mix(color, isNear ? 0.1f : 0.7f);
        // Moon, Sea and the far trees of the Desert match no case and paint nothing, though their
        // callers have already used up the rolls.
        switch (land)
        {
            case Land.Jungle or Land.Beach:
                canvas.Palm(color, bark);
                break;
            case Land.Forest or Land.Snow:
                canvas.Pine(color, bark, land == Land.Snow);
                break;
            case Land.Desert when isNear:
                canvas.Cactus(color);
                break;
            case Land.Savanna:
                canvas.Acacia(color, bark);
                break;
            case Land.Reef:
                canvas.StrokeContour("M0 0 q-5 -9 0 -18 t0 -18 M6 0 q4 -7 0 -13 t1 -12 M-6 0 q-4 -6 -1 -11 t-1 -9", 3.2f, color);
                break;
            case Land.Cave:
                PaintPlant(-18, 18, color.Dark(0.2f));
                PaintPlant(8, 28, color);
                break;
        }
    }

    void PaintPlant(float turn, float length, SKColor color)
    {
        // The shapes are drawn for a length of 100 and grow upwards from the origin, so the turn
        // swings them around their root.
        using var place = canvas.Moved(0, 0, length / 100, turn);
        switch (land)
        {
            case Land.Jungle or Land.Forest:
                canvas.Leaf(color);
                break;
            case Land.Snow or Land.Cave or Land.Moon:
                canvas.Crystal(color);
                break;
            case Land.Reef:
                canvas.StrokeContour("M0 0 V-80 M0 -34 Q-20 -40 -20 -62 M0 -46 Q18 -50 18 -70", 13, Brush.Down(color.Light(0.35f), color));
                break;
            case Land.Sea:
                canvas.Fill(Shape.Disc(0, -22, 38), SKColors.White);
                canvas.Fill(Shape.Disc(0, -16, 36), color);
                break;
            // Beach, Desert and Savanna end up here.
            default:
                const string grass = "M-10 0 Q-16 -50 4 -92 Q6 -44 12 0 Z M-4 0 Q14 -40 32 -66 Q22 -30 16 0 Z";
                canvas.FillContour(grass, Brush.Down(color.Light(0.3f), color.Dark(0.1f)));
                break;
        }
    }
}
