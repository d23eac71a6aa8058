using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>A track whose lanes lie below each other, with the goal on the right.</summary>
public abstract class HorizontalTrack : RaceTrack
{
    /// <summary>The y of the first lane.</summary>
    protected abstract float Top { get; }

    /// <summary>The height of all lanes together.</summary>
    protected abstract float Height { get; }

    /// <summary>A vehicle is drawn at its own size in a lane this high, and smaller in a lower one.</summary>
    protected abstract float UsualLaneHeight { get; }

    protected override SKRect LaneArea(float lane, int lanes)
    {
        var height = Height / lanes;
        return SKRect.Create(0, Top + height * lane, Screen.Width, height);
    }

    protected float ScaleOf(SKRect area) => Math.Min(1, area.Height / UsualLaneHeight);
}
