namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The popup that announces a new weekly rank. It is in no scene yet.</summary>
[StandIn("leaderboards")]
public sealed class LeaderboardWeeklyRankPopupController : Component
{
    /// <summary>The footer calls this when the tab changes. There is no hiding animation yet, so hiding is always immediate.</summary>
    public static void HideAllVisible(bool immediate)
    {
        foreach (var popup in Scenes.All<LeaderboardWeeklyRankPopupController>(hidden: false))
            popup.Object.SetActive(false);
    }
}
