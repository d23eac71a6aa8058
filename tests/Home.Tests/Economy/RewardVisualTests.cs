/*
 * Checks the visuals around rewards on the home page: flying items, the counters they feed, the
 * chest, the purchase popup, tooltips, layouts and indicators. Gold is booked when a flight is
 * requested, so the flights are only a display that may be delayed, hidden or cut short without
 * changing the balance. Home page flights wait as actions in the event pipeline, which the tests
 * start by hand or let run by advancing time. Start supplies a session with 1000 gold, and most
 * helper objects are added below the Flights controller.
 */
using System.Numerics;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Home.HomeSession;
using ChestReward = Quenmarsh.Vellacor.Endless.RewardChestWithAnimation.RewardChestRewardStruct;

namespace Game.Tests.Economy;

public sealed class RewardVisualTests : IDisposable
{
    readonly PlayedLevel level = Start();

    static MoneyVirtualController Flights => MoneyVirtualController.Instance!;

    static int ItemsInFlight => Scenes.All<ConsumableVirtualBase>(hidden: false).Count;

    /// <summary>
    /// Leaves out gold whose parent group is fully transparent. A parent without a group counts as
    /// visible.
    /// </summary>
    static int ItemsInView => Scenes.All<MoneyVirtual>(hidden: false).Count(static gold => gold.Object.Parent!.Get<Group>() is not { Alpha: 0 });

    public void Dispose() => level.Dispose();

    [Fact]
    public void Every_flight_ends_and_grants_nothing_even_if_its_target_is_destroyed()
    {
        var (from, centre) = (Page.PlayButton, MoneyVirtualController.ScreenCenter);
        var target = Flights.TimerTransformPointOnHomepage = Flights.Object.AddChild("Target");
        Flights.SpawnMoneyVirtualAndSetForCanvas(from, 2);
        Flights.SpawnMoneyVirtualAndSetForCanvas(centre, 2, null, target);
        Flights.SpawnMoneyVirtualOnHomepage(centre, 2, null, target);
        Flights.SpawnMoneyVirtualPremiumIAP(centre, 2, null, target);
        Flights.SpawnHeartVirtualAndSetForCanvas(from, 2);
        Flights.SpawnHeartVirtualOnHomepage(centre, 2, null, target);
        Flights.SpawnHeartVirtualPremiumIAP(from, 2, null, target);
        Flights.SpawnBoosterVirtualAndSetForCanvas(BoosterTypes.HAMMER, from, 2);
        Flights.SpawnBoosterOnHomepage(BoosterTypes.UNDO, centre, 2, null, target);
        Flights.SpawnBoosterPremiumIAP(BoosterTypes.SHUFFLE, from, 2, null, target);
        Flights.SpawnHatAndSetForCanvas(centre, 2, target);
        Flights.SpawnTimerVirtualAndSetForCanvas(from, 2);
        Flights.SpawnSkipItCouponVirtualAndSetForCanvas(from, 2);
        Flights.SpawnMoneyVirtualAndSetForCanvas(from, -1);
        // Thirteen calls with two items each give 26, and the count of -1 adds none.
        Assert.Equal(26, ItemsInFlight);

        level.Advance(0.5f);
        // Destroyed in mid-flight, so the items heading there must still finish and vanish instead
        // of hanging or throwing.
        target.Destroy();
        level.Advance(2);
        Assert.Equal((0, 1000f), (ItemsInFlight, GetSetPlayerDataValues.GetMoney()));
    }

    [Fact]
    public void The_home_gold_flight_plays_once_and_removes_only_its_own_action()
    {
        Flights.SpawnMoneyVirtualOnHomepage(MoneyVirtualController.ScreenCenter, 10, null, 50, 1);
        // The 50 gold are in the balance before a single item has moved.
        Assert.Equal((1050f, true), (GetSetPlayerDataValues.GetMoney(), Pipeline.CanSkip));
        Pipeline.TryStartAsyncActionQueueIfPossible();
        Assert.Equal(10, Scenes.All<MoneyVirtual>(hidden: false).Count);

        // A forced action is queued while the gold is flying. When the flight ends it must remove
        // its own entry by id, not whatever is in the queue by then.
        Pipeline.AddAsyncActionToQueue(new(null, 0, "urgent", forced: true));
        Pipeline.TryStartAsyncActionQueueIfPossible();
        level.Advance(2.1f);
        Assert.Equal((true, false), (Pipeline.HasAsyncAction("urgent"), Pipeline.HasAsyncAction(MainPageEventPipelineManager.MoneyActionID)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_gold_of_the_home_page_flies_over_another_page(bool opensMeanwhile)
    {
        Flights.SpawnMoneyVirtualOnHomepage(MoneyVirtualController.ScreenCenter, 10, null, 50, 1);
        Assert.Equal(10, ItemsInView);
        // Covers both orders: the settings open over gold already in flight, or gold is requested
        // while they are open. In the latter case the first flight is given time to end.
        if (!opensMeanwhile)
        {
            level.Advance(3);
            OpenSettings();
            Flights.SpawnMoneyVirtualOnHomepage(MoneyVirtualController.ScreenCenter, 10, null, 50, 1);
        }
        else
        {
            OpenSettings();
        }

        level.Advance(0.3f);
        Assert.Equal(0, ItemsInView);

        static void OpenSettings() => UIShowController.Instance!.AddOffer(SettingsController.Instance!.SelectedSettingsPanel!, 0, showNow: true);
    }

    [Fact]
    public void The_shop_shows_gold_that_is_still_on_its_way_home()
    {
        Flights.SpawnMoneyVirtualOnHomepage(MoneyVirtualController.ScreenCenter, 10, null, 50, 1);
        Footer.OnClickShopButton();
        var gold = ResourcePanelUI.Instance!.MoneyTargetPoint!.GetInParents<ResourcePill>()!;
        // Read once a second, so the shop shows the full 1050 before, during and after the time of
        // the flight.
        for (var second = 0; second < 4; second++)
        {
            Assert.Equal(1050, gold.Value);
            level.Advance(1);
        }
    }

    [Fact]
    public void A_challenge_that_begins_before_the_gold_flies_leaves_the_whole_balance_on_the_counters()
    {
        Footer.OnClickCalendarButton();
        Flights.SpawnMoneyVirtualOnHomepage(MoneyVirtualController.ScreenCenter, 10, null, 50, 1);
        level.Advance(1);
        // Leaves the menu and returns before the queued gold has flown. The counter must not stay
        // behind by the 50 still waiting.
        GameStateManager.Instance!.ChangeState(GameStates.CHALLENGE_MODE);
        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        level.Advance(3);
        Assert.Equal(1050, ResourcePanelUI.Instance!.ShownMoney);
    }

    [Fact]
    public void The_carousel_wraps_around_and_counts_every_quick_tap()
    {
        var carousel = Flights.Object.AddChild("Pages").At(0, 0, 400, 400).Add<InfiniteSwipeCarousel>();
        for (var page = 0; page < 3; page++)
            carousel.Object.AddChild("Page");

        var counter = Kit.Number(Flights);
        carousel.Initialize(counter: counter);
        // Going back from the first of three pages wraps to the third.
        carousel.GoToPrev();
        Assert.Equal("3/3", counter.Text.ToString());

        // No frame runs between the two taps, and both must count: from the third page to the
        // first, then to the second, which has index 1.
        carousel.GoToNext();
        carousel.GoToNext();
        level.Advance(0.5f);
        Assert.Equal((1, "2/3"), (carousel.Page, counter.Text.ToString()));
    }

    [Fact]
    public void The_chest_shows_any_number_of_rewards_side_by_side_with_their_amounts()
    {
        var chest = Flights.Object.AddChild("Chest").Add<RewardChestWithAnimation>();
        chest.SetRewards(
        [
            new(ItemName.money, 250), new(ItemName.hammer, 2), new(ItemName.heart, 0),
            .. new[] { 3600, 3661, 90, 60, 59 }.Select(static seconds => new ChestReward(ItemName.heart_with_second, seconds)),
        ]);
        chest.PlayAnim();
        level.Advance(2.5f);
        Assert.Equal(["250", "x2", "", "1h", "1h 1m", "1m 30s", "1m", "59s"], chest.Rewards.Select(static slot => slot.RewardAmountText));
        var areas = chest.Rewards.ConvertAll(static slot => slot.ScreenArea());
        // Each area intersects itself, so a count of exactly one means that it overlaps no other.
        Assert.All(areas, area => Assert.True(Screen.SafeArea.Contains(area) && areas.Count(area.IntersectsWith) == 1));

        // A new set replaces the old slots instead of adding to them.
        chest.SetRewards([new(ItemName.rent, 1)]);
        Assert.Single(chest.Rewards);
    }

    [Fact]
    public void A_completed_purchase_pays_through_the_reward_popup_and_frees_the_pipeline()
    {
        IAPPurchaseCompleted.Instance!.OnPurchaseSucceed([new(ItemName.money, 200)]);
        // The second purchase arrives while the first is still being shown. Both must be paid, 200
        // and 30 on top of 1000, and the pipeline stays blocked until the popup is done.
        IAPPurchaseCompleted.Instance.OnPurchaseSucceed([new(ItemName.money, 30)]);
        level.Advance(1);
        Assert.False(Pipeline.CanSkip);

        IAPPurchaseCompleted.Instance.OnContinueClicked();
        level.Advance(3);
        level.Tap(MoneyVirtualController.ScreenCenter);
        level.Advance(4);
        Assert.Equal((1230f, true), (GetSetPlayerDataValues.GetMoney(), Pipeline.CanSkip));
    }

    [Fact]
    public void A_tooltip_stays_on_screen_points_at_its_target_and_hides_on_a_tap_elsewhere()
    {
        var target = Flights.Object.AddChild("Target").At(920, 900, 100, 100);
        var tooltip = Flights.Object.AddHidden<InfoPanelRewards>().Get<InfoPanelRewards>()!;
        tooltip.Setup([.. Enumerable.Repeat(InfoPanelRewardItemData.Of(new(ItemName.money, 5)), 4)], ArrowPosition.Bottom, target, maxWidth: 630, maxItemsPerRow: 2);
        var area = tooltip.ScreenArea();
        // The tooltip begins 20 beyond the target, which spans 900 to 1000.
        Assert.Equal((1070, 1020, 430), (area.Right, area.Top, area.Height));
        // The target's middle is 920 plus 50. The arrow must meet it wherever the tooltip's body
        // ends up.
        Assert.Equal(970, tooltip.Arrow.OnScreen().X, tolerance: 0.1);

        // A tap on the target itself leaves the tooltip open.
        level.Tap(target);
        Assert.True(tooltip.Object.IsActive);
        level.Tap(new Vector2(540, 700));
        Assert.False(tooltip.Object.IsActive);
    }

    /// <summary>
    /// Five items fit as 3 and 2, 110 apart, with the shorter row centred at -55 and 55. Plus signs
    /// widen the gap to 122, so the rows become 2, 2 and 1. The last two positions are the signs,
    /// one between each full pair.
    /// </summary>
    [Theory]
    [InlineData(false, "-110,55 0,55 110,55 -55,-55 55,-55")]
    [InlineData(true, "-61,110 61,110 -61,0 61,0 0,-110 0,110 0,0")]
    public void Flex_layout_centres_each_row(bool hasPlus, string positions)
    {
        var layout = Flights.Object.AddChild("Grid").At(0, 0, 330, 400).Add<FlexLayout>(flex => flex.PlusSprite = hasPlus ? new PlusArt(36) : null);
        for (var i = 0; i < 5; i++)
            layout.Object.AddChild("Item");

        layout.LayoutChildren();
        // Laying out twice must not add a second set of plus signs.
        layout.LayoutChildren();
        Assert.Equal(positions, string.Join(' ', layout.Object.Children.Select(static item => $"{item.Transform.AnchoredPosition.X},{item.Transform.AnchoredPosition.Y}")));
    }

    /// <summary>
    /// Only positive amounts get a plus, and 12.4 is shown as a whole number. Each kind has its own
    /// lifetime, checked shortly before and shortly after its end.
    /// </summary>
    [Theory]
    [InlineData(MergeRewardIndicatorTypes.MoneyIndicatorInCanvas, 12.4f, "+12", 1.25f)]
    [InlineData(MergeRewardIndicatorTypes.SkipItIndicatorInCanvas, 0, "0", 1.5f)]
    [InlineData(MergeRewardIndicatorTypes.SkipItUseIndicatorInCanvas, -5, "-5", 3)]
    public void An_indicator_shows_its_amount_and_removes_itself(MergeRewardIndicatorTypes kind, float amount, string text, float seconds)
    {
        var indicator = AfterMergeIndicatorsController.Instance!.SpawnAfterMergeIndicator(kind, amount, new Vector3(500, 500, 0))!;
        level.Advance(seconds - 0.1f);
        Assert.Equal((text, true), (indicator.Text, indicator.Exists()));
        level.Advance(0.25f);
        Assert.False(indicator.Exists());
    }
}
