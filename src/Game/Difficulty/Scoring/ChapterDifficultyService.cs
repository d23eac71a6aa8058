/*
 * Scores completed chapters against a band of points and moves the global difficulty when the
 * score lies outside. EvaluateWeightedDifficulty judges several recent chapters together and
 * EvaluateFailsafe a single one; both end in Decide, which applies the step through
 * ChangeGlobalDifficulty. A score below the band asks for a harder step and one above it for an
 * easier one. Chapters with DifficultyAdjusted set are refused, but nothing here sets that mark.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Moves the global difficulty one step when the score of completed chapters leaves its band.</summary>
public sealed class ChapterDifficultyService(MacroDDAManager macro, DDAResolver resolver)
{
    List<float> Weights => resolver.Balance.ChapterWeights.ChapterDifficultyWeights;

    /// <summary>
    /// Versions 5 to 8, both included, block every step, whatever the score.
    /// </summary>
    public static bool IsGlobalDifficultyRemoteLocked(int version) => version is >= 5 and <= 8;

    /// <summary>False if the remote lock, the bounds or the balance refuse the change. The caller saves.</summary>
    public bool ChangeGlobalDifficulty(int delta, string reason)
    {
        if (DDAState.Saved is not { } saved || IsGlobalDifficultyRemoteLocked(DDAState.Version))
            return false;

        var (current, target) = (DDAState.GlobalDifficulty, DDAState.GlobalDifficulty + delta);
        if (!macro.Supports(target))
        {
            // Tells a difficulty that exists but isn't in the balance from a step beyond the
            // defined values.
            var obstacle = Enum.IsDefined(target) ? $"Aktif balance {target} zorlugunu desteklemiyor" : "Sinira takildi";
            DDAState.LogDecision($"DDAController: {reason} -> Difficulty degismedi. {obstacle}. Current={current}");
            return false;
        }

        saved.CurrentDifficulty = (int)target;
        DDAState.LogDecision($"DDAController: {reason} -> Yeni difficulty: {target}");
        return true;
    }

    /// <summary>Judges the weighted score of the last <paramref name="count"/> chapters; null if they can't be judged.</summary>
    public ChapterDecision? EvaluateWeightedDifficulty(int completed, DDA_CheckpointDifficultyTypes difficulty, int count)
    {
        // The upper limit on count also keeps Weights[i] below within the list.
        if (count < 1 || count > Weights.Count || CollectEligibleChapters(completed, count) is not { } chapters)
            return null;

        // A shortened window keeps the authored total weight.
        var (total, selected) = (Weights.Sum(), Weights.Take(count).Sum());
        // Without this, the scale could divide by zero or turn out zero or negative.
        if (count < Weights.Count && (total <= 0 || selected <= 0))
            return null;

        // With weights 3, 2, 1 and a count of 2, the total is 6 and the selected sum 5. The scale
        // is 1.2, and the weights become 3.6 and 2.4, which add up to 6 again.
        var scale = count < Weights.Count ? total / selected : 1;
        float score = 0, weightSum = 0;
        float? min = null, max = null;
        // The chapters come newest first, so the newest one gets the first weight.
        foreach (var (i, chapter) in chapters.Index())
        {
            if (resolver.GetChapterDifficultyPoints(completed - i, difficulty) is not { } band)
                return null;

            var weight = scale * Weights[i];
            // A bound stays null only if no chapter has one; a chapter without it adds nothing.
            min = band.Min is { } low ? (min ?? 0) + weight * low : min;
            max = band.Max is { } high ? (max ?? 0) + weight * high : max;
            score += weight * macro.ComputeScore(chapter);
            weightSum += weight;
        }

        // Decide compares weighted sums, while the context carries averages: a sum of 60 over a
        // weight of 6 is reported as 10. The divisor 1 avoids a division by zero.
        var divisor = weightSum > 0 ? weightSum : 1;
        var context = new DDAEvaluationScoreContext(true, score / divisor, min.HasValue, min / divisor ?? 0, max.HasValue, max / divisor ?? 0);
        return Decide(score, min, max, "Ağırlıklı chapter skoru", context) with { UsedChapters = chapters };
    }

    /// <summary>Judges the completed chapter alone; null if it can't be judged.</summary>
    public ChapterDecision? EvaluateFailsafe(ChapterPerformance chapter, int chapterIndex, DDA_CheckpointDifficultyTypes difficulty) =>
        CollectEligibleChapters(chapterIndex, Weights.Count) is not null && resolver.GetChapterDifficultyPoints(chapterIndex, difficulty) is { } band
            ? Decide(macro.ComputeScore(chapter), band.Min, band.Max, $"ChapterIndex {chapterIndex} skor", CreateChapterScoreContext(chapterIndex, chapter, difficulty))
            : null;

    public DDAEvaluationScoreContext CreateChapterScoreContext(int chapterIndex, ChapterPerformance chapter, DDA_CheckpointDifficultyTypes difficulty)
    {
        // Without a band both bounds are null. They are then passed on as 0 with a false flag,
        // which tells them from a real bound of 0.
        var (min, max) = resolver.GetChapterDifficultyPoints(chapterIndex, difficulty) ?? default;
        return new(true, macro.ComputeScore(chapter), min.HasValue, min ?? 0, max.HasValue, max ?? 0);
    }

    ChapterDecision Decide(float score, float? min, float? max, string subject, DDAEvaluationScoreContext context)
    {
        // A comparison with null is false, so a missing bound never causes a step. For a band of
        // 10 to 20, a score of 8 gives 1, 25 gives -1, and 10 and 20 themselves give 0.
        var delta = score < min ? 1 : score > max ? -1 : 0;
        var reason = delta > 0 ? $"{subject} {score:F1} min {min:F1}'in altında" : $"{subject} {score:F1} max {max:F1}'in üstünde";
        // The change is tried only for a step other than 0. If it is refused, the delta and
        // "ScoreBand" are still reported.
        return new(delta, delta != 0 && ChangeGlobalDifficulty(delta, reason), delta == 0 ? "InBand" : "ScoreBand", context);
    }

    /// <summary>Newest first; null if one is missing or was already used for a decision.</summary>
    static List<ChapterPerformance>? CollectEligibleChapters(int newest, int count)
    {
        var chapters = new List<ChapterPerformance>();
        for (var index = newest; chapters.Count < count; index--)
        {
            // Newest 4 and count 3 collect the chapters 4, 3 and 2. Newest 1 and count 3 run past
            // chapter 0 and give null, never a shorter list.
            if (index < 0 || DDAState.Saved?.chapterPerfById.GetValueOrDefault(index) is not { DifficultyAdjusted: false } chapter)
                return null;
            chapters.Add(chapter);
        }

        return chapters;
    }
}

/// <param name="RequestedDelta">The step asked for, also when it was refused.</param>
public sealed record ChapterDecision(int RequestedDelta, bool IsChanged, string Subtype, DDAEvaluationScoreContext Context)
{
    /// <summary>
    /// Filled by the weighted judgement only; the failsafe leaves it empty.
    /// </summary>
    public List<ChapterPerformance> UsedChapters { get; init; } = [];
}
