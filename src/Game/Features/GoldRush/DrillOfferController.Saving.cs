/*
 * Turns the stored gold-rush record into a usable saveData and writes it back. LoadSaveData reads
 * the legacy preference or the save file, finishes an interrupted claim, repairs values, migrates
 * the tier order and saves the result; if the read, the claim or that save fails, saveData ends up
 * null. The repairs depend on their order, since later ones rely on ranges and flags that earlier
 * ones settled. SaveData and the cloud backup write through TrySaveData, which refuses once the
 * restore version taken at load is no longer accepted.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Loads, repairs and writes the gold rush's save.</summary>
partial class DrillOfferController
{
    /// <summary>The offer id of a cycle that the player hasn't seen.</summary>
    const string UnshownOfferId = "0";

    /// <summary>The order of the tiers in version 2 had no little whale, and in version 1 no minnow.</summary>
    const int VersionWithoutLittleWhale = 2;

    bool CanUseSave => CloudRestoreBoundary.CanUse(restoreVersion) && DrillOfferStore.Files is not null;

    /// <summary>Called before a cloud backup. Throws if the record can't be written now; a gold rush that is off has nothing to write.</summary>
    public static void FlushCloudBackup()
    {
        // The write comes last in the condition, so it is tried only when the record is loaded and
        // no milestone claim is halfway through.
        if (Instance is { Enabled: true } offer && (!offer.isInitialized || offer.isCommittingMilestoneClaim || !offer.TrySaveData()))
            throw new IOException("Drill is not ready for a durable capture.");
    }

    /// <summary>
    /// For callers that carry on whether or not the write succeeds.
    /// </summary>
    void SaveData() => TrySaveData();

    /// <summary>Writes the record now. After a failure the next save carries the changes.</summary>
    bool TrySaveData()
    {
        CompleteProgressSave(wait: true);
        if (!CanUseSave || saveData is null)
            return false;

        try
        {
            DrillOfferStore.Files!.Save(saveData, DrillOfferStore.FileName, DrillOfferStore.Validate);
            // Cleared only after the write has returned, so a failed one leaves the request
            // standing.
            progressSaveRequested = false;
            return true;
        }
        catch (Exception error)
        {
            CustomLogger.Log($"[DrillOffer] Save failed: {error.Message}", CustomLogger.Color.Red);
            return false;
        }
    }

    /// <summary>Without a record the gold rush stays off for this run. What is stored is then left as it is.</summary>
    void LoadSaveData()
    {
        if (!FlushPendingProgressSave())
            return;

        // Taken before the read, so that CanUseSave judges the record by the version that was
        // current when reading began.
        restoreVersion = CloudRestoreBoundary.Version;
        saveData = ReadSaveData(out var isLegacy);
        if (saveData is null)
            return;

        // A record without a claim cycle, marked by 0, gets its own cycle's start before the claim
        // is examined.
        if (saveData.MilestoneClaimCycleStartUtcTicks == 0)
            saveData.MilestoneClaimCycleStartUtcTicks = saveData.CycleStartUtcTicks;

        // Must precede the repairs below: they can clear the stored milestones or change the tier
        // index, and the claim is finished from the saved milestones.
        if (!TryFinishInterruptedClaim(useSavedMilestones: true))
        {
            saveData = null;
            return;
        }

        // Clamps the tier index for the migration and settles PendingExpiredClaimRecovery, which
        // NormalizePresentation reads to decide whether the stored milestones may go.
        NormalizeValues(saveData);
        NormalizePresentation(saveData);
        MigrateTierModel(saveData);
        // A last-chance window may outlast the cycle, so the end is moved out to cover it.
        saveData.CycleEndUtcTicks = Math.Max(saveData.CycleEndUtcTicks, saveData.LastChanceWindowEndUtcTicks);
        if (saveData.PendingExpiredClaimRecovery && FirstUnpaidMilestone < 0)
            ClearExpiredClaimRecovery();

        // The repaired record has to reach the file before it is used; otherwise it is dropped.
        if (!(isLegacy ? TryMigrateLegacyRecord() : TrySaveData()))
            saveData = null;
    }

    /// <summary>
    /// A readable legacy record wins over the file. Null means that something stored couldn't be
    /// read, which is different from a new, empty record.
    /// </summary>
    static DrillOfferSaveData? ReadSaveData(out bool isLegacy)
    {
        isLegacy = false;
        var hadLegacy = Preferences.Has(DrillOfferStore.LegacyKey);
        if (hadLegacy)
        {
            try
            {
                var legacy = DrillOfferStore.ReadLegacy();
                // Set only after the read succeeded, so that a record recovered from the file
                // isn't handled as a legacy one.
                isLegacy = true;
                return legacy;
            }
            catch (Exception error)
            {
                CustomLogger.Log($"Legacy Drill Offer save could not be read and was preserved. Error={error.Message}", CustomLogger.Color.Red);
            }
        }

        try
        {
            return DrillOfferStore.Files!.Recover(DrillOfferStore.FileName, DrillOfferStore.Validate);
        }
        catch (FileNotFoundException)
        {
            // A missing file means a new player only if there was no legacy key. Otherwise an
            // empty record would take the place of an unreadable one.
            return hadLegacy ? null : new DrillOfferSaveData();
        }
        catch (Exception error)
        {
            CustomLogger.Log(
                $"Drill Offer save recovery failed. Existing save evidence was preserved. Error={error.Message}", CustomLogger.Color.Red);
            return null;
        }
    }

    bool TryMigrateLegacyRecord()
    {
        try
        {
            DrillOfferStore.Files!.SaveRecovered(saveData!, DrillOfferStore.FileName, DrillOfferStore.Validate);
        }
        catch (Exception error)
        {
            CustomLogger.Log(
                $"Legacy Drill Offer save could not be migrated and was preserved. Error={error.Message}", CustomLogger.Color.Red);
            return false;
        }

        // The key goes only after the file is written, so a failure before this point still leaves
        // the legacy record. A failed flush doesn't undo the success.
        Preferences.Delete(DrillOfferStore.LegacyKey);
        if (!Preferences.Flush())
            Log.Warning("The old gold rush record couldn't be deleted; the next flush will do it");

        return true;
    }

    static void NormalizeValues(DrillOfferSaveData save)
    {
        // Only the lower bound is set here; the Progress property applies the upper one from the
        // track when it is read.
        save.Progress = Math.Max(0, save.Progress);
        save.LastSeenProgress = Math.Max(0, save.LastSeenProgress);
        save.PendingLevelCompleteFromProgress = Math.Max(0, save.PendingLevelCompleteFromProgress);
        save.PendingLevelCompleteToProgress = Math.Max(0, save.PendingLevelCompleteToProgress);
        save.PendingLevelCompleteClaimedMask = Math.Max(0, save.PendingLevelCompleteClaimedMask);
        save.PendingLevelCompleteRewardAmount = Math.Max(0, save.PendingLevelCompleteRewardAmount);
        save.PendingPurchaseRewardAmount = Math.Max(0, save.PendingPurchaseRewardAmount);
        save.NmmEncounterCount = Math.Max(0, save.NmmEncounterCount);
        save.ConsecutiveCyclesWithoutPurchase = Math.Max(0, save.ConsecutiveCyclesWithoutPurchase);
        save.OfferSequenceCounter = Math.Max(0, save.OfferSequenceCounter);
        save.ActiveTierDiscountPct = Math.Max(0, save.ActiveTierDiscountPct);
        save.CurrentTierIndex = Math.Clamp(save.CurrentTierIndex, 0, (int)HighestTier);
        save.ActiveOfferId ??= "";
        save.LastTriggerSource ??= "";
        save.ActiveTierSegmentName ??= "";
        // Empty arrays become null, so that "no stored milestones" has a single form.
        save.ActiveTierMilestoneTargets = save.ActiveTierMilestoneTargets is { Length: > 0 } targets ? targets : null;
        save.ActiveTierMilestoneRewards = save.ActiveTierMilestoneRewards is { Length: > 0 } rewards
            ? Array.ConvertAll(rewards, static reward => Math.Clamp(reward, 0, DrillOfferSetup.MostGold))
            : null;
        (save.ReengagementEligible, save.ReengagementUtcTicks) = (false, 0);

        // A running cycle pays its milestones itself, and still needs them.
        save.PendingExpiredClaimRecovery &= !save.IsCycleActive;
    }

    /// <summary>What was to be shown belongs to a running cycle.</summary>
    void NormalizePresentation(DrillOfferSaveData save)
    {
        // The first-win flag is folded into the general one before the next line clears it.
        save.PendingMilestoneForceAutoOpen |= save.PendingFirstWinAutoOpen;
        save.PendingFirstWinAutoOpen = save.PendingInitialUnlockProgress = false;
        save.PendingPremiumUnlockAutoOpen &= save is { IsCycleActive: true, PremiumUnlocked: true };
        (isPremiumUnlockOwed, isPremiumUnlockReady) = (save.PendingPremiumUnlockAutoOpen, false);
        if (save.IsCycleActive)
        {
            NormalizeOfferSequence(save);
            return;
        }

        // No cycle runs, so its prompts and offer id are dropped. The stored milestones stay while
        // an expired cycle is still owed gold, as they tell what to pay.
        save.PendingLastChanceStartOnMainMenu = save.PendingMilestoneForceAutoOpen = false;
        (save.ActiveOfferId, save.LastTriggerSource) = ("", "");
        if (!save.PendingExpiredClaimRecovery)
            ClearActiveCycleTierSnapshot();
    }

    /// <summary>A cycle takes its number when it is first shown.</summary>
    static void NormalizeOfferSequence(DrillOfferSaveData save)
    {
        var number = ParseOfferNumber(save.ActiveOfferId);
        if (!save.HasShownCycleOffer)
        {
            // The counter holds the last number given out. An unseen cycle that already carries 7
            // sets it back to 6, which frees 7 again.
            if (number > 0)
                save.OfferSequenceCounter = number - 1;

            save.ActiveOfferId = UnshownOfferId;
            return;
        }

        // A shown cycle has used at least number 1. With counter 4 and id "7" the counter becomes
        // 7; with counter 0 and an unreadable id, both become 1.
        save.OfferSequenceCounter = Math.Max(1, Math.Max(save.OfferSequenceCounter, number));
        if (number == 0)
            save.ActiveOfferId = save.OfferSequenceCounter.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Accepts digits only. Null, empty, signed, padded or overflowing text gives 0, which callers
    /// treat as no number.
    /// </summary>
    static int ParseOfferNumber(string? id) => int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    static void MigrateTierModel(DrillOfferSaveData save)
    {
        // Version 1 indexes move up by one to make room for the minnow, so 0 becomes 1. Its top
        // tier then lands on the little whale's place, and the next step carries it on to the
        // whale.
        if (save.TierModelVersion < VersionWithoutLittleWhale)
            save.CurrentTierIndex = Math.Min(save.CurrentTierIndex + 1, (int)DrillOfferTier.LittleWhale);

        if (save.TierModelVersion <= VersionWithoutLittleWhale && save.CurrentTierIndex >= (int)DrillOfferTier.LittleWhale)
            save.CurrentTierIndex = (int)DrillOfferTier.Whale;

        // Raising the version keeps the shift from running again on the next load; Math.Max leaves
        // a higher stored version alone.
        save.TierModelVersion = Math.Max(save.TierModelVersion, CurrentTierModelVersion);
    }

    /// <summary>Earlier versions paid some rewards by themselves; nothing of that is left to do.</summary>
    void ClearStaleRewards()
    {
        // Returns without a write when both amounts are already 0.
        if (saveData is not { } save || save is { PendingPurchaseRewardAmount: 0, PendingLevelCompleteRewardAmount: 0 })
            return;

        (save.PendingPurchaseRewardAmount, save.PendingLevelCompleteRewardAmount) = (0, 0);
        SaveData();
    }
}
