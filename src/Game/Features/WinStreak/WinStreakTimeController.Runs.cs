/*
 * Sets up the store of joined cycles and says which preferences belong to a cycle and which to the
 * player. On each clock check, a finished mark that no longer holds is cleared before the store
 * compares its cycles with the clock.
 */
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

    /// <summary>
    /// Built on first use and then kept. While the streak isn't offered, there is no current cycle
    /// and the callback gives null.
    /// </summary>
    public JoinedRuns<PreferenceCopy> Runs => field ??= new(
        "WinStreak", LiveOpKey.WinStreak,
        () => WinStreakEndlessAdapter.IsOffered ? Cycle.RunEndingAt(LiveOpKey.WinStreak, GetWinStreakDurationTime()) : null,
        static () => PreferenceCopy.Take(BelongsToCycle),
        PutBack);

    /// <summary>
    /// The win count and the claimed gifts belong to the cycle, for example, but WIN_STREAK_LEVEL
    /// doesn't.
    /// </summary>
    static bool BelongsToCycle(string key) => key.StartsWith(prefixWinStrike, StringComparison.Ordinal) && !playerKeys.Contains(key);

    /// <summary>
    /// Null stands for a cycle without stored values, so an empty copy is put back.
    /// </summary>
    static void PutBack(PreferenceCopy? cycle)
    {
        (cycle ?? new()).PutBack(BelongsToCycle);
        if (!Preferences.Flush())
            Log.Warning("The win streak's cycle will be written with the next save");

        WinStreakUI.ResetAnimationTracking();
        WinStreakEndlessAdapter.Instance!.CheckMainMenuButton();
    }

    void FollowClock()
    {
        // If the clock is back before the end, the cycle is running again. Left set, the mark
        // would keep HasExpired false when the time runs out once more.
        if (WinStreakEndlessAdapter.IsFinishedWaiting && TimeLeft > TimeSpan.Zero)
            Save.SetWinStreakFinishedWaiting(false);

        Runs.TryFollowClock();
    }
}
