using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The last row of the track: the bonus bank in front of golden rays.</summary>
public sealed record BonusBankBoardArt : Art
{
    public const float Width = 1032;
    public const float Height = 300;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(40);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Draw(new GoldFrameArt(Width, Height, TreasuryColors.Enamel, TreasuryColors.DeepEnamel) { Radius = 52 }, 0, 0);
        using (canvas.Within(Shape.Box(11, 11, Width - 22, Height - 22, 42)))
            canvas.DrawCentred(new RaysArt(420, Palette.Gold, 0.4f, 16), 844, 130);
    }
}
