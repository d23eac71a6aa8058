namespace Quenmarsh.Collection;

/// <summary>Every reward and bonus-chest price of the running season.</summary>
public sealed class CollectionRemoteRewardData
{
    public CollectionSeasonBundle seasonBundle = new();

    /// <summary>One per set, in album order.</summary>
    public List<CollectionSetBundle> setBundles = [];

    public CollectionChestBundle smallChestBundle = new();
    public CollectionChestBundle mediumChestBundle = new();
    public CollectionChestBundle largeChestBundle = new();
}

/// <summary>The grand prize of the season and of its repeat.</summary>
public sealed class CollectionSeasonBundle
{
    public List<CollectionReward> defaultRewards = [];
    public List<CollectionReward> loopRewards = [];
}

public sealed class CollectionSetBundle
{
    public CollectionReward defaultReward = new();
    public CollectionReward loopReward = new();
}

public sealed class CollectionChestBundle
{
    /// <summary>In stars.</summary>
    public int cost;

    public List<CollectionReward> rewards = [];
}
