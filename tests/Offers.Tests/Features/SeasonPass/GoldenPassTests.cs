/*
 * Buys the golden pass at awkward moments: at a crash, on a full disk, after the season has ended
 * and on the panel of a stuck level. Each test builds its own PlayedLevel, puts a season at step 3
 * with Start, moves the clock with SkipHours and then lets the game run with Advance or WaitFor
 * before it looks at pages, gold or orders. A skip of 24 * 30 hours carries the clock past the end
 * of the season. StuckBesideOffer prepares the two tests that begin inside a level without moves.
 */
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Services;
using static Game.Tests.Features.PlayedSeason;

namespace Game.Tests.Features;

public sealed class GoldenPassTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(24 * 30)]
    public void A_paid_pass_survives_a_crash_at_every_write_even_if_the_season_has_ended(double hoursLater)
    {
        using var level = new PlayedLevel(Player);
        Start(step: 3);
        // The season must be on disk before the recording files are installed, so that every
        // recorded folder holds a started season to which the pass can belong.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        var disk = new InterruptionPoints(level.Host.Folder);
        SaveLoadController.Instance.Facade = new(files: disk);
        level.Buy(IAPProductType.season_pass);
        level.Advance(1);
        level.SkipHours(hoursLater);
        Assert.NotEmpty(disk.Folders);
        // Each folder is the state in which a crash would have left the disk. The game is pointed
        // at it and killed, and must then come up with the pass and without an open order. ToList
        // copies the list first, so writes made inside the loop can't disturb it.
        foreach (var folder in disk.Folders.ToList())
        {
            level.Host.Folder = folder;
            level.Kill();
            Assert.True(Data.IsVip);
            Assert.Empty(IStore.Current.OpenOrders);
            Assert.True(TryClaim([1, 2], isPaidTrack: true));
            // The player begins with 100 gold, and the golden rewards of steps 1 and 2 together
            // add 1000.
            Assert.Equal(1100, Gold);
        }
    }

    [Fact]
    public void A_pass_that_arrives_after_the_season_has_closed_is_refunded()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 3);
        // A full disk keeps the pass from being saved, so the order stays open while the season is
        // disabled. Only then does the disk take writes again, and the order meets a closed
        // season.
        var disk = new TestDisk { IsFull = true };
        SaveLoadController.Instance!.Facade = new(files: disk);
        level.Buy(IAPProductType.season_pass);
        SeasonPassDebug.UpdateState(SeasonPassState.Disable);
        disk.IsFull = false;
        level.Advance(3);

        Assert.False(Data.IsVip);
        Assert.Empty(IStore.Current.OpenOrders);
    }

    [Fact]
    public void The_pass_is_not_sold_once_its_season_has_ended_behind_the_page()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 3);
        SeasonPassUiController.Instance!.ShowBuy("");
        level.WaitFor<SeasonPassBuyCanvas>();
        level.SkipHours(24 * 30);
        level.Advance(2);
        Assert.False(HomeTurn.IsOpen<SeasonPassBuyCanvas>());
        level.WaitFor<SeasonPassCompleteCanvas>();
    }

    [Fact]
    public void The_shop_takes_the_pass_off_its_shelf_when_the_season_ends()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 3);
        EventTypes.SHOP_BUTTON_CLICKED.Raise(new OpenShopEParams(ShopOpenType.Normal, ShopOpenFrom.ShopButtonClicked));
        level.WaitFor<SeasonPassPack>();
        level.SkipHours(24 * 30);
        level.Advance(2);
        Assert.True(ShopController.IsOpen);
        Assert.False(HomeTurn.IsOpen<SeasonPassPack>());
    }

    [Fact]
    public void The_end_page_lists_the_golden_rewards_of_a_pass_that_is_paid_while_it_is_open()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 3);
        SeasonPassUiController.Instance!.ShowBuy("");
        level.WaitFor<SeasonPassBuyCanvas>();
        // The price is tapped while the season runs, but Pay follows only when the end page is
        // already open. That page has to pick up the golden rewards late: 25 free and 1000 golden
        // gold give the label 1,025, and with the first 100 the player has 1125.
        level.TapPrice(IAPProductType.season_pass);
        level.SkipHours(24 * 30);
        level.WaitFor<SeasonPassCompleteCanvas>();
        level.Pay();
        level.Tap("CONTINUE");
        level.Advance(1);
        Assert.Contains(Scenes.All<Label>(hidden: false), static label => label.Text == "1,025");
        level.Tap("CLAIM");
        Assert.Equal(1125, Gold);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(24 * 30)]
    public void Bought_on_the_stuck_panel_it_plays_the_level_on_once(double hoursBeforePaying)
    {
        using var level = StuckBesideOffer();
        level.Tap("ACTIVATE");
        level.WaitFor<SeasonPassBuyCanvas>();
        // Empties the record, so that the single PLAYON below can only come from this purchase.
        level.TakeEvents();
        level.TapPrice(IAPProductType.season_pass);
        level.SkipHours(hoursBeforePaying);
        level.Advance(1);
        level.Pay();
        level.Tap("CONTINUE");
        Assert.True(level.Game.AdvanceUntil(static () => !HomeTurn.IsOpen<NoMoreMovesPanel>() && GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));

        Assert.True(Data.IsVip);
        Assert.Single(level.TakeEvents(EventTypes.PLAYON));
        Assert.False(HomeTurn.IsOpen<SeasonPassBuyCanvas>());
        // With the pass the hearts go up to 8 instead of 5.
        Assert.Equal(8, HeartController.Instance!.currentHeartAmount);
    }

    [Fact]
    public void The_end_of_the_season_takes_its_card_off_the_stuck_panel()
    {
        using var level = StuckBesideOffer();
        Assert.True(IsOffered());

        level.SkipHours(24 * 30);
        level.Advance(1);
        Assert.False(IsOffered());

        static bool IsOffered() => Scenes.All<Label>(hidden: false).Exists(static label => label.Text == "ACTIVATE");
    }

    /// <summary>
    /// Fills the slots with alternating colours so that no move is left, then turns the offers
    /// beside the panel to the card with ACTIVATE. The caller owns the returned level and must
    /// dispose of it.
    /// </summary>
    static PlayedLevel StuckBesideOffer()
    {
        var level = new PlayedLevel(Player with { InLevel = true });
        Start(step: 3);
        for (var slot = 0; slot < PlayedLevel.Slots.SlotSystems.Count; slot++)
            level.Fill(slot, "2 1 2 1 2 1 2 1 2 1");

        ControlAndCheckManager.Instance!.CheckEmptySlotCountOpenedAndRentable();
        level.WaitFor<NoMoreMovesPanel>();
        NoMoreMovesPanel.Instance!.ActivationDrillOffer_HomePage(false);
        The<NoMoreMovesSpecialOfferCarousel>()!.ShowNextPage();
        return level;
    }
}
