/*
 * Paints a season's background from the sky down to the nearest ground, clipped to the picture's
 * area. Paint picks space for the moon, the seaside for the beach and the countryside for any
 * other scenery. Each painter lays the sky first and the near ground last, so that nearer land
 * hides the foot of what is behind it.
 */
using SkiaSharp;
using static System.FormattableString;

namespace Quenmarsh.Collection;

/// <summary>The sky and the far land behind a season's pop-up book.</summary>
sealed record SeasonSkyArt(SeasonScenery Scenery) : Art
{
    const string Ridge = "M0 450 L70 392 L150 462 L230 420 L400 540 H700 L850 424 L920 470 L1010 404 L1080 450 V820 H0 Z";
    const string FarGround = "M0 510 Q150 470 340 560 H740 Q930 470 1080 516 V820 H0 Z";
    /// <summary>
    /// The lower colour that each painter gives this contour is also Foreground's colour for that
    /// scenery. Change both together, or the join below the picture will show.
    /// </summary>
    const string NearGround = "M0 590 Q540 500 1080 590 V820 H0 Z";

    /// <summary>
    /// The contours above close at 820 too, so a new height has to be carried into them.
    /// </summary>
    public const float Height = 820;

    public override SKSize Size => new(Screen.Width, Height);

    /// <summary>The ground at the picture's lower edge, on which a wide window goes on below it.</summary>
    public PageGroundArt Foreground => new(SKColor.Parse(Scenery switch
    {
        SeasonScenery.Moon => "#6A5CB8",
        SeasonScenery.Beach => "#F0B868",
        _ => "#2F9A50",
    }));

    Shape Area => Shape.Box(0, 0, Size.Width, Size.Height);

    public override void Paint(SKCanvas canvas)
    {
        using var clip = canvas.Within(Area);
        if (Scenery == SeasonScenery.Moon)
            PaintSpace(canvas);
        else if (Scenery == SeasonScenery.Beach)
            PaintSeaside(canvas);
        else
            PaintCountryside(canvas);
    }

    static Brush Gradient(string top, string bottom) => Brush.Down(SKColor.Parse(top), SKColor.Parse(bottom));

    /// <summary>
    /// The stops fall at about 295 and 541, so the low colour is reached near the top of the far
    /// ground.
    /// </summary>
    void PaintSky(SKCanvas canvas, string top, string middle, string low) =>
        canvas.Fill(Area, Brush.Down((SKColor.Parse(top), 0), (SKColor.Parse(middle), 0.36f), (SKColor.Parse(low), 0.66f)));

    static void PaintDaylight(SKCanvas canvas)
    {
        canvas.DrawCentred(new RaysArt(760, SKColor.Parse("#FFF8D0"), 0.55f, 18), 540, 430);
        foreach (var (x, y, width) in new[] { (70, 330, 250), (1010, 370, 260), (290, 226, 130), (800, 236, 150) })
            canvas.DrawCentred(new CloudArt(width), x, y);
    }

    void PaintCountryside(SKCanvas canvas)
    {
        PaintSky(canvas, Scenery == SeasonScenery.Woods ? "#35BFC8" : "#2C9BE0", "#8FDCF0", "#FFF0B8");
        PaintDaylight(canvas);
        // The gradient is confined to the visible heights of the ridge. Spread down to 820, much
        // of its change would be hidden behind the ground.
        canvas.FillContour(Ridge, Gradient("#8FBFE0", "#D8EED0").Between(390, 580));
        canvas.FillContour(FarGround, Gradient("#7CCB8C", "#3FA565"));
        canvas.FillContour(NearGround, Gradient("#8FD65A", "#2F9A50"));
        // Woods share this landscape with a different sky, but get no balloons.
        if (Scenery != SeasonScenery.Mountains)
            return;

        PaintBalloon(canvas, 128, 246, 132, Palette.Red);
        PaintBalloon(canvas, 985, 326, 56, Palette.Purple);
    }

    void PaintSeaside(SKCanvas canvas)
    {
        PaintSky(canvas, "#1FA8E8", "#9FE8F0", "#FFE0A8");
        PaintDaylight(canvas);
        canvas.Fill(Shape.Box(0, 470, Size.Width, 200), Gradient("#5CD8F0", "#1784DC"));
        // Ripples step 92 to the right and cycle through three rows 24 apart: ripple 4 starts at
        // 388, 516.
        for (var i = 0; i < 12; i++)
            canvas.StrokeContour(Invariant($"M{20 + 92 * i} {492 + i % 3 * 24} q10 10 20 0 q10 10 20 0"), 4, SKColors.White.Fade(0.7f));

        canvas.FillContour(NearGround, Gradient("#FFE8B0", "#F0B868"), SKColors.White, 14);
    }

    void PaintSpace(SKCanvas canvas)
    {
        PaintSky(canvas, "#10125E", "#3A2CA8", "#C860D8");
        canvas.StrokeContour("M-40 330 C260 140 640 380 1120 130", 110, SKColor.Parse("#3FD6E8").Fade(0.35f), 46);
        canvas.DrawCentred(new RaysArt(760, SKColor.Parse("#FFC8F0"), 0.26f, 18), 540, 430);
        // The fixed seed keeps the stars in place from one paint to the next.
        var random = new Random(7);
        for (var i = 0; i < 130; i++)
        {
            var star = Shape.Disc(random.Next(1080), WideScenery.DrawnOutEdge + random.Next(464), 1 + 2 * random.NextSingle());
            canvas.Fill(star, SKColors.White.Fade(0.4f + 0.6f * random.NextSingle()));
        }

        canvas.FillContour(Ridge, Gradient("#5A48B8", "#A878E0").Between(390, 580));
        canvas.FillContour(FarGround, Gradient("#8A7AD8", "#5A4CA8"));
        canvas.FillContour(NearGround, Gradient("#B8B0EC", "#6A5CB8"));
    }

    /// <summary>
    /// The balloon is drawn 100 wide, from -50 to 50, so width / 100 brings it to the requested
    /// size: 132 gives a scale of 1.32.
    /// </summary>
    static void PaintBalloon(SKCanvas canvas, float x, float y, float width, SKColor color)
    {
        using var place = canvas.Moved(x, y, width / 100, -5);
        canvas.StrokeContour("M-13 56 L-9 76 M13 56 L9 76", 2, Palette.OnMaple);
        canvas.Fill(Shape.Box(-11, 73, 22, 16, 5), Brush.Down(Palette.MapleLip, Palette.DeepMapleLip));
        using var skin = Contour.Of("M-14 58 C-24 40 -50 26 -50 -4 C-50 -34 -26 -50 0 -50 C26 -50 50 -34 50 -4 C50 26 24 40 14 58 Z");
        canvas.Outline(skin, 3, color.Dark(0.5f));
        // The same skin is painted ever narrower, widest first, so that the uncovered sides become
        // curved stripes. Each pass has its own saved canvas state, or the shares would multiply.
        foreach (var (share, stripe) in new[] { (1, color), (0.76f, Palette.Cream), (0.48f, color), (0.17f, Palette.Gold) })
        {
            using var narrow = canvas.Moved(0, 0);
            canvas.Scale(share, 1);
            canvas.Fill(skin, stripe);
        }

        var (light, shade) = (SKColors.White, color.Dark(0.6f));
        // Both colours fade to a transparent version of themselves, so the highlight doesn't
        // darken on its way out and the shade begins only at the halfway point.
        canvas.Fill(skin, Brush.Around(-16, -22, 84, (light.Fade(0.45f), 0), (light.Fade(0), 0.4f), (shade.Fade(0), 0.5f), (shade.Fade(0.55f), 1)));
        canvas.Fill(Shape.Box(-16, 54, 32, 7, 3), color.Dark(0.3f));
    }
}
