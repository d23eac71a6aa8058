/*
 * Checks what a press of the merge button does to full slots, to the events and to the saved
 * level. Ten coins of one value become two of the next, or one if that value is new, because the
 * other flies to the centre. Retired values are skipped. The tests press the button, advance the
 * clock past the animations and compare the board as text. Some overlap a merge with moves or a
 * deal, since none of them waits for the others.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class MergeTests
{
    const string Full1 = "1 1 1 1 1 1 1 1 1 1";
    const string Full2 = "2 2 2 2 2 2 2 2 2 2";

    /// <summary>
    /// Taken from the log together, these show the order as well: a new value opens between the
    /// start and the end of its merge.
    /// </summary>
    static readonly EventTypes[] merging = [EventTypes.MERGE_STARTED, EventTypes.NEW_VUDO_OPENED, EventTypes.MERGE_ENDED, EventTypes.MERGE];

    static MergeButton MergeButton => GamePlayUIController.Instance!.MergeButton;

    [Fact]
    public void A_full_slot_becomes_two_coins_of_the_next_value()
    {
        using var level = new PlayedLevel(Full1, "2");
        level.Tap(MergeButton);
        // Record equality would compare the slot list by reference, so the list is set to null on
        // both sides.
        Assert.Equal([new MergeButtonClickedEventParameters(0, 1, 0, 0, null!)], level.PayloadsOf<MergeButtonClickedEventParameters>().Select(raised => raised with { SlotSystems = null! }));
        Assert.False(MergeButton.IsInteractable);

        // A slot that merges takes no taps.
        level.Tap(0);
        Assert.Null(GlobalVariables.HoldedSlotBase);

        level.Advance(1);
        Assert.Equal("2 2 | 2", level.Coins);
        Assert.Equal([new MergeEventParameters(0, 0, 0, false, false)], level.PayloadsOf<MergeEventParameters>());
        Assert.Equal([EventTypes.MERGE_STARTED, EventTypes.MERGE_ENDED, EventTypes.MERGE], level.TakeEvents(merging));
        // Saved indexes are one below the value, so two coins of value 2 are stored as 1 and 1.
        Assert.Equal([1, 1], GlobalVariables.CurrentLevelData.Slots[0].PlacedVudoIndexes);
    }

    [Fact]
    public void A_merge_never_yields_a_retired_value()
    {
        using var level = new PlayedLevel(Full2, "4");
        // Values 1 to 4 are open and 1 to 3 are then retired. The 2s would become 3s, but the next
        // value still in play is 4. As it is already open, two coins result.
        GameDataContainer.Instance.SetVudoInfosFromScratch(3);
        // Without physical deletion the ten 2s stay in their slot, though their value is retired,
        // and can still merge.
        for (var index = 0; index < 3; index++)
            GameDataContainer.Instance.SetCloseVudo(index, deletePhysically: false);

        level.Tap(MergeButton);
        level.Advance(1);
        Assert.Equal("4 4 | 4", level.Coins);
    }

    [Fact]
    public void Retired_coins_leave_the_rules_at_once_and_the_screen_after_an_animation()
    {
        static int Leaving() => Scenes.All<WorldPicture>().Count(picture => picture.Art is StandingCoinArt);
        using var level = new PlayedLevel("1 1 2", "1");
        GameDataContainer.Instance.SetCloseVudo(0, deletePhysically: true);
        level.Advance(0.2f);
        // Two coins of the first slot and one of the second leave, which makes three pictures,
        // while the board text has already lost them.
        Assert.Equal(("2 | ", 3), (level.Coins, Leaving()));

        level.Advance(1);
        Assert.Equal(0, Leaving());
    }

    [Fact]
    public void The_first_coin_of_a_new_value_flies_to_the_centre_and_one_stays()
    {
        // Value 3 hasn't been opened in this level, so the merge opens it.
        using var level = new PlayedLevel(Full2);
        level.Tap(MergeButton);
        level.Advance(1);

        Assert.Equal("3", level.Coins);
        Assert.Equal([EventTypes.MERGE_STARTED, EventTypes.NEW_VUDO_OPENED, EventTypes.MERGE_ENDED, EventTypes.MERGE], level.TakeEvents(merging));
        Assert.Equal(3, GetSetPlayerDataValues.GetLastOpenedVudoNumber());
        // The flying coin no longer belongs to a slot, so it is counted here and missing from the
        // board text.
        Assert.Single(PlayedLevel.CoinsInTheAir);

        level.Advance(3);
        Assert.Empty(PlayedLevel.CoinsInTheAir);

        // The second time the value isn't new.
        level.Fill(0, Full2);
        level.Tap(MergeButton);
        level.Advance(1);
        Assert.Equal("3 3", level.Coins);
    }

    [Fact]
    public void Several_slots_merge_at_one_press_and_count_as_a_combo()
    {
        using var level = new PlayedLevel(Full1, "2", Full1, Full1);
        level.Tap(MergeButton);
        level.Advance(1);

        Assert.Equal("2 2 | 2 | 2 2 | 2 2", level.Coins);
        var raised = Assert.Single(level.PayloadsOf<MergeButtonClickedEventParameters>());
        Assert.Equal((1, 3), (raised.IsCombo, raised.ComboCount));
        // The list isn't free of repeats: it names slots 0 and 2, then 0, 2 and 3. Whoever reads
        // it must not take its length for the number of slots, which is in the combo count.
        Assert.Equal([0, 2, 0, 2, 3], raised.SlotSystems.Select(slot => slot.SlotOpened.SlotIndex));
        Assert.Equal([0, 2, 3], level.PayloadsOf<MergeEventParameters>().Where(merge => merge.IsCombo == 1).Select(merge => merge.SlotIndex));
        // Three slots at one press count as one merge and one combo.
        Assert.Equal((1, 1), (GetSetPlayerDataValues.GetComboCount(), GetSetPlayerDataValues.GetMergeCount()));
    }

    [Fact]
    public void Merge_works_while_coins_are_still_flying()
    {
        using var level = new PlayedLevel("1", "1 1 1 1 1 1 1 1 1");
        level.Move(0, 1);
        // Right after the move the button isn't interactable, yet the press counts: 1 + 9 coins
        // make ten and end as two.
        Assert.False(MergeButton.IsInteractable);

        level.Tap(MergeButton);
        level.Advance(1);
        Assert.Equal(" | 2 2", level.Coins);
    }

    [Fact]
    public void Merging_and_dealing_go_on_side_by_side()
    {
        using var level = new PlayedLevel(Full1, "2 2", "2", "1", "1");
        var before = PlayedLevel.Slots.GetAllCoinsInTheGame().Count;
        level.Tap(GamePlayUIController.Instance!.DealButton);
        Assert.True(DealController.Instance!.IsDealing && ControlAndCheckManager.Instance!.IsDealing);

        level.Tap(MergeButton);
        Assert.True(level[0].isMerging);

        level.Advance(3);
        // Equal payloads count as one, so the test depends on the content of the deal and not on
        // how often it is raised.
        var dealt = Assert.Single(level.PayloadsOf<DealEventParameters>().Distinct()).SpawnableVudoCount;
        Assert.Equal([0], level.PayloadsOf<MergeEventParameters>().Select(merge => merge.SlotIndex));
        // The merge turns ten coins into two, hence eight fewer, and the deal adds its own.
        Assert.Equal(before - 8 + dealt, PlayedLevel.Slots.GetAllCoinsInTheGame().Count);
        // Sorting makes this independent of which of the two finishes first.
        Assert.Equal([EventTypes.MERGE, EventTypes.DEAL], level.TakeEvents(EventTypes.DEAL, EventTypes.MERGE).Order());
        // The separator after "2 2" shows that no dealt coin landed in the merging slot. The
        // second slot may have received some.
        Assert.StartsWith("2 2 | 2 ", level.Coins);
        Assert.Equal((false, false), (DealController.Instance!.IsDealing, level[0].isMerging));
        Assert.All(PlayedLevel.Slots.GetAllCoinsInTheGame(), coin => Assert.Equal(default, coin.Object.Transform.LocalPosition));
    }

    [Fact]
    public void The_mergeable_sound_plays_once_per_slot()
    {
        using var level = new PlayedLevel("1", "1 1 1 1 1 1 1 1 1", "2", "2", "");
        var counts = new List<object?>();
        AudioEventManager.Instance!.Subscribe(AudioEnum.SlotMergeable, counts.Add);
        level.Move(0, 1);
        level.Advance(1);
        // This move makes the board look for merges again while the second slot is still
        // mergeable. The sound must not repeat.
        level.Move(2, 3);
        level.Advance(1);
        Assert.Equal([1], counts);
    }
}
