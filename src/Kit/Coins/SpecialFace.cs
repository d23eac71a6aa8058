/*
 * Paints what marks a special coin, in the face coordinates of CoinArt.PaintFace, which picks the
 * methods and their order. The shutter goes below the number; the colour wheel, ice and ropes go
 * above it, and the sign comes last on front coins only. Apart from fixed colours nothing is
 * shared, and each method expects the origin at the centre of a face of radius 100.
 */
namespace UiKit;

/// <summary>Overlays of special coins: ice, ropes, a colour wheel or a symbol.</summary>
static class SpecialFace
{
    /// <summary>Outline of the number on a closed shutter.</summary>
    public static readonly SKColor SteelOutline = SKColor.Parse("#3D4A60");

    static readonly SKColor iceOutline = SKColor.Parse("#2E78B4");

    /// <summary>
    /// The first and last colours are equal, so the wheel closes without a seam.
    /// </summary>
    static readonly SKColor[] rainbow =
    [
        SKColor.Parse("#FF4D4D"), SKColor.Parse("#FF9A1F"), SKColor.Parse("#FFD52E"), SKColor.Parse("#4CC33B"),
        SKColor.Parse("#2F9CF0"), SKColor.Parse("#9A5BEB"), SKColor.Parse("#FF5FA8"), SKColor.Parse("#FF4D4D"),
    ];

    public static void PaintRainbow(SKCanvas canvas)
    {
        // A width of 20 around 85.5 reaches from 75.5 to 95.5 and so covers the rim pattern.
        canvas.Outline(Shape.Disc(0, 0, 85.5f), 20, Brush.Wheel(rainbow));
        canvas.Fill(Shape.Disc(0, 0, 70), Brush.Wheel(rainbow));
        // White fades outwards, which leaves the middle pale behind the star and the colours
        // stronger near the edge.
        canvas.Fill(Shape.Disc(0, 0, 70), Brush.Outwards(SKColors.White.Fade(0.9f), SKColors.White.Fade(0.1f)));
        canvas.Outline(Shape.Disc(0, 0, 95), 3, Brush.Down(SKColors.White.Fade(0.8f), SKColors.White.Fade(0.1f)));
        canvas.Outline(Shape.Disc(0, 0, 74), 5, SKColors.White.Fade(0.9f));
    }

    /// <summary>The ice overlay, with the number redrawn on top.</summary>
    public static void PaintIce(SKCanvas canvas, string? number)
    {
        // The fill is translucent, so the colour that belongs to the value still shows through.
        canvas.Fill(Shape.Disc(0, 0, 99), Brush.Down(
            SKColor.Parse("#F2FCFF").Fade(0.62f), SKColor.Parse("#A8E2FA").Fade(0.36f), SKColor.Parse("#5DB7EA").Fade(0.58f)));
        canvas.Outline(Shape.Disc(0, 0, 95), 9, Brush.Down(
            SKColors.White, SKColor.Parse("#CFF2FF").Fade(0.7f), SKColors.White.Fade(0.9f)));

        using var cracks = Contour.Of(
            "M-58 -30 L-30 -14 L-34 12 L-8 30 M-30 -14 L-6 -30 M60 8 L36 22 L40 48 M36 22 L14 14");
        canvas.Outline(cracks, 5, SKColors.White.Fade(0.95f));
        // Rear coins pass null and get ice without a number.
        if (number != null)
            CoinFace.PaintNumber(canvas, number, SKColors.White, iceOutline);

        using var shine = CoinFace.Arc(74, 198, 62);
        canvas.Outline(shine, 12, SKColors.White);
    }

    /// <summary>Two ropes beside the number and one below it, held by a bow.</summary>
    public static void PaintRopes(SKCanvas canvas)
    {
        // StandingCoinArt continues the two upright ropes over the coin's edge, so a change of
        // their x or width must be made there too.
        foreach (var course in (string[])["M-54 -80 V70", "M54 -80 V70", "M-84 52 Q0 82 84 52"])
        {
            using var path = Contour.Of(course);
            Rope.Paint(canvas, path, 17);
        }

        Rope.PaintBow(canvas, 0, 68, 54);
    }

    /// <summary>A steel shutter behind the number, closed or open.</summary>
    public static void PaintShutter(SKCanvas canvas, bool isClosed)
    {
        const float SlatHeight = 24;
        var gap = SKColor.Parse("#5E6E84");
        var field = Shape.Disc(0, 0, 74);
        // An open shutter keeps a single slat, from -74 to -50. A closed one needs seven, the last
        // starting at 70 and cut off by the clip.
        var bottom = isClosed ? field.Bottom : field.Top + SlatHeight;
        using (canvas.Within(field))
        {
            for (var y = field.Top; y < bottom; y += SlatHeight)
            {
                canvas.Fill(Shape.Box(-74, y, 148, SlatHeight), Brush.Down(SKColor.Parse("#F2F6FB"), SKColor.Parse("#93A4B8")));
                // The line reaches 1 past its slat; the next slat, if there is one, paints over
                // that part.
                canvas.Fill(Shape.Box(-74, y + SlatHeight - 3, 148, 4), gap);
            }
        }

        // Drawn after the clip has ended, which would otherwise cut off the outer half of the
        // line.
        canvas.Outline(field, 4, gap);
    }

    /// <summary>The symbol that replaces the number, if the kind has one.</summary>
    public static void PaintSign(SKCanvas canvas, CoinKind kind)
    {
        // Kinds without a case draw nothing here.
        switch (kind)
        {
            case CoinKind.Rainbow:
                canvas.DrawCentred(new IconArt(Icon.Star, 100, 0.35f), 0, -2);
                break;
            case CoinKind.Bomb:
                canvas.DrawCentred(new IconArt(Icon.Bomb, 112), -4, -4);
                break;
            case CoinKind.Key:
                canvas.DrawCentred(new IconArt(Icon.Key, 106, 0.35f), 0, 0);
                break;
            case CoinKind.Lock:
                canvas.DrawCentred(new IconArt(Icon.Lock, 102, 0.35f), 0, -3);
                break;
        }
    }
}
