using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.Timer;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps the cycles that the player has left, so that a wrong clock takes none of them.</summary>
partial class MergeComboTimeController
{
    public JoinedRuns<PreferenceCopy> Runs => field ??= new(
        "MergeCombo", LiveOpKey.ComboRush, static () => Joined,
        static () => MergeComboRewardController.RewardsOver ? null : PreferenceCopy.Take(BelongsToCycle),
        PutBack,
        isOver: static () => !Combo.IsRunning);

    static EventRun? Joined
    {
        get
        {
            if (MergeComboOffered == 0 || MergeComboTargetTimer is not { } end)
                return null;

            // A developer's cycle can begin before the calendar's. Its rivals have moved since then.
            var run = Cycle.RunEndingAt(LiveOpKey.ComboRush, end);
            return MergeComboRaceLastCheckTime is { } lastMove && CloudEventClock.ToUtc(lastMove) is var moved && moved < run.Start ? run with { Start = moved } : run;
        }
    }

    static void PutBack(PreferenceCopy? cycle)
    {
        (cycle ?? PreferenceCopy.Take(GoesOnWithNextCycle)).PutBack(BelongsToCycle);
        MergeComboRaceController.Instance!.Reload();
        Flush();
        if (Combo.IsRunning)
            MergeComboPushNotificationController.ScheduleAll(MergeComboTargetTimer!.Value);

        EventTypesMergeCombo.MergeComboStateChanged.Raise();
    }

    void FollowClock()
    {
        if (Combo.MergeComboRemoteEnabled && !MergeComboRewardController.Instance!.HasUnfinishedClaim)
            Runs.TryFollowClock();
    }
}
