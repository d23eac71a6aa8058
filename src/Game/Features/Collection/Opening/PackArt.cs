/*
 * Draws a foil pack, whole or as one of the two pieces it tears into, on a grid of 200 by 296
 * units with its origin in the middle. Paint scales that grid to Width and picks the parts by
 * Piece: the body, emblem and lower seam belong to the closed and torn pack, the upper seam and
 * crown to the closed pack and the top. All pieces share the same size and origin, so a torn pack
 * and its top line up when laid over each other. The pack's item name decides the foil colour and
 * the grade, and these drive the rest of the decoration.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>A foil pack of cards. Better packs have a richer emblem.</summary>
public sealed record PackArt(float Width, ItemName Pack, PackPiece Piece = PackPiece.Closed) : Art
{
    const float GridWidth = 200;
    const float GridHeight = 296;

    /// <summary>
    /// The sides curve inwards from 100 at the corners to about 93 at the waist.
    /// </summary>
    const string ClosedBody = "M-100 -118 H100 C91 -70 91 70 100 118 H-100 C-91 70 -91 -70 -100 -118 Z";
    /// <summary>
    /// The steps of the torn edge add up to 200 across and 3 down, so it ends at (100, -101), where
    /// the right side begins. Changed steps must keep that sum.
    /// </summary>
    const string TornBody = "M-100 -104 l18 12 l14 -9 l20 15 l17 -10 l22 13 l19 -12 l20 10 l18 -14 l18 8 l16 -14 l18 4 "
        + "C90 -50 92 70 100 118 H-100 C-92 70 -90 -50 -100 -104 Z";

    /// <summary>
    /// Keeps the grid's proportions: a width of 92 gives a height of about 136.
    /// </summary>
    public override SKSize Size => new(Width, Width * GridHeight / GridWidth);

    /// <summary>
    /// Leaves room for what reaches beyond Size, such as the seams, which are 102 units wide to
    /// each side where the grid has 100.
    /// </summary>
    public override SKRect Bounds => Grown(0.14f * Width, below: 0.08f * Width);

    public SKColor Foil => Pack switch
    {
        ItemName.pack_blue => Palette.Blue,
        ItemName.pack_green => SKColor.Parse("#45BE3F"),
        ItemName.pack_purple => Palette.Purple,
        ItemName.pack_legend => SKColor.Parse("#FFB81F"),
        ItemName.pack_welcome => Palette.Pink,
        _ => SKColor.Parse("#C07A3E"),
    };

    /// <summary>From 0 for the plainest pack to 4 for the best.</summary>
    int Grade => Pack switch
    {
        ItemName.pack_blue => 1,
        ItemName.pack_green => 2,
        ItemName.pack_purple or ItemName.pack_welcome => 3,
        ItemName.pack_legend => 4,
        _ => 0,
    };

    bool IsLegend => Pack == ItemName.pack_legend;

    /// <summary>
    /// Grade 3 covers the purple and the welcome pack, so both get gold seams on differently
    /// coloured foil.
    /// </summary>
    SKColor SeamColor => IsLegend ? Gilding.Ruby : Grade == 3 ? Palette.Gold : Foil.Light(0.15f);

    /// <summary>The pack as a reward's icon.</summary>
    public static Sign Sign(ItemName pack) => new((length, _) => new PackArt(0.72f * length, pack));

    public override void Paint(SKCanvas canvas)
    {
        // From here on x runs from -100 to 100 and y from -148 to 148.
        using var place = canvas.Moved(Size.Width / 2, Size.Height / 2, Width / GridWidth);
        if (Piece != PackPiece.Top)
        {
            PaintBody(canvas);
            PaintEmblem(canvas);
            PaintSeam(canvas, side: 1);
        }

        if (Piece == PackPiece.Torn)
            return;

        PaintSeam(canvas, side: -1);
        // The crown sits at -104, over the upper seam, so it comes off with the top.
        if (IsLegend)
            canvas.CutOut("crown", 0, -104, 92, rim: 2.2f);
    }

    void PaintBody(SKCanvas canvas)
    {
        var foil = Foil;
        using var body = Contour.Of(Piece == PackPiece.Torn ? TornBody : ClosedBody);
        canvas.Shadow(body, 26, 10, 0.4f);
        if (Piece == PackPiece.Torn)
        {
            // The far rim and the light inside the opening. They are painted before the body,
            // whose torn front edge then covers their lower part.
            canvas.FillContour(
                "M-100 -104 l20 -14 l20 4 l22 -11 l24 6 l22 -8 l24 9 l22 -5 l22 10 l24 12 L90 -60 H-90 Z",
                Brush.Down(foil.Light(0.1f), Palette.Glow, Palette.Glow));
            canvas.Fill(Shape.Oval(0, -100, 62, 20), SKColors.White, 9);
        }

        canvas.Outline(body, 7, foil.Dark(0.58f));
        canvas.Fill(body, Brush.Down(foil.Light(0.25f), foil, foil.Dark(0.15f)));
        // Keeps the rays and folds inside the foil; their contours run down to 120, past the
        // body's edge at 118.
        using var inside = canvas.Within(body);
        // Better packs shine more: the strength goes from 0.22 at grade 0 to 0.5 at grade 4.
        canvas.DrawCentred(new RaysArt(170, SKColors.White, 0.22f + 0.07f * Grade, 12), 0, -8);
        canvas.FillContour("M-100 96 L-62 46 L-34 76 L4 40 L44 82 L70 54 L100 88 V120 H-100 Z", foil.Dark(0.22f));
        canvas.FillContour("M-100 100 Q-40 76 10 98 T100 92 V120 H-100 Z", foil.Dark(0.38f));
        var edge = foil.Dark(0.6f);
        // Darkens the left and right edges and leaves the middle as it is, which makes the flat
        // shape look rounded.
        canvas.Fill(body, Brush.Across((edge.Fade(0.5f), 0), (foil.Fade(0), 0.17f), (foil.Fade(0), 0.78f), (edge.Fade(0.6f), 1)));
        canvas.StrokeContour("M-78 -92 Q-70 -10 -76 60", 9, SKColors.White.Fade(0.5f), 2.5f);
        canvas.StrokeContour("M-96 -114 l26 20 M96 -114 l-26 22 M-96 114 l24 -18 M96 114 l-24 -18", 3, SKColors.White.Fade(0.3f), 1);
    }

    void PaintEmblem(SKCanvas canvas)
    {
        var (line, accent) = (Foil.Dark(0.58f), IsLegend ? SeamColor : Foil);
        var (light, dark) = Grade >= 2 ? (Palette.Glow, Palette.Orange) : (SKColors.White, Foil.Light(0.5f));
        canvas.Fill(Shape.Disc(0, -2, 58), Palette.Shadow.Fade(0.35f), 6);
        // Each disc covers the middle of the one before, leaving an outline 3 units wide and then
        // a ring of 8.
        canvas.Fill(Shape.Disc(0, -8, 57), line);
        canvas.Fill(Shape.Disc(0, -8, 54), Grade >= 3 ? Gilding.Gilt : SKColors.White);
        canvas.Fill(Shape.Disc(0, -8, 46), accent.Dark(0.3f));
        // The points grow from 54 at grade 0 to 74 at grade 4, so from grade 1 on they reach
        // beyond the ring.
        canvas.Compass(0, -8, 54 + 5 * Grade, light, dark, line);
        canvas.Gem(0, -8, 8 + Grade, accent);
    }

    /// <param name="side">1 for the lower seam, -1 for the upper.</param>
    void PaintSeam(SKCanvas canvas, int side)
    {
        var color = SeamColor;
        using var place = canvas.Moved(0, 116 * side);
        // Mirrors the strip for the upper seam, so its teeth point away from the body at both
        // ends.
        canvas.Scale(1, side);
        // Twelve teeth of 17 units make 204, exactly the way back from 102 to -102. Their tips
        // reach 116 + 29 = 145, just inside the grid's 148.
        var strip = "M-102 0 H102 V22" + string.Concat(Enumerable.Repeat(" l-8.5 7 l-8.5 -7", 12)) + " Z";
        canvas.StrokeContour(strip, 6, color.Dark(0.58f));
        canvas.FillContour(strip, Brush.Across((color.Dark(0.1f), 0), (color.Light(0.55f), 0.25f), (color, 0.6f), (color.Dark(0.2f), 1)));
        // Gives 23 ribs from -93.5 to 93.5, evenly placed around the middle.
        for (var rib = -93.5f; rib < 100; rib += 8.5f)
            canvas.Line(rib, 5, rib, 18, 1.6f, color.Dark(0.5f).Fade(0.35f));
    }
}

/// <summary>The whole pack, or one of the two pieces that it tears into.</summary>
public enum PackPiece { Closed, Torn, Top }
