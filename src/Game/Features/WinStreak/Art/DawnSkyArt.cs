/*
 * Paints a vertical gradient and scatters faint stars over its upper third, with a fixed seed so
 * that they stay in place at each repaint.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The sky behind the tower, from stars at the top to dawn at the bottom.</summary>
public sealed record DawnSkyArt(float Width, float Height) : Art
{
    const int Stars = 70;

    static readonly (string Color, float At)[] stops =
        [("#232C86", 0), ("#2F6BD6", 0.26f), ("#58B8F0", 0.52f), ("#B4E2FA", 0.68f), ("#FBD6E6", 0.79f), ("#FFC48E", 0.88f)];

    public override SKSize Size => new(Width, Height);

    public override float Detail => 0.5f;

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, Width, Height), Brush.Down(Array.ConvertAll(stops, static stop => (SKColor.Parse(stop.Color), stop.At))));
        var random = new Random(5);
        for (var i = 0; i < Stars; i++)
        {
            // The order of the random calls is part of the picture: x, height, radius, then
            // opacity. An added or moved call would shift the stars that follow.
            var (x, y) = (Width * random.NextSingle(), float.Lerp(WideScenery.DrawnOutEdge + 4, Height / 3, random.NextSingle()));
            var star = Shape.Disc(x, y, 1.5f + 2 * random.NextSingle());
            canvas.Fill(star, SKColors.White.Fade(0.3f + 0.5f * random.NextSingle()));
        }
    }
}
