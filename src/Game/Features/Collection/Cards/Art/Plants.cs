/*
 * Draws leaves, trees, a cactus and crystals as vector contours that rise from the origin into
 * negative y. The caller places, scales and turns them through the canvas before the call. Leaf
 * and Crystal are about 100 units long, while the trees and the cactus are drawn much smaller, so
 * the two groups need different scales. Volume comes from layers, mostly a translucent dark shape
 * over the right half, which must follow the base fill.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The plants of the collection's landscapes. Each stands on the origin.</summary>
static class Plants
{
    extension(SKCanvas canvas)
    {
        /// <summary>100 long, pointing up.</summary>
        public void Leaf(SKColor color)
        {
            const string blade = "M0 0 C-30 -22 -30 -66 4 -100 C28 -62 28 -24 0 0 Z";
            const string veins = "M0 0 Q-2 -50 3 -90 M0 -26 l-14 -15 M0 -44 l-14 -15 M0 -62 l-9 -11 M0 -26 l14 -15 M0 -44 l14 -15 M1 -62 l10 -11";
            // A blurred dark copy, laid down first so that it shows round the blade as a soft
            // shadow and sets overlapping leaves apart.
            canvas.FillContour(blade, color.Dark(0.7f).Fade(0.4f), blur: 4);
            canvas.FillContour(blade, Brush.Down(color.Light(0.32f), color, color.Dark(0.2f)));
            canvas.FillContour("M0 0 Q-2 -50 4 -100 C28 -62 28 -24 0 0 Z", color.Dark(0.5f).Fade(0.25f));
            canvas.StrokeContour(veins, 1.5f, color.Light(0.55f).Fade(0.6f));
        }

        public void Palm(SKColor color, SKColor bark)
        {
            const string frond = "M0 0 C4 -8 15 -8 20 3 L16 0.6 L15.4 -1.6 L13.6 0 L10.6 -0.4 L10 -2.4 L8.4 -0.4 Z";
            canvas.FillContour("M-2.4 0 Q-3 -22 2.8 -41 L5.2 -41 Q1 -22 2.4 0 Z", Brush.Down(bark.Light(0.15f), bark.Dark(0.2f)));
            canvas.StrokeContour("M-2 -7 h3.6 M-1.8 -14 h3.4 M-1 -21 h3 M0.3 -28 h2.6", 0.5f, bark.Dark(0.4f));
            // The two drooping fronds, with turns of 34 and 30, come first and darker, so they
            // read as the back of the crown behind the other four.
            foreach (var (side, turn) in new[] { (1, 34), (-1, 30), (1, -48), (-1, -42), (1, -6), (-1, -4) })
            {
                // The trunk ends between x 2.8 and 5.2 at y -41, so the fronds spring from its
                // middle.
                using var crown = canvas.Moved(4, -41);
                // Mirroring before the rotation makes a positive turn lower the tip on both sides.
                // In the other order the left fronds would rise where the right ones droop.
                canvas.Scale(side, 1);
                canvas.RotateDegrees(turn);
                var isBehind = turn > 20;
                canvas.FillContour(frond, Brush.Down(color.Light(isBehind ? 0 : 0.32f), color.Dark(isBehind ? 0.25f : 0.05f)));
            }
        }

        public void Pine(SKColor color, SKColor bark, bool hasSnow = false)
        {
            var needles = Brush.Down(hasSnow ? SKColors.White : color.Light(0.4f), color.Light(hasSnow ? 0.7f : 0.1f), color.Dark(0.1f));
            canvas.Fill(Shape.Box(-1.5f, -6, 3, 6), bark);
            // Tiers are painted upwards, each overlapping the one below: they start at y -5, -14.5
            // and -24 with scales 1, 0.8 and 0.6, which puts the top at -24 - 0.6 * 20 = -36.
            for (var tier = 0; tier < 3; tier++)
            {
                using var bough = canvas.Moved(0, -5 - 9.5f * tier, 1 - 0.2f * tier);
                canvas.FillContour("M0 -20 Q-5 -8 -12 -1 Q0 3.5 12 -1 Q5 -8 0 -20 Z", needles);
                canvas.FillContour("M0 -20 L2 1.2 Q8 0.8 12 -1 Q5 -8 0 -20 Z", color.Dark(0.5f).Fade(0.25f));
            }
        }

        public void Cactus(SKColor color)
        {
            const string stems = "M0 0 V-26 M0 -9 Q-8 -9 -8 -15 V-19 M0 -13 Q8 -13 8 -18 V-22";
            canvas.StrokeContour(stems, 5.5f, color.Dark(0.15f));
            // The same stems again, thinner, lighter and shifted up and left, leave a dark edge
            // that makes them look round.
            using var light = canvas.Moved(-0.8f, -0.4f);
            canvas.StrokeContour(stems, 2.4f, color.Light(0.2f));
        }

        public void Acacia(SKColor color, SKColor bark)
        {
            canvas.StrokeContour("M0 0 Q2 -14 -6 -27 M1 -11 Q5 -20 11 -26", 2.2f, bark);
            // Painted after the branches because its flat underside at y -25 has to hide their
            // ends at -27 and -26.
            canvas.FillContour("M-19 -25 Q-16 -33 -7 -33 Q0 -39 9 -34 Q20 -34 22 -25 Z", Brush.Down(color.Light(0.25f), color.Dark(0.15f)));
        }

        /// <summary>100 long, pointing up.</summary>
        public void Crystal(SKColor color)
        {
            canvas.FillContour("M-12 0 L-17 -66 L0 -92 L17 -66 L12 0 Z", Brush.Down(color.Light(0.6f), color));
            canvas.FillContour("M0 0 V-92 L17 -66 L12 0 Z", color.Dark(0.4f).Fade(0.4f));
        }
    }
}
