/*
 * Turns on difficulty rules by serving another version or by rewriting the live balance, then
 * plays on to see what the engine decides. Served values go into the PreparedSave before the level
 * starts, while Balance belongs to the running resolver and is changed afterwards, before the win
 * that evaluates it. SaveAt and CompleteChapter frame the chapter tests, with SetMediumBand giving
 * them known limits. Other tests read the score, the level's config, the raised evaluation events
 * or the log.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.DDA_CheckpointDifficultyTypes;

namespace Game.Tests;

/// <summary>The rules that the served version and the shipped balance leave switched off.</summary>
public sealed class DifficultyVersionTests
{
    /// <summary>
    /// Winning this level closes the chapter with index 1, and winning level 22 the one with index
    /// 2. CompleteChapter relies on starting from such a level.
    /// </summary>
    const int LastLevelOfSecondChapter = 16;
    const int LastLevelOfThirdChapter = 22;

    static DDAController Engine => DDAController.Instance!;

    static DDASaveData Saved => GlobalVariables.GameData.DDAData;

    static DDABalanceSet Balance => DDAResolver.Instance!.Balance;

    /// <summary>
    /// Version 6 takes the served difficulty. Version 9 ignores it and judges the second chapter,
    /// where no fails give HARD, but passes over the third and stays at MEDIUM.
    /// </summary>
    [Theory]
    [InlineData(6, LastLevelOfSecondChapter, VERY_EASY)]
    [InlineData(9, LastLevelOfSecondChapter, HARD)]
    [InlineData(9, LastLevelOfThirdChapter, MEDIUM)]
    public void Some_versions_fix_the_difficulty_or_judge_every_second_chapter(int version, int number, DDA_CheckpointDifficultyTypes expected)
    {
        using var level = new PlayedLevel(SaveAt(number, version).Serve("DDA5GlobalDifficulty", (int)VERY_EASY));
        SetMediumBand();
        CompleteChapter(level);
        Assert.Equal(expected, Engine.CurrentDifficulty);
    }

    /// <summary>
    /// The last row shows that the weighted score alone keeps MEDIUM with two fails. The failsafe
    /// turns the same two fails into EASY, but doesn't harden when there are none; that takes the
    /// zero-fail rule, which gives HARD even though a play-on was used.
    /// </summary>
    [Theory]
    [InlineData(true, false, 0, HARD)]
    [InlineData(false, true, 0, MEDIUM)]
    [InlineData(false, true, 2, EASY)]
    [InlineData(false, false, 2, MEDIUM)]
    public void The_last_chapter_alone_can_decide_when_the_weighted_score_is_in_its_band(
        bool zeroFail, bool failsafe, int fails, DDA_CheckpointDifficultyTypes expected)
    {
        using var level = new PlayedLevel(SaveAt(LastLevelOfSecondChapter, 2));
        SetMediumBand();
        Balance.ChapterWeights = new() { ChapterDifficultyWeights = [0.2f, 0.8f], EnableChapterPassedWithoutFail = zeroFail, EnableFailsafeEvaluation = failsafe };
        // The earlier chapter gets a record of its own, because the weighted score draws on both
        // chapters.
        Saved.chapterPerfById[0] = new(0) { Fails = 1 };
        (Saved.chapterPerfById[1].Fails, Saved.chapterPerfById[1].PlayOnUsedCount) = (fails, 1);
        CompleteChapter(level);
        Assert.Equal(expected, Engine.CurrentDifficulty);
    }

    /// <summary>
    /// The fail set by hand belongs to no level and counts 10, and the ten failed attempts count
    /// 100. Version 2 adds them up to 110; version 3 cuts the level's part to 40 and arrives at 50.
    /// </summary>
    [Theory]
    [InlineData(2, 110)]
    [InlineData(3, 50)]
    public void From_version_3_on_one_level_adds_no_more_than_its_cap(int version, int expected)
    {
        using var level = new PlayedLevel(SaveAt(12, version));
        Balance.ScoreWeights = new() { EnableLevelScoreCaps = true, NormalLevelMaxScore = 40 };
        var chapter = Engine.GetChapterPerformance()!;
        // Set before the attempts, which are then counted on top of it for the current level.
        chapter.Fails = 1;
        for (var i = 0; i < 10; i++)
            EventTypes.AttemptChanged.Raise(false);

        Assert.Equal(expected, new MacroDDAManager(DDAResolver.Instance!).ComputeScore(chapter));
    }

    [Theory]
    [InlineData(true, 2, 4)]
    [InlineData(false, 5, 2)]
    public void Remote_settings_apply_only_when_enabled(bool isEnabled, int failControl, int luckyStart)
    {
        var remote = new DDARemoteSettingsData
        {
            isEnabled = isEnabled,
            failControl = { successStreakThreshold = 2 },
            luckyDropAttemptSettings = [new() { levelType = " normal ", startAttempt = 4 }, new() { levelType = "Hard", startAttempt = 9 }],
        };
        using var level = new PlayedLevel(SaveAt(15, 2).Serve("DDASettings", remote));
        var micro = Engine.CurrentConfig!.Micro!;
        Assert.Equal((failControl, luckyStart), (micro.FailControl, micro.LuckyDrop!.StartAttempt));
    }

    [Fact]
    public void Winning_a_hardened_level_reports_the_revert_for_that_level()
    {
        using var level = new PlayedLevel(SaveAt(12, 2));
        var reports = new List<(object? Subtype, int Level)>();
        // Subscribed before the streak is raised, so that the hardening itself is the first
        // report.
        GameEventManagerDDA.Instance!.Subscribe(GameEventManagerDDA.EventTypes.DDAEvaluation, parameter =>
            reports.Add((((DDAEvaluationEventParameters)parameter!).Subtype, ((DDAEvaluationEventParameters)parameter).RealCheckPointOverride)));
        Engine.GetChapterPerformance()!.SuccessStreak = 5;
        EventTypes.CheckPointBarRealCheckForDDA.Raise(0.1f);
        // With the streak left at 5, the next level could be hardened as well and MEDIUM would not
        // come back.
        Engine.GetChapterPerformance()!.SuccessStreak = 0;

        level.Win();

        Assert.True(level.AdvanceUntil(static () => Engine.CurrentDifficulty == MEDIUM));
        // The first report concerns the level in play and carries 0 as its override. By the time
        // of the revert the level is already won, so 12 has to be named.
        Assert.Equal([("FailControl", 0), ("FailControlRevert", 12)], reports);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_chapter_decision_is_explained_in_the_log_in_development_mode_only(bool isDevelopment)
    {
        using var level = new PlayedLevel(SaveAt(LastLevelOfSecondChapter, 2));
        SetMediumBand();
        Preferences.SetInt("Debug_DevelopmentModeActive", isDevelopment ? 1 : 0);
        // Makes the game take up the preference just written; without this call the mode would
        // stay as it was at the start.
        LevelManager.Instance!.ChangeBuildType();
        var (lines, evaluations) = (new List<string>(), 0);
        // A named function, so that the same handler can be taken off the event again.
        void Record(LogLine line) => lines.Add(line.Text);

        Log.Written += Record;
        try
        {
            CompleteChapter(level);
            // The increment sits inside the interpolated text, so it shows whether the message is
            // built at all. Outside development mode the count must stay 0.
            CustomLogger.Log($"Evaluated {++evaluations} time", CustomLogger.Color.Blue);
        }
        finally
        {
            // The event outlives this test, so the handler comes off even when an assertion fails.
            Log.Written -= Record;
        }

        // The decision is the same in both modes; the mode affects just the logging.
        Assert.Equal(HARD, Engine.CurrentDifficulty);
        Assert.Equal(isDevelopment ? 1 : 0, evaluations);
        Assert.Equal(isDevelopment, lines.Exists(static line => line.Contains("WeightedScore=0.00, WeightedMin=8.00", StringComparison.Ordinal)));
        Assert.Equal(isDevelopment, lines.Exists(static line => line.Contains("DDAMacroParams.ChangeMacro", StringComparison.Ordinal)));
    }

    /// <summary>
    /// Returns the save and not a level, so that a test can serve more values before the game
    /// starts.
    /// </summary>
    static PreparedSave SaveAt(int level, int version) => new PreparedSave(level) { InLevel = true }.Serve("DDAVersion", version);

    static void CompleteChapter(PlayedLevel level)
    {
        var chapter = Saved.CurrentChapterIndex;
        // Clears a pending rebase, so that the win is evaluated on the numbers the test has set.
        Saved.PendingEvaluationRebaseChapterIndex = -1;
        level.Win();
        // The index was read before the win. From a level that doesn't end a chapter it never
        // moves, and the wait fails here.
        Assert.True(level.AdvanceUntil(() => Saved.CurrentChapterIndex == chapter + 1));
    }

    /// <summary>The cases don't depend on how the shipped chapters are tuned.</summary>
    static void SetMediumBand() =>
        Balance.Chapters.Chapters.ForEach(static chapter => chapter.Points = new() { mediumMinDiff = 8, mediumMaxDiff = 18 });
}
