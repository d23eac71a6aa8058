/*
 * Fills a setup's rewards from the built-in ones in two ways: Load replaces them all, while
 * Complete changes the served object in place and keeps what it already has. Both get their values
 * from BuildRemoteReward and leave a null setup alone.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Gives a collection setup the built-in rewards.</summary>
public static class LoadCollectionRewardData
{
    [return: NotNullIfNotNull(nameof(setup))]
    public static CollectionSetup? Load(CollectionSetup? setup)
    {
        setup?.remoteRewardData = BuildRemoteReward();
        return setup;
    }

    /// <summary>Gives a served setup the built-in rewards where it has none.</summary>
    public static void Complete(CollectionSetup? setup)
    {
        if (setup is null)
            return;

        var (served, builtIn) = (setup.remoteRewardData ??= new(), BuildRemoteReward());
        served.seasonBundle ??= new();
        if (served.seasonBundle.defaultRewards is null or [])
            served.seasonBundle.defaultRewards = builtIn.seasonBundle.defaultRewards;
        if (served.seasonBundle.loopRewards is null or [])
            served.seasonBundle.loopRewards = builtIn.seasonBundle.loopRewards;
        // Sets are taken all or nothing: a served list with even one entry stays as it is.
        if (served.setBundles is null or [])
            served.setBundles = builtIn.setBundles;

        served.smallChestBundle = WithRewards(served.smallChestBundle, builtIn.smallChestBundle);
        served.mediumChestBundle = WithRewards(served.mediumChestBundle, builtIn.mediumChestBundle);
        served.largeChestBundle = WithRewards(served.largeChestBundle, builtIn.largeChestBundle);

        // A chest with rewards stays as it is, cost included. Without rewards it takes the
        // built-in ones but keeps a price above 0: a served cost of 50 stays 50, while 0 or a
        // missing chest gives the built-in cost.
        static CollectionChestBundle WithRewards(CollectionChestBundle? served, CollectionChestBundle builtIn) =>
            served is { rewards.Count: > 0 } ? served : new() { cost = served is { cost: > 0 } ? served.cost : builtIn.cost, rewards = builtIn.rewards };
    }

    public static CollectionRemoteRewardData BuildRemoteReward() => BuiltInSetups.Read<CollectionRemoteRewardData>("collection/rewards");
}
