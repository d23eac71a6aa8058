/*
 * Finds the chapter, the level and the active rules for a level number, and the score band that
 * belongs to a difficulty. Lookups by level number go through Find, which tries the authored
 * levels first and then folds a number past the end back into the last chapters. Chapter indexes
 * keep growing through those repeats, so MapVirtualChapterToConfigChapter turns them back before
 * they index the balance. Score bands come from a remote range if one covers the chapter,
 * otherwise from the authored points. Balance and remote ranges are both loaded at first use and
 * then kept.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using static Quenmarsh.Vellacor.Endless.DDA_CheckpointDifficultyTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Looks up chapters and settings in the active balance. Levels beyond the last chapter repeat the last chapters.</summary>
public sealed class DDAResolver : Component
{
    const int LegacyLoopChapterCount = 4;
    const int SawChainLoopChapterCount = 2;

    public static DDAResolver? Instance => The<DDAResolver>();

    /// <summary>
    /// Loaded at the first read, for the version of that moment, and kept until another set is
    /// assigned.
    /// </summary>
    public DDABalanceSet Balance { get => field ??= LoadBalance(); set; }

    List<DDA_Chapter> Chapters => Balance.Chapters.Chapters;

    /// <summary>
    /// Find adds this count for every pass through the loop and MapVirtualChapterToConfigChapter
    /// takes it off again, so both must use the same one.
    /// </summary>
    static int LoopChapterCount => DDAState.Version is >= 3 and <= 5 ? SawChainLoopChapterCount : LegacyLoopChapterCount;

    /// <summary>
    /// Stops at 0 if there are fewer chapters than the loop wants. An empty balance gives 0 too, so
    /// check the chapter count before indexing with it.
    /// </summary>
    int LoopStartChapter => Math.Max(0, Chapters.Count - LoopChapterCount);

    /// <summary>
    /// A rejected or missing set is kept as an empty list, so the remote values must be there
    /// before the first band is asked for.
    /// </summary>
    List<DDAChapterThresholdRangeRemoteData> RemoteRanges => field ??= ResolveActiveChapterThresholdRanges();

    /// <summary>Keeps counting up through the loop; -1 without a chapter.</summary>
    public int GetChapterIndexByCheckpoint(int checkpointId)
    {
        const string Source = "DDAResolver.GetChapterIndexByCheckpoint:";
        var (chapter, level) = Find(checkpointId);
        if (level?.Checkpoint == checkpointId)
        {
            DDALog.Detail($"{Source} Dogrudan bulundu. Checkpoint={checkpointId}, ChapterIndex={chapter}");
        }
        else if (level is not null)
        {
            DDALog.Detail($"{Source} Loop map uygulandi. OriginalCP={checkpointId}, ConfigCP={level.Checkpoint}, "
                + $"ConfigChapterIndex={MapVirtualChapterToConfigChapter(chapter)}, VirtualChapterIndex={chapter}");
        }

        return chapter;
    }

    /// <summary>The authored level that stands for this one; null without a chapter.</summary>
    public DDA_Checkpoint? GetCheckpointSettings(int checkpointId) => Find(checkpointId).Level;

    /// <summary>
    /// With 10 chapters and a loop of 4, the loop starts at index 6: index 9 stays 9, 10 becomes 6
    /// + 4 % 4 = 6, and 13 becomes 9.
    /// </summary>
    public int MapVirtualChapterToConfigChapter(int index) =>
        index < 0 || Chapters.Count == 0 ? -1 : index < Chapters.Count ? index : LoopStartChapter + (index - LoopStartChapter) % LoopChapterCount;

    /// <summary>The first setting that the bar has not reached yet, or the last one.</summary>
    public DDA_Checkpoint_DifficultySettings? GetActiveSettingForCheckpoint(int checkpointId, DDA_CheckpointDifficultyTypes difficulty, float percent)
    {
        const string Source = "DDAResolver.GetActiveSettingForCheckpoint:";
        var (chapter, level) = Find(checkpointId);
        var block = level?.Checkpoint_Difficulties.Find(block => block.CheckPointDifficulty == difficulty);
        var settings = block?.Checkpoint_DifficultySettings.OrderBy(static setting => setting.Percentage).ToList();
        // The comparison is strict, so a setting ends exactly at its percentage. With settings at
        // 30, 60 and 100, a bar at 30 already selects 60, and a bar at 100 falls through to the
        // last.
        var selected = settings?.Find(setting => percent < setting.Percentage) ?? settings?.LastOrDefault();
        var outcome = selected is not null ? "Secildi"
            : level is not null ? "Bulunamadi. Sebep: diffBlock/settings bos"
            : "Bulunamadi. Sebep: checkpoint hicbir chapter'da yok";
        DDALog.Detail($"{Source} {outcome}. CP={level?.Checkpoint ?? checkpointId}, OriginalCP={checkpointId}, Difficulty={difficulty}, "
            + $"XP={percent:F2}, Threshold={DDALog.Bound(selected?.Percentage, "F2")}, ChapterIndex={chapter}");
        return selected;
    }

    /// <summary>The band of scores within which a difficulty stays. The easiest has no maximum, the hardest no minimum.</summary>
    public (int? Min, int? Max)? GetChapterDifficultyPoints(int chapterIndex, DDA_CheckpointDifficultyTypes difficulty)
    {
        // Remote ranges count chapters from 1 and are compared with the index that keeps growing,
        // so a range with the end -1 also covers the repeated chapters. Index -1 becomes 0, which
        // no valid range contains.
        var number = chapterIndex + 1;
        var remote = RemoteRanges.Find(range => range.startChapter <= number && (range.endChapter == -1 || range.endChapter >= number))?.points;
        var authored = MapVirtualChapterToConfigChapter(chapterIndex);
        var points = remote ?? Chapters.ElementAtOrDefault(authored)?.Points;
        (int? Min, int? Max)? band = points is null ? null : difficulty switch
        {
            VERY_EASY => (points.veryEasyMinDiff, null),
            EASY => (points.easyMinDiff, points.easyMaxDiff),
            MEDIUM => (points.mediumMinDiff, points.mediumMaxDiff),
            HARD => (points.hardMinDiff, points.hardMaxDiff),
            VERY_HARD => (null, points.veryHardMaxDiff),
            _ => null,
        };
        var outcome = points is null ? "false. Sebep: chapter bulunamadi."
            : band is null ? "false. Sebep: desteklenmeyen difficulty."
            : remote is null ? "true."
            : "true. Source=Remote,";
        DDALog.Detail($"DDAResolver.TryGetChapterDifficultyPoints: {outcome} ChapterIndex={chapterIndex}, ConfigChapterIndex={authored}, "
            + $"Difficulty={difficulty}, Min={DDALog.Bound(band?.Min)}, Max={DDALog.Bound(band?.Max)}");
        return band;
    }

    /// <summary>The first level at which any chapter can deal the coin; 0 if none does.</summary>
    public int GetFirstInGameElementActivationCheckpoint(DDAInGameElementType element)
    {
        // Sorted by level number, so the result doesn't depend on the order of the chapters. The
        // authored elements are tested as they stand, without Resolve.
        var first = Chapters
            .SelectMany(static chapter => chapter.Checkpoints)
            .OrderBy(static level => level.Checkpoint)
            .FirstOrDefault(level => level.AllSettings().Any(setting => setting.InGameElements?.CanDealInGameElement(element) == true));
        if (first is null)
            DDALog.Detail($"DDAResolver: {element} aktif DDA balance icinde deal edilebilir degil; activation kapali kalacak.");
        else
            DDALog.Detail($"DDAResolver: {element} activation checkpoint DDA balance'tan bulundu. CP={first.Checkpoint}");
        return first?.Checkpoint ?? 0;
    }

    /// <summary>For each level of the chapters, the resolved element parameters of all its settings.</summary>
    public IReadOnlyDictionary<int, List<DDAIGEParams>> GetInGameElementsByCheckpoint() => Chapters
        .SelectMany(static chapter => chapter.Checkpoints)
        .ToDictionary(
            static level => level.Checkpoint,
            static level => level.AllSettings().Select(static setting => setting.InGameElements?.Resolve()).OfType<DDAIGEParams>().ToList());

    static DDABalanceSet LoadBalance()
    {
        var balance = DDABalanceSet.Load(DDAState.Version);
        DDALog.Detail($"DDAResolver: Balance secimi tamamlandi. DDAVersion={DDAState.Version}, ActiveChapters={balance.Chapters.Chapters.Count}");
        return balance;
    }

    (int Chapter, DDA_Checkpoint? Level) Find(int checkpointId)
    {
        var direct = FindAuthored(checkpointId);
        // Folding needs a first and a last level in the looped chapters. A number below the first
        // looped level is a gap in the authored levels, not a repeat, and stays unfound.
        if (direct.Level is not null || Chapters.Count == 0 || Chapters[LoopStartChapter].Checkpoints is not [{ Checkpoint: var first }, ..]
            || Chapters[^1].Checkpoints is not [.., { Checkpoint: var last }] || last < first || checkpointId < first)
            return direct;

        // If the looped chapters run from level 21 to 40, level 45 is 24 past the first: one pass
        // and an offset of 4, so it plays as level 25.
        var (passes, offset) = Math.DivRem(checkpointId - first, last - first + 1);
        var looped = FindAuthored(first + offset);
        if (looped.Level is null)
        {
            // Reached when the looped chapters skip a number between their first and last level,
            // since the span is counted from those two alone.
            DDALog.Detail($"DDAResolver.TryResolveLoopedCheckpoint: Bulunamadi. Sebep: mapped checkpoint chapter bulunamadi. "
                + $"OriginalCP={checkpointId}, ConfigCP={first + offset}");
        }

        // Each pass moves the index on by a whole loop: level 25 in chapter index 6 gives index 10
        // after one pass of four chapters.
        return looped.Level is null ? looped : (looped.Chapter + LoopChapterCount * passes, looped.Level);
    }

    (int Chapter, DDA_Checkpoint? Level) FindAuthored(int checkpointId)
    {
        var chapters = Chapters;
        for (var i = 0; i < chapters.Count; i++)
        {
            foreach (var level in chapters[i].Checkpoints)
            {
                // The first match wins if a number occurs twice, whereas
                // GetInGameElementsByCheckpoint needs unique numbers, because ToDictionary throws
                // on a repeated key.
                if (level.Checkpoint == checkpointId)
                    return (i, level);
            }
        }

        return (-1, null);
    }

    /// <summary>One invalid or overlapping range rejects them all.</summary>
    static List<DDAChapterThresholdRangeRemoteData> ResolveActiveChapterThresholdRanges()
    {
        const string Rejected = "DDAResolver.ResolveActiveChapterThresholdRanges: Remote chapterThresholds reddedildi.";
        var served = DDAState.Remote?.chapterThresholds ?? [];
        // FindIndex gives -1 if all ranges pass. Null entries count as invalid, so the sorting
        // below can read every entry.
        if (served.FindIndex(static range => !IsValid(range)) is >= 0 and var invalid)
        {
            DDALog.Detail($"{Rejected} Gecersiz range indexi={invalid}. Asset barajlari korunuyor.");
            return [];
        }

        var ranges = served.OrderBy(static range => range.startChapter).ToList();
        foreach (var (earlier, later) in ranges.Zip(ranges.Skip(1)))
        {
            // After sorting, comparing neighbours is enough to find any overlap. Ends are
            // inclusive: 1-5 and 6-9 pass, 1-5 and 5-9 do not, and an open end is allowed only in
            // the last range. Gaps are fine, as their chapters use the authored points.
            if (earlier.endChapter != -1 && earlier.endChapter < later.startChapter)
                continue;

            DDALog.Detail($"{Rejected} Range cakismasi var. Previous={earlier.startChapter}-{earlier.endChapter}, "
                + $"Current={later.startChapter}-{later.endChapter}. Asset barajlari korunuyor.");
            return [];
        }

        if (ranges.Count > 0)
            DDALog.Detail($"DDAResolver.ResolveActiveChapterThresholdRanges: Remote chapter barajlari aktif. RangeCount={ranges.Count}");
        return ranges;
    }

    /// <summary>
    /// The maximums of the middle difficulties need no check against 0, because they may not lie
    /// below minimums that are checked.
    /// </summary>
    static bool IsValid(DDAChapterThresholdRangeRemoteData? range) =>
        range is { startChapter: > 0, points: { veryEasyMinDiff: >= 0, easyMinDiff: >= 0, mediumMinDiff: >= 0, hardMinDiff: >= 0, veryHardMaxDiff: >= 0 } points }
        && (range.endChapter == -1 || range.endChapter >= range.startChapter)
        && points.easyMaxDiff >= points.easyMinDiff && points.mediumMaxDiff >= points.mediumMinDiff && points.hardMaxDiff >= points.hardMinDiff;
}

/// <summary>
/// CanDealInGameElement casts these to InGameElementLimitType by number, so reordering or inserting
/// a member changes which limit applies.
/// </summary>
public enum DDAInGameElementType { HiddenVudo, RainbowVudo, IcedVudo, StickedVudo }
