namespace Quenmarsh.Vellacor.Endless;

/// <summary>One decision of the difficulty engine. The fields ending in "LC" describe the chapter that it is based on.</summary>
public sealed class DDAEvaluationEventParameters
{
    public string? Type;

    /// <summary>A reason as text, or the percentage or count of a drop or extra deal.</summary>
    public object? Subtype;

    public int PreviousDifficulty;
    public int NewDifficulty;
    public DDA_LevelDifficultyType LevelDifficultyType;

    /// <summary>Counts from 1.</summary>
    public int DDAChapterId;

    public int RealCheckPointOverride;
    public int TotalFailLC;
    public int RentUsageLC;
    public int ShuffleUsageLC;
    public int HammerUsageLC;
    public int FreeMoveUsageLC;
    public int SlotBuyUsageLC;
    public int PlayOnUsageLC;
    public int MaxWinStreakLC;
    public int MaxLoseStreakLC;
    public int MadeIAPLC;
    public float TotalIAPLC;
    public int DaysInLC;
    public int DDAVersion;
    public int StableCount;
    public int DifficultyIncreaseCount;
    public int DifficultyDecreaseCount;
    public bool HasSessionsInLC;
    public int SessionsInLC;
    public DDAEvaluationScoreContext ScoreContext;
}

/// <summary>A chapter's score and the band that it was compared with.</summary>
public readonly record struct DDAEvaluationScoreContext(bool HasScore, float Score, bool HasMin, float Min, bool HasMax, float Max);
