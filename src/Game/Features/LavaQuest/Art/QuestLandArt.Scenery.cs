/*
 * Holds the shapes and painters of the three backdrops; Paint calls one of PaintVolcano,
 * PaintRainbow and PaintWoods, according to the theme. Each paints from far to near in page
 * coordinates around the middle at x 540. Much of what they draw reaches below Shore, where the
 * surface painted afterwards hides its lower end. Random places come from fixed seeds, so a
 * repaint gives the same picture.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>What rises behind the shore.</summary>
partial record QuestLandArt
{
    /// <summary>
    /// The left range only, painted a second time mirrored at x 540. It runs on to 560, so the
    /// halves overlap and leave no seam.
    /// </summary>
    const string Mountains = "M560 560 L480 500 L410 600 L340 560 L250 690 L180 790 H560 Z";
    const string Cone = "M96 800 Q330 640 418 376 Q540 402 662 376 Q750 640 984 800 Z";
    const string Streams =
        "M420 386 C414 420 396 470 380 520 Q372 556 392 560 Q412 560 418 524 C428 480 440 460 452 454 Q466 450 462 484 C458 560 440 620 428 690 Q424 724 446 726 Q468 724 474 690 "
        + "C486 610 492 540 500 516 Q512 500 516 530 C520 620 500 720 480 800 H604 C604 720 590 600 584 520 Q586 496 600 500 Q612 508 616 540 C622 590 634 620 640 640 Q652 664 668 654 "
        + "Q682 640 672 612 C654 560 640 520 634 470 Q634 452 646 462 Q664 500 680 536 Q694 556 706 540 Q712 520 700 496 C680 450 664 420 660 386 Q540 414 420 386 Z";

    const string Flames =
        "M474 384 Q500 340 496 300 Q520 330 526 352 Q536 300 532 262 Q566 306 564 350 Q580 330 584 312 Q592 350 606 384 Q540 404 474 384 Z";

    const string Trunk =
        "M420 800 Q470 640 450 470 Q400 420 330 400 Q440 400 476 430 Q480 380 450 320 Q520 380 530 440 Q560 380 620 340 Q590 400 590 450 Q640 410 740 410 Q650 440 620 500 Q620 660 680 800 Z";

    /// <summary>
    /// X is the middle of the rock's base; width and height are its final size.
    /// </summary>
    static readonly (float X, float Width, float Height)[] boulders =
        [(20, 200, 110), (150, 150, 64), (1060, 210, 120), (930, 150, 70), (262, 90, 36), (826, 90, 40)];

    /// <summary>
    /// From the outermost band inwards.
    /// </summary>
    static readonly string[] rainbow = ["#FF6A6A", "#FFB04A", "#FFE86A", "#7FE08A", "#6AB8FF", "#B48AFF"];
    static readonly (float X, float Y, float Radius)[] banks = [(60, 745, 70), (270, 760, 50), (1010, 740, 76), (800, 762, 50), (540, 765, 42)];
    static readonly (float X, float Y, float Width)[] clouds = [(110, 330, 240), (960, 300, 260), (230, 520, 180), (880, 560, 210)];
    static readonly (float X, float Y, float Scale)[] leaves = [(350, 330, 1.5f), (720, 340, 1.5f), (440, 250, 1.5f), (630, 250, 1.5f), (540, 320, 1.7f)];
    static readonly (float X, float Scale)[] bushes = [(60, 0.9f), (250, 0.5f), (1020, 0.95f), (830, 0.5f)];

    static void PaintVolcano(SKCanvas canvas)
    {
        // The higher, wider plume comes first, so the smaller glowing one lies in front of it.
        PaintPlume(canvas, 214, 1.15f, Brush.Down(SKColor.Parse("#5E2A8A"), SKColor.Parse("#B84A8A")), 3);
        PaintPlume(canvas, 262, 0.85f, Brush.Down(SKColor.Parse("#8A3A94"), SKColor.Parse("#FF8A5A")), 8);
        canvas.DrawMirrored(540, () => canvas.FillContour(Mountains, Brush.Down(SKColor.Parse("#8A2F74"), SKColor.Parse("#D8503E"))));
        canvas.DrawCentred(new GlowArt(230, SKColor.Parse("#FFE070")), 540, 350);
        canvas.FillContour(
            Cone, Brush.Down((SKColor.Parse("#94508E"), 0), (SKColor.Parse("#6A2F70"), 0.6f), (SKColor.Parse("#A03A4E"), 1)), QuestLook.Ink, 12);
        canvas.FillContour("M418 376 Q360 590 150 780 H290 Q420 600 456 392 Z", SKColor.Parse("#D08AB8").Fade(0.5f));
        canvas.FillContour("M662 376 Q740 620 960 784 H800 Q680 610 634 388 Z", QuestLook.Ink.Fade(0.4f));
        canvas.FillContour(
            Streams, Brush.Down((SKColor.Parse("#FFF08A"), 0), (SKColor.Parse("#FFC22E"), 0.35f), (SKColor.Parse("#FF7E1E"), 1)), SKColor.Parse("#A81E2E"), 12);
        canvas.StrokeContour(
            "M436 410 Q430 450 404 516 M500 420 Q484 560 452 680 M548 424 Q552 560 530 760 M640 414 Q650 446 676 500", 9, SKColors.White.Fade(0.5f));
        // The mouth spans 414 to 666 and so covers the upper ends of the cone and the streams,
        // which lie between 418 and 662. It has to follow them and precede the flames that rise
        // from it.
        canvas.Fill(Shape.Oval(540, 380, 126, 27), SKColor.Parse("#B8231E"));
        canvas.Fill(Shape.Oval(540, 382, 117, 21), Brush.Down(SKColors.White, SKColor.Parse("#FFE070")));
        canvas.FillContour(Flames, Brush.Down(SKColor.Parse("#FFA63A"), SKColor.Parse("#FFF3A0")), SKColor.Parse("#F2551E"), 8);
        PaintEmbers(canvas);
        foreach (var (x, width, height) in boulders)
            PaintBoulder(canvas, x, width, height);
    }

    static void PaintPlume(SKCanvas canvas, float y, float scale, Brush brush, int seed)
    {
        var dice = new Random(seed);
        // Nine overlapping discs joined in one path, so that the brush runs over the plume as a
        // whole. The winding rule keeps overlaps filled; an even-odd rule would punch holes there.
        using var puffs = new SKPathBuilder { FillType = SKPathFillType.Winding };
        // Towards the ends the discs shrink and sink: at scale 1 the middle one has radius 96, the
        // outer ones 60, and these lie 56 lower before the random lift of up to 29.
        for (var i = -4; i <= 4; i++)
            puffs.AddCircle(540 + 62 * scale * i, y + 3.5f * i * i - dice.Next(30), scale * (96 - 9 * Math.Abs(i)));

        using var plume = puffs.Detach();
        canvas.Fill(plume, brush);
    }

    static void PaintEmbers(SKCanvas canvas)
    {
        var dice = new Random(12);
        for (var i = 0; i < 40; i++)
        {
            canvas.Fill(
                Shape.Disc(540 + dice.Next(-430, 430), dice.Next(150, 640), 2.5f + 5 * dice.NextSingle()), SKColor.Parse(i % 2 == 0 ? "#FFE070" : "#FFB04A"));
        }
    }

    /// <summary>A rock with a lit top and a shaded side.</summary>
    static void PaintBoulder(SKCanvas canvas, float x, float width, float height)
    {
        var color = SKColor.Parse("#7A3468");
        using var place = canvas.Moved(x, Shore + 22);
        // The contours are drawn in a box 100 wide and 100 high standing on the origin, so
        // dividing by 100 makes width and height the real size. The base lies 22 below the shore
        // and is covered later.
        canvas.Scale(width / 100, height / 100);
        canvas.FillContour("M-50 0 L-46 -44 L-24 -84 L10 -100 L38 -78 L50 -32 L48 0 Z", Brush.Down(color.Light(0.12f), color, color.Dark(0.3f)));
        canvas.FillContour("M-24 -84 L10 -100 L38 -78 L14 -62 L-16 -60 Z", color.Light(0.3f));
        canvas.FillContour("M14 -62 L38 -78 L50 -32 L48 0 L22 0 Z", color.Dark(0.28f));
        canvas.FillContour("M-46 -44 L-24 -84 L-16 -60 L-28 0 H-50 Z", color.Light(0.1f));
    }

    static void PaintRainbow(SKCanvas canvas)
    {
        foreach (var (i, color) in rainbow.Index())
            canvas.Outline(Shape.Disc(540, 800, 430 - 26 * i), 27, SKColor.Parse(color).Fade(0.7f));

        using (canvas.Moved(540, 560, 0.62f))
            canvas.DrawCentred(new CastleArt(), 0, 0);

        // Painted after the castle, so that the banks can cover its foot. The x serves as seed
        // too, which gives each bank its own fixed shape.
        foreach (var (x, y, radius) in banks)
            PaintPuff(canvas, x, y, radius, (int)x);

        foreach (var (x, y, width) in clouds)
            canvas.DrawCentred(new CloudArt(width), x, y);
    }

    static void PaintWoods(SKCanvas canvas)
    {
        // Trees alternate between y 790 and 750 and cycle through the sizes 430, 490 and 550, so
        // the row does not look regular. They come before the trunk and stay behind it.
        for (var i = 0; i < 9; i++)
            Greenery.PaintTree(canvas, 30 + 130 * i, 790 - 40 * (i % 2), 430 + 60 * (i % 3));

        canvas.FillContour(
            Trunk, Brush.Across((SKColor.Parse("#C88A54"), 0), (SKColor.Parse("#9A5E3A"), 0.5f), (SKColor.Parse("#6A3A34"), 1)), QuestLook.Ink, 12);
        foreach (var (x, y, scale) in leaves)
            Greenery.PaintBush(canvas, x, y, scale);

        // The lit doorway goes over the trunk, and the bushes after it stand in front of both.
        canvas.FillContour("M506 800 V680 Q506 620 550 620 Q594 620 594 680 V800 Z", Brush.Down(SKColor.Parse("#FFF0A0"), Palette.Gold), QuestLook.Ink, 12);
        foreach (var (x, scale) in bushes)
            Greenery.PaintBush(canvas, x, Shore - 10, scale);
    }
}
