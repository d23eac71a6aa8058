using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Decides when a running event shows on the home page as a locked button with its unlock level.</summary>
public static class LiveOpsHomepageLockChecker
{
    public const string ComboRushKey = "ComboRushCanShowDisable";
    public const string WinStreakKey = "WinstreakCanShowDisable";
    public const string HatRushKey = "HatRushCanShowDisable";

    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;

    static int Stage => GetSetPlayerDataValues.GetCheckPointRealStage();

    /// <summary>The level at which the live op unlocks while it shows as locked; otherwise null.</summary>
    public static int? LockedUntil(LiveOpKey key) => key switch
    {
        LiveOpKey.ComboRush when Config.MergeComboRemoteSetup is { Enable: true } combo && Stage <= combo.ActivationLevel
            && IsAnnounced(key, ComboRushKey, Config.LavaQuestRemote.StartLevel) => combo.ActivationLevel,
        LiveOpKey.WinStreak when Config.WinstreakSystemActive && Stage < Config.WinStreakOfferLevelIndex
            && IsAnnounced(key, WinStreakKey, Config.LavaQuestRemote.StartLevel) => Config.WinStreakOfferLevelIndex,
        LiveOpKey.HatRush when Config.HatRushSetup is { Active: true } hatRush && Stage < hatRush.ActivationCheckPoint
            && IsAnnounced(key, HatRushKey, Config.MergeComboRemoteSetup.ActivationLevel) => hatRush.ActivationCheckPoint,
        _ => null,
    };

    static bool IsAnnounced(LiveOpKey key, string preferenceKey, int fromStage) =>
        Stage >= fromStage && Preferences.GetInt(preferenceKey, 1) == 1 && LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(key);
}
