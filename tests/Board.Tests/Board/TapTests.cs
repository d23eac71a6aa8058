/*
 * Checks how the board answers taps: in which game states it takes them, when it lets go of a held
 * bundle, and what a popup or a tutorial step keeps from it. A test builds a PlayedLevel from one
 * string of coins per slot, taps, and then reads the raised events or
 * GlobalVariables.HoldedSlotBase. TakeEvents hands events out once, so a test that cares about its
 * second tap first empties the list after the first.
 */
using System.Numerics;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class TapTests
{
    /// <summary>
    /// A filter and not a sequence: events come back in the order they were raised, as the last
    /// test shows, where DROP_COINS comes before CANCEL_HOLD.
    /// </summary>
    static readonly EventTypes[] raised = [EventTypes.TOUCH_SCREEN_EVENT, EventTypes.PICK_UP_COINS, EventTypes.CANCEL_HOLD, EventTypes.DROP_COINS];

    [Theory]
    [InlineData(GameStates.PLAYING, true)]
    [InlineData(GameStates.TUTORIAL, true)]
    [InlineData(GameStates.LEVEL_COMPLETE, false)]
    [InlineData(GameStates.LEVEL_FAIL, false)]
    [InlineData(GameStates.TABLE_CHANGING, false)]
    public void The_board_takes_taps_only_while_it_is_played(GameStates state, bool isTaken)
    {
        using var level = new PlayedLevel("1");
        GameStateManager.Instance!.ChangeState(state);
        // Half a second passes before the events are read, so a refused press must not take effect
        // late either.
        level.Press(0);
        level.Advance(0.5f);
        Assert.Equal(isTaken ? [EventTypes.TOUCH_SCREEN_EVENT, EventTypes.PICK_UP_COINS] : [], level.TakeEvents(raised));
    }

    [Fact]
    public void A_tap_beside_the_slots_puts_the_bundle_back()
    {
        using var level = new PlayedLevel("1 1");
        level.Tap(0);
        // Throws away the events of the pick-up, so the next list holds just those of the second
        // tap.
        level.TakeEvents();
        level.Tap(new Vector2(5, 900));
        Assert.Equal([EventTypes.TOUCH_SCREEN_EVENT, EventTypes.CANCEL_HOLD], level.TakeEvents(raised));
        Assert.Null(GlobalVariables.HoldedSlotBase);
    }

    [Fact]
    public void A_popup_over_a_slot_blocks_the_tap()
    {
        using var level = new PlayedLevel("1");
        // The picture is as large as the screen, so it covers slot 0 wherever that is drawn.
        Picture.Add(Canvas.Add("Popup", 100), new BackdropArt(Screen.Width, Screen.Height));
        level.Tap(0);
        Assert.Null(GlobalVariables.HoldedSlotBase);
    }

    /// <summary>Slot 0 is tapped, then slot 2, after the tutorial has come to one of its steps.</summary>
    [Theory]
    [InlineData(typeof(TutorialSectionMovementFromClick), 0)]
    [InlineData(typeof(TutorialSectionMovementTutorial2), 0)]
    [InlineData(typeof(TutorialSectionDealComplete), 0)]
    [InlineData(typeof(TutorialSectionMerge), null)]
    [InlineData(typeof(TutorialSectionOpenSlot), null)]
    public void The_tutorial_lets_only_the_taps_through_that_it_asks_for(Type section, int? held)
    {
        using var level = new PlayedLevel("1", "", "2");
        // A list with a single section puts the tutorial at that step without playing the ones
        // before it. The section types need a constructor without parameters for this.
        TutorialController.Instance!.ActiveTutorialList = [(TutorialSectionBase)Activator.CreateInstance(section)!];
        level.Tap(2);
        var isFree = section == typeof(TutorialSectionDealComplete);
        Assert.Equal(isFree ? 2 : null, GlobalVariables.HoldedSlotBase?.SlotIndex);

        // Where slot 2 is held, this second tap puts it down again. Without it, the tap on slot 0
        // would try to move the 2 onto the 1 instead of picking up slot 0.
        level.Tap(2);
        level.Tap(0);
        Assert.Equal(held, GlobalVariables.HoldedSlotBase?.SlotIndex);
    }

    [Fact]
    public void A_wrong_slot_in_the_second_lesson_puts_the_bundle_back()
    {
        using var level = new PlayedLevel("1", "", "");
        level.Tap(0);
        level.TakeEvents();
        // The step is set after slot 0 has been picked up. Slot 2 is empty and would take the coin
        // by the normal rules, so the refusal comes from the tutorial.
        TutorialController.Instance!.ActiveTutorialList = [new TutorialSectionMovementToClick()];
        level.Tap(2);
        Assert.Equal([EventTypes.TOUCH_SCREEN_EVENT, EventTypes.DROP_COINS, EventTypes.CANCEL_HOLD], level.TakeEvents(raised));
        Assert.Equal("1 |  | ", level.Coins);
    }
}
