namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>What each rank wins.</summary>
public sealed class HatRushRewardsSO
{
    /// <summary>From rank 1 on.</summary>
    public List<HatRushRewardData> RewardDatasScaledEconomy = [];

    /// <summary>Null for a rank that wins nothing.</summary>
    public HatRushRewardData? GetRewardData(int rank) =>
        RewardDatasScaledEconomy.ElementAtOrDefault(rank - 1) is { Rewards.Count: > 0 } row ? row : null;

    public IEnumerable<string> FindErrors()
    {
        if (RewardDatasScaledEconomy is not { Count: <= HatRushController.RacerCount })
            yield return $"RewardDatasScaledEconomy must be a list of at most {HatRushController.RacerCount} ranks";

        foreach (var (index, row) in (RewardDatasScaledEconomy ?? []).Index())
        {
            if (row?.Rewards?.TrueForAll(IsPayable) != true)
                yield return $"RewardDatasScaledEconomy[{index}] may only hold gold, boosters, hearts and packs, with amounts above 0";
        }
    }

    static bool IsPayable(HatRushRewardDataSingle? reward) => reward is { Amount: > 0 } && reward.ToReward() is { IsPack: true } or { Product: not null };
}

/// <summary>The rewards of one rank.</summary>
public sealed class HatRushRewardData
{
    public List<HatRushRewardDataSingle> Rewards = [];

    /// <summary>Without the packs while the collection can't take them.</summary>
    public List<ItemReward> ToVisibleRewards() => [.. Rewards.Select(static reward => reward.ToReward()).Where(static reward => reward.IsVisible)];
}

public sealed class HatRushRewardDataSingle
{
    public GiftBoxManager.GiftTypes GiftType;

    /// <summary>Seconds for endless hearts, otherwise a count.</summary>
    public int Amount;

    public ItemReward ToReward() => new(RewardKinds.ItemOf(GiftType), Amount);
}
