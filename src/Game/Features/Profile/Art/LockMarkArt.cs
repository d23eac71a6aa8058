/*
 * Paints a white disc, a smaller dark one and the lock icon over each other, all scaled from
 * Length.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A padlock on a dark disc with a white ring.</summary>
public sealed record LockMarkArt(float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override void Paint(SKCanvas canvas)
    {
        var radius = Length / 2;
        canvas.Fill(Shape.Disc(radius, radius, radius), SKColors.White);
        // With a Length of 100, radii of 50 and 44.5 leave a white ring 5.5 wide.
        canvas.Fill(Shape.Disc(radius, radius, 0.89f * radius), Brush.Down(SKColor.Parse("#5D4383"), SKColor.Parse("#43305F")));
        canvas.DrawCentred(new IconArt(Icon.Lock, 0.68f * Length), radius, 0.95f * radius);
    }
}
