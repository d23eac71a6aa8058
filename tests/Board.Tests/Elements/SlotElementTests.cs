/*
 * Checks the elements that cover a whole slot or part of it: wood, ropes, ice, shutters, glass
 * panes and planks. Most tests build a small table from coin strings, put an element on by hand,
 * then merge or move and compare the live slots with the saved records. Others start from a
 * prepared stage and let the game place the element itself. Time has to be advanced after an
 * action before its result is read, and a restart shows whether the state reached the save.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Elements;

public sealed class SlotElementTests
{
    /// <summary>
    /// Ten equal coins are a full slot ready to merge; merging them leaves "2 2".
    /// </summary>
    const string Ten1 = "1 1 1 1 1 1 1 1 1 1";

    /// <summary>
    /// Looked up on each use, so code after a restart reads the current slots and not a list kept
    /// from before.
    /// </summary>
    static List<SlotSystem> Slots => PlayedLevel.Slots.SlotSystems;

    static List<SlotVirtual> Saved => GlobalVariables.CurrentLevelData.Slots;

    /// <summary>
    /// Slot 1 merges, so its neighbours 0 and 2 are hit, while the wood on slot 3 stays at 2
    /// through both merges. The frozen slot 4 is just as far from being a neighbour but still
    /// counts down from 2 to 1 to 0.
    /// </summary>
    [Fact]
    public void A_merge_thaws_anywhere_but_hits_wood_and_ropes_only_next_to_it()
    {
        using var level = new PlayedLevel("2", Ten1, "2", "2", "2");
        Slots[0].SetWoodenSlot(true, 2, 2);
        Slots[2].SetRopeSlot(true, RopeSlotColorSource.None, 0, -1, 2, 2);
        Slots[3].SetWoodenSlot(true, 2, 2);
        Slots[4].SetFrozenSlot(true, 2, 2);
        PlayedLevel.Slots.FetchSaveableSlotsList();

        Merge(level);
        Assert.Equal((1, 1, 2, 1), Remaining());

        level.Fill(1, Ten1);
        Merge(level);
        Assert.Equal((0, 0, 2, 0), Remaining());
        // The second merge used up the wood on 0, the rope on 2 and the ice on 4, which leaves
        // slot 3 as the one that refuses interaction.
        Assert.Equal([true, true, true, false, true], Slots.Take(5).Select(InGameElementBehaviorLookup.IsSlotInteractionAllowed));

        static (int, int, int, int) Remaining() => (
            Saved[0].WoodenSlotRemainingDurability, Saved[2].RopeSlotRemainingCount,
            Saved[3].WoodenSlotRemainingDurability, Saved[4].FrozenSlotRemainingMergeCount);
    }

    [Fact]
    public void A_coloured_rope_keeps_its_coin_and_its_colour_until_it_is_gone()
    {
        using var level = new PlayedLevel("1", "2");
        Slots[1].SetRopeSlot(true, RopeSlotColorSource.SpecificVudoGroup, 0, 0, 1, 1);
        var coin = Slots[1].Object.AllInChildren<WorldPicture>().Single(static picture => picture.Object.Name == "Required coin");
        // Taken before the rope goes, because the check below must notice a picture that changes
        // while it disappears.
        var shown = coin.Art;

        // The event is raised directly, so no real merge is needed. The rope has a count of 1, so
        // this one event ends it at once, while its coin stays visible for up to half a second
        // more.
        EventTypes.MERGE.Raise(new MergeEventParameters(0, 1, 0, IsUITargetReached: false, HasNewVudoTransition: false));
        Assert.Equal((false, true, shown), (Slots[1].GetHasActiveRopeSlot(), coin.Object.IsActive, coin.Art));
        level.Advance(0.5f);
        Assert.False(coin.Object.IsActive);
    }

    [Fact]
    public void A_shutter_flips_with_every_valid_move_and_not_with_a_refused_one()
    {
        using var level = new PlayedLevel("1", "", "2", "1");
        Slots[3].SetShutter(true, ShutterState.Open, animate: false);
        // A 1 cannot go onto a 2, so this move is refused and the shutter must stay open. The two
        // accepted moves below close it and open it again.
        level.Move(0, 2);
        level.Advance(1);
        Assert.Equal(ShutterState.Open, Slots[3].GetShutterState());

        level.Move(0, 1);
        level.Advance(1);
        // Compares the saved state with the visible one, since the shutter could be recorded as
        // closed while still drawn open.
        Assert.Equal((ShutterState.Closed, false), (Saved[3].shutterState, Slots[3].IsShutterFullyOpen));

        level.Move(1, 0);
        level.Advance(1);
        Assert.Equal((ShutterState.Open, true), (Saved[3].shutterState, Slots[3].IsShutterFullyOpen));
    }

    [Fact]
    public void Glass_breaks_when_both_fronts_are_empty_and_then_reveals_hidden_coins()
    {
        using var level = new PlayedLevel("?2 ?2 1", "2 1", "1", "", "");
        // The two calls name each other's index as partner. Slot 0 has 3 coins with 2 behind the
        // glass and slot 1 has 2 with 1 behind, so each has one coin in front.
        Slots[0].SetGlassBlocker("pane", 1, 2, -1, playRemoval: false);
        Slots[1].SetGlassBlocker("pane", 0, 1, -1, playRemoval: false);
        level.Move(0, 2);
        level.Advance(1);
        // Slot 0 has lost its front coin, but slot 1 still has one. The pane therefore holds, and
        // the hidden coins behind it stay covered even though nothing lies on them.
        Assert.Equal((true, "?2 ?2 | 2 1 | 1 1 |  | "), (Slots[0].GetHasGlassBlocker(), level.CoinsWithSigns));

        level.Move(1, 2);
        level.Advance(1.5f);
        Assert.DoesNotContain(Saved, static slot => slot.GetHasGlassBlocker());
        Assert.True(GamePlayUIController.Instance!.DealButton.IsInteractable);
        // Doubles as the check of the reveal: the two formerly hidden 2s can now be moved onto the
        // 2 in slot 1, giving three.
        level.Move(0, 1);
        level.Advance(1);
        Assert.Equal(" | 2 2 2 | 1 1 1 |  | ", level.CoinsWithSigns);
    }

    [Fact]
    public void A_deal_lays_one_pane_over_neighbours_and_it_survives_a_restart_of_the_program()
    {
        using var level = new PlayedLevel(new PreparedSave(53).Serve("DDAVersion", 0), "", "", "", "", "");
        level.DealAnewUntil("29 29", static () => Slots.Exists(static slot => slot.GetHasGlassBlocker()));
        level.Restart();

        var pane = Slots.FindAll(static slot => slot.GetHasGlassBlocker());
        // Single on the rest of the list demands exactly two slots under the pane, and the index
        // check demands that they are adjacent.
        Assert.Equal(pane[0].SlotOpened.SlotIndex + 1, Assert.Single(pane[1..]).SlotOpened.SlotIndex);
        Assert.All(pane, static slot => Assert.Equal(2, slot.GetGlassBlockerBlockedVudoCount()));
        Assert.True(pane.Sum(static slot => slot.GetGlassBlockerFrontVudoCount()) > 0);
    }

    [Fact]
    public void A_pane_without_coins_in_front_gives_up_one()
    {
        using var level = new PlayedLevel("1 1 1", "2 2 2 2 2");
        // With 5 blocked on both sides, slot 0 with 3 coins and slot 1 with 5 have nothing in
        // front. Lowering both counts to 4 frees one coin in slot 1 (5 - 4), while the drawn pane
        // keeps its 5 sections.
        Slots[0].SetGlassBlocker("pane", 1, 5, -1, playRemoval: false);
        Slots[1].SetGlassBlocker("pane", 0, 5, -1, playRemoval: false);
        GlassBlockerDealPlacement.EnsurePlayableFronts(Slots);
        Assert.All(Slots[..2], static slot => Assert.Equal((4, 5), (slot.GetGlassBlockerBlockedVudoCount(), slot.GetGlassBlockerVisualSectionCount())));
    }

    [Fact]
    public void A_merge_hits_the_nearest_plank_and_a_broken_plank_returns_its_places()
    {
        using var level = new PlayedLevel(Ten1, "", "", "");
        // Planks take places away from a slot of 10: here 3 + 2 leaves 5, and on slot 3 a plank of
        // 4 leaves 6. They are laid before the coins are filled in.
        level[1].Planks.CreateWoodSlots([new() { WoodPlacesCount = 3, DamageCount = 2 }, new() { WoodPlacesCount = 2, DamageCount = 1 }]);
        level[3].Planks.CreateWoodSlots([new() { WoodPlacesCount = 4, DamageCount = 1 }]);
        level.Fill(1, "2 2");
        level.Fill(3, "1");
        Assert.Equal(5, level[1].slots.Count);

        Merge(level);
        level.Restart();
        // Slot 1 grows from 5 to 7, so the merge broke the second plank, with 2 places and 1
        // damage, and left the one with 3 places. Slot 3 is not next to the merging slot 0 and
        // stays at 6.
        Assert.Equal((7, 6), (level[1].slots.Count, level[3].slots.Count));
        Assert.Equal("2 2 | 2 2 |  | 1", level.Coins);
    }

    [Theory]
    [InlineData(28, SlotInGameElementType.Frozen)]
    [InlineData(69, SlotInGameElementType.Wooden)]
    [InlineData(45, SlotInGameElementType.Colored)]
    [InlineData(47, SlotInGameElementType.Shutter)]
    [InlineData(49, SlotInGameElementType.Rope)]
    public void A_new_level_gets_its_slot_element_in_all_records_and_keeps_it_through_a_restart(int stage, SlotInGameElementType element)
    {
        using var level = new PlayedLevel(new PreparedSave(stage) { InLevel = true });
        InGameElementStage.StartCurrentLevel();
        var values = GlobalVariables.CurrentLevelData;
        var index = Assert.Single(Slots, static slot => !SlotInGameElementCompatibility.IsFreeOfSlotElements(slot)).SlotOpened.SlotIndex;
        // The element has to be in the current record and in both initial ones, or a restart of
        // the level could lose it. The single type without a conflict is the one the record
        // already carries.
        foreach (var record in (SlotVirtual[])[values.Slots[index], values.SlotInitialDatas[index], values.SlotInitialDatasForCheckpoint[index]])
            Assert.Equal([element], Enum.GetValues<SlotInGameElementType>().Where(type => !SlotInGameElementCompatibility.HasConflict(record, type)));

        var before = Json.Write(Saved[index]);
        level.Restart();
        Assert.Equal(before, Json.Write(Saved[index]));
    }

    [Fact]
    public void Completing_a_level_places_the_next_ones_element_and_a_level_restart_restores_it()
    {
        using var level = new PlayedLevel(new PreparedSave(27), "17 17 17 17 17 17 17 17 17 17", "*15 *15", "", "", "");
        // Waits for the new stage and also for the tutorial panel, since the tap below needs its
        // button.
        level.MergeUntil(static () => GetSetPlayerDataValues.GetCheckPointRealStage() == 28
            && UIShowController.Instance!.GetCurrentShowingUI() is FrozenSlot_Tutorial);
        level.Tap("GOT IT");
        var frozen = Assert.Single(Slots, static slot => slot.GetIsFrozen());
        var index = frozen.SlotOpened.SlotIndex;
        // Both counters are moved away from their starting values by hand. Otherwise the restart
        // could do nothing and still pass with 2 and 1.
        frozen.UpdateFrozenSlotAfterMerge();
        level[1].DecreaseCounter();

        RestartController.Instance!.RestartButtonClicked();
        level.Advance(4);
        Assert.Equal(2, Slots[index].GetFrozenSlotRemainingMergeCount());
        Assert.Equal(1, Assert.Single(level[1].GetIcedVudoMeshList()).MergeCounter);
    }

    [Fact]
    public void A_thawed_slot_does_not_freeze_again_when_the_program_restarts()
    {
        using var level = new PlayedLevel(new PreparedSave(28) { InLevel = true });
        var frozen = Assert.Single(Slots, static slot => slot.GetIsFrozen());
        while (frozen.GetIsFrozen())
            frozen.UpdateFrozenSlotAfterMerge();

        // The stage is one that brings a frozen slot, so a restart must load the thawed state and
        // not place the element again.
        level.Restart();
        Assert.DoesNotContain(Slots, static slot => slot.GetIsFrozen());
    }

    [Fact]
    public void An_element_on_the_table_shows_its_tutorial_once()
    {
        using var level = new PlayedLevel("1", "1", "2", "2", "");
        Slots[0].SetFrozenSlot(true, 2, 2);
        level.Tap(GamePlayUIController.Instance!.DealButton);
        level.Advance(2);
        Assert.IsType<FrozenSlot_Tutorial>(UIShowController.Instance!.GetCurrentShowingUI());

        level.Tap("GOT IT");
        level.Tap(GamePlayUIController.Instance.DealButton);
        level.Advance(2);
        Assert.Null(UIShowController.Instance.GetCurrentShowingUI());
        Assert.Equal(128, GlobalVariables.GameData.NewInGameElementTutorialsShown);
    }

    [Fact]
    public void Every_tutorial_plays_its_demonstration_to_the_end()
    {
        using var level = new PlayedLevel();
        // OfType drops elements that have no tutorial panel of this kind, including null results.
        foreach (var panel in Enum.GetValues<InGameBar.IngameElementsEnum>().Select(ElementTutorials.GetPanel).OfType<InGameElementsTutorialBase>())
        {
            panel.ShowOffer();
            level.Advance(11);
            level.Tap("GOT IT");
            Assert.False(panel.Object.IsActive);
        }
    }

    static void Merge(PlayedLevel level)
    {
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(2);
    }
}
