using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Tells which rewards are card packs, and which go to the player's stocks.</summary>
[StandIn("card collection")]
public static class CollectionPackRewardHelper
{
    /// <summary>Packs are shown only once the collection is unlocked.</summary>
    public static bool IsPackVisible => The<IPackReceiver>()?.IsPackVisible == true;

    public static bool IsPack(ItemName item) => item is >= ItemName.pack_brown and <= ItemName.pack_welcome;

    /// <summary>The item is a booster or a heart that a card set can pay.</summary>
    public static bool IsEconomy(ItemName item) => item is
        ItemName.rent or ItemName.undo or ItemName.free_move or ItemName.shuffle or ItemName.reverse or ItemName.hammer
        or ItemName.heart or ItemName.heart_with_second;

    public static bool IsMoney(ItemName item) => item is ItemName.money;
}
