/*
 * Exposes the daily bonus claim that is being granted and rejects malformed ones. CurrentClaim
 * filters the shared GrantInProgress.Claim by type, so a grant of another kind reads as null here.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Pays the daily bonuses, each exactly once.</summary>
public static partial class DailyBonusClaimPersistence
{
    public static DailyBonusClaim? CurrentClaim => GrantInProgress.Claim as DailyBonusClaim;

    public static bool IsApplying => CurrentClaim is not null;

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(DailyBonusClaim? claim)
    {
        // A null claim fails the first pattern, so the later lines can read its fields. Index 0,
        // the hourly reward, needs a TimerEndTicks, and a positive Hearts amount needs a
        // HeartEndTicks.
        var sound = claim is { DayTicks: > 0, BonusIndex: >= 0, Amount: >= 0 }
            && !string.IsNullOrWhiteSpace(claim.Id)
            && ClaimRules.IsTime(claim.DayTicks)
            && claim.DayTicks % TimeSpan.TicksPerDay == 0
            && Enum.IsDefined(claim.RewardType)
            && ClaimRules.NoneNegative(claim.GoldTargets)
            && ClaimRules.IsTime(claim.TimerEndTicks)
            && (claim.TimerEndTicks != 0 || claim.BonusIndex != 0)
            && ClaimRules.IsTime(claim.HeartEndTicks)
            && (claim.HeartEndTicks != 0 || claim is not { RewardType: DailyBonusRewardType.Hearts, Amount: > 0 });

        if (!sound)
            throw new InvalidDataException("Invalid Daily Bonus claim.");
    }
}
