using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Leaderboard;

/// <summary>What a range of final ranks pays; both bounds are included.</summary>
public sealed record RankRewardConfig
{
    public int MinRank;
    public int MaxRank;
    public List<LeaderboardReward> Rewards = [];

    /// <summary>The rewards that can be granted.</summary>
    public List<ItemReward> ToItems() =>
    [
        .. Rewards.Select(static reward => new ItemReward(RewardKinds.PayableItemOf(reward.RewardType), reward.Amount))
            .Where(static item => item is { Amount: > 0, Item: not ItemName.none }),
    ];

    public int GoldAmount() => ToItems().Where(static item => item.Item == ItemName.money).Sum(static item => item.Amount);
}

public sealed class LeaderboardReward
{
    public RewardType RewardType;
    public string RewardId = "";

    /// <summary>Seconds for <see cref="RewardType.HeartTime"/>, otherwise a count.</summary>
    public int Amount;
}

/// <summary>What a rank of the weekly contest can pay.</summary>
public enum RewardType { Currency, ShuffleBooster, HammerBooster, FreeMoveBooster, HeartTime }
