/*
 * Overwrites the player record and the stored preferences so that the next evaluation sees a
 * player from before ad sets. TryApply rejects the release mode, a missing player and unknown
 * scenarios before anything is written. Describe then supplies the numbers for the scenario and
 * Write stores them. It has to run before the ad set is evaluated, as the inputs are read from
 * these values.
 */
using static Quenmarsh.Vellacor.Endless.Segmentation.CampaignMigrationTestScenario;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Turns the current player into one from before ad sets existed, for testing.</summary>
public static class CampaignMigrationTestScenarioApplier
{
    public static bool TryApply(CampaignMigrationTestScenario scenario, out string reason)
    {
        // The first matching reason wins, and an empty one means that both the player and the
        // description exist, which the null-forgiving operators below rely on.
        reason = scenario == Release ? "release_mode_skip"
            : GlobalVariables.GameData?.Player is null ? "player_null"
            : Describe(scenario) is null ? "scenario_not_supported"
            : "";
        if (reason != "")
            return false;

        Write(Describe(scenario)!, GlobalVariables.GameData!.Player!);
        reason = $"scenario_applied:{scenario}";
        return true;
    }

    /// <summary>
    /// The install age decides the play minutes: 10 days reaches the legacy limit of
    /// CampaignPlaytimeResolver and yields 600, while 9 days stays below it and yields 0.
    /// </summary>
    static LegacyPlayer? Describe(CampaignMigrationTestScenario scenario) => scenario switch
    {
        Level70_NoIap_RvTier => new(Stage: 70, Purchases: 0, IsInRvTier: true, InstallDaysAgo: 0),
        Level70_IapBeforeRv => new(Stage: 69, Purchases: 1, IsInRvTier: false, InstallDaysAgo: 0),
        Level70_IapAfterRv => new(Stage: 70, Purchases: 1, IsInRvTier: true, InstallDaysAgo: 0),
        Day10_NoIap_RvTier => new(Stage: 1, Purchases: 0, IsInRvTier: true, InstallDaysAgo: 10),
        Day10_IapBeforeRv => new(Stage: 1, Purchases: 1, IsInRvTier: false, InstallDaysAgo: 9),
        Day10_IapAfterRv => new(Stage: 1, Purchases: 1, IsInRvTier: true, InstallDaysAgo: 10),
        _ => null,
    };

    static void Write(LegacyPlayer legacy, PlayerData player)
    {
        player.CheckPointRealStage = player.CheckPointStage = player.ActiveInGameElementStage = player.Level = legacy.Stage;
        // The index is one below the stage, so stage 70 gives 69.
        player.LastReachedCheckPointRealStageIndex = legacy.Stage - 1;
        player.IAP_Count = legacy.Purchases;
        // Clearing the recorded origin lets IapOriginStateResolver derive it again from the flags
        // set below.
        player.HasIapOriginState = player.IapOriginIsRv = false;
        player.RVSegmentedUser = player.HasEnteredRvTierWithoutIap = legacy.IsInRvTier;
        player.HasIAPAfterRVSegmented = legacy is { IsInRvTier: true, Purchases: > 0 };

        // Zero recorded seconds make the playtime resolver look at the install date, and a start
        // of -1 means that no session is running.
        Preferences.SetFloat(CampaignPlaytimeResolver.TotalSecondsKey, 0);
        Preferences.SetFloat(CampaignPlaytimeResolver.SessionStartKey, -1);
        Preferences.SetText(CampaignPlaytimeResolver.InstallDateKey, Dates.Write(Time.LocalNow.AddDays(-legacy.InstallDaysAgo)));
        Preferences.SetText(CampaignInputs.SegmentKey, nameof(CampaignStatus.Empty));
        Preferences.Flush();
    }

    sealed record LegacyPlayer(int Stage, int Purchases, bool IsInRvTier, int InstallDaysAgo);
}

public enum CampaignMigrationTestScenario
{
    Release,
    Level70_NoIap_RvTier,
    Level70_IapBeforeRv,
    Level70_IapAfterRv,
    Day10_NoIap_RvTier,
    Day10_IapBeforeRv,
    Day10_IapAfterRv,
}
