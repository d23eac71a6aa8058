using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>Turns a product's items into gifts. It goes by the item name and doesn't check the item type yet.</summary>
[StandIn("rolling offer")]
public static class RollingOfferMProductGiftConverter
{
    /// <summary>Items that are no gift are left out.</summary>
    public static List<GiftInfos> ToGiftInfos(IEnumerable<MProduct?>? items) =>
    [
        .. from item in (items ?? []).OfType<MProduct>()
           from type in Enum.GetValues<GiftBoxManager.GiftTypes>()
           where type.ToItemName() == item.ItemName
           select new GiftInfos(type, item.Amount),
    ];
}
