/*
 * Paints a chest from code-drawn shapes in a square of 100 units centred on the origin, scaled to
 * Length. Tier picks the wood and metal colors, from which the body, lid, bands and plates derive
 * their shades. Paint works from back to front: ground shadow, body, then either the closed lid or
 * the raised lid with optional treasure and a front plate, and finally the lock over the seam.
 * IsEmpty matters only when Open is set.
 */
namespace UiKit;

/// <summary>What a chest is made of; the better ones hold more.</summary>
public enum ChestTier { Wood, Silver, Gold, Royal }

/// <summary>A treasure chest, closed or open and full of gold.</summary>
public sealed record ChestArt(float Length, ChestTier Tier, bool Open = false) : Art
{
    const float Outline = 5;

    /// <summary>
    /// Coin centres in painting order, so a later coin overlaps an earlier one. Moving an entry
    /// within the list changes which coin lies in front.
    /// </summary>
    static readonly (float X, float Y)[] heap =
    [
        (-27, -12), (27, -12), (-14, -19), (14, -19), (0, -26), (-31, -5),
        (-10, -8), (10, -8), (31, -5), (0, -12), (-20, -4), (20, -4),
    ];

    static readonly SKColor keyhole = SKColor.Parse("#5A2C12");

    /// <summary>An open chest whose gold has been taken.</summary>
    public bool IsEmpty { get; init; }

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.1f * Length);

    /// <summary>
    /// The last arm serves Royal and would also catch a tier added to the enum without a color of
    /// its own; Metal works the same way.
    /// </summary>
    SKColor Wood => SKColor.Parse(Tier switch
    {
        ChestTier.Wood => "#B9733A",
        ChestTier.Silver => "#3E8FE0",
        ChestTier.Gold => "#E5483E",
        _ => "#8A4BE0",
    });

    SKColor Metal => SKColor.Parse(Tier switch
    {
        ChestTier.Wood => "#E2A25E",
        ChestTier.Silver => "#D3DEEA",
        ChestTier.Gold => "#FFCB38",
        _ => "#FFD84A",
    });

    Brush Plating => Brush.Down(Metal.Light(0.55f), Metal, Metal.Dark(0.22f));

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Length / 2, Length / 2, Length / 100);
        canvas.Fill(Shape.Oval(0, 38, 48, 9), Palette.Shadow.Fade(0.4f), blur: 4);
        PaintBody(canvas);
        // The raised lid goes behind the coins, and the plate comes after them to cover the lower
        // part of the lowest ones, so that they seem to lie inside the chest.
        if (Open)
        {
            PaintRaisedLid(canvas);
            if (!IsEmpty)
                PaintTreasure(canvas);

            PaintPlate(canvas, Shape.Box(-45, -7, 90, 13, 5), 1.5f);
        }
        else
        {
            PaintLid(canvas);
        }

        PaintLock(canvas);
    }

    void PaintBody(SKCanvas canvas)
    {
        var body = Shape.Box(-43, -6, 86, 44, 7);
        canvas.Outline(body, Outline, Wood.Dark(0.6f));
        canvas.Fill(body, Brush.Down(Wood.Dark(0.12f), Wood, Wood.Dark(0.28f)));

        // The bands, base strip and shadow are plain boxes, some running from -50 to 50 while the
        // body ends at -43 and 43. The clip trims them to its rounded corners. The outline is
        // painted before it, so its outer part survives.
        using var clip = canvas.Within(body);
        canvas.Line(-43, 17, 43, 17, 2, Wood.Dark(0.5f).Fade(0.5f));
        PaintBands(canvas, -6, 38);
        canvas.Fill(Shape.Box(-50, 32, 100, 10), Plating);
        canvas.Fill(Shape.Box(-50, -6, 100, 9), Palette.Shadow.Fade(0.35f), blur: 3);
    }

    void PaintLid(SKCanvas canvas)
    {
        // The lid ends at -4 and the body starts at -6, so they overlap by two units and leave no
        // gap at the seam.
        using var lid = Contour.Of("M-45 -4 V-18 C-45 -38 -34 -44 -22 -44 H22 C34 -44 45 -38 45 -18 V-4 Z");
        canvas.Outline(lid, Outline, Wood.Dark(0.6f));
        canvas.Fill(lid, Brush.Down(Wood.Light(0.32f), Wood, Wood.Dark(0.2f)));

        using var clip = canvas.Within(lid);
        using var shine = Contour.Of("M-38 -30 C-34 -39 -28 -40 -20 -40 H20");
        PaintBands(canvas, -44, -4);
        canvas.Fill(Shape.Box(-50, -13, 100, 12), Metal.Dark(0.55f));
        canvas.Fill(Shape.Box(-50, -11.5f, 100, 9), Plating);
        canvas.Outline(shine, 3, SKColors.White.Fade(0.55f));
    }

    /// <summary>The two upright bands, between two heights of body or lid.</summary>
    void PaintBands(SKCanvas canvas, float top, float bottom)
    {
        foreach (var x in (float[])[-30, 30])
        {
            // The dark box is 16 wide and the plating 13, which leaves a dark edge of 1.5 on
            // either side.
            canvas.Fill(Shape.Box(x - 8, top, 16, bottom - top), Metal.Dark(0.55f));
            canvas.Fill(Shape.Box(x - 6.5f, top, 13, bottom - top), Plating);
        }
    }

    /// <summary>The lid seen from inside: a plated rim round a dark lining.</summary>
    void PaintRaisedLid(SKCanvas canvas)
    {
        // Cuts off everything below -4, although the contour runs down to 0, so the lid ends in a
        // straight edge at the hinge.
        using var above = canvas.Within(Shape.Box(-70, -90, 140, 86));
        using var lid = Contour.Of(
            "M-40 0 C-42 -8 -46 -20 -46 -30 C-46 -50 -35 -57 -21 -57 H21 C35 -57 46 -50 46 -30 C46 -20 42 -8 40 0 Z");
        canvas.Outline(lid, Outline, Metal.Dark(0.62f));
        canvas.Fill(lid, Plating);
        // Shrinks the same contour towards the hinge line to make the lining. The top moves from
        // -57 to about -48.5, leaving a rim of 8.5 there, and the rim keeps no width along the
        // hinge.
        canvas.Scale(0.84f, 0.84f, 0, -4);
        canvas.Fill(lid, Brush.Down(Wood.Dark(0.72f), Wood.Dark(0.45f)));
    }

    static void PaintTreasure(SKCanvas canvas)
    {
        foreach (var (x, y) in heap)
            PaintGoldCoin(canvas, x, y);

        canvas.DrawCentred(new SparkArt(9), -24, -34);
        canvas.DrawCentred(new SparkArt(12), 26, -40);
        canvas.DrawCentred(new SparkArt(6), 6, -16);
    }

    static void PaintGoldCoin(SKCanvas canvas, float x, float y)
    {
        // The coin is made of concentric discs, so the turn shows only in the direction of their
        // gradients: a coin at x = 20 is tilted by 18 degrees.
        using var place = canvas.Moved(x, y, turn: 0.9f * x);
        canvas.Fill(Shape.Disc(0, 0, 12.4f), SKColor.Parse("#9A5508"));
        canvas.Fill(Shape.Disc(0, 0, 11.4f), Brush.Down(Palette.Glow, Palette.Gold, SKColor.Parse("#E8940F")));
        canvas.Fill(Shape.Disc(0, 0, 7.6f), Brush.Down(SKColor.Parse("#EFA51C"), SKColor.Parse("#FFD95A")));
    }

    void PaintLock(SKCanvas canvas)
    {
        PaintPlate(canvas, Shape.Box(-11, -12, 22, 24, 6), 1.5f);
        canvas.Fill(Shape.Disc(0, -2, 3.6f), keyhole);
        canvas.Fill(Shape.Box(-1.7f, -2, 3.4f, 8, 1.5f), keyhole);
    }

    void PaintPlate(SKCanvas canvas, Shape plate, float rim)
    {
        canvas.Fill(plate, Metal.Dark(0.6f));
        canvas.Fill(plate.Inset(rim), Plating);
    }
}
