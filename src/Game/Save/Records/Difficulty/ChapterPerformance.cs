namespace Quenmarsh.Vellacor.Endless;

/// <summary>How the player fared in one chapter: attempts, streaks, and the help it took.</summary>
public sealed class ChapterPerformance(int chapterId)
{
    public int ChapterId = chapterId;
    public int Attempts;
    public int Fails;
    public int SuccessCount;
    public int FailStreak;
    public int SuccessStreak;
    public int ShuffleUsedCount;
    public int PlayOnUsedCount;
    public int RentUsedCount;
    public int HammerUsedCount;
    public int FreeMoveUsedCount;
    public int SlotBuyUsedCount;
    public int MaxWinStreak;
    public int MaxLoseStreak;
    public int MadeIAP;
    public float TotalIAP;
    public int DaysIn;
    public long ChapterStartLocalDateTicks;
    public bool BoosterUsedInCurrentAttempt;
    public bool LastAttemptUsedBooster;
    public bool DifficultyAdjusted;
    public int AttemptsInSession;
    public DateTime LastAttemptTimeUtc;
    public Dictionary<int, DDALevelScoreCounters>? LevelScoreByCheckpoint;
    public int SessionsInChapter;
    public int LastCountedPlayerSession = -1;
}
