/*
 * Decides whether a slot can be used at all, and which boosters may work on it. IsBlocked is the
 * common test: it reads the slot's covers, and both the interaction checks and the booster rules
 * rest on it. The hammer has one further condition, for glass.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>What may be done to a slot.</summary>
partial class InGameElementBehaviorLookup
{
    static readonly InGameElementSlotBoosterBehavior defaultSlotBoosters = new(CanShuffle: true, CanUseFreeMove: true, CanUseHammer: true);

    static readonly InGameElementSlotBoosterBehavior blockedSlotBoosters = new(CanShuffle: false, CanUseFreeMove: false, CanUseHammer: false);

    /// <summary>False under frost, wood, ropes or a closed shutter.</summary>
    public static bool IsSlotInteractionAllowed(SlotBase? slot)
    {
        if (!slot.Exists())
            return false;

        // A slot with no system attached has no covers to test and is allowed, whereas the
        // overload for a slot system refuses null.
        return slot.GetAttachedSlotSystem() is not { } slotSystem || IsSlotInteractionAllowed(slotSystem);
    }

    /// <inheritdoc cref="IsSlotInteractionAllowed(SlotBase?)"/>
    public static bool IsSlotInteractionAllowed(SlotSystem? slotSystem) => slotSystem.Exists() && !IsBlocked(slotSystem);

    public static bool CanReceiveDeal(SlotSystem? slotSystem) => IsSlotInteractionAllowed(slotSystem);

    public static bool CanUseReverseOnSlot(SlotBase? slot) => IsSlotInteractionAllowed(slot);

    /// <summary>
    /// A missing system gets the permissive rules, so callers that need a real slot must test for
    /// it themselves, as CanShuffleSlot and CanUseFreeMoveOnSlot do.
    /// </summary>
    public static InGameElementSlotBoosterBehavior GetSlotBoosterBehavior(SlotSystem? slotSystem) =>
        slotSystem.Exists() && IsBlocked(slotSystem) ? blockedSlotBoosters : defaultSlotBoosters;

    public static bool CanShuffleSlot(SlotSystem? slotSystem) =>
        slotSystem.Exists() && GetSlotBoosterBehavior(slotSystem).CanShuffle;

    public static bool CanUseFreeMoveOnSlot(SlotBase? slot) =>
        slot.Exists() && GetSlotBoosterBehavior(slot.GetAttachedSlotSystem()).CanUseFreeMove;

    /// <summary>Under glass there must be a coin in front of the pane.</summary>
    public static bool CanUseHammerOnSlot(SlotBase? slot)
    {
        if (!slot.Exists())
            return false;

        var slotSystem = slot.GetAttachedSlotSystem();
        if (!GetSlotBoosterBehavior(slotSystem).CanUseHammer)
            return false;

        // With the glass feature off, or no pane on the slot, the count isn't asked. Otherwise 0
        // coins in front refuse the hammer and 1 is enough.
        return !InGameElementsActivation.IsGlassBlockerActive || slotSystem is null || !slotSystem.GetHasGlassBlocker()
            || slotSystem.GetGlassBlockerFrontVudoCount() > 0;
    }

    /// <summary>
    /// The &amp;&amp; terms bind first, so the activation switch governs just the shutter: with
    /// shutter slots off, a closed shutter doesn't block, while frost, wood and ropes still do. Any
    /// shutter state other than Open counts as closed.
    /// </summary>
    static bool IsBlocked(SlotSystem slotSystem) =>
        slotSystem.GetIsFrozen() || slotSystem.GetHasActiveWoodenSlot() || slotSystem.GetHasActiveRopeSlot()
        || InGameElementsActivation.IsShutterSlotActive && slotSystem.GetHasShutter() && slotSystem.GetShutterState() != ShutterState.Open;
}
