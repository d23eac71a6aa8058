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

    public static CollectionRemoteRewardData BuildRemoteReward() => BuiltInSetups.Read<CollectionRemoteRewardData>("collection/rewards");
}
