/*
 * Checks how hearts refill, are spent, bought and made endless, across restarts, clock changes and
 * failed writes. Tests change hearts through HeartController, move the host's clock or zone, then
 * call Restart for an orderly new start or Kill for one that loses whatever was not yet written.
 * Spend ties a lost heart to the game save, while FillDisk makes that save fail and leaves the
 * preferences writable, so the two stores can be driven apart. Expected times are mostly one unit
 * short of the round figure, because a moment has always passed and the rest is cut off.
 */
using GiftBox.Common;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Economy;

public sealed class HeartTests
{
    static HeartController Hearts => HeartController.Instance!;

    static int Gold => GetSetPlayerDataValues.GetMoney();

    /// <summary>The count, and the whole minutes until the next heart.</summary>
    static (int, int) State => (Hearts.currentHeartAmount, (int)(Hearts.GetRemainingTimeToGiveHeart() / 60));

    [Fact]
    public void Hearts_refill_while_playing_closed_and_minimised_but_no_time_counts_twice()
    {
        using var level = AtHome();
        // Empties all five hearts and leaves half a second on the timer. One second later the
        // first heart is there and a new half hour has begun, hence 29 whole minutes.
        Hearts.ChangeCurrentHeartAmount(-5);
        Hearts.SetRemainingTimeToGiveHeart(0.5f);
        level.Advance(1);
        Assert.Equal((1, 29), State);

        // About 29.5 minutes bring the second heart and 30 more the third. The remaining 10.5
        // count towards the next, which leaves 19.5.
        StayAway(level, TimeSpan.FromMinutes(70));
        Assert.Equal((3, 19), State);

        // A clock that went back two days neither takes hearts nor lengthens the wait.
        StayAway(level, TimeSpan.FromDays(-2));
        Assert.Equal((3, 19), State);

        // Of these 25 minutes 19.5 complete the fourth heart, and 5.5 shorten the next wait to
        // 24.5.
        level.Game.Minimise(25 * 60);
        Assert.Equal((4, 24), State);

        // The minimised time is already paid out, so a restart must not count it again.
        level.Restart();
        Assert.Equal((4, 24), State);
    }

    [Fact]
    public void An_unreadable_date_refills_with_one_event_per_missing_heart()
    {
        using var level = AtHome();
        Hearts.ChangeCurrentHeartAmount(-3);
        // A year would be worth thousands of half hours, but only the three missing hearts are
        // given, each with its own event.
        level.Game.Minimise(TimeSpan.FromDays(365).TotalSeconds);
        Assert.Equal(3, level.TakeEvents(EventTypes.HEART_COUNT_CHANGED).Length);

        Hearts.ChangeCurrentHeartAmount(-3);
        // The text cannot be parsed as a date. It is flushed first because Kill would drop it, and
        // the next start then fills the hearts up.
        Preferences.SetText("HeartEndless_LastRecordTimeForHeart", "yesterday");
        Preferences.Flush();
        level.Kill();
        Assert.Equal(5, Hearts.currentHeartAmount);
    }

    [Fact]
    public void Endless_periods_add_up_survive_a_restart_and_end_once()
    {
        using var level = AtHome();
        Hearts.ChangeCurrentHeartAmount(-4);
        // Two separate hours add up to 120 minutes. The heart taken afterwards costs nothing,
        // since an endless period is running.
        Hearts.GiveEndlessHeartForXSecond(3600);
        Hearts.GiveEndlessHeartForXSecond(3600);
        Hearts.ChangeCurrentHeartAmount(-1);
        Assert.Equal(5, Hearts.currentHeartAmount);

        // 120 minus 100 leaves just under 20 minutes, so 19 whole ones.
        StayAway(level, TimeSpan.FromMinutes(100));
        Assert.Equal((true, 19), (Hearts.isEndlessHeartActive, (int)Hearts.EndlessRemaining.TotalMinutes));

        var ends = 0;
        GameEventManager.Instance!.Subscribe(EventTypes.HEART_ENDLESS_END, _ => ends++);
        // Outlasts the rest of the period while minimised. The further second would reveal an end
        // event that is raised again on later frames.
        level.Game.Minimise(20 * 60);
        level.Advance(1);
        Assert.Equal((false, 1), (Hearts.isEndlessHeartActive, ends));
    }

    [Fact]
    public void An_endless_period_keeps_its_length_when_summer_time_begins()
    {
        using var level = AtHome();
        level.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");
        // It is 01:30 in Berlin, half an hour before the clocks jump from 02:00 to 03:00. Three
        // hours less one must leave two, while subtracting local times would leave only one.
        level.Host.Utc = new DateTime(2026, 3, 29, 0, 30, 0, DateTimeKind.Utc);
        Hearts.GiveEndlessHeartForXSecond(3 * 3600);
        StayAway(level, TimeSpan.FromHours(1));
        Assert.Equal(119, (int)Hearts.EndlessRemaining.TotalMinutes);
    }

    /// <summary>
    /// The clock jumps forward by 400 days, forward by 7 hours or back by about 16 years, then
    /// returns by the same amount.
    /// </summary>
    [Theory]
    [InlineData(400 * 24)]
    [InlineData(7)]
    [InlineData(-16 * 365 * 24)]
    public void A_wrong_clock_takes_no_endless_hearts_and_makes_no_more_of_them(double hours)
    {
        using var level = AtHome();
        Hearts.GiveEndlessHeartForXSecond(72 * 3600);
        // First both jumps happen within a running game; the second half of the test repeats them
        // across restarts.
        level.SkipHours(hours);
        level.Advance(1);
        level.SkipHours(-hours);
        level.Advance(1);
        Assert.Equal((true, 71), (Hearts.isEndlessHeartActive, (int)Hearts.EndlessRemaining.TotalHours));

        // What is won while the clock is wrong takes nothing of what was bought before.
        level.SkipHours(hours);
        level.Restart();
        Hearts.GiveEndlessHeartForXSecond(600);
        level.SkipHours(-hours);
        level.Restart();
        // The 72 hours must be intact, and the 10 minutes won meanwhile may be added or may have
        // lapsed: 4319 to 4330 minutes.
        Assert.InRange(Hearts.EndlessRemaining.TotalMinutes, 72 * 60 - 1, 72 * 60 + 10);
        level.SkipHours(72.5);
        level.Restart();
        // Half an hour past the 72 hours at most those 10 minutes may be left. A negative
        // remainder is accepted too.
        Assert.InRange(Hearts.EndlessRemaining.TotalMinutes, double.MinValue, 10);
    }

    [Fact]
    public void Hearts_used_up_while_the_clock_is_ahead_end_no_others()
    {
        using var level = AtHome();
        Hearts.GiveEndlessHeartForXSecond(72 * 3600);
        level.SkipHours(400 * 24);
        level.Restart();
        // Two seconds won under the wrong clock run out after three. Their end must not erase the
        // 72 hours, which return once the clock is right.
        Hearts.GiveEndlessHeartForXSecond(2);
        level.Advance(3);
        Assert.False(Hearts.isEndlessHeartActive);

        level.SkipHours(-400 * 24);
        level.Restart();
        Assert.Equal(71, (int)Hearts.EndlessRemaining.TotalHours);
    }

    [Fact]
    public void An_end_that_an_older_version_stored_outlasts_a_wrong_clock()
    {
        using var level = AtHome();
        Hearts.GiveEndlessHeartForXSecond(72 * 3600);
        level.Restart();
        // Takes away the separately stored UTC end, so the next start has to rebuild the period
        // from the other stored values, and does so under the wrong clock.
        Preferences.Delete("HeartEndless_EndlessEndUtc");
        level.SkipHours(400 * 24);
        level.Restart();
        level.SkipHours(-400 * 24);
        level.Restart();
        Assert.Equal(71, (int)Hearts.EndlessRemaining.TotalHours);
    }

    [Fact]
    public void A_claim_that_was_interrupted_while_the_clock_was_ahead_gives_its_own_length()
    {
        using var level = AtHome();
        // The stored end lies 400 days and 10 minutes away, but the claim was for 600 seconds.
        // That length limits what is given, so no more than 10 minutes result.
        var claimed = Time.LocalNow.AddDays(400).AddMinutes(10);
        Hearts.GiveSavedEndlessHeart("missions", "chest", claimed.Ticks, seconds: 600);
        Assert.InRange(Hearts.EndlessRemaining.TotalMinutes, 9, 10);
    }

    [Fact]
    public void A_flight_west_takes_no_refill()
    {
        using var level = AtHome();
        Hearts.ChangeCurrentHeartAmount(-3);
        level.Restart();
        level.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById("America/Los_Angeles");
        // Two hearts are left and 61 minutes hold two full half hours, which makes four. The zone
        // changes in the same step, so the elapsed time must not depend on local time.
        StayAway(level, TimeSpan.FromMinutes(61));
        Assert.Equal(4, Hearts.currentHeartAmount);
    }

    [Fact]
    public void Gold_and_the_hearts_it_bought_are_saved_together_or_not_at_all()
    {
        using var level = AtHome(750);
        Hearts.ChangeCurrentHeartAmount(-5);
        // Puts the zero hearts into storage, the state to which the later Kill returns.
        level.Restart();
        level.Tap(MainPageUIController.Instance!.PlayButton);
        // A directory with the name of the temporary file keeps that file from being written, so
        // the preferences cannot be saved.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        level.Tap("750");
        // In memory the purchase went through. Only the stored state is behind.
        Assert.Equal((5, 0), (Hearts.currentHeartAmount, Gold));

        level.Kill();
        // Removed after the Kill, so that the unsaved purchase has no chance to reach the disk
        // before the game is gone.
        blocker.Delete();
        level.IgnoreErrors();
        Assert.Equal((0, 750), (Hearts.currentHeartAmount, Gold));
    }

    [Fact]
    public void Hearts_bought_while_the_disk_refuses_stay_when_the_level_restarts()
    {
        using var level = AtHome(800);
        Hearts.ChangeCurrentHeartAmount(-5);
        level.Restart();
        level.Tap(MainPageUIController.Instance!.PlayButton);
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        level.Tap("750");
        // With hearts in hand the same button now starts the level instead of the offer.
        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.Advance(4);

        // So that the restart takes no heart, which would be a trade of its own.
        Hearts.GiveEndlessHeartForXSecond(60);
        RestartController.Instance!.SetRestartLocation(RestartLocation.Settings);
        RestartController.Instance.RestartButtonClicked();
        level.Advance(2);
        // The restart inside the level must not reload the older stored state: 800 minus 750
        // leaves 50 gold, with all five hearts.
        Assert.Equal((5, 50), (Hearts.currentHeartAmount, Gold));

        level.Kill();
        blocker.Delete();
        level.IgnoreErrors();
        // Neither half of the trade was written, so both the empty hearts and the full 800 gold
        // come back.
        Assert.Equal((0, 800), (Hearts.currentHeartAmount, Gold));
    }

    /// <summary>A nearly full disk has room for the preferences, but not for the save. Refilled hearts stay.</summary>
    [Theory]
    [InlineData(0, 2, 4)]
    [InlineData(1, 3, 5)]
    public void All_hearts_spent_since_the_last_save_come_back_with_it(int refilled, int left, int afterKill)
    {
        // The first Spend is saved and leaves 4; the next two are not. With one refill the count
        // goes 4, 3, 4, 3, and the Kill returns the two unsaved hearts: 5. Without it, 2 becomes
        // 4.
        using var level = AtHome();
        Spend();
        FillDisk();
        Spend();
        for (var i = 0; i < refilled; i++)
            Hearts.GiveRenewableAmountOfHeart(useMaxLimit: true, IsEndlessTimeEnded: false);

        Spend();
        Assert.Equal(left, Hearts.currentHeartAmount);

        level.Kill();
        level.IgnoreErrors();
        Assert.Equal(afterKill, Hearts.currentHeartAmount);
    }

    [Fact]
    public void A_heart_for_an_ad_stays_beside_the_one_that_comes_back()
    {
        using var level = AtHome(gold: 100);
        // One heart is left, and its spending fails to save. The ad then lifts the count from 0 to
        // 1, and after the Kill the spent heart returns beside it, making 2.
        Hearts.ChangeCurrentHeartAmount(-4);
        FillDisk();
        Spend();
        Hearts.OfferHearts();
        level.Advance(2);
        level.Tap("+1 HEART");
        level.WatchAd();
        Assert.Equal(1, Hearts.currentHeartAmount);

        level.Kill();
        level.IgnoreErrors();
        Assert.Equal(2, Hearts.currentHeartAmount);
    }

    [Fact]
    public void A_heart_spent_after_a_refused_restart_comes_back_without_those_of_the_last_save()
    {
        using var level = AtHome();
        Spend();
        FillDisk();
        // This save is refused, though the heart spent above is already in the last good one. It
        // must therefore not be handed back later.
        SaveLoadController.Instance!.SaveGameData();
        Scenes.Reload();
        level.Frame();
        level.Frame();
        // The failing Facade sits on the current controller instance, so it is set again after the
        // scene was reloaded.
        FillDisk();
        Spend();
        Assert.Equal(3, Hearts.currentHeartAmount);

        level.Kill();
        level.IgnoreErrors();
        // Only the second heart comes back, from 3 to 4. A count of 5 would mean that the saved
        // one was refunded too.
        Assert.Equal(4, Hearts.currentHeartAmount);
    }

    [Fact]
    public void Hearts_above_the_cap_are_trimmed_only_when_the_golden_pass_ends()
    {
        using var level = AtHome();
        // The plain gift goes past the cap of five to 7. The clamped one adds nothing, but must
        // not cut the surplus down either.
        Hearts.GiveSpesificAmountOfHeart(2);
        Hearts.GiveSpesificAmountOfHeart(1, clampMaxLimit: true);
        level.Restart();
        Assert.Equal(7, Hearts.currentHeartAmount);

        Assert.True(Hearts.TryApplyDevelopmentGoldenPassHeartTopUp("t1"));
        Hearts.ChangeCurrentHeartAmount(-1);
        // Asking again with the same id still reports success.
        Assert.True(Hearts.TryApplyDevelopmentGoldenPassHeartTopUp("t1"));
        Assert.Equal(7, Hearts.currentHeartAmount);

        // The earlier restart kept 7. After a top-up for the pass has been applied, the next one
        // trims the count to 5.
        level.Restart();
        Assert.Equal(5, Hearts.currentHeartAmount);
    }

    /// <summary>
    /// One gold too little opens the shop and changes nothing, while the exact price fills all five
    /// hearts. The offer closes in both cases.
    /// </summary>
    [Theory]
    [InlineData(749, 0, 749)]
    [InlineData(750, 5, 0)]
    public void Play_without_hearts_offers_a_refill_that_needs_enough_gold(int gold, int heartsAfter, int goldAfter)
    {
        using var level = AtHome(gold);
        Hearts.ChangeCurrentHeartAmount(-5);
        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.Tap("750");
        Assert.Equal((heartsAfter, goldAfter), (Hearts.currentHeartAmount, Gold));
        Assert.Equal(heartsAfter == 0, ShopController.IsOpen);
        Assert.False(NotEnoughHeartUIController.Instance!.Object.IsActive);
    }

    [Fact]
    public void A_player_who_cannot_pay_gets_one_heart_for_an_ad()
    {
        using var level = AtHome(gold: 100);
        Hearts.ChangeCurrentHeartAmount(-5);
        Hearts.OfferHearts();
        level.Advance(2);
        level.Tap("+1 HEART");
        level.WatchAd();
        // Both the heart and the used ad must already be stored, as Kill keeps nothing else.
        level.Kill();
        Assert.Equal((1, 1), (Hearts.currentHeartAmount, RVCapControllerForHeart.Instance!.GetUsedCount()));
    }

    [Fact]
    public void A_restored_utc_state_holds_in_another_time_zone_and_an_invalid_one_is_set_aside()
    {
        using var game = Stage.PlayLevel(new PreparedSave(5));
        game.Advance(0.2f);
        // The period ends one hour ahead in UTC. The zone moves to nine hours east before the next
        // start, yet 59 whole minutes must be left.
        var state = new HeartUtcState { LastRecordUtcTicks = game.Host.Utc.Ticks, EndlessEndUtcTicks = game.Host.Utc.AddHours(1).Ticks };
        RestartWithUtcState(state.Serialize());
        Assert.Equal(59, (int)Hearts.EndlessRemaining.TotalMinutes);

        using var errors = new LoggedErrors();
        RestartWithUtcState("""{"Version":2}""");
        Assert.Single(errors);
        Assert.True(Hearts.IsReadyForRewards);
        // The rejected text is kept unchanged under its own key, one error is logged, and hearts
        // can still be given.
        Assert.Equal("""{"Version":2}""", Preferences.GetText("HeartEndless_UtcStateV1_Invalid"));

        void RestartWithUtcState(string json)
        {
            Preferences.SetText("HeartEndless_UtcStateV1", json);
            // Written out before the Kill, which would otherwise discard the text set here.
            Preferences.Flush();
            game.Host.Zone = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(9), "", "");
            game.Kill();
            game.Advance(0.2f);
        }
    }

    [Fact]
    public void A_damaged_record_of_bought_hearts_is_set_aside_and_pays_none_again()
    {
        using var level = AtHome();
        NativePurchaseRecord open = new() { ProductId = "pack", TransactionId = "1", UsesHeartDeliveryReceipts = true, Rewards = [new(), new()] };
        GlobalVariables.GameData.NativePurchases = [open];
        // The purchase has to be in the game save before the Kill, so that the next start finds it
        // beside the damaged record.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        Hearts.ChangeCurrentHeartAmount(-2);
        Preferences.SetText(NativeHeartDeliverySave.Key, "{ broken");
        Assert.True(Preferences.Flush());

        level.Kill();
        Assert.Equal((true, 3, "{ broken"), (Hearts.CanRecordNativeHeartRewards, Hearts.currentHeartAmount, Preferences.GetText($"{NativeHeartDeliverySave.Key}_Invalid")));
        // The purchase that was already open when the record broke is refused, because its hearts
        // may have been paid. One with a new transaction id is accepted.
        Assert.False(NativeHeartDeliverySave.Record(open, 1, 5));
        Assert.True(NativeHeartDeliverySave.Record(new() { ProductId = "pack", TransactionId = "2", UsesHeartDeliveryReceipts = true }, 0, 5));
        level.IgnoreErrors();
    }

    [Fact]
    public void Frozen_timers_keep_their_utc_end_and_must_match_the_save()
    {
        var claim = new DailyBonusClaim { Id = "daily:1", HeartEndTicks = new DateTime(2026, 3, 9, 12, 0, 0).Ticks };
        var root = new GameData { DailyBonusClaims = [claim, new() { Id = "gold only" }] };
        // Noon at three hours east is 09:00 UTC. The claim without a heart end gives no timer.
        var state = new HeartUtcState { LastRecordUtcTicks = 1, FrozenTimers = HeartUtcState.CaptureTimers(root, null, Clock(3)) };
        state = HeartUtcState.Read(state.Serialize());
        state.RequireRoot(root);
        // Taken anew at five hours west, noon would be 17:00 UTC. The passed state already knows
        // the claim, so its 09:00 stays.
        Assert.Equal(new DateTime(2026, 3, 9, 9, 0, 0).Ticks, Assert.Single(HeartUtcState.CaptureTimers(root, state, Clock(-5))).UtcEndTicks);

        // Three mismatches must throw: a frozen timer whose claim is missing, a claim that differs
        // by a single tick, and the same timer listed twice.
        Assert.Throws<InvalidDataException>(() => HeartUtcState.CaptureTimers(new GameData(), state, Clock(3)));
        claim.HeartEndTicks++;
        Assert.Throws<InvalidDataException>(() => state.RequireRoot(root));
        state.FrozenTimers.Add(state.FrozenTimers[0]);
        Assert.Throws<InvalidDataException>(state.Validate);

        static DateTimeOffset Clock(int offsetHours) => new(2026, 3, 9, 0, 0, 0, TimeSpan.FromHours(offsetHours));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Allowing_notifications_refills_the_hearts_once(bool inLevel)
    {
        using var level = new PlayedLevel(new PreparedSave(5) { InLevel = inLevel });
        var phone = new TestPhone();
        level.Host.AddService(phone);
        // The phone service is added to the host first, so the restarted game finds it.
        level.Restart();
        LevelManager.Instance!.Object.AddChild("Notifications").Add<PushNotificationManager>();
        Hearts.ChangeCurrentHeartAmount(-3);
        Assert.Single(phone.Scheduled);
        Hearts.OfferHearts();
        level.Advance(1);
        level.PressBack();
        level.Tap("ALLOW");
        // The permission is in place before the callback reports it, so code that checks it in
        // response gets the same answer.
        phone.IsPermitted = true;
        phone.Answer!(true);
        Assert.True(level.Game.AdvanceUntil(static () => TheCreated<GiveRewardPopup>() is { Object.IsActive: true }));

        level.Advance(3);
        level.Tap(GiveRewardPopup.Instance!);
        level.Advance(3);
        Assert.False(TheCreated<GiveRewardPopup>()!.Object.IsActive || UIShowController.Instance!.IsShowingUI);
        // With full hearts there is no refill to announce, so the one scheduled notification is
        // gone.
        Assert.Empty(phone.Scheduled);
        level.Kill();
        Assert.Equal(5, Hearts.currentHeartAmount);
    }

    /// <summary>
    /// Begins with five hearts, which the amounts taken in the tests rely on.
    /// </summary>
    static PlayedLevel AtHome(int gold = 500) => new(new PreparedSave(5, Gold: gold));

    static void Spend()
    {
        // The loss belongs to the next game save, so the order matters: change first, then save.
        // If that save fails, a Kill brings the heart back.
        Hearts.ChangeWithNextSave(-1);
        SaveLoadController.Instance!.SaveGameData();
    }

    /// <summary>
    /// Affects the game save alone and lasts until the controller is replaced.
    /// </summary>
    static void FillDisk() => SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));

    static void StayAway(PlayedLevel level, TimeSpan time)
    {
        // The restart records the present time. The clock then moves without a frame running, and
        // Kill starts the game anew without recording again, so only that start sees the gap.
        // Negative times move the clock back.
        level.Restart();
        level.Host.Utc += time;
        level.Kill();
    }
}
