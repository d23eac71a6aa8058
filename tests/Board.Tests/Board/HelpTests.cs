/*
 * Checks when the board points a hand at the locked slot or the rented one, and how a stuck board
 * is relieved at the start of a level. Each test describes the slots as strings, bottom coin
 * first, sets the gold and triggers a check by a deal, a move, a direct recheck or an event. Hands
 * appear and vanish with a delay, so the clock is advanced before each look at them.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class HelpTests
{
    /// <summary>
    /// Ten coins fill a slot, but two values in it rule out a merge.
    /// </summary>
    const string Mixed = "1 1 1 1 1 2 2 2 2 2";
    const string Mergeable = "1 1 1 1 1 1 1 1 1 1";
    /// <summary>
    /// Eight coins leave two places free, so the slot is neither full nor empty.
    /// </summary>
    const string Crowded = "1 1 1 1 2 2 2 2";

    static SlotLocked LockedSlot => PlayedLevel.Slots.GetFirstLockedSlot()!.SlotLocked;

    [Theory]
    [InlineData(600, true)]
    [InlineData(599, false)]
    public void The_hand_points_at_an_affordable_slot_when_the_board_fills(float money, bool isShown)
    {
        using var level = new PlayedLevel(Mixed, Mixed, Mixed, Mixed, "1 1 1 1 1 2");
        GlobalVariables.CurrentLevelData.SetMergeCountInCurrentTable(2);
        MoneyManager.Instance!.SetMoneyAmount(money);
        Assert.False(LockedSlot.IsTutorialHandShown);

        level.Tap(GamePlayUIController.Instance!.DealButton);
        level.Advance(3);
        Assert.Equal(isShown, LockedSlot.IsTutorialHandShown);

        // The slot costs 600, so spending a single coin of gold takes the player from 600 to 599
        // and the hand has to go.
        MoneyManager.Instance.SpendMoney(1);
        level.Advance(1);
        Assert.False(LockedSlot.IsTutorialHandShown);
    }

    /// <summary>A merge, an empty slot and a free one come before what costs gold.</summary>
    [Theory]
    [InlineData(Mergeable, Crowded, 5000, false, "")]
    [InlineData(Mergeable, Crowded, 0, false, "")]
    [InlineData(Mergeable, Crowded, 0, true, "slot")]
    [InlineData(Mixed, "", 0, false, "")]
    [InlineData(Mixed, Crowded, 5000, false, "slot")]
    [InlineData(Mixed, Crowded, 0, false, "rent")]
    public void Help_that_costs_nothing_comes_first(string fourth, string fifth, float gold, bool isFree, string hand)
    {
        using var level = new PlayedLevel(Mixed, Mixed, Mixed, fourth, fifth);
        BoosterInfo.Of(BoosterTypes.RENT).SetUnlocked(true);
        GlobalVariables.CurrentLevelData.SetMergeCountInCurrentTable(2);
        MoneyManager.Instance!.SetMoneyAmount(gold);
        LockedSlot.IsFreeByCheckpointNumber = isFree;

        // The gold and the free flag were set after the level was built, so the board is checked
        // again with them.
        ControlAndCheckManager.Instance!.RecheckBoard();
        level.Advance(0.7f);

        var isRentShown = PlayedLevel.Slots.GetRentedSlot()!.IsHandShown;
        // An empty result means that neither hand is shown, and "rent" also means that the one at
        // the locked slot isn't.
        Assert.Equal(hand, LockedSlot.IsTutorialHandShown ? "slot" : isRentShown ? "rent" : "");
    }

    [Fact]
    public void A_move_that_makes_a_merge_possible_ends_the_help_that_costs_something()
    {
        // No slot can merge yet. The single 1 on top of the fifth slot is the tenth for the
        // fourth.
        using var level = new PlayedLevel(Mixed, Mixed, Mixed, "1 1 1 1 1 1 1 1 1", "2 2 2 2 2 2 2 1");
        BoosterInfo.Of(BoosterTypes.RENT).SetUnlocked(true);
        MoneyManager.Instance!.SetMoneyAmount(0);
        ControlAndCheckManager.Instance!.RecheckBoard();
        level.Advance(0.7f);
        Assert.True(PlayedLevel.Slots.GetRentedSlot()!.IsHandShown);

        // After the move the fourth slot holds ten 1s, so a merge replaces renting as the way on.
        level.Move(4, 3);
        level.Advance(1);
        Assert.Equal((true, false), (ControlAndCheckManager.Instance.CanMerge, PlayedLevel.Slots.GetRentedSlot()!.IsHandShown));
    }

    [Fact]
    public void A_tutorial_hint_hides_the_hand_of_the_locked_slot()
    {
        using var level = new PlayedLevel(Mixed);
        LockedSlot.TutorialHandActivation(true, 0);
        level.Advance(0.2f);
        Assert.True(LockedSlot.IsTutorialHandShown);

        TutorialController.Instance!.UpdateHomePageTutorial(TutorialHint.AtSlot("", 0));
        level.Advance(0.2f);

        Assert.False(LockedSlot.IsTutorialHandShown);
    }

    /// <summary>A crowded board gives up the lowest value where most of it lies, another one where least does.</summary>
    [Theory]
    [InlineData(Mixed, "2 2 2 2 2")]
    [InlineData("1", "")]
    public void A_level_does_not_begin_with_a_stuck_board(string last, string left)
    {
        // With all five slots full, the first gives up its five 1s; others hold as many, but the
        // second only three. With a single coin in the last slot, that coin is the one to go,
        // since no other slot has so few 1s.
        using var level = new PlayedLevel(Mixed, "1 1 1 2 2 2 2 2 2 2", Mixed, Mixed, last);
        GameEventManager.Instance!.Raise(null, EventTypes.NMMConditionsWhileCheckpointCheck);
        level.Advance(1);
        Assert.Equal(last == Mixed ? $"{left} | 1 1 1 2 2 2 2 2 2 2 | {Mixed} | {Mixed} | {last}" : $"{Mixed} | 1 1 1 2 2 2 2 2 2 2 | {Mixed} | {Mixed} | {left}", level.Coins);
    }
}
