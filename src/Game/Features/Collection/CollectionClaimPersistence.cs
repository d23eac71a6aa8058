using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Pays the card sets and the grand prize of the collection, each exactly once.</summary>
[StandIn("card collection")]
public static class CollectionClaimPersistence
{
    public static CollectionClaim? CurrentClaim => GrantInProgress.Claim as CollectionClaim;

    public static bool IsApplying => CurrentClaim is not null;

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(CollectionClaim? claim)
    {
        var sound = claim is { SetId: >= CollectionClaim.GrandPrize, Rewards: not null, HeartCountTarget: >= -1 }
            && !string.IsNullOrWhiteSpace(claim.CycleId)
            && claim.Rewards.TrueForAll(reward => reward is { amount: >= 0 } && ClaimRules.IsPayable(reward.itemName))
            && ClaimRules.NoneNegative(claim.CardIds)
            && ClaimRules.AllPacks(claim.Packs)
            && ClaimRules.NoneNegative(claim.GoldTargets)
            && ClaimRules.IsTime(claim.HeartEndTicks)
            && (claim.Applied || !claim.Completed);

        if (!sound)
            throw new InvalidDataException("Invalid Collection reward claim.");
    }
}
