namespace Quenmarsh.Vellacor.Endless;

/// <summary>Pays the milestones of the gold rush, each exactly once. The main save keeps a receipt of every payment.</summary>
public static class DrillMilestoneClaimPersistence
{
    public const int MostMilestones = 32;

    public static DrillMilestoneClaim? CurrentClaim => GrantInProgress.Claim as DrillMilestoneClaim;

    public static bool IsApplying => CurrentClaim is not null;

    /// <summary>No other reward or purchase is being paid or waits to be finished.</summary>
    public static bool CanDeliver =>
        RewardClaimGuard.CanDeliver
        && !RewardClaimGuard.BlocksOtherGrants
        && MoneyManager.Instance is not null
        && !NativePurchasePersistence.HasInterruptedGrant(GlobalVariables.GameData);

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(DrillMilestoneClaim? claim)
    {
        var sound = claim is { CycleStartUtcTicks: > 0, MilestoneTarget: > 0, TargetOccurrence: >= 0 and < MostMilestones, RewardAmount: >= 0 }
            && ClaimRules.IsTime(claim.CycleStartUtcTicks);

        if (!sound)
            throw new InvalidDataException("Invalid Drill milestone delivery.");
    }

    /// <summary>The receipt of a milestone; null if it wasn't paid.</summary>
    public static DrillMilestoneClaim? Find(GameData? save, long cycleStartUtcTicks, int target, int occurrence) =>
        save?.DrillMilestoneClaims?.Find(claim =>
            (claim.CycleStartUtcTicks, claim.MilestoneTarget, claim.TargetOccurrence) == (cycleStartUtcTicks, target, occurrence));

    /// <summary>
    /// True if the claim is paid now or was paid before. False if it has to be tried again: then something isn't ready, or the disk refuses.
    /// After another failure only a restart can finish it.
    /// </summary>
    public static bool TryDeliver(DrillMilestoneClaim claim)
    {
        if (!CanDeliver)
            return false;

        try
        {
            Validate(claim);
            var receipt = Find(GlobalVariables.GameData, claim.CycleStartUtcTicks, claim.MilestoneTarget, claim.TargetOccurrence);
            if (receipt is null)
                GrantInProgress.Run(claim, () => Pay(claim));
            else if (receipt.RewardAmount != claim.RewardAmount)
                throw new InvalidDataException("Drill delivery conflicts with its currency receipt.");

            return SaveLoadController.Instance!.TrySavePaidReward("DrillMilestoneSave");
        }
        catch (Exception error)
        {
            SaveLoadController.Instance?.FailStartupPreparation("DrillRewardInterrupted", recoveryNeeded: true, error);
            NativePurchaseRecovery.Show();
            CustomLogger.Log($"[DrillOffer] Milestone delivery remains pending: {error.GetType().Name}", CustomLogger.Color.Yellow);
            return false;
        }
    }

    static void Pay(DrillMilestoneClaim claim)
    {
        new ClaimPayment(claim.DeliveryId, [new(ItemName.money, claim.RewardAmount)]).Pay();
        (GlobalVariables.GameData.DrillMilestoneClaims ??= []).Add(claim);
    }
}
