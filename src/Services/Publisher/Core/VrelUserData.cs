/*
 * Stores the install date and version in the preferences at the first start and reads them back
 * later. VrelCore runs RecordInstall before the other modules, so they find both values in place.
 */
using System.Globalization;

namespace VrelStudios;

/// <summary>When and with which version the game was installed.</summary>
public static class VrelUserData
{
    public const string InstallDateKey = "Vrel_InstallDate";
    public const string InstallVersionKey = "Vrel_InstallVersion";

    /// <summary>In UTC; the current time when none is stored or it can't be read.</summary>
    public static DateTime InstallDate
    {
        get
        {
            var text = Preferences.GetText(InstallDateKey);
            // The stored text names no time zone. The two styles read it as UTC and keep it in UTC
            // instead of converting it to local time.
            if (DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date))
                return date;

            if (text != "")
                VrelLog.LogWarning($"[VrelUserData] Could not parse InstallDate '{text}'. Returning UtcNow.");
            return Time.UtcNow;
        }
    }

    public static string InstallVersion => Preferences.GetText(InstallVersionKey);

    internal static void RecordInstall()
    {
        // Written only when absent, so later starts and updates keep the first values. The
        // invariant culture matches the one used for parsing.
        if (!Preferences.Has(InstallDateKey))
            Preferences.SetText(InstallDateKey, Time.UtcNow.ToString(CultureInfo.InvariantCulture));
        if (!Preferences.Has(InstallVersionKey))
            Preferences.SetText(InstallVersionKey, Runtime.Current.Host.Device.Version);
    }
}
