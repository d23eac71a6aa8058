/*
 * Turns the state of a slot into short texts of the form kind:counter, first for the slot itself,
 * then for the special coin bundles on it. Of joins them in a fixed order, so equal states give
 * equal strings, while KindsOn cuts the same texts down to their kinds.
 */
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Describes a slot's elements and their counters, for comparing boards.</summary>
static class ElementText
{
    public static string Of(SlotSystem slot) => string.Join(' ', OnSlot(slot).Concat(OnCoins(slot)));

    /// <summary>
    /// Relies on a colon in each text; without one, IndexOf gives -1 and the range throws. A kind
    /// comes up once per bundle, so two bundles of one type give it twice.
    /// </summary>
    public static IEnumerable<string> KindsOn(SlotSystem slot) => OnSlot(slot).Concat(OnCoins(slot)).Select(static text => text[..text.IndexOf(':')]);

    static IEnumerable<string> OnSlot(SlotSystem slot)
    {
        if (slot.GetHasShutter())
            yield return $"shutter:{slot.GetShutterState()}";

        if (slot.GetIsFrozen())
            yield return $"frost:{slot.GetFrozenSlotRemainingMergeCount()}";

        if (slot.GetHasGlassBlocker())
            yield return $"glass:{slot.GetGlassBlockerBlockedVudoCount()}:{slot.GetGlassBlockerLinkedSlotIndex()}";

        if (slot.GetHasColoredSlot())
            yield return $"color:{slot.GetColoredSlotCurrentVudoIndex()}";

        if (slot.GetHasActiveWoodenSlot())
            yield return $"wood:{slot.GetWoodenSlotRemainingDurability()}";

        if (slot.GetHasActiveRopeSlot())
            yield return $"rope:{slot.GetRopeSlotRemainingCount()}:{slot.GetRopeSlotRequiredVudoIndex()}";
    }

    static IEnumerable<string> OnCoins(SlotSystem slot) =>
        from bundle in (slot.CurrentActiveSlot as SlotOpened)?.GetAllVudoBundleInfos() ?? []
        where bundle.vudoUsageType != VudoUsageType.InGameVudo
        select $"{bundle.vudoUsageType}:{bundle.count}:{bundle.shutterState}:{bundle.iceVudoMoveCount}:{bundle.bombVudoMoveCount}";
}
