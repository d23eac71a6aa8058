/*
 * Turns the player's rank on the current weekly board into pending milestones and celebrates the
 * best of them in a home-page turn. Arrivals on the main page and board updates run
 * RefreshAndQueue, which starts afresh on a new week, adds the current rank and asks for a turn;
 * while a rank is pending, RetryWhilePending keeps asking. The turn runs ShowFromPipeline, which
 * settles a rank only after a popup was found for it. The handlers use the turn without a null
 * check, so Install has to assign it before events arrive.
 */
using Quenmarsh.Core.EventBasedSystem;
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Celebrates the player's first arrival at rank 3, 2 and 1 of a week, on the home page.</summary>
public sealed partial class LeaderboardWeeklyRankMilestoneController : Component
{
    const string PipelineActionId = "LeaderboardWeeklyRankMilestonePopup";

    /// <summary>How long a player who has tapped PLAY sees the popup before the level begins.</summary>
    const float ReadingSeconds = 1;

    /// <summary>
    /// Waits before successive tries; the last one repeats. The fifth try thus comes 5.3 s after
    /// the first wait began, and later ones follow every 2.5 s.
    /// </summary>
    static readonly float[] queueRetrySeconds = [0.1f, 0.35f, 0.85f, 1.5f, 2.5f];

    HomeTurn turn = null!;
    bool isRetrying;

    static LeaderboardManager Manager => LeaderboardManager.Instance!;
    static bool IsGateOpen => GlobalVariables.GameData?.Player is not null && MainPageFeatureGate.IsLeaderboardCollectionActive;
    /// <summary>
    /// A missing gate controller fails the pattern, so it counts as not eligible.
    /// </summary>
    static bool IsEligible => IsGateOpen && LeaderboardWeeklyGateController.Instance is { IsStagingSatisfied: true, IsWeeklyUnlocked: true };
    static bool HasPopupToShow => WeeklyRankMilestones.HasPending && IsEligible;

    /// <summary>0 if the last snapshot has no rank of the current week.</summary>
    static int CurrentRank => Manager.LastWeeklySnapshot is { LocalEntry: { } player } board && IsCurrentWeek(board) ? player.Rank : 0;

    public static void Install(Scene scene)
    {
        var controller = scene.Add<LeaderboardWeeklyRankMilestoneController>();
        controller.turn = HomeTurn.Install(
            scene, PipelineActionId, OfferPriorities.LeaderboardWeeklyRankPopupPriority, forced: true, IsReadyToShow, controller.ShowFromPipeline);
    }

    protected override void WhenActive()
    {
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, change => OnPageChanged(change.GameState == GameStates.MAIN_MENU));
        this.Listen<MainMenuSubStateChangedEParams>(
            MainPageEventTypes.MainPage_SubStateChanged, change => OnPageChanged(change.MainPageState == MainPageStates.MainMenu));
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, OnReturnedAfterCheckpoint);
        this.Listen(Manager.weeklyBoardUpdatedEvent, RefreshAndQueue);
    }

    /// <summary>
    /// A snapshot with an empty id is accepted as the current week's too; one with another week's
    /// id makes CurrentRank 0.
    /// </summary>
    static bool IsCurrentWeek(LeaderboardSnapshot board) => board.BoardId == "" || board.BoardId == Manager.CurrentWeeklyId;
    static bool IsReadyToShow() => HasPopupToShow && HomeTurn.IsOnMainPage && !LeaderboardWeeklyRankPopupController.IsAnyVisible;

    /// <summary>The new snapshot comes back through the board's event.</summary>
    static void RefreshWeeklyBoard()
    {
        if (!IsEligible)
            return;

        // The weekly id is read only after this call, and while it is empty no board is requested.
        Manager.InitWeeklyProgression(LeaderboardManager.GetCurrentPlayerLevel());
        if (Manager.CurrentWeeklyId != "")
            Manager.RefreshWeeklyBoard();
    }

    void OnPageChanged(bool isMainPage)
    {
        if (!isMainPage || !IsGateOpen)
            return;

        RefreshAndQueue();
        if (pendingCheckpointStage > 0)
            RestartOutcomeLog();
    }

    void OnLevelUp(LevelUpEParams levelUp)
    {
        // The stage is kept until the player is back on the main page, where a value above 0
        // starts the outcome log.
        if (levelUp.IsRealCheckPoint && IsGateOpen)
            pendingCheckpointStage = levelUp.CheckPointRealStage;
    }

    void OnReturnedAfterCheckpoint()
    {
        if (!IsGateOpen)
            return;

        // Without a stage from a level-up, the player's current level stands in for it.
        if (pendingCheckpointStage < 1)
            pendingCheckpointStage = LeaderboardManager.GetCurrentPlayerLevel();

        RefreshWeeklyBoard();
        RestartOutcomeLog();
    }

    void RefreshAndQueue()
    {
        if (!IsEligible)
        {
            // Only the queued turn is withdrawn. The pending ranks stay in the save and can be
            // queued once the player is eligible again.
            turn.Cancel();
            return;
        }

        if (Manager.LastWeeklySnapshot is null || Manager.CurrentWeeklyId == "")
            return;

        // TrackWeek has just cleared the pending ranks, so a turn queued for last week's must go
        // as well. This has to precede Enqueue, or the new rank would be wiped with the old ones.
        if (WeeklyRankMilestones.TrackWeek(Manager.CurrentWeeklyId))
            turn.Cancel();

        // Rank 2 makes 2 and 3 pending unless they were shown; 0 or a rank below 3rd place adds
        // nothing.
        WeeklyRankMilestones.Enqueue(CurrentRank);
        TryQueue();
        // The flag keeps board updates and page changes from starting a second loop beside the
        // running one.
        if (HasPopupToShow && !isRetrying)
            StartSequence(RetryWhilePending());
    }

    void TryQueue()
    {
        if (!turn.IsQueued && IsReadyToShow())
            turn.RequestForThisVisit();
    }

    IEnumerator<Wait> RetryWhilePending()
    {
        isRetrying = true;
        try
        {
            // Ends when nothing is pending or eligibility is lost. A pass while the turn is
            // already queued changes nothing, as TryQueue checks for that.
            for (var attempt = 0; HasPopupToShow; attempt++)
            {
                yield return Wait.Unscaled(queueRetrySeconds[Math.Min(attempt, queueRetrySeconds.Length - 1)]);
                TryQueue();
            }
        }
        finally
        {
            // Runs at the normal end, on an exception and when the iterator is disposed. A flag
            // left set would stop later calls from starting a loop.
            isRetrying = false;
        }
    }

    /// <summary>The popup plays over the page while the pipeline goes on, so the turn ends at once, except for a player on the way to a level.</summary>
    IEnumerator<Wait> ShowFromPipeline()
    {
        RefreshWeeklyBoard();
        // The lowest number is the best rank: with 2 and 3 pending this is 2, and with none it is
        // 0, which ends the turn below.
        var rank = WeeklyRankMilestones.NextPending;
        if (rank < 1 || !LeaderboardWeeklyRankPopupController.TryShowAnyAvailable(rank))
            yield break;

        MainPageFooterLeaderboardNotificationController.RaiseSessionWeeklyRankMilestoneNotification();
        // Settles the worse ranks too: after 2 is shown, 3 no longer waits, while a later arrival
        // at 1 can still be celebrated.
        WeeklyRankMilestones.MarkShown(rank);
        if (HomeTurn.IsOnWayToLevel)
            yield return ReadingSeconds;
    }
}
