/*
 * Looks for at least one move worth making on the board by pairing each slot's top bundle with the
 * other slots. CanMove checks that the source may be played and its bundle lifted, Takes applies
 * the target's room, entry, value and kind rules, and IsUseful then drops moves that would merely
 * split a bundle. Nothing is moved or reported.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Checks whether any top bundle has a useful move.</summary>
public static class PossibleMoves
{
    /// <summary>Kinds that can be stacked on each other.</summary>
    static readonly VudoUsageType[] stackableKinds =
        [VudoUsageType.InGameVudo, VudoUsageType.StickedVudo, VudoUsageType.IcedVudo, VudoUsageType.Rainbow, VudoUsageType.ShutteredVudo];

    public static bool Exist(IReadOnlyList<SlotContents> slots) => slots.Any(source => CanMove(source, slots));

    /// <summary>
    /// An empty slot has no Top and so is never a source. Takes runs first; IsUseful reads the
    /// target's Top only when there are two bundles or more.
    /// </summary>
    static bool CanMove(SlotContents source, IReadOnlyList<SlotContents> slots) =>
        InGameElementBehaviorLookup.IsSlotInteractionAllowed(source.Slot) && source.Top is { } moved && CanBeLifted(moved)
        && slots.Any(target => target != source && Takes(target, moved) && IsUseful(target, moved));

    /// <summary>On a slot with one bundle only, every coin helps. Elsewhere the whole bundle must find room.</summary>
    static bool IsUseful(SlotContents target, PlacedCoinsOnSlot moved) =>
        target.Bundles.Count < 2 || target.Room >= moved.count || HasShutter(moved) || HasShutter(target.Top!);

    static bool CanBeLifted(PlacedCoinsOnSlot bundle) =>
        bundle.vudoUsageType is not (VudoUsageType.HiddenVudo or VudoUsageType.IcedVudo) && !IsShut(bundle);

    static bool Takes(SlotContents target, PlacedCoinsOnSlot moved)
    {
        // A tied or bombed group needs room for all of it: 4 such coins are refused by 3 free
        // places, while 4 ordinary ones need just 1 here.
        var staysTogether = moved.vudoUsageType is VudoUsageType.StickedVudo or VudoUsageType.BombedVudo;
        if (target.Room < (staysTogether ? moved.count : 1)
            || !InGameElementBehaviorLookup.IsSlotInteractionAllowed(target.Slot)
            || !InGameElementBehaviorLookup.CanEnterColoredSlot(target.Slot, moved.vudoIndex, moved.vudoUsageType)
            || !InGameElementBehaviorLookup.CanEnterShutteredSlot(target.Slot, moved.vudoUsageType))
        {
            return false;
        }

        return target.Top is not { } top || !IsShut(top) && HaveFittingValues(moved, top) && HaveFittingKinds(moved, top);
    }

    static bool HaveFittingValues(PlacedCoinsOnSlot moved, PlacedCoinsOnSlot top) =>
        moved.vudoIndex == top.vudoIndex || moved.vudoUsageType == VudoUsageType.Rainbow || top.vudoUsageType == VudoUsageType.Rainbow;

    static bool HaveFittingKinds(PlacedCoinsOnSlot moved, PlacedCoinsOnSlot top)
    {
        var withBombs = HasShutter(moved) || HasShutter(top);
        // A bombed bundle joins the mix only if one of the two is shuttered. Otherwise it goes on
        // bombed coins alone, and no ordinary coin goes on it.
        return Mixes(moved) ? Mixes(top) : moved.vudoUsageType == top.vudoUsageType;

        bool Mixes(PlacedCoinsOnSlot bundle) =>
            stackableKinds.Contains(bundle.vudoUsageType) || withBombs && bundle.vudoUsageType == VudoUsageType.BombedVudo;
    }

    static bool HasShutter(PlacedCoinsOnSlot bundle) => bundle.vudoUsageType == VudoUsageType.ShutteredVudo;

    /// <summary>
    /// A closed shutter blocks nothing while its group is inactive.
    /// </summary>
    static bool IsShut(PlacedCoinsOnSlot bundle) =>
        HasShutter(bundle) && bundle.shutterState == ShutterState.Closed && InGameElementsActivation.IsShutterVudoGroupActive;
}
