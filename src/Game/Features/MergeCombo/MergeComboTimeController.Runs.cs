using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.Timer;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps the cycles that the player has left, so that a wrong clock takes none of them.</summary>
partial class MergeComboTimeController
{
    readonly KeptRuns runs = new("MergeCombo", isLocal: true);

    /// <summary>The calendar's cycle can be offered: the player hasn't played it before, and takes part in no other one now.</summary>
    public bool CanBegin => runs.CanBegin(Joined, Scheduled);

    /// <summary>From the offer until the result is closed.</summary>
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

    static EventRun? Scheduled => Cycle.Current(LiveOpKey.ComboRush)?.Run;

    /// <summary>The prize is paid, so this cycle never comes back.</summary>
    public void FinishCycle()
    {
        if (Joined is { } run)
            runs.Finish(run);
    }

    /// <summary>For another variant, which can't go on with them.</summary>
    public void ForgetCycles() => runs.Clear();

    /// <summary>Before its end changes it. A cycle whose rewards are all paid is only remembered if it would come back otherwise.</summary>
    void KeepCycle()
    {
        if (Joined is not { } run || !Combo.IsRunning)
            return;

        if (!MergeComboRewardController.RewardsOver)
            runs.Keep(run, PreferenceCopy.Take(BelongsToCycle));
        else if (runs.Knows(run))
            runs.Finish(run);
    }

    /// <summary>Goes on with a cycle that a wrong clock has ended, and puts one aside that begins after now while another one runs.</summary>
    void FollowClock()
    {
        if (!Combo.MergeComboRemoteEnabled || MergeComboRewardController.Instance!.HasUnfinishedClaim || FindOtherCycle() is not { } cycle)
            return;

        KeepCycle();
        cycle.PutBack(BelongsToCycle);
        MergeComboRaceController.Instance!.Reload();
        Flush();
        if (Combo.IsRunning)
            MergeComboPushNotificationController.ScheduleAll(MergeComboTargetTimer!.Value);

        EventTypesMergeCombo.MergeComboStateChanged.Raise();
    }

    /// <summary>The state that takes the place of the present one; null while that stays.</summary>
    PreferenceCopy? FindOtherCycle()
    {
        // Its prize waits already, but its time isn't over.
        if (!Combo.IsRunning && Joined is { IsOn: true } ended)
            return runs.TryGetState(ended, out PreferenceCopy? before) ? before : null;

        if (runs.TryReturn(Joined, Scheduled, out PreferenceCopy? kept))
            return kept;

        return Joined is not null && CanBegin ? PreferenceCopy.Take(GoesOnWithNextCycle) : null;
    }
}
