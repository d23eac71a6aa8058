using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Knows what each card pack holds. It isn't installed yet, so packs show a plain amount.</summary>
[StandIn("card collection")]
public sealed class CollectionDropManager : Component
{
    public static CollectionDropManager? Instance => The<CollectionDropManager>();

    public CollectionPackData? GetPackDataWithItemName(ItemName itemName) => null;
}

[StandIn("card collection")]
public sealed class CollectionPackData
{
    public int cardCount;
    public bool hasMissingCardGuarantee;
}
