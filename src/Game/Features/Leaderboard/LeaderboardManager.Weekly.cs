using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Quenmarsh.Leaderboard;

partial class LeaderboardManager
{
    public WeeklyContestSettingsSO WeeklySettings => Weekly.Settings;

    public bool IsWeeklyContestActive => Weekly.IsActive;

    public long CurrentWeeklyPoints => Save.CurrentWeeklyPoints;

    /// <summary>The finished week while its reward waits; empty before the first week.</summary>
    public string CurrentWeeklyId => Weekly.CurrentWeeklyId;

    /// <summary>The default date before the first week, like <see cref="WeeklyEndLocal"/>.</summary>
    public DateTime WeeklyStartLocal => Weekly.Week?.Start ?? default;

    public DateTime WeeklyEndLocal => Weekly.Week?.End ?? default;

    public bool HasPendingWeeklyReward => IsFeatureUnlocked() && Weekly.HasUnclaimedRewards;

    static LeaderboardWeeklyGateController Gate => LeaderboardWeeklyGateController.Instance!;

    WeeklyContestService Weekly => Current.Weekly;

    /// <summary>True for a week that ended before the contest was open to the player.</summary>
    bool IsSkippedWeek => Weekly.HasUnclaimedRewards && CurrentWeeklyPoints == 0 && Save.WeeklyStartValue < Gate.EffectiveUnlockLevel;

    public RankRewardConfig? GetRewardConfigForRank(int rank) => Weekly.GetRewardConfigForRank(rank);

    /// <summary>The same as <see cref="UpdateWeeklyProgress"/> without a board refresh.</summary>
    public void InitWeeklyProgression(int level) => UpdateWeeklyProgress(level, refreshBoard: false);

    /// <summary>Brings the contest up to date: starts or ends the week, counts the player's levels and moves the rivals.</summary>
    /// <param name="refreshBoard">Refreshes the board if anything changed.</param>
    public void UpdateWeeklyProgress(int level, bool refreshBoard = true)
    {
        if (!IsFeatureUnlocked(level) || (Weekly.HasUnclaimedRewards && WeeklyRewardClaim.Instance is { IsUnfinished: true }))
            return;

        // Before the state check, so that a week that is over is frozen with the rivals' final scores.
        var haveRivalsMoved = MoveRivals();
        var hasStateChanged = Weekly.CheckState(level);
        if (IsSkippedWeek)
        {
            Weekly.ConfirmRewardClaimed(level, finalRank: 0);
            hasStateChanged = true;
        }

        if (hasStateChanged)
            haveRivalsMoved |= MoveRivals();

        var hasScored = SyncWeeklyProgress(level);
        Save.SaveChanges();

        if (hasStateChanged)
            weeklyStateChangedEvent.Invoke();

        if (hasScored)
            weeklyPointsChangedEvent.Invoke();

        if (refreshBoard && (hasStateChanged || hasScored || haveRivalsMoved))
            RefreshWeeklyBoard();
    }

    public void RefreshWeeklyBoard()
    {
        LastWeeklySnapshot = CreateSnapshot(LeaderboardType.WeeklyContest, CurrentWeeklyId, Weekly.FetchBoard());
        weeklyBoardUpdatedEvent.Invoke();
    }

    /// <summary>The player's result in the finished week; null if no reward waits.</summary>
    public WeeklyResult? CheckWeeklyReward()
    {
        if (!HasPendingWeeklyReward)
            return null;

        var board = CreateSnapshot(LeaderboardType.WeeklyContest, CurrentWeeklyId, Weekly.FetchBoard());
        var rank = board.LocalEntry?.Rank ?? -1;
        var config = GetRewardConfigForRank(rank);
        if (config is not null)
            Report("Weekly_Reward_Available", ("rank", rank), ("minRank", config.MinRank), ("maxRank", config.MaxRank));

        return new WeeklyResult(board, rank, config);
    }

    /// <summary>Closes a finished week and starts the next. It pays nothing: see <see cref="WeeklyRewardClaim"/>.</summary>
    /// <exception cref="IOException">The save could not be written.</exception>
    public void ClaimWeeklyReward(string weeklyId)
    {
        if (Weekly.HasUnclaimedRewards && weeklyId == CurrentWeeklyId)
            CloseWeek(weeklyId);

        // Also in a repeated call: a week that is still open on the disk could be claimed again.
        if (Save.HasChanges)
            Save.SaveManual();
    }

    void CloseWeek(string weeklyId)
    {
        var rank = Weekly.FetchBoard().Find(static entry => entry.IsLocalPlayer)?.Rank ?? 0;
        Weekly.ConfirmRewardClaimed(GetCurrentPlayerLevel(), rank);
        if (GetRewardConfigForRank(rank) is { } config)
            Report("Weekly_Reward_Claimed", ("minRank", config.MinRank), ("maxRank", config.MaxRank), ("weeklyId", weeklyId));

        InitWeeklyProgression(GetCurrentPlayerLevel());
        weeklyStateChangedEvent.Invoke();
        RefreshWeeklyBoard();
    }

    bool MoveRivals() => Weekly is { HasUnclaimedRewards: false, Week: { } week } && Current.Pace.ApplyPacedBotProgress(week);

    /// <summary>Returns true if the points rose.</summary>
    bool SyncWeeklyProgress(int level)
    {
        if (Gate.IsWeeklyCountingAllowed(level))
            return Weekly.SyncScore(level);

        if (level <= Gate.EffectiveUnlockLevel && !Gate.IsForcedWeeklyContestSessionOpen)
            Weekly.ResetScoreUntilEligible(level);

        return false;
    }
}

/// <param name="Rank">-1 if the player isn't on the board.</param>
/// <param name="Config">Null if the rank pays nothing.</param>
public sealed record WeeklyResult(LeaderboardSnapshot Board, int Rank, RankRewardConfig? Config);
