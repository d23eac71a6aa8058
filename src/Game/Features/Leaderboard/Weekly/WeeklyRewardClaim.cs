using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Pays a finished week exactly once and starts the next.</summary>
public sealed class WeeklyRewardClaim : Component
{
    const string PurchaseName = "leaderboard";

    EventPayout payout = null!;

    public static WeeklyRewardClaim? Instance => The<WeeklyRewardClaim>();

    /// <summary>The prize is being paid, but the week isn't closed yet.</summary>
    public bool IsUnfinished => payout.HasUnfinishedClaim;

    public static void Install(Scene scene) => scene.Add<WeeklyRewardClaim>().payout =
        EventPayout.Install(scene, "Leaderboard", static claim => LeaderboardManager.Instance!.ClaimWeeklyReward(claim.RunId));

    /// <summary>Returns false if that week doesn't wait for its claim, or can't be paid now.</summary>
    public bool TryClaim(WeeklyResult result)
    {
        var weeklyId = result.Board.BoardId;
        if (LeaderboardManager.Instance is not { HasPendingWeeklyReward: true } manager || manager.CurrentWeeklyId != weeklyId
            || !payout.TryPay(weeklyId, Math.Max(0, result.Rank), result.Config?.ToItems() ?? []))
            return false;

        if (result.Config?.GoldAmount() is > 0 and var gold)
            EventManager.Instance?.SendMoneyEvent(PurchaseName, ProcessType.Earned, gold);

        return true;
    }
}
