/*
 * Follows a challenge level through win, loss, pause, retry and exit, and checks that progress and
 * the main game come through unharmed. Play starts a small level. PlayChallenge carries its steps
 * through, while StartMove leaves a move in flight, so that a test can run out the clock, pause or
 * end the program before it lands. Results are read from the level state, the board text and the
 * saved record, in several tests after a kill.
 */
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Challenge.SmallChallenge;
using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Game.Tests.Challenge;

public sealed class ChallengeFlowTests
{
    /// <summary>
    /// Wins TwoValues, which is 5x1 5x2 | 5x2 5x1 | empty. The 1s of slot 1 go to the empty slot,
    /// the 2s of slot 0 complete slot 1, and the remaining 1s complete slot 2.
    /// </summary>
    const string Solution = "1>2 0>1 0>2";

    /// <summary>
    /// Moving slot 0 onto slot 1 gives 6 + 4 = 10 coins of value 3, and merging them makes a 4.
    /// </summary>
    static readonly string[] oneMerge = ["6x3", "4x3", "2x1"];

    static GameStates GameState => GameStateManager.Instance!.GetCurrentGameState();

    static ChallengeLevelInfo SavedRecord => GlobalVariables.ChallengeGameData.ChallangeLevelData.LevelDatas[0];

    /// <summary>
    /// Kept as text, so that a later comparison sees changed content even if the object is still
    /// the same one.
    /// </summary>
    static string EndlessLevel => JsonConvert.SerializeObject(GlobalVariables.CurrentLevelData);

    /// <summary>
    /// With one move the merge comes after the budget is spent. It costs no move and must still
    /// win.
    /// </summary>
    [Theory]
    [InlineData(false, 3, Solution)]
    [InlineData(true, 2, "0>1 merge")]
    [InlineData(true, 1, "0>1 merge")]
    public void A_won_level_leads_home_and_leaves_the_main_game_as_it_was(bool hasTarget, int moves, string steps)
    {
        using var level = new PlayedLevel(new PreparedSave(14, Gold: 1000));
        var before = EndlessLevel;
        ChallengeLevelsContainer.Instance!.SetLevels([hasTarget ? Create(oneMerge, moves, target: 4) : Create(TwoValues, moves)]);
        level.OpenChallenge(Id);
        var outcomes = Record(CHALLENGE_LEVEL_COMPLETED, CHALLENGE_LEVEL_FAILED);
        level.PlayChallenge(steps);
        level.Tap("CONTINUE");

        // The list must hold the win alone: using up the last move may not raise a failure next to
        // it.
        Assert.Equal([CHALLENGE_LEVEL_COMPLETED], outcomes);
        Assert.Equal((GameStates.MAIN_MENU, ChallengeLevelStates.Closed, before), (GameState, State, EndlessLevel));
        level.Kill();
        Assert.Equal((1, true), (SavedRecord.PlayedCount, SavedRecord.IsCompleted));
    }

    [Theory]
    [InlineData("merge", true)]
    [InlineData("merge", false)]
    [InlineData("move", true)]
    [InlineData("move", false)]
    [InlineData("key", true)]
    [InlineData("key", false)]
    public void A_win_counts_if_the_program_ends_during_its_animation(string lastStep, bool isKilled)
    {
        using var level = new PlayedLevel(new PreparedSave(14));
        // Three ways to finish: a merge that makes the target coin, a move that completes the last
        // slot, and a move that frees a key whose lock hides an already full slot of 2s.
        ChallengeLevelsContainer.Instance!.SetLevels([lastStep switch
        {
            "merge" => Create(oneMerge, target: 4),
            "move" => Create(TwoValues),
            _ => Create(["@1x1 5x1", "#5x2 5x2", "5x1"]),
        }]);
        // Follows SetLevels, so that today is given the level just installed. The win then has to
        // reach the calendar as well as the challenge record.
        Quenmarsh.Calendar.CalendarManager.Instance!.SaveLevelForIsLevelPlayed(CloudEventClock.Now, 0);
        level.OpenChallenge(Id);
        if (lastStep != "key")
            level.PlayChallenge(lastStep == "merge" ? "0>1" : "1>2 0>1");

        if (lastStep == "merge")
            level.Tap(ChallengeModeUI.Shown!.MergeButton);
        else
            level.StartMove(0, 2);

        // The deciding step has begun but the level is not won yet, so the program ends in
        // between.
        Assert.Equal(ChallengeLevelStates.Playing, State);
        if (isKilled)
            level.Kill();
        else
            level.Restart();

        Assert.True(SavedRecord.IsCompleted);
        Assert.True(Quenmarsh.Calendar.SaveLoadController.Instance!.GetAllLevelIsComplete(CloudEventClock.Now));
    }

    [Fact]
    public void More_moves_are_not_offered_on_a_board_without_a_move()
    {
        // After 0>1 the board is 9x1 | 8x3 2x2. The top values differ, no slot is empty and the
        // second holds ten coins, so further moves would not help and retry is what remains.
        using var level = Play(Create(["9x1 1x2", "8x3 1x2"], moves: 1, target: 9));
        level.PlayChallenge("0>1");
        level.Advance(2);
        var panel = TheCreated<ChallengeModeLevelFailUI>()!;
        Assert.Equal((false, true), (panel.PlusMoveButton.Object.IsActive, panel.RetryButton.Object.IsActive));
    }

    [Fact]
    public void The_main_level_plays_on_after_a_challenge_and_after_a_kill_in_one()
    {
        using var level = new PlayedLevel(new PreparedSave(14), "1 1 2", "2");
        var coins = PlayedLevel.CoinsOn();
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        foreach (var isKilled in new[] { false, true })
        {
            // Each round leaves a challenge unfinished, first through the main menu and then by a
            // kill.
            ChallengeLevelsContainer.Instance!.SetLevels([Create(TwoValues, moves: 9)]);
            level.OpenChallenge(Id);
            level.PlayChallenge("1>2 0>1");
            // Saving in the middle of a challenge must not put the challenge's board into the main
            // level's save.
            SaveLoadController.Instance!.SaveGameData();
            if (isKilled)
                level.Kill();
            else
                GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);

            // The main level comes back without a tap. Its coins and its deal and restart buttons
            // must be as they were before the challenge.
            Assert.True(level.AdvanceUntil(static () => GameState == GameStates.PLAYING));
            level.Advance(3);
            Assert.Equal((coins, true), (PlayedLevel.CoinsOn(), GamePlayUIController.Instance!.DealButton.Object.IsActive));
            Assert.True(GamePlayUIController.Instance.RestartButton.Object.IsActive);
            GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        }
    }

    [Fact]
    public void The_last_move_wins_through_the_key_that_it_frees()
    {
        // 1>2 completes the 1s and uncovers the key, which opens slot 0 with its ten 2s. That
        // chain starts with the last move, so the level may not fail before it has ended.
        using var level = Play(Create(["#10x2", "@1x1 5x1", "5x1"], moves: 1));
        level.PlayChallenge("1>2");
        Assert.True(level.IsChallengeWon());
    }

    /// <summary>
    /// Two slots leave 5x1 5x2 | 5x2 5x1: both are full and their top values differ, so no move
    /// exists. The third, empty slot provides one.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(2, true)]
    public void A_player_without_a_move_is_pointed_to_the_restart(int slots, bool isStuck)
    {
        using var level = Play(Create(TwoValues[..slots], moves: 9));
        level.Advance(2);
        Assert.Equal(isStuck, ChallengeModeUI.Shown!.Object.GetInChildren<SpeechBubble>() is { Object.IsActive: true });
    }

    [Fact]
    public void The_clock_stops_once_the_target_coin_exists()
    {
        using var level = Play(Create(oneMerge, seconds: 60, target: 4));
        level.PlayChallenge("0>1");
        // 0.2 seconds are less than the merge takes, so the level can be won just because the
        // clock stops at the target coin. From then on back opens no quit popup either.
        ChallengeModeTimerController.Instance!.SetTimerLeftValue(0.2f);
        level.PlayChallenge("merge");
        level.PressBack();
        Assert.Null(TheCreated<ChallengeModeQuitUI>());
        Assert.True(level.IsChallengeWon());
    }

    [Fact]
    public void The_time_does_not_run_out_during_a_merge()
    {
        // The merge makes a 4 and the target is 5, so the time is still needed afterwards.
        using var level = Play(Create(oneMerge, seconds: 60, target: 5));
        level.PlayChallenge("0>1");
        ChallengeModeTimerController.Instance!.SetTimerLeftValue(0.2f);
        level.Tap(ChallengeModeUI.Shown!.MergeButton);
        level.Advance(0.3f);
        // The clock has reached 0 but the loss waits until the merge is over.
        Assert.Equal((0, ChallengeLevelStates.Playing), (ChallengeModeTimerController.Instance.TimeLeft, State));
        level.Advance(1);
        Assert.Equal(ChallengeLevelStates.Fail, State);
    }

    [Fact]
    public void No_move_starts_beyond_the_budget_and_an_ad_adds_five()
    {
        using var level = Play(Create(TwoValues, moves: 1));
        level.StartMove(1, 2);
        // The first move has used the budget while still in flight, so this one is refused and
        // slot 0 keeps its 2s.
        level.StartMove(0, 1);
        level.Advance(1);
        Assert.Equal((ChallengeLevelStates.Fail, "5x1 5x2 | 5x2 | 5x1", 1), (State, Board, GlobalVariables.ChallengeGameData.FailCountAfterCBundleOffer));
        Assert.False(Sounds.Music.IsPlaying);

        level.Tap("+5 MOVES");
        // A skipped ad adds no moves and leaves the level failed, and the offer can be taken
        // again.
        level.SkipAd();
        Assert.Equal(ChallengeLevelStates.Fail, State);
        level.Advance(5);
        level.Tap("+5 MOVES");
        level.WatchAd();
        level.Advance(0.5f);
        Assert.Equal((ChallengeLevelStates.Playing, 5, true), (State, MovesLeft, Sounds.Music.IsPlaying));
        // The board was kept through the failure, so two of the five added moves finish it.
        level.PlayChallenge("0>1 0>2");
        Assert.True(level.IsChallengeWon());
        Assert.Equal(ChallengeLevelTypeEnum.Complete, SavedRecord.levelProgressEnum);
    }

    [Fact]
    public void A_move_that_lands_after_the_time_ran_out_counts_when_time_is_added()
    {
        using var level = Play(Create(TwoValues, seconds: 60));
        level.PlayChallenge("1>2 0>1");
        level.StartMove(0, 2);
        // The time runs out while the winning move is in flight. The level fails first, and the
        // landed move counts once the ad has added 30 seconds.
        ChallengeModeTimerController.Instance!.SetTimerLeftValue(0.01f);
        level.Tap("+30 SECONDS");
        Assert.Equal(ChallengeLevelStates.Fail, State);
        level.WatchAd();
        Assert.True(level.IsChallengeWon());
        Assert.InRange(ChallengeModeTimerController.Instance.TimeLeft, 29, 30);
    }

    [Fact]
    public void The_quit_popup_holds_the_clock_and_the_clears_until_it_is_cancelled()
    {
        using var level = Play(Create(TwoValues, moves: 3, seconds: 60));
        level.PlayChallenge("1>2 0>1");
        // The winning move is in flight when the popup opens. During the two seconds below neither
        // the clock nor the clearing of the slot may go on.
        level.StartMove(0, 2);
        level.PressBack();
        var timeLeft = ChallengeModeTimerController.Instance!.TimeLeft;
        level.Advance(2);
        Assert.Equal((ChallengeLevelStates.Paused, timeLeft), (State, ChallengeModeTimerController.Instance.TimeLeft));
        level.Tap("PLAY ON");
        Assert.True(level.IsChallengeWon());

        // A late pause and its cancelling must not bring a finished level back into play.
        CHALLENGE_LEVEL_PAUSED.Raise();
        CHALLENGE_LEVEL_QUITCANCEL.Raise();
        Assert.Equal(ChallengeLevelStates.Complete, State);
    }

    [Fact]
    public void A_retry_starts_afresh_and_the_earlier_attempt_cannot_close_it()
    {
        using var level = Play(Create(TwoValues, moves: 2));
        // Remembered from the first attempt, to try closing a later one with it.
        var session = Challenges.Flow.ChallengeSessionVersion;
        level.PlayChallenge("1>2 0>1");
        level.Tap("RETRY");
        level.WatchAd();
        Challenges.Flow.RestartLevel();
        level.StartChallenge();

        // The attempts are the first start, the paid retry and RestartLevel, hence 3. Board and
        // moves are back at their starting values.
        Assert.Equal(("5x1 5x2 | 5x2 5x1 | ", 2, 3), (Board, MovesLeft, SavedRecord.PlayedCount));
        Assert.False(Challenges.Flow.TryCloseLevel(ChallengeLevelCloseType.None, session));
        // Even without an old session, quitting is refused while the level is in play and not
        // paused.
        Assert.False(Challenges.Flow.CloseLevel(ChallengeLevelCloseType.Quit));
    }

    [Theory]
    [InlineData("LEAVE", "CLEVEL_CLOSE")]
    [InlineData("NO THANKS", "CLEVEL_FAIL")]
    public void Leaving_saves_a_failed_attempt_and_brings_an_interstitial(string button, string placement)
    {
        using var level = Play(Create(TwoValues, moves: 1));
        // Low limits make an interstitial due on leaving, so the test can tell by its placement
        // which way out was taken.
        TestAds.Configure(static setup => (setup.LevelThresholdForInter, setup.CalendarTimerThreshold) = (3, 0));
        if (button == "LEAVE")
            level.Tap(ChallengeModeUI.Shown!.QuitButton);
        else
            level.PlayChallenge("1>2");

        // LEAVE gives up a running attempt, while NO THANKS turns down the offer after the single
        // move is spent. Both must be stored as failed.
        level.Tap(button);
        Assert.Equal((GameStates.MAIN_MENU, placement), (GameState, TestAds.Service.Showing?.Placement));
        level.Kill();
        Assert.Equal(ChallengeLevelTypeEnum.Failed, SavedRecord.levelProgressEnum);
    }

    [Fact]
    public void Without_the_calendar_a_win_pays_its_gold_once()
    {
        using var level = Play(Create(TwoValues), new PreparedSave(14, Gold: 1000).Serve("CalendarActive", false));
        level.PlayChallenge(Solution);
        level.Tap("CONTINUE");
        // A second press on the button must pay nothing more: 1000 + 40 = 1040, not 1080.
        UIManager.Instance!.ChallengeModeCompleteUI!.OnClickContinueButton();
        Assert.Equal((GameStates.MAIN_MENU, 1040), (GameState, (int)GetSetPlayerDataValues.GetMoney()));
    }
}
