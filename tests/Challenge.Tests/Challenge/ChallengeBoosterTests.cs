/*
 * Checks the undo, free move and reverse boosters: what they do to the board, when they cost stock
 * or a move, and how stock is given, bought or earned. Tests build a small level with Create,
 * start it with Play and compare the board as text. Bars separate the slots, and coins are listed
 * from bottom to top as count x value, with # for a lock, @ for a key, ! for a bomb and - for a
 * cleared slot. Ten equal coins complete a slot, and 1>2 moves the top group of slot 1 to slot 2,
 * counted from 0.
 */
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Challenge.SmallChallenge;

namespace Game.Tests.Challenge;

public sealed class ChallengeBoosterTests
{
    static ChallengeModeUI Hud => ChallengeModeUI.Shown!;

    static UndoControllerChallenge Undo => UndoControllerChallenge.Instance!;

    [Fact]
    public void Undo_brings_a_cleared_slot_back_and_is_paid_only_when_it_acts()
    {
        using var level = Play(Create(TwoValues, moves: 9));
        // The player starts with one undo, so adding two gives the three that the counts below
        // start from.
        Assert.Equal(1, Undo.Stock);
        Undo.ChangeAmount(2);
        level.PlayChallenge("1>2");
        // This move brings ten 2s together. The undo tapped while it is under way does nothing:
        // the slot still clears and the stock stays at 3.
        level.StartMove(0, 1);
        level.Tap(Hud.UndoBoosterButton);
        level.Advance(1);
        Assert.Equal(("5x1 | - | 5x1", 3), (Board, Undo.Stock));

        level.Tap(Hud.UndoBoosterButton);
        Assert.Equal("5x1 5x2 | 5x2 | 5x1", Board);
        // This undo returns to the starting board, and the next tap finds nothing to take back and
        // is not charged. The stock goes 3, 2, 1 and stays there. Undone moves remain spent, hence
        // 9 - 2 = 7.
        level.Tap(Hud.UndoBoosterButton);
        level.Tap(Hud.UndoBoosterButton);
        Assert.Equal(("5x1 5x2 | 5x2 5x1 | ", 1, 7), (Board, Undo.Stock, MovesLeft));

        level.PlayChallenge("1>2 0>1 0>2");
        Assert.True(level.IsChallengeWon());
    }

    [Fact]
    public void The_first_undo_survives_a_kill_soon_after_it_was_given()
    {
        using var level = Play(Create(TwoValues, moves: 9));
        level.PlayChallenge("1>2 0>1 0>2");
        Assert.True(level.IsChallengeWon());
        // No undo was used, so the count after the kill must still be the one that was given.
        level.Kill();
        Assert.Equal(1, Undo.Stock);
    }

    [Fact]
    public void Undo_restores_a_lock_with_its_key()
    {
        using var level = Play(Create(["#5x2", "5x2 @1x1 4x1", "3x1", "3x1"]));
        var start = Board;
        // Taking the four 1s away uncovers the key, which leaves with its coin and opens slot 0.
        // Slot 1 keeps its five 2s and slot 2 holds 3 + 4 = 7.
        level.PlayChallenge("1>2");
        Assert.Equal("5x2 | 5x2 | 7x1 | 3x1", Board);
        level.Tap(Hud.UndoBoosterButton);
        Assert.Equal(start, Board);
        // The restored key has to work a second time, since the last step moves coins out of the
        // slot that it unlocks.
        level.PlayChallenge("1>2 3>2 0>1");
        Assert.True(level.IsChallengeWon());
    }

    [Fact]
    public void A_move_undone_in_flight_sets_off_no_bomb()
    {
        using var level = Play(Create(["!5x2", "5x1 5x2", "5x1", ""]));
        // With one move left on its counter, the bomb would go off if the undone move were
        // counted.
        Challenges.Slots.SlotSystems[0].SlotOpened.GetBombList()[0].SetRemainingMoveCount(1);
        level.StartMove(1, 3);
        level.Tap(Hud.UndoBoosterButton);
        level.Advance(2);
        Assert.Equal(("!5x2 | 5x1 5x2 | 5x1 | ", 0), (Board, Undo.Stock));
    }

    [Fact]
    public void A_free_move_takes_buried_coins_and_a_reverse_turns_a_slot_over()
    {
        using var level = Play(Create(["5x1 5x2", "2x1 2x2", "3x1 3x2"], moves: 9));
        FreeMoveControllerChallenge.Instance!.ChangeAmount(2);
        ReverseControllerChallenge.Instance!.ChangeAmount(1);
        level.Tap(Hud.FreeMoveBoosterButton);
        // Back gives up the chosen booster without charging it, and the level plays on instead of
        // being paused.
        level.PressBack();
        Assert.Equal((false, ChallengeLevelStates.Playing), (GlobalVariables.IsFreeMoveActive, State));

        level.Frame();
        level.Tap(Hud.FreeMoveBoosterButton);
        // Aims at the bottom coin of slot 0, which lies under five 2s and is out of reach for a
        // normal move.
        level.Tap(Challenges.Slots.SlotSystems[0].SlotOpened.slots[0].OnScreen() + new System.Numerics.Vector2(0, 60));
        level.TapChallengeSlot(1);
        level.Advance(1);
        level.Tap(Hud.ReverseBoosterButton);
        // Slot 0 now holds a single value, so there is nothing to turn over and the tap is not
        // charged. The one reverse is left for slot 2.
        level.TapChallengeSlot(0);
        level.TapChallengeSlot(2);
        level.Advance(1);

        // Both boosters cost a move besides their stock: 9 - 2 = 7. One of the two free moves
        // remains because the cancelled try cost none.
        Assert.Equal(("5x2 | 2x1 2x2 5x1 | 3x2 3x1", 7), (Board, MovesLeft));
        Assert.Equal((1, 0), (GetSetPlayerDataValues.GetFreeMoveCount(), GetSetPlayerDataValues.GetReverseCount()));
        Assert.Equal((0, 1), (GetSetPlayerDataValues.GetBoosterUsedCount(BoosterTypes.FREE_MOVE), GetSetPlayerDataValues.GetBoosterUsedCount(BoosterTypes.REVERSE)));
        level.Tap(Hud.UndoBoosterButton);
        Assert.Equal("5x2 | 2x1 2x2 5x1 | 3x1 3x2", Board);
    }

    [Fact]
    public void An_empty_stock_is_bought_while_the_clock_stands_or_earned_by_an_ad()
    {
        using var level = Play(Create(TwoValues, seconds: 60));
        // Without stock the button opens the buy menu, and the clock must stand still behind it.
        level.Tap(Hud.FreeMoveBoosterButton);
        var timeLeft = ChallengeModeTimerController.Instance!.TimeLeft;
        level.Advance(1);
        Assert.Equal(timeLeft, ChallengeModeTimerController.Instance.TimeLeft);
        level.Tap(BuyBoosterMenu.Instance!.BuyButton);
        level.Advance(2);
        Assert.Equal(3, GetSetPlayerDataValues.GetFreeMoveCount());

        // With this setting off, an empty stock leads to an ad instead of the buy menu. The
        // starting undo is then taken away to reach that case.
        GlobalVariables.RemoteConfigRecord.InGameBoostersActive = false;
        Undo.ChangeAmount(-1);
        level.PlayChallenge("1>2");
        level.Tap(Hud.UndoBoosterButton);
        level.WatchAd();
        // The ad adds three undos but performs none, so the board still shows the move.
        Assert.Equal((3, "5x1 5x2 | 5x2 | 5x1"), (Undo.Stock, Board));
    }

    /// <summary>
    /// The calendar comes at level 12, so the reverse is due at 16, and 15 is the last level
    /// without it.
    /// </summary>
    [Theory]
    [InlineData(15, false)]
    [InlineData(16, true)]
    public void The_reverse_is_introduced_four_levels_after_the_calendar(int stage, bool isDue)
    {
        using var level = new PlayedLevel(new PreparedSave(stage));
        ChallengeLevelsContainer.Instance!.SetLevels([Create(TwoValues, moves: 9)]);
        GameHackController.OpenChallengeLevel(0);
        level.StartChallenge();
        // The introduction pauses the level as it starts, and claiming the gift sets it going
        // again.
        Assert.Equal(isDue ? ChallengeLevelStates.Paused : ChallengeLevelStates.Playing, State);
        if (!isDue)
            return;

        level.Tap("CLAIM");
        level.Advance(1);
        Assert.Equal((ChallengeLevelStates.Playing, 1), (State, GetSetPlayerDataValues.GetReverseCount()));
        level.Kill();
        Assert.Equal((true, 1), (GlobalVariables.ChallengeGameData.ReverseUnLocked, GetSetPlayerDataValues.GetReverseCount()));
    }
}
