namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the difficulty engine remembers of the player.</summary>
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
}
