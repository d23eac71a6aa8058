using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.ComboColors;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The sky of the combo rush's pages: a clearing in the storm, between banks of clouds.</summary>
/// <param name="LightX">The middle of the clearing.</param>
/// <param name="BankTop">Where the lower bank begins.</param>
/// <param name="IsHeader">The sky fills the upper part only and ends in the night behind a sheet.</param>
public sealed record StormArt(float LightX, float LightY, float BankTop, bool IsHeader = false) : Art
{
    static readonly SKColor dusk = SKColor.Parse("#3D3FC0");
    static readonly SKColor violet = SKColor.Parse("#7A5BE8");
    static readonly SKColor rose = SKColor.Parse("#FF9AC0");
    static readonly SKColor high = SKColor.Parse("#1B1F6E");

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public static StormArt ForRules => new(540, 900, 1730);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), IsHeader
            ? Brush.Down((high, 0), (dusk, 0.14f), (violet, 0.25f), (rose, 0.34f), (Night, 0.42f), (Night, 1))
            : Brush.Down((high, 0), (dusk, 0.2f), (violet, 0.45f), (rose, 0.66f), (SKColor.Parse("#5A48C8"), 0.9f)));
        canvas.DrawCentred(new RaysArt(IsHeader ? 620 : 1000, Electric, 0.5f, 18), LightX, LightY);
        canvas.DrawCentred(new GlowArt(IsHeader ? 330 : 520, SKColor.Parse("#BFF3FF").Fade(0.8f)), LightX, LightY);
        PaintBank(canvas, 66, 74, SKColor.Parse("#14174F"), SKColor.Parse("#3A3AA8"), seed: 3, hangs: true);
        PaintBank(canvas, BankTop, 72, SKColor.Parse("#3A3AA8"), SKColor.Parse("#9C94F4"), seed: 5);
    }

    /// <summary>A bank of clouds across the page, upside down along the top.</summary>
    public static void PaintBank(SKCanvas canvas, float y, float radius, SKColor near, SKColor far, int seed, bool hangs = false)
    {
        var dice = new Random(seed);
        using var builder = new SKPathBuilder { FillType = SKPathFillType.Winding };
        for (var x = -40f; x < 1160; x += 1.1f * radius)
        {
            var bend = (hangs ? 1 : -1) * MathF.Pow((x - 540) / 540, 2) * 60;
            builder.AddCircle(x, y + dice.Next(-16, 16) + bend, radius * (0.8f + 0.35f * dice.NextSingle()));
        }

        builder.AddRect(hangs ? new(0, -200, 1080, y) : new(0, y, 1080, 1920));
        using var bank = builder.Detach();
        canvas.Shadow(bank, hangs ? 14 : -6, 16, 0.35f);
        canvas.Fill(bank, hangs ? Brush.Down(near, far).Between(y - 120, y + radius + 40) : Brush.Down(far, near).Between(y - radius, y + 160));
    }
}
