/*
 * Runs the mission event inside a played game and checks what moves its counts, what leaves them
 * alone and what a restart keeps. A test starts a PlayedLevel from a prepared save, gets its
 * missions into the event, raises game events or plays a feature, and reads the counts from the
 * save controller. Joined and Join swap the missions through the remote configuration of a running
 * game, while the harness tests serve the same setup before the start. The tutorial must be
 * completed before the events are raised, or the counts stay at zero.
 */
using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.Collection;
using Quenmarsh.MergeCombo;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Game.Tests.Features.Missions;

/// <summary>What counts for the missions, and that nothing counts twice.</summary>
public sealed class MissionProgressTests
{
    /// <summary>All types in one event, four at a time.</summary>
    const string Targets = """ "targetPoints": [1000, 2000, 3000, 4000] """;

    /// <summary>
    /// Level 45 lies above the unlock level of 40, and the 100 gold is the base of the money sums
    /// below. Tests vary this record with "with", which makes a copy, so they don't disturb each
    /// other.
    /// </summary>
    static readonly PreparedSave player = new(45, "Monday 12:00", Gold: 100);

    /// <summary>
    /// Both are looked up at each use, not stored, so that after a restart they give the instance
    /// of the program that runs now.
    /// </summary>
    static MissionCenterSaveController Save => MissionCenterSaveController.Instance!;
    static MissionHandler Missions => MissionHandler.Instance!;

    /// <summary>
    /// Follows the whole introduction: the hand on the button, the tips in the window, and the
    /// first count once they are done.
    /// </summary>
    [Fact]
    public void The_first_event_is_taught_and_counts_only_afterwards()
    {
        using var level = new PlayedLevel(player with { OfferedEvents = [LiveOpKey.MissionCenter] });
        level.WaitFor<MissionButtonPointer>();
        // The queued action does nothing but remove itself, so the home page's queue is used by
        // something else while the hand is up. The hand must still lead to the window afterwards.
        MainPageEventPipelineManager.Instance!.AddAsyncActionToQueue(new(static () => MainPageEventPipelineManager.Instance!.RemoveAsyncActionFromQueue("Other"), 500, "Other", forced: true));
        // The event is running here, but its introduction isn't finished, so this win has to be
        // lost and not counted later.
        Missions.Progress(MissionType.LevelComplete, 1);
        Assert.Equal(0, Save.GetMissionProgress(MissionType.LevelComplete));

        level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
        level.WaitFor<MissionCenterPopup>();
        // The check comes before each tap, so the tutorial must still be open after two taps and
        // may only be completed from the third on.
        for (var step = 0; step < 3; step++)
        {
            Assert.False(MissionTutorial.IsCompleted);
            level.Advance(2);
            level.Tap(new System.Numerics.Vector2(540, 60));
        }

        level.Advance(1);
        level.PressBack();
        level.Advance(1);
        Assert.Equal((true, true), (MissionTutorial.IsCompleted, level.IsHomeFree));
        Missions.Progress(MissionType.LevelComplete, 1);
        Assert.Equal(1, Save.GetMissionProgress(MissionType.LevelComplete));
    }

    /// <summary>
    /// Starts in a level, so the introduction can't begin before the test itself changes to the
    /// main menu.
    /// </summary>
    [Fact]
    public void A_player_who_taps_play_is_taught_in_time_and_then_comes_to_the_level()
    {
        using var level = new PlayedLevel(player with { OfferedEvents = [LiveOpKey.MissionCenter], InLevel = true });
        // Uses up the visits but one: a limit of 3 would record visits 1 and 2, and the coming
        // visit home would be the last that may pass without the lesson.
        for (var visit = 1; visit < EventIntroductions.MostVisitsOnMonday; visit++)
            EventIntroductions.CountVisit(LiveOpKey.MissionCenter, CloudEventClock.Now);

        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        level.Advance(0.5f);
        level.Tap(MainPageUIController.Instance!.PlayButton);
        // The tap on play must bring the hand first; the level has to wait until the lesson is
        // over.
        level.WaitFor<MissionButtonPointer>();
        level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
        level.WaitFor<MissionCenterPopup>();
        level.Advance(1);
        // The first press ends the tips and leaves the window open, the second closes the window.
        // Only then may the level that was asked for begin, within 5 seconds.
        level.PressBack();
        level.Advance(1);
        level.PressBack();
        Assert.True(level.Game.AdvanceUntil(static () => !GameStateManager.IsAtHome, atMost: 5));
    }

    /// <summary>Nothing counts before the missions have explained themselves.</summary>
    [Theory]
    [InlineData("hand")]
    [InlineData("tips")]
    [InlineData("tips, killed")]
    public void Closing_the_window_on_the_hand_or_the_tips_brings_the_hand_back(string moment)
    {
        // The lesson is broken off at three points: with the hand showing, or after one tap on the
        // tips, followed by a restart or a kill. One tap is too few to complete the tutorial, so
        // in each case the next tap on play has to bring the hand back.
        using var level = new PlayedLevel(player with { OfferedEvents = [LiveOpKey.MissionCenter], InLevel = true });
        for (var visit = 1; visit < EventIntroductions.MostVisitsOnMonday; visit++)
            EventIntroductions.CountVisit(LiveOpKey.MissionCenter, CloudEventClock.Now);

        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        level.WaitFor<MissionButtonPointer>();
        if (moment != "hand")
        {
            level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
            level.WaitFor<MissionCenterPopup>();
            level.Advance(2);
            level.Tap(new System.Numerics.Vector2(540, 60));
        }

        if (moment == "tips, killed")
            level.Game.Kill();
        else
            level.Game.Restart();

        level.Advance(0.5f);
        level.Tap(MainPageUIController.Instance!.PlayButton);
        level.WaitFor<MissionButtonPointer>();
    }

    /// <summary>
    /// Leaving for a level while the hand points must not pass for having been taught: the event
    /// stays among the introductions that are due.
    /// </summary>
    [Fact]
    public void Going_on_to_a_level_under_the_hand_puts_it_off_but_not_for_good()
    {
        using var level = new PlayedLevel(player with { OfferedEvents = [LiveOpKey.MissionCenter], InLevel = true });
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        level.WaitFor<MissionButtonPointer>();
        GameStateManager.Instance.ChangeState(GameStates.PLAYING);
        level.Advance(1);
        Assert.Contains(HomeTurn.DueIntroductions, static due => due.LiveOp == LiveOpKey.MissionCenter);
    }

    /// <summary>
    /// One press of back stands for reading the tips to the end, so the tutorial is completed while
    /// the window stays open. The second press closes the window, and from then on a win counts.
    /// </summary>
    [Fact]
    public void Escape_ends_the_tips_as_read()
    {
        using var level = new PlayedLevel(player);
        level.Advance(2);
        level.Tap(Scenes.All<HomePageMissionCenterButton>()[0].Button);
        level.WaitFor<MissionCenterPopup>();
        level.Advance(1);
        level.PressBack();
        Assert.Equal((true, true), (MissionTutorial.IsCompleted, HomeTurn.IsOpen<MissionCenterPopup>()));

        level.PressBack();
        level.Advance(1);
        Missions.Progress(MissionType.LevelComplete, 1);
        Assert.Equal((1, true), (Save.GetMissionProgress(MissionType.LevelComplete), level.IsHomeFree));
    }

    /// <summary>
    /// Tries both sides of two limits. Level 39 is locked and 40 runs; the event ends on Friday at
    /// 02:00 and hides 24 hours earlier, so Thursday 01:00 still joins and Thursday 03:00 doesn't.
    /// </summary>
    [Theory]
    [InlineData(39, "Monday 12:00", HomeFace.Locked, false)]
    [InlineData(40, "Monday 12:00", HomeFace.Running, true)]
    [InlineData(40, "Thursday 01:00", HomeFace.Running, true)]
    [InlineData(40, "Thursday 03:00", HomeFace.Hidden, false)]
    public void It_opens_at_its_level_but_not_on_the_last_day(int stage, string time, HomeFace face, bool isJoined)
    {
        using var level = new PlayedLevel(player with { Level = stage, Time = time });
        level.Advance(2);
        Assert.Equal((face, isJoined), (Scenes.All<HomePageMissionCenterButton>()[0].Face, Save.HasEverJoined));
        // The other variant has its own button, which must stay hidden whatever the first one
        // shows.
        Assert.Equal(HomeFace.Hidden, Scenes.All<HomePageMissionPursuitButton>()[0].Face);
    }

    /// <summary>
    /// Raises the events of the features by hand, four missions at a time, and compares the counts
    /// in the order in which the missions were named.
    /// </summary>
    [Fact]
    public void Each_feature_moves_its_mission()
    {
        using var level = Joined(player with { InLevel = true }, "LevelComplete", "LevelCompleteFirstTry", "LevelCompleteInARow", "ComboRushCollect");
        // The first 30 combo points are kept by the win that follows. The next 50 are dropped
        // because the level is left before it is won, so the last mission reads 30 and not 80.
        EventTypesMergeCombo.MergeComboCollectPoints.Raise(new MergeComboPointsParameters([], 30));
        EventTypes.LEVEL_UP.Raise(new LevelUpEParams(1, 45, isRealCheckPoint: true, attemptCount: 1));
        EventTypesMergeCombo.MergeComboCollectPoints.Raise(new MergeComboPointsParameters([], 50));
        EventTypes.ExitLevelButtonClicked.Raise(RestartLocation.Settings);
        // A win on the second attempt raises LevelComplete to 2 but leaves the first-try count at
        // 1. The row reads 1 as well, since an exit lies between the two wins.
        EventTypes.LEVEL_UP.Raise(new LevelUpEParams(1, 46, isRealCheckPoint: true, attemptCount: 2));
        // Without a real checkpoint the event adds to none of the four missions, although its
        // attempt count is 1.
        EventTypes.LEVEL_UP.Raise(new LevelUpEParams(2, 46, isRealCheckPoint: false, attemptCount: 1));
        Assert.Equal("2 1 1 30", Progress());

        // Restarting the event with new missions lets the next four counts begin at zero.
        Join(level, "HatRushCollect", "SeasonPassCollect", "CollectionCardCollect", "CalendarWin");
        EventTypesHatRush.HatRushScoreGained.Raise(4);
        Quenmarsh.SeasonPass.SeasonPassEventTypes.CollectKey.Raise(2);
        CardPacks.EnterSeason();
        // This one pack accounts for the 2 under CollectionCardCollect: the mission counts cards,
        // not packs.
        The<IPackReceiver>()!.GrantPack(ItemName.pack_brown);
        Quenmarsh.Calendar.EventTypesCalendar.ON_LEVEL_COMPLETE.Raise();
        Assert.Equal("4 2 2 1", Progress());

        Join(level, "LavaQuestWin", "AncientAdventureStep", "WinStreakStep", "GoldEarn");
        LavaQuest.LavaQuestEvents.OnLavaQuestProgressionComplete.Raise(100);
        Quenmarsh.AncientAdventure.AncientAdventureEventTypes.OnStageCompleted.Raise(0);
        // The streak mission keeps the highest level reached: 7 and then 3 give 7, not 10.
        EventTypesWinstreak.STREAK_INCREASED.Raise(new WinstreakCustomParameters(LevelIndex: 7));
        EventTypesWinstreak.STREAK_INCREASED.Raise(new WinstreakCustomParameters(LevelIndex: 3));
        MoneyManager.Instance!.ChangeMoneyAmount(60);
        // Spending doesn't take earned gold back, so GoldEarn stays at 60 after 50 are spent.
        MoneyManager.Instance.SpendMoney(50);
        Assert.Equal("1 1 7 60", Progress());
    }

    /// <summary>The missions of the event that count won levels, added up.</summary>
    [Fact]
    public void Each_won_level_counts_once() => WinHarness.CountsOnce(
        player.Serve("MissionCenterSetup", Setup("LevelComplete", "LevelCompleteFirstTry", "LevelCompleteInARow", "GoldEarn")),
        static () =>
        {
            // The tutorial comes first, since wins count for nothing before it is completed.
            MissionTutorial.Complete();
            MissionsManager.Instance!.CheckStatus();
        },
        static () =>
        {
            // GoldEarn, the fourth card, counts coins and is left out. The other three must agree:
            // Distinct leaves one number if they do, and Single fails if a win was counted by one
            // mission and missed by another.
            var counts = Missions.GetCards(0).Take(3).Select(static card => Save.GetMissionProgress(card.Type)).Distinct().ToList();
            return Assert.Single(counts);
        });

    /// <summary>
    /// Points of an unfinished level are stored as they come in. The 30 from before the restart and
    /// the 12 after it reach the mission together with the win, as 42.
    /// </summary>
    [Fact]
    public void Combo_points_outlive_the_program()
    {
        using var level = Joined(player with { InLevel = true }, "ComboRushCollect", "LevelComplete", "GoldEarn", "CalendarWin");
        EventTypesMergeCombo.MergeComboCollectPoints.Raise(new MergeComboPointsParameters([], 30));
        level.Restart();
        level.Advance(2);
        EventTypesMergeCombo.MergeComboCollectPoints.Raise(new MergeComboPointsParameters([], 12));
        EventTypes.LEVEL_UP.Raise(new LevelUpEParams(1, 45, isRealCheckPoint: true, attemptCount: 1));
        Assert.Equal(42, Save.GetMissionProgress(MissionType.ComboRushCollect));
    }

    [Fact]
    public void An_undone_combo_counts_for_no_mission()
    {
        using var level = Joined(player with { InLevel = true }, "ComboRushCollect", "LevelComplete", "GoldEarn", "CalendarWin");
        EventTypesMergeCombo.MergeComboCollectPoints.Raise(new MergeComboPointsParameters([], 30));
        // The snapshot is the point that Undo returns to, so it must be raised after the 30 points
        // and before the 12. The win then brings in 30, not 42.
        EventTypes.SNAPSHOT_INGAME.Raise();
        EventTypesMergeCombo.MergeComboCollectPoints.Raise(new MergeComboPointsParameters([], 12));
        Assert.True(UndoBoosterController.Instance!.Undo());
        EventTypes.LEVEL_UP.Raise(new LevelUpEParams(1, 45, isRealCheckPoint: true, attemptCount: 1));
        Assert.Equal(30, Save.GetMissionProgress(MissionType.ComboRushCollect));
    }

    /// <summary>
    /// Plays the island race stage by stage with a restart between finishing a stage and claiming
    /// it, so that the new program meets a result that was counted before.
    /// </summary>
    [Fact]
    public void Each_stage_of_a_race_and_its_victory_count_once_however_often_they_are_seen()
    {
        using var level = Joined(player, "RaceWin", "IslandRaceStageComplete", "SpaceRaceStageComplete", "GoldEarn");
        var race = IslandRaceManager.Instance!;
        // The bound of 9 only ends the loop if the race never reaches its cooldown; the check
        // after the loop then fails instead of the test running on.
        for (var stage = 1; race.Engine!.CurrentState != RaceEngineState.Cooldown && stage < 9; stage++)
        {
            race.Play(level);
            Assert.Equal(stage, Save.GetMissionProgress(MissionType.IslandRaceStageComplete));
            level.Restart();
            // The restart leaves the old variable pointing at the manager of the ended program, so
            // it has to be fetched again before the claim.
            race = IslandRaceManager.Instance!;
            race.Claim(level);
        }

        Assert.Equal((1, race.Engine!.TotalStages), (Save.GetMissionProgress(MissionType.RaceWin), Save.GetMissionProgress(MissionType.IslandRaceStageComplete)));
    }

    /// <summary>
    /// Pays gold by two different ways and checks the mission against the purse: 100 at the start,
    /// 20 from the daily bonus and 300 from a race make 420, of which 320 were earned here.
    /// </summary>
    [Fact]
    public void Gold_counts_once_whoever_pays_it()
    {
        using var level = Joined(player, "GoldEarn", "LevelComplete", "LevelCompleteFirstTry", "LevelCompleteInARow");
        var hourly = DailyBonusController.Instance!.GetRewardedRewards()[0];
        Assert.True(DailyBonusClaimPersistence.TryClaim(0, hourly.rewardType, hourly.Amount, DailyBonusController.Instance.ClaimDayTicks, out _));
        Assert.Equal("20 0 0 0", Progress());

        RewardTransaction race = new() { raceId = "big_race", transactionId = "t", rewards = [new() { raceRewardType = "VUDO", count = 300 }] };
        Assert.True(RaceRewardPersistence.TryDeliver(race));
        // The same transaction is delivered again. It is answered with true, so that the caller
        // can finish, but neither the purse nor the mission moves.
        Assert.True(RaceRewardPersistence.TryDeliver(race));
        Assert.Equal("320 0 0 0", Progress());

        // An absolute value below the present count must not lower it, even when forced: 320
        // stays.
        Missions.ProgressAbsolute(MissionType.GoldEarn, 100, force: true);
        Assert.Equal((420, "320 0 0 0"), (GetSetPlayerDataValues.GetMoney(), Progress()));
    }

    /// <summary>Who leaves the reward panel with the program is paid at the next start.</summary>
    [Fact]
    public void Gold_of_a_won_level_counts_once_wherever_the_program_ends() => ClaimHarness.PaysOnce(
        (player with { InLevel = true }).Serve("MissionCenterSetup", Setup("GoldEarn", "RaceWin", "HatRushCollect", "CalendarWin")),
        static level =>
        {
            // The harness may run this step when the panel isn't there, for example once the prize
            // has been paid at a start, so the tap depends on the panel being open.
            if (HomeTurn.IsOpen<CheckPointPanel>())
                level.Tap("CLAIM");
        },
        static () => Save.GetMissionProgress(MissionType.GoldEarn),
        40,
        static level =>
        {
            // The order matters: the tutorial and the event must be ready before the win, or its
            // gold would find no mission to count for.
            level.Advance(1);
            MissionTutorial.Complete();
            MissionsManager.Instance!.CheckStatus();
            level.Win();
        });

    /// <summary>A race's prize doesn't store the missions that it counts for, so a payment after a restart must find them.</summary>
    [Fact]
    public void Gold_of_a_race_counts_once_whenever_the_program_ends() => ClaimHarness.PaysOnce(
        player.Serve("MissionCenterSetup", Setup("GoldEarn", "RaceWin", "HatRushCollect", "CalendarWin")),
        static _ =>
        {
            // Claims only while the engine holds an unclaimed prize; in another state the step
            // does nothing and can be repeated.
            if (IslandRaceManager.Instance!.Engine!.CurrentState == RaceEngineState.PendingClaim)
                IslandRaceManager.Instance.Economy.ProcessClaim(1, null, null);
        },
        static () => Save.GetMissionProgress(MissionType.GoldEarn),
        100,
        static level =>
        {
            // As with the won level, the missions must be counting before the race is played to
            // its prize.
            level.Advance(1);
            MissionTutorial.Complete();
            MissionsManager.Instance!.CheckStatus();
            IslandRaceManager.Instance!.Play(level);
        });

    /// <summary>
    /// Gives one number for each mission, in the order of the setup, from the first card of each.
    /// "2 1 1 30" thus belongs to the four names passed to Joined or Join.
    /// </summary>
    static string Progress() => string.Join(' ', Missions.GetCards(0).Select(static card => Save.GetMissionProgress(card.Type)));

    /// <summary>
    /// Starts the game, ends the lesson and replaces the event's missions, so that counting works
    /// from the first event raised. The caller owns the level and has to dispose it.
    /// </summary>
    static PlayedLevel Joined(PreparedSave save, params string[] missions)
    {
        var level = new PlayedLevel(save);
        level.Advance(1);
        MissionTutorial.Complete();
        Join(level, missions);
        return level;
    }

    /// <summary>
    /// Writes the setup as JSON and reads it back, so names pass through the same parsing as served
    /// ones. Callers name four missions, which fill a rotation, so nothing is added to them. The
    /// lowest target of 1000 is far above the counts used here.
    /// </summary>
    static MissionEventSetupData Setup(params string[] missions)
    {
        var entries = missions.Select(static mission => $$"""{ "missionType": "{{mission}}", {{Targets}} }""");
        return Json.Read<MissionEventSetupData>($$"""{ "IsActive": true, "UnlockLevel": 40, "Rotations": [{ "missions": [{{string.Join(',', entries)}}] }] }""")!;
    }

    /// <summary>Restarts the event with these missions.</summary>
    static void Join(PlayedLevel level, params string[] missions)
    {
        level.Advance(1);
        // The configuration has to be replaced before the database is asked for, since the
        // missions are taken from it.
        GlobalVariables.RemoteConfigRecord.MissionCenterSetupData = Setup(missions);
        var database = MissionSetDatabase.Of(MissionVariant.Center)!;
        // A refused preparation fails here, where the cause is plain, and not later as a wrong
        // count.
        Assert.True(Save.PrepareMissionCenter(database, CloudEventClock.Now));
        Missions.CreateMissionCenter(database, completeMissingMissions: true);
    }
}
