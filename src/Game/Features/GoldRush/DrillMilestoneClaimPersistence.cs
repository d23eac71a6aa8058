namespace Quenmarsh.Vellacor.Endless;

/// <summary>Pays the milestones of the gold rush, each exactly once.</summary>
[StandIn("gold rush")]
public static class DrillMilestoneClaimPersistence
{
    const int MostMilestones = 32;

    public static DrillMilestoneClaim? CurrentClaim => GrantInProgress.Claim as DrillMilestoneClaim;

    public static bool IsApplying => CurrentClaim is not null;

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(DrillMilestoneClaim? claim)
    {
        var sound = claim is { CycleStartUtcTicks: > 0, MilestoneTarget: > 0, TargetOccurrence: >= 0 and < MostMilestones, RewardAmount: >= 0 }
            && ClaimRules.IsTime(claim.CycleStartUtcTicks);

        if (!sound)
            throw new InvalidDataException("Invalid Drill milestone delivery.");
    }
}
