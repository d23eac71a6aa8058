/*
 * Runs the two mission events, Center from Monday and Pursuit from Friday, through a simulated
 * game and checks claims, chest payouts, the change from one event to the next and the reports
 * sent. Most tests start from one of two prepared saves through Joined, which finishes the
 * tutorial and waits until the event has started. They then bring missions forward with test
 * helpers, move the clock or restart, and compare page, save data and reports. ClaimStages claims
 * missions but leaves their chests closed, which is how tests set up leftovers. State sits in
 * singletons and GlobalVariables, so a level must exist before the shortcuts below are read.
 */
using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Features.Missions;

/// <summary>Claiming missions and chests, and the end of an event.</summary>
public sealed class MissionEventTests
{
    /// <summary>
    /// Monday 12:00 plus the 24 * 4 hours that many tests skip is Friday 12:00, the time of the
    /// pursuit save. Such a skip therefore lands where the Pursuit event runs.
    /// </summary>
    static readonly PreparedSave center = new(45, "Monday 12:00", Gold: 100);
    static readonly PreparedSave pursuit = center with { Time = "Friday 12:00" };

    /// <summary>
    /// These shortcuts look up the instance on each use instead of storing it, so after
    /// level.Restart() a test reads whatever instance is current then.
    /// </summary>
    static MissionCenterSaveController Save => MissionCenterSaveController.Instance!;
    static MissionHandler Missions => MissionHandler.Instance!;
    static MissionsManager Manager => MissionsManager.Instance!;
    static int Gold => GetSetPlayerDataValues.GetMoney();

    [Fact]
    public void Four_keys_open_the_chest_and_lead_to_the_next_stage()
    {
        using var level = Joined(center);
        var sent = new SentEvents(level.Game);
        MissionCenterTestController.FinishStage();
        level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
        level.WaitFor<MissionCenterPopup>();
        // One tap for each of the stage's four missions. The chest can be opened only after these
        // claims.
        for (var mission = 0; mission < 4; mission++)
            level.Tap("CLAIM");

        // Read just before opening, so the later comparison measures what this chest alone adds:
        // one FREE_MOVE.
        var stock = BoosterInfo.Of(BoosterTypes.FREE_MOVE).GetStock();
        level.Tap("OPEN");
        // Back is pressed while the chest is still opening and must have no effect. The same press
        // further down, after the payout, does close the page.
        level.PressBack();
        Assert.True(HomeTurn.IsOpen<MissionCenterPopup>(), "The page closed while the chest was opening.");
        level.Advance(5);
        Assert.Equal(stock + 1, BoosterInfo.Of(BoosterTypes.FREE_MOVE).GetStock());
        Assert.Equal((1, StageChestClaimStatus.Claimed), (Missions.FirstUnclaimedStage, Save.GetChestClaimStatus(0)));
        // Distinct drops repeated rows and keeps the first of each, so a row sent twice counts
        // once and the order stays. Only the tail is compared, which leaves the rows of the
        // earlier claims out. Stage index 0 shows up in the rows as StageId 1.
        var reports = sent.Values("MissionCenter_ES", "Type", "StageId", "MissionId").Split(" | ").Distinct();
        Assert.EndsWith("Claim 1 3|ChestCheckpoint null null|StageComplete 1 4|Claim 1 4|Claim null null", string.Join('|', reports), StringComparison.Ordinal);

        level.PressBack();
        level.Advance(1);
        Assert.True(level.IsHomeFree);
    }

    /// <summary>An endless motion that isn't scenery would draw every frame while nobody plays.</summary>
    [Fact]
    public void The_badges_of_stages_pulse_as_scenery()
    {
        using var level = Joined(center);
        MissionCenterTestController.FinishStage();
        level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
        level.WaitFor<MissionCenterPopup>();
        // Lets the opening motions of the page come to rest, as they would ask for drawing too and
        // spoil the count below.
        level.Advance(4);

        var badge = Assert.Single(Scenes.All<NotificationIndicator>(), static badge => badge.Object.IsActive);
        var screen = level.Game.Runtime.Screen;
        var (pulses, drawn) = (0, 0);
        for (var frame = 0; frame < 60; frame++)
        {
            // Cleared before each frame, so that afterwards the flag tells whether this one frame
            // asked to be drawn.
            screen.NeedsDrawing = false;
            level.Frame();
            pulses += badge.Object.Transform.Scale != System.Numerics.Vector3.One ? 1 : 0;
            drawn += screen.NeedsDrawing ? 1 : 0;
        }

        // Both limits are needed. A badge that stood still would also cause no drawing, so at
        // least 30 of 60 frames must show it scaled, while at most 3 may request a redraw.
        Assert.InRange(pulses, 30, 60);
        Assert.InRange(drawn, 0, 3);
    }

    [Fact]
    public void A_chest_pays_once_wherever_it_is_interrupted() =>
        ClaimHarness.PaysOnce(center, OpenSecondChest, static () => Gold, 250, ReachSecondChest, reportedGold: 250);

    [Fact]
    public void A_chest_of_an_event_that_comes_back_is_not_shown_again() => ClaimHarness.IgnoresOldReceipt(center, OpenSecondChest, ReachSecondChest);

    [Fact]
    public void Pursuit_stages_open_one_after_another_and_points_open_chests()
    {
        using var level = Joined(pursuit);
        MissionCenterTestController.ProgressAll(100_000);
        // All missions have received plenty of progress, yet only the four of stage 0 can be
        // claimed, because stage 1 is still locked.
        Assert.Equal((4, true), (Missions.ClaimableCount, Missions.GetCards(1)[0].IsLocked));

        foreach (var stage in new[] { 0, 1, 2 })
        {
            // Claiming one stage unlocks the next, so the order 0, 1, 2 matters. A stage that
            // stayed locked would yield no cards here, and its points would be missing from the
            // sum below.
            foreach (var card in Missions.GetAllClaimableCards(stage))
            {
                Assert.True(card.TryClaim());
                card.FinishClaim();
            }
        }

        // The three stages give 280, 440 and 600 points, 1320 together. That is enough for the
        // first chest but not for the second.
        Assert.Equal((280 + 440 + 600, StageChestClaimStatus.Claimable, StageChestClaimStatus.None), (Missions.CurrentProgress, Missions.Chests[0].ClaimStatus, Missions.Chests[1].ClaimStatus));
    }

    [Theory]
    [InlineData("at home")]
    [InlineData("in a level")]
    [InlineData("closed")]
    public void What_is_left_is_paid_in_front_of_the_player_before_the_next_event(string where)
    {
        using var level = Joined(center with { InLevel = where == "in a level" });
        ClaimStages(1);
        // Two kinds of leftovers now exist: stage 0 has its missions claimed and its chest closed,
        // while stage 1 is finished with nothing claimed. Paying everything therefore takes two
        // chest claims.
        MissionCenterTestController.FinishStage();
        // The list may be null before the first claim, which counts as zero here.
        var chests = GlobalVariables.GameData.MissionChestClaims?.Count ?? 0;
        Assert.Equal(0, chests);

        level.SkipHours(24 * 4);
        // A restart makes the game find the expired event at startup; otherwise the running game
        // has to notice it by itself.
        if (where == "closed")
            level.Restart();
        else
            level.Advance(3);

        if (where == "in a level")
        {
            // Progress that arrives after the time is over must not get in the way of the payout.
            // Quitting the level then leads home, where the page can open.
            Missions.Progress(MissionType.LevelComplete, 1);
            RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.Settings);
        }

        level.WaitFor<MissionCenterPopup>();
        level.PressBack();
        Assert.True(HomeTurn.IsOpen<MissionCenterPopup>(), "The page closed before everything was paid.");
        // Waits for both payouts and for the page to be unblocked, since a back press before that
        // is refused, as just checked.
        Assert.True(level.Game.AdvanceUntil(static () => GlobalVariables.GameData.MissionChestClaims!.Count(static claim => claim.Applied) == 2 && !MissionCenterPopup.Instance!.IsBlocked, atMost: 60));
        level.PressBack();
        level.Advance(3);
        Assert.Equal((MissionVariant.Pursuit, MissionsState.Started), (Save.SavedData.eventVersion, Manager.State));
        Assert.Equal(HomeFace.Running, Scenes.All<HomePageMissionPursuitButton>()[0].Face);
        Assert.Equal((true, false), (MainPageEventPipelineManager.Instance!.CanSkip, MissionsBasePopup.IsAnyOpen));
    }

    [Fact]
    public void A_leftover_chest_that_could_not_be_paid_comes_again()
    {
        using var level = Joined(center);
        ClaimStages(1);
        level.LeaveRefused<MissionCenterPopup>(() =>
        {
            level.SkipHours(24 * 4);
            level.WaitFor<MissionCenterPopup>();
            // Here the page is released without the chest having been paid. The payment is
            // expected only after the callback has ended.
            Assert.True(level.Game.AdvanceUntil(static () => !MissionCenterPopup.Instance!.IsBlocked, atMost: 30));
        });
        // The pattern matches a list of exactly one applied claim and is simply false for null, so
        // it can be polled before a claim exists. A second entry for the same chest would fail it.
        Assert.True(level.Game.AdvanceUntil(static () => GlobalVariables.GameData.MissionChestClaims is [{ Applied: true }], atMost: 30));
    }

    /// <summary>A player who taps PLAY at once still sees what the event has left.</summary>
    [Fact]
    public void Leftovers_come_before_the_next_level()
    {
        using var level = Joined(center);
        ClaimStages(1);
        level.SkipHours(24 * 4);
        // Kept short so that PLAY is tapped before the page has opened by itself, as it does when
        // a test just waits.
        level.Advance(0.6f);
        level.Tap("PLAY");
        level.WaitFor<MissionCenterPopup>();
    }

    [Fact]
    public void On_the_way_to_a_level_the_page_with_leftovers_closes_once_they_are_paid()
    {
        using var level = Joined(center);
        ClaimStages(1);
        level.SkipHours(24 * 4);
        level.WaitFor<MissionCenterPopup>();
        MainPageEventPipelineManager.Instance!.ShowForcedNow();
        // No back press is made here: after ShowForcedNow the page has to close by itself once the
        // chest is paid.
        Assert.True(level.Game.AdvanceUntil(static () => !HomeTurn.IsOpen<MissionCenterPopup>(), atMost: 30));
        Assert.Single(GlobalVariables.GameData.MissionChestClaims!, static claim => claim.Applied);
    }

    [Fact]
    public void An_open_page_says_that_the_time_is_over_and_the_next_event_follows_it()
    {
        using var level = Joined(center);
        level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
        level.WaitFor<MissionCenterPopup>();
        level.SkipHours(24 * 4);
        // No mission was finished, so there is nothing to pay. The page stays open with its
        // message until the player leaves it, and only then does Pursuit start.
        level.Advance(3);
        Assert.Contains(MissionCenterPopup.Instance!.Object.AllInChildren<Label>(), static label => label.Text == Texts.Get("Mission_TimeOver"));

        level.PressBack();
        level.Advance(2);
        Assert.Equal((MissionVariant.Pursuit, MissionsState.Started, true), (Save.SavedData.eventVersion, Manager.State, level.IsHomeFree));
    }

    [Fact]
    public void Time_can_run_out_while_the_player_opens_a_chest()
    {
        using var level = Joined(center);
        ClaimStages(2);
        level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
        level.WaitFor<MissionCenterPopup>();
        level.SkipHours(85);
        level.Tap("OPEN");
        // The end of the event falls in these 1.5 hours, 86.5 after the start. Only one of the two
        // chests was tapped, so the other has to be opened without the player.
        level.SkipHours(1.5);
        Assert.True(level.Game.AdvanceUntil(static () => GlobalVariables.GameData.MissionChestClaims!.Count(static claim => claim.Applied) == 2, atMost: 30), "A chest was left closed.");
        Assert.True(level.Game.AdvanceUntil(static () => !MissionCenterPopup.Instance!.IsBlocked, atMost: 30));
        level.PressBack();
        level.Advance(2);
        Assert.Equal((MissionVariant.Pursuit, true), (Save.SavedData.eventVersion, level.IsHomeFree));
    }

    [Fact]
    public void A_page_claims_the_missions_of_an_event_that_was_built_anew()
    {
        using var level = Joined(center);
        var page = MissionCenterPopup.Instance!;
        // Showing the page once before the rebuild makes it hold cards of the old missions.
        // Without that, the claim below would not prove that it turns to the new ones.
        page.ChangeActivation(true);
        level.Advance(1);
        page.ChangeActivation(false);
        MissionCenterTestController.FinishStage();
        Missions.CreateMissionCenter(Missions.Database!, completeMissingMissions: true);
        page.ChangeActivation(true);
        level.Tap("CLAIM");
        // The stage had four claimable missions, and the one tap must have reached the rebuilt
        // set, leaving three.
        Assert.Equal(3, Missions.GetAllClaimableCards(0).Count);
    }

    [Fact]
    public void The_last_chest_ends_the_event_until_the_next_one()
    {
        using var level = Joined(center);
        ClaimStages(4);
        var sent = new SentEvents(level.Game);
        level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
        for (var chest = 0; chest < 4; chest++)
        {
            level.Tap("OPEN");
            level.Advance(5);
        }

        level.PressBack();
        level.Advance(2);
        Assert.Equal((MissionsState.Ended, HomeFace.Hidden), (Manager.State, Scenes.All<HomePageMissionCenterButton>()[0].Face));
        Assert.False(HomeTurn.IsOpen<MissionNotificationCard>());
        // Four stages of four missions make the 16. The index takes the last report, so nothing
        // may be sent after the end.
        Assert.Equal("End Center 4 16 true", sent.Values("MissionCenter_ES", "Type", "MissionType", "StageCompleteCount", "MissionCompleteCount", "IsMissionCenterComplete").Split(" | ")[^1]);

        level.Restart();
        // Center's time is still running after this restart, but a completed event must not be
        // offered again.
        Assert.False(Manager.IsOffered(MissionVariant.Center));
        level.SkipHours(24 * 4);
        level.Restart();
        Assert.Equal((MissionVariant.Pursuit, false), (Save.SavedData.eventVersion, MissionsBasePopup.IsAnyOpen));
    }

    [Fact]
    public void Four_weeks_bring_eight_events_and_each_is_reported_as_ended()
    {
        using var level = Joined(center);
        var sent = new SentEvents(level.Game, fromStart: true);
        for (var half = 0; half < 8; half++)
        {
            Assert.Equal(half % 2 == 0 ? MissionVariant.Center : MissionVariant.Pursuit, Save.SavedData.eventVersion);
            // Both variants share a number within a week. Half 5, the third Pursuit, gives 5 / 2 +
            // 1 = 3.
            Assert.Equal(half / 2 + 1, Save.SavedData.joinedMissionCount);
            // Center takes four days and Pursuit three, so two rounds make one week and the next
            // Center starts on a Monday again.
            level.SkipHours(24 * (half % 2 == 0 ? 4 : 3));
            level.Restart();
        }

        var ends = sent.Named("MissionCenter_ES", "End").Select(static end => end["MissionType"]);
        Assert.Equal("Center Pursuit Center Pursuit Center Pursuit Center Pursuit", string.Join(' ', ends));
    }

    [Fact]
    public void Finished_missions_are_announced_at_home()
    {
        using var level = Joined(center with { InLevel = true });
        Missions.ProgressAbsolute(MissionType.LevelComplete, 5, force: false);
        level.Advance(2);
        // The mission is already finished, but its banner has to wait until the player is home.
        Assert.False(HomeTurn.IsOpen<MissionNotificationCard>());

        RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.Settings);
        level.WaitFor<MissionNotificationCard>();
        level.Advance(5);
        Assert.Equal((false, true), (HomeTurn.IsOpen<MissionNotificationCard>(), level.IsHomeFree));

        var banners = MissionNotificationManager.Instance!;
        // Types in this list are not announced on progress alone; their banner waits for
        // FireNotifications.
        banners.ManualTriggerTypes.Add(MissionType.HatRushCollect);
        Missions.Progress(MissionType.HatRushCollect, 20);
        level.Advance(3);
        Assert.False(HomeTurn.IsOpen<MissionNotificationCard>());
        banners.FireNotifications(MissionType.HatRushCollect);
        level.WaitFor<MissionNotificationCard>();
        level.Advance(5);
        banners.TestAnimate();
        level.WaitFor<MissionNotificationCard>();
    }

    [Fact]
    public void A_tap_on_a_key_explains_it()
    {
        using var level = Joined(center);
        level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
        level.WaitFor<MissionCenterPopup>();
        level.Advance(1);
        level.Tap(MissionCenterPopup.Instance!.Object.AllInChildren<MissionCardView>()[0].Token);
        Assert.True(IsExplained());
        level.Advance(2);
        Assert.False(IsExplained());

        static bool IsExplained() => MissionCenterPopup.Instance!.Object.AllInChildren<SpeechBubble>()
            .Exists(static bubble => bubble.Object.IsActive && bubble.Text == Texts.Get("Mission_Center_Rule1"));
    }

    [Fact]
    public void A_chest_line_that_could_never_be_paid_is_left_out()
    {
        var setup = new MissionEventSetupData(MissionVariant.Center, isActive: true, forceOptimized: true);
        // Each rotation gets the two bad lines, a negative amount and a reward type of 99, so the
        // test doesn't depend on which rotation is running. The setup has to be changed before
        // Joined, since the level starts from the served copy.
        setup.Rotations!.ForEach(static rotation => rotation.chests[0].rewards!.AddRange([new() { rewardType = RewardType.Gold, amount = -5 }, new() { rewardType = (RewardType)99 }]));
        using var level = Joined(center.Serve("MissionCenterSetup", setup));
        ClaimStages(1);
        Assert.NotNull(Manager.TryClaimChest(Missions.Chests[0]));
        // The two added lines are gone and the three remaining ones are recorded in the claim.
        Assert.Equal(3, GlobalVariables.GameData.MissionChestClaims![0].Rewards.Count);
    }

    [Fact]
    public void The_pack_of_a_chest_names_its_event()
    {
        var setup = new MissionEventSetupData(MissionVariant.Center, isActive: true, forceOptimized: true);
        setup.Rotations!.ForEach(static rotation => rotation.chests[0].rewards = [new() { rewardType = RewardType.PackBlue, amount = 1 }]);
        using var level = Joined(center.Serve("MissionCenterSetup", setup));
        // Done before the chest is opened, so that a season is there to receive the pack.
        CardPacks.EnterSeason();
        ClaimStages(1);
        var sent = new SentEvents(level.Game);
        level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
        level.WaitFor<MissionCenterPopup>();
        level.Tap("OPEN");
        Assert.Equal(1, level.OpenPacks(waitSeconds: 6));
        Assert.Equal("Center", Assert.Single(sent.Named("Collection_ES", "CardPackReceived"))["PackSource"]);
    }

    [Fact]
    public void The_joined_event_outlasts_a_clock_that_is_ahead_during_a_level_and_a_flight_east()
    {
        using var level = Joined(center);
        level.SkipHours(80);
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        var joined = Missions.CountingEventId;
        // Guards the comparisons below, which would also pass if both ids were null.
        Assert.NotNull(joined);
        // 80 + 24 hours is past the end of Center. Because a level is being played, the joined
        // event must survive until the clock is set back.
        level.SkipHours(24);
        level.Advance(2);
        level.SkipHours(-24);
        level.Advance(2);
        Assert.Equal(joined, Missions.CountingEventId);

        // There it is Friday, and the next event has begun.
        var home = level.Host.Zone;
        // 80 hours after Monday 12:00 is Thursday evening, so a zone further east is already in
        // Friday. The restart makes the game work out the event anew.
        level.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById("Asia/Tokyo");
        level.Restart();
        level.Advance(2);
        Assert.NotEqual(joined, Save.EventId);

        level.Host.Zone = home;
        level.Restart();
        level.Advance(2);
        Assert.Equal(joined, Missions.CountingEventId);
    }

    /// <summary>
    /// Creates the level first, because the tutorial and the manager belong to the running game.
    /// The check stops a test here if the event did not start. The caller owns the level and
    /// disposes it.
    /// </summary>
    static PlayedLevel Joined(PreparedSave save)
    {
        var level = new PlayedLevel(save);
        MissionTutorial.Complete();
        level.Advance(2);
        Assert.Equal(MissionsState.Started, Manager.State);
        return level;
    }

    /// <summary>
    /// Expects an event with no stage claimed yet: FinishStage takes no index, so the loop counter
    /// matches the stage it finishes only when counting begins at 0. Chests are left for the
    /// caller, so a count of 2 leaves two closed.
    /// </summary>
    static void ClaimStages(int count)
    {
        for (var stage = 0; stage < count; stage++)
        {
            MissionCenterTestController.FinishStage();
            foreach (var card in Missions.GetAllClaimableCards(stage))
            {
                Assert.True(card.TryClaim());
                card.FinishClaim();
            }
        }
    }

    /// <summary>
    /// Prepares a level that did not come from Joined, hence the tutorial step here. Both chests
    /// stay closed, and the one with Id 1 is the target.
    /// </summary>
    static void ReachSecondChest(PlayedLevel level)
    {
        level.Advance(1);
        MissionTutorial.Complete();
        ClaimStages(2);
    }

    /// <summary>
    /// Does nothing unless the chest is claimable, so running it again after a successful claim
    /// makes no second one.
    /// </summary>
    static void OpenSecondChest(PlayedLevel level)
    {
        if (Missions.Chests.FirstOrDefault(static chest => chest.Id == 1) is { ClaimStatus: StageChestClaimStatus.Claimable } chest)
            Manager.TryClaimChest(chest);
    }
}
