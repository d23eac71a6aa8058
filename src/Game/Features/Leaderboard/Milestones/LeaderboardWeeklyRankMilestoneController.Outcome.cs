/*
 * Explains in one log line what became of the rank popup after a won level. A restarted timer
 * calls LogOutcome, which first looks for a problem with the player, the gate, the week or the
 * snapshot, and only without one judges the rank itself. It reads the state as it is when the
 * timer fires, not when the level was won, and changes nothing but the stage that was waiting to
 * be logged.
 */
namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The log line that explains, after each won level, why the popup did or didn't show.</summary>
partial class LeaderboardWeeklyRankMilestoneController
{
    const float OutcomeLogDelaySeconds = 3.75f;

    Tween? outcomeLog;

    /// <summary>Above 0 while a log line is due.</summary>
    int pendingCheckpointStage;

    void RestartOutcomeLog()
    {
        // A new start cancels the line that is still waiting, so two quick wins give one line,
        // 3.75 seconds after the second.
        outcomeLog?.Kill();
        outcomeLog = Tweens.Later(this, OutcomeLogDelaySeconds, LogOutcome).Unscaled();
    }

    void LogOutcome()
    {
        var reason = FindBoardProblem();
        // A problem leaves the rank at 0 and shouldRaise at false, so the line never shows a rank
        // from an unusable board.
        var rank = reason is null ? CurrentRank : 0;
        var shouldRaise = false;
        if (reason is null)
            (shouldRaise, reason) = DescribeRank(rank);

        var pending = WeeklyRankMilestones.HasPending ? string.Join(',', WeeklyRankMilestones.Pending) : "none";
        Log.Info($"[LeaderboardWeeklyRankMilestone] After checkpoint return: checkpointStage={pendingCheckpointStage}, "
            + $"shouldRaisePopup={shouldRaise}, reason={reason}, rank={rank}, pending={pending}, nextPending={WeeklyRankMilestones.NextPending}, "
            + $"popupVisible={LeaderboardWeeklyRankPopupController.IsAnyVisible}, popupQueued={turn.IsQueued}, "
            + $"weeklyId={(Manager.IsFeatureUnlocked() ? Manager.CurrentWeeklyId : "")}, snapshotWeeklyId={Manager.LastWeeklySnapshot?.BoardId}, "
            + $"gameState={GameStateManager.Instance?.GetCurrentGameState().ToString() ?? "None"}, "
            + $"subState={MainPageController.Instance?.MainPageState.ToString() ?? "None"}");
        pendingCheckpointStage = 0;
    }

    /// <summary>
    /// The first match wins, so the order matters: the null or empty board must be caught before
    /// the week is compared and the rank is read. Null means that the rank can be judged.
    /// </summary>
    static string? FindBoardProblem() => Manager.LastWeeklySnapshot switch
    {
        _ when GlobalVariables.GameData?.Player is null => "player data is not ready",
        _ when !IsGateOpen => "leaderboard is inactive by feature gate",
        _ when !IsEligible => "weekly contest is staged locked",
        _ when Manager.CurrentWeeklyId == "" => "no active weekly id",
        null or { Entries.Count: 0 } => "weekly snapshot is empty",
        { } board when !IsCurrentWeek(board) => "snapshot belongs to a different weekly",
        _ when CurrentRank < 1 => "local player rank was not found in snapshot",
        _ => null,
    };

    (bool ShouldRaise, string Reason) DescribeRank(int rank)
    {
        // Cases run from top to bottom, and the first three hold whether or not the rank is
        // pending. Rank 3, neither shown nor pending, with no popup visible and 2 as the next
        // pending rank, ends at "rank 3 is not pending, next pending rank is 2".
        var next = WeeklyRankMilestones.NextPending;
        return WeeklyRankMilestones.Pending.Contains(rank) switch
        {
            _ when rank > WeeklyRankMilestones.LastRank => (false, $"local rank is {rank}, popup only applies to 3/2/1"),
            _ when WeeklyRankMilestones.IsShown(rank) => (false, $"rank {rank} popup already showed this weekly"),
            _ when LeaderboardWeeklyRankPopupController.IsAnyVisible => (true, $"popup is already visible for pending rank {next}"),
            true when !GameStateManager.IsAtHome =>
                (false, "pending popup is waiting because game state is not MAIN_MENU"),
            true when !HomeTurn.IsOnMainPage => (false, "pending popup is waiting because homepage substate is not MainMenu"),
            true when turn.IsQueued => (true, $"rank {rank} popup is queued in main pipeline"),
            true => (false, $"rank {rank} should raise, but it is not queued right now"),
            false when next > 0 => (false, $"rank {rank} is not pending, next pending rank is {next}"),
            false => (false, $"rank {rank} is milestone eligible but not pending"),
        };
    }
}
