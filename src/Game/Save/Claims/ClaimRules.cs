using System.Globalization;
using Quenmarsh.Collection;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Validation rules shared by all claims. Lists may be null in a damaged save.</summary>
static class ClaimRules
{
    /// <summary>True for a valid tick count; 0 means "none".</summary>
    public static bool IsTime(long ticks) => ticks >= 0 && ticks <= DateTime.MaxValue.Ticks;

    public static bool NoneNegative(List<int>? numbers) => numbers is not null && numbers.TrueForAll(number => number >= 0);

    public static bool AllPacks(List<ItemName>? items) => items is not null && items.TrueForAll(CollectionPackRewardHelper.IsPack);

    /// <summary>The unique delivery id of one card pack of a claim.</summary>
    public static string PackDeliveryId(string deliveryId, int pack) =>
        string.Create(CultureInfo.InvariantCulture, $"{deliveryId}:pack:{pack}");

    /// <summary>Gold, boosters, hearts and card packs.</summary>
    public static bool IsPayable(ItemName item) => new ItemReward(item, 0).Category is not null;
}
