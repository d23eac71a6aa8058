using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.RollingOffer;

/// <summary>Turns a step's rewards into economy records and back.</summary>
public static class RollingOfferEconomyProductMapper
{
    /// <summary>The name under which the rolling offer reports what it grants.</summary>
    public const string PurchaseName = "RollingOffer";

    public static (ItemType Type, ItemName Name) ItemOf(GiftTypes gift) => gift switch
    {
        GiftTypes.GOLD => (ItemType.currency, ItemName.money),
        GiftTypes.FREE_MOVE => (ItemType.booster, ItemName.free_move),
        GiftTypes.RENT => (ItemType.booster, ItemName.rent),
        GiftTypes.UNDO => (ItemType.booster, ItemName.undo),
        GiftTypes.REVERSE => (ItemType.booster, ItemName.reverse),
        GiftTypes.SKIP_IT => (ItemType.skipit, ItemName.skipit),
        GiftTypes.HEART => (ItemType.heart, ItemName.heart),
        GiftTypes.SHUFFLE => (ItemType.booster, ItemName.shuffle),
        GiftTypes.HEART_WITH_SECONDS => (ItemType.heart, ItemName.heart_with_second),
        GiftTypes.HAMMER => (ItemType.booster, ItemName.hammer),
        GiftTypes.PACK_BROWN => (ItemType.collection_pack, ItemName.pack_brown),
        GiftTypes.PACK_GREEN => (ItemType.collection_pack, ItemName.pack_green),
        GiftTypes.PACK_BLUE => (ItemType.collection_pack, ItemName.pack_blue),
        GiftTypes.PACK_PURPLE => (ItemType.collection_pack, ItemName.pack_purple),
        GiftTypes.PACK_LEGEND => (ItemType.collection_pack, ItemName.pack_legend),
        _ => (default, ItemName.none),
    };

    public static List<MProduct> ToEconomyProducts(IEnumerable<RollingOfferReward> rewards) =>
    [
        .. from reward in rewards
           let item = ItemOf(reward.GiftType)
           where reward.Amount > 0 && item.Name != ItemName.none
           select new MProduct(item.Type, item.Name, reward.Amount),
    ];

    /// <summary>The rewards that a product's items stand for. Items that are no gift are left out.</summary>
    public static List<RollingOfferReward> ToRollingOfferRewards(IEnumerable<MProduct?>? items) =>
    [
        .. from item in (items ?? []).OfType<MProduct>()
           from gift in Enum.GetValues<GiftTypes>()
           where IsSame(item, ItemOf(gift))
           select new RollingOfferReward(gift, item.Amount),
    ];

    /// <summary>Copies of the records whose amount is above 0.</summary>
    public static List<MProduct> CopyValidProducts(IEnumerable<MProduct?>? products) =>
        [.. (products ?? []).Where(static product => product is { Amount: > 0 }).Select(static product => product! with { })];

    /// <summary>Skipped ads are also recorded as a soft item.</summary>
    static bool IsSame(MProduct item, (ItemType Type, ItemName Name) gift) =>
        item.ItemName == gift.Name && (item.ItemType == gift.Type || item is { ItemType: ItemType.soft, ItemName: ItemName.skipit });
}
