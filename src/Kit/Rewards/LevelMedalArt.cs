/*
 * Paints a medal around the middle of a fixed 540-unit square, from back to front: two mirrored
 * laurel branches, the shadow, a scalloped edge, the gold face and the colored field with rays.
 * The later discs hide the inner parts of the earlier shapes, so the order matters.
 */
namespace UiKit;

/// <summary>The gold medal of a completed level, in a laurel wreath. Its number is a separate label.</summary>
public sealed record LevelMedalArt(SKColor Field) : Art
{
    const float Radius = 168;
    const int Scallops = 20;

    static readonly SKColor leafOutline = SKColor.Parse("#1C6B3C");

    public override SKSize Size => new(540, 540);

    public override void Paint(SKCanvas canvas)
    {
        using var centre = canvas.Moved(Size.Width / 2, Size.Height / 2);
        PaintLaurel(canvas, -1);
        PaintLaurel(canvas, 1);

        var face = Shape.Disc(0, 0, Radius);
        canvas.Shadow(face, 14, 12, 0.5f);
        for (var i = 0; i < Scallops; i++)
        {
            // Twenty scallops stand 18 degrees apart. Centred 162 out with radius 27, they reach
            // 189, which is 21 past the face that later covers their inner parts.
            using var turned = canvas.Moved(0, 0, turn: 360f / Scallops * i);
            canvas.Fill(Shape.Disc(0, -162, 27), Palette.DeepGold.Dark(0.25f));
            canvas.Fill(Shape.Disc(0, -162, 23), Palette.Gold);
        }

        canvas.Fill(face, Brush.Down(Palette.Glow, Palette.Gold, Palette.DeepGold));
        // Reverses the gradient of the face around it, so the ring between looks raised.
        canvas.Fill(face.Inset(16), Brush.Down(Palette.DeepGold, Palette.Gold, Palette.Glow));
        var field = face.Inset(24);
        canvas.Fill(field, Brush.Down(Field.Dark(0.25f), Field, Field.Light(0.25f)));
        using (canvas.Within(field))
            canvas.DrawCentred(new RaysArt(190, SKColors.White, 0.22f, 12), 0, 22);

        canvas.InnerShadow(field, 10, 7, Field.Dark(0.65f).Fade(0.6f));
    }

    static void PaintLaurel(SKCanvas canvas, int side)
    {
        using var leaf = Contour.Of("M0 0 C-20 -16 -16 -44 0 -62 C16 -44 20 -16 0 0Z");
        using var mirrored = canvas.Moved(0, 0);
        // A side of -1 mirrors the branch and 1 leaves it alone. The Moved call before it changes
        // nothing itself but limits how long the scale lasts.
        canvas.Scale(side, 1);
        for (var angle = 44; angle < 150; angle += 15)
        {
            using var turned = canvas.Moved(0, 0, turn: angle);
            foreach (var lean in (int[])[-38, -86])
            {
                // Leaves grow along the branch: angles run from 44 to 149 degrees, so the scale
                // rises from 0.91 near the top to about 1.17 near the bottom.
                using var place = canvas.Moved(24, -192, 0.8f + angle / 400f, lean);
                canvas.Outline(leaf, 5, leafOutline);
                canvas.Fill(leaf, Brush.Down(SKColor.Parse("#B4EE62"), SKColor.Parse("#3BAA45")));
                canvas.Line(0, -6, 0, -42, 2, leafOutline.Fade(0.5f));
            }
        }
    }
}
