/*
 * Fills the page with a gradient that darkens downwards, then lays rays and a golden glow over it,
 * clipped to the page.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The light behind the page that sells the golden pass, in the colours of the season.</summary>
public sealed record GoldenPassArt(SeasonPassThemeType Theme) : Art
{
    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override float Detail => 0.5f;

    public override void Paint(SKCanvas canvas)
    {
        var look = SeasonLook.Of(Theme);
        // GoldenPass has colours of its own. The other themes take the wall's middle shade first
        // and its top shade second, because the ramp's top is the darker one.
        var (top, middle, light) = Theme == SeasonPassThemeType.GoldenPass
            ? (SKColor.Parse("#4A1FA8"), SKColor.Parse("#2B1070"), SKColor.Parse("#FFC0F0"))
            : (look.Wall.Middle, look.Wall.Top, look.Light);
        using var clip = canvas.Within(Shape.Box(0, 0, Size.Width, Size.Height));
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Down(top, middle, TreasuryColors.Night));
        canvas.DrawCentred(new RaysArt(1100, light, 0.5f, 22), 540, 520);
        canvas.DrawCentred(new GlowArt(430, Palette.Gold.Fade(0.85f), 0.15f), 540, 500);
    }
}
