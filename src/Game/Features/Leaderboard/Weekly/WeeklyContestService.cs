using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Leaderboard;

/// <summary>
/// The rules of the weekly contest: a week runs, is frozen at its end until the player claims it, and is followed by the week of the
/// claim. It changes the save's record; the manager writes the file and raises the events.
/// </summary>
public sealed partial class WeeklyContestService(WeeklyContestSettingsSO settings, FakeLeaderboardBackend backend, LeaderboardSaveSO save)
{
    /// <summary>Above this level a start value of 0 means that it was never set.</summary>
    const int AnchorRepairThreshold = 5;

    ContestWeek? week;

    public WeeklyContestSettingsSO Settings => settings;

    public bool HasUnclaimedRewards => save.PreviousWeeklyId != "" && !save.LastWeeklyRewardClaimed;

    /// <summary>The frozen week while its reward waits; empty before the first week.</summary>
    public string CurrentWeeklyId => HasUnclaimedRewards ? save.PreviousWeeklyId : save.LastWeeklyId;

    public ContestWeek? Week => week?.Id == CurrentWeeklyId ? week : week = ContestWeek.FromId(CurrentWeeklyId, settings);

    /// <summary>Also true in the first hours after a flight west, which leads back to the time before the week's start.</summary>
    public bool CanSyncScore =>
        settings.WeeklyContestEnabled && !HasUnclaimedRewards && Week is { } running && LeaderboardClock.Now < running.End && !IsAhead(running);

    public bool IsActive => CanSyncScore && LeaderboardClock.Now >= Week?.Start;

    public RankRewardConfig? GetRewardConfigForRank(int rank) =>
        rank < 1 ? null : settings.WeeklyRewards.Find(config => config.MinRank <= rank && rank <= config.MaxRank);

    /// <summary>Starts the first week, freezes one that is over, or goes on with one that a wrong clock has ended. Returns true if the state changed.</summary>
    public bool CheckState(int level)
    {
        var today = ContestWeek.At(LeaderboardClock.Now, settings);
        KeepDroppedWeek();
        var hasChanged = FollowClock(today, level);
        FollowLevel(today, level);
        return hasChanged;
    }

    /// <summary>Raises the points to the levels gained this week times the multiplier. Returns true if they rose.</summary>
    public bool SyncScore(int level)
    {
        if (!CanSyncScore)
            return false;

        if (save.WeeklyStartValue == 0 && level > AnchorRepairThreshold)
            save.WeeklyStartValue = level;

        var score = Multiplied(level - save.WeeklyStartValue);
        if (score <= save.CurrentWeeklyPoints)
            return false;

        save.CurrentWeeklyPoints = score;
        return true;
    }

    /// <summary>Keeps the points at 0 and lets the start value follow the level, so that counting starts at the unlock.</summary>
    public void ResetScoreUntilEligible(int level)
    {
        if (CanSyncScore)
            (save.WeeklyStartValue, save.CurrentWeeklyPoints) = (level, 0);
    }

    /// <summary>Returns false if no week is running.</summary>
    public bool TryAddPoints(int points)
    {
        if (CanSyncScore)
            save.CurrentWeeklyPoints = Math.Max(0, save.CurrentWeeklyPoints + Multiplied(points));

        return CanSyncScore;
    }

    /// <summary>The whole board: the final standings of a frozen week, otherwise the live ones.</summary>
    public List<LeaderboardEntry> FetchBoard() => HasUnclaimedRewards && save.CachedWeeklyBoard.Count > 0
        ? LeaderboardEntry.ReassignRanks(save.CachedWeeklyBoard.Select(static row => new LeaderboardEntry
        {
            PlayerId = row is { playerId: "", isLocalPlayer: true } ? LeaderboardEntry.LocalPlayerId : row.playerId,
            DisplayName = row.displayName,
            CountryCode = row.countryCode,
            Score = row.score,
            AvatarId = row.avatarId,
            FrameId = row.frameId,
        }))
        : backend.FetchLeaderboard(CurrentWeeklyId);

    /// <summary>Closes the frozen week and starts the next.</summary>
    /// <param name="finalRank">Sets the next week's multiplier; 0 if the player took no part.</param>
    public void ConfirmRewardClaimed(int level, int finalRank)
    {
        if (Week is { } finished && GetRewardConfigForRank(finalRank) is not null)
            FinishWeek(finished);

        var next = FirstUnpaid(ContestWeek.At(LeaderboardClock.Now, settings));

        // Levels won since the turn count for the next week, as the rivals play on, too.
        var startValue = save.NextWeeklyId == next.Id && save.NextWeeklyStartValue > 0 ? save.NextWeeklyStartValue : level;
        (save.LastWeeklyRewardClaimed, save.CachedWeeklyBoard) = (true, []);
        if (runs.TryReturn(current: null, RunOf(next), out KeptWeek? kept))
            GoOnWith(next, kept, startValue - kept.WonLevels);
        else
            StartNewWeek(next, startValue, finalRank);
    }

    long Multiplied(int points) => (long)(points * save.WeeklyCompetition.playerMultiplier);

    void StartNewWeek(ContestWeek next, int startValue, int previousRank)
    {
        (save.LastWeeklyId, save.WeeklyStartValue, save.CurrentWeeklyPoints) = (next.Id, startValue, 0);
        backend.InitializeWeeklyCompetition(previousRank, next.Start);
    }

    void Freeze(ContestWeek finished, ContestWeek next)
    {
        KeepWeek(finished);
        (save.NextWeeklyId, save.NextWeeklyStartValue) = (next.Id, save.CheckedLevel);
        save.CachedWeeklyBoard = backend.FetchLeaderboard(CurrentWeeklyId).ConvertAll(static entry => new LeaderboardEntrySaveData
        {
            playerId = entry.PlayerId,
            displayName = entry.DisplayName,
            score = entry.Score,
            rank = entry.Rank,
            countryCode = entry.CountryCode,
            isLocalPlayer = entry.IsLocalPlayer,
            avatarId = entry.AvatarId,
            frameId = entry.FrameId,
        });
        (save.PreviousWeeklyId, save.LastWeeklyRewardClaimed, save.LastWeeklyId) = (save.LastWeeklyId, false, "");
    }
}
