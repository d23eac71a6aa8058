/*
 * Paints the mole in its cart from back to front in one set of units around a point near the
 * picture's middle, which Paint scales once. DrawCart calls PaintLoad between the cart's back and
 * front, so the front hides the lower part of the body. The paw and the amount plate follow after
 * the cart and lie on top of it. Callers place the amount's text at AmountCentre, which has to
 * follow the plate if that moves.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's mascot: a mole with a pickaxe, in a cart full of gold. The cart has a plate for an amount.</summary>
public sealed record MoleArt(float Scale, SKColor Metal) : Art
{
    /// <summary>
    /// Left and Top place the drawing's origin in the unscaled picture of 620 by 510. The pickaxe's
    /// tip at -292 thus comes 18 units from the left side.
    /// </summary>
    const float Left = 310;
    const float Top = 236;
    /// <summary>
    /// PaintLoad divides by the same CartScale and CartY to undo the cart's placing, so the cart
    /// can be resized without distorting the mole.
    /// </summary>
    const float CartScale = 3.6f;
    const float CartY = 164;

    static readonly SKColor fur = SKColor.Parse("#A85A8E");
    static readonly SKColor edge = SKColor.Parse("#3E1C3E");
    static readonly SKColor skin = SKColor.Parse("#FFC9AC");

    public override SKSize Size => new(620 * Scale, 510 * Scale);

    public override SKRect Bounds => Grown(110 * Scale);

    /// <summary>The centre of the amount, beside the coin on the plate.</summary>
    public Vector2 AmountCentre => new((Left + 36) * Scale, (Top + 167) * Scale);

    static Brush Skin => Brush.Down(skin.Light(0.3f), skin);

    public override void Paint(SKCanvas canvas)
    {
        // From here on coordinates are relative to the origin and unscaled, so the helpers need
        // not know Scale.
        using var place = canvas.Moved(Left * Scale, Top * Scale, Scale);
        canvas.Fill(Shape.Oval(0, 250, 230, 22), Palette.Shadow.Fade(0.55f), 8);
        canvas.DrawCentred(new RaysArt(190, SKColors.White, 0.95f, 12), 212, -104);
        canvas.DrawCart(0, CartY, CartScale, Metal, () => PaintLoad(canvas));
        // Must follow the cart, because the paw grips the rim from outside: the rim lies at 164 -
        // 22 * 3.6 = 84.8, and the paw is placed at 84.
        PaintPaw(canvas);
        // The plate's middle is at 126 + 41 = 167, the height that AmountCentre uses. The coin
        // covers its left end, so the amount is centred at 36 and not at 0.
        var plate = Shape.Pill(-128, 126, 256, 82);
        // A negative inset enlarges the shape, which leaves a border of 6 in the same dark shade
        // as the cart's outline.
        canvas.Fill(plate.Inset(-6), Metal.Dark(0.66f));
        canvas.Fill(plate, Brush.Down(SKColor.Parse("#3A2468"), SKColor.Parse("#563A92")));
        canvas.DrawCentred(new IconArt(Icon.Coin, 104), -112, 166);
    }

    static void PaintPaw(SKCanvas canvas)
    {
        using var paw = canvas.Moved(-108, 84);
        canvas.FillContour("M-38 10 Q-42 -20 -20 -22 Q-4 -34 10 -22 Q32 -22 32 6 Q26 28 -2 28 Q-32 26 -38 10 Z", Skin, edge, 10);
        canvas.StrokeContour("M-16 -18 V-2 M8 -18 V-2", 4, edge.Fade(0.7f));
    }

    static void PaintLoad(SKCanvas canvas)
    {
        // Still in the cart's units, and painted first so that these nuggets lie behind the mole.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-32, -32, 0.42f), (33, -33, 0.4f), (-40, -22, 0.3f), (41, -22, 0.32f)])
            canvas.DrawNugget(x, y, size, x);

        // Cancels the move and scale that DrawCart applied: y becomes (y / 3.6 - 164 / 3.6) * 3.6
        // + 164 = y. The mole can then use the same units as the paw and the plate.
        using var body = canvas.Moved(0, -CartY / CartScale, 1 / CartScale);
        PaintTools(canvas);
        PaintHead(canvas);
        PaintHelmet(canvas);
        // Lie in front of the body, and their lower parts sink behind the cart's front.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-104, 86, 0.9f), (-44, 92, 1), (26, 94, 0.95f), (92, 88, 1)])
            canvas.DrawNugget(x, y, size, x);
    }

    /// <summary>The pickaxe, and the raised arm with a nugget.</summary>
    static void PaintTools(SKCanvas canvas)
    {
        // The same path twice, 24 and then 15 wide, leaves a dark outline of 4.5 on each side. The
        // arm below does this with 62 and 50.
        canvas.StrokeContour("M-206 -118 L-84 104", 24, SKColor.Parse("#5A2E1E"));
        canvas.StrokeContour("M-206 -118 L-84 104", 15, SKColor.Parse("#E8AC68"));
        canvas.FillContour(
            "M-292 -54 Q-272 -118 -214 -136 Q-160 -148 -106 -114 Q-160 -122 -204 -106 Q-258 -90 -292 -54 Z",
            Brush.Down(SKColors.White, SKColor.Parse("#94A8CC")), edge, 10);
        canvas.StrokeContour("M78 76 Q166 60 190 -24", 62, edge);
        canvas.StrokeContour("M78 76 Q166 60 190 -24", 50, fur);
        // Between the arm and the hand, so that the fingers close over the nugget's lower edge.
        canvas.DrawNugget(212, -94, 1.6f, -8);
        canvas.FillContour(
            "M158 -42 Q168 -68 190 -56 Q208 -72 224 -52 Q244 -54 240 -30 Q230 2 196 2 Q164 -2 158 -42 Z", Skin, edge, 10);
        canvas.StrokeContour("M190 -52 V-34 M223 -48 L220 -32", 4, edge.Fade(0.7f));
    }

    static void PaintHead(SKCanvas canvas)
    {
        // The body reaches down to 180, well below the rim at 84.8, so no gap shows above the
        // cart.
        canvas.FillContour("M-104 180 Q-126 40 -60 0 H60 Q126 40 104 180 Z", GoldRushColors.Round(fur), edge, 12);
        canvas.FillContour(
            "M-114 -44 C-118 -130 -62 -162 0 -162 C62 -162 118 -130 114 -44 C128 6 88 58 0 58 C-88 58 -128 6 -114 -44 Z",
            Brush.Around(-30, -90, 190, (fur.Light(0.3f), 0), (fur, 0.6f), (fur.Dark(0.25f), 1)), edge, 12);
        canvas.FillContour(
            "M-68 4 C-68 -44 -32 -54 0 -54 C32 -54 68 -44 68 4 C68 42 34 53 0 53 C-34 53 -68 42 -68 4 Z",
            Brush.Down(skin.Light(0.4f), skin), edge.Fade(0.35f), 4);
        // Side is -1 for the left eye and 1 for the right; PaintEye multiplies the distances from
        // the middle by it.
        foreach (var side in (int[])[-1, 1])
            PaintEye(canvas, side);

        canvas.FillContour("M-36 6 Q0 20 36 6 Q32 44 0 44 Q-32 44 -36 6 Z", SKColor.Parse("#8E2436"));
        canvas.Fill(Shape.Oval(0, 37, 16, 7), Palette.Pink);
        canvas.Fill(Shape.Box(-14, 13, 13, 14, 3), SKColors.White);
        canvas.Fill(Shape.Box(1, 13, 13, 14, 3), SKColors.White);
        // Follows the muzzle and the mouth because the nose overlaps the muzzle's upper edge.
        canvas.FillContour(
            "M-28 -30 Q-28 -52 0 -52 Q28 -52 28 -30 Q22 -6 0 -6 Q-22 -6 -28 -30 Z",
            Brush.Down(SKColor.Parse("#FF9DB8"), SKColor.Parse("#F2487E")), edge);
        canvas.Fill(Shape.Oval(-9, -39, 9, 6), SKColors.White.Fade(0.85f));
    }

    static void PaintEye(SKCanvas canvas, int side)
    {
        canvas.Fill(Shape.Oval(84 * side, -25, 23, 15), Palette.Red.Fade(0.6f), 3);
        canvas.Fill(Shape.Oval(55 * side, -62, 18, 25), Palette.DeepVelvet);
        // The shift of -5 isn't multiplied by side. The highlights lie at -60 and 50, both left of
        // their pupils, as if lit from one direction; a mirrored eye would lose that.
        canvas.Fill(Shape.Disc(55 * side - 5, -71, 7.5f), SKColors.White);
        canvas.Fill(Shape.Disc(55 * side + 6, -52, 3.5f), SKColors.White.Fade(0.8f));
    }

    /// <summary>
    /// Runs after PaintHead, since the helmet covers the top of the head. The brim then hides the
    /// dome's lower edge.
    /// </summary>
    static void PaintHelmet(SKCanvas canvas)
    {
        canvas.FillContour(
            "M-106 -112 C-108 -196 -56 -224 0 -224 C56 -224 108 -196 106 -112 Q0 -146 -106 -112 Z",
            Brush.Around(-36, -190, 190, (SKColor.Parse("#FFF3A0"), 0), (Palette.Gold, 0.5f), (SKColor.Parse("#F08C14"), 1)), edge, 12);
        canvas.FillContour(
            "M-126 -100 Q0 -158 126 -100 Q132 -84 118 -84 Q0 -130 -118 -84 Q-132 -84 -126 -100 Z",
            Brush.Down(SKColor.Parse("#FFE062"), SKColor.Parse("#EE9216")), edge, 10);
        canvas.DrawCentred(new GlowArt(76, SKColor.Parse("#FFFBE0")), 0, -174);
        // Three discs on one centre make the lamp: the dark one shows 5 units around the metal
        // ring, which shows 9 around the light.
        canvas.Fill(Shape.Disc(0, -174, 36), edge);
        canvas.Fill(Shape.Disc(0, -174, 31), Brush.Down(SKColor.Parse("#E8F0FF"), SKColor.Parse("#8EA2C8")));
        canvas.Fill(Shape.Disc(0, -174, 22), Brush.Outwards(SKColors.White, SKColors.White, Palette.Glow));
    }
}
