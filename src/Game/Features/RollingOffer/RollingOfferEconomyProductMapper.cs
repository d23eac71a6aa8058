using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.RollingOffer;

/// <summary>Turns a step's rewards into economy records and back.</summary>
public static class RollingOfferEconomyProductMapper
{
    /// <summary>The name under which the rolling offer reports what it grants.</summary>
    public const string PurchaseName = "RollingOffer";

    public static (ItemType Type, ItemName Name) ItemOf(GiftTypes gift)
    {
        var item = RewardKinds.ItemOf(gift);
        return (item == ItemName.skipit ? ItemType.skipit : new ItemReward(item, 0).Category ?? default, item);
    }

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
