/*
 * Pairs a gift type with a count and turns the pair into an item reward, leaving types without an
 * item of their own to the collection's pack lookup.
 */
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Calendar.GiftBoxController;

/// <summary>One gift in a box of the challenge calendar.</summary>
public sealed class GiftData
{
    public GiftTypes GiftType;
    public int GiftCount;

    public GiftData() { }

    public GiftData(GiftTypes giftType, int giftCount)
    {
        GiftType = giftType;
        GiftCount = giftCount;
    }

    public ItemReward ToReward() => new(ItemOf(GiftType), GiftCount);

    /// <summary>
    /// GOLD becomes the item called money. A type with no arm here goes to PackOf.
    /// </summary>
    static ItemName ItemOf(GiftTypes type) => type switch
    {
        GiftTypes.UNDO => ItemName.undo,
        GiftTypes.FREE_MOVE => ItemName.free_move,
        GiftTypes.REVERSE => ItemName.reverse,
        GiftTypes.GOLD => ItemName.money,
        GiftTypes.HAMMER => ItemName.hammer,
        GiftTypes.SHUFFLE => ItemName.shuffle,
        _ => CollectionPackRewardHelper.PackOf(type),
    };
}
