using Quenmarsh.Leaderboard;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public static partial class EventSnapshot
{
    /// <summary>Writes the claims and counters into a copy of the save, and returns what has to be stored beside it.</summary>
    /// <param name="leaderboardPlayerId">This device's player on the leaderboards.</param>
    /// <param name="isOwnProgress">
    /// The snapshot is the device's own progress, as after linking an account. Its waiting rewards were paid nowhere else, so they aren't
    /// held back.
    /// </param>
    public static EventSnapshotRestore ApplyToStaged(
        GameData staged, ProgressSnapshot snapshot, EventSnapshotCatalog catalog, string? leaderboardPlayerId, bool isOwnProgress = false)
    {
        RequireIsolated(staged, "Event restore requires an isolated root and player.");
        var owners = Read(snapshot, catalog);
        var daily = owners["daily-rewards"];
        var restore = new EventSnapshotRestore
        {
            Values = [.. owners.Values.SelectMany(static owner => owner.Values!)],
            Dates = [.. owners.Values.SelectMany(static owner => owner.Dates!)],
            Leaderboard = owners["leaderboard"].Leaderboard,
            SourceClockUtcTicks = snapshot.CapturedAtUtcTicks,
            SourceUtcOffsetMinutes = daily.SourceUtcOffsetMinutes,
        };
        EventSnapshotValidation.Recovery(owners, restore);
        var held = isOwnProgress
            ? [.. owners.Values.SelectMany(static owner => owner.RewardReviews!)]
            : EventRewardReview.Quarantine(owners, snapshot.SourceBuild!, snapshot.Sections!, catalog);
        if (restore.Leaderboard is { } leaderboard)
            Rebind(leaderboard, leaderboardPlayerId);

        staged.Player.DailyRewardLevel = daily.Daily!.DailyRewardLevel;
        staged.Player.DailyRewardID = daily.Daily.DailyRewardID;
        staged.Player.DailyRewardTotal = daily.Daily.DailyRewardTotal;
        staged.Player.StreakReward = daily.Daily.StreakReward;
        staged.Player.StreakRewardTotal = daily.Daily.StreakRewardTotal;
        staged.Player.SpinTotalCount = daily.Daily.SpinTotalCount;
        staged.SpinStarted = daily.Daily.SpinStarted;
        staged.EventRewardReview = held;
        staged.DailyBonusClaims = daily.DailyClaims;
        staged.CalendarClaims = owners["calendar"].CalendarClaims;
        staged.MissionChestClaims = owners["missions"].MissionClaims;
        (staged.RaceRewards, staged.LegacyRaceRewards) = (owners["races"].RaceClaims, owners["races"].LegacyRaceRewards);
        staged.AncientAdventureClaims = owners["ancient-adventure"].AncientClaims;
        staged.LavaQuestClaims = owners["lava-quest"].LavaClaims;

        var weekly = owners["leaderboard"];
        staged.Player.LeaderboardWeeklyRankPopupTrackedWeeklyId = weekly.WeeklyPopupId ?? "";
        staged.Player.LeaderboardWeeklyRankPopupPendingRanks = weekly.WeeklyPendingRanks ?? "";
        staged.Player.LeaderboardWeeklyRankPopupShownRanksMask = weekly.WeeklyShownRanks;
        return restore;
    }

    /// <summary>Puts this device's player in the place of the source's. The other boards get new rivals.</summary>
    static void Rebind(LeaderboardSaveData leaderboard, string? playerId)
    {
        foreach (var entry in leaderboard.cachedWeeklyBoard.Where(static entry => entry.isLocalPlayer))
            entry.playerId = !string.IsNullOrWhiteSpace(playerId) ? playerId : throw new InvalidDataException("Target leaderboard identity is required.");

        (leaderboard.globalBoard, leaderboard.countryBoard) = (new(), new());
    }
}
