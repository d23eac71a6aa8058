using LavaQuest;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.Collection;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Decides whether a reward may be paid now, so that two payments never overlap.</summary>
public static class RewardClaimGuard
{
    /// <summary>
    /// A claim of one of the features that share this guard is being paid. The gold rush, mission chests, the season pass
    /// and the races have their own flags.
    /// </summary>
    public static bool IsApplying =>
        GrantInProgress.Claim is LavaQuestClaim or CollectionClaim or CalendarClaim or DailyBonusClaim or AncientAdventureClaim or EventClaim;

    /// <summary>A claim of these features is recorded but not yet applied.</summary>
    public static bool HasPendingClaim =>
        GlobalVariables.GameData is { } save
        && (save.LavaQuestClaims?.Exists(claim => claim is { Applied: false }) is true
            || save.CollectionClaims?.Exists(claim => claim is { Applied: false }) is true
            || save.CalendarClaims?.Exists(claim => claim is { Applied: false }) is true
            || save.EventClaims?.Exists(claim => claim is { Applied: false }) is true
            || save.DailyBonusClaims?.Exists(claim => claim is { Applied: false }) is true
            || save.AncientAdventureClaims?.Exists(claim => claim is { Applied: false, PreparedOnly: false }) is true);

    /// <summary>No other feature may open a new claim.</summary>
    public static bool BlocksOtherGrants => IsApplying || HasPendingClaim;

    /// <summary>A reward may be paid right now. Pending claims don't matter here: they are what gets paid.</summary>
    public static bool CanDeliver =>
        SaveLoadController.IsGameDataReady
        && GlobalVariables.CurrentLevelData is not null
        && GrantInProgress.Claim is null
        && !SaveLoadController.HasUnwrittenReward
        && !NativePurchasePersistence.DefersRootSave
        && !RaceRewardPersistence.HasInterruptedGrant(GlobalVariables.GameData);
}
