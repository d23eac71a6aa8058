using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One home background: the colours of the castle's landscape, as a table in <c>home/backgrounds</c>.</summary>
public sealed class HomeBackground
{
    public List<string> Sky = [];
    public string FarHills = "";
    public string NearHills = "";
    public List<string> Meadow = [];
    public List<string> Leaves = [];
    public bool HasFlowers = true;

    /// <summary>A colour that is missing or unreadable is taken from the daylight scene.</summary>
    public SceneryColors ToColors()
    {
        var day = SceneryColors.Day;
        return new(Read(Sky, day.Sky), Read(FarHills, day.FarHills), Read(NearHills, day.NearHills), Read(Meadow, day.Meadow), Read(Leaves, day.Leaves))
        {
            HasFlowers = HasFlowers,
        };
    }

    static SKColor Read(string text, SKColor fallback) => SKColor.TryParse(text, out var color) ? color : fallback;

    static SceneryColors.Ramp Read(List<string> texts, SceneryColors.Ramp fallback) => texts is [var top, var middle, var bottom]
        ? new(Read(top, fallback.Top), Read(middle, fallback.Middle), Read(bottom, fallback.Bottom))
        : fallback;
}
