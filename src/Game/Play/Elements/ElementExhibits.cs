/*
 * Defines the prepared game scenes that show special coins and slot elements. FillBoard opens and
 * empties the slots, deals fixed bundles and then sets the slot elements; the endings, hammer and
 * rope hint scenes build on it. The remaining scenes come from the element enum, one tutorial
 * each. Plain and Group describe the bundles, and the slot numbers in the other methods depend on
 * the layout in FillBoard.
 */
using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The element tutorials, and a board that carries every element.</summary>
public sealed class ElementExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("elements", new PreparedSave(18) { InLevel = true }, FillBoard),
        Exhibit.InGame("element-endings", new PreparedSave(18) { InLevel = true }, EndSlotElements),
        Exhibit.InGame("hammer-on-elements", new PreparedSave(18) { InLevel = true }, () =>
        {
            // The board must be filled first, so that the hammer starts with the elements in
            // place.
            FillBoard();
            BoosterButtonBase.Of(BoosterTypes.HAMMER)?.OnRewardedCompleted();
        }),
        Exhibit.InGame("rope-hint", new PreparedSave(18) { InLevel = true }, ShowRopeHint),
        .. Enum.GetValues<Element>().Where(static element => element != Element.None).Select(static element => Exhibit.InGame(
            $"tutorial-{element}", new PreparedSave(10) { InLevel = true }, () => ElementTutorials.GetPanel(element)?.ShowOffer())),
    ];

    public static void FillBoard()
    {
        // A coin's index is one less than the value in its name, so Five is 4.
        const int Five = 4, Six = 5, Eight = 7, Nine = 8;
        var slots = TableManager.CurrentSlots!.SlotSystems;
        foreach (var slot in slots)
        {
            // Opening comes first, because the clearing and the later calls go through SlotOpened.
            slot.ChangeSlotType(SlotType.SlotOpened, playOpenSequence: false, calledFromLoad: true);
            slot.SlotOpened.DestroyAllAttachedCoins();
        }

        slots[12].SlotOpened.Planks.CreateWoodSlots([new() { WoodPlacesCount = 3, DamageCount = 2 }]);
        Add(0, Group(VudoUsageType.HiddenVudo, Five, 4), Plain(Nine, 2));
        Add(1, Plain(Six, 2), Group(VudoUsageType.IcedVudo, Eight, 3));
        Add(2, Group(VudoUsageType.IcedVudo, Five, 2), Plain(Six, 2), Group(VudoUsageType.StickedVudo, Eight, 3));
        Add(3, Group(VudoUsageType.ShutteredVudo, Six, 3), Group(VudoUsageType.KeyVudo, Five, 1), Group(VudoUsageType.Rainbow, 0, 2));
        Add(4, Group(VudoUsageType.LockedVudo, Five, 3), Group(VudoUsageType.BombedVudo, Nine, 3));
        // The middle bundle uses the slot number as its coin index and varies its size: slot 7
        // gets three coins of index 7, slot 8 gets two of index 8.
        foreach (var slot in (int[])[5, 6, 7, 8, 9, 10, 11, 12, 13])
            Add(slot, Plain(Six, 2), Plain(slot, 2 + slot % 2), Plain(Nine, 1));

        Add(14, Group(VudoUsageType.ShutteredVudo, Six, 2), Plain(Five, 2), Group(VudoUsageType.ShutteredVudo, Nine, 3, ShutterState.Closed));
        slots[5].SetShutter(true, ShutterState.Closed, animate: false);
        slots[6].SetFrozenSlot(true, 4, 2);
        slots[7].SetColoredSlot(true, ColoredSlotColorSource.ActiveVudoGroup, 0, ColoredSlotColorUpdateTrigger.EveryMerge, 3);
        slots[8].SetWoodenSlot(true, 3, 2);
        slots[9].SetRopeSlot(true, RopeSlotColorSource.ActiveVudoGroup, 0, Eight, 2, 2);
        // Slots 10 and 11 share the id "pane" and name each other, so they must be changed as a
        // pair.
        slots[10].SetGlassBlocker("pane", 11, 4, -1, playRemoval: false);
        slots[11].SetGlassBlocker("pane", 10, 2, -1, playRemoval: false);
        slots[13].SetShutter(true, ShutterState.Open, animate: false);

        // Bundles are spawned in argument order, so the order in each call above sets the order in
        // the stack.
        void Add(int slot, params PlacedCoinsOnSlot[] bundles)
        {
            foreach (var bundle in bundles)
                SpawnManager.Instance!.SpawnBundle(slots[slot], bundle, VudoSpawnReason.ByCreatingLevel);
        }
    }

    /// <summary>Takes the last step to each slot element's end after half a second.</summary>
    static void EndSlotElements()
    {
        const int Eight = 7;
        FillBoard();
        var slots = TableManager.CurrentSlots!.SlotSystems;
        // Repeats FillBoard's settings for slots 6, 8 and 9 with a last argument of 1 instead of
        // 2, so that one more step ends each.
        slots[6].SetFrozenSlot(true, 4, 1);
        slots[8].SetWoodenSlot(true, 3, 1);
        slots[9].SetRopeSlot(true, RopeSlotColorSource.ActiveVudoGroup, 0, Eight, 2, 1);
        Tweens.Later(slots[0], 0.5f, () =>
        {
            // The events are raised by hand, so listeners react as if coins had merged in slots 13
            // and 14, though none have.
            foreach (var merged in (int[])[13, 14])
                EventTypes.MERGE.Raise(new MergeEventParameters(Eight, 1, merged, IsUITargetReached: false, HasNewVudoTransition: false));

            // The glass is removed by direct calls, one for each half of the pane, and not by the
            // merge events.
            slots[10].ClearGlassBlocker(playRemoval: true);
            slots[11].ClearGlassBlocker(playRemoval: true);
        });
    }

    static void ShowRopeHint()
    {
        // FillBoard puts the rope on slot 9, the slot that the hint then checks.
        FillBoard();
        SlotCoverHint.ShowIfCovered(TableManager.CurrentSlots!.SlotSystems[9]);
    }

    static PlacedCoinsOnSlot Plain(int vudoIndex, int count) => new() { vudoIndex = vudoIndex, count = count };

    /// <summary>
    /// The group id comes from the coin index, so the key in slot 3 and the locked group in slot 4,
    /// both Five, share "group 4" and belong together. The ice counter starts at the count out of
    /// 3: three iced coins start whole, two start already cracked.
    /// </summary>
    static PlacedCoinsOnSlot Group(VudoUsageType type, int vudoIndex, int count, ShutterState shutter = ShutterState.Open) => new()
    {
        vudoUsageType = type,
        vudoIndex = vudoIndex,
        count = count,
        guiid = $"group {vudoIndex}",
        shutterState = shutter,
        bombVudoMoveCount = 5,
        iceVudoMoveCount = count,
        iceVudoInitialMoveCount = 3,
    };
}
