/*
 * Judges the chapter just completed when the next one is entered. EnterChapter updates the records
 * and, if a judgement is due, calls JudgeChapter, which tries a pass without fail, then a weighted
 * evaluation over WindowSize chapters, then the failsafe. The saved indices for the pending rebase
 * and the last evaluation make the weighted evaluation wait; -1 means there is none. EnterChapter
 * then compares the global difficulty before and after to count and report the outcome.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Judges a completed chapter and moves the global difficulty.</summary>
partial class DDAController
{
    const int VersionJudgingEvenChapters = 9;

    static DDAChapterDifficultyWeights Weights => Resolver.Balance.ChapterWeights;

    bool JudgesChapters => IsAdaptiveMode && !IsGlobalDifficultyRemoteLocked;

    /// <summary>Forgets the chapters played so far; judging starts again after this one.</summary>
    internal static void RestartEvaluationWindow(DDASaveData saved, int chapter)
    {
        // With the weighted evaluation alone in use, a restart at chapter 5 makes WindowSize give
        // 0 for completed chapter 5; chapter 6 is the first that can be judged.
        saved.chapterPerfById = [];
        (saved.CurrentChapterIndex, saved.PendingEvaluationRebaseChapterIndex, saved.LastDifficultyEvaluationChapterIndex) = (chapter, chapter, -1);
    }

    void EnterChapter(int chapter)
    {
        var saved = DDAState.Saved!;
        // Must be read before the index is overwritten. Coming from 4, only 5 is no jump; 7 is
        // one, and so is 4 again.
        var isJump = chapter != saved.CurrentChapterIndex + 1;
        saved.CurrentChapterIndex = chapter;
        GameEventManagerDDA.Instance?.Raise(null, GameEventManagerDDA.EventTypes.NewChapterReached);
        if (isJump && saved.PendingEvaluationRebaseChapterIndex >= 0)
        {
            RestartEvaluationWindow(saved, chapter);
            DDALog.Detail($"DDAController: A chapter was skipped, so the pending evaluation rebase starts again. ChapterIndex={chapter}");
            GetChapterPerformance(chapter).RegisterSession(Preferences.GetInt(SessionCountKey, -1));
        }

        // Fetched after the possible restart, which empties the chapter records, so the updates
        // land in the record that is kept.
        var previous = GetChapterPerformance(chapter - 1);
        previous.RegisterSession(Preferences.GetInt(SessionCountKey, -1));
        previous.UpdateDaysIn(Time.LocalNow);

        var before = DDAState.GlobalDifficulty;
        // Math.Max keeps chapter 0 out, since no chapter was completed before it. Version 9 judges
        // only on entering an even chapter, so entering 4 judges 3.
        var isDue = chapter >= Math.Max(1, Weights.FirstDifficultyEvaluationCompletedChapter)
            && (DDAState.Version != VersionJudgingEvenChapters || chapter % 2 == 0);
        var decision = JudgesChapters && isDue ? JudgeChapter(saved, chapter - 1, previous, isJump) : null;
        var after = DDAState.GlobalDifficulty;

        saved.DifficultyIncreaseCount += after > before ? 1 : 0;
        saved.DifficultyDecreaseCount += after < before ? 1 : 0;
        // Counts only a judgement that asked for no step. A refused step, or no judgement, changes
        // none of the counters.
        saved.StableCount += after == before && decision is { RequestedDelta: 0 } ? 1 : 0;

        // A refused step is reported as if nothing had been judged.
        var reported = after != before || decision is { RequestedDelta: 0 } ? decision : null;
        var type = after > before ? "DifficultyIncrease" : after < before ? "DifficultyDecrease" : "Stable";
        RaiseDDAEvaluationEvent(chapter - 1, before, after, type, reported?.Subtype ?? "InBand", reported?.Context ?? default);
    }

    ChapterDecision? JudgeChapter(DDASaveData saved, int completed, ChapterPerformance performance, bool isJump)
    {
        var difficulty = DDAState.GlobalDifficulty;
        if (Weights.EnableChapterPassedWithoutFail && MacroDDAManager.ChapterPassedWithoutFail(performance))
        {
            // Set even if the step is then refused. This path returns before
            // CloseEvaluationWindow, so a pending rebase stays pending.
            performance.DifficultyAdjusted = true;
            var score = ChapterService.CreateChapterScoreContext(completed, performance, difficulty);
            var isChanged = ChapterService.ChangeGlobalDifficulty(1, $"ChapterIndex {completed} başarıyla geçildi, difficulty arttı");
            return new(1, isChanged, "ZeroFailOverride", score);
        }

        var window = WindowSize(saved, completed, isJump);
        var weighted = window > 0 ? ChapterService.EvaluateWeightedDifficulty(completed, difficulty, window) : null;
        // With the failsafe on, an unchanged result marks no chapter, which lets the failsafe
        // below still judge this one.
        if (weighted is not null && (weighted.IsChanged || !Weights.EnableFailsafeEvaluation))
            weighted.UsedChapters.ForEach(static used => used.DifficultyAdjusted = true);
        if (weighted is not null && Weights.IsWeightedOnly())
            CloseEvaluationWindow(saved, completed);
        if (!Weights.EnableFailsafeEvaluation || performance.DifficultyAdjusted)
            return weighted;

        var failsafe = ChapterService.EvaluateFailsafe(performance, completed, difficulty);
        performance.DifficultyAdjusted = failsafe is { IsChanged: true };
        // A failsafe result replaces the weighted one even when it changed nothing; only null
        // falls back to it.
        return failsafe ?? weighted;
    }

    static void CloseEvaluationWindow(DDASaveData saved, int completed)
    {
        // Logged before the assignment below, which resets the pending index.
        if (saved.PendingEvaluationRebaseChapterIndex >= 0)
            DDALog.Detail($"DDAController: Pending evaluation rebase ilk uygun chapter karariyla tamamlandi. CompletedChapterIndex={completed}");
        (saved.LastDifficultyEvaluationChapterIndex, saved.PendingEvaluationRebaseChapterIndex) = (completed, -1);
    }

    /// <summary>How many chapters the weighted evaluation looks at; 0 while it has to wait.</summary>
    static int WindowSize(DDASaveData saved, int completed, bool isJump)
    {
        var size = Weights.ChapterDifficultyWeights.Count;
        var (pending, last) = (saved.PendingEvaluationRebaseChapterIndex, saved.LastDifficultyEvaluationChapterIndex);
        // With pending 5, size 3 and version 9, completed chapter 6 gives 1, 7 gives 2, and 8 or
        // later gives 3. Other versions look at one chapter.
        if (Weights.IsWeightedOnly() && pending >= 0)
            return isJump || completed <= pending ? 0 : DDAState.Version == VersionJudgingEvenChapters ? Math.Min(size, completed - pending) : 1;

        // Keeps weighted-only windows from overlapping: with last 4 and size 3, chapters 5 and 6
        // wait and 7 looks at three. Indices start at 0, so completed chapter 1 offers at most
        // two.
        return Weights.IsWeightedOnly() && last >= 0 && completed < last + size ? 0 : Math.Min(size, completed + 1);
    }
}
