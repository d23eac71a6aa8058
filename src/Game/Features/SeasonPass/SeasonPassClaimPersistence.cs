using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Pays the steps and the bonus bank of the season pass, each exactly once.</summary>
public static partial class SeasonPassClaimPersistence
{
    public static SeasonPassClaim? CurrentClaim => GrantInProgress.Claim as SeasonPassClaim;

    public static bool IsApplying => CurrentClaim is not null;

    /// <summary>A season pass can pay all of these.</summary>
    public static bool RewardsValid(List<SeasonPassClaimRewardData>? rewards) =>
        rewards is not null && rewards.TrueForAll(reward => reward is { RewardAmount: >= 0 } && ClaimRules.IsPayable(reward.VellacorItemType));

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(SeasonPassClaim? claim)
    {
        var sound = claim is { StepIndex: >= SeasonPassClaim.BonusBank, HeartCountTarget: >= -1 }
            && !string.IsNullOrWhiteSpace(claim.CycleId)
            && RewardsValid(claim.Rewards)
            && ClaimRules.AllPacks(claim.Packs)
            && ClaimRules.NoneNegative(claim.GoldTargets)
            && ClaimRules.IsTime(claim.HeartEndTicks)
            && (claim.HeartEndTicks != 0 || !Pays(claim, ItemName.heart_with_second))
            && (claim.HeartCountTarget >= 0 || !Pays(claim, ItemName.heart));

        if (!sound)
            throw new InvalidDataException("Invalid Season Pass claim.");
    }

    static bool Pays(SeasonPassClaim claim, ItemName item) =>
        claim.Rewards.Exists(reward => reward.VellacorItemType == item && reward.RewardAmount > 0);
}
