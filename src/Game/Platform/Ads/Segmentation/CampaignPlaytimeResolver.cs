/*
 * Works out play time from three stored preferences: the recorded seconds, the start of the
 * running session and the install date. Recorded time plus the running session is the normal
 * answer; the install date matters only while nothing is recorded.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>The player's total play minutes: input A of the ad set rules.</summary>
public static class CampaignPlaytimeResolver
{
    internal const string TotalSecondsKey = "TotalPlaySeconds";
    internal const string SessionStartKey = "PlaySessionStartRealtime";
    internal const string InstallDateKey = "Daily_InstallDateAsDateTime";

    /// <summary>An install this old without recorded play time dates from before it was recorded, and counts as well played.</summary>
    const int LegacyInstallDays = 10;
    const int LegacyPlayMinutes = 600;

    static float StoredSeconds => Math.Max(0, Preferences.GetFloat(TotalSecondsKey));

    /// <summary>
    /// With nothing recorded, an install 10 days old gives 600. At 9 days and 150 seconds into a
    /// session the result is 150 / 60, cut to 2.
    /// </summary>
    public static int ResolvePlayMinutesA() =>
        StoredSeconds <= 0 && TryResolveLegacyInstallDayCount(out var days) && days >= LegacyInstallDays
            ? LegacyPlayMinutes
            : (int)((StoredSeconds + ResolveSessionDeltaSeconds()) / 60);

    /// <summary>
    /// A missing or negative start means no session, and a start later than the current clock
    /// counts as 0.
    /// </summary>
    public static float ResolveSessionDeltaSeconds() =>
        Preferences.GetFloat(SessionStartKey, -1) is >= 0 and var start ? Math.Max(0, (float)Time.Real - start) : 0;

    public static bool TryResolveLegacyInstallDayCount(out int days)
    {
        var isKnown = TryParseInstallDate(Preferences.GetText(InstallDateKey), out var date);
        days = isKnown ? Math.Abs((Time.LocalNow.Date - date.Date).Days) : 0;
        return isKnown;
    }

    /// <summary>
    /// US order is tried first, so "03/04/2020" is read as March 4 whatever the device's culture.
    /// </summary>
    public static bool TryParseInstallDate(string? text, out DateTime date) =>
        DateTime.TryParse(text, CultureInfo.GetCultureInfo("en-US"), out date) || DateTime.TryParse(text, CultureInfo.CurrentCulture, out date);

    /// <returns>The new total in minutes.</returns>
    public static int AdjustPlayMinutesForDebug(int deltaMinutes)
    {
        var total = Math.Max(0, StoredSeconds + ResolveSessionDeltaSeconds() + 60 * deltaMinutes);
        Preferences.SetFloat(TotalSecondsKey, total);
        // The running session is now part of the total, so it restarts here; otherwise its seconds
        // would be counted twice.
        Preferences.SetFloat(SessionStartKey, (float)Time.Real);
        Preferences.Flush();
        return (int)(total / 60);
    }
}
