using static Quenmarsh.Vellacor.Endless.DailyBonusRewardType;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The daily bonus rewards in claim order: first the hourly one, then the linked bonuses.</summary>
public sealed class DailyBonusRewardsRemoteData
{
    public List<DailyRewardBonus> rewards = [];

    public static DailyBonusRewardsRemoteData CreateDefault() => new() { rewards = CreateDefaultRewards() };

    public static List<DailyRewardBonus> CreateDefaultRewards() => [new(Coins, 20), new(Coins, 40), new(Coins, 80), new(Hearts, 900), new(Coins, 120)];
}

/// <summary>One reward: gold, or seconds of endless hearts.</summary>
public sealed class DailyRewardBonus(DailyBonusRewardType rewardType, int amount)
{
    public DailyBonusRewardType rewardType = rewardType;
    public int amount = amount;

    public DailyRewardBonus() : this(Coins, 1) { }

    public int Amount => amount;

    public ItemReward ToReward() => new(RewardKinds.PayableItemOf(rewardType), amount);
}
