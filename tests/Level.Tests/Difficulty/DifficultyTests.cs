/*
 * Checks how the difficulty of a running game follows the player's results, remote settings and
 * saved state. Play serves a DDA version and starts inside a level; a test then edits DDASaveData
 * or the config, and wins, restarts or raises an event to make the engine react. Two difficulties
 * must be kept apart: the one in the save, which a chapter's end moves, and the engine's current
 * one, which can differ from it for a single level. Tests that replace DDAData do so before the
 * restart, kill or call that has to read it.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;
using static Quenmarsh.Vellacor.Endless.DDA_CheckpointDifficultyTypes;

namespace Game.Tests;

public sealed class DifficultyTests
{
    static DDAController Engine => DDAController.Instance!;

    /// <summary>
    /// Read through GameData each time, because tests swap the whole object and a restart may do so
    /// too.
    /// </summary>
    static DDASaveData Saved => GlobalVariables.GameData.DDAData;

    /// <summary>
    /// With the band from 8 to 18, no fails fall below it and harden, one fail lands inside, and
    /// three go above it and ease. Version 1 leaves MEDIUM alone even after three fails.
    /// </summary>
    [Theory]
    [InlineData(2, 0, HARD)]
    [InlineData(2, 1, MEDIUM)]
    [InlineData(2, 3, EASY)]
    [InlineData(1, 3, MEDIUM)]
    public void A_completed_chapter_moves_the_difficulty(int version, int fails, DDA_CheckpointDifficultyTypes expected)
    {
        using var level = Play(16, version);
        // The band is set here so that the expected results don't hang on the shipped tuning.
        DDAResolver.Instance!.Balance.Chapters.Chapters[1].Points = new() { mediumMinDiff = 8, mediumMaxDiff = 18 };
        // -1 names no chapter, so no pending rebase stands between the win and the evaluation of
        // this chapter.
        Saved.PendingEvaluationRebaseChapterIndex = -1;
        Engine.GetChapterPerformance()!.Fails = fails;
        level.Win();
        Assert.True(level.AdvanceUntil(static () => Saved.CurrentChapterIndex == 2));
        // The current chapter is already 2, so the finished one is looked up by its id.
        Assert.Equal((expected, 1), (Engine.CurrentDifficulty, Saved.chapterPerfById[1].SuccessCount));
    }

    [Fact]
    public void A_win_streak_hardens_one_level_also_after_a_restart()
    {
        using var level = Play(15);
        Engine.GetChapterPerformance()!.SuccessStreak = 5;
        EventTypes.CheckPointBarRealCheckForDDA.Raise(0.1f);
        // The second event must not harden again: one step from MEDIUM gives HARD. The saved value
        // stays MEDIUM because the step belongs to this level alone.
        EventTypes.CheckPointBarRealCheckForDDA.Raise(0.2f);
        Assert.Equal((HARD, (int)MEDIUM), (Engine.CurrentDifficulty, Saved.CurrentDifficulty));

        EventTypes.AttemptChanged.Raise(false);
        // The save still says MEDIUM, so the restart has to restore the step from what else was
        // stored.
        level.Restart();
        Assert.Equal(HARD, Engine.CurrentDifficulty);
        Assert.Contains("fail_control", Engine.GetCurrentLevelEffects());
    }

    [Fact]
    public void Later_attempts_get_a_lucky_drop_and_a_free_pass_in_place_of_the_difficult_drop()
    {
        using var level = Play(21);
        // Fetched once and read in every round, so the values must follow each attempt without
        // asking for the config again.
        var config = Engine.CurrentConfig!;
        var attempts = new List<(bool Wrong, bool Correct, int Trim)>();
        for (var i = 0; i < 4; i++)
        {
            // Recorded before the attempt is raised, so row 0 is the first try. The difficult drop
            // ends with the second try, where the lucky drop begins, and the trim comes with the
            // fourth.
            attempts.Add((config.WrongVudoPlacementPossibility > 0, config.CorrectVudoPlacementPossibility > 0, config.TotalLowestVudoTypeTrimCount));
            GetSetPlayerDataValues.IncreaseAttempt(LevelAttemptTypes.level_up);
        }

        Assert.Equal([(true, false, 0), (false, true, 0), (false, true, 0), (false, true, 1)], attempts);
    }

    [Theory]
    [InlineData(23, MEDIUM)]
    [InlineData(25, EASY)]
    public void A_long_absence_eases_one_level(int hours, DDA_CheckpointDifficultyTypes expected)
    {
        using var level = Play(15);
        // The limit lies between the two cases: 23 hours change nothing, 25 ease one step. The
        // saved difficulty is untouched either way.
        Saved.LastAttemptUtcTicks = Time.UtcNow.AddHours(-hours).Ticks;
        // Raised by hand so that the engine judges the absence again without a restart.
        GameEventManagerDDA.Instance!.Raise(false, GameEventManagerDDA.EventTypes.InitializeDDA);
        Assert.Equal((expected, (int)MEDIUM), (Engine.CurrentDifficulty, Saved.CurrentDifficulty));
    }

    /// <summary>
    /// A save marked version 1 brings its VERY_HARD along, while one marked 0 starts again at
    /// MEDIUM.
    /// </summary>
    [Theory]
    [InlineData(0, 2, MEDIUM)]
    [InlineData(1, 2, VERY_HARD)]
    public void A_save_of_another_version_keeps_its_level_and_board(int savedVersion, int version, DDA_CheckpointDifficultyTypes expected)
    {
        using var level = Play(20, version);
        var before = (GetSetPlayerDataValues.GetMoney(), PlayedLevel.CoinsOn());
        // The new object names no chapter, so index 2 has to be worked out from the level during
        // the restart.
        GlobalVariables.GameData.DDAData = new() { LastAppliedDDAVersion = savedVersion, CurrentDifficulty = (int)VERY_HARD };
        level.Restart();
        Assert.Equal((version, 2, expected), (Saved.LastAppliedDDAVersion, Saved.CurrentChapterIndex, Engine.CurrentDifficulty));
        Assert.Equal(before, (GetSetPlayerDataValues.GetMoney(), PlayedLevel.CoinsOn()));
    }

    [Fact]
    public void The_chapters_repeat_with_the_tables_and_introduce_coins_as_the_element_tables_do()
    {
        using var level = Play(2);
        var (resolver, checkpoints) = (DDAResolver.Instance!, BalancesController.Instance.levelUpActivationSCO);
        // The number of points that repeat: all real points less those before the loop starts.
        var loop = checkpoints.GetFlatListRealPoints().Count - checkpoints.LoopStartPointForRealStagesIndex;
        // Three whole loops later the very same settings object comes back, while the chapter
        // index goes on counting, by 4 chapters a loop.
        Assert.Same(resolver.GetCheckpointSettings(60), resolver.GetCheckpointSettings(60 + 3 * loop));
        Assert.Equal(resolver.GetChapterIndexByCheckpoint(60) + 12, resolver.GetChapterIndexByCheckpoint(60 + 3 * loop));
        Assert.Equal([11, 14, 19, 30], Enum.GetValues<DDAInGameElementType>().Select(resolver.GetFirstInGameElementActivationCheckpoint));
    }

    [Fact]
    public void A_refused_version_change_keeps_the_old_state()
    {
        using var level = Play(20);
        var old = GlobalVariables.GameData.DDAData = new() { LastAppliedDDAVersion = 1, StableCount = 3 };
        // The interrupted race reward is what makes the engine refuse. The save must then hold the
        // same object as before, not a partly converted one.
        GlobalVariables.GameData.RaceRewards = [new() { Interrupted = true }];
        Assert.False(Engine.PrepareDDAVersionStateBeforeGameplay());
        Assert.Same(old, Saved);
        Assert.Equal(1, Saved.LastAppliedDDAVersion);
        level.IgnoreErrors();
    }

    [Fact]
    public void A_purchase_that_was_cut_off_does_not_hold_back_a_new_version()
    {
        using var level = Play(20);
        GlobalVariables.GameData.DDAData = new() { LastAppliedDDAVersion = 1 };
        GlobalVariables.GameData.NativePurchases = [new() { ProductId = "pack", TransactionId = "1", Rewards = [] }];
        // The purchase must reach the stored save before the kill, or the next start would have
        // nothing to be held back by.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        level.Kill();
        // The purchase is still listed after the upgrade, so it was neither a barrier nor dropped.
        Assert.Equal((true, 2, 1), (SaveLoadController.IsGameDataReady, Saved.LastAppliedDDAVersion, GlobalVariables.GameData.NativePurchases!.Count));
    }

    [Fact]
    public void A_remotely_fixed_difficulty_replaces_the_saved_one_and_stays()
    {
        using var level = new PlayedLevel(
            new PreparedSave(16) { InLevel = true }.Serve("CheckPointBucket", 8).Serve("DDAVersion", 6).Serve("DDA5GlobalDifficulty", 0));
        Assert.False(Engine.CycleDifficultyFromDebugButton());
        level.Win();
        Assert.True(level.AdvanceUntil(static () => Saved.CurrentChapterIndex == 2));
        Assert.Equal(EASY, Engine.CurrentDifficulty);
    }

    [Fact]
    public void Remote_weights_and_caps_limit_a_level_but_not_untracked_help()
    {
        using var level = Play(12);
        var config = GlobalVariables.RemoteConfigRecord;
        config.DDAVersion = 3;
        config.DDASettings = new() { isEnabled = true, scoreWeights = { attemptWeight = 10 }, levelScoreCaps = { enabled = true, normalLevelMaxScore = 30 } };
        // Level 11 gives 5 x 10 = 50, capped to 30, and level 12 gives 20. The 3 fails of the 10
        // that belong to no level add 30 uncapped, which makes 80.
        var chapter = new ChapterPerformance { Fails = 10, LevelScoreByCheckpoint = new() { [11] = new() { Fails = 5 }, [12] = new() { Fails = 2 } } };
        Assert.Equal(80, new MacroDDAManager(DDAResolver.Instance!).ComputeScore(chapter));
    }

    [Theory]
    [InlineData("1|1|1|1|RemoteValue", -1)]
    [InlineData("unreadable", 2)]
    public void A_marker_of_an_older_release_is_consumed(string marker, int savedVersion)
    {
        using var level = Play(20);
        (Saved.LastAppliedDDAVersion, Saved.CurrentDifficulty) = (savedVersion, (int)HARD);
        // Written after the start, so the call below is the one that must consume it. A readable
        // and an unreadable marker both disappear, and HARD is kept.
        Preferences.SetText(LegacyDDASourceStore.PendingKey, marker);
        Assert.True(Engine.PrepareDDAVersionStateBeforeGameplay());
        Assert.Equal((2, (int)HARD, false), (Saved.LastAppliedDDAVersion, Saved.CurrentDifficulty, LegacyDDASourceStore.HasPendingRecord));
    }

    static PlayedLevel Play(int level, int version = 2) => new(new PreparedSave(level) { InLevel = true }.Serve("DDAVersion", version));
}
