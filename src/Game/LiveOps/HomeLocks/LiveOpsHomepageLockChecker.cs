using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Decides when a running event shows on the home page as a locked button with its unlock level.</summary>
public static class LiveOpsHomepageLockChecker
{
    public const string ComboRushKey = "ComboRushCanShowDisable";
    public const string WinStreakKey = "WinstreakCanShowDisable";
    public const string HatRushKey = "HatRushCanShowDisable";

    /// <summary>The unlock level while the event runs, the player is below that level and the event is announced already; otherwise null.</summary>
    /// <param name="announcedFrom">The first level at which the player learns of the event.</param>
    /// <param name="preferenceKey">A preference that is 0 once the lock never shows again.</param>
    public static int? LockedUntil(LiveOpKey key, int unlockLevel, int announcedFrom = 1, string? preferenceKey = null)
    {
        var stage = GetSetPlayerDataValues.GetCheckPointRealStage();
        return stage < unlockLevel && stage >= announcedFrom
            && (preferenceKey is null || Preferences.GetInt(preferenceKey, 1) == 1)
            && LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(key)
            ? unlockLevel
            : null;
    }
}
