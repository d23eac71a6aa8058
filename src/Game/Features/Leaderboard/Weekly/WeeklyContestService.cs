using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Leaderboard;

/// <summary>
/// The rules of the weekly contest: a week runs, is frozen at its end until the player claims it, and is followed by the week of the
/// claim. It changes the save's record; the manager writes the file and raises the events.
/// </summary>
public sealed class WeeklyContestService(WeeklyContestSettingsSO settings, FakeLeaderboardBackend backend, LeaderboardSaveSO save)
{
    /// <summary>Above this level a start value of 0 means that it was never set.</summary>
    const int AnchorRepairThreshold = 5;

    const string DroppedWeekKey = "Leaderboard_DroppedWeek";

    readonly Stored<DroppedWeek> dropped = new(DroppedWeekKey, static dropped => dropped is { Points: >= 0, Competition.bots: not null });

    ContestWeek? week;

    public WeeklyContestSettingsSO Settings => settings;

    public bool HasUnclaimedRewards => save.PreviousWeeklyId != "" && !save.LastWeeklyRewardClaimed;

    /// <summary>The frozen week while its reward waits; empty before the first week.</summary>
    public string CurrentWeeklyId => HasUnclaimedRewards ? save.PreviousWeeklyId : save.LastWeeklyId;

    public ContestWeek? Week => week?.Id == CurrentWeeklyId ? week : week = ContestWeek.FromId(CurrentWeeklyId, settings);

    /// <summary>Also true before the week's start, so that flying west or setting the clock back costs no points.</summary>
    public bool CanSyncScore => settings.WeeklyContestEnabled && !HasUnclaimedRewards && LeaderboardClock.Now < Week?.End;

    public bool IsActive => CanSyncScore && LeaderboardClock.Now >= Week?.Start;

    public RankRewardConfig? GetRewardConfigForRank(int rank) =>
        rank < 1 ? null : settings.WeeklyRewards.Find(config => config.MinRank <= rank && rank <= config.MaxRank);

    /// <summary>Starts the first week, or freezes one that is over. Returns true if the state changed.</summary>
    public bool CheckState(int level)
    {
        if (HasUnclaimedRewards)
        {
            save.LastWeeklyId = "";
            return false;
        }

        var isResumed = TryResumeDroppedWeek();
        if (Week is not { } running)
            StartNewWeek(ContestWeek.At(LeaderboardClock.Now, settings), level, previousRank: 0);
        else if (IsFarAhead(running))
            DropWeek(running, level);
        else if (LeaderboardClock.Now >= running.End)
            Freeze();
        else
            return isResumed;

        return true;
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
        var next = ContestWeek.At(LeaderboardClock.Now, settings);

        // A clock that was set back must not open a finished week again.
        if (Week is { } finished && next.Start <= finished.Start && !IsFarAhead(finished))
            next = ContestWeek.At(finished.Start.AddDays(ContestWeek.DaysInWeek), settings);

        (save.LastWeeklyRewardClaimed, save.CachedWeeklyBoard) = (true, []);
        StartNewWeek(next, level, finalRank);
    }

    /// <summary>A week this far ahead is dropped, or the contest would stand still until then. Either its date was wrong or today's is.</summary>
    static bool IsFarAhead(ContestWeek week) => (week.Start - LeaderboardClock.Now).TotalDays > 2 * ContestWeek.DaysInWeek;

    long Multiplied(int points) => (long)(points * save.WeeklyCompetition.playerMultiplier);

    void StartNewWeek(ContestWeek next, int level, int previousRank)
    {
        (save.LastWeeklyId, save.WeeklyStartValue, save.CurrentWeeklyPoints) = (next.Id, level, 0);
        backend.InitializeWeeklyCompetition(previousRank, next.Start);
    }

    void DropWeek(ContestWeek running, int level)
    {
        var next = ContestWeek.At(LeaderboardClock.Now, settings);
        dropped.Value = new()
        {
            Id = running.Id,
            ReplacedBy = next.Id,
            StartValue = save.WeeklyStartValue,
            Points = save.CurrentWeeklyPoints,
            Competition = BuiltInSetups.Clone(save.WeeklyCompetition),
        };
        if (!dropped.TrySave())
            Log.Warning("[Leaderboard] The dropped week could not be written; it goes out with the next flush");

        StartNewWeek(next, level, previousRank: 0);
    }

    /// <summary>Goes on with the dropped week once the clock is right again, unless the week that replaced it has ended.</summary>
    bool TryResumeDroppedWeek()
    {
        if (!dropped.Exists)
            return false;

        var (old, isReplacementRunning) = (dropped.Value, dropped.Value.ReplacedBy == save.LastWeeklyId);
        var oldWeek = ContestWeek.FromId(old.Id, settings);
        if (isReplacementRunning && oldWeek is not null && IsFarAhead(oldWeek))
            return false;

        dropped.TryDelete();
        if (!isReplacementRunning || oldWeek is null)
            return false;

        (save.LastWeeklyId, save.WeeklyStartValue, save.CurrentWeeklyPoints, save.WeeklyCompetition) = (old.Id, old.StartValue, old.Points, old.Competition);
        return true;
    }

    void Freeze()
    {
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

    /// <summary>A running week that was far ahead of the clock.</summary>
    sealed class DroppedWeek
    {
        public string Id = "";
        public string ReplacedBy = "";
        public int StartValue;
        public long Points;
        public WeeklyCompetitionSaveData Competition = new();
    }
}
