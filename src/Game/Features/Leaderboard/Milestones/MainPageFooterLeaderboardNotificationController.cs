using LiveOpCalendar;
using Quenmarsh.Core.EventBasedSystem;
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>
/// Lights the badge of the ranks tab while a weekly reward waits, or after a rank-up until the page is opened. The result of a week also opens the
/// tab once, as no further week can be won before it is closed.
/// </summary>
public sealed class MainPageFooterLeaderboardNotificationController : Component
{
    /// <summary>How long after its end a week without a prize waits for a quiet visit home.</summary>
    const int MostDaysToWait = 1;

    static bool hasSessionMilestone;

    /// <summary>The finished week whose result the player has seen since the program's start.</summary>
    static string? seenWeeklyId;

    HomeTurn resultTurn = null!;

    static LeaderboardManager Manager => LeaderboardManager.Instance!;

    static bool IsResultUnseen => EventOffers.IsOn(LiveOpKey.WeeklyContest) && MainPageFeatureGate.IsStateAvailable(MainPageStates.Leaderboard)
        && Manager.HasPendingWeeklyReward && Manager.CurrentWeeklyId != seenWeeklyId;

    static bool HasPrize => Manager.GetRewardConfigForRank(Manager.LastWeeklySnapshot?.LocalEntry?.Rank ?? 0) is not null;

    public static void Install(Scene scene)
    {
        var controller = scene.Add<MainPageFooterLeaderboardNotificationController>();
        controller.resultTurn = HomeTurn.Install(
            scene, "LeaderboardWeeklyResult", OfferPriorities.LiveOpsCompletePriority, forced: true, static () => IsResultUnseen, OpenTab);
        controller.resultTurn.RequestsOnArrival = true;

        // The levels won meanwhile count for the week that runs, but are lost if that ends before the player has closed the last one.
        controller.resultTurn.CanWait = static () => !HasPrize && LeaderboardClock.Now < Manager.WeeklyEndLocal.AddDays(MostDaysToWait);
    }

    public static void RaiseSessionWeeklyRankMilestoneNotification() => SetMilestone(true);
    public static void ClearSessionWeeklyRankMilestoneNotification() => SetMilestone(false);

    public static bool ShouldShowBadge() =>
        MainPageFeatureGate.IsStateAvailable(MainPageStates.Leaderboard)
        && MainPageController.Instance?.MainPageState != MainPageStates.Leaderboard
        && LeaderboardWeeklyGateController.Instance is { IsWeeklyUnlocked: true }
        && (hasSessionMilestone || Manager.HasPendingWeeklyReward);

    public static void RefreshNotification() =>
        TheCreated<MainPageFooterUIController>()?.ItemOf(MainPageStates.Leaderboard).RefreshNotificationState();

    protected override void WhenActive()
    {
        this.Listen(Manager.weeklyStateChangedEvent, RefreshNotification);
        this.Listen(Manager.weeklyBoardUpdatedEvent, () =>
        {
            if (HomeTurn.IsOnMainPage && IsResultUnseen)
                resultTurn.RequestForThisVisit();
        });
        this.Listen<MainMenuSubStateChangedEParams>(MainPageEventTypes.MainPage_SubStateChanged, static change =>
        {
            if (change.MainPageState != MainPageStates.Leaderboard)
                return;

            ClearSessionWeeklyRankMilestoneNotification();
            if (Manager.HasPendingWeeklyReward)
                seenWeeklyId = Manager.CurrentWeeklyId;
        });
    }

    /// <summary>The page there shows the result, and pays the prize.</summary>
    static IEnumerator<Wait> OpenTab()
    {
        MainPageFooterUIController.Instance?.ForceOpenLeaderboardButton();
        yield break;
    }

    static void SetMilestone(bool value)
    {
        hasSessionMilestone = value;
        RefreshNotification();
    }
}
