/*
 * Raises evaluation events on the difficulty bus and remembers which named effects touched the
 * current level. Deal reports pass through ReportDeal, which registers the effect and raises one
 * event per type and attempt, while changes of difficulty pass through ReportShift, which adds a
 * score context. Both end in RaiseDDAEvaluationEvent, which joins the change with the chapter's
 * counters and the saved totals. RunForCheckpoint empties the effects when it starts a level that
 * has a chapter.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;
using static Quenmarsh.Vellacor.Endless.DDA_CheckpointDifficultyTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports decisions on the difficulty bus and keeps the effects applied to the current level.</summary>
partial class DDAController
{
    const string FailControlEffect = "fail_control";
    const string WelcomeBackEffect = "welcome_back";

    readonly SortedSet<string> activeLevelEffects = new(StringComparer.Ordinal);
    /// <summary>
    /// Keyed by report type, with the level and attempt of its last event. Clearing the level
    /// effects leaves it alone, as a new level or attempt makes the pair differ anyway.
    /// </summary>
    readonly Dictionary<string, (int Level, int Attempt)> lastDealReports = [];

    /// <summary>
    /// MEDIUM and any number outside the enum both become "medium", so a bad saved value still
    /// yields a valid group.
    /// </summary>
    public static string FormatDDAGroup(int difficulty) => (DDA_CheckpointDifficultyTypes)difficulty switch
    {
        VERY_EASY => "very_easy",
        EASY => "easy",
        HARD => "hard",
        VERY_HARD => "very_hard",
        _ => "medium",
    };

    /// <summary>Sorted by name.</summary>
    public List<string> GetCurrentLevelEffects() => [.. activeLevelEffects];

    public void ClearLevelEffects() => activeLevelEffects.Clear();

    public void RaiseLuckyDropDDAEvaluationEventIfApplied(int percentage)
    {
        // The rule must be present and the configuration must yield no free pass possibility;
        // otherwise the placement is not reported as a lucky drop.
        if (CurrentConfig?.LuckyDropWith(DropRules.PlacementPossibility) is not null && !CurrentConfig.TryGetFreePassCorrectVudoPlacementPossibility(out _))
            ReportDeal("LuckyDrop", "lucky_drop", percentage);
    }

    public void RaiseDiffDropDDAEvaluationEventIfApplied(int percentage)
    {
        if (CurrentConfig?.DiffDropWith(DropRules.PlacementPossibility) is not null)
            ReportDeal("DiffDrop", "diff_drop", percentage);
    }

    public void RaiseExtraDealDDAEvaluationEvent(int slotCount) => ReportDeal("ExtraDeal", "extra_deal", slotCount);

    void RegisterLevelEffect(string name) => activeLevelEffects.Add(name);

    /// <summary>Each type is reported once per attempt.</summary>
    void ReportDeal(string type, string effect, int amount)
    {
        // A negative chapter index has to stop here, because GetChapterPerformance would create
        // and store a record under it.
        if (amount < 1 || CurrentConfig is null || currentChapterIndex < 0)
            return;

        // Registered before the repeat check: if the effects were cleared during the same attempt,
        // the name comes back although the event is not raised again.
        RegisterLevelEffect(effect);
        var attempt = (currentCheckpointId, DDAState.Attempt);
        if (lastDealReports.GetValueOrDefault(type) == attempt)
            return;

        lastDealReports[type] = attempt;
        // A deal does not move the difficulty, so the same value is passed as before and after,
        // and the score context stays at its default. Leaving the sessions out sends
        // HasSessionsInLC as false and SessionsInLC as 0.
        RaiseDDAEvaluationEvent(currentChapterIndex, CurrentDifficulty, CurrentDifficulty, type, amount, default, includesSessions: false);
    }

    /// <summary>
    /// The score context is calculated for the difficulty after the change. A completedLevel other
    /// than 0 travels as RealCheckPointOverride.
    /// </summary>
    void ReportShift(DDA_CheckpointDifficultyTypes before, DDA_CheckpointDifficultyTypes after, string type, string subtype, int completedLevel = 0)
    {
        var score = ChapterService.CreateChapterScoreContext(currentChapterIndex, GetChapterPerformance(currentChapterIndex), after);
        RaiseDDAEvaluationEvent(currentChapterIndex, before, after, type, subtype, score, completedLevel: completedLevel);
    }

    void RaiseDDAEvaluationEvent(
        int chapterIndex,
        DDA_CheckpointDifficultyTypes before,
        DDA_CheckpointDifficultyTypes after,
        string type,
        object subtype,
        DDAEvaluationScoreContext score,
        bool includesSessions = true,
        int completedLevel = 0)
    {
        // Saved data must exist by now. A chapter without a record gets a new one here, which is
        // also stored in the save.
        var (chapter, saved) = (GetChapterPerformance(chapterIndex), DDAState.Saved!);
        // The event numbers chapters one above the index, so index 0 goes out as 1. A level
        // without a type is reported as Normal.
        var evaluation = new DDAEvaluationEventParameters
        {
            Type = type,
            Subtype = subtype,
            PreviousDifficulty = (int)before,
            NewDifficulty = (int)after,
            LevelDifficultyType = currentLevelType ?? DDA_LevelDifficultyType.Normal,
            DDAChapterId = chapterIndex + 1,
            RealCheckPointOverride = completedLevel,
            TotalFailLC = chapter.Fails,
            RentUsageLC = chapter.RentUsedCount,
            ShuffleUsageLC = chapter.ShuffleUsedCount,
            HammerUsageLC = chapter.HammerUsedCount,
            FreeMoveUsageLC = chapter.FreeMoveUsedCount,
            SlotBuyUsageLC = chapter.SlotBuyUsedCount,
            PlayOnUsageLC = chapter.PlayOnUsedCount,
            MaxWinStreakLC = chapter.MaxWinStreak,
            MaxLoseStreakLC = chapter.MaxLoseStreak,
            MadeIAPLC = chapter.MadeIAP,
            TotalIAPLC = chapter.TotalIAP,
            DaysInLC = chapter.DaysIn,
            DDAVersion = DDAState.Version,
            StableCount = saved.StableCount,
            DifficultyIncreaseCount = saved.DifficultyIncreaseCount,
            DifficultyDecreaseCount = saved.DifficultyDecreaseCount,
            HasSessionsInLC = includesSessions,
            SessionsInLC = includesSessions ? chapter.SessionsInChapter : 0,
            ScoreContext = score,
        };
        GameEventManagerDDA.Instance?.Raise(evaluation, GameEventManagerDDA.EventTypes.DDAEvaluation);
    }
}
