/*
 * Checks when a level counts as stuck and what the player can do then: play on for gold or an ad,
 * give up, try again or go home. Most tests start from lastMove through WithoutGold, make the
 * final move and wait for the panel, often by way of MakeStuck. The check runs with a delay, so
 * the tests advance time before looking at State and Panel. Gold matters to the verdict itself,
 * because a locked slot the player can afford keeps the level going; it is therefore set to zero
 * first and handed out later.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class NoMoreMovesTests
{
    /// <summary>One move is left: the front coins of the first slot onto those of the second one.</summary>
    static readonly string[] lastMove =
        ["1 2 1 2 1 2 1 2 1 1", "2 1 2 1 2 1 2 1", "2 1 2 1 2 1 2 1 2 1", "2 1 2 1 2 1 2 1 2 1", "2 1 2 1 2 1 2 1 2 1"];

    static NoMoreMovesPanel Panel => NoMoreMovesPanel.Instance!;

    /// <summary>
    /// Needs an open section; without one this throws instead of returning an empty title.
    /// </summary>
    static string Shown => Panel.CurrentSection!.Title;

    /// <summary>
    /// Hidden buttons are left out, so the list holds what the player can press at that moment.
    /// </summary>
    static List<NoMoreMovesReviveButton> FrameStrip => Panel.CurrentSection!.Object.AllInChildren<NoMoreMovesReviveButton>(hidden: false);

    static GameStates State => GameStateManager.Instance!.GetCurrentGameState();

    /// <summary>
    /// Slots 0 to 3 are full, so slot 4 decides. The last coin of a slot is its front. With eight
    /// coins and a 1 in front, slot 4 has room for the pair of 1s from slot 3; with nine coins one
    /// place is left for that pair, so no move remains.
    /// </summary>
    [Theory]
    [InlineData(true, "2 2 2 4 4 4 4 3 3 3")]
    [InlineData(true, "2 2 2 4 4 4 4 6")]
    [InlineData(false, "2 2 2 4 4")]
    [InlineData(false, "2 2 2 2 2 2 2")]
    [InlineData(false, "2 2 2 4 4 4 4 1")]
    [InlineData(true, "2 2 2 4 4 4 4 1 1", "4 4 5 5 6 6 1 2 1 1")]
    [InlineData(false, "")]
    public void The_level_fails_when_no_move_is_left(bool isStuck, params string[] slots)
    {
        using var level = WithoutGold("5 5 6 6 1 1 2 2 3 3", "3 3 4 4 5 5 6 6 2 2", "1 1 2 2 3 3 4 4 5 5", "4 4 5 5 6 6 1 2 1 1");
        // Fills from the back: the first text goes to slot 4 and the second to slot 3.
        foreach (var (i, coins) in slots.Index())
            level.Fill(4 - i, coins);

        // Filling slots isn't a player's move, so the check is started by hand.
        ControlAndCheckManager.Instance!.CheckEmptySlotCountOpenedAndRentable();
        level.Advance(2);

        Assert.Equal(isStuck ? GameStates.LEVEL_FAIL : GameStates.PLAYING, State);
        Assert.Equal(isStuck, Panel.Object.IsActive);
    }

    /// <summary>The deal fills the board, and the last two coins complete a slot.</summary>
    [Fact]
    public void The_level_does_not_fail_during_a_merge()
    {
        const string Full = "2 1 2 1 2 1 2 1 2 2";
        using var level = WithoutGold(Full, "1 1 1 1 1 1 1 1", Full, Full, Full);
        level.Tap(GamePlayUIController.Instance!.DealButton);
        // The deal has to put its coins down first, as the slot isn't complete before that.
        Assert.True(level.Game.AdvanceUntil(() => level.TakeEvents(EventTypes.DEAL).Length > 0));

        level.Advance(0.7f);
        level.Tap(GamePlayUIController.Instance.MergeButton);
        // Long enough for a delayed check to fail the level if it had judged the full board before
        // the merge made room. The ten coins 1 become two coins 2.
        level.Advance(3);

        Assert.Equal((GameStates.PLAYING, "2 2"), (State, level.Coins.Split(" | ")[1]));
    }

    /// <summary>In the first levels it is free, and giving up isn't offered.</summary>
    [Theory]
    [InlineData(5, 100, 100)]
    [InlineData(6, 1000, 250)]
    [InlineData(6, 750, 0)]
    public void A_stuck_player_plays_on_with_a_shuffled_board(int newestValue, int money, int left)
    {
        // Playing on costs 750 once value 6 is open: 1000 leaves 250, and 750 leaves nothing. At
        // value 5 the 100 gold isn't touched.
        using var level = WithoutGold(lastMove);
        GlobalVariables.CurrentLevelData.SetLastOpenedVudoNumber(newestValue);
        level.Move(0, 1);
        level.Advance(0.5f);
        // A slot is touched between the last move and the rescue. The tap at the end of the test
        // shows that slots can still be lifted afterwards.
        level.Tap(2);
        level.Advance(1);
        // Paid out after the level has failed, since enough gold beforehand would make a locked
        // slot affordable and keep the panel away.
        MoneyManager.Instance!.ChangeMoneyAmount(money);
        Assert.Equal(newestValue >= 6, IsShown("GIVE UP"));

        level.Tap("PLAY ON");
        level.Advance(3);

        Assert.Equal((GameStates.PLAYING, false), (State, Panel.Object.IsActive));
        Assert.Equal(left, MoneyManager.Instance.GetCurrentMoneyAmount());
        // A shuffle has no fixed result, so the test asks for a slot to merge or a possible move.
        // The coins are the failure message, to make a bad shuffle reproducible.
        Assert.True(PlayedLevel.Slots.HasAnyMergeableSlotsWithoutEvents() || PossibleMoves.Exist(SlotContents.Of(PlayedLevel.Slots)), level.Coins);
        var slot = PlayedLevel.Slots.SlotSystems.FindIndex(static slot => !slot.SlotOpened.IsEmptyAllSlots());
        level.Tap(slot);
        Assert.Equal(level[slot], GlobalVariables.HoldedSlotBase);
    }

    [Fact]
    public void A_play_on_is_reported_with_the_objective_as_it_stood_on_the_panel()
    {
        using var level = WithoutGold(lastMove);
        MakeStuck(level);
        MoneyManager.Instance!.ChangeMoneyAmount(1000);
        // Created after the level is stuck, so that what was sent on the way there isn't part of
        // the result.
        var sent = new SentEvents(level.Game);

        level.Tap("PLAY ON");

        // Playing on ends the stuck state, yet the report must still carry the 1 that was true
        // when the button was pressed.
        Assert.Equal("play_on 1", sent.Values("economy", "transaction.name", "additionalData.mission_target.is_nmm"));
    }

    /// <summary>Each section shows what would be lost. Trying again needs a heart besides the borrowed one.</summary>
    [Theory]
    [InlineData(5, false, "NO MORE MOVES", "GIVE UP?", "LEVEL 1 FAILED")]
    [InlineData(2, true, "NO MORE MOVES", "GIVE UP?", "LEVEL 1 FAILED")]
    [InlineData(1, true, "NO MORE MOVES", "GIVE UP?", "LEVEL 1 FAILED", "HEARTS")]
    [InlineData(0, false, "NO MORE MOVES", "LEVEL 1 FAILED", "HEARTS")]
    public void Giving_up_shows_the_sections_in_order(int hearts, bool isOneAtStake, params string[] steps)
    {
        using var level = WithoutGold(lastMove);
        GlobalVariables.GameData.BorrowedHeart = isOneAtStake;
        HeartController.Instance!.currentHeartAmount = hearts;
        MakeStuck(level);

        // Without gold the button opens the shop and the level stays failed. Going back has to
        // return to the section that was open before.
        level.Tap("PLAY ON");
        Assert.Equal((GameStates.LEVEL_FAIL, true), (State, ShopController.IsOpen));
        level.PressBack();
        List<string> seen = [Shown];
        // Each tap has to lead to the next section. GIVE UP is preferred while it is visible, and
        // the expected number of steps ends the loop even if the order is wrong.
        while (seen.Count < steps.Length)
        {
            level.Tap(IsShown("GIVE UP") ? "GIVE UP" : "TRY AGAIN");
            seen.Add(Shown);
        }

        Assert.Equal(steps, seen);
        if (Shown == "HEARTS")
        {
            // Gold for one refill, which brings the hearts to five. The local count follows, so
            // the last assertion expects four.
            MoneyManager.Instance!.ChangeMoneyAmount(750);
            level.Tap("750");
            level.Tap("CONTINUE");
            hearts = 5;
        }

        level.Tap("TRY AGAIN");
        level.Advance(3);
        // Trying again uses up one heart: five become four, and two become one.
        Assert.Equal((GameStates.PLAYING, hearts - 1), (State, HeartController.Instance!.currentHeartAmount));
    }

    [Fact]
    public void A_player_without_hearts_or_gold_can_still_go_home()
    {
        using var level = WithoutGold(lastMove);
        HeartController.Instance!.currentHeartAmount = 0;
        MakeStuck(level);

        // With no heart to lose, the question whether to give up is skipped and the failed section
        // follows directly.
        level.Tap("GIVE UP");
        Assert.Equal(NMMSections.Failed, Panel.NMMCurrentSection);
        level.Tap("TRY AGAIN");
        Assert.Equal(NMMSections.BuyHeart, Panel.NMMCurrentSection);
        // Leaving the heart offer leads back to the failed section, whose first candy button goes
        // home.
        level.Tap("BACK");
        level.Tap(Panel.CurrentSection!.Object.GetInChildren<CandyButton>()!);
        level.Advance(1);

        Assert.Equal(GameStates.MAIN_MENU, State);
    }

    [Fact]
    public void Going_home_restarts_the_level()
    {
        using var level = WithoutGold(lastMove);
        MakeStuck(level);
        // The first tap opens the question, and the second one confirms it.
        level.Tap("GIVE UP");
        level.Tap("GIVE UP");
        level.Advance(1);
        level.Tap(Panel.CurrentSection!.Object.GetInChildren<CandyButton>()!);
        level.Advance(1);
        Assert.Equal(GameStates.MAIN_MENU, State);

        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.Advance(3);
        // Dealing is checked right after the tap, without advancing time, because it is a passing
        // state. It shows that the new board takes input.
        level.Tap(GamePlayUIController.Instance!.DealButton);
        Assert.Equal((GameStates.PLAYING, true), (State, DealController.Instance!.IsDealing));
    }

    [Fact]
    public void With_restarts_disabled_giving_up_returns_to_the_board()
    {
        using var level = WithoutGold(lastMove);
        GlobalVariables.RemoteConfigRecord.NMMRestartActive = false;
        GlobalVariables.GameData.Player.ShuffleUnLocked = true;
        var button = BoosterMenuUI.Instance!.ShuffleBooster;
        MakeStuck(level);
        // The booster isn't highlighted while the panel is open, so the highlight seen later must
        // come from returning to the board.
        Assert.False(button.IsIndicating);

        level.Tap("GIVE UP");
        level.Advance(2);
        // The board is as stuck as before, but play resumes and the shuffle booster is pointed out
        // as a way on.
        Assert.Equal((GameStates.PLAYING, false, true), (State, Panel.Object.IsActive, button.IsIndicating));
        level.Tap(2);
        Assert.Equal(level[2], GlobalVariables.HoldedSlotBase);
    }

    /// <summary>A player who can't pay may watch an ad, once a day here. An ad that ends after they left revives nothing.</summary>
    [Theory]
    [InlineData("waits", GameStates.PLAYING)]
    [InlineData("goes home", GameStates.MAIN_MENU)]
    [InlineData("tries again", GameStates.PLAYING)]
    public void A_rewarded_ad_revives_the_level(string meanwhile, GameStates end)
    {
        using var level = WithoutGold(lastMove);
        // With a cap of one, a single paid ad uses up the allowance, which the last assertion
        // relies on.
        TestAds.Configure(static setup => setup.RVCapRemoteData.RVCapRevive = 1);
        MakeStuck(level);

        // Single also checks that exactly one revive button is visible.
        level.Tap(FrameStrip.Single());
        if (meanwhile == "goes home")
            RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.NoMoreMoves);
        else if (meanwhile == "tries again")
            RestartController.Instance!.RestartButtonClicked();

        // The player's departure has to take effect before the ad ends, or its reward would still
        // meet the old panel.
        level.Advance(2);
        level.WatchAd();
        level.Advance(3);
        var isPaid = meanwhile == "waits";
        // Waiting and trying again both end in PLAYING, so the revive count is what tells a paid
        // revive from a mere restart.
        Assert.Equal((end, isPaid ? 1 : 0), (State, GetSetPlayerDataValues.GetReviveUsedCount()));
        Assert.Equal(isPaid, RVCapControllerForRevive.Instance!.IsEmpty());
    }

    [Theory]
    [InlineData(600, 0)]
    [InlineData(0, 1)]
    public void An_affordable_slot_or_owned_booster_is_highlighted(int money, int shuffles)
    {
        using var level = WithoutGold(lastMove);
        GlobalVariables.GameData.Player.ShuffleUnLocked = true;
        GetSetPlayerDataValues.SetShuffleCountBooster(shuffles);
        var button = BoosterMenuUI.Instance!.ShuffleBooster;
        // Set before the last move because the check weighs it: 600 gold is enough for the locked
        // slot, and in the other case the single shuffle is the way out.
        MoneyManager.Instance!.SetMoneyAmount(money);

        level.Move(0, 1);
        level.Advance(3);

        Assert.Equal(GameStates.PLAYING, State);
        Assert.Equal(money > 0, PlayedLevel.Slots.GetFirstLockedSlot()!.SlotLocked.IsTutorialHandShown);
        Assert.Equal(shuffles > 0, button.IsIndicating);
    }

    [Fact]
    public void Gold_that_comes_just_in_time_gives_the_menu_back()
    {
        // The five slots hold ten coins each, so nothing can be moved, and the check finds the
        // level stuck without a move being made.
        using var level = WithoutGold([.. lastMove[2..], "1 2 1 2 1 2 1 2 1 2", "1 2 1 2 1 2 1 2 1 2"]);
        ControlAndCheckManager.Instance!.CheckEmptySlotCountOpenedAndRentable();
        // Makes sure the check is already under way when the gold arrives; otherwise this would be
        // a plain case of a player with money.
        Assert.NotEmpty(level.TakeEvents(EventTypes.NMM_Calculation_Started));
        MoneyManager.Instance!.ChangeMoneyAmount(600);
        level.Advance(2);
        level.PressBack();
        // The back key opening the settings shows that the menu isn't left blocked by the
        // cancelled failure.
        Assert.Equal((GameStates.PLAYING, true), (State, AccordionSettingsUIController.Instance!.Object.IsActive));
    }

    [Fact]
    public void The_panel_does_not_cover_a_player_who_is_buying_a_booster()
    {
        using var level = WithoutGold(lastMove);
        level.Move(0, 1);
        Assert.True(level.Game.AdvanceUntil(() => level.TakeEvents(EventTypes.NMM_Calculation_Started).Length > 0));
        // Opened while the check is running, so its verdict arrives with the menu on screen.
        BuyBoosterMenu.Open(BoosterTypes.SHUFFLE);
        level.Advance(5);
        Assert.Equal((GameStates.PLAYING, false), (State, Panel.Object.IsActive));

        // Closing the menu must bring the panel after all: the failure was put off, not dropped.
        level.PressBack();
        level.Advance(2);
        Assert.Equal((GameStates.LEVEL_FAIL, true), (State, Panel.Object.IsActive));
    }

    /// <summary>The level's obstacle lies on the only slot with room.</summary>
    [Fact]
    public void A_level_that_begins_stuck_is_freed_and_stays_so_for_later_restarts()
    {
        using var level = WithoutGold([.. lastMove[2..], "1 2 1 2 1 2 1 2 1 2", "2 1"]);
        var saved = GlobalVariables.CurrentLevelData;
        // Slots 0 to 3 are full and the last one has room but is frozen, so no move exists. Both
        // sets of records are changed, so the current board and the one for a restart agree.
        foreach (var records in new[] { saved.Slots, saved.SlotInitialDatas })
            records[4].SetFrozenSlot(true, 3, 3);

        LevelUpPointsController.Instance!.SaveCheckPoint();
        // The second round shows that the rescue also holds for a later restart and isn't used up
        // by the first.
        for (var attempt = 0; attempt < 2; attempt++)
        {
            RestartController.Instance!.RestartButtonClicked();
            level.Advance(5);
            // The slot is still frozen, so the level wasn't freed by removing its obstacle.
            Assert.Equal((GameStates.PLAYING, true), (State, PlayedLevel.Slots.SlotSystems[4].GetIsFrozen()));
        }
    }

    [Fact]
    public void A_level_that_begins_stuck_after_a_kill_is_freed()
    {
        using var level = WithoutGold([.. lastMove[2..], "1 2 1 2 1 2 1 2 1 2", "2 1"]);
        foreach (var records in new[] { GlobalVariables.CurrentLevelData.Slots, GlobalVariables.CurrentLevelData.SlotInitialDatas })
            records[4].SetFrozenSlot(true, 3, 3);

        LevelUpPointsController.Instance!.SaveCheckPoint();
        // The kill discards unsaved changes, so the frozen board has to be written first.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        level.Kill();
        level.AdvanceUntil(static () => State == GameStates.PLAYING);
        level.Advance(1);
        // Asks for the check explicitly, so the test doesn't pass merely because nothing looked
        // for moves after the start.
        ControlAndCheckManager.Instance!.CheckEmptySlotCountOpenedAndRentable();
        level.Advance(4);
        Assert.Equal((GameStates.PLAYING, true), (State, PlayedLevel.Slots.SlotSystems[4].GetIsFrozen()));
    }

    /// <summary>The panel waits while popups are blocked, for example without a network.</summary>
    [Fact]
    public void The_panel_opens_when_popups_are_unblocked_and_after_a_restart()
    {
        using var level = WithoutGold(lastMove);
        // The panel's own object serves as the key of the blocker, and the same one has to be
        // passed to remove it.
        UIShowController.Instance!.RegisterOfferPresentationBlocker(Panel.Object);
        level.Move(0, 1);
        level.Advance(3);
        Assert.False(Panel.Object.IsActive);

        UIShowController.Instance.UnregisterOfferPresentationBlocker(Panel.Object);
        // Shows what was waiting as soon as nothing else is open.
        UIShowController.Instance.TryShowNextOfferIfIdle();
        Assert.True(Panel.Object.IsActive);

        // The saved board is still stuck, so the panel has to return without another move.
        level.Restart();
        level.Advance(2);
        Assert.True(Panel.Object.IsActive);
    }

    /// <summary>A coin is still moving when the ad or purchase completes, so the reward has to wait.</summary>
    [Fact]
    public void An_earned_revive_is_kept_until_it_can_be_applied()
    {
        using var level = WithoutGold(lastMove);
        MakeStuck(level);
        var controller = NoMoreMovesController.Instance!;
        // A reward carries the context in which it was earned. One from another context is refused
        // and leaves nothing to apply.
        Assert.False(controller.RememberReviveReward(controller.ReviveRewardContext - 1));
        Assert.False(controller.TryApplyPendingReviveReward());

        var coin = level[2].GetAllAttachedCoins()[0];
        // Set by hand to hold the board in the state in which a revive can't be applied.
        coin.isMoving = true;
        controller.PlayOnByLifeSaver();
        Assert.True(controller.RememberReviveReward(controller.ReviveRewardContext));
        Assert.False(controller.TryApplyPendingReviveReward());
        Assert.True(Panel.Object.IsActive);
        coin.isMoving = false;

        // With value 8 open, playing on would cost gold and the player has none. The level resumes
        // and the balance stays at zero, so the kept reward has paid for it.
        level.Tap(Scenes.Find<NoMoreMovesPlayOnButton>(hidden: false)!);
        Assert.Equal((GameStates.PLAYING, 0), (State, MoneyManager.Instance!.GetCurrentMoneyAmount()));
        level.Advance(3);
        // One more reward can be applied once the board has settled, and after that none is left.
        Assert.True(controller.TryApplyPendingReviveReward());
        Assert.False(controller.TryApplyPendingReviveReward());
    }

    /// <summary>Makes the last move, in a level that asks for coins and offers to give up.</summary>
    static void MakeStuck(PlayedLevel level)
    {
        // Value 8 is past the first levels, so GIVE UP is offered and playing on has its price.
        GlobalVariables.CurrentLevelData.SetLastOpenedVudoNumber(8);
        // The pair of 1s fills the second slot to ten. The first slot then shows a 2 while the
        // other fronts are 1s, so its two free places are of no use.
        level.Move(0, 1);
        level.Advance(3);
    }

    /// <summary>
    /// Looks for a visible button with a visible label of exactly this text, so a longer caption
    /// doesn't count.
    /// </summary>
    static bool IsShown(string button) =>
        Scenes.All<CandyButton>(hidden: false).Exists(shown => shown.Object.AllInChildren<Label>(hidden: false).Exists(label => label.Text == button));

    /// <summary>
    /// Takes away gold and rentals after the level is built, so that neither offers a way out of a
    /// stuck board. The caller owns the returned level and has to dispose it.
    /// </summary>
    static PlayedLevel WithoutGold(params string[] slots)
    {
        var level = new PlayedLevel(slots);
        MoneyManager.Instance!.SetMoneyAmount(0);
        RentBoosterController.Instance!.ChangeAmount(0, additive: false);
        return level;
    }
}
