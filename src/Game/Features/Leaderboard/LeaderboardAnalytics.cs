/*
 * Feeds level wins to the weekly, global and country boards and sends analytics events about them.
 * OnLevelUp runs SyncLeaderboardProgress, then sends one event: Complete if a finished week's
 * reward is pending and unreported, otherwise Step if the weekly points changed. Completions are
 * also tried when a weekly board update arrives or a caller asks, and the saved id of the last
 * reported week keeps that week from being sent twice in a row. Sending needs LeaderboardManager
 * and the player data to exist, which IsReady tests.
 */
using Quenmarsh.Core.EventBasedSystem;
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.Leaderboard;
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Hands each won level to the boards, and reports the player's progress and each week's result.</summary>
public sealed class LeaderboardAnalytics : Component
{
    const string LeaderboardEventName = "Leaderboard_ES";
    const int WeeklyRankMaxBucket = 10;
    const int GlobalCountryRankMaxBucket = 100;
    const float MultiplierTolerance = 0.0001f;

    /// <summary>
    /// Blocks a level-up raised while another is being handled, and tells points won in the sync
    /// from points changed at other times.
    /// </summary>
    bool isSyncing;

    /// <summary>A won level raised the points; its event waits until all boards are refreshed.</summary>
    bool isProgressPending;

    /// <summary>
    /// The null-forgiving access relies on the manager existing; the public senders test IsReady
    /// before they use it.
    /// </summary>
    static LeaderboardManager Manager => LeaderboardManager.Instance!;
    static LeaderboardWeeklyGateController Gate => LeaderboardWeeklyGateController.Instance!;
    static bool IsReady => LeaderboardManager.Instance is not null && GlobalVariables.GameData?.Player is not null;
    static bool IsActive => IsReady && MainPageFeatureGate.IsLeaderboardCollectionActive;

    /// <summary>The player's rank buckets, for every event of the game.</summary>
    public static EventData GetFixedParameters()
    {
        var manager = LeaderboardManager.Instance;
        return new()
        {
            ["WeeklyRank"] = Bucket(manager?.LastWeeklySnapshot, WeeklyRankMaxBucket),
            ["GlobalRank"] = Bucket(manager?.LastGlobalSnapshot, GlobalCountryRankMaxBucket),
            ["CountryRank"] = Bucket(manager?.LastCountrySnapshot, GlobalCountryRankMaxBucket),
        };
    }

    /// <summary>What every other event carries.</summary>
    public static void AddFixedFields(EventData data)
    {
        if (!MainPageFeatureGate.IsLeaderboardCollectionActive)
            return;

        foreach (var (key, value) in GetFixedParameters())
            data[key] = value;
    }

    public static void TrySendWeeklyCompletedEventOnLeaderboardOpen() => TrySendPendingCompletion();

    /// <summary>False if the rank is unknown or the week was reported before.</summary>
    /// <param name="trigger">Names the caller in the log.</param>
    public static bool TrySendWeeklyCompletedEventWithResolvedRank(int weeklyResultRank, string trigger)
    {
        if (!IsReady)
            return false;

        // The finished week comes first, then the week of the last fetched board, then the running
        // one; if all are empty, nothing is sent.
        string?[] weeklyIds = [Manager.Save.PreviousWeeklyId, Manager.LastWeeklySnapshot?.BoardId, Manager.CurrentWeeklyId];
        var isSent = TrySendCompletion(Array.Find(weeklyIds, static id => !string.IsNullOrEmpty(id)), weeklyResultRank);
        if (isSent)
            Log.Info($"[LeaderboardAnalytics] The week's result was reported by {trigger}");

        return isSent;
    }

    protected override void WhenActive()
    {
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen(Manager.weeklyStateChangedEvent, CloudBackupRuntime.RequestLiveOpsBackup);
        // Outside a sync this stores false, so only points changed during a level-up lead to a
        // Step event.
        this.Listen(Manager.weeklyPointsChangedEvent, () => isProgressPending = isSyncing);
        this.Listen(Manager.weeklyBoardUpdatedEvent, OnWeeklyBoardUpdated);
    }

    /// <summary>
    /// A rank past the limit and a missing rank give the same number: with a limit of 10, rank 3
    /// stays 3, while rank 25 or no row gives 10.
    /// </summary>
    static int Bucket(LeaderboardSnapshot? board, int largest) => board?.LocalEntry is { Rank: > 0 } player ? Math.Min(player.Rank, largest) : largest;

    /// <summary>Until levels count for the contest, updating it only moves the week's start value.</summary>
    static void SyncLeaderboardProgress(int level)
    {
        if (level <= Gate.WeeklyUnlockLevel)
        {
            Manager.InitWeeklyProgression(level);
            return;
        }

        var country = Manager.GetSavedCountryCode();
        if (Gate.IsWeeklyCountingAllowed(level))
        {
            Manager.UpdateCompletionProgress(level);
            Manager.RefreshWeeklyBoard();
        }
        else
        {
            Manager.InitWeeklyProgression(level);
            // No refresh here, because both boards are refreshed once below, after their scores
            // are in.
            Manager.SubmitGlobalScore(level, refreshBoard: false);
            Manager.SubmitCountryScore(country, level, refreshBoard: false);
        }

        Manager.RefreshGlobalBoard();
        Manager.RefreshCountryBoard(country);
    }

    static bool TrySendPendingCompletion()
    {
        if (!IsActive || !Manager.HasPendingWeeklyReward)
            return false;

        var finishedId = Manager.Save.PreviousWeeklyId;
        // 0 stands for no known rank, which TrySendCompletion refuses.
        var rank = Manager.Save.CachedWeeklyBoard.Find(static row => row.isLocalPlayer || row.playerId == LeaderboardEntry.LocalPlayerId)?.rank ?? 0;
        // The fetched board only helps if it belongs to the finished week; otherwise its rank
        // would be that of another week.
        if (rank < 1 && Manager.LastWeeklySnapshot is { LocalEntry: { } player } board && board.BoardId == finishedId)
            rank = player.Rank;

        return TrySendCompletion(finishedId, rank);
    }

    static bool TrySendCompletion(string? weeklyId, int rank)
    {
        if (rank < 1 || string.IsNullOrEmpty(weeklyId) || weeklyId == GetLeaderboardAnalyticsLastCompletedEventWeeklyId())
            return false;

        var bucket = Math.Min(rank, WeeklyRankMaxBucket);
        // Recorded before sending, so a failed or repeated send doesn't report the week again.
        SetLeaderboardAnalyticsLastWeeklyResultRank(bucket);
        SetLeaderboardAnalyticsLastCompletedEventWeeklyId(weeklyId);
        Send(bucket);
        return true;
    }

    /// <param name="resultRank">The finished week's rank; null for a progress event.</param>
    static void Send(int? resultRank)
    {
        // Runs before the fields are read, since it can raise the contest counter and shift the
        // difficulty this event carries.
        EnsureContestAndDifficultyStateUpToDate();
        var ranks = GetFixedParameters();
        var data = EventFunctions.Instance?.AddFixedEvents([]) ?? [];
        data["Type"] = resultRank is null ? "Step" : "Complete";
        data["WeeklyContestID"] = Math.Max(1, GetLeaderboardAnalyticsWeeklyContestCounter());
        data["WeeklyCurrentScore"] = Gate.IsWeeklyCountingAllowed(LeaderboardManager.GetCurrentPlayerLevel()) ? Math.Max(0, Manager.CurrentWeeklyPoints) : 0L;
        data["WeeklyRank"] = ranks["WeeklyRank"];
        if (resultRank is { } rank)
            data["WeeklyResultRank"] = rank;

        data["Difficulty"] = GetLeaderboardAnalyticsDifficulty();
        data["GlobalRank"] = ranks["GlobalRank"];
        data["CountryRank"] = ranks["CountryRank"];
        SaveSyncAnalytics.AppendSignedIn(data);
        if (EventManager.Instance is { } hub)
            hub.SendCustomEvent(LeaderboardEventName, data, sendVrel: true);
        else
            new TelemetryCustomEvent().SendCustomEvent(LeaderboardEventName, data);
    }

    /// <summary>Counts a week at its first event. The difficulty moves by one with the player's multiplier.</summary>
    static void EnsureContestAndDifficultyStateUpToDate()
    {
        var weeklyId = Manager.CurrentWeeklyId;
        if (!IsActive || weeklyId == "" || weeklyId == GetLeaderboardAnalyticsLastTrackedWeeklyId())
            return;

        SetLeaderboardAnalyticsWeeklyContestCounter(GetLeaderboardAnalyticsWeeklyContestCounter() + 1);
        SetLeaderboardAnalyticsLastTrackedWeeklyId(weeklyId);
        var multiplier = Manager.Save.WeeklyCompetition.playerMultiplier;
        // The week is already counted at this point; an unusable multiplier only leaves the
        // difficulty and the remembered value as they were.
        if (float.IsNaN(multiplier))
            return;

        // Only the direction counts: from 1 to 1.3 adds one, from 1.3 to 0.8 takes one away. The
        // first multiplier seen is just remembered.
        var change = multiplier - GetLeaderboardAnalyticsLastMultiplier();
        if (GetLeaderboardAnalyticsHasLastMultiplier() && Math.Abs(change) > MultiplierTolerance)
            SetLeaderboardAnalyticsDifficulty(GetLeaderboardAnalyticsDifficulty() + Math.Sign(change));

        SetLeaderboardAnalyticsLastMultiplier(multiplier);
        SetLeaderboardAnalyticsHasLastMultiplier(true);
    }

    void OnLevelUp(LevelUpEParams levelUp)
    {
        if (!levelUp.IsRealCheckPoint || !IsActive || isSyncing)
            return;

        (isSyncing, isProgressPending) = (true, false);
        // The weekly points listener may set isProgressPending during the sync. A completion takes
        // the place of the Step event, and the finally block frees the flags even after an
        // exception, so later level-ups are not blocked.
        try
        {
            SyncLeaderboardProgress(LeaderboardManager.GetCurrentPlayerLevel());
            if (isProgressPending && !TrySendPendingCompletion())
                Send(resultRank: null);
        }
        finally
        {
            (isSyncing, isProgressPending) = (false, false);
        }
    }

    void OnWeeklyBoardUpdated()
    {
        // With points pending, OnLevelUp sends the event itself once the other boards are
        // refreshed too, so its ranks are current.
        if (!isProgressPending)
            TrySendPendingCompletion();
    }
}
