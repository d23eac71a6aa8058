namespace Quenmarsh.Collection;

/// <summary>When the card collection opens, and what its sets, chests and grand prize pay.</summary>
public sealed class CollectionSetup
{
    public bool isCollectionActive = true;
    public int collectionUnlockLevel = 32;
}
