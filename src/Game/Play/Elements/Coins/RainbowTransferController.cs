/*
 * Settles rainbow coins where a moved group meets the stack beneath it. If the lowest moved coin
 * is a rainbow, the moved coins take the value of the coin below; otherwise rainbows directly
 * under the landed group take that group's value. Both ways end in Convert, which changes the
 * coins through the slot and raises the events.
 */
using ElementEvents = Quenmarsh.Vellacor.Endless.GameEventManagerInGameElements.EventTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Turns rainbow coins into ordinary ones after a move: they take the value of the coins that they touch.</summary>
public static class RainbowTransferController
{
    /// <param name="movedCoins">The coins that have landed on the target.</param>
    public static void CheckRainbowCoins(IEnumerable<VudoBase> movedCoins, VudoSlot target)
    {
        var all = target.GetAllAttachedCoins();
        // Intersect keeps the order of the slot's list, so moved[0] is the lowest moved coin
        // whatever order the caller used.
        var moved = all.Intersect(movedCoins).ToList();
        // When the lowest moved coin is also the slot's lowest, there is nothing beneath it to
        // match.
        if (moved.Count == 0 || moved[0] == all[0])
            return;

        if (IsRainbow(moved[0]))
            ConvertMovedCoins(moved, all[all.IndexOf(moved[0]) - 1], target);
        else if (all.Exists(IsRainbow) && target.GetLastOrderVudoBundle() is [var lowest, ..])
            ConvertCoinsBelow(lowest, all, target);
    }

    public static bool CanConvertMovedRainbowCoins(VudoUsageType type) =>
        type is VudoUsageType.InGameVudo or VudoUsageType.BombedVudo
        || InGameElementBehaviorLookup.TryGet(type, out var behavior) && behavior.Movement.ConvertsMovedRainbowCoins;

    static bool IsRainbow(VudoBase coin) => coin.vudoUsageType == VudoUsageType.Rainbow;

    static void ConvertMovedCoins(List<VudoBase> moved, VudoBase below, VudoSlot target)
    {
        if (InGameElementBehaviorLookup.IsVudoInPlayableArea(below) && CanConvertMovedRainbowCoins(below.vudoUsageType))
            Convert(moved, below.vudoIndex, target);
    }

    static void ConvertCoinsBelow(VudoBase lowest, List<VudoBase> all, VudoSlot target)
    {
        // Walks down from the group and stops at the first coin that isn't a playable rainbow. For
        // 5, R, R, 7, 7 with the lower 7 as lowest, it takes both R and leaves the 5.
        var below = all.Take(all.IndexOf(lowest)).Reverse().TakeWhile(static coin => IsRainbow(coin) && InGameElementBehaviorLookup.IsVudoInPlayableArea(coin));
        Convert([.. below], lowest.vudoIndex, target);
    }

    static void Convert(List<VudoBase> coins, int vudoIndex, VudoSlot target)
    {
        if (coins is [{ MemberOfSlotPlacePoint: { } place }, ..])
        {
            Particles.PlayOnce(place, ElementEffects.RainbowBurst).Order = BoardOrder.OverCoins;
            target.ConvertToOrdinary(coins, vudoIndex, VudoSpawnReason.RevertByRainbowVudo);
        }

        ElementEvents.RainbowCoinsConverted.Raise();
        AudioEnum.RainbowVudoSwitch.Raise();
        ControlAndCheckManager.RecountElements();
    }
}
