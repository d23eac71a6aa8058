/*
 * Turns each ForcedSetup value into one change of the configuration record. ForcedProfile.Apply
 * runs these steps after it has replaced and merged its plain values, so a step can read what the
 * profile has just written. The steps of a list run one after another on the same record, and a
 * later one can overwrite an earlier one. Some assign a ready-made setup, while others hand the
 * record to a helper class that changes several parts.
 */
using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.Collection;
using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The parts of a test variant that are built from the features' built-in setups.</summary>
static class ForcedSetups
{
    /// <summary>
    /// At least 1, so it overrides the separate multipliers of the ad sets and each set found gets
    /// 2.
    /// </summary>
    const int ReviveTestMultiplier = 2;

    public static void Apply(RemoteConfigData record, ForcedSetup setup) => StepOf(setup)(record);

    /// <summary>
    /// Picks the step without running it; Apply then calls it with the record. A value without an
    /// arm throws, so an unknown setup stops the variant instead of being passed over.
    /// </summary>
    static Action<RemoteConfigData> StepOf(ForcedSetup setup) => setup switch
    {
        ForcedSetup.RollingOfferOff => static record => (record.RollingOfferSetup = RollingOfferSetup.CreateProjectDefaults()).enabled = false,
        ForcedSetup.OptimizedLeaderboard => static record => record.LeaderboardSetup = LeaderboardSetup.CreateLiveopsOptimizationSetup(),
        ForcedSetup.OptimizedDrillOffer => static record => record.DrillOfferSetup = DrillOfferSetup.CreateLiveopsOptimizationSetup(),
        ForcedSetup.LegacyMissions => static record => SetMissions(record, isActive: true, isOptimized: false),
        ForcedSetup.InactiveMissions => static record => SetMissions(record, isActive: false, isOptimized: false),
        ForcedSetup.OptimizedMissions => static record => SetMissions(record, isActive: true, isOptimized: true),
        ForcedSetup.CollectionOff => static record => record.CollectionSetup = new(isActive: false, CollectionSetup.DefaultUnlockLevel),
        ForcedSetup.DefaultCollectionRewards => static record => LoadCollectionRewardData.Load(record.CollectionSetup),
        ForcedSetup.DefaultSeasonPass => static record => record.SeasonPassSetup = SeasonPassSetup.CreateDefaultActive(),
        ForcedSetup.OptimizedSeasonPass => static record => record.SeasonPassSetup = SeasonPassLiveopsOptimizationsBalance.CreateSetup(),
        ForcedSetup.DefaultCalendar => static record => record.LiveOpsCalendarBasicRemote = LiveOpsCalendarBasicDTO.CreateDefault(),
        ForcedSetup.DefaultWinStreakRewards => static record =>
            record.WinStreakRewardsRemote = WinStreakRewardsRemoteData.GetDefaultForCollectionRewardVersion(record.WinStreakCollectionRewardVersion),
        ForcedSetup.ActiveLoginReward => static record =>
            record.LoginRewardSetupJSON = LoginRewardRemoteSetup.CreateBuiltInDefaultJson(prettyPrint: false, isActive: true),
        ForcedSetup.ReviveAfterFailTest => static record => ForcedReviveAfterFailTestSetupApplier.Apply(record, ReviveTestMultiplier),
        ForcedSetup.NoInternetBlocking => NoInternetBlockingForceVariables.Apply,
        ForcedSetup.RewardedAttemptQA => RVAttemptQAForceVariables.Apply,
        ForcedSetup.ControlSnapshot => LocalDeviceControlForceVariables.ApplySetups,
        _ => throw new ArgumentOutOfRangeException(nameof(setup)),
    };

    /// <summary>
    /// Replaces both mission setups whole and with equal flags, so the two can't end up in
    /// different states.
    /// </summary>
    static void SetMissions(RemoteConfigData record, bool isActive, bool isOptimized)
    {
        record.MissionCenterSetupData = new(MissionVariant.Center, isActive, isOptimized);
        record.MissionPursuitSetupData = new(MissionVariant.Pursuit, isActive, isOptimized);
    }
}

/// <summary>
/// The values arrive through the Setups list of the variant data, so check that data before
/// renaming or reordering them. A new one also needs an arm in StepOf.
/// </summary>
public enum ForcedSetup
{
    /// <summary>
    /// Resets the whole setup to the project defaults before switching it off, so earlier changes
    /// to it are lost.
    /// </summary>
    RollingOfferOff,
    OptimizedLeaderboard,
    OptimizedDrillOffer,
    LegacyMissions,
    InactiveMissions,
    OptimizedMissions,
    CollectionOff,
    /// <summary>
    /// Works on the collection setup that the record holds at that moment. List it after
    /// CollectionOff, which puts a new object there.
    /// </summary>
    DefaultCollectionRewards,
    DefaultSeasonPass,
    OptimizedSeasonPass,
    DefaultCalendar,
    /// <summary>
    /// Chosen by the record's WinStreakCollectionRewardVersion, so the profile has to set that
    /// version in its values, which are written before the setups.
    /// </summary>
    DefaultWinStreakRewards,
    ActiveLoginReward,
    /// <summary>
    /// Needs a runtime ad profile in the record; without one it does nothing.
    /// </summary>
    ReviveAfterFailTest,
    NoInternetBlocking,
    RewardedAttemptQA,
    ControlSnapshot,
}
