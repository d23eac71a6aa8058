using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Pays a finished week exactly once and starts the next.</summary>
public sealed class WeeklyRewardClaim : Component
{
    const string PurchaseName = "leaderboard";

    EventPayout payout = null!;

    /// <summary>Closed by the last payment. The disk may have refused it, so that it is closed again.</summary>
    string? closedWeek;

    public static WeeklyRewardClaim? Instance => The<WeeklyRewardClaim>();

    /// <summary>The prize is being paid, but the week isn't closed yet.</summary>
    public bool IsUnfinished => payout.HasUnfinishedClaim;

    public static void Install(Scene scene)
    {
        var weekly = scene.Add<WeeklyRewardClaim>();
        weekly.payout = EventPayout.Install(scene, "Leaderboard", weekly.MarkPaid, static claim => Report(claim.ToRewards()));
    }

    /// <summary>Returns false if that week doesn't wait for its claim, or can't be paid now.</summary>
    public bool TryClaim(WeeklyResult result)
    {
        var weeklyId = result.Board.BoardId;
        if (LeaderboardManager.Instance is not { HasPendingWeeklyReward: true } manager || manager.CurrentWeeklyId != weeklyId
            || !payout.TryPay(weeklyId, Math.Max(0, result.Rank), result.Config?.ToItems() ?? []))
            return false;

        Report(result.Config?.ToItems() ?? []);
        return true;
    }

    bool MarkPaid(EventClaim claim)
    {
        var manager = LeaderboardManager.Instance!;
        if (manager.HasPendingWeeklyReward && manager.CurrentWeeklyId == claim.RunId)
            closedWeek = claim.RunId;

        manager.ClaimWeeklyReward(claim.RunId);
        return closedWeek == claim.RunId;
    }

    static void Report(List<ItemReward> rewards)
    {
        if (rewards.Where(static reward => reward.Item == ItemName.money).Sum(static reward => reward.Amount) is > 0 and var gold)
            EventManager.Instance?.SendMoneyEvent(PurchaseName, ProcessType.Earned, gold);
    }
}
