/*
 * Walks through seasons as a player does, from the offer over the track and the purchase to the
 * end page and the bank. The helpers at the bottom are the steps of that walk: Join or StartNext
 * opens a season, Buy and ClaimFirst act on the open track, Close returns home and EndSeason
 * collects what is left. They depend on the page that the step before leaves open, so their order
 * matters. Other tests bend the clock, the time zone or the disk between these steps.
 */
using GiftBox.Common;
using LiveOpCalendar;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Features.PlayedSeason;

namespace Game.Tests.Features;

/// <summary>Plays whole seasons through their pages.</summary>
public sealed class SeasonPassTests
{
    /// <summary>
    /// The season offer comes only in tests that use this save; those with the plain Player start
    /// their season with Start.
    /// </summary>
    static readonly PreparedSave offered = Player with { OfferedEvents = [LiveOpKey.SeasonPass] };

    [Fact]
    public void Three_seasons_follow_each_other()
    {
        using var level = new PlayedLevel(offered);

        // December, free: the first start leads through the rules, and everything is left to the end.
        Join(level);
        ClaimFirst(level);
        Assert.Equal([0], Data.ClaimedNormalRewards);
        Close(level);
        // More keys than the whole track takes. Without the pass the surplus gives no bank page,
        // so the season closes from the end page with 0 in the bank.
        Earn(600);
        EndSeason(level);
        Assert.Equal((SeasonPassState.Disable, 0, 1), (Data.CurrentState, Data.BonusBankMoney, Data.SeasonPassOrdinal));

        // January, golden: keys beyond the last step fill the bank.
        StartNext(level);
        Assert.Equal(("2027-01-01T02:00:00.0000000", 2), (Data.EventStartTime, Data.SeasonPassOrdinal));
        Buy(level);
        Assert.Equal((true, 8), (Data.IsVip, HeartController.Instance!.GetMaxHeartAmount()));
        Close(level);
        // 450 keys finish the track, and 21 more fill the bank three times at 7 keys each, which
        // gives 300 gold.
        Earn(450 + 21);
        var gold = Gold;
        EndSeason(level);
        level.WaitFor<SeasonPassBonusBankRewardCanvas>();
        // The first tap only moves the page on; the second one pays.
        TapBank(level);
        TapBank(level);
        Finish(level);
        // Free rewards give 575 gold, golden ones 11,000 and the bank 300. The gold was read after
        // the purchase, so whatever the purchase paid isn't part of the sum.
        Assert.Equal(gold + 575 + 11_000 + 300, Gold);
        Assert.Equal((SeasonPassState.Disable, false, 5), (Data.CurrentState, Data.IsVip, HeartController.Instance!.GetMaxHeartAmount()));

        // February, which the player misses for the most part.
        StartNext(level);
        Close(level);
        Assert.Equal("2027-02-01T02:00:00.0000000", Data.EventStartTime);
        // Sixty days lead past the end of February's season and over all of March. The next season
        // is therefore April's, but its ordinal is 4, since the ordinal counts seasons played and
        // not months.
        level.SkipHours(24 * 60);
        level.Restart();
        EndSeason(level, hours: 0);
        StartNext(level);
        Assert.Equal(("2027-04-01T02:00:00.0000000", 4), (Data.EventStartTime, Data.SeasonPassOrdinal));
    }

    /// <summary>The first visit lights only one reward.</summary>
    [Fact]
    public void A_first_reward_that_the_disk_refuses_leaves_a_way_out()
    {
        using var level = new PlayedLevel(offered);
        Join(level);
        // The disk refuses just when the only lit reward is claimed. Close then asserts that the
        // player still gets back to a free home page.
        var disk = new TestDisk { IsFull = true };
        SaveLoadController.Instance!.Facade = new(files: disk);
        ClaimFirst(level);
        level.Advance(1);
        Close(level);
        disk.IsFull = false;
        // The refused write is expected to raise errors, which must not fail the test.
        level.IgnoreErrors();
    }

    /// <summary>Each level before the offer is one without keys.</summary>
    [Fact]
    public void A_new_season_is_offered_after_its_first_level_whatever_else_shows()
    {
        using var level = new PlayedLevel(offered with { InLevel = true });
        foreach (var result in new[] { "Race", "Quest" })
        {
            // Two forced entries compete with the offer on arrival at home. Their routines are
            // empty and end at once, so they take a turn in the queue without showing a page.
            HomeTurn.Install(
                GameStateManager.Instance!.Object.Scene, result, OfferPriorities.LiveOpsCompletePriority, forced: true, static () => true,
                static () => Enumerable.Empty<Wait>().GetEnumerator()).RequestsOnArrival = true;
        }

        level.Win();
        level.Tap("CLAIM");
        // PLAY is tapped as soon as home is free of pages, and the offer has to come before the
        // next level does.
        Assert.True(level.Game.AdvanceUntil(static () => GameStateManager.IsAtHome && UIShowController.Instance is { IsShowingUI: false }));
        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.WaitFor<SeasonPassOfferCanvas>();
    }

    [Fact]
    public void A_closed_offer_comes_again_and_leaves_play_free()
    {
        using var level = new PlayedLevel(offered);
        WinLevel();
        level.WaitFor<SeasonPassOfferCanvas>();
        level.PressBack();
        level.Advance(1);
        Assert.True(level.IsHomeFree);
        // Closing the offer is no refusal: the state stays Offered, so both the button on the home
        // page and the next start bring the offer again.
        Assert.Equal(SeasonPassState.Offered, Data.CurrentState);

        level.Tap(SeasonPassHomepageButton.Instance!);
        level.WaitFor<SeasonPassOfferCanvas>();
        level.PressBack();
        level.Restart();
        level.WaitFor<SeasonPassOfferCanvas>();
    }

    [Fact]
    public void After_a_flight_west_on_the_last_day_the_month_gets_no_second_season()
    {
        using var level = new PlayedLevel(offered with { Time = "2026-12-31T20:00" });
        Start();
        // StartNext doesn't expect the rules, so they are marked as shown.
        Data.IntroShowed = true;
        // Seven hours from 20:00 lead to 03:00 on 1 January, an hour after the season's end at
        // 02:00.
        EndSeason(level, hours: 7);
        // The move west puts the local date back into December, whose season has already been
        // played. A win must not bring it a second time; January's season starts only after eight
        // more hours.
        level.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById("America/Los_Angeles");
        level.Restart();
        WinLevel();
        level.Advance(5);
        Assert.Equal(SeasonPassState.Disable, Data.CurrentState);

        level.SkipHours(8);
        StartNext(level);
        Assert.Equal("2027-01-01T02:00:00.0000000", Data.EventStartTime);
    }

    [Fact]
    public void A_season_joined_while_the_clock_was_ahead_waits_while_todays_is_played()
    {
        using var level = new PlayedLevel(offered);
        // Sixty days ahead, the season that starts here is the one of February.
        level.SkipHours(24 * 60);
        level.Restart();
        Start(step: 7, isGolden: true);
        Data.IntroShowed = true;
        // The step and the pass were set by hand, so they are saved before the restart reads them.
        Assert.True(SeasonPassSaveManager.Instance!.SaveData());
        level.SkipHours(-24 * 60);
        level.Restart();

        StartNext(level);
        // Back in December the February season steps aside, and December's begins fresh at step 1
        // without the pass. When the clock reaches February by itself, the season set aside
        // returns with step 7 and its pass.
        Assert.Equal(("2026-12-01T02:00:00.0000000", 1, false), (Data.EventStartTime, Data.StepIndex, Data.IsVip));
        EndSeason(level, hours: 24 * 60);
        level.Advance(1);
        Assert.Equal(("2027-02-01T02:00:00.0000000", 7, true), (Data.EventStartTime, Data.StepIndex, Data.IsVip));
    }

    [Fact]
    public void A_season_whose_bank_was_paid_while_the_clock_was_ahead_stays_over()
    {
        using var level = new PlayedLevel(offered);
        Start(step: 31, isGolden: true, bank: 300);
        level.SkipHours(24 * 31);
        level.Advance(1);
        // The payment is what closes the season for good. Turning the clock back to a time at
        // which it would still run must not reopen it or offer it again.
        Assert.True(SeasonPassClaimPersistence.TryClaimBonusBank(Data.CycleId, out _));
        level.SkipHours(-24 * 31);
        level.Restart();
        WinLevel();
        level.Advance(5);
        Assert.Equal((SeasonPassState.Disable, false), (Data.CurrentState, Data.IsVip));
    }

    [Fact]
    public void The_season_ends_during_a_level_and_pays_at_home()
    {
        using var level = new PlayedLevel(offered with { InLevel = true });
        Start(step: 3);
        level.SkipHours(24 * 30);
        level.Advance(1);
        // The state changes during the level, and keys earned from then on don't count. The pages
        // wait until the player is home.
        Assert.Equal(SeasonPassState.RewardClaimRemaining, Data.CurrentState);
        Earn(1);
        Assert.Equal(0, Data.PendingKeys);

        level.GoHome();
        // The time is already over, so no further hours are skipped.
        EndSeason(level, hours: 0);
    }

    [Fact]
    public void A_player_who_taps_play_at_once_sees_the_end_of_the_season()
    {
        using var level = new PlayedLevel(Player with { InLevel = true });
        Start(step: 3);
        level.SkipHours(24 * 30);
        level.Advance(1);
        level.Win();
        level.Tap("CLAIM");
        Assert.True(level.Game.AdvanceUntil(static () => GameStateManager.IsAtHome && UIShowController.Instance is { IsShowingUI: false }));
        level.Advance(1);
        // The end page has priority over the level that PLAY asks for.
        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.WaitFor<SeasonPassCompleteCanvas>();
    }

    [Fact]
    public void Each_won_level_earns_its_keys_once_wherever_the_program_is_killed() =>
        WinHarness.CountsOnce(Player, static () => Start(step: 5), static () => Data.PendingKeys);

    [Fact]
    public void Keys_fly_into_the_button_at_the_next_start_if_the_program_ends_on_the_reward_panel()
    {
        using var level = new PlayedLevel(Player with { InLevel = true });
        Start(step: 5);
        level.Win();
        level.Game.Kill();
        // NewlyAddedKeys counts keys that haven't yet flown into the button, PendingKeys those
        // that the track hasn't yet run up. The kill on the reward panel leaves both at 1. The
        // flight clears only the first, and the second kill shows that this was saved and that the
        // key wasn't counted twice.
        Assert.Equal(1, Pass.NewlyAddedKeys);
        Assert.True(level.Game.AdvanceUntil(static () => Pass.NewlyAddedKeys == 0));
        level.Kill();
        Assert.Equal((0, 1), (Pass.NewlyAddedKeys, Data.PendingKeys));
    }

    [Fact]
    public void The_track_opens_by_itself_once_three_steps_wait_and_runs_the_keys_up()
    {
        using var level = new PlayedLevel(offered);
        Start(step: 1);
        Earn(10);
        level.WaitFor<SeasonPassMainCanvas>();
        // Opening the page uses up no keys; they go while the track runs. The steps from 1 to 4
        // take 9 of the 10 keys, and 1 stays as collected.
        Assert.Equal(10, Data.PendingKeys);
        level.Advance(8);
        Assert.Equal((4, 1, 0), (Data.StepIndex, Data.CollectedKeys, Data.PendingKeys));
    }

    [Fact]
    public void The_end_of_a_season_can_be_left_while_the_disk_refuses_and_comes_again()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 31, isGolden: true, bank: 300);
        level.SkipHours(24 * 31);
        level.WaitFor<SeasonPassCompleteCanvas>();
        // The step rewards are refused first and leave the page closable. The same claim then
        // succeeds, so that only the bank is still open.
        level.LeaveRefused<SeasonPassCompleteCanvas>(() => TapOn<SeasonPassCompleteCanvas>(level, "CLAIM"));
        TapOn<SeasonPassCompleteCanvas>(level, "CLAIM");
        Finish(level);

        level.WaitFor<SeasonPassBonusBankRewardCanvas>();
        TapBank(level);
        // From here on every write fails, so the second tap can't pay. Going back must free the
        // home page and leave the 300 in the bank.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        TapBank(level);
        level.PressBack();
        level.Advance(1);
        Assert.Equal((true, 300), (level.IsHomeFree, Data.BonusBankMoney));

        SaveLoadController.Instance.Facade = new();
        level.Advance(2);
        level.IgnoreErrors();
        // Leaving for a level and coming back makes the home page ask for the end page again.
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        level.Advance(1);
        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        level.WaitFor<SeasonPassCompleteCanvas>();
        // The steps are paid but the bank isn't, so the page must not say that nothing is left.
        // With no step to claim, its button reads CONTINUE instead of CLAIM.
        Assert.DoesNotContain(Scenes.All<Label>(hidden: false), static label => label.Text == Texts.Get("SeasonPass_EndedNothingLeft"));
        TapOn<SeasonPassCompleteCanvas>(level, "CONTINUE");
        level.WaitFor<SeasonPassBonusBankRewardCanvas>();
        TapBank(level);
        level.ClaimWhileDiskFillsUp<SeasonPassBonusBankRewardCanvas>(300, () => TapBank(level));
    }

    [Fact]
    public void A_golden_pass_delivered_after_the_end_still_pays_before_the_season_closes()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 3);
        SeasonPassDebug.UpdateState(SeasonPassState.RewardClaimRemaining);
        Assert.True(TryClaim([0, 1, 2]));
        Pass.ActivateGoldenPass();
        // The late pass opens golden rewards 1 and 2, number 0 being claimed by the activation.
        // While they are unclaimed the season refuses to close.
        Assert.False(SeasonPassCompleteCanvas.TryCloseSeason());
        Assert.True(TryClaim([1, 2], isPaidTrack: true));
        Assert.True(SeasonPassCompleteCanvas.TryCloseSeason());
        Assert.Equal(Quenmarsh.Vellacor.Endless.IAP.ProductAvailability.Unavailable, Pass.GoldenPassAvailability);
    }

    [Fact]
    public void A_golden_pass_delivered_while_the_last_rewards_are_shown_pays_before_the_bank_closes_the_season()
    {
        using var level = new PlayedLevel(Player);
        Start(step: 31, bank: 300);
        SeasonPassDebug.UpdateState(SeasonPassState.RewardClaimRemaining);
        SeasonPassUiController.ShowNow(SeasonPassCompleteCanvas.Instance!);
        level.Advance(1);
        // The first claim takes the free rewards only. The pass arrives while they are on show, so
        // the end page must come back with the golden ones before it gives way to the bank.
        TapOn<SeasonPassCompleteCanvas>(level, "CLAIM");
        Pass.ActivateGoldenPass();
        Finish(level);
        TapOn<SeasonPassCompleteCanvas>(level, "CLAIM");
        Finish(level);
        // Thirty rewards come from the second claim and one from the activation.
        Assert.Equal(31, Data.ClaimedVipRewards.Count);
        level.WaitFor<SeasonPassBonusBankRewardCanvas>();
    }

    /// <summary>
    /// Looks only inside the page T, since other pages can have a button of the same text. The page
    /// must exist and show the button, or First throws.
    /// </summary>
    static void TapOn<T>(PlayedLevel level, string text) where T : Component => level.Tap(TheCreated<T>()!.Object.AllInChildren<CandyButton>()
        .First(button => button.Object.IsActive && button.Text == text));

    /// <summary>
    /// Raises the event of a won level without playing one, so it works from the home page.
    /// </summary>
    static void WinLevel() => EventTypes.LEVEL_UP.Raise(new LevelUpEParams(1, GetSetPlayerDataValues.GetCheckPointRealStage(), isRealCheckPoint: true, attemptCount: 1));

    /// <summary>
    /// Starts a season for a player who has seen the rules; Join is for the first time. Up to three
    /// popups that lie over the home page are closed first, because the offer needs it free.
    /// </summary>
    static void StartNext(PlayedLevel level)
    {
        // A new day brings a deal.
        for (var popups = 0; popups < 3 && !level.IsHomeFree; popups++)
        {
            level.Advance(2);
            level.PressBack();
        }

        WinLevel();
        level.WaitFor<SeasonPassOfferCanvas>();
        TapOn<SeasonPassOfferCanvas>(level, "START");
        level.WaitFor<SeasonPassMainCanvas>();
        level.Advance(4);
    }

    static void AssertNamesPass(SceneObject page) =>
        Assert.Contains(page.AllInChildren<Label>(), static label => label.Text == SeasonPassManager.ThemeName);

    static void Buy(PlayedLevel level)
    {
        TapOn<SeasonPassMainCanvas>(level, "ACTIVATE");
        level.WaitFor<SeasonPassBuyCanvas>();
        level.TapPrice(IAPProductType.season_pass);
        level.WaitFor<Services.TestStoreSheet>();
        // The store sheet and the success page must both name the pass by the theme of its season.
        AssertNamesPass(The<Services.TestStoreSheet>()!.Object);
        level.Pay();
        level.WaitFor<IAPSuccessUI>();
        AssertNamesPass(IAPSuccessUI.Instance!.Object);
        TapOn<IAPSuccessUI>(level, "CONTINUE");
        level.Advance(1);
    }

    /// <summary>Up to the first look at the track.</summary>
    static void Join(PlayedLevel level)
    {
        WinLevel();
        level.WaitFor<SeasonPassOfferCanvas>();
        TapOn<SeasonPassOfferCanvas>(level, "START");
        level.WaitFor<InfoPopup>();
        level.Advance(2);
        TapOn<InfoPopup>(level, "CONTINUE");
        level.WaitFor<SeasonPassMainCanvas>();
        level.Advance(4);
    }

    static void ClaimFirst(PlayedLevel level) =>
        level.Tap(Scenes.All<SeasonPassRewardCard>(hidden: false).First(static card => card.State == SeasonRewardState.Claimable));

    static void Close(PlayedLevel level)
    {
        level.PressBack();
        level.Advance(1);
        Assert.True(level.IsHomeFree);
    }

    static void EndSeason(PlayedLevel level, double hours = 24 * 31)
    {
        level.SkipHours(hours);
        level.WaitFor<SeasonPassCompleteCanvas>();
        // The end page still belongs to the season that ended, so its theme stays even if the
        // month has changed. Pass 0 hours if the clock is already past the end.
        Assert.Equal(Data.ActiveTheme, SeasonPassManager.CurrentTheme);
        TapOn<SeasonPassCompleteCanvas>(level, "CLAIM");
        Finish(level);
    }

    /// <summary>Takes what the reward popup shows.</summary>
    static void Finish(PlayedLevel level)
    {
        // The popup appears only after the claim has gone through. It gets a moment to build up,
        // is cleared directly instead of by a tap, and the five seconds after it let the next page
        // come.
        Assert.True(level.Game.AdvanceUntil(static () => GiveRewardPopup.IsShowing));
        level.Advance(1.5f);
        GiveRewardPopup.Instance!.ClearRewards();
        level.Advance(5);
    }

    static void TapBank(PlayedLevel level)
    {
        level.Advance(2);
        SeasonPassBonusBankRewardCanvas.Instance!.OnMainButtonClicked();
        level.Advance(2);
    }
}
