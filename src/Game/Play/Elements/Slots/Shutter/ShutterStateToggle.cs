/*
 * Flips the shutters of the table that a move was made on. It finds the table through the slots of
 * the move, then turns the shutter of each slot and of its shuttered coins to the opposite state.
 * Slots and coins have separate feature switches, and a slot is saved only if something on it has
 * flipped.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Flips every shutter on a table, of slots and of coins, after a valid move.</summary>
public static class ShutterStateToggle
{
    public static void ToggleAfterValidMove(SlotBase source, SlotBase target)
    {
        // Either slot can lead to the table; the target is asked only if the source has no table
        // above it.
        if ((source.Object.GetInParents<SlotController>() ?? target.Object.GetInParents<SlotController>()) is not { } table)
            return;

        foreach (var slot in table.SlotSystems)
        {
            var hasSlotFlipped = ToggleSlot(slot);
            // ToggleCoins must stay on the left: after a flipped slot, || would skip it and the
            // coins would keep their state.
            if (ToggleCoins(slot) || hasSlotFlipped)
                slot.CurrentActiveSlot?.OnSlotSave();
        }
    }

    static ShutterState GetOppositeState(ShutterState state) => state == ShutterState.Open ? ShutterState.Closed : ShutterState.Open;

    static bool ToggleSlot(SlotSystem slot)
    {
        if (!InGameElementsActivation.IsShutterSlotActive || !slot.GetHasShutter())
            return false;

        slot.SetShutter(true, GetOppositeState(slot.GetShutterState()), animate: true);
        return true;
    }

    static bool ToggleCoins(SlotSystem slot)
    {
        if (!InGameElementsActivation.IsShutterVudoGroupActive || slot.CurrentActiveSlot is not VudoSlot holder)
            return false;

        var coins = holder.GetAllSpesificCoins(VudoUsageType.ShutteredVudo);
        coins.ForEach(static coin => coin.SetShutterState(GetOppositeState(coin.shutterState), animate: true));
        return coins.Count > 0;
    }
}
