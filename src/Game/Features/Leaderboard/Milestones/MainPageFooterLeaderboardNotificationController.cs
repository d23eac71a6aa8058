using Quenmarsh.Core.EventBasedSystem;
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Lights the badge of the ranks tab while a weekly reward waits, or after a rank-up until the page is opened.</summary>
public sealed class MainPageFooterLeaderboardNotificationController : Component
{
    static bool hasSessionMilestone;

    public static void RaiseSessionWeeklyRankMilestoneNotification() => SetMilestone(true);
    public static void ClearSessionWeeklyRankMilestoneNotification() => SetMilestone(false);

    public static bool ShouldShowBadge() =>
        MainPageFeatureGate.IsStateAvailable(MainPageStates.Leaderboard)
        && MainPageController.Instance?.MainPageState != MainPageStates.Leaderboard
        && LeaderboardWeeklyGateController.Instance is { IsWeeklyUnlocked: true }
        && (hasSessionMilestone || LeaderboardManager.Instance!.HasPendingWeeklyReward);

    public static void RefreshNotification() =>
        TheCreated<MainPageFooterUIController>()?.ItemOf(MainPageStates.Leaderboard).RefreshNotificationState();

    protected override void WhenActive()
    {
        this.Listen(LeaderboardManager.Instance!.weeklyStateChangedEvent, RefreshNotification);
        this.Listen<MainMenuSubStateChangedEParams>(MainPageEventTypes.MainPage_SubStateChanged, static change =>
        {
            if (change.MainPageState == MainPageStates.Leaderboard)
                ClearSessionWeeklyRankMilestoneNotification();
        });
    }

    static void SetMilestone(bool value)
    {
        hasSessionMilestone = value;
        RefreshNotification();
    }
}
