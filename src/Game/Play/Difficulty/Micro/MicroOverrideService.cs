/*
 * Keeps at most one shifted difficulty in the save, tied to a checkpoint and a chapter index.
 * Persist and Clear both go through Write, which sets the four saved fields together; Find reads
 * them back only if both ids match. Restore builds on Find: it returns the matching override, or
 * else clears a foreign one and returns the base difficulty.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Saves the shifted difficulty of one level, so that it survives a restart.</summary>
public static class MicroOverrideService
{
    /// <summary>The saved override, for the log.</summary>
    static string Current => DDAState.Saved is { } saved
        ? $"{{HasOverride={saved.HasMicroCheckpointOverride}, Difficulty={(DDA_CheckpointDifficultyTypes)saved.MicroOverrideDifficulty}, "
            + $"CP={saved.MicroOverrideCheckpointId}, ChapterIndex={saved.MicroOverrideChapterIndex}}}"
        : "{DDAData=null}";

    public static void Persist(DDA_CheckpointDifficultyTypes difficulty, int checkpointId, int chapterIndex) =>
        Write(true, difficulty, checkpointId, chapterIndex);

    /// <summary>
    /// Stores the base difficulty beside the lowered flag, with -1 for both ids to mark that no
    /// level is meant.
    /// </summary>
    public static void Clear(DDA_CheckpointDifficultyTypes baseDifficulty) => Write(false, baseDifficulty, -1, -1);

    /// <summary>The saved difficulty if it belongs to exactly this level.</summary>
    public static DDA_CheckpointDifficultyTypes? Find(int checkpointId, int chapterIndex) =>
        DDAState.Saved is { HasMicroCheckpointOverride: true } saved && (saved.MicroOverrideCheckpointId, saved.MicroOverrideChapterIndex) == (checkpointId, chapterIndex)
            ? (DDA_CheckpointDifficultyTypes)saved.MicroOverrideDifficulty
            : null;

    /// <summary>The difficulty of the level. An override of another level is cleared.</summary>
    public static DDA_CheckpointDifficultyTypes Restore(DDA_CheckpointDifficultyTypes baseDifficulty, int checkpointId, int chapterIndex)
    {
        if (Find(checkpointId, chapterIndex) is { } difficulty)
        {
            DDALog.Detail($"MicroOverrideService.Restore: Kayitli override kullanildi. Simdi={Current}, EffectiveDifficulty={difficulty}, "
                + $"CurrentCP={checkpointId}, CurrentChapterIndex={chapterIndex}");
            return difficulty;
        }

        // Find has already failed, so a set flag means another level. An override saved for
        // checkpoint 120 is cleared when 121 is restored, and going back to 120 will not revive
        // it.
        if (DDAState.Saved is { HasMicroCheckpointOverride: true })
        {
            DDALog.Detail($"MicroOverrideService.Restore: Stale override tespit edildi. Once={Current}, CurrentCP={checkpointId}, CurrentChapterIndex={chapterIndex}");
            Clear(baseDifficulty);
        }

        DDALog.Detail($"MicroOverrideService.Restore: Base difficulty kullanildi. Simdi={Current}, EffectiveDifficulty={baseDifficulty}, "
            + $"CurrentCP={checkpointId}, CurrentChapterIndex={chapterIndex}");
        return baseDifficulty;
    }

    static void Write(bool hasOverride, DDA_CheckpointDifficultyTypes difficulty, int checkpointId, int chapterIndex)
    {
        // Without a save the request is dropped silently, and a later Find returns null.
        if (DDAState.Saved is not { } saved)
            return;

        // Current reads the live save, so the old text must be taken before the fields change. It
        // is built only if logging is on.
        var before = CustomLogger.IsEnabled ? Current : null;
        (saved.HasMicroCheckpointOverride, saved.MicroOverrideDifficulty) = (hasOverride, (int)difficulty);
        (saved.MicroOverrideCheckpointId, saved.MicroOverrideChapterIndex) = (checkpointId, chapterIndex);
        DDALog.Detail($"MicroOverrideService.{(hasOverride ? "Persist: Override kaydedildi" : "Clear: Override temizlendi")}. Once={before}, Simdi={Current}");
    }
}
