using Quenmarsh.Vellacor.Endless;

/// <summary>When ads may show, and how many. Timer thresholds are seconds since the last ad unless noted; levels are real stages.</summary>
public sealed class AdsSetupRemote
{
    /// <summary>A <see cref="LevelThresholdForInter"/> from this on means that interstitials are off.</summary>
    public const int InterstitialsOffLevel = 1_000_000;

    public bool IntersInLevel;

    /// <summary>Seconds without a touch.</summary>
    public float IdleTimerThreshold = 58;

    /// <summary>Seconds of play between two coin offers.</summary>
    public float VudoOfferMaxTimer = 180;

    public float ForcedInLevelInterstitialThreshold = 720;
    public int LevelThresholdForInter = 3;
    public float SettingsMenuTimerThreshold = 60;
    public float NMMTimerThreshold = 60;
    public float CalendarTimerThreshold = 60;
    public float InLevelInterstitialThreshold = 150;
    public float LevelCompleteInterstitialThreshold = 150;
    public bool IsBannerActive = true;

    /// <summary>0 keeps the banner off.</summary>
    public int BannerActivationLevel = 3;

    public int LevelRewardMultiplier = 2;
    public bool ReviveAfterFailEnabled;

    /// <summary>Pairs of first level and required attempt: "0:3/30:4" means the third attempt, and from level 30 on the fourth.</summary>
    public string ReviveAfterFailCount = "0:3/30:4/75:5";

    public bool RentAfterFailEnabled;
    public string RentAfterFailCount = "";
    public bool AllBoostersAfterFailEnabled;
    public string AllBoostersAfterFailCount = "";
    public bool NoInternetBlockingEnabled;
    public int NoInternetBlockingLevelThreshold;
    public int NoInternetBlockingPlayMinutesThreshold;
    public RVCapRemoteData RVCapRemoteData = new();

    /// <summary>The setup in force, if any. An ad set can replace it at any time, so don't keep it.</summary>
    public static AdsSetupRemote? Live => GlobalVariables.RemoteConfigRecord?.AdsSetupRemote;

    /// <summary>The setup in force, or the built-in defaults.</summary>
    public static AdsSetupRemote LiveOrDefault => Live ?? new AdsSetupRemote();

    public static bool AreAttemptSettingsEquivalent(bool enabled, string? thresholds, bool otherEnabled, string? otherThresholds) =>
        enabled == otherEnabled && (!enabled || (thresholds ?? "").Trim() == (otherThresholds ?? "").Trim());

    /// <summary>A copy that shares nothing with this setup.</summary>
    public AdsSetupRemote Clone()
    {
        var copy = (AdsSetupRemote)MemberwiseClone();
        if (RVCapRemoteData is not null)
            copy.RVCapRemoteData = RVCapRemoteData with { };

        return copy;
    }

    public void SwitchForcedAdsOff() => (LevelThresholdForInter, IsBannerActive, NoInternetBlockingEnabled) = (InterstitialsOffLevel, false, false);

    public float GetEffectiveLevelCompleteInterstitialThreshold() =>
        LevelCompleteInterstitialThreshold > 0 ? LevelCompleteInterstitialThreshold : InLevelInterstitialThreshold;

    public int GetEffectiveLevelRewardMultiplier() => Math.Max(1, LevelRewardMultiplier);

    public string GetNormalizedReviveAfterFailCount() => (ReviveAfterFailCount ?? "").Trim();

    public bool HasEquivalentNoInternetBlockingSettings(AdsSetupRemote? other) =>
        other is not null && NoInternetBlockingEnabled == other.NoInternetBlockingEnabled
        && (!NoInternetBlockingEnabled
            || (NoInternetBlockingLevelThreshold == other.NoInternetBlockingLevelThreshold
                && NoInternetBlockingPlayMinutesThreshold == other.NoInternetBlockingPlayMinutesThreshold));

    public bool HasEquivalentReviveAfterFailSettings(AdsSetupRemote? other) =>
        other is not null
        && AreAttemptSettingsEquivalent(ReviveAfterFailEnabled, ReviveAfterFailCount, other.ReviveAfterFailEnabled, other.ReviveAfterFailCount);

    public bool HasEquivalentBoosterAttemptSettings(AdsSetupRemote? other) =>
        other is not null
        && AreAttemptSettingsEquivalent(RentAfterFailEnabled, RentAfterFailCount, other.RentAfterFailEnabled, other.RentAfterFailCount)
        && AreAttemptSettingsEquivalent(
            AllBoostersAfterFailEnabled, AllBoostersAfterFailCount, other.AllBoostersAfterFailEnabled, other.AllBoostersAfterFailCount);

    /// <summary>Compares everything except the booster attempt settings.</summary>
    public bool HasEquivalentAdSettings(AdsSetupRemote? other) =>
        other is not null
        && (IntersInLevel, LevelThresholdForInter) == (other.IntersInLevel, other.LevelThresholdForInter)
        && Timers().Zip(other.Timers(), AreClose).All(static isClose => isClose)
        && (IsBannerActive, BannerActivationLevel) == (other.IsBannerActive, other.BannerActivationLevel)
        && LevelRewardMultiplier == other.LevelRewardMultiplier
        && HasEquivalentReviveAfterFailSettings(other)
        && HasEquivalentNoInternetBlockingSettings(other)
        && RVCapRemoteData == other.RVCapRemoteData;

    public bool IsEquivalentTo(AdsSetupRemote? other) => HasEquivalentAdSettings(other) && HasEquivalentBoosterAttemptSettings(other);

    float[] Timers() =>
    [
        IdleTimerThreshold, VudoOfferMaxTimer, ForcedInLevelInterstitialThreshold, SettingsMenuTimerThreshold, NMMTimerThreshold,
        CalendarTimerThreshold, InLevelInterstitialThreshold, GetEffectiveLevelCompleteInterstitialThreshold(),
    ];

    static bool AreClose(float a, float b) => Math.Abs(a - b) < Math.Max(1e-6f * Math.Max(Math.Abs(a), Math.Abs(b)), 8 * float.Epsilon);
}
