using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class NoMoreMovesTests
{
    /// <summary>One move is left: the front coins of the first slot onto those of the second one.</summary>
    static readonly string[] lastMove =
        ["1 2 1 2 1 2 1 2 1 1", "2 1 2 1 2 1 2 1", "2 1 2 1 2 1 2 1 2 1", "2 1 2 1 2 1 2 1 2 1", "2 1 2 1 2 1 2 1 2 1"];

    static NoMoreMovesPanel Panel => NoMoreMovesPanel.Instance!;

    static string Shown => Panel.CurrentSection!.Title;

    static List<NoMoreMovesReviveButton> FrameStrip => Panel.CurrentSection!.Object.AllInChildren<NoMoreMovesReviveButton>(hidden: false);

    static GameStates State => GameStateManager.Instance!.GetCurrentGameState();

    [Theory]
    [InlineData(true, "2 2 2 4 4 4 4 3 3 3")]
    [InlineData(true, "2 2 2 4 4 4 4 6")]
    [InlineData(false, "2 2 2 4 4")]
    [InlineData(false, "2 2 2 2 2 2 2")]
    [InlineData(false, "2 2 2 4 4 4 4 1")]
    [InlineData(true, "2 2 2 4 4 4 4 1 1", "4 4 5 5 6 6 1 2 1 1")]
    [InlineData(false, "")]
    public void The_level_fails_when_nothing_goes_any_more(bool isStuck, params string[] slots)
    {
        using var level = Poor("5 5 6 6 1 1 2 2 3 3", "3 3 4 4 5 5 6 6 2 2", "1 1 2 2 3 3 4 4 5 5", "4 4 5 5 6 6 1 2 1 1");
        foreach (var (i, coins) in slots.Index())
            level.Fill(4 - i, coins);

        ControlAndCheckManager.Instance!.CheckEmptySlotCountOpenedAndRentable();
        level.Advance(2);

        Assert.Equal(isStuck ? GameStates.LEVEL_FAIL : GameStates.PLAYING, State);
        Assert.Equal(isStuck, Panel.Object.IsActive);
    }

    /// <summary>In the first levels it is free, and giving up isn't offered.</summary>
    [Theory]
    [InlineData(5, 100, 100)]
    [InlineData(6, 1000, 250)]
    [InlineData(6, 750, 0)]
    public void A_stuck_player_plays_on_with_a_shuffled_board(int newestValue, int money, int left)
    {
        using var level = Poor(lastMove);
        GlobalVariables.CurrentLevelData.SetLastOpenedVudoNumber(newestValue);
        level.Move(0, 1);
        level.Advance(0.5f);
        level.Tap(2);
        level.Advance(1);
        MoneyManager.Instance!.ChangeMoneyAmount(money);
        Assert.Equal(newestValue >= 6, IsShown("GIVE UP"));

        level.Tap("PLAY ON");
        level.Advance(3);

        Assert.Equal((GameStates.PLAYING, false), (State, Panel.Object.IsActive));
        Assert.Equal(left, MoneyManager.Instance.GetCurrentMoneyAmount());
        Assert.True(PlayedLevel.Slots.HasAnyMergeableSlotsWithoutEvents() || PossibleMoves.Exist(SlotContents.Of(PlayedLevel.Slots)), level.Coins);
        var slot = PlayedLevel.Slots.SlotSystems.FindIndex(static slot => !slot.SlotOpened.IsEmptyAllSlots());
        level.Tap(slot);
        Assert.Equal(level[slot], GlobalVariables.HoldedSlotBase);
    }

    /// <summary>At each step he sees what he would lose. Another try needs a heart besides the one at stake.</summary>
    [Theory]
    [InlineData(5, false, "NO MORE MOVES", "GIVE UP?", "LEVEL 1 FAILED")]
    [InlineData(2, true, "NO MORE MOVES", "GIVE UP?", "LEVEL 1 FAILED")]
    [InlineData(1, true, "NO MORE MOVES", "GIVE UP?", "LEVEL 1 FAILED", "HEARTS")]
    [InlineData(0, false, "NO MORE MOVES", "LEVEL 1 FAILED", "HEARTS")]
    public void Who_gives_up_is_led_out_step_by_step(int hearts, bool isOneAtStake, params string[] way)
    {
        using var level = Poor(lastMove);
        GlobalVariables.GameData.BorrowedHeart = isOneAtStake;
        HeartController.Instance!.currentHeartAmount = hearts;
        GetStuck(level);

        level.Tap("PLAY ON");
        Assert.Equal(GameStates.LEVEL_FAIL, State);
        List<string> seen = [Shown];
        while (seen.Count < way.Length)
        {
            level.Tap(IsShown("GIVE UP") ? "GIVE UP" : "TRY AGAIN");
            seen.Add(Shown);
        }

        Assert.Equal(way, seen);
        if (Shown == "HEARTS")
        {
            MoneyManager.Instance!.ChangeMoneyAmount(750);
            level.Tap("750");
            level.Tap("CONTINUE");
            hearts = 5;
        }

        level.Tap("TRY AGAIN");
        level.Advance(3);
        Assert.Equal((GameStates.PLAYING, hearts - 1), (State, HeartController.Instance!.currentHeartAmount));
    }

    [Fact]
    public void Who_has_neither_hearts_nor_coins_can_still_go_home()
    {
        using var level = Poor(lastMove);
        HeartController.Instance!.currentHeartAmount = 0;
        GetStuck(level);

        level.Tap("GIVE UP");
        level.Tap("TRY AGAIN");
        level.Tap("BACK");
        level.Tap(Panel.CurrentSection!.Object.GetInChildren<CandyButton>()!);
        level.Advance(1);

        Assert.Equal(GameStates.MAIN_MENU, State);
    }

    [Fact]
    public void Who_goes_home_begins_the_level_anew_next_time()
    {
        using var level = Poor(lastMove);
        GetStuck(level);
        level.Tap("GIVE UP");
        level.Tap("GIVE UP");
        level.Advance(1);
        level.Tap(Panel.CurrentSection!.Object.GetInChildren<CandyButton>()!);
        level.Advance(1);
        Assert.Equal(GameStates.MAIN_MENU, State);

        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.Advance(3);
        level.Tap(GamePlayUIController.Instance!.DealButton);
        Assert.Equal((GameStates.PLAYING, true), (State, DealController.Instance!.IsDealing));
    }

    [Fact]
    public void Where_nobody_can_try_again_giving_up_leads_back_to_the_board_and_its_boosters()
    {
        using var level = Poor(lastMove);
        GlobalVariables.RemoteConfigRecord.NMMRestartActive = false;
        GlobalVariables.GameData.Player.ShuffleUnLocked = true;
        var button = TableManager.Instance!.Object.AddChild("Shuffle").Add<ShuffleButton>();
        GetStuck(level);
        Assert.False(button.IsIndicated);

        level.Tap("GIVE UP");
        level.Advance(2);
        Assert.Equal((GameStates.PLAYING, false, true), (State, Panel.Object.IsActive, button.IsIndicated));
        level.Tap(2);
        Assert.Equal(level[2], GlobalVariables.HoldedSlotBase);
    }

    /// <summary>Who can't pay may watch a film instead, once a day here. It is no use any more when it ends after he has left.</summary>
    [Theory]
    [InlineData("waits", GameStates.PLAYING)]
    [InlineData("goes home", GameStates.MAIN_MENU)]
    [InlineData("tries again", GameStates.PLAYING)]
    public void A_film_pays_for_playing_on(string meanwhile, GameStates end)
    {
        using var level = Poor(lastMove);
        var cinema = new FakeAds { IsWatched = true };
        level.Host.AddService(cinema);
        GlobalVariables.RemoteConfigRecord.AdsSetupRemote.RVCapRemoteData.RVCapRevive = 1;
        GetStuck(level);

        level.Tap(FrameStrip.Single());
        if (meanwhile == "goes home")
            RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.NoMoreMoves);
        else if (meanwhile == "tries again")
            RestartController.Instance!.RestartButtonClicked();

        level.Advance(2);
        cinema.End();
        level.Advance(3);
        var isPaid = meanwhile == "waits";
        Assert.Equal((end, isPaid ? 1 : 0), (State, GetSetPlayerDataValues.GetReviveUsedCount()));
        Assert.Equal(isPaid, RVCapControllerForRevive.Instance!.IsEmpty());
    }

    /// <summary>A slot he can pay, or a booster he holds: he only needs to see it.</summary>
    [Theory]
    [InlineData(600, 0)]
    [InlineData(0, 1)]
    public void Whoever_can_still_help_himself_is_shown_how(int money, int shuffles)
    {
        using var level = Poor(lastMove);
        GlobalVariables.GameData.Player.ShuffleUnLocked = true;
        GetSetPlayerDataValues.SetShuffleCountBooster(shuffles);
        var button = TableManager.Instance!.Object.AddChild("Shuffle").Add<ShuffleButton>();
        MoneyManager.Instance!.SetMoneyAmount(money);

        level.Move(0, 1);
        level.Advance(3);

        Assert.Equal(GameStates.PLAYING, State);
        Assert.Equal(money > 0, PlayedLevel.Slots.GetFirstLockedSlot()!.SlotLocked.IsTutorialHandShown);
        Assert.Equal(shuffles > 0, button.IsIndicated);
    }

    /// <summary>While nothing may pop up, for instance without a network, the panel waits.</summary>
    [Fact]
    public void The_panel_comes_up_once_popups_may_and_after_a_new_start()
    {
        using var level = Poor(lastMove);
        UIShowController.Instance!.RegisterOfferPresentationBlocker(Panel.Object);
        level.Move(0, 1);
        level.Advance(3);
        Assert.False(Panel.Object.IsActive);

        UIShowController.Instance.UnregisterOfferPresentationBlocker(Panel.Object);
        UIShowController.Instance.TryShowNextOfferIfIdle();
        Assert.True(Panel.Object.IsActive);

        level.Restart();
        level.Advance(2);
        Assert.True(Panel.Object.IsActive);
    }

    /// <summary>Something is still moving when the video or the purchase is through: what was earned waits.</summary>
    [Fact]
    public void What_the_player_has_earned_waits_until_it_can_help()
    {
        using var level = Poor(lastMove);
        GetStuck(level);
        var controller = NoMoreMovesController.Instance!;
        Assert.False(controller.RememberReviveReward(controller.ReviveRewardContext - 1));
        Assert.False(controller.TryApplyPendingReviveReward());

        var coin = level[2].GetAllAttachedCoins()[0];
        coin.isMoving = true;
        controller.PlayOnByLifeSaver();
        Assert.True(controller.RememberReviveReward(controller.ReviveRewardContext));
        Assert.False(controller.TryApplyPendingReviveReward());
        Assert.True(Panel.Object.IsActive);
        coin.isMoving = false;

        level.Tap("PLAY ON");
        Assert.Equal((GameStates.PLAYING, 0), (State, MoneyManager.Instance!.GetCurrentMoneyAmount()));
        level.Advance(3);
        Assert.True(controller.TryApplyPendingReviveReward());
        Assert.False(controller.TryApplyPendingReviveReward());
    }

    sealed class ShuffleButton : BoosterButtonBase
    {
        public bool IsIndicated { get; private set; }

        public override BoosterTypes BoosterType => BoosterTypes.SHUFFLE;

        public override void IndicateBooster(int repeatAmount) => IsIndicated = true;
    }

    /// <summary>Makes the last move, in a level that asks for coins and offers to give up.</summary>
    static void GetStuck(PlayedLevel level)
    {
        GlobalVariables.CurrentLevelData.SetLastOpenedVudoNumber(8);
        level.Move(0, 1);
        level.Advance(3);
    }

    static bool IsShown(string button) => Scenes.All<CandyButton>(hidden: false).Exists(shown => shown.Text == button);

    static PlayedLevel Poor(params string[] slots)
    {
        var level = new PlayedLevel(slots);
        MoneyManager.Instance!.SetMoneyAmount(0);
        return level;
    }
}
