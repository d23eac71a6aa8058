/*
 * Resolves an image or text ID to an icon name or colour. Instance loads the theme table and
 * applies the remote configuration when its record differs from the last one applied, which fills
 * the months' themes and the flags of the daily themes. The getters then find the entry by ID and
 * take its slot for the current theme. The month is read at every call, whereas the daily theme
 * stays as SetDailyThemeType last left it.
 */
using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses themed icons and text colours by the month and by the days around Black Friday.</summary>
public sealed class SeasonalTheme_SO
{
    const int Months = 12;
    const int DaysPerDailyTheme = 2;

    public SeasonalThemeConfig Themes = new();
    public DailyThemes DailyThemes = new();

    /// <summary>
    /// Index 0 is January. Until a configuration is applied, each month is BASIC, the enum's zero
    /// value.
    /// </summary>
    readonly SeasonalThemeTypes[] themeByMonth = new SeasonalThemeTypes[Months];
    RemoteConfigData? appliedRecord;

    /// <summary>The theme table, with the current configuration applied.</summary>
    public static SeasonalTheme_SO Instance
    {
        get
        {
            var themes = Assets.Load<SeasonalTheme_SO>("home/SeasonalTheme_SO");
            if (GlobalVariables.RemoteConfigRecord is { } record && record != themes.appliedRecord)
                themes.ApplyRemoteValues(record);

            return themes;
        }
    }

    /// <summary>Worked out when the configuration is applied; it doesn't change at midnight.</summary>
    public DailyThemeTypes DailyThemeType { get; private set; }

    public static bool IsNowBetween(DateTime start, DateTime end) => start <= Time.LocalNow && Time.LocalNow < end;

    public SeasonalThemeTypes GetActiveType() => themeByMonth[Time.LocalNow.Month - 1];

    /// <summary>A bad value is logged; the months read before it stay applied.</summary>
    public void ApplyRemoteValues(RemoteConfigData record)
    {
        // Set before parsing, so that a record with bad values is tried and logged once, not at
        // every access to Instance.
        appliedRecord = record;
        try
        {
            var names = Json.Read<SeasonalThemeWrapper>(record.SeasonalThemeJSON ?? "")?.seasonalThemeTypes ?? [];
            for (var month = 0; month < Months; month++)
            {
                // A list that is too short ends the whole update here, so the daily themes keep
                // their earlier values too.
                var name = month < names.Count ? names[month] : throw new JsonException("SeasonalTheme needs twelve months");
                // The name must match in case as well; an unknown one gives BASIC.
                themeByMonth[month] = Enum.GetValues<SeasonalThemeTypes>().FirstOrDefault(theme => theme.ToString() == name);
            }

            DailyThemes = Json.Read<DailyThemes>(record.DailyThemeJSON ?? "") ?? throw new JsonException("DailyTheme is empty");
            SetDailyThemeType();
        }
        catch (JsonException error)
        {
            CustomLogger.Log($"The configured themes couldn't be applied: {error.Message}", CustomLogger.Color.Red);
        }
    }

    public void SetDailyThemeType()
    {
        var november = new DateTime(Time.LocalNow.Year, 11, 1);
        // Moves from 1 November to the first Friday, then three weeks on. If the 1st is a
        // Saturday, (5 - 6 + 7) % 7 = 6 and 6 + 21 = 27 days lead to the 28th.
        var fourthFriday = november.AddDays((DayOfWeek.Friday - november.DayOfWeek + 7) % 7 + 21);
        // The end is exclusive, so the three periods adjoin without overlapping. With the 28th as
        // the Friday they cover 26 to 27 November, 28 to 29 November, and 30 November to 1
        // December.
        bool RunsFrom(int days) => IsNowBetween(fourthFriday.AddDays(days), fourthFriday.AddDays(days + DaysPerDailyTheme));
        DailyThemeType = DailyThemes.EarlyBirdBlackFriday && RunsFrom(-DaysPerDailyTheme) ? DailyThemeTypes.EarlyBirdBlackFriday
            : DailyThemes.BlackFriday && RunsFrom(0) ? DailyThemeTypes.BlackFriday
            : DailyThemes.CyberMonday && RunsFrom(DaysPerDailyTheme) ? DailyThemeTypes.CyberMonday
            : DailyThemeTypes.None;
    }

    /// <summary>The icon's name: the daily theme's, else the season's, else the basic one.</summary>
    public string? GetSprite(int imageID)
    {
        // Without a daily theme, GetDailySprite returns the season's slot it is given; if that is
        // null too, the basic icon is used.
        if (GetSeasonalTheme(imageID) is { } entry)
            return GetDailySprite(imageID, entry.SlotOf(GetActiveType())) ?? entry.BasicTheme;

        Log.Error("Unmatched ImageID On Themes");
        return null;
    }

    /// <summary>The season's text colour. Daily themes don't change texts.</summary>
    public string? GetTextMaterial(int textID)
    {
        if (GetSeasonalThemeTextMaterial(textID) is { } entry)
            return entry.SlotOf(GetActiveType()) ?? entry.BasicTheme;

        Log.Error("Unmatched TextComponentID On Themes");
        return null;
    }

    public string? GetDailySprite(int imageID, string? defaultSprite) => GetSeasonalTheme(imageID)?.SlotOf(DailyThemeType) ?? defaultSprite;

    public string? GetDailyTextMaterial(int textID, string? defaultMaterial) =>
        GetSeasonalThemeTextMaterial(textID)?.SlotOf(DailyThemeType) ?? defaultMaterial;

    public SeasonalThemeImage? GetSeasonalTheme(int imageID) => Themes.SeasonalThemeImages.Find(entry => entry.ImageID == imageID);

    public SeasonalThemeTextMaterial? GetSeasonalThemeTextMaterial(int textID) =>
        Themes.SeasonalThemeTextMaterials.Find(entry => entry.TextComponentID == textID);
}
