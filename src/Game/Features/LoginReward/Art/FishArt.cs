/*
 * Draws a fish in the coordinates of its own body, with the nose to the right, and lets Scale
 * enlarge the drawing and its size together. Tail and back fin come first, so that the body hides
 * their roots.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>A striped fish, which swims to the right.</summary>
public sealed record FishArt(SKColor Color, float Scale = 1) : Art
{
    public override SKSize Size => new(150 * Scale, 104 * Scale);

    public override void Paint(SKCanvas canvas)
    {
        var edge = Color.Dark(0.55f);
        // The tail reaches 76 to the left but the nose only 64 to the right, so the origin sits 6
        // right of the middle: at scale 1 the fish spans x 5 to 145 of 150.
        using var place = canvas.Moved(Size.Width / 2 + 6 * Scale, Size.Height / 2, Scale);
        canvas.FillContour("M-34 0 L-76 -32 Q-66 0 -76 32 Z M-10 -30 Q10 -64 30 -28 Z", Brush.Down(Color.Light(0.2f), Color.Dark(0.15f)), edge, 6);
        canvas.FillContour("M-44 0 C-20 -46 40 -44 64 0 C40 44 -20 46 -44 0 Z", Brush.Down(Color.Light(0.45f), Color), edge, 6);
        canvas.StrokeContour("M6 -28 Q-8 0 6 28 M-14 -24 Q-26 0 -14 24", 7, SKColors.White.Fade(0.8f));
        canvas.Fill(Shape.Disc(38, -8, 10), SKColors.White);
        canvas.Fill(Shape.Disc(41, -8, 6), Palette.Ink);
    }
}
