/*
 * Layers a portrait, two gems, a crown and an empty name plate on a golden frame; the order is the
 * depth, and the name itself is not drawn here.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>A portrait in the golden pass's frame, with a plate for the name.</summary>
/// <param name="Animal">The icon file of the player's avatar.</param>
public sealed record GoldenLookArt(string Animal) : Art
{
    public override SKSize Size => new(240, 300);

    public override SKRect Bounds => Grown(30);

    public override void Paint(SKCanvas canvas)
    {
        const float middle = 120;

        var frame = Shape.Box(10, 30, 220, 220, 62);
        canvas.Shadow(frame, 10, 9, 0.5f);
        // A negative inset grows the shape, giving a rim of 6 outside the gold; the inset of 19
        // below leaves the golden band.
        canvas.Fill(frame.Inset(-6), TreasuryColors.Bronze);
        canvas.Fill(frame, Brush.Metal(Palette.Gold));
        canvas.Fill(frame.Inset(19), TreasuryColors.Bronze);
        // Lies at the frame's middle, 10 + 110 and 30 + 110.
        canvas.DrawCentred(new PortraitArt(Animal, Palette.Pink, 174), middle, 140);
        canvas.DrawGem(20, 48, 34, SKColor.Parse("#FF4F93"));
        canvas.DrawGem(220, 48, 34, SKColor.Parse("#27C4F5"));
        canvas.DrawCentred(new IconArt(Icon.Crown, 118), middle, 14);
        var plate = Shape.Pill(22, 218, 196, 66);
        canvas.Fill(plate.Inset(-5), TreasuryColors.Bronze);
        canvas.Fill(plate, Brush.Metal(Palette.Gold));
    }
}
