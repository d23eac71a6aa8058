using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The chequered flag at the end of a lane.</summary>
public sealed record RaceFlagArt(float Height) : Art
{
    const float Width = 160;
    const float Room = 226;

    public override SKSize Size => new(Width / Room * Height, Height);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(0, 0, Height / Room);
        canvas.PaintFlag(8, Room - 8, 1);
    }
}
