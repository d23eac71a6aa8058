/*
 * Scores chapters from weighted counts of fails, boosters and play-ons, and looks up the macro
 * settings of a difficulty. ComputeScore goes through GetScoreCapDiagnostics, which compares the
 * chapter's raw score with the sum of its levels, caps each level and adds back the points that
 * belong to no level. ResolveLevelScoreCap picks the cap from the checkpoint's settings or the
 * general weights. The weights are resolved once, on first use, from the balance and the remote
 * values.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the general deal rules and scores chapters. A high score means that the player struggled.</summary>
public sealed class MacroDDAManager(DDAResolver resolver)
{
    const int FirstVersionWithCaps = 3;

    public static bool IsLevelScoreCapApplicable => DDAState.Version >= FirstVersionWithCaps;

    /// <summary>
    /// Cached for the life of this instance, so the remote values must be in DDAState before the
    /// first score is computed.
    /// </summary>
    DDAScoreWeights Weights => field ??= ResolveActiveScoreSettings();

    /// <summary>Null if the balance doesn't support the difficulty.</summary>
    public DDAMacroParams? GetMacroSettingsByDifficulty(DDA_CheckpointDifficultyTypes difficulty) =>
        resolver.Balance.MacroSettings.Find(macro => macro.Difficulty == difficulty);

    /// <summary>
    /// Enum.IsDefined comes first because callers pass the result of enum arithmetic, which may lie
    /// outside the enum.
    /// </summary>
    public bool Supports(DDA_CheckpointDifficultyTypes difficulty) => Enum.IsDefined(difficulty) && GetMacroSettingsByDifficulty(difficulty) is not null;

    /// <summary>
    /// Needs at least one attempt, since a chapter that was never tried has no fails either. A null
    /// chapter gives false.
    /// </summary>
    public static bool ChapterPassedWithoutFail(ChapterPerformance chapter) => chapter is { Attempts: >= 1, Fails: 0 };

    /// <summary>The chapter's score with each level's share capped.</summary>
    public int ComputeScore(ChapterPerformance chapter) => GetScoreCapDiagnostics(chapter, -1).CappedChapterScore;

    /// <summary>
    /// Accepts a null chapter, which scores 0. A negative checkpointId asks for no current level,
    /// as ComputeScore does; the chapter totals don't depend on it.
    /// </summary>
    public DDAScoreCapDiagnostics GetScoreCapDiagnostics(ChapterPerformance? chapter, int checkpointId)
    {
        var raw = chapter is null ? 0 : Score(
            chapter.Fails, chapter.ShuffleUsedCount, chapter.PlayOnUsedCount, chapter.RentUsedCount, chapter.HammerUsedCount, chapter.FreeMoveUsedCount);
        // Before version 3 the whole score counts as untracked and stays uncapped. The fields not
        // set here keep their defaults, so the cap source is NotApplicable.
        if (!IsLevelScoreCapApplicable)
            return new() { RawChapterScore = raw, LegacyUntrackedChapterScore = raw, CappedChapterScore = raw };

        var levels = chapter?.LevelScoreByCheckpoint ?? [];
        // Summed as long so that adding many level scores can't overflow; the results are
        // saturated back to int below.
        var tracked = levels.Values.Sum(level => (long)ComputeLevelScore(level));
        // If raw is 50 and the levels score 30 and 10, then 10 points are untracked. With a cap of
        // 20 per level the capped score is 10 + 20 + 10 = 40. If the levels add up to more than
        // raw, untracked is 0 and the final Math.Min holds the result at raw.
        var untracked = Math.Max(0, raw - tracked);
        var current = levels.GetValueOrDefault(checkpointId);
        // Resolved even if the level has no record or the caps are switched off, so
        // CurrentLevelCap can be set while CurrentLevelCappedScore is not reduced by it.
        var (cap, source) = ResolveLevelScoreCap(checkpointId, current?.WasMicroHardened == true);
        return new()
        {
            IsApplicable = true,
            IsEnabled = Weights.EnableLevelScoreCaps,
            CurrentLevelScoreTracked = current is not null,
            CurrentLevelMicroHardened = current?.WasMicroHardened == true,
            CurrentLevelRawScore = current is null ? 0 : ComputeLevelScore(current),
            CurrentLevelCap = cap,
            CurrentLevelCapSource = checkpointId < 0 ? DDALevelScoreCapSource.NotApplicable : source,
            CurrentLevelCappedScore = current is null ? 0 : CappedScore(checkpointId, current),
            RawChapterScore = raw,
            TrackedRawChapterScore = int.CreateSaturating(tracked),
            LegacyUntrackedChapterScore = int.CreateSaturating(untracked),
            CappedChapterScore = int.CreateSaturating(Math.Min(raw, untracked + levels.Sum(level => (long)CappedScore(level.Key, level.Value)))),
        };
    }

    int ComputeLevelScore(DDALevelScoreCounters level) =>
        Score(level.Fails, level.ShuffleUsedCount, level.PlayOnUsedCount, level.RentUsedCount, level.HammerUsedCount, level.FreeMoveUsedCount);

    /// <summary>
    /// Slot purchases and IAP don't enter the score. Chapters and levels share this formula, which
    /// is what makes raw minus tracked meaningful.
    /// </summary>
    int Score(int fails, int shuffles, int playOns, int rents, int hammers, int freeMoves) =>
        fails * Weights.AttemptWeight + shuffles * Weights.ShuffleWeight + playOns * Weights.PlayOnWeight
        + rents * Weights.RentWeight + hammers * Weights.HammerWeight + freeMoves * Weights.FreeMoveWeight;

    /// <summary>
    /// A null cap leaves the score whole, while a cap of 0 removes it. A level score of 30 gives 20
    /// with a cap of 20, and 30 with null.
    /// </summary>
    int CappedScore(int checkpointId, DDALevelScoreCounters level) =>
        Weights.EnableLevelScoreCaps && ResolveLevelScoreCap(checkpointId, level.WasMicroHardened).Cap is { } cap
            ? Math.Min(cap, ComputeLevelScore(level))
            : ComputeLevelScore(level);

    (int? Cap, DDALevelScoreCapSource Source) ResolveLevelScoreCap(int checkpointId, bool wasMicroHardened)
    {
        (int? Cap, DDALevelScoreCapSource Source) found = resolver.GetCheckpointSettings(checkpointId) switch
        {
            { OverrideMicroHardenedLevelScoreCap: true } level when wasMicroHardened =>
                (level.MicroHardenedLevelScoreCap, DDALevelScoreCapSource.CheckpointMicroHardenedOverride),
            not null when wasMicroHardened => (Weights.MicroHardenedLevelMaxScore, DDALevelScoreCapSource.GeneralMicroHardened),
            { OverrideLevelScoreCap: true } level => (level.LevelScoreCap, DDALevelScoreCapSource.CheckpointOverride),
            { LevelDifficultyType: DDA_LevelDifficultyType.Normal } => (Weights.NormalLevelMaxScore, DDALevelScoreCapSource.General),
            { LevelDifficultyType: DDA_LevelDifficultyType.Hard } => (Weights.HardLevelMaxScore, DDALevelScoreCapSource.General),
            { LevelDifficultyType: DDA_LevelDifficultyType.VeryHard } => (Weights.VeryHardLevelMaxScore, DDALevelScoreCapSource.General),
            _ => (null, DDALevelScoreCapSource.Unresolved),
        };
        // A negative cap becomes 0, but null stays null and means uncapped. In the switch above,
        // the micro-hardened cases come before the level's own override, so that override is
        // ignored for such a level. A checkpoint without settings falls through to Unresolved,
        // micro-hardened or not.
        return (found.Cap < 0 ? 0 : found.Cap, found.Source);
    }

    DDAScoreWeights ResolveActiveScoreSettings()
    {
        // The remote values are written to a clone rather than to the balance's own ScoreWeights.
        // Weights and caps are replaced independently of each other.
        var active = BuiltInSetups.Clone(resolver.Balance.ScoreWeights);
        if (DDAState.Remote?.scoreWeights is { } weights)
        {
            active.AttemptWeight = Math.Max(0, weights.attemptWeight);
            active.ShuffleWeight = Math.Max(0, weights.shuffleWeight);
            active.PlayOnWeight = Math.Max(0, weights.playOnWeight);
            active.RentWeight = Math.Max(0, weights.rentWeight);
            active.HammerWeight = Math.Max(0, weights.hammerWeight);
            active.FreeMoveWeight = Math.Max(0, weights.freeMoveWeight);
        }

        if (DDAState.Remote?.levelScoreCaps is { } caps)
        {
            // Negative caps are accepted here, unlike negative weights above, because
            // ResolveLevelScoreCap raises them to 0.
            active.EnableLevelScoreCaps = caps.enabled;
            active.NormalLevelMaxScore = caps.normalLevelMaxScore;
            active.HardLevelMaxScore = caps.hardLevelMaxScore;
            active.VeryHardLevelMaxScore = caps.veryHardLevelMaxScore;
            active.MicroHardenedLevelMaxScore = caps.microHardenedLevelMaxScore;
        }

        return active;
    }
}

/// <summary>
/// NotApplicable must stay first: as value 0 it is what default diagnostics contain.
/// </summary>
public enum DDALevelScoreCapSource { NotApplicable, General, CheckpointOverride, GeneralMicroHardened, CheckpointMicroHardenedOverride, Unresolved }

/// <summary>How the caps change the scores of a chapter and of the current level.</summary>
public readonly record struct DDAScoreCapDiagnostics(
    bool IsApplicable,
    bool IsEnabled,
    bool CurrentLevelScoreTracked,
    bool CurrentLevelMicroHardened,
    int CurrentLevelRawScore,
    int? CurrentLevelCap,
    DDALevelScoreCapSource CurrentLevelCapSource,
    int CurrentLevelCappedScore,
    int RawChapterScore,
    int TrackedRawChapterScore,
    int LegacyUntrackedChapterScore,
    int CappedChapterScore);
