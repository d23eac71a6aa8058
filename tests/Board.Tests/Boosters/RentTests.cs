/*
 * Checks the rented slot from its start to its end: coins put in it, the countdown, restarts, the
 * purchase of the slot before it, and the hints that point to a booster. The tests build a board
 * with With, start the rent with Use or RentedBehindASlotForSale, and read the slot through
 * Rented. Time runs only through the level's Advance and similar calls, so timer values can be
 * compared within small tolerances. Slot indexes and vudoIndex count from zero, while board texts
 * count coin values from one.
 */
using System.Numerics;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Boosters.BoosterLevel;
using static Quenmarsh.Vellacor.Endless.BoosterTypes;

namespace Game.Tests.Boosters;

public sealed class RentTests
{
    [Fact]
    public void A_rented_slot_takes_coins_merges_and_throws_them_out_when_time_is_up()
    {
        using var level = With("1 1 1 1 1", "1 1 1 1 1", "2");
        level.Use(RENT);
        // A second rent is refused while one runs, and the count of one spent booster below shows
        // that the refusal costs nothing.
        Assert.False(RentBoosterController.Instance!.Execute());
        level.Move(0, Rented.SlotIndex);
        level.Move(1, Rented.SlotIndex);
        level.Advance(1);
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(1);
        // The ten 1s from the first two slots make a full stack, which merges into two 2s.
        Assert.Equal(("2 2", 1), (CoinsOf(Rented), Spent(RENT)));

        // When time is up, the two 2s land on the third slot's single 2, which gives "2 2 2" there
        // and leaves the first two slots empty.
        level.Advance(Rented.GetCloseTimer() + 1.5f);
        Assert.Equal((" |  | 2 2 2", RentableSlotState.Buy), (level.Coins, Rented.RentableState));
        Assert.Equal([EventTypes.RENT_SLOT_THROWN, EventTypes.RENT_SLOT_CLOSED], level.TakeEvents(EventTypes.RENT_SLOT_THROWN, EventTypes.RENT_SLOT_CLOSED));
        Assert.False(ControlAndCheckManager.Instance!.IsVudoThrowing);
        Assert.False(UndoBoosterController.Instance!.HasStepToUndo);
        AssertBoardIsSaved();
    }

    [Fact]
    public void The_starting_gift_survives_a_kill_before_the_first_save_and_comes_once()
    {
        using var game = Stage.PlayLevel(PreparedSave.NewPlayer.Serve("RentBoosterStartAmount", 2));
        // The count must be 2 at each of the three starts. A gift that was added again would show
        // 4 or 6.
        for (var start = 0; start < 3; start++)
        {
            Assert.True(game.AdvanceUntil(static () => SaveLoadController.IsGameDataReady));
            Assert.Equal(2, GetSetPlayerDataValues.GetRentCount());
            Assert.True(Preferences.Flush());
            game.Kill();
        }

        Assert.True(game.AdvanceUntil(static () => SaveLoadController.IsGameDataReady));
        // Spending the gift and restarting tells a gift given once from one that is topped up
        // whenever the count is low.
        GetSetPlayerDataValues.SetRentCount(0);
        game.Restart();
        Assert.True(game.AdvanceUntil(static () => SaveLoadController.IsGameDataReady));
        Assert.Equal(0, GetSetPlayerDataValues.GetRentCount());
    }

    /// <summary>
    /// Both expected values lie about two seconds below the time set, because the countdown goes on
    /// while the level starts again: 30 becomes 28, and 0.01 is first raised to 5 and then reads 3.
    /// </summary>
    [Theory]
    [InlineData(30, 28)]
    [InlineData(0.01f, 3)]
    public void A_restart_keeps_the_coins_and_the_time_but_at_least_five_seconds(float left, float leftAfterRestart)
    {
        using var level = With("1 3", "1", "1", "1", "1");
        level.Use(RENT);
        level.Move(0, Rented.SlotIndex);
        level.Advance(1);
        Rented.SetCloseTimer(left, 0);
        level.Advance(0.2f);
        PlayedLevel.Slots.FetchSaveableSlotsList();
        level.Restart();

        Assert.Equal("3", CoinsOf(Rented));
        Assert.Equal(leftAfterRestart, Rented.GetCloseTimer(), tolerance: 0.5f);
    }

    [Fact]
    public void Buying_the_slot_before_it_moves_a_running_rent_on_with_its_coins()
    {
        using var level = RentedBehindASlotForSale();
        level.Tap(8);
        level.Advance(1);

        // Slot 8 is bought, slot 9 is for sale in its turn, and the rent has moved from index 9 to
        // 14 with its countdown still running.
        Assert.Equal((SlotType.SlotLocked, 14, true), (PlayedLevel.Slots.SlotSystems[9].SlotType, Rented.SlotIndex, Rented.IsCountingDown));
        // The helper's board has a single coin "3", whose vudoIndex is 2, so this fails both when
        // the move loses the coin and when it copies it.
        Assert.Single(PlayedLevel.Slots.GetAllCoinsInTheGame(), static coin => coin.vudoIndex == 2);
        level.Advance(1);
        AssertBoardIsSaved();
    }

    [Fact]
    public void A_tap_meant_for_the_rent_buys_no_slot_that_has_taken_its_place()
    {
        using var level = With("1", "1", "1", "1", "1", "1", "1", "1");
        PlayedLevel.Slots.SlotSystems[8].ChangeSlotType(SlotType.SlotLocked, playOpenSequence: false, calledFromLoad: true);
        MoneyManager.Instance!.SetMoneyAmount(5000);
        level.Tap(8);
        var gold = MoneyManager.Instance.GetCurrentMoneyAmount();
        // Half a second after the purchase, slot 9 is already for sale but a tap must not buy it.
        // A second later the same tap does.
        level.Advance(0.5f);
        level.Tap(9);
        Assert.Equal((SlotType.SlotLocked, gold), (PlayedLevel.Slots.SlotSystems[9].SlotType, MoneyManager.Instance.GetCurrentMoneyAmount()));

        level.Advance(1);
        level.Tap(9);
        Assert.Equal(SlotType.SlotOpened, PlayedLevel.Slots.SlotSystems[9].SlotType);
    }

    /// <summary>The page's close button lies over the top of the slot.</summary>
    [Fact]
    public void A_double_click_on_the_slot_does_not_close_the_page_that_sells_it()
    {
        using var level = With();
        // With no rent booster left, a tap on the slot opens the page that sells it.
        BoosterController.Of(RENT)!.ChangeAmount(0, additive: false);
        level.Frame();
        var top = Rented.OnScreen() + new Vector2(0, 140);
        level.Tap(top);
        level.Advance(0.15f);
        level.Tap(top);
        level.Advance(1);
        Assert.True(BuyBoosterMenu.Instance!.Object.IsActive);

        // The same point closes the page once it has been open for a while, which proves that the
        // second tap did hit the close button.
        level.Tap(top);
        level.Advance(1);
        Assert.False(BuyBoosterMenu.Instance.Object.IsActive);
    }

    [Fact]
    public void The_time_stands_while_a_panel_covers_the_board()
    {
        using var level = With("1 3", "1", "1", "1", "1");
        level.Use(RENT);
        level.Advance(1);
        RestartUIController.Instance!.Ask(RestartLocation.Settings);
        var left = Rented.GetCloseTimer();
        level.Advance(20);
        Assert.Equal(left, Rented.GetCloseTimer(), tolerance: 0.1f);

        level.PressBack();
        level.Advance(5);
        Assert.Equal(left - 5, Rented.GetCloseTimer(), tolerance: 0.5f);
    }

    /// <summary>At the restart point the rented slot was the tenth, which is for sale now.</summary>
    [Fact]
    public void A_restart_keeps_the_coins_of_a_rent_that_has_moved_on()
    {
        using var level = RentedBehindASlotForSale();
        // Both records must be made before slot 8 is bought, so that the restart goes back to a
        // state in which slot 9 was the rented one.
        PlayedLevel.Slots.FetchSaveableSlotsList();
        LevelUpPointsController.Instance!.SaveCheckPoint();
        level.Tap(8);
        level.Advance(1);

        RestartController.Instance!.RestartButtonClicked();
        level.Advance(3);
        Assert.Single(PlayedLevel.Slots.GetAllCoinsInTheGame(), static coin => coin.vudoIndex == 2);
    }

    /// <summary>43 of 50 places are filled, and no move is left.</summary>
    [Theory]
    [InlineData(null, 5000)]
    [InlineData(HAMMER, 0)]
    [InlineData(SHUFFLE, 0)]
    [InlineData(RENT, 0)]
    public void A_stuck_board_keeps_pointing_at_what_helps(BoosterTypes? owned, int gold)
    {
        using var level = With("1 2 1 2 1 2 1 2 1", "2 1 2 1 2 1 2 1 2", "1 2 1 2 1 2 1 2 3", "1 2 1 2 1 2 1 4", "1 2 1 2 1 2 1 5");
        MoneyManager.Instance!.SetMoneyAmount(gold);
        // When owned is null, the comparison holds for every booster, so all of them are emptied
        // and only the gold can help.
        foreach (var booster in BoosterInfo.All.Where(booster => booster.Type != owned))
            BoosterController.Of(booster.Type)!.ChangeAmount(0, additive: false);

        ControlAndCheckManager.Instance!.RecheckBoard();
        PlayedLevel.Slots.HasAnyMergeableSlotSystems();
        level.Advance(3);

        Assert.Equal(GameStates.PLAYING, GameStateManager.Instance!.GetCurrentGameState());
        Assert.Equal(owned is null, PlayedLevel.Slots.GetFirstLockedSlot()!.SlotLocked.IsTutorialHandShown);
        Assert.All(BoosterInfo.All, booster => Assert.Equal(booster.Type == owned, BoosterButtonBase.Of(booster.Type)!.IsIndicating));
        // Seven places are still free, so only the hand or the button points the way. The sentence
        // is for a full board, as in the next test.
        Assert.Null(Bar.Advice.Target);
    }

    /// <summary>The sentence goes when the booster is taken, comes back when it is put down, and ends with its use.</summary>
    [Theory]
    [InlineData(HAMMER)]
    [InlineData(RENT)]
    public void A_full_board_explains_which_booster_helps(BoosterTypes owned)
    {
        const string Full = "1 2 1 2 1 2 1 2 1 2";
        using var level = With(Full, Full, Full, Full, Full);
        foreach (var booster in BoosterInfo.All.Where(booster => booster.Type != owned))
            BoosterController.Of(booster.Type)!.ChangeAmount(0, additive: false);

        ControlAndCheckManager.Instance!.RecheckBoard();
        level.Advance(3);
        Assert.Equal(owned, Bar.Advice.Target?.BoosterType);

        level.Use(owned);
        level.Advance(1);
        Assert.Null(Bar.Advice.Target);
        // Use already starts the rent, so there is nothing to put down. The hammer still waits for
        // a target, so PressBack can cancel it and a tap on slot 0 spends it.
        if (owned == RENT)
            return;

        level.PressBack();
        level.Advance(2);
        Assert.Equal(owned, Bar.Advice.Target?.BoosterType);

        level.Use(owned);
        level.Tap(0);
        level.Advance(3);
        Assert.Null(Bar.Advice.Target);
    }

    /// <summary>The tenth slot is rented and holds the first one's coin; the ninth can be bought.</summary>
    static PlayedLevel RentedBehindASlotForSale()
    {
        // Eight opened slots take the indexes 0 to 7. Index 8 is then locked for sale, which
        // leaves index 9 to the rent. Moving from slot 0 takes only its top coin, the 3.
        var level = With("1 3", "1", "1", "1", "1", "1", "1", "1");
        PlayedLevel.Slots.SlotSystems[8].ChangeSlotType(SlotType.SlotLocked, playOpenSequence: false, calledFromLoad: true);
        MoneyManager.Instance!.SetMoneyAmount(5000);
        level.Use(RENT);
        level.Move(0, 9);
        level.Advance(1);
        return level;
    }
}
