/*
 * Paints a vertical gradient, rays and a glow, clipped to one rounded rectangle, and then shades
 * its inner edge.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A rounded picture window with rays and a glow, the background of an offer's illustration.</summary>
public sealed record SunburstArt(float Width, float Height, SKColor Color) : Art
{
    const float Radius = 40;

    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        var window = Shape.Box(0, 0, Width, Height, Radius);
        using (canvas.Within(window))
        {
            canvas.Fill(window, Brush.Down(Color.Dark(0.3f), Color, Color.Light(0.25f)));
            // The rays follow the longer side and the glow the shorter: for 812 by 480 they get
            // 568.4 and 297.6.
            DrawCentred(canvas, new RaysArt(0.7f * Math.Max(Width, Height), SKColors.White, 0.36f, 16));
            DrawCentred(canvas, new GlowArt(0.62f * Math.Min(Width, Height), Palette.Glow.Fade(0.7f), 0.2f));
        }

        canvas.InnerShadow(window, 6, 6, Palette.Shadow.Fade(0.4f));
    }

    /// <summary>
    /// An art larger than the window gets negative offsets, so the clip cuts it evenly on both
    /// sides.
    /// </summary>
    void DrawCentred(SKCanvas canvas, Art art) => canvas.Draw(art, (Width - art.Size.Width) / 2, (Height - art.Size.Height) / 2);
}
