using System.Globalization;
using Quenmarsh.Collection;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the claims of all features have in common. A list from a damaged save may be missing.</summary>
static class ClaimRules
{
    /// <summary>The point in time exists, or is 0 for "none".</summary>
    public static bool IsTime(long ticks) => ticks >= 0 && ticks <= DateTime.MaxValue.Ticks;

    public static bool NoneNegative(List<int>? numbers) => numbers is not null && numbers.TrueForAll(number => number >= 0);

    public static bool AllPacks(List<ItemName>? items) => items is not null && items.TrueForAll(CollectionPackRewardHelper.IsPack);

    /// <summary>What tells one card pack of a claim from all others.</summary>
    public static string PackDeliveryId(string deliveryId, int pack) =>
        string.Create(CultureInfo.InvariantCulture, $"{deliveryId}:pack:{pack}");

    /// <summary>A season or a card set can pay this.</summary>
    public static bool IsPayable(ItemName item) =>
        CollectionPackRewardHelper.IsMoney(item) || CollectionPackRewardHelper.IsEconomy(item) || CollectionPackRewardHelper.IsPack(item);
}
