using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Leaderboard;

/// <summary>Keeps the weeks that the player has left, so that a wrong clock takes none of them.</summary>
partial class WeeklyContestService
{
    const string DroppedWeekKey = "Leaderboard_DroppedWeek";

    readonly KeptRuns runs = new("WeeklyContest");

    /// <summary>Written by earlier versions.</summary>
    readonly Stored<DroppedWeek> dropped = new(DroppedWeekKey, static dropped => dropped is { Points: >= 0, Competition.bots: not null });

    static EventRun RunOf(ContestWeek week) =>
        new(LiveOpsCalendarBasicRegistry.ToUtc(LiveOpKey.WeeklyContest, week.Start), LiveOpsCalendarBasicRegistry.ToUtc(LiveOpKey.WeeklyContest, week.End));

    /// <summary>The week was joined while the clock was ahead, or its predecessor was paid too early, or the clock is behind.</summary>
    static bool IsAhead(ContestWeek week) => StoredTime.IsImpossible(week.Start, LeaderboardClock.Now);

    /// <summary>A week whose prize was paid never comes back: the contest rests until the next one.</summary>
    ContestWeek FirstUnpaid(ContestWeek week)
    {
        while (runs.Knows(RunOf(week)) && !runs.TryGetState<KeptWeek>(RunOf(week), out _))
            week = ContestWeek.At(week.Start.AddDays(ContestWeek.DaysInWeek), settings);

        return week;
    }

    bool FollowClock(ContestWeek today, int level)
    {
        if (TryReturnTo(today))
            return true;

        if (HasUnclaimedRewards)
        {
            save.LastWeeklyId = "";
            return false;
        }

        if (Week is not { } running)
        {
            StartNewWeek(FirstUnpaid(today), level, previousRank: 0);
        }
        else if (IsAhead(running))
        {
            var next = FirstUnpaid(today);
            if (next.Start >= running.Start)
                return false;

            if (save.CurrentWeeklyPoints > 0)
                KeepWeek(running);

            StartNewWeek(next, level, previousRank: 0);
        }
        else if (LeaderboardClock.Now >= running.End)
        {
            Freeze(running, today);
        }
        else
        {
            return false;
        }

        return true;
    }

    /// <summary>
    /// Goes on with a week that was left before its end. The points follow from the level, so the levels won meanwhile count there, and the
    /// week that is left needs no copy.
    /// </summary>
    bool TryReturnTo(ContestWeek today)
    {
        if (today.Id == save.LastWeeklyId || !CanLeaveFor(today) || !runs.TryReturn(current: null, RunOf(today), out KeptWeek? kept))
            return false;

        GoOnWith(today, kept, kept.StartValue);
        return true;
    }

    /// <summary>What the player could still win comes first, unless the week is the very one that ended too early.</summary>
    bool CanLeaveFor(ContestWeek today)
    {
        if (HasUnclaimedRewards)
            return today.Id == save.PreviousWeeklyId;

        return Week is not { } running || LeaderboardClock.Now < running.Start
            || (today.Start > running.End && GetRewardConfigForRank(FetchBoard().Find(static entry => entry.IsLocalPlayer)?.Rank ?? 0) is null);
    }

    void GoOnWith(ContestWeek next, KeptWeek kept, int startValue)
    {
        if (HasUnclaimedRewards)
            (save.PreviousWeeklyId, save.LastWeeklyRewardClaimed, save.CachedWeeklyBoard) = ("", true, []);

        (save.LastWeeklyId, save.WeeklyStartValue, save.CurrentWeeklyPoints, save.WeeklyCompetition) =
            (next.Id, Math.Max(0, startValue), kept.Points, kept.Competition);
    }

    /// <summary>Levels won in a week that hasn't begun don't count for it, and those won while a result waits count for the week that runs then.</summary>
    void FollowLevel(ContestWeek today, int level)
    {
        var last = save.CheckedLevel > 0 ? save.CheckedLevel : level;
        if (HasUnclaimedRewards && today.Id != save.NextWeeklyId)
            (save.NextWeeklyId, save.NextWeeklyStartValue) = (today.Id, last);
        else if (!HasUnclaimedRewards && Week is { } running && IsAhead(running))
            save.WeeklyStartValue += Math.Max(0, level - last);

        save.CheckedLevel = level;
    }

    void KeepWeek(ContestWeek week)
    {
        runs.Keep(RunOf(week), new KeptWeek
        {
            StartValue = save.WeeklyStartValue,
            WonLevels = Math.Max(0, save.CheckedLevel - save.WeeklyStartValue),
            Points = save.CurrentWeeklyPoints,
            Competition = save.WeeklyCompetition,
        });
        WriteRuns();
    }

    void FinishWeek(ContestWeek week)
    {
        runs.Finish(RunOf(week));
        WriteRuns();
    }

    /// <summary>Before the leaderboards' own file, in which the week has changed.</summary>
    static void WriteRuns()
    {
        if (!Preferences.Flush())
            Log.Warning("[Leaderboard] The left week could not be written; it goes out with the next flush");
    }

    void KeepDroppedWeek()
    {
        if (!dropped.Exists)
            return;

        var old = dropped.Value;
        if (old.ReplacedBy == save.LastWeeklyId && ContestWeek.FromId(old.Id, settings) is { } week)
            runs.Keep(RunOf(week), new KeptWeek { StartValue = old.StartValue, Points = old.Points, Competition = old.Competition });

        dropped.TryDelete();
    }

    /// <summary>A week as it was when the player left it.</summary>
    class KeptWeek
    {
        public int StartValue;

        /// <summary>Those of this week.</summary>
        public int WonLevels;
        public long Points;
        public WeeklyCompetitionSaveData Competition = new();
    }

    /// <summary>A running week that was far ahead of the clock.</summary>
    sealed class DroppedWeek : KeptWeek
    {
        public string Id = "";
        public string ReplacedBy = "";
    }
}
