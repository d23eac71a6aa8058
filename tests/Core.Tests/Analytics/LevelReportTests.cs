/*
 * Plays levels in a headless game and checks the events that starting, winning, giving up, getting
 * stuck and waiting produce. Most tests begin from a save inside level 12, create a SentEvents
 * reader, drive the game through its controllers or buttons, and then compare the reader's text,
 * where fields are joined by spaces, events by " | ", and a missing field shows as a dash. A
 * reader created without fromStart leaves out what was sent before it, so where it is created
 * decides what a test counts. Attempt numbers and per-level counters are saved player data, which
 * the tests set and read directly.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Game.Tests.Analytics;

public sealed class LevelReportTests
{
    static readonly PreparedSave levelTwelve = new(12, Gold: 0) { InLevel = true };

    static int Attempt => GetAttemptId(LevelAttemptTypes.level_up);

    [Fact]
    public void A_level_start_is_reported_again_after_quitting_but_not_after_a_crash()
    {
        using var level = new PlayedLevel();
        var sent = new SentEvents(level.Game, fromStart: true);
        Assert.Equal("Start 1 1", sent.Values("Progression_ES", "Type", "RealCheckPoint", "AttemptCount"));
        Assert.Equal("main_1 1", sent.Values("mission_started", "missionName", "missionAttempt"));
        Assert.Equal("sub_level 0", sent.Values("mission_step", "stepName", "additionalData.mission_target.mission_progression_pct"));
        Assert.Equal("None", Assert.Single(sent.Named("GamePlay_ES", "Progression"))["avatar_gender"]);

        // What the level start stored must be written out before the kill, because the next run
        // has to find it to know that this start was already reported.
        Assert.True(Preferences.Flush());
        level.Kill();
        Assert.Single(sent.Named("Progression_ES"));

        // Unlike the kill, a restart goes through the normal quit, which sends OnQuit and lets the
        // same level start be reported a second time.
        level.Restart();
        Assert.Equal(2, sent.Named("Progression_ES").Count);
        Assert.Contains(sent.Named("Game_ES"), static quit => quit["QuitType"] == "OnQuit");
    }

    [Fact]
    public void A_quit_in_the_first_second_loses_no_events()
    {
        using var game = Stage.PlayGame(new PreparedSave(5));
        // Stops at the moment when the tool is initialized but the Daily event has not gone out
        // yet. Exactly one Daily after the restart then means that it was neither lost nor sent
        // twice.
        Assert.True(game.AdvanceUntil(static () => EventQueue.Instance is { VrelInitialized: true }));
        Assert.DoesNotContain(Services.AnalyticsLog.Current.Read(), static sent => sent.Event == "Daily");

        game.Restart();
        Assert.Single(new SentEvents(game, fromStart: true).Named("Daily"));
    }

    /// <summary>
    /// Only the win on attempt 1 raises the first-try count. Attempt 3 comes with two restarts and
    /// leaves it at 0.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 0)]
    public void A_won_level_is_reported_with_its_counters_which_then_reset(int attempt, int firstTryWins)
    {
        using var level = new PlayedLevel(levelTwelve);
        var sent = new SentEvents(level.Game);
        SetAttemptId(LevelAttemptTypes.level_up, attempt);
        SetHammerUsedCountInCheckpoint(2);
        SetPlayOnIncreasePriceCountInCP(2);
        SetRestartInCheckpoint(attempt - 1);

        level.Win();
        level.Advance(1);

        var complete = Assert.Single(sent.Named("Progression_ES", "Complete"));
        Assert.Equal(("12", $"{attempt}", "2"), (complete["RealCheckPoint"], complete["AttemptCount"], complete["HammerUsedInCP"]));
        Assert.Equal($"main_12 {attempt}", sent.Values("mission_complete", "missionName", "missionAttempt"));
        // This event carries the level number padded to four digits, unlike the plain 12 in the
        // others.
        Assert.Equal("0012", sent.Values("xp_level_complete", "partner.xp_level_complete"));
        Assert.Equal((1, firstTryWins), (Attempt, GlobalVariables.GameData.FirstTryWinsCount));
        Assert.Equal((0, 0, 0), (GetHammerUsedCountInCheckpoint(), GetPlayOnIncreasePriceCountInCP(), GetRestartInCheckpoint()));

        // The gold is paid on this tap, after the win has already moved the player on, yet it must
        // be booked to level 12, which earned it.
        level.Tap("CLAIM");
        Assert.Equal("12", sent.Named("Economy_ES").Single(static reward => reward["PurchaseName"] == "check_point")["RealCheckPoint"]);
        Assert.Empty(sent.Named("Bug_ES"));
    }

    [Fact]
    public void A_reward_that_is_paid_at_the_next_start_is_reported_then()
    {
        using var level = new PlayedLevel(levelTwelve);
        level.Win();
        level.Advance(3);
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        // Created after the win and just before the kill, so the gold event found below must come
        // from the next start. The reward was never claimed by a tap, and the save has zero gold,
        // so any money afterwards is that late payment.
        var sent = new SentEvents(level.Game);
        level.Kill();
        var gold = Assert.Single(sent.Named("Economy_ES"));
        Assert.Equal(("check_point", "12"), (gold["PurchaseName"], gold["RealCheckPoint"]));
        Assert.True(GetMoney() > 0);
        Assert.DoesNotContain(sent.Named("Heart_ES"), static change => change["PurchaseLevel"] == "0");
    }

    [Fact]
    public void The_rules_of_a_won_level_apply_when_reporting_fails()
    {
        using var game = Stage.PlayLevel(levelTwelve);
        game.Advance(1);
        using var errors = new LoggedErrors();
        SetAttemptId(LevelAttemptTypes.level_up, 3);
        SetPlayOnIncreasePriceCountInCP(2);
        // Without this component the reporting calls fail. Completing the level must still move
        // the stage from 12 to 13, put the attempt back from 3 to 1 and clear the price counter.
        EventFunctions.Instance!.Object.DestroyNow();

        LevelUpPointsController.Instance!.CompleteLevelForDevelopers();

        Assert.Equal((13, 1, 0), (GetCheckPointRealStage(), Attempt, GetPlayOnIncreasePriceCountInCP()));
        // Needed because Assert.All passes on an empty collection.
        Assert.NotEmpty(errors);
        Assert.All(errors, static error => Assert.StartsWith("Analytics failed", error));
    }

    /// <summary>
    /// Restarting reports the end of attempt 1 and at once the start of attempt 2, while going home
    /// reports only the end. NoMoreMoves counts as a failure and Settings as abandoning; when the
    /// player goes home, the abandoned event names ReturnHomePage instead of Settings.
    /// </summary>
    [Theory]
    [InlineData(false, RestartLocation.NoMoreMoves, "Fail - 1 | Start - 2", "mission_fail")]
    [InlineData(false, RestartLocation.Settings, "Abandoned Settings 1 | Start - 2", "mission_abandoned")]
    [InlineData(true, RestartLocation.NoMoreMoves, "Fail - 1", "mission_fail")]
    [InlineData(true, RestartLocation.Settings, "Abandoned ReturnHomePage 1", "mission_abandoned")]
    public void Giving_up_is_reported_and_costs_one_attempt(bool goesHome, RestartLocation location, string progression, string mission)
    {
        using var level = new PlayedLevel(levelTwelve);
        var sent = new SentEvents(level.Game);

        RestartController.Instance!.SetRestartLocation(location);
        if (goesHome)
            RestartController.Instance.OnClickQuitLevelButton(location);
        else
            RestartController.Instance.RestartButtonClicked();

        level.Advance(2);
        Assert.Equal(progression, sent.Values("Progression_ES", "Type", "Location", "AttemptCount"));
        Assert.Equal("main_12 1", sent.Values(mission, "missionName", "missionAttempt"));
        Assert.Equal((2, 1), (Attempt, DailyEventManager.Instance!.SessionCount));
    }

    /// <summary>
    /// The start is held back only if blocking is enabled and the player still has ads. Either a
    /// version of 1 or disabled blocking lets it go out with the level-up event.
    /// </summary>
    [Theory]
    [InlineData(true, false, "")]
    [InlineData(true, true, "main_13")]
    [InlineData(false, false, "main_13")]
    public void The_next_start_waits_while_a_missing_connection_could_block_it(bool isBlocking, bool hasNoAds, string sentAtOnce)
    {
        using var level = new PlayedLevel(levelTwelve);
        var sent = new SentEvents(level.Game);
        GlobalVariables.RemoteConfigRecord.AdsSetupRemote.NoInternetBlockingEnabled = isBlocking;
        SetRKMVersion(hasNoAds ? 1 : 0);

        EventTypes.LEVEL_UP_PROCESSED.Raise(new LevelUpEParams(30, 13, isRealCheckPoint: true, attemptCount: 1));
        Assert.Equal(sentAtOnce, sent.Values("mission_started", "missionName"));

        // Raised twice so that the start must appear exactly once in all three cases: released
        // here if it was waiting, and not repeated if it was already sent.
        EventTypes.CHECKPOINT_LEVEL_STARTED.Raise();
        EventTypes.CHECKPOINT_LEVEL_STARTED.Raise();
        Assert.Equal("main_13", sent.Values("mission_started", "missionName"));
    }

    [Fact]
    public void A_stuck_board_is_reported_once_and_resolved_by_the_highlighted_booster()
    {
        const string Full = "1 2 1 2 1 2 1 2 1 2";
        using var level = new PlayedLevel(Full, Full, Full, Full);
        var sent = new SentEvents(level.Game);
        // With no money and no rent count, the single shuffle in stock is the booster left to
        // resolve the stuck board.
        MoneyManager.Instance!.SetMoneyAmount(0);
        SetShuffleUnLocked(true);
        SetShuffleCountBooster(1);
        SetRentCount(0);
        EventTypesBooster.BOOSTER_UPDATE_BUTTONS.Raise();
        level.Fill(4, Full);
        level.Advance(1);

        // The same check runs twice on an unchanged board, yet no_moves_stuck may appear only
        // once.
        ControlAndCheckManager.Instance!.CheckEmptySlotCountOpenedAndRentable();
        ControlAndCheckManager.Instance.CheckEmptySlotCountOpenedAndRentable();
        level.Tap(Scenes.All<BoosterButtonBase>(hidden: false).Single(static button => button.BoosterType == BoosterTypes.SHUFFLE));
        level.Advance(4);

        var steps = sent.Values("mission_step", "stepName", "additionalData.highlight_detail.showed", "additionalData.resolved_detail.used");
        // Highlights of the Rent button are left out of the comparison; the remaining steps must
        // come in this order.
        Assert.Equal(
            ["booster_highlight Shuffle -", "no_moves_stuck - -", "stuck_resolved - Shuffle"],
            steps.Split(" | ").Where(static step => step != "booster_highlight Rent -"));
        Assert.Equal("shuffle", sent.Values("powerup_used", "powerUpName"));
    }

    [Fact]
    public void Timer_levels_count_only_time_in_a_level()
    {
        using var level = new PlayedLevel(levelTwelve);
        var sent = new SentEvents(level.Game);
        // 29 plus 1.5 seconds passes the end of the first timer stage, which completes level 1 and
        // starts level 2. The same numbers in the main menu below must add nothing, and the table
        // entry comes from the reset in between.
        EVentLevelSystem.timeElapsed = 29;
        level.Advance(1.5f);
        EVentLevelSystem.Instance!.ResetTimerTableLevel();
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        EVentLevelSystem.timeElapsed = 29;
        level.Advance(1.5f);

        Assert.Equal(
            "Completed TimerLevel 1 | Started TimerLevel 2 | Started TimerTableLevel 1", sent.Values("progression", "status", "environment", "stage"));
    }
}
