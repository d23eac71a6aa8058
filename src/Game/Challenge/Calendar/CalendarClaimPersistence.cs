using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>Pays the gift boxes of the challenge calendar, each exactly once.</summary>
[StandIn("challenge levels")]
public static class CalendarClaimPersistence
{
    public static CalendarClaim? CurrentClaim => GrantInProgress.Claim as CalendarClaim;

    public static bool IsApplying => CurrentClaim is not null;

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(CalendarClaim? claim)
    {
        var sound = claim is { Milestone: > 0, Rewards: not null }
            && !string.IsNullOrWhiteSpace(claim.CycleId)
            && claim.Rewards.TrueForAll(gift => gift is { GiftCount: >= 0 } && Enum.IsDefined(gift.GiftType))
            && ClaimRules.AllPacks(claim.Packs)
            && ClaimRules.NoneNegative(claim.GoldTargets)
            && (claim.Applied || !claim.PresentationCompleted);

        if (!sound)
            throw new InvalidDataException("Invalid Calendar claim.");
    }
}
