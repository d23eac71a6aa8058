/*
 * Adds the treasury's shared pieces to the canvas: vault, open door, gold heap and gem. DrawVault
 * paints its own closed door through DrawVaultDoor; when open it shows only a glowing hole, and
 * the swung door is a separate call to DrawOpenDoor. DrawGoldHeap copies a stamp made by DrawPenny
 * and now and then paints a gem instead, with places that depend only on its arguments. Shapes are
 * built from stacked layers, a dark one under a slightly smaller bright one, which leaves an
 * outline.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>Pieces that several pictures of the treasury contain.</summary>
static class TreasuryPainting
{
    static readonly SKColor vaultInk = SKColor.Parse("#3A1470");
    static readonly SKColor[] gems = [SKColor.Parse("#FF4F93"), SKColor.Parse("#27C4F5"), SKColor.Parse("#9A5BEB"), SKColor.Parse("#4CD33B")];

    extension(SKCanvas canvas)
    {
        /// <summary>The bonus bank: a safe of purple enamel, 200 wide at scale 1.</summary>
        public void DrawVault(float x, float y, float scale, bool isOpen = false)
        {
            using var place = canvas.Moved(x, y, scale);
            canvas.Fill(Shape.Oval(0, 112, 116, 15), Palette.Shadow.Fade(0.5f), 7);
            // One foot is described and mirrored about the vault's middle.
            canvas.DrawMirrored(0, () =>
                canvas.FillContour("M52 92 H88 V104 Q88 112 80 112 H60 Q52 112 52 104 Z", Brush.Metal(Palette.DeepGold), vaultInk, 7));
            var body = Shape.Box(-104, -100, 208, 200, 40);
            // The insets of -4, 0, 13 and 16 leave a dark rim of 4, a golden frame of 13 and a
            // dark line of 3 around the enamel.
            canvas.Fill(body.Inset(-4), vaultInk);
            canvas.Fill(body, Brush.Metal(Palette.Gold));
            canvas.Fill(body.Inset(13), vaultInk.Fade(0.7f));
            canvas.Fill(body.Inset(16), Brush.Down(TreasuryColors.Violet.Light(0.35f), TreasuryColors.Violet, TreasuryColors.Violet.Dark(0.25f)));
            canvas.StrokeContour("M-72 -54 Q-70 -72 -52 -74 H20", 6, SKColors.White.Fade(0.5f));
            foreach (var (bolt, row) in (ReadOnlySpan<(float, float)>)[(-71, -70), (71, -70), (-71, 70), (71, 70)])
                canvas.Fill(Shape.Disc(bolt, row, 7), Brush.Metal(Palette.Gold));

            canvas.Fill(Shape.Disc(0, 0, 77), vaultInk);
            canvas.Fill(Shape.Disc(0, 0, 72), Brush.Metal(Palette.Gold));
            // Hole and door have nearly the same radius, 59 and 58, so the golden ring of 72
            // frames both alike.
            if (isOpen)
                canvas.Fill(Shape.Disc(0, 0, 59), Brush.Outwards(SKColor.Parse("#FFFBD8"), Palette.Gold, SKColor.Parse("#C05A10")));
            else
                DrawVaultDoor(canvas);
        }

        /// <summary>The round door, swung aside.</summary>
        public void DrawOpenDoor(float x, float y)
        {
            // The pair of ovals 26 further left shows beside the front pair as the thickness of
            // the door.
            canvas.Fill(Shape.Oval(x - 26, y, 70, 186), vaultInk);
            canvas.Fill(Shape.Oval(x - 26, y, 62, 178), Brush.Metal(Palette.DeepGold));
            canvas.Fill(Shape.Oval(x, y, 66, 186), vaultInk);
            canvas.Fill(Shape.Oval(x, y, 59, 178), Brush.Metal(Palette.Gold));
            canvas.Fill(Shape.Oval(x, y, 45, 142), vaultInk);
            canvas.Fill(Shape.Oval(x, y, 40, 136), Brush.Down(SKColor.Parse("#B98BFF"), SKColor.Parse("#6A2FC8")));
        }

        /// <summary>A heap of gold with gems in it, highest in the middle.</summary>
        public void DrawGoldHeap(float x, float top, float width, float height, int seed)
        {
            const float rowHeight = 17, spacing = 34, slope = 0.72f;
            const int pennyPerGem = 34;

            // The seed fixes the heap. The throws below share one sequence, so an added throw
            // changes all that follow.
            var dice = new Random(seed);
            using var penny = new Stamp(60, 50, DrawPenny);
            using (canvas.Moved(x, top))
            {
                // The contour is drawn in a square of 100 and stretched to the heap. It lies under
                // the coins, so gaps between them show dark gold.
                canvas.Scale(width / 100, height / 100);
                canvas.FillContour("M-44 100 C-29 50 -17 0 0 0 C17 0 29 50 44 100 Z", SKColor.Parse("#C8720C"));
            }

            // Rows go from the top down, so lower coins overlap upper ones. A height of 210 gives
            // 210 / 17 = 12.35 and so 13 rows.
            for (var row = 0; row < height / rowHeight; row++)
            {
                // An exponent below 1 widens the upper rows quickly, and the 0.6 keeps the first
                // from having no width. At width 1500 and height 210, row 0 reaches about 85 to
                // each side and row 6 about 478.
                var reach = width / 2 * MathF.Pow((row + 0.6f) / (height / rowHeight), slope);
                for (var at = x - reach; at <= x + reach; at += spacing)
                {
                    // Bends a row down towards its ends, by 12 at half the heap's width.
                    var sag = 12 * MathF.Pow((at - x) / (width / 2), 2);
                    // Next leaves out its upper bound, so the shift across is -9 to 8.
                    using var place = canvas.Moved(at + dice.Next(-9, 9), top + rowHeight * row + dice.Next(-7, 7) + sag, turn: dice.Next(-24, 24));
                    // On average one place in 34 gets a gem. Gems vary in colour and are painted
                    // afresh, while pennies are all copies of one stamp.
                    if (dice.Next(pennyPerGem) == 0)
                        canvas.DrawGem(0, -6, 26, gems[dice.Next(gems.Length)]);
                    else
                        penny.Draw(canvas);
                }
            }
        }

        public void DrawGem(float x, float y, float size, SKColor color)
        {
            // Size 50 is scale 1, at which the contour is 96 wide; the heap's gems of 26 come out
            // about 50 wide.
            using var place = canvas.Moved(x, y, size / 50);
            canvas.FillContour("M-30 -22 H30 L48 2 L0 46 L-48 2 Z", Brush.Down(color.Light(0.35f), color.Dark(0.15f)), color.Dark(0.55f), 6);
            canvas.FillContour("M-30 -22 H30 L18 2 H-18 Z", color.Light(0.65f));
            canvas.FillContour("M-48 2 H-18 L0 46 Z", SKColors.White.Fade(0.25f));
            canvas.FillContour("M18 2 H48 L0 46 Z", color.Dark(0.35f).Fade(0.45f));
        }
    }

    static void DrawVaultDoor(SKCanvas canvas)
    {
        const int spokes = 5;

        canvas.Fill(Shape.Disc(0, 0, 58), vaultInk);
        canvas.Fill(Shape.Disc(0, 0, 54), Brush.Down(SKColor.Parse("#B98BFF"), SKColor.Parse("#6A2FC8")));
        for (var i = 0; i < spokes; i++)
        {
            // Spokes stand 72 degrees apart. The move ends with each pass, so turns do not add up,
            // and 360f keeps fractions for a count that does not divide 360.
            using var spoke = canvas.Moved(0, 0, turn: 360f / spokes * i);
            canvas.Line(0, 0, 0, -36, 17, vaultInk);
            canvas.Line(0, 0, 0, -36, 10, Palette.Gold);
            canvas.Fill(Shape.Disc(0, -40, 14), vaultInk);
            canvas.Fill(Shape.Disc(0, -40, 10), Brush.Metal(Palette.Gold));
        }

        // The hub comes after the spokes, to cover where they meet.
        canvas.Fill(Shape.Disc(0, 0, 21), vaultInk);
        canvas.Fill(Shape.Disc(0, 0, 17), Brush.Metal(Palette.Gold));
        canvas.DrawCentred(new IconArt(Icon.Star, 26, 0), 0, 0);
    }

    /// <summary>
    /// Has to fit the stamp of 60 by 50 around the origin: the lowest oval is 56 wide and reaches
    /// 23 down, of the 25 there are.
    /// </summary>
    static void DrawPenny(SKCanvas canvas)
    {
        canvas.Fill(Shape.Oval(0, 5, 28, 18), SKColor.Parse("#8A4708"));
        canvas.Fill(Shape.Oval(0, 3.5f, 26.5f, 16.5f), SKColor.Parse("#E8940F"));
        canvas.Fill(Shape.Oval(0, 0, 26.5f, 16), Brush.Down(SKColor.Parse("#FFF3A8"), Palette.Gold, SKColor.Parse("#F0A018")));
        canvas.Fill(Shape.Oval(0, 0, 18, 10), Brush.Down(SKColor.Parse("#EFA51C"), SKColor.Parse("#FFD95A")));
    }
}
