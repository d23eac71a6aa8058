using System.Globalization;
using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts won levels. A win that fills no milestone is saved in the background.</summary>
partial class DrillOfferController
{
    int? IWonLevelRecord.LastCountedLevel
    {
        get => record.Data?.LastCountedLevel ?? (Enabled ? null : 0);
        set => record.Data!.LastCountedLevel = value ?? 0;
    }

    bool IWonLevelRecord.IsWritten => record.IsWritten;

    /// <summary>The cycle in which a won level counts now. A cycle that can't be shown any more counts nothing.</summary>
    string? CountingRun =>
        isInitialized && CanShowOffer ? record.Data!.MilestoneClaimCycleStartUtcTicks.ToString(CultureInfo.InvariantCulture) : null;

    public static void CountWonLevels() => WonLevels.CountFor(
        LiveOpKey.DrillOffer, static () => Instance?.CountingRun, static () => Instance!.CountWin(), Instance);

    /// <summary>Adds won levels to the running cycle. False if that changes nothing.</summary>
    public bool TryIncreaseProgress(int amount)
    {
        if (amount <= 0 || !IsCycleActive)
            return false;

        var save = record.Data!;
        var previous = save.Progress;
        save.Progress = Math.Clamp(previous + amount, 0, Track.TotalLevelRequirement);
        if (save.Progress == previous)
            return false;

        var completed = Track.GetNewlyCompletedMilestonesMask(previous, save.Progress);
        if (completed == 0)
        {
            record.SaveInBackground();
        }
        else
        {
            save.PendingMilestoneForceAutoOpen |= ShouldForceAutoOpenForCompletedRows(completed) && !IsMainPopupCurrentlyOpen;
            save.HasPendingMilestoneNotification = true;
            RecordLevelCompleteShowcase(previous, save.Progress, completed);

            // The reports below need it, and would save it by themselves.
            GoldRushOfferId.Assign(save);
            record.Save();
            foreach (var index in MilestonesIn(completed))
                DrillOfferEventController.SendMilestoneCompleted(this, index);

            TryPlayPendingLevelCompleteShowcaseInOpenPopup();
        }

        RaiseProgressChanged();
        return true;
    }

    public void MarkCurrentProgressAsSeen()
    {
        if (record.Data is null)
            return;

        record.Data.LastSeenProgress = record.Data.Progress;
        record.Save();
    }

    /// <summary>Writes progress that isn't on the disk yet. False if that fails.</summary>
    public bool FlushPendingProgressSave() => record.TryFlush();

    void CountWin()
    {
        if (TryIncreaseProgress(1))
            Turns.TryQueueMainMenuOffer();
    }

    static bool ShouldForceAutoOpenForCompletedRows(int completed) =>
        MilestonesIn(completed).Any(static index => Setup.drill_offer_force_auto_open_row_numbers.Contains(index + 1));

    static IEnumerable<int> MilestonesIn(int mask) =>
        Enumerable.Range(0, DrillMilestoneClaimPersistence.MostMilestones).Where(index => (mask >> index & 1) == 1);
}
