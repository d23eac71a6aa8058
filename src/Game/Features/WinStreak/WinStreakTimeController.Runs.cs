using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.Timer;
using static Quenmarsh.Vellacor.Endless.WinStreak.SaveLoadController;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>Keeps the cycles that the player has left, so that a wrong clock takes none of them.</summary>
partial class WinStreakTimeController
{
    /// <summary>They go on from cycle to cycle.</summary>
    static readonly string[] playerKeys =
        [.. new[] { DataTypes.WIN_STREAK_LEVEL, DataTypes.MISSION_ID, DataTypes.LAST_COMPLETED_CYCLE_START_DATE }.Select(static name => prefixWinStrike + name)];

    readonly KeptRuns runs = new("WinStreak", isLocal: true);

    /// <summary>The calendar's cycle can be offered: the player hasn't played it before, and takes part in no other one now.</summary>
    public bool CanBegin => runs.CanBegin(Joined, Scheduled);

    /// <summary>The cycle that the player has been offered.</summary>
    EventRun? Joined => WinStreakEndlessAdapter.IsOffered ? Cycle.RunEndingAt(LiveOpKey.WinStreak, GetWinStreakDurationTime()) : null;

    static EventRun? Scheduled => Cycle.Current(LiveOpKey.WinStreak)?.Run;

    /// <summary>The whole ladder is paid, so this cycle never comes back.</summary>
    public void FinishCycle()
    {
        if (Joined is { } run)
            runs.Finish(run);
    }

    static bool BelongsToCycle(string key) => key.StartsWith(prefixWinStrike, StringComparison.Ordinal) && !playerKeys.Contains(key);

    void KeepCycle()
    {
        if (Joined is { } run)
            runs.Keep(run, PreferenceCopy.Take(BelongsToCycle));
    }

    /// <summary>Goes on with a cycle that a wrong clock has ended, and puts one aside that begins after now while another one runs.</summary>
    void FollowClock()
    {
        if (WinStreakEndlessAdapter.IsFinishedWaiting && TimeLeft > TimeSpan.Zero)
            Save.SetWinStreakFinishedWaiting(false);

        if (!runs.TryReturn(Joined, Scheduled, out PreferenceCopy? cycle))
        {
            if (!WinStreakEndlessAdapter.IsOffered || !CanBegin)
                return;

            cycle = new();
        }

        KeepCycle();
        cycle.PutBack(BelongsToCycle);
        if (!Preferences.Flush())
            Log.Warning("The win streak's cycle will be written with the next save");

        WinStreakUI.ResetAnimationTracking();
        WinStreakEndlessAdapter.Instance!.CheckMainMenuButton();
    }
}
