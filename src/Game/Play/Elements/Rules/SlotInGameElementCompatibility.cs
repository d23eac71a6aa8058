namespace Quenmarsh.Vellacor.Endless;

/// <summary>The elements that sit on a slot itself.</summary>
public enum SlotInGameElementType : byte { Shutter, Frozen, GlassBlocker, Colored, Wooden, Rope }

/// <summary>Keeps slot elements one to a slot.</summary>
public static class SlotInGameElementCompatibility
{
    /// <summary>True if the saved slot carries another element or planks.</summary>
    public static bool HasConflict(SlotVirtual? slot, SlotInGameElementType requested)
    {
        if (slot is null || HasLegacyWood(slot.SlotWoodList))
            return true;

        return HasDifferentElement(slot.HasShutter, SlotInGameElementType.Shutter, requested)
            || HasDifferentElement(slot.HasFrozenSlot, SlotInGameElementType.Frozen, requested)
            || HasDifferentElement(slot.GetHasGlassBlocker(), SlotInGameElementType.GlassBlocker, requested)
            || HasDifferentElement(slot.HasColoredSlot, SlotInGameElementType.Colored, requested)
            || HasDifferentElement(slot.HasWoodenSlot, SlotInGameElementType.Wooden, requested)
            || HasDifferentElement(slot.HasRopeSlot, SlotInGameElementType.Rope, requested);
    }

    /// <summary>The live slot carries no element, whether or not its kind is switched on.</summary>
    public static bool IsFreeOfSlotElements(SlotSystem? slotSystem) =>
        slotSystem is not null
        && !HasLegacyWood(slotSystem.SlotOpened.SlotWoodList)
        && !slotSystem.GetHasShutter()
        && !slotSystem.GetHasFrozenSlot()
        && !slotSystem.GetHasGlassBlocker()
        && !slotSystem.GetHasColoredSlot()
        && !slotSystem.GetHasWoodenSlot()
        && !slotSystem.GetHasRopeSlot();

    public static bool HasDifferentElement(bool hasElement, SlotInGameElementType existing, SlotInGameElementType requested) =>
        hasElement && existing != requested;

    /// <summary>Pieces of the older wooden cover, which isn't the wooden slot.</summary>
    public static bool HasLegacyWood(IReadOnlyCollection<SlotWoodData>? pieces) => pieces is { Count: > 0 };
}
