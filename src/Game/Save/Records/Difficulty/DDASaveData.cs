namespace Quenmarsh.Vellacor.Endless;

/// <summary>The saved state of the difficulty engine.</summary>
public sealed class DDASaveData : BaseData
{
    public int CurrentChapterIndex;
    public int CurrentDifficulty = 1;
    public Dictionary<int, ChapterPerformance> chapterPerfById = [];
    public int LastDifficultyEvaluationChapterIndex = -1;
    public long LastAttemptUtcTicks;
    public int StableCount;
    public int DifficultyIncreaseCount;
    public int DifficultyDecreaseCount;
    public int LastAppliedDDAVersion = -1;
    public int PendingEvaluationRebaseChapterIndex = -1;
    public bool HasMicroCheckpointOverride;
    public int MicroOverrideDifficulty = 1;
    public int MicroOverrideCheckpointId = -1;
    public int MicroOverrideChapterIndex = -1;

    public DDASaveData() => CheckNewFields();

    /// <summary>A copy whose chapters can be dropped or replaced without touching this record's.</summary>
    public DDASaveData CreateMigrationCopy()
    {
        var copy = (DDASaveData)MemberwiseClone();
        copy.chapterPerfById = chapterPerfById is null ? null! : new(chapterPerfById);
        return copy;
    }

    /// <summary>True for a new record that was marked as made without the difficulty engine.</summary>
    public bool IsCleanDisabledState() => this is
    {
        CurrentChapterIndex: 0,
        CurrentDifficulty: 1,
        chapterPerfById: null or { Count: 0 },
        LastDifficultyEvaluationChapterIndex: -1,
        LastAttemptUtcTicks: 0,
        StableCount: 0,
        DifficultyIncreaseCount: 0,
        DifficultyDecreaseCount: 0,
        LastAppliedDDAVersion: 0,
        PendingEvaluationRebaseChapterIndex: -1,
        HasMicroCheckpointOverride: false,
        MicroOverrideDifficulty: 1,
        MicroOverrideCheckpointId: -1,
        MicroOverrideChapterIndex: -1,
    };
}
