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
        .. Rewards.Select(static reward => new ItemReward(ConvertRewardTypeToItemName(reward.RewardType), reward.Amount))
            .Where(static item => item is { Amount: > 0, Item: not ItemName.none }),
    ];

    public int GoldAmount() => ToItems().Where(static item => item.Item == ItemName.money).Sum(static item => item.Amount);

    static ItemName ConvertRewardTypeToItemName(RewardType type) => type switch
    {
        RewardType.Currency => ItemName.money,
        RewardType.ShuffleBooster => ItemName.shuffle,
        RewardType.HammerBooster => ItemName.hammer,
        RewardType.FreeMoveBooster => ItemName.free_move,
        RewardType.HeartTime => ItemName.heart_with_second,
        _ => ItemName.none,
    };
}

public sealed class LeaderboardReward
{
    public RewardType RewardType;
    public string RewardId = "";

    /// <summary>Seconds for <see cref="RewardType.HeartTime"/>, otherwise a count.</summary>
    public int Amount;
}

public enum RewardType { Currency, ShuffleBooster, HammerBooster, FreeMoveBooster, HeartTime }
