namespace Quenmarsh.Vellacor.Endless;

/// <summary>Saves the shifted difficulty of one level, so that it survives a restart.</summary>
public static class MicroOverrideService
{
    public static void Persist(DDA_CheckpointDifficultyTypes difficulty, int checkpointId, int chapterIndex) =>
        Write(true, difficulty, checkpointId, chapterIndex);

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
            return difficulty;

        if (DDAState.Saved is { HasMicroCheckpointOverride: true })
            Clear(baseDifficulty);
        return baseDifficulty;
    }

    static void Write(bool hasOverride, DDA_CheckpointDifficultyTypes difficulty, int checkpointId, int chapterIndex)
    {
        if (DDAState.Saved is not { } saved)
            return;

        (saved.HasMicroCheckpointOverride, saved.MicroOverrideDifficulty) = (hasOverride, (int)difficulty);
        (saved.MicroOverrideCheckpointId, saved.MicroOverrideChapterIndex) = (checkpointId, chapterIndex);
    }
}
