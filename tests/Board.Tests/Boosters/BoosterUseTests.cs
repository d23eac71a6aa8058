/*
 * Plays the boosters on the board and checks when they are spent, when the bar is locked and what
 * undo takes back. Use taps the button, which arms a booster that needs a target; the next tap on
 * a slot carries it out, and Advance lets the animation end. Until then it stays in
 * ArmedBoosterController.Armed, and cancelling costs nothing. The undo tests compare boards from
 * before and after an action, and the last test mixes everything at random and counts the coins.
 */
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Boosters.BoosterLevel;
using static Quenmarsh.Vellacor.Endless.BoosterTypes;

namespace Game.Tests.Boosters;

public sealed class BoosterUseTests
{
    static GamePlayUIController Hud => GamePlayUIController.Instance!;

    [Fact]
    public void The_hammer_is_spent_by_the_hit_and_locks_the_bar_until_it_is_back()
    {
        using var level = With("1 2 3", "2 2", "");
        level.Use(HAMMER);
        level.Advance(0.2f);
        // The empty third slot gets no ring, as there is nothing to hit.
        Assert.Equal([true, true, false], PlayedLevel.Slots.SlotSystems.Take(3).Select(BoosterTargetRings.Instance!.IsMarked));
        Assert.Equal((0, true), (Spent(HAMMER), Bar.Hint.Object.IsActive));

        level.Tap(0);
        // The record is emptied and the hammer spent with the tap itself. The three coin objects
        // are still there, as the next check shows, and go during the swing.
        Assert.Equal((" | 2 2 | ", 1, false), (level.Coins, Spent(HAMMER), Bar.IsClickable));
        Assert.Equal(3, level[0].Object.AllInChildren<VudoBase>().Count);

        // Coins that arrive during the swing are spared.
        level.Move(1, 0);
        level.Advance(1.5f);
        Assert.Equal(("2 2 |  | ", true), (level.Coins, Bar.IsClickable));
        AssertBoardIsSaved();
    }

    [Theory]
    [InlineData(2, "7", "3 3 7 | 7 5 5 5")]
    [InlineData(0, "7", "5 5 5 7 | 7 3 3")]
    [InlineData(5, "1", "3 3 5 5 5 | 1 7")]
    [InlineData(3, "1 1 1 1 1 1 1 1 2", "3 3 5 5 7 | 1 1 1 1 1 1 1 1 2 5")]
    [InlineData(3, "1 1 1 1 1 1 1 1 2 2", null)]
    public void Free_move_takes_the_tapped_run_to_any_slot_with_room(int place, string target, string? expected)
    {
        // A tap takes the whole run of equal coins, wherever it lies, and the target need not
        // match: place 2 takes the three 5s onto the 7. With nine coins on the target there is
        // room for one, so a single 5 moves; with ten nothing does.
        using var level = With("3 3 5 5 5 7", target);
        var before = level.Coins;
        level.Use(FREE_MOVE);
        level.TapCoin(0, place);
        level.Tap(1);
        level.Advance(1.5f);

        Assert.Equal((expected ?? before, expected is null ? 0 : 1), (level.Coins, Spent(FREE_MOVE)));
        // After a refusal the booster stays armed, so the player can choose another slot.
        Assert.Equal(expected is null, GlobalVariables.IsFreeMoveActive);
        Assert.DoesNotContain(PlayedLevel.Slots.GetAllCoinsInTheGame(), static coin => coin.IsInAir || !coin.IsOnPlace);
        AssertBoardIsSaved();
    }

    [Theory]
    [InlineData("2 4 4 6", "6 4 4 2", 1)]
    [InlineData("4 4 4", "4 4 4", 0)]
    [InlineData("4 4 2 2 4 4", "4 4 2 2 4 4", 0)]
    public void Reverse_flips_a_slot_whose_order_it_changes(string before, string after, int spent)
    {
        using var level = With(before);
        level.Use(REVERSE);
        level.Tap(0);
        level.Advance(1.5f);

        // A slot that reads the same both ways, such as "4 4 2 2 4 4", is refused for free. The
        // booster then stays armed, which is why the bar is clickable only after it was spent.
        Assert.Equal((after, spent, spent == 1), (level.Coins, Spent(REVERSE), Bar.IsClickable));
        AssertBoardIsSaved();
    }

    [Theory]
    [InlineData(1, SlotType.SlotLocked)]
    [InlineData(2, SlotType.SlotOpened)]
    public void A_tap_for_an_armed_booster_buys_no_slot_but_opens_a_free_one(int stage, SlotType expected)
    {
        using var level = With("1 2 3");
        GetSetPlayerDataValues.SetCheckPointRealStage(stage);
        // There is gold at hand, so it would show if the tap had bought the slot. The amount must
        // stay the same in both rows, and the hammer stays armed.
        MoneyManager.Instance!.SetMoneyAmount(5000);
        level.Use(HAMMER);
        level.Advance(0.4f);
        level.Tap(5);
        Assert.Equal((expected, 5000, HAMMER), (PlayedLevel.Slots.SlotSystems[5].SlotType, MoneyManager.Instance.GetCurrentMoneyAmount(), ArmedBoosterController.Armed?.BoosterType));
    }

    [Theory]
    [InlineData(HAMMER)]
    [InlineData(FREE_MOVE)]
    [InlineData(REVERSE)]
    public void Every_way_to_cancel_is_free_and_releases_the_bar(BoosterTypes type)
    {
        // The ten 1s give the merge button something to merge when its turn comes.
        using var level = With("1 2", "1 1 1 1 1 1 1 1 1 1");
        Action[] ways = [() => level.Tap(Bar.Hint.CancelButton), level.PressBack, () => level.Tap(Hud.MergeButton), () => level.Tap(Hud.DealButton), GoHomeAndBack];
        // All ways run in the same level, so one that leaves the bar locked also spoils the next
        // round.
        foreach (var cancel in ways)
        {
            level.Use(type);
            level.Advance(0.4f);
            Assert.Equal(type, ArmedBoosterController.Armed?.BoosterType);

            cancel();
            level.Advance(2);
            Assert.Equal((null, 0, true, false), (ArmedBoosterController.Armed, Spent(type), Bar.IsClickable, Bar.Hint.Object.IsActive));
        }

        static void GoHomeAndBack()
        {
            GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
            LevelManager.Instance!.LoadLevel();
        }
    }

    [Fact]
    public void A_swing_cut_off_by_a_table_change_releases_the_bar()
    {
        using var level = With("1 2 3");
        level.Use(HAMMER);
        level.Tap(0);
        // Raised in the middle of the swing. No time passes afterwards, so the event itself has to
        // release the bar.
        EventTypes.TABLE_CHANGING.Raise();

        Assert.True(Bar.IsClickable);
        AssertBoardIsSaved();
    }

    [Fact]
    public void Undo_takes_back_a_deal_a_merge_a_hit_and_a_move_and_saves_the_board()
    {
        using var level = With("1 1 1 1 1", "1 1 1 1 1", "2 1", "", "");
        Action[] actions = [() => level.Move(0, 1), () => level.Tap(Hud.MergeButton), Smash, () => level.Tap(Hud.DealButton)];
        // Holds the board from before each action. A stack is read from the newest entry, which is
        // the order in which undo goes back.
        var boards = new Stack<string>();
        foreach (var action in actions)
        {
            boards.Push(level.Coins);
            action();
            level.Advance(2);
        }

        foreach (var board in boards)
        {
            level.Use(UNDO);
            Assert.Equal(board, level.Coins);
            AssertBoardIsSaved();
        }

        level.Use(UNDO);
        // The fifth undo finds nothing to take back. One is still in stock, so this refusal isn't
        // caused by an empty tile.
        Assert.Equal((4, false, false), (Spent(UNDO), Bar.UndoBooster.Tile.IsInteractable, UndoBoosterController.Instance!.Undo()));

        level.Advance(0.5f);
        level.Kill();
        // Last gives the bottom of the stack, which is the board before the first action. It must
        // have been saved along with the four spent undos.
        Assert.Equal((boards.Last(), 4), (level.Coins, Spent(UNDO)));

        void Smash()
        {
            level.Use(HAMMER);
            level.Tap(2);
        }
    }

    /// <summary>Neither a shuffle nor coins that an ad has brought are taken back, but later moves are.</summary>
    [Theory]
    [InlineData(ShuffleLocation.PlayOn)]
    [InlineData(null)]
    public void Undo_keeps_what_was_paid_for(ShuffleLocation? shuffle)
    {
        using var level = With("1 1 1", "1 2 1 2", "3", "", "");
        level.Move(0, 3);
        level.Advance(1);
        // Either branch closes off the move made above. The null row raises just the event and
        // adds no coins.
        if (shuffle is { } location)
            ShuffleController.Instance!.ShuffleButtonClicked(50, location, rvAdWatched: false);
        else
            EventTypes.EXTRA_VUDO_ADDED.Raise();

        level.Advance(3);
        var paid = level.Coins;
        level.Use(UNDO);
        // The move before the shuffle or the event can't be taken back any more, so the undo is
        // refused and costs nothing.
        Assert.Equal((paid, 0), (level.Coins, Spent(UNDO)));

        level.Tap(Hud.DealButton);
        level.Advance(2);
        level.Use(UNDO);
        Assert.Equal((paid, 1), (level.Coins, Spent(UNDO)));
    }

    [Fact]
    public void Undo_does_not_double_coins_that_moved_into_a_slot_opened_during_the_merge()
    {
        using var level = With("1 1 1 1 1 1 1 1 1 1", "3 3 3", "", "", "");
        MoneyManager.Instance!.SetMoneyAmount(5000);
        level.Tap(Hud.MergeButton);
        // Buys slot 5 while the merge is still running, and the 3s move there before it ends.
        level.Tap(5);
        level.Move(1, 5);
        level.Advance(2);
        Assert.Equal("2 2 |  |  |  |  | 3 3 3", PlayedLevel.CoinsOn(6));

        level.Use(UNDO);
        // Undo returns to the board before the merge, when slot 5 had no coins. The three 3s must
        // be back on slot 1 and not lie on slot 5 as well.
        Assert.Equal("1 1 1 1 1 1 1 1 1 1 | 3 3 3 |  |  |  | ", PlayedLevel.CoinsOn(6));
    }

    [Fact]
    public void Undo_is_refused_for_free_during_a_merge_and_after_leaving_the_level()
    {
        using var level = With("1 1 1 1 1 1 1 1 1 1");
        level.Tap(Hud.MergeButton);
        // No time has passed since the merge began, so the button is tapped while it runs.
        level.Use(UNDO);
        level.Advance(1);
        Assert.Equal(("2 2", 0), (level.Coins, Spent(UNDO)));

        // The merge could have been undone up to here. Leaving the level drops that step, and
        // loading it again doesn't bring it back.
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        LevelManager.Instance!.LoadLevel();
        level.Advance(3);
        level.Use(UNDO);
        Assert.Equal(("2 2", 0), (level.Coins, Spent(UNDO)));
    }

    [Fact]
    public void Shuffle_is_spent_only_when_it_runs()
    {
        using var level = With("1 1 1 1 1 2 2 2 2 2", "2 2 2 2 2 1 1 1 1 1");
        level.Use(SHUFFLE);
        // Tapped while the first shuffle is still running, and therefore not spent.
        level.Use(SHUFFLE);
        level.Advance(2);
        // Each value had five coins in either slot. The shuffle gathers them into ten 1s and ten
        // 2s, so both slots can be merged.
        Assert.Equal((1, 2, true), (Spent(SHUFFLE), PlayedLevel.Slots.GetMergeableSlots().Count, Bar.IsClickable));

        level.Tap(Hud.MergeButton);
        level.Use(SHUFFLE);
        Assert.Equal(1, Spent(SHUFFLE));
    }

    /// <summary>None of these actions makes or removes a coin, whenever it happens.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Hasty_play_with_boosters_keeps_every_coin(int seed)
    {
        using var level = With("1 2 2 3 1", "3 3 1 2", "2 1 1", "3 2", "");
        // A fixed seed gives the same choices again, so a failing run can be repeated.
        var random = new Random(seed);
        BoosterTypes[] boosters = [FREE_MOVE, REVERSE, UNDO, RENT];
        var coins = AllCoins();
        for (var i = 1; i <= 400; i++)
        {
            var booster = boosters[random.Next(boosters.Length)];
            // Filled up before each step, so that an empty stock never opens the shop instead.
            BoosterController.Of(booster)!.ChangeAmount(StartStock, additive: false);
            // A quarter of the steps use a booster, an eighth (3/4 times 1/6) tap the rented slot,
            // and the rest tap a coin place.
            if (random.Next(4) == 0)
                level.Use(booster);
            else if (random.Next(6) == 0)
                level.Tap(Rented.SlotIndex);
            else
                level.TapCoin(random.Next(BoardPlan.Columns), random.Next(3));

            // Now and then the rental runs out almost at once, so that coins lying on the slot
            // have to survive its closing.
            if (Rented.IsCountingDown && random.Next(30) == 0)
                Rented.SetCloseTimer(0.01f, 0);

            // At most 0.2 seconds, so the next step often falls into a move that is still under
            // way.
            level.Advance(0.2f * random.NextSingle());
            if (i % 100 == 0)
            {
                // Four times per run the board is loaded again from its save, which must hold the
                // same coins.
                level.Restart();
                level.Advance(1);
                AssertBoardIsSaved();
            }

            Assert.Equal(coins, AllCoins());
        }

        // Keeps the test from passing on a run in which one of the boosters was refused each time.
        Assert.All(boosters, static booster => Assert.True(GetSetPlayerDataValues.GetBoosterUsedCount(booster) > 0));

        // Sorted, because coins change slots all the time. Comparing values and not just the count
        // also catches a coin that was swapped for another.
        static List<int> AllCoins() => [.. PlayedLevel.Slots.GetAllCoinsInTheGame().Select(static coin => coin.vudoIndex).Order()];
    }
}
