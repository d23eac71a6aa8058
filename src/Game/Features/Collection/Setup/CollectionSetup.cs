namespace Quenmarsh.Collection;

/// <summary>When the card collection opens, and what its sets, chests and grand prize pay.</summary>
public sealed class CollectionSetup
{
    public const int DefaultUnlockLevel = 32;

    public bool isCollectionActive;
    public int collectionUnlockLevel;
    public CollectionRemoteRewardData remoteRewardData = new();

    public CollectionSetup() { }

    public CollectionSetup(bool isActive, int unlockLevel) => (isCollectionActive, collectionUnlockLevel) = (isActive, unlockLevel);
}
