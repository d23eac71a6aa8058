/*
 * Keeps the state of the slot's elements in one SlotVirtual record and reads it back for the rest
 * of the game. Some getters return a stored field as it is, while others ask a method of the
 * record, which applies its own rules. Frost, wood and ropes have a further getter that also needs
 * the element to be switched on in InGameElementsActivation. So an element can be present in the
 * record and still have no effect in play.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The elements that sit on the slot itself: shutter, frost, glass, colour, wood and ropes.</summary>
partial class SlotSystem
{
    /// <summary>Kept as they are saved, so that the record's own rules put right what is set here.</summary>
    readonly SlotVirtual elements = new();

    public bool GetHasShutter() => elements.HasShutter;
    public ShutterState GetShutterState() => elements.shutterState;

    public bool GetHasFrozenSlot() => elements.HasFrozenSlot;
    /// <summary>
    /// Stricter than GetHasFrozenSlot: with frost switched off this is false, whatever the record
    /// holds. Use it to ask whether the frost counts now, and the other to ask whether the slot was
    /// given any.
    /// </summary>
    public bool GetIsFrozen() => InGameElementsActivation.IsFrozenSlotActive && elements.GetIsFrozen();
    public int GetFrozenSlotInitialMergeCount() => elements.FrozenSlotInitialMergeCount;
    public int GetFrozenSlotRemainingMergeCount() => elements.FrozenSlotRemainingMergeCount;

    /// <summary>
    /// The record works this out by a method, unlike the plain flags for shutter and frost.
    /// </summary>
    public bool GetHasGlassBlocker() => elements.GetHasGlassBlocker();
    public string GetGlassBlockerId() => elements.GlassBlockerId;
    public int GetGlassBlockerLinkedSlotIndex() => elements.GlassBlockerLinkedSlotIndex;
    /// <summary>
    /// The stored number. GetGlassBlockerFrontVudoCount subtracts the result of the record's method
    /// of the same name instead: with 5 coins and 3 blocked it gives 2, with 2 coins and 3 blocked
    /// it gives 0. A kind without places counts as 0 coins, so the result is never negative.
    /// </summary>
    public int GetGlassBlockerBlockedVudoCount() => elements.GlassBlockerBlockedVudoCount;
    public int GetGlassBlockerVisualSectionCount() => elements.GetGlassBlockerVisualSectionCount();

    /// <summary>The coins in front of the glass, which the player can still move.</summary>
    public int GetGlassBlockerFrontVudoCount() =>
        Math.Max(0, ((CurrentActiveSlot as IPointsInSlot)?.GetFullSlotPlacePointsCount() ?? 0) - elements.GetGlassBlockerBlockedVudoCount());

    public bool GetHasColoredSlot() => elements.HasColoredSlot;
    public ColoredSlotColorSource GetColoredSlotColorSource() => elements.ColoredSlotColorSource;
    /// <summary>
    /// The index as it was set for the slot; GetColoredSlotCurrentVudoIndex asks the record which
    /// one applies now.
    /// </summary>
    public int GetColoredSlotSpecificVudoIndex() => elements.ColoredSlotSpecificVudoIndex;
    public ColoredSlotColorUpdateTrigger GetColoredSlotUpdateTrigger() => elements.ColoredSlotUpdateTrigger;
    public int GetColoredSlotCurrentVudoIndex() => elements.GetColoredSlotCurrentVudoIndex();

    public bool GetHasWoodenSlot() => elements.HasWoodenSlot;
    /// <summary>
    /// Needs both the global switch and the record's agreement, while GetHasWoodenSlot reads only
    /// the flag.
    /// </summary>
    public bool GetHasActiveWoodenSlot() => InGameElementsActivation.IsWoodenSlotActive && elements.GetHasActiveWoodenSlot();
    public int GetWoodenSlotInitialDurability() => elements.WoodenSlotInitialDurability;
    public int GetWoodenSlotRemainingDurability() => elements.WoodenSlotRemainingDurability;

    public bool GetHasRopeSlot() => elements.HasRopeSlot;
    /// <summary>
    /// Follows the same pattern as wood: the switch is tested first, and with it off the record
    /// isn't asked.
    /// </summary>
    public bool GetHasActiveRopeSlot() => InGameElementsActivation.IsRopeSlotActive && elements.GetHasActiveRopeSlot();
    public RopeSlotType GetRopeSlotType() => elements.GetRopeSlotType();
    public RopeSlotColorSource GetRopeSlotColorSource() => elements.RopeSlotColorSource;
    public int GetRopeSlotSpecificVudoIndex() => elements.RopeSlotSpecificVudoIndex;
    /// <summary>
    /// Comes from the record's method, so it can differ from the stored specific index above.
    /// </summary>
    public int GetRopeSlotRequiredVudoIndex() => elements.GetRopeSlotRequiredVudoIndex();
    public int GetRopeSlotStartingCount() => elements.RopeSlotStartingCount;
    public int GetRopeSlotRemainingCount() => elements.RopeSlotRemainingCount;

    public void SetShutter(bool hasShutter, ShutterState state, bool animate) => throw new NotImplementedException();

    public void SetFrozenSlot(bool hasFrozenSlot, int initialMergeCount, int remainingMergeCount) => throw new NotImplementedException();

    /// <param name="visualSectionCount">Negative: one section per blocked coin.</param>
    public void SetGlassBlocker(string? blockerId, int linkedSlotIndex, int blockedVudoCount, int visualSectionCount, bool playRemoval) =>
        throw new NotImplementedException();

    public void SetColoredSlot(
        bool hasColoredSlot,
        ColoredSlotColorSource colorSource,
        int specificVudoIndex,
        ColoredSlotColorUpdateTrigger updateTrigger,
        int currentVudoIndex) => throw new NotImplementedException();

    public void SetWoodenSlot(bool hasWoodenSlot, int initialDurability, int remainingDurability) => throw new NotImplementedException();

    public void SetRopeSlot(
        bool hasRopeSlot,
        RopeSlotColorSource colorSource,
        int specificVudoIndex,
        int requiredVudoIndex,
        int startingCount,
        int remainingCount) => throw new NotImplementedException();
}
