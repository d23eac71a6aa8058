/*
 * Decides from completed chapters whether the saved global difficulty moves one step up or down.
 * EvaluateWeightedDifficulty weighs a window of recent chapters and EvaluateFailsafe scores a
 * single one; both need eligible chapters and a points band, then hand score and bounds to Decide,
 * which calls ChangeGlobalDifficulty when the score lies outside. A null decision means that
 * nothing could be judged, whereas IsChanged false means that the score was in band or the step
 * was refused. DifficultyAdjusted is read here to exclude chapters but is never set here.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Moves the global difficulty one step when the score of completed chapters leaves its band.</summary>
public sealed class ChapterDifficultyService(MacroDDAManager macro, DDAResolver resolver)
{
    const string Weighted = "ChapterDifficultyService.EvaluateWeightedDifficulty:";
    const string Failsafe = "ChapterDifficultyService.EvaluateFailsafe:";

    /// <summary>
    /// Index 0 weighs the newest chapter, index 1 the one before it, and so on. The count is also
    /// the longest window that can be judged.
    /// </summary>
    List<float> Weights => resolver.Balance.ChapterWeights.ChapterDifficultyWeights;

    public static bool IsGlobalDifficultyRemoteLocked(int version) => version is >= 5 and <= 8;

    /// <summary>False if the remote lock, the bounds or the balance refuse the change. The caller saves.</summary>
    public bool ChangeGlobalDifficulty(int delta, string reason)
    {
        if (DDAState.Saved is not { } saved || IsGlobalDifficultyRemoteLocked(DDAState.Version))
        {
            DDALog.Detail($"ChapterDifficultyService: Difficulty degisimi atlandi. {(DDAState.Saved is null
                ? "GameData veya DDAData null."
                : $"DDA{DDAState.Version} global difficulty Remote Config tarafindan kilitli. Reason={reason}")}");
            return false;
        }

        // Adding an int to an enum can give an undefined value without an exception, so the target
        // must pass Supports before it is stored.
        var (current, target) = (DDAState.GlobalDifficulty, DDAState.GlobalDifficulty + delta);
        if (!macro.Supports(target))
        {
            // Tells two refusals apart in the log: a defined difficulty without macro settings in
            // the active balance, and a value that the enum doesn't define.
            var obstacle = Enum.IsDefined(target) ? $"Aktif balance {target} zorlugunu desteklemiyor" : "Sinira takildi";
            DDALog.Decision($"DDAController: {reason} -> Difficulty degismedi. {obstacle}. Current={current}");
            return false;
        }

        saved.CurrentDifficulty = (int)target;
        DDALog.Decision($"DDAController: {reason} -> Yeni difficulty: {target}");
        return true;
    }

    /// <summary>Judges the weighted score of the last <paramref name="count"/> chapters; null if they can't be judged.</summary>
    public ChapterDecision? EvaluateWeightedDifficulty(int completed, DDA_CheckpointDifficultyTypes difficulty, int count)
    {
        if (GetWindowScale(count) is not { } scale)
            return null;
        if (CollectEligibleChapters(completed, count) is not { } chapters)
        {
            DDALog.Detail($"{Weighted} atlandi. Sebep: eligible chapter toplanamadi. StartChapterIndex={completed}");
            return null;
        }

        float score = 0, weightSum = 0;
        // Each bound stays null until a chapter that has it is met. Null means no limit to Decide,
        // whereas 0 would be a real limit.
        float? min = null, max = null;
        foreach (var (i, chapter) in chapters.Index())
        {
            // The list is newest first without gaps, so entry i is chapter completed - i. One
            // missing band ends the whole evaluation.
            if (resolver.GetChapterDifficultyPoints(completed - i, difficulty) is not { } band)
            {
                DDALog.Detail($"{Weighted} atlandi. Sebep: chapter puan araligi bulunamadi. ChapterIndex={completed - i}");
                return null;
            }

            // Score and bounds take the same weight and so stay comparable. With weight 0.5, a
            // score of 12 in a band of 10 to 20 adds 6 to score, 5 to min and 10 to max.
            var (weight, points) = (scale * Weights[i], macro.ComputeScore(chapter));
            min = band.Min is { } low ? (min ?? 0) + weight * low : min;
            max = band.Max is { } high ? (max ?? 0) + weight * high : max;
            score += weight * points;
            weightSum += weight;
            DDALog.Detail($"{Weighted} ChapterIndex={completed - i}, Difficulty={difficulty}, Score={points}, Min={DDALog.Bound(band.Min)}, "
                + $"Max={DDALog.Bound(band.Max)}, AuthoredWeight={Weights[i]:F2}, EffectiveWeight={weight:F2}");
        }

        DDALog.Detail($"{Weighted} Difficulty={difficulty}, WeightedScore={score:F2}, WeightedMin={DDALog.Bound(min, "F2")}, "
            + $"WeightedMax={DDALog.Bound(max, "F2")}, TotalWeight={weightSum:F2}, "
            + $"UsedChapters=[{string.Join(", ", Enumerable.Range(completed - count + 1, count).Reverse())}]");
        // The context gets weighted averages, while Decide below compares the plain sums; one
        // divisor for all three keeps their order. If all weights are 0, dividing by 1 avoids NaN.
        var divisor = weightSum > 0 ? weightSum : 1;
        var context = new DDAEvaluationScoreContext(true, score / divisor, min.HasValue, min / divisor ?? 0, max.HasValue, max / divisor ?? 0);
        var decision = Decide(score, min, max, "Ağırlıklı chapter skoru", context);
        if (decision.RequestedDelta == 0)
            DDALog.Detail($"{Weighted} Difficulty degismedi. Agirlikli skor aralikta.");
        // The chapters are attached whatever the outcome, so also when the score was in band or
        // the step was refused.
        return decision with { UsedChapters = chapters };
    }

    /// <summary>Judges the completed chapter alone; null if it can't be judged.</summary>
    public ChapterDecision? EvaluateFailsafe(ChapterPerformance chapter, int chapterIndex, DDA_CheckpointDifficultyTypes difficulty)
    {
        // Only the null result matters here: a full window of eligible chapters must end at this
        // one, although the score comes from this chapter alone. With three weights, chapter 1 is
        // refused because the search reaches index -1.
        if (CollectEligibleChapters(chapterIndex, Weights.Count) is null)
        {
            DDALog.Detail($"{Failsafe} atlandi. Sebep: yeterli secilebilir chapter yok. StartChapterIndex={chapterIndex}");
            return null;
        }

        if (resolver.GetChapterDifficultyPoints(chapterIndex, difficulty) is not { } band)
        {
            DDALog.Detail($"{Failsafe} atlandi. Sebep: chapter puan araligi bulunamadi. ChapterIndex={chapterIndex}");
            return null;
        }

        var score = macro.ComputeScore(chapter);
        DDALog.Detail($"{Failsafe} Score={score}, Difficulty={difficulty}, Min={DDALog.Bound(band.Min)}, Max={DDALog.Bound(band.Max)}, ChapterIndex={chapterIndex}");
        var decision = Decide(score, band.Min, band.Max, $"ChapterIndex {chapterIndex} skor", CreateChapterScoreContext(chapterIndex, chapter, difficulty));
        if (decision.RequestedDelta == 0)
            DDALog.Detail($"{Failsafe} Difficulty degismedi. Score aralikta. ChapterIndex={chapterIndex}");
        return decision;
    }

    /// <summary>
    /// Unlike the evaluations, this accepts a missing band: both bounds are then flagged as absent
    /// and passed as 0.
    /// </summary>
    public DDAEvaluationScoreContext CreateChapterScoreContext(int chapterIndex, ChapterPerformance chapter, DDA_CheckpointDifficultyTypes difficulty)
    {
        var (min, max) = resolver.GetChapterDifficultyPoints(chapterIndex, difficulty) ?? default;
        return new(true, macro.ComputeScore(chapter), min.HasValue, min ?? 0, max.HasValue, max ?? 0);
    }

    /// <summary>The factor that gives a shortened window the authored total weight; null for an unusable window.</summary>
    float? GetWindowScale(int count)
    {
        // The upper limit also keeps Weights[i] in range while the caller walks through the
        // window.
        if (count < 1 || count > Weights.Count)
        {
            DDALog.Detail($"{Weighted} atlandi. Sebep: degerlendirilecek chapter sayisi gecersiz. Requested={count}, AvailableWeights={Weights.Count}");
            return null;
        }

        // A full window keeps its authored weights. This also lets weights through that add up to
        // 0, which the check below would refuse.
        if (count == Weights.Count)
            return 1;

        // With weights 0.5, 0.3 and 0.2 and a count of 2, the factor is 1.0 / 0.8 = 1.25. The
        // weights in effect become 0.625 and 0.375, which again add up to 1.0.
        var (total, selected) = (Weights.Sum(), Weights.Take(count).Sum());
        if (total > 0 && selected > 0)
            return total / selected;

        DDALog.Detail($"{Weighted} atlandi. Sebep: ilk pencere agirligi normalize edilemiyor. AuthoredWeightTotal={total:F2}, SelectedWeightTotal={selected:F2}");
        return null;
    }

    ChapterDecision Decide(float score, float? min, float? max, string subject, DDAEvaluationScoreContext context)
    {
        // A low score raises the difficulty value and a high one lowers it. Comparing with a null
        // bound gives false, so a missing bound causes no step. In a band of 10 to 20, 8 gives 1,
        // 25 gives -1, and 10 or 20 gives 0.
        var delta = score < min ? 1 : score > max ? -1 : 0;
        var reason = delta > 0 ? $"{subject} {score:F1} min {min:F1}'in altında" : $"{subject} {score:F1} max {max:F1}'in üstünde";
        // The change is attempted only for a step other than 0, so the text built above for 0 goes
        // unused. Subtype stays ScoreBand after a refusal, and IsChanged shows the difference.
        return new(delta, delta != 0 && ChangeGlobalDifficulty(delta, reason), delta == 0 ? "InBand" : "ScoreBand", context);
    }

    /// <summary>Newest first; null if one is missing or was already used for a decision.</summary>
    static List<ChapterPerformance>? CollectEligibleChapters(int newest, int count)
    {
        const string Refused = "ChapterDifficultyService.CollectEligibleChapters: false. Sebep:";
        var chapters = new List<ChapterPerformance>();
        for (var index = newest; chapters.Count < count; index--)
        {
            if (index < 0)
            {
                DDALog.Detail($"{Refused} chapterIndex negatif. Step={chapters.Count}");
                return null;
            }

            // Without saved data the lookup gives null, which is refused like a chapter that has
            // no record.
            var chapter = DDAState.Saved?.chapterPerfById.GetValueOrDefault(index);
            if (chapter is not { DifficultyAdjusted: false })
            {
                // A chapter that isn't null gets here only if it was already adjusted, so the null
                // test also gives the value of that flag.
                DDALog.Detail($"{Refused} chapter uygun degil. ChapterIndex={index}, PerfNull={chapter is null}, DifficultyAdjusted={chapter is not null}");
                return null;
            }

            chapters.Add(chapter);
        }

        return chapters;
    }
}

/// <param name="RequestedDelta">The step asked for, also when it was refused.</param>
public sealed record ChapterDecision(int RequestedDelta, bool IsChanged, string Subtype, DDAEvaluationScoreContext Context)
{
    /// <summary>
    /// Stays empty in decisions from EvaluateFailsafe; only the weighted evaluation fills it.
    /// </summary>
    public List<ChapterPerformance> UsedChapters { get; init; } = [];
}
