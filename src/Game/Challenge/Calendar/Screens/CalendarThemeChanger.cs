using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Calendar;

/// <summary>The calendar's scenery and title in the configured theme; without one, in the season of the month shown.</summary>
public sealed partial class CalendarThemeChanger : ThemeChangerBase<CalendarThemeProfile>
{
    static readonly (string?, CalendarThemeProfile?)[] themes = [("halloween", new(CalendarScenery.Halloween, Palette.Purple))];

    int month = 12;

    /// <summary>The band at the top of the calendar page.</summary>
    public Picture? Header { get; set; }

    /// <summary>The snow on the calendar page.</summary>
    public Picture? Snow { get; set; }

    protected override CalendarThemeProfile ThemeProfile => new(CalendarScenery.OfMonth(month), Palette.Teal);

    protected override IReadOnlyList<(string? ThemeId, CalendarThemeProfile? Profile)> ThemeProfiles => themes;

    public void ShowMonth(int number)
    {
        month = number;
        ApplyThemeById(GlobalVariables.RemoteConfigRecord.ActiveTheme);
    }

    protected override void WhenActive()
    {
        month = (TheCreated<CalendarUI>()?.GetCurrentDate() is { Year: > 1 } shown ? shown : CloudEventClock.Now).Month;
        base.WhenActive();
        SwayAurora();
    }

    protected override void ApplyThemeVisuals(CalendarThemeProfile profile)
    {
        ShowScenery(profile.Background, profile.BackgroundColor);
        Snow?.Object.SetActive(profile.Background.HasSnow);
        if (Header?.Art is CalendarHeaderArt band)
            Header.Art = band with { Color = profile.Header };

        headerTitle.RibbonColor = profile.Header;
        headerTitle.Object.SetActive(profile.ShowHeaderTitle);
    }
}

/// <summary>What a theme changes on the calendar.</summary>
/// <param name="Header">The colour of the title ribbon and the month band.</param>
public sealed record CalendarThemeProfile(CalendarScenery Background, SKColor Header)
{
    /// <summary>Tints the background.</summary>
    public SKColor BackgroundColor { get; init; } = SKColors.White;

    public bool ShowHeaderTitle { get; init; } = true;
}
