using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The light behind the golden pass's page.</summary>
public sealed record GoldenPassArt : Art
{
    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override float Detail => 0.5f;

    public override void Paint(SKCanvas canvas)
    {
        using var clip = canvas.Within(Shape.Box(0, 0, Size.Width, Size.Height));
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Down(SKColor.Parse("#4A1FA8"), SKColor.Parse("#2B1070"), TreasuryColors.Night));
        canvas.DrawCentred(new RaysArt(1100, SKColor.Parse("#FFC0F0"), 0.5f, 22), 540, 520);
        canvas.DrawCentred(new GlowArt(430, Palette.Gold.Fade(0.85f), 0.15f), 540, 500);
    }
}
