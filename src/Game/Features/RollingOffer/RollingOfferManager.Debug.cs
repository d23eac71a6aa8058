/*
 * Lets developers skip, restart or switch the running chain by writing the player's saved fields
 * directly, so no claim, reward or purchase takes place. Each change ends in ApplyTestState, which
 * brings the period, the save, the panel and the listeners into line with it, and Describe
 * supplies the status text for the debug section.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>Tools for developers.</summary>
partial class RollingOfferManager
{
    /// <summary>Restarts the running period's chain.</summary>
    public void ResetOfferProgressForTesting()
    {
        if (Player is not { } player)
            return;

        (player.RollingOfferCurrentStep, player.RollingOfferUnlockPanelShown) = (0, false);
        ApplyTestState();
    }

    /// <summary>Gives the running period the chain of a segment, from its first step.</summary>
    public void ForceSegmentForTesting(RollingOfferSegmentType segment)
    {
        if (Player is not { } player || !SaveLoadController.IsGameDataReady)
        {
            Log.Warning("[RollingOffer] Cannot switch test segment before player data is ready.");
            return;
        }

        (player.RollingOfferHighSegmentUnlocked, player.RollingOfferLockedSegmentType) = (segment == RollingOfferSegmentType.High, (int)segment);
        (player.RollingOfferCurrentPeriodHadPurchase, player.RollingOfferHighSegmentNoPurchaseCycleCount) = (false, 0);
        // Restarts the chain as well, because a step index reached in one segment's chain says
        // nothing about the other's. This call also applies and saves the fields set above.
        ResetOfferProgressForTesting();
    }

    /// <summary>Moves on without claiming anything.</summary>
    public void SkipStepForTesting()
    {
        if (Player is not { } player || IsChainComplete)
            return;

        player.RollingOfferCurrentStep++;
        ApplyTestState();
    }

    internal string Describe() => FormattableString.Invariant(
        $"{Config.EventDisplayName}: {Config.ActiveLayoutType}, {Config.ActiveSegmentType}, step {CurrentClaimIndex + 1} of {Config.Steps.Count}, ")
        + FormattableString.Invariant($"period {Player?.RollingOfferLockedPeriodIndex}, {(IsAvailable() ? $"{GetRemainingTime():d\\.hh\\:mm} left" : "closed")}");

    void ApplyTestState()
    {
        // The refresh comes first, so that the save and the rebuilt panel both take in whatever it
        // changes.
        RefreshPeriod();
        SavePlayerData();
        Panel?.Rebuild();
        OnOfferStateChanged?.Invoke();
    }
}
