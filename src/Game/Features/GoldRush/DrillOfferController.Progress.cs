using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts won levels. A win that fills no milestone is saved in the background.</summary>
partial class DrillOfferController
{
    const double SaveRetrySeconds = 1;

    Task? progressSave;
    bool progressSaveRequested;
    double progressSaveRetryAt;

    int? IWonLevelRecord.LastCountedLevel
    {
        get => saveData?.LastCountedLevel ?? (Enabled ? null : 0);
        set => saveData!.LastCountedLevel = value ?? 0;
    }

    bool IWonLevelRecord.IsWritten => progressSave is null && !progressSaveRequested;

    /// <summary>The cycle in which a won level counts now. A cycle that can't be shown any more counts nothing.</summary>
    string? CountingRun =>
        isInitialized && CanShowOffer ? saveData!.MilestoneClaimCycleStartUtcTicks.ToString(CultureInfo.InvariantCulture) : null;

    /// <summary>Adds won levels to the running cycle. False if that changes nothing.</summary>
    public bool TryIncreaseProgress(int amount)
    {
        if (amount <= 0 || !IsCycleActive)
            return false;

        var previous = saveData!.Progress;
        saveData.Progress = Math.Clamp(previous + amount, 0, TotalLevelRequirement);
        if (saveData.Progress == previous)
            return false;

        var completed = GetNewlyCompletedMilestonesMask(previous, saveData.Progress);
        if (completed == 0)
        {
            progressSaveRequested = true;
            ProcessProgressSave();
        }
        else
        {
            saveData.PendingMilestoneForceAutoOpen |= ShouldForceAutoOpenForCompletedRows(completed) && !IsMainPopupCurrentlyOpen;
            saveData.HasPendingMilestoneNotification = true;
            RecordLevelCompleteShowcase(previous, saveData.Progress, completed);

            // The reports below need it, and would save it by themselves.
            AssignOfferId(saveData);
            progressSaveRequested = !TrySaveData();
            foreach (var index in MilestonesIn(completed))
                DrillOfferEventController.SendMilestoneCompleted(this, index);

            TryPlayPendingLevelCompleteShowcaseInOpenPopup();
        }

        RaiseProgressChanged();
        return true;
    }

    public void MarkCurrentProgressAsSeen()
    {
        if (saveData is null)
            return;

        saveData.LastSeenProgress = saveData.Progress;
        SaveData();
    }

    /// <summary>Writes progress that isn't on the disk yet. False if that fails.</summary>
    public bool FlushPendingProgressSave()
    {
        CompleteProgressSave(wait: true);
        return !progressSaveRequested || TrySaveData();
    }

    /// <summary>The level that unlocks the gold rush doesn't count.</summary>
    void OnLevelUp(LevelUpEParams step)
    {
        if (isInitialized && EnforceFeatureState() && step.IsRealCheckPoint)
            TryUnlockAndStartCycle(step.CheckPointRealStage, openedByLevelUp: true);
    }

    void CountWin()
    {
        if (TryIncreaseProgress(1))
            TryQueueMainMenuOffer();
    }

    int GetNewlyCompletedMilestonesMask(int previous, int current)
    {
        var mask = 0;
        for (var index = 0; index < MilestoneCount; index++)
        {
            if (GetMilestoneTarget(index) is var target && target > previous && target <= current)
                mask |= 1 << index;
        }

        return mask;
    }

    static bool ShouldForceAutoOpenForCompletedRows(int completed) =>
        MilestonesIn(completed).Any(static index => Setup.drill_offer_force_auto_open_row_numbers.Contains(index + 1));

    static IEnumerable<int> MilestonesIn(int mask) =>
        Enumerable.Range(0, DrillMilestoneClaimPersistence.MostMilestones).Where(index => (mask >> index & 1) == 1);

    void ProcessProgressSave()
    {
        CompleteProgressSave(wait: false);
        if (progressSave is not null || !progressSaveRequested || Time.Real < progressSaveRetryAt)
            return;

        progressSaveRequested = false;
        if (!CanUseSave || saveData is null)
            return;

        try
        {
            var write = DrillOfferStore.Files!.PrepareBackgroundSave(
                saveData, DrillOfferStore.FileName, DrillOfferStore.Validate, DrillOfferStore.Validate);
            progressSave = Runtime.Current.Host.Work(write);
        }
        catch (Exception error)
        {
            RetryProgressSave(error);
        }
    }

    void CompleteProgressSave(bool wait)
    {
        if (progressSave is not { } task || !(wait || task.IsCompleted))
            return;

        progressSave = null;
        try
        {
            task.GetAwaiter().GetResult();
        }
        catch (Exception error)
        {
            RetryProgressSave(error);
        }
    }

    void RetryProgressSave(Exception error)
    {
        progressSaveRequested = true;
        progressSaveRetryAt = Time.Real + SaveRetrySeconds;
        CustomLogger.Log($"[DrillOffer] Progress save will retry: {error.GetType().Name}", CustomLogger.Color.Red);
    }
}
