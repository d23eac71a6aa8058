/*
 * Paints a rounded chip with an hourglass on the left and the seconds on the right, red when
 * urgent and purple otherwise.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The chip at the foot of a rented slot that shows the seconds left.</summary>
public sealed record RentTimerArt(int Seconds, bool IsUrgent) : Art
{
    public override SKSize Size => new(112, 46);

    public override SKRect Bounds => Grown(14);

    public override void Paint(SKCanvas canvas)
    {
        var color = IsUrgent ? Palette.Red : Palette.Purple;
        var pill = Shape.Pill(0, 0, Size.Width, Size.Height);
        // Shadow and white plate reach 3.5 beyond the pill on each side, 119 by 53 in all, so they
        // must be painted before it to show as an outline.
        canvas.Fill(pill.Inset(-3.5f), Palette.Shadow.Fade(0.35f), blur: 4);
        canvas.Fill(pill.Inset(-3.5f), SKColors.White);
        canvas.Fill(pill, Brush.Down(color.Light(0.2f), color, color.Dark(0.12f)));
        canvas.DrawCentred(new IconArt(Icon.Hourglass, 40), 28, Size.Height / 2);
        TextPainter.Draw(canvas, Kit.Amount(Seconds), 74, Size.Height / 2, ButtonArt.Text(34, color));
    }
}
