using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Decides whether a reward may be paid now, so that two payments never overlap.</summary>
public static class RewardClaimGuard
{
    /// <summary>A claim that shares this guard is being paid. The other features have flags of their own.</summary>
    public static bool IsApplying => GrantInProgress.Claim is IClaim { SharesGuard: true };

    /// <summary>A claim that shares this guard is recorded but not yet paid.</summary>
    public static bool HasPendingClaim => GlobalVariables.GameData is { } save
        && Array.Exists(GameData.ClaimLists, list => list.ClaimsIn(save).Any(static claim => claim is { SharesGuard: true, IsPending: true }));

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

    /// <summary>Logs why a player's claim isn't paid now, as the page only says that it isn't. Returns false.</summary>
    /// <param name="claim">The feature, or its kind of claim.</param>
    /// <param name="reason">Null for the guard's own.</param>
    public static bool Refuse(string claim, string? reason = null)
    {
        reason ??= SaveLoadController.HasUnwrittenReward ? "the disk has refused an earlier reward"
            : HasPendingClaim ? "another claim waits"
            : "the game isn't ready, or pays something else";
        Log.Warning($"A reward isn't paid now ({claim}): {reason}");
        return false;
    }
}
