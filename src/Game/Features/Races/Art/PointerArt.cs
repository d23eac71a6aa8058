using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The tip of a cream plate that points at its chest.</summary>
/// <param name="PointsUp">Otherwise to the right.</param>
public sealed record PointerArt(bool PointsUp) : Art
{
    public override SKSize Size => PointsUp ? new(60, 34) : new(46, 48);

    public override void Paint(SKCanvas canvas) =>
        canvas.FillContour(PointsUp ? "M0 34 L30 0 L60 34 Z" : "M0 0 L46 22 L0 48 Z", PointsUp ? SKColors.White : Palette.Cream);
}
