using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>One kind of card pack. Its guarantees apply to the first card.</summary>
public sealed class CollectionPackData
{
    /// <summary>The most cards that the opening screen can lay out.</summary>
    public const int MaxCards = 9;

    public ItemName itemName;
    public int cardCount;
    public bool hasStarGuarantee;
    public int minGuaranteedStarCount;

    /// <summary>A card that the player doesn't own, preferring gold.</summary>
    public bool hasMissingCardGuarantee;

    /// <summary>The pack given on entering a season.</summary>
    public static CollectionPackData Welcome => Of(ItemName.pack_welcome);

    public static int LargestCardCount => Runtime.Current.Part<Cache>().Table.packs.Max(static pack => pack.cardCount);

    /// <param name="pack">One of the six pack items.</param>
    public static CollectionPackData Of(ItemName pack) => Runtime.Current.Part<Cache>().Table.packs.First(known => known.itemName == pack);

    sealed class Table
    {
        public List<CollectionPackData> packs = [];

        public IEnumerable<string> FindFaults() =>
            from item in CollectionPackRewardHelper.PackSet
            where packs.FindAll(pack => pack?.itemName == item) is not [{ cardCount: >= 1 and <= MaxCards }]
            select $"packs: {item} must appear once, with 1 to {MaxCards} cards";
    }

    sealed class Cache
    {
        public Table Table { get; } = DataFolder.Assets.Read<Table>("collection/packs", static table => table.FindFaults());
    }
}
