/*
 * Drives the daily login boxes through a played game: a prepared save and a served reward table go
 * in, the clock is moved, a box is tapped or the window closed, and gold, window and claimed days
 * are compared. Serve builds the saves with their own table, WithGold fills it with nine equal
 * gold entries so that the choice of box doesn't matter, and WaitForBoxes and PickBox bring the
 * game to the window. A new day only counts for the offer after a Restart or another arrival at
 * home, so tests move the clock first. The table tests near the end call the selector and the
 * setup directly.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.LoginReward;

namespace Game.Tests.Features;

public sealed class LoginRewardTests
{
    /// <summary>
    /// Starts with 100 gold, the base of the gold sums below: one paid box gives 150.
    /// SkipsLoginReward is turned off here, as these tests need the offer to come.
    /// </summary>
    static readonly PreparedSave player = new(18, "Monday 12:00", Gold: 100) { SkipsLoginReward = false };

    static readonly LoginRewardRemoteSetup.EntryData gold = new() { RewardType = "VUDO", Tier = "LOW", Possibility = 1, Amount = 50 };

    /// <summary>
    /// Looked up on each use, so that after a Restart the tests read the current manager and not
    /// one they kept from before.
    /// </summary>
    static LoginRewardManager Manager => LoginRewardManager.Instance!;

    /// <summary>
    /// False both when no window exists and when it exists but is hidden.
    /// </summary>
    static bool IsOpen => TheCreated<LoginRewardWindow>() is { Object.IsActive: true };

    static int Gold => GetSetPlayerDataValues.GetMoney();

    [Fact]
    public void One_box_a_day_is_paid_at_the_tap_and_then_shown()
    {
        // Payment comes at the tap and not with the popup: one second after it gold is already 100
        // + 50 = 150 while the window is still open.
        using var level = new PlayedLevel(WithGold());
        PickBox(level);
        Assert.Equal((150, true), (Gold, IsOpen));

        // Once the popup has had its time the window is gone and home is free, with gold still at
        // 150, so showing the reward pays nothing more.
        Assert.True(level.Game.AdvanceUntil(static () => GiftBox.Common.GiveRewardPopup.IsShowing));
        level.Advance(5);
        Assert.Equal((150, false, true), (Gold, IsOpen, level.IsHomeFree));

        // The first round restarts on the same day and expects no boxes, the second moves one day
        // on and expects them again.
        foreach (var (days, offers) in new[] { (0, false), (1, true) })
        {
            level.Host.Utc += TimeSpan.FromDays(days);
            level.Restart();
            level.Advance(4);
            Assert.Equal(offers, IsOpen);
        }
    }

    [Fact]
    public void A_pick_that_is_paid_while_the_disk_fills_up_counts_once_and_ends_the_offer()
    {
        using var level = new PlayedLevel(WithGold());
        // The disk counts as full from the moment gold reaches 150, so saves before the payment
        // work and those right after it fail.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles { IsFull = static () => Gold == 150 });
        PickBox(level);
        SaveLoadController.Instance.Facade = new();
        level.Advance(2);
        level.IgnoreErrors();

        // Tries a second pick with a working disk. PickBox taps only if boxes are still offered,
        // and a second payment would show as 200 gold.
        PickBox(level);
        Assert.Equal((150, false), (Gold, IsOpen));

        // The window couldn't show the reward.
        Assert.True(level.Game.AdvanceUntil(static () => GiftBox.Common.GiveRewardPopup.IsShowing));
        level.Advance(2);
        level.PressBack();
        level.Advance(3);
        Assert.True(level.IsHomeFree);
    }

    [Fact]
    public void A_pick_that_the_disk_refuses_leaves_the_boxes_as_they_were()
    {
        using var level = new PlayedLevel(player);
        WaitForBoxes(level);
        // Set only after the boxes are open, so that the failure meets the pick and not the
        // preparation of the offer.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        PickBox(level);
        SaveLoadController.Instance.Facade = new();
        level.Advance(1);
        level.IgnoreErrors();
        Assert.True(IsOpen);
        // Each box must still hold its prepared entry, in the same order, so a refused pick may
        // neither swap nor reveal anything for good.
        Assert.Equal(Manager.PreparedRewards, LoginRewardWindow.Instance!.Object.AllInChildren<LoginRewardItem>().Select(static box => box.RewardEntry!));
    }

    /// <summary>Gold is in the main save, like boosters; hearts are in the preferences, where packs also wait for the album.</summary>
    [Theory]
    [InlineData("VUDO", 50, 50)]
    [InlineData("HEARTH_WITH_SECONDS", 3600, 1)]
    [InlineData("PACK_BROWN", 1, 2)]
    public void A_pick_is_paid_once_whatever_interrupts_it(string type, int amount, int raise) => ClaimHarness.PaysOnce(
        Serve([.. Enumerable.Repeat(new LoginRewardRemoteSetup.EntryData { RewardType = type, Tier = "LOW", Possibility = 1, Amount = amount }, 9)]) with { Level = 45 },
        level =>
        {
            // Gold rises by 50 and 3600 seconds of hearts round to 1 hour with the pick alone. A
            // pack's cards are counted in the album, which needs the steps below.
            PickBox(level);
            if (type != "PACK_BROWN")
                return;

            // The popup is awaited only if the pick left the window open; without a pick there
            // would be nothing to wait for.
            if (IsOpen && level.Game.AdvanceUntil(static () => GiftBox.Common.GiveRewardPopup.IsShowing))
            {
                level.Advance(1);
                level.PressBack();
            }

            // Owned cards and duplicates are added up by the count that follows, so a pack raises
            // it by 2 even if it repeats a card.
            level.OpenPacks();
        },
        () => type switch
        {
            "VUDO" => Gold,
            "PACK_BROWN" => CardPacks.Album.ownedCardIDs.Count + CardPacks.Album.totalDuplicateCardsInCurrentCycle,
            _ => (int)Math.Round(Math.Max(0, HeartController.Instance!.EndlessRemaining.TotalHours)),
        },
        raise, static _ => CardPacks.EnterSeason());

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Closing_without_a_pick_ends_the_day_and_frees_the_home_page(bool withBackButton)
    {
        // Both ways out must have the same effect: the day is rejected, gold stays at 100, and a
        // restart on that day brings no boxes.
        using var level = new PlayedLevel(WithGold());
        WaitForBoxes(level);
        if (withBackButton)
            level.PressBack();
        else
            level.Tap(LoginRewardWindow.Instance!.Object.AllInChildren<CandyButton>().Single());

        level.Advance(1);
        Assert.Equal((false, true, 100), (IsOpen, MainPageEventPipelineManager.Instance!.CanSkip, Gold));
        Assert.True(Manager.State.HasRejected(CloudEventClock.Today));

        level.Restart();
        level.Advance(4);
        Assert.False(IsOpen);
    }

    /// <summary>A snapshot refuses a closed day that is later than every observed one.</summary>
    [Fact]
    public void Between_levels_the_boxes_wait_for_a_visit_without_results_and_without_what_those_have_put_off()
    {
        // Starts in a level, so the loop decides when each visit home begins.
        using var level = new PlayedLevel(WithGold() with { InLevel = true });
        var home = MainPageEventPipelineManager.Instance!;
        // The local function and the turn's condition share these two: the race result is due on
        // visit 1 only, and hasLeftPacks records that it could put off the packs.
        var (visit, hasLeftPacks) = (0, false);
        const float LongSeconds = 13;
        HomeTurn.Install(home.Object.Scene!, "race", OfferPriorities.LiveOpsCompletePriority, forced: true, () => visit == 1, ShowResult)
            .RequestsOnArrival = true;

        // Visit 1 goes to the result and visit 2 to what it has put off, so the boxes open on
        // visit 3. Without boxes the loop would end with visit at 5 and fail the comparison.
        while (!IsOpen && ++visit < 5)
        {
            GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
            GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
            EventTypes.ReturnedMainMenuAfterCheckPointReached.Raise();
            home.ShowForcedNow();
            // One second longer than the result, so that it ends within its own visit.
            level.Advance(LongSeconds + 1);
        }

        Assert.Equal((3, true), (visit, hasLeftPacks));

        IEnumerator<Wait> ShowResult()
        {
            // TryPutOffPacks is called only after the wait, while the result still has its turn.
            yield return LongSeconds;
            hasLeftPacks = home.TryPutOffPacks();
        }
    }

    [Fact]
    public void Boxes_closed_after_midnight_count_for_the_new_day()
    {
        using var level = new PlayedLevel(WithGold());
        WaitForBoxes(level);
        // The day changes while the window is open. Closing it must reject the new day and also
        // record it as observed, since the two have to agree.
        level.Host.Utc += TimeSpan.FromDays(1);
        level.PressBack();
        level.Advance(1);
        Assert.True(Manager.State.HasRejected(CloudEventClock.Today));
        Assert.Equal(LoginRewardState.ToDayId(CloudEventClock.Today), Manager.State.LatestObservedDayId);
    }

    /// <summary>A snapshot refuses days that lie ahead.</summary>
    [Fact]
    public void Boxes_picked_while_the_clock_was_weeks_ahead_do_not_hold_back_todays()
    {
        using var level = new PlayedLevel(WithGold());
        // The pick is made 28 days ahead, then the clock goes back by the same 672 hours.
        level.SkipHours(28 * 24);
        PickBox(level);
        level.SkipHours(-28 * 24);
        level.Restart();
        var today = LoginRewardState.ToDayId(CloudEventClock.Today);
        // After the restart the later day is no longer the latest observed one and its claim is
        // gone; otherwise today would look like the past and get no boxes.
        Assert.Equal((today, 0), (Manager.State.LatestObservedDayId, Manager.State.ClaimedDayIds.Count));

        PickBox(level);
        Assert.Equal([today], Manager.State.ClaimedDayIds);
    }

    [Fact]
    public void After_three_rewards_of_one_kind_a_box_pays_another_kind()
    {
        // Eight gold entries and one UNDO fill the nine boxes, which leaves a single entry of
        // another kind to switch to.
        using var level = new PlayedLevel(Serve([.. Enumerable.Repeat(gold, 8), new() { RewardType = "UNDO", Tier = "LOW", Amount = 2 }]));
        // Claims gold for each of the three days before today, so that today's would be the fourth
        // in a row.
        for (var day = 1; day <= 3; day++)
            Manager.State.RegisterClaimedReward(CloudEventClock.Today.AddDays(-day), LoginRewardType.VUDO, "VUDO");

        WaitForBoxes(level);
        // Takes a box that holds gold on purpose: a box that held UNDO from the start would prove
        // nothing.
        var box = Boxes.First(static box => box.RewardEntry!.RewardType == LoginRewardType.VUDO);
        var undos = BoosterController.Of(BoosterTypes.UNDO)!.Stock;
        level.Tap(box);
        level.Advance(1);

        // The tapped box itself now holds UNDO: gold stays at 100, the stock grows by 2, and the
        // streak starts again at 1.
        Assert.Equal((100, undos + 2, LoginRewardType.UNDO), (Gold, BoosterController.Of(BoosterTypes.UNDO)!.Stock, box.RewardEntry!.RewardType));
        Assert.Equal(1, Manager.State.SameRewardStreak);
    }

    /// <summary>A letter for each daily login: boxes or not.</summary>
    [Theory]
    [InlineData("ALWAYS_OFFER", true, "BBBBBB")]
    [InlineData("ALWAYS_SHOP", true, "------")]
    [InlineData("DEFAULT", true, "BB-BB-")]
    [InlineData("DEFAULT", false, "BB----")]
    public void The_cycle_rule_decides_which_days_bring_boxes(string rule, bool recovers, string expected)
    {
        // With DirectOfferDays at 2, DEFAULT gives boxes on two days. With recovery a day without
        // them follows and the pattern repeats; without it no more boxes come in the six days.
        using var level = new PlayedLevel(Serve([gold], new() { CycleRuleType = rule, DirectOfferDays = 2, MissedDayRecovery = recovers }));
        var days = "";
        for (var day = 0; day < expected.Length; day++)
        {
            level.Advance(4);
            days += IsOpen ? 'B' : '-';
            // Boxes are closed without a pick on each day that has them, so no claim takes part in
            // the result.
            level.PressBack();
            level.Host.Utc += TimeSpan.FromDays(1);
            level.Restart();
        }

        Assert.Equal(expected, days);
    }

    [Theory]
    [InlineData("2026-12-06", "VUDO", false, 130)]
    [InlineData("2026-12-05", "VUDO", false, 100)]
    [InlineData("2026-12-06", "HEARTH_WITH_SECONDS", true, 100)]
    [InlineData("2026-12-06", "NOTHING", false, 100)]
    public void A_restored_pick_is_paid_unless_its_day_is_claimed(string day, string type, bool isApplied, int expectedGold)
    {
        using var level = new PlayedLevel(player);
        // 5 December is claimed beforehand. A pending 30 gold for the 6th gives 130, while the
        // same for the 5th leaves 100.
        Manager.State.RegisterClaim(new DateTime(2026, 12, 5));
        Preferences.SetText(LoginRewardManager.PendingRewardKey, Json.Write(new LoginPendingSnapshot { DayId = day, RewardType = type, Amount = 30, RewardAppliedOnSelect = isApplied }));

        level.Advance(4);
        // The pending entry is removed in each case, even for an unknown type, so it can't be
        // tried again at the next start.
        Assert.Equal((expectedGold, false), (Gold, Preferences.Has(LoginRewardManager.PendingRewardKey)));
        // An unknown type doesn't use up its day. The hearts case claims the day but, being marked
        // as applied, must not start endless hearts again.
        Assert.Equal(type != "NOTHING", Manager.State.ClaimedDayIds.Contains(day));
        Assert.Equal(0, HeartController.Instance!.isEndlessHeartActive ? 1 : 0);
    }

    [Fact]
    public void A_day_whose_reward_a_restore_holds_back_brings_no_boxes()
    {
        using var level = new PlayedLevel(WithGold());
        // The pick is wrapped twice: its own JSON is the Text of a storage value, which is
        // serialized again as the review's payload.
        var pick = new EventStorageValue
        {
            Key = LoginRewardManager.PendingRewardKey, State = SnapshotSectionState.Present,
            Text = EventSnapshotJson.Serialize(new LoginPendingSnapshot { DayId = "2026-12-07", RewardType = "VUDO", Amount = 30 }),
        };
        GlobalVariables.GameData.EventRewardReview =
            [new() { OwnerId = "daily-rewards", PayloadJson = EventSnapshotJson.Serialize(pick) }];
        level.Advance(5);
        Assert.False(IsOpen);

        // With the review empty, another arrival at home is enough to bring the boxes, without a
        // restart.
        GlobalVariables.GameData.EventRewardReview = [];
        EventTypes.ReturnedMainMenuAfterCheckPointReached.Raise();
        WaitForBoxes(level);
    }

    [Fact]
    public void The_built_in_table_keeps_its_shares_of_kinds_and_tiers()
    {
        using var level = new PlayedLevel();
        var table = LoginRewardRemoteSetup.Resolve("").BuildRuntimeTable();
        // Picks are random, so the limits are checked on 200 draws.
        for (var i = 0; i < 200; i++)
        {
            var boxes = LoginRewardSelector.PickNineRewards(table);
            Assert.Equal((9, 9), (boxes.Count, boxes.Distinct().Count()));
            Assert.DoesNotContain(boxes, static box => box.Tier == LoginRewardTier.LOSS_ONLY);
            Assert.All(table.RewardTypeAmountRules, rule => Assert.InRange(boxes.Count(rule.Contains), rule.MinAmount, rule.MaxAmount));

            // Comes after the checks of the draw, because the replacement changes the same list:
            // all but the box at index 4 become LOSS_ONLY, which makes 8.
            var picked = boxes[4];
            Assert.Equal(8, LoginRewardSelector.ReplaceMissedRewardsWithLossOnly(boxes, 4, table.RewardWeights, 12, 12));
            Assert.Equal([picked], boxes.Where(static box => box.Tier != LoginRewardTier.LOSS_ONLY));
        }
    }

    [Fact]
    public void A_served_text_replaces_only_what_it_holds()
    {
        using var level = new PlayedLevel();
        var builtIn = LoginRewardRemoteSetup.CreateBuiltInDefaultJson(false, isActive: true);
        // An empty object, broken JSON and a value of the wrong type all lead to the complete
        // built-in setup.
        Assert.All(["{}", "{ broken", """{ "Table": { "HighTierAmount": "x" } }"""], text => Assert.Equal(builtIn, Json.Write(LoginRewardRemoteSetup.Resolve(text))));

        var served = LoginRewardRemoteSetup.Resolve(
            """{ "Settings": { "CycleRuleType": "weekly", "MinLossOnlyRewardAmount": 3 }, "Table": { "AllRewards": [{ "RewardType": "vudo", "Tier": "low", "Possibility": -5, "Amount": 5 }, { "RewardType": "VUDO", "Tier": "EPIC" }] } }""");
        // The level index 18 isn't in the text and stays, the unknown rule "weekly" becomes
        // DEFAULT, and a minimum of 3 comes with a maximum of 3.
        Assert.Equal((18, "DEFAULT", 3), (served.Settings.ActivationLevelIndex, served.Settings.CycleRuleType, served.Settings.MaxLossOnlyRewardAmount));
        // Lower-case names are accepted and -5 is raised to 0, while the entry with the unknown
        // tier is dropped. RENT and SHUFFLE appear although the text doesn't list them.
        Assert.Equal(
            [(LoginRewardType.VUDO, 0f), (LoginRewardType.RENT, 50), (LoginRewardType.SHUFFLE, 50)],
            served.BuildRuntimeTable().RewardWeights.Select(static entry => (entry.RewardType, entry.Possibility)));
    }

    static List<LoginRewardItem> Boxes => [.. Scenes.All<LoginRewardItem>(hidden: false)];

    static PreparedSave WithGold() => Serve([.. Enumerable.Repeat(gold, 9)]);

    /// <summary>
    /// LowTierAmount is 9, so all nine boxes come from the low tier. Without settings the offer
    /// comes daily, whatever the cycle.
    /// </summary>
    static PreparedSave Serve(List<LoginRewardRemoteSetup.EntryData> rewards, LoginRewardRemoteSetup.SettingsData? settings = null) => player.Serve(
        "LoginRewardSetup", new LoginRewardRemoteSetup
        {
            Settings = settings ?? new() { CycleRuleType = "ALWAYS_OFFER" },
            Table = new() { LowTierAmount = 9, AllRewards = rewards },
        });

    static void WaitForBoxes(PlayedLevel level)
    {
        // Fails the test if the window doesn't open, unlike PickBox; the second after it lets the
        // boxes settle before a tap.
        Assert.True(level.Game.AdvanceUntil(static () => IsOpen));
        level.Advance(1);
    }

    /// <summary>Picks a box if the day still has them.</summary>
    static void PickBox(PlayedLevel level)
    {
        // Returns without a tap or an error if no window has opened by then, so tests can call it
        // to show that a second pick isn't possible.
        level.Advance(5);
        if (IsOpen)
            level.Tap(Boxes[0]);

        level.Advance(1);
    }
}
