namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which coins may enter which slots, and what a merge does to the slots beside it.</summary>
partial class InGameElementBehaviorLookup
{
    /// <summary>A shuttered coin never enters a slot with a shutter, not even an open one.</summary>
    public static bool CanEnterShutteredSlot(SlotSystem? destination, VudoUsageType incomingType) =>
        incomingType != VudoUsageType.ShutteredVudo
        || !InGameElementsActivation.IsShutterVudoGroupActive
        || !InGameElementsActivation.IsShutterSlotActive
        || destination is null
        || !destination.GetHasShutter();

    public static bool CanEnterColoredSlot(SlotBase? destination, int incomingVudoIndex, VudoUsageType incomingType) =>
        destination.Exists() && CanEnterColoredSlot(destination.GetAttachedSlotSystem(), incomingVudoIndex, incomingType);

    /// <summary>A coloured slot takes rainbow coins and coins of its own value.</summary>
    public static bool CanEnterColoredSlot(SlotSystem? destination, int incomingVudoIndex, VudoUsageType incomingType)
    {
        if (!InGameElementsActivation.IsColoredSlotActive || destination is null || incomingType == VudoUsageType.Rainbow
            || !destination.GetHasColoredSlot())
        {
            return true;
        }

        return incomingVudoIndex >= 0 && incomingVudoIndex == destination.GetColoredSlotCurrentVudoIndex();
    }

    public static bool CanUseFreeMoveBetweenSlots(SlotBase? source, SlotBase? destination, int incomingVudoIndex, VudoUsageType incomingType) =>
        CanUseFreeMoveOnSlot(source) && CanUseFreeMoveOnSlot(destination)
        && CanEnterColoredSlot(destination, incomingVudoIndex, incomingType);

    public static bool CanShuffleVudoIntoSlot(SlotSystem? slotSystem, int incomingVudoIndex, VudoUsageType incomingType) =>
        CanShuffleSlot(slotSystem) && CanEnterShutteredSlot(slotSystem, incomingType)
        && CanEnterColoredSlot(slotSystem, incomingVudoIndex, incomingType);

    /// <summary>Only slots that follow the coins in play change their colour, each at its own trigger.</summary>
    public static bool CanUpdateColoredSlotColor(SlotSystem? slotSystem, ColoredSlotColorUpdateTrigger trigger) =>
        InGameElementsActivation.IsColoredSlotActive && slotSystem is not null && slotSystem.GetHasColoredSlot()
        && slotSystem.GetColoredSlotColorSource() == ColoredSlotColorSource.ActiveVudoGroup
        && slotSystem.GetColoredSlotUpdateTrigger() == trigger;

    /// <summary>A merge in a neighbouring slot cuts one rope; a coloured rope asks for its own value.</summary>
    public static bool CanReduceRopeSlotCount(SlotSystem? slotSystem, MergeEventParameters? merge, IReadOnlyList<SlotSystem>? slotSystems)
    {
        if (slotSystem is null || merge is null || slotSystems is null || !slotSystem.GetHasActiveRopeSlot())
            return false;

        if (slotSystem.GetRopeSlotType() != RopeSlotType.Normal && merge.VudoIndex != slotSystem.GetRopeSlotRequiredVudoIndex())
            return false;

        var own = slotSystem.CurrentActiveSlot?.SlotIndex ?? -1;
        return own >= 0 && own < slotSystems.Count && slotSystems[own] == slotSystem
            && AreNeighbours(slotSystems, own, merge.SlotIndex);
    }

    /// <summary>Column and row of a slot.</summary>
    public static bool TryGetGridPosition(IReadOnlyList<SlotSystem> slotSystems, int slotIndex, out (int X, int Y) position)
    {
        position = default;
        if (slotIndex < 0 || slotIndex >= slotSystems.Count || slotSystems[slotIndex]?.CurrentActiveSlot is not { } slot)
            return false;

        var (y, x) = slot.GetGridIndex();
        position = (x, y);
        return true;
    }

    /// <summary>Side by side or one behind the other; diagonals don't count.</summary>
    public static bool AreNeighbours(IReadOnlyList<SlotSystem> slotSystems, int one, int other) =>
        TryGetGridPosition(slotSystems, one, out var a) && TryGetGridPosition(slotSystems, other, out var b)
        && Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y) == 1;
}
