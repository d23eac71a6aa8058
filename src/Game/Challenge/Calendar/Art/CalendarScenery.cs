/*
 * Holds the seasonal palettes that CalendarSkyArt and CalendarLandArt paint with, along with the
 * two flags that change what they draw. IsNight swaps clouds for stars, and HasSnow swaps flowers
 * and leafy trees for snow and firs. Each palette is built once and shared, which is fine because
 * its properties can be set only during initialization.
 */
using SkiaSharp;
using Ramp = UiKit.SceneryColors.Ramp;

namespace Quenmarsh.Calendar;

/// <summary>The colours of the landscape behind the calendar in one season. Ramps run from top to bottom.</summary>
public sealed record CalendarScenery(Ramp Sky, SKColor Mountains, Ramp Ground, Ramp Leaves)
{
    public static CalendarScenery Winter { get; } = new(
        Of("#14306A", "#2F9DA9", "#D9FBE8"), SKColor.Parse("#4E9CC0"), Of("#FFFFFF", "#7CC4D6", "#3C8FA8"), Of("#1FA06A", "#23908A", "#23908A"))
    { IsNight = true, HasSnow = true };

    public static CalendarScenery Spring { get; } = new(
        Of("#58B3DC", "#B4E4F0", "#FFE9F0"), SKColor.Parse("#8FA8D8"), Of("#C2EE8A", "#6CC45C", "#46A159"), Of("#FFE3EE", "#FFA9CB", "#F277A8"))
    { Flowers = Palette.Pink };

    public static CalendarScenery Summer { get; } = new(
        Of("#1F8FE0", "#7FD6F2", "#FFF6C8"), SKColor.Parse("#5FAFB4"), Of("#B4E562", "#57B94B", "#2F8F52"), SceneryColors.Day.Leaves)
    { Flowers = Palette.Gold };

    public static CalendarScenery Autumn { get; } = new(
        Of("#6A63B8", "#F2A184", "#FFE7B0"), SKColor.Parse("#9A76A8"), Of("#F2D678", "#D9984A", "#A8623C"), Of("#FFD04A", "#F58A2A", "#D2502E"))
    { Flowers = Palette.Red };

    public static CalendarScenery Halloween { get; } = new(
        Of("#1B1440", "#5B2E8C", "#F58A4A"), SKColor.Parse("#4B2A7B"), Of("#9A7AC8", "#5B3F94", "#33215E"), Of("#FFB344", "#F07A1E", "#B8481E"))
    { IsNight = true, Flowers = Palette.Orange };

    public bool IsNight { get; init; }

    public bool HasSnow { get; init; }

    /// <summary>
    /// Winter leaves this at the default, a transparent colour; the landscape reads it only when
    /// there is no snow.
    /// </summary>
    public SKColor Flowers { get; init; }

    /// <summary>
    /// December, January, February and any number outside 1 to 12 give Winter. Halloween is never
    /// picked by month, so a caller has to choose it itself.
    /// </summary>
    public static CalendarScenery OfMonth(int month) => month switch
    {
        >= 3 and <= 5 => Spring,
        >= 6 and <= 8 => Summer,
        >= 9 and <= 11 => Autumn,
        _ => Winter,
    };

    static Ramp Of(string top, string middle, string bottom) => new(SKColor.Parse(top), SKColor.Parse(middle), SKColor.Parse(bottom));
}
