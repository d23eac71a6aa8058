/*
 * Paints the coins from the bottom up, then the wreath and medal in front of them. Paint moves the
 * canvas to each place first, so PaintCoin draws around the centre of a coin's upper face and
 * PaintLaurel around the medal's centre. Size covers just the stack's height, and Bounds adds room
 * for what reaches beyond it.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>One step of the podium: a stack of coins with the rank's medal in a laurel wreath.</summary>
public sealed record PodiumStackArt(int Rank, float Radius, int Coins, SKColor Metal) : Art
{
    const float Thickness = 33;

    public override SKSize Size => new(2 * Radius, Coins * Thickness);

    public override SKRect Bounds => Grown(48, below: 34);

    /// <summary>Half the height of a coin's face, seen from the side.</summary>
    float Depth => 0.24f * Radius;

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Oval(Radius, Size.Height + 10, Radius + 20, Depth + 6), Palette.Shadow.Fade(0.5f), 9);
        for (var i = 1; i <= Coins; i++)
        {
            // Shifts the coins a little sideways by a fixed pattern: coins 1 to 5 move by 0, 3,
            // -1.5, 1.5 and -3.
            using var place = canvas.Moved(Radius + (i * 7 % 5 - 2) * 1.5f, Size.Height - i * Thickness);
            PaintCoin(canvas);
        }

        // The medal's y counts from the top of the stack. Any rank other than 1 or 2 gets the
        // smallest medal.
        var (y, scale) = Rank switch { 1 => (150, 1), 2 => (116, 0.74f), _ => (101, 0.62f) };
        using var wreath = canvas.Moved(Radius, y, scale);
        PaintLaurel(canvas);
    }

    void PaintCoin(SKCanvas canvas)
    {
        // The upper arc runs along the back of the coin, so the face painted last covers that part
        // of the side.
        using var side = Contour.Of($"M{-Radius} 0 A{Radius} {Depth} 0 0 1 {Radius} 0 v{Thickness} A{Radius} {Depth} 0 0 1 {-Radius} {Thickness} Z");
        canvas.Outline(side, 5, Metal.Dark(0.56f));
        canvas.Fill(side, Brush.Across((Metal.Dark(0.22f), 0), (Metal.Light(0.12f), 0.2f), (Metal.Light(0.38f), 0.38f), (Metal, 0.68f), (Metal.Dark(0.38f), 1)));
        // Equal angles of 0.14 radians, passed through the sine, crowd the ribs towards the edges
        // as on a round side.
        for (var rib = -10; rib <= 10; rib++)
        {
            var (across, down) = (Radius * MathF.Sin(0.14f * rib), Depth * MathF.Cos(0.14f * rib));
            canvas.Line(across, down + 9, across, down + Thickness - 9, 4, Metal.Dark(0.45f).Fade(0.3f));
        }

        canvas.Fill(Shape.Oval(0, 0, Radius, Depth), Brush.Down(Metal.Light(0.3f), Metal.Light(0.62f)));
        canvas.Fill(Shape.Oval(0, 0, 0.82f * Radius, 0.76f * Depth), Brush.Down(Metal.Dark(0.25f), Metal.Light(0.1f)));
    }

    void PaintLaurel(SKCanvas canvas)
    {
        // Six leaves fan out from -118 to -13 degrees on one side, and the mirroring adds the
        // other.
        canvas.DrawMirrored(0, () =>
        {
            for (var leaf = 0; leaf < 6; leaf++)
            {
                using var turned = canvas.Moved(0, 0, turn: -118 + 21 * leaf);
                canvas.FillContour("M-6 52 Q4 82 32 78 Q26 48 -6 52 Z", Brush.Metal(Palette.Green), Palette.Green.Dark(0.55f), 5);
            }
        });
        canvas.Shadow(Shape.Disc(0, 0, 54), 8, 5, 0.4f);
        canvas.Fill(Shape.Disc(0, 2, 57), SKColors.White);
        canvas.DrawCentred(new MedalArt(Rank, 102), 0, -1);
    }
}
