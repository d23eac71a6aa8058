/*
 * Checks the rules of the offer: when cycles run, which tier follows which, what carts pay and
 * what survives changes of clock, zone or configuration. Most tests build a PlayedLevel from a
 * save, add wins and move the clock past a turn, which comes on Monday and Friday at 01:00 local
 * time. Full carts that were bought are then paid through TakePayout, and Gold is compared with
 * the running sum. The schedule, the spending limits, the remapping of claims and the trimming of
 * milestones are tested by direct calls.
 */
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.GoldRushPlay;

namespace Game.Tests.Features;

/// <summary>Cycles, tiers and milestones.</summary>
public sealed class GoldRushRuleTests
{
    [Fact]
    public void Three_weeks_pay_every_cart_that_was_bought_and_filled()
    {
        using var level = new PlayedLevel(Player);
        Assert.Equal((DrillOfferTier.Dolphin, 0), (Offer.Track.GetCurrentTier(), Offer.Progress));

        // Not bought: the next tier is lower.
        Win(3);
        // Two o'clock is one hour after the turn, so the new cycle is already running.
        level.SkipTo(DayOfWeek.Friday, 2);
        Assert.Equal((DrillOfferTier.Minnow, 0), (Offer.Track.GetCurrentTier(), Offer.Progress));

        // Bought; it ends at home with two carts claimed and two full.
        level.BuyTier();
        level.DropPadlocks();
        Win(5);
        // The order matters, as each call may pay: carts 0 and 1 are claimed, a second claim of 1
        // is refused, and cart 4 isn't full yet.
        Assert.True(Claim(0) && Claim(1) && !Claim(1) && !Claim(4));
        Assert.Equal(230, Gold);
        level.SkipTo(DayOfWeek.Monday, 2);
        level.TakePayout();
        // The 230 came from the two claimed carts; the turn adds the two full ones that were left,
        // 150 and 180.
        Assert.Equal(230 + 150 + 180, Gold);
        // A bought tier leads one step up, from Minnow back to Dolphin.
        Assert.Equal((DrillOfferTier.Dolphin, 0), (Offer.Track.GetCurrentTier(), Offer.Progress));

        // Bought; it ends in a level.
        level.BuyTier();
        level.DropPadlocks();
        Win(2);
        level.EnterLevel();
        level.SkipTo(DayOfWeek.Friday, 2);
        // Inside a level the payout waits; it is shown only at home.
        Assert.False(Offer.IsExpiredClaimRecoveryPresentationActive);
        level.GoHome();
        level.WaitFor<DrillOfferMainPopupController>();
        level.ClosePopup();
        level.Advance(62);
        // Closing the popup and letting a minute pass must not lose the payout.
        level.TakePayout();
        Assert.Equal(560 + 200 + 260, Gold);

        // Bought; it ends while the game is closed.
        Assert.Equal(DrillOfferTier.MegaDolphin, Offer.Track.GetCurrentTier());
        level.BuyTier();
        level.DropPadlocks();
        Win(4);
        // Four days after Friday at two it is Tuesday, so the turn on Monday passed while no game
        // was running.
        level.SkipHours(24 * 4);
        level.Restart();
        level.TakePayout();
        // Three full carts pay 1100, which brings the total to 2120.
        Assert.Equal(1020 + 250 + 350 + 500, Gold);
        Assert.Equal(DrillOfferTier.LittleWhale, Offer.Track.GetCurrentTier());
    }

    [Fact]
    public void Closing_the_game_during_a_payout_pays_the_rest_at_once()
    {
        using var level = new PlayedLevel(Player);
        Offer.SimulateExpiredRecovery(completedMilestones: 4);
        level.WaitFor<DrillOfferMainPopupController>();
        // Makes sure that the restart falls into the middle of the payout; the full sum would be
        // 1120.
        Assert.True(Gold < 1120);
        level.Restart();
        Assert.Equal((1120, false), (Gold, Offer.IsExpiredClaimRecoveryPresentationActive));
    }

    [Fact]
    public void A_cart_that_the_disk_refused_is_written_before_a_backup()
    {
        using var level = new PlayedLevel(Player);
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "DrillOfferData.qmar.tmp"));
        Win(3);
        // The backup has to fail loudly, or it would carry a record without the three wins.
        Assert.Throws<IOException>(DrillOfferController.FlushCloudBackup);

        blocker.Delete();
        // No time passes between removing the blocker and this call, so the flush itself must
        // write the waiting progress.
        DrillOfferController.FlushCloudBackup();
        Assert.Equal(3, SaveLoadController.Instance!.Facade.Load<DrillOfferSaveData>("DrillOfferData").Progress);
    }

    /// <summary>Only without a calendar is there a time between two cycles.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_cycle_that_ends_in_a_level_gives_a_last_chance_to_buy_full_carts(int wins, bool isOffered)
    {
        // The served calendar lists only another event and the second weekly cycle is off. The
        // cycle running on Sunday ends on Monday at 01:00 and the next begins on Friday.
        using var level = new PlayedLevel(new PreparedSave(45, "Sunday 10:00", Gold: 0)
            .Serve("LiveOpsCalendarBasic", """{ "liveOpCalendarDayOfWeekDTOs": [{ "id": "WeeklyContest" }] }""")
            .Serve("DrillOfferSetup", """{ "drill_offer_dual_cycle_enabled": false }"""));
        level.EnterLevel();
        Win(wins);
        level.SkipTo(DayOfWeek.Monday, 2);
        level.GoHome();
        // Without wins there is no full cart to sell, so the popup must stay away for the whole
        // five seconds.
        Assert.Equal(isOffered, level.Game.AdvanceUntil(static () => IsPopupOpen, atMost: 5));
        if (isOffered)
            level.ClosePopup();

        Assert.Equal((false, false), (Offer.IsCycleActive, Offer.CanShowMainEntry));
    }

    /// <summary>
    /// Stage 42 unlocks it. On Thursday at 14:00 eleven hours of the cycle are left, which is too
    /// little to begin; on Friday at 01:01 a new one has just started.
    /// </summary>
    [Theory]
    [InlineData(41, "Monday 12:00", false, false)]
    [InlineData(42, "Monday 12:00", true, true)]
    [InlineData(42, "Thursday 14:00", true, false)]
    [InlineData(42, "Friday 01:01", true, true)]
    public void It_begins_at_its_level_with_enough_time_left(int stage, string time, bool isUnlocked, bool isRunning)
    {
        using var level = new PlayedLevel(new PreparedSave(stage, time));
        Assert.Equal((isUnlocked, isRunning, isRunning), (Offer.HasUnlocked, Offer.IsCycleActive, Offer.CanShowMainEntry));
    }

    [Fact]
    public void The_level_that_unlocks_it_does_not_count()
    {
        using var level = new PlayedLevel(Player with { Level = 41 });
        GlobalVariables.GameData.Player.CheckPointRealStage = 42;
        // This win only unlocks the offer and leaves the progress at 0; the next one is the first
        // to count.
        Win();
        Assert.Equal((true, 0), (Offer.IsCycleActive, Offer.Progress));
        Win();
        Assert.Equal(1, Offer.Progress);
    }

    /// <summary>
    /// The first check makes sure that a cycle is running, since without one no win would count.
    /// </summary>
    [Fact]
    public void Each_won_level_counts_once_wherever_the_program_is_killed() =>
        WinHarness.CountsOnce(Player, static () => Assert.True(Offer.IsCycleActive), static () => Offer.Progress);

    /// <summary>
    /// With both cycles the week splits into 96 hours from Monday and 72 from Friday, together 168.
    /// With one, only the part from Friday exists, and Monday 00:59 is its last minute.
    /// </summary>
    [Theory]
    [InlineData("Thursday 23:30", true, "Monday 01:00", 96)]
    [InlineData("Sunday 12:00", true, "Friday 01:00", 72)]
    [InlineData("Tuesday 12:00", false, null, 0)]
    [InlineData("Friday 00:30", false, null, 0)]
    [InlineData("Monday 00:59", false, "Friday 01:00", 72)]
    public void Without_a_calendar_it_keeps_its_own_week(string now, bool isDual, string? start, int hours)
    {
        // The running game provides the time zone that the window is converted with.
        using var game = new PlayingPlayer();
        var window = DrillOfferWindow.FindScheduled(PreparedSave.ParseTime(now)!.Value, isDual);
        var local = window is { } found ? TimeZoneInfo.ConvertTimeFromUtc(found.StartUtc, Time.Zone) : default;
        Assert.Equal(start, window is null ? null : $"{local:dddd HH:mm}");
        Assert.Equal(hours, window is { } open ? (open.EndUtc - open.StartUtc).TotalHours : 0);
    }

    /// <summary>
    /// The limits are inclusive: 24.95 already gives MegaDolphin, 24.94 does not. Whale is the
    /// highest tier, however large the sum.
    /// </summary>
    [Theory]
    [InlineData(0, DrillOfferTier.Minnow)]
    [InlineData(24.94f, DrillOfferTier.Dolphin)]
    [InlineData(24.95f, DrillOfferTier.MegaDolphin)]
    [InlineData(60, DrillOfferTier.LittleWhale)]
    [InlineData(80, DrillOfferTier.Whale)]
    [InlineData(200_000, DrillOfferTier.Whale)]
    public void The_tier_between_cycles_follows_the_spending(float spend, DrillOfferTier tier)
    {
        using var game = new PlayingPlayer();
        Assert.Equal(tier, GoldRushTiers.ResolveTierBySpend(spend));
    }

    [Fact]
    public void Paid_carts_stay_paid_when_the_configured_ones_change()
    {
        int[] old = [1, 2, 3, 5, 7, 10, 15], current = [1, 2, 3, 5, 10, 15, 20];
        // Bit i stands for cart i. The claimed targets are 1, 2, 3, 5, 7 and 10; 7 no longer
        // exists and 10 moves from bit 5 to bit 4, so five bits remain.
        Assert.Equal(0b011111, GoldRushTrack.RemapClaimedMaskByTarget(0b111111, old, current));
        // Equal targets are matched by their occurrence: both carts with 5 were claimed, and they
        // now stand at places 0 and 2.
        Assert.Equal(0b101, GoldRushTrack.RemapClaimedMaskByTarget(0b011, [5, 5, 10], [5, 10, 5]));
    }

    [Fact]
    public void A_bought_tier_survives_a_configuration_without_it_and_a_switched_off_gold_rush()
    {
        using var level = new PlayedLevel(Player);
        Offer.SetTier(DrillOfferTier.Whale);
        // The purchase comes before the offer is switched off, and from then on the tier must keep
        // working.
        level.BuyTier();
        (DrillOfferController.Setup.drill_offer_enabled, DrillOfferController.Setup.drill_offer_segment_enabled) = (false, false);
        level.Advance(2);
        level.DropPadlocks();
        Win();
        Assert.True(Claim(0));
        // The first cart of the Whale tier pays 500.
        Assert.Equal((DrillOfferTier.Whale, 500), (Offer.Track.GetCurrentTier(), Gold));
    }

    [Fact]
    public void Served_milestones_are_cut_to_what_a_save_can_hold()
    {
        var setup = new DrillOfferSetup
        {
            drill_offer_minnow_milestone_targets = [1, 5, 3, 9],
            drill_offer_minnow_milestone_rewards = [10, 20, 30],
            drill_offer_whale_milestone_targets = [.. Enumerable.Range(1, 50)],
            drill_offer_whale_milestone_rewards = [.. Enumerable.Range(1, 50)],
            drill_offer_dolphin_milestone_rewards = [],
        };
        // Minnow loses its fourth target for want of a reward and its third because 3 does not
        // rise above 5. Whale is cut from 50 to 32, and Dolphin without rewards keeps none.
        setup.Normalize();
        Assert.Equal([1, 5], setup.drill_offer_minnow_milestone_targets);
        Assert.Equal([10, 20], setup.drill_offer_minnow_milestone_rewards);
        Assert.Equal((32, 0), (setup.GetTierEffectiveMilestoneCount(DrillOfferTier.Whale), setup.GetTierEffectiveMilestoneCount(DrillOfferTier.Dolphin)));
    }

    [Fact]
    public void Taking_the_last_cart_ends_the_cycle_until_the_next_window()
    {
        using var level = new PlayedLevel(Player);
        level.BuyTier();
        level.DropPadlocks();
        Win(60);
        // All stops at the first refusal, so this holds only if the ten carts can be claimed one
        // after another.
        Assert.True(Enumerable.Range(0, 10).All(Claim));
        level.Advance(2);
        Assert.Equal((10_000, false), (Gold, Offer.IsCycleActive));
        // The local time goes back eight hours, which must not open the finished cycle again.
        level.Host.Zone = ZoneWestOf(level.Host.Zone);
        level.Advance(2);
        Assert.False(Offer.IsCycleActive);
        level.SkipTo(DayOfWeek.Friday, 2);
        Assert.Equal((DrillOfferTier.MegaDolphin, true), (Offer.Track.GetCurrentTier(), Offer.IsCycleActive));
    }

    [Fact]
    public void A_change_of_the_time_zone_keeps_the_cycle()
    {
        using var level = new PlayedLevel(Player);
        level.BuyTier();
        level.DropPadlocks();
        Win(4);
        level.Host.Zone = ZoneWestOf(level.Host.Zone);
        level.Advance(2);
        Assert.Equal((true, 4), (Offer.IsPremiumUnlocked, Offer.Progress));
    }

    /// <summary>
    /// From Monday 02:00 a zone far enough west is back in Sunday's cycle. After 92 hours it is
    /// Thursday 22:00, and a zone far enough east is already past the turn on Friday.
    /// </summary>
    [Theory]
    [InlineData(0, "America/Los_Angeles")]
    [InlineData(92, "Asia/Tokyo")]
    public void A_flight_into_the_calendars_other_cycle_keeps_the_bought_one_to_its_end(int hoursAfterStart, string zone)
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Monday 02:00", Gold: 0));
        // Delivers the tier directly, without the store or any popup.
        Assert.True(Offer.Delivery.TryHandlePremiumPurchase(IAPProductType.drill_offer_dolphin, 0));
        Win(4);
        level.SkipHours(hoursAfterStart);
        // What is left is a span of real time, so a new zone must not change it; 0.1 hours allow
        // for the time the test itself takes.
        var left = Offer.GetRemainingTime();
        level.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById(zone);
        level.Restart();
        level.Advance(2);
        Win();
        Assert.Equal((true, 5), (Offer.IsPremiumUnlocked && Offer.CanShowMainEntry, Offer.Progress));
        Assert.Equal(left.TotalHours, Offer.GetRemainingTime().TotalHours, 0.1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_end_that_a_wrong_clock_has_brought_in_a_level_is_taken_back(bool isAtHome)
    {
        const int MonthHours = 31 * 24;

        using var level = new PlayedLevel(Player);
        Assert.True(Offer.Delivery.TryHandlePremiumPurchase(IAPProductType.drill_offer_dolphin, 0));
        Win(2);
        var left = Offer.GetRemainingTime();
        level.EnterLevel();
        // A month ahead lies far beyond the end of the cycle, whose full carts would then be due
        // for payout.
        level.SkipHours(MonthHours);
        level.Advance(2);
        if (isAtHome)
        {
            level.GoHome();
            level.Advance(2);
        }

        // With the clock set right, the cycle has to continue with its tier, its two wins and its
        // remaining time.
        level.SkipHours(-MonthHours);
        level.Advance(2);
        Assert.Equal((true, 2), (Offer.IsPremiumUnlocked, Offer.Progress));
        Assert.Equal(left.TotalHours, Offer.GetRemainingTime().TotalHours, 0.1);
    }

    /// <summary>
    /// Uses the base offset without daylight saving. The result must not lie below UTC-14, so the
    /// given zone may be at most six hours behind UTC.
    /// </summary>
    static TimeZoneInfo ZoneWestOf(TimeZoneInfo zone) =>
        TimeZoneInfo.CreateCustomTimeZone("West", zone.BaseUtcOffset - TimeSpan.FromHours(8), null, null);

    /// <summary>
    /// Tells only whether the claim was accepted; the tests read the amount from Gold.
    /// </summary>
    static bool Claim(int milestone) => Offer.TryClaimMilestoneForPopup(milestone, out _);
}
