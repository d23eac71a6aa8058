/*
 * Paints the scenery of the lagoon in three pictures that share the middle line GateX: the
 * full-page background, the temple and one door. The background and the temple are both drawn in
 * page coordinates, but the temple shifts them by Left and Top to fit its smaller picture. The
 * door has coordinates of its own, and its size must suit the opening that the temple paints.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The jungle with its waterfalls, behind the temple.</summary>
public sealed record LagoonArt : Art
{
    const float GateX = LagoonTempleArt.GateX;

    static readonly SKColor rock = SKColor.Parse("#3A6E64");

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        // The last colour stands at 0.46, so everything below that height is plain green.
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Down(
            (SKColor.Parse("#1B8FB8"), 0), (SKColor.Parse("#7ADFCB"), 0.2f), (SKColor.Parse("#FFF3B8"), 0.38f), (SKColor.Parse("#8FE39A"), 0.46f)));
        canvas.DrawCentred(new RaysArt(820, SKColor.Parse("#FFFBD8"), 0.7f, 18), GateX, 560);
        // The hills and bushes end at y 990, below the lowest point of the water's edge at 984, so
        // no gap shows between them and LagoonWaterArt.
        canvas.FillContour(
            "M0 990 V520 Q90 440 200 520 Q260 430 380 500 Q540 590 700 500 Q820 420 900 510 Q1000 440 1080 520 V990 Z", Brush.Down(SKColor.Parse("#6CCB9A"), SKColor.Parse("#2F9A6C")));
        // PaintCliff counts x from GateX: its waterfall from 346 to 462 lands at 886 to 1002 on
        // the right, and at 78 to 194 on the left.
        canvas.DrawMirrored(GateX, () => PaintCliff(canvas));
        PaintBushes(canvas);
        Temple.PaintPalm(canvas, 116, 900, 330, 46);
        Temple.PaintPalm(canvas, 970, 890, 350, -40);
    }

    /// <summary>The temple hides them on the page, but not beside it.</summary>
    static void PaintBushes(SKCanvas canvas)
    {
        canvas.FillContour(
            "M300 990 Q290 880 380 890 Q400 800 480 830 Q540 770 600 830 Q690 800 700 890 Q790 880 780 990 Z",
            Brush.Down(SKColor.Parse("#6CCB72"), SKColor.Parse("#2A8A50")), SKColor.Parse("#25753C"), 5);
        canvas.FillContour(
            "M250 990 Q250 920 320 930 Q350 880 410 920 Q450 900 480 940 Q540 900 600 940 Q640 890 690 924 Q730 880 770 930 Q840 930 830 990 Z",
            Brush.Down(SKColor.Parse("#9FE36A"), SKColor.Parse("#3FA04A")), SKColor.Parse("#25753C"), 5);
    }

    static void PaintCliff(SKCanvas canvas)
    {
        canvas.FillContour(
            "M130 990 Q170 900 214 880 Q226 780 262 740 Q264 690 286 650 Q330 590 392 600 Q470 560 560 590 V980 Z", Brush.Down(SKColor.Parse("#D8C690"), SKColor.Parse("#8FB08C"), SKColor.Parse("#5A9A90")), rock, 6);
        canvas.StrokeContour("M300 720 h34 l8 50 h-40 M310 840 h28 l6 46 M476 700 h60 l-10 60 h-50 M486 820 h64 M500 820 l-10 60 h70", 6, rock.Fade(0.4f));
        canvas.FillContour("M356 606 Q400 580 452 596 L462 960 H346 Z", Brush.Down(SKColor.Parse("#E8FFFF"), SKColor.Parse("#8FE8F4"), SKColor.Parse("#D8FBFF")));
        canvas.StrokeContour("M378 620 V940 M404 612 V950 M430 620 V930", 7, SKColors.White.Fade(0.8f));
        // The greenery comes last because it hangs over the top of the waterfall.
        canvas.FillContour(
            "M290 640 Q330 574 372 606 Q350 620 340 660 Q310 640 290 640 Z M446 600 Q500 550 570 580 V640 Q510 620 470 650 Q460 620 446 600 Z",
            Brush.Down(SKColor.Parse("#9FE36A"), SKColor.Parse("#3FA04A")), SKColor.Parse("#25753C"), 5);
    }
}

/// <summary>The temple between the waterfalls. Its gate stands open; the doors are pictures of their own. It stands there once, however wide the window is.</summary>
public sealed record LagoonTempleArt : Art
{
    public const float GateX = 540;
    public const float Left = 160;
    public const float Top = 580;

    /// <summary>
    /// Each course starts 68 lower than the one above and reaches 36 further to each side.
    /// PaintCourse gets a height of 70, so neighbours overlap by 2 and no seam shows.
    /// </summary>
    static readonly (float Top, float Half)[] tiers = [(592, 226), (660, 262), (728, 298), (796, 334), (864, 370)];

    public override SKSize Size => new(2 * (GateX - Left), 410);

    public override void Paint(SKCanvas canvas)
    {
        // Left and Top are also the place of this picture on the page; a change to them must keep
        // the whole temple within Size.
        using var place = canvas.Moved(-Left, -Top);
        foreach (var (i, (top, half)) in tiers.Index())
            Temple.PaintCourse(canvas, GateX - half, top, 2 * half, 70, 5 + i, Temple.Stone);

        canvas.DrawMirrored(GateX, () =>
        {
            Temple.PaintIvy(canvas);
            Temple.PaintTorch(canvas, 196, 720, 0.72f);
        });
        // The frame, the opening and the steps are all centred on GateX: 364 + 352 / 2 = 540, 398
        // + 284 / 2 = 540. The steps come last and cover the lower edge of the opening.
        Temple.PaintBlock(canvas, 364, 640, 352, 300, 30, Temple.Stone.Light(0.12f));
        canvas.Fill(Shape.Box(398, 690, 284, 250, 20), Brush.Down(SKColor.Parse("#FFF6B8"), Palette.Gold, Temple.Deep));
        for (var i = 0; i < 2; i++)
            Temple.PaintBlock(canvas, 350 - 30 * i, 932 + 26 * i, 380 + 60 * i, 30, 12, Temple.Stone.Light(0.15f));
    }
}

/// <summary>The right door of the gate; the left one is its mirror image.</summary>
public sealed record GateDoorArt : Art
{
    /// <summary>
    /// Two doors side by side take 2 * 139 = 278 of the opening's width of 284, and 246 of its
    /// height of 250.
    /// </summary>
    public override SKSize Size => new(139, 246);

    public override void Paint(SKCanvas canvas)
    {
        var door = Shape.Box(3, 0, 136, 246, 10);
        canvas.Fill(door, Brush.Across((Temple.Jade.Dark(0.4f), 0), (Temple.Jade.Dark(0.1f), 0.3f), (Temple.Jade.Dark(0.45f), 1)));
        canvas.Outline(door.Inset(9), 6, Brush.Metal(Palette.Gold));
        // The same pattern is drawn twice, first dark and wide, then bright, narrower and 2
        // higher, which makes it look raised.
        canvas.StrokeContour("M40 150 h60 v-60 h-36 v32 h14 M40 190 h60", 9, Palette.Gold.Dark(0.5f));
        canvas.StrokeContour("M40 148 h60 v-60 h-36 v32 h14 M40 188 h60", 6, Palette.Gold.Light(0.2f));
    }
}
