/*
 * Tells whether a mission chest is being paid at the moment, read from the shared grant in
 * progress, and throws on a chest claim whose contents can't be right.
 */
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>Pays the mission chests, each exactly once.</summary>
[StandIn("missions")]
public static class MissionChestClaimPersistence
{
    /// <summary>
    /// Null also while the grant in progress belongs to another feature.
    /// </summary>
    public static MissionChestClaim? CurrentClaim => GrantInProgress.Claim as MissionChestClaim;

    public static bool IsApplying => CurrentClaim is not null;

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(MissionChestClaim? claim)
    {
        // A null claim fails the first test and is refused like a bad one. Amounts of zero pass,
        // but unlimited life above zero needs an end time other than 0.
        var sound = claim is { ChestId: >= 0, Rewards: not null }
            && !string.IsNullOrWhiteSpace(claim.EventId)
            && claim.Rewards.TrueForAll(reward => reward is { amount: >= 0 } && Enum.IsDefined(reward.rewardType))
            && ClaimRules.AllPacks(claim.Packs)
            && ClaimRules.NoneNegative(claim.GoldTargets)
            && ClaimRules.IsTime(claim.HeartEndTicks)
            && (claim.HeartEndTicks != 0 || !claim.Rewards.Exists(reward => reward is { rewardType: RewardType.UnlimitedLife, amount: > 0 }));

        if (!sound)
            throw new InvalidDataException("Invalid Mission chest delivery.");
    }
}
