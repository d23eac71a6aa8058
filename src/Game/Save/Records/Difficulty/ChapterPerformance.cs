/*
 * Keeps the running results of one chapter; DDASaveData stores such records in a dictionary.
 * Events come in through the Register methods, and UpdateAttempt closes an attempt: it moves the
 * totals and streaks, then hands on the booster mark. RegisterBoosterUsage therefore has to come
 * before the UpdateAttempt of the same attempt. The RegisterLevelScore methods write to a second
 * set of counters, one per level, and leave the chapter's totals alone.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's results in one chapter: attempts, streaks and boosters used.</summary>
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
    public long ChapterStartLocalDateTicks = Time.LocalNow.Date.Ticks;
    public bool BoosterUsedInCurrentAttempt;
    public bool LastAttemptUsedBooster;
    public bool DifficultyAdjusted;
    public int AttemptsInSession;
    public DateTime LastAttemptTimeUtc;
    public Dictionary<int, DDALevelScoreCounters>? LevelScoreByCheckpoint;
    public int SessionsInChapter;
    /// <summary>
    /// Counted sessions are above 0, so -1 matches none of them and the first one is counted.
    /// </summary>
    public int LastCountedPlayerSession = -1;

    public ChapterPerformance() : this(0) { }

    /// <summary>Consecutive fails, capped at 3.</summary>
    public int RecentFails => Math.Min(FailStreak, 3);

    /// <summary>Counts a play session once; sessions are numbered from 1 on.</summary>
    public void RegisterSession(int playerSession)
    {
        // Just the latest number is remembered: 4, 4, 5 counts two sessions, but 4, 5, 4 counts
        // three.
        if (playerSession <= 0 || playerSession == LastCountedPlayerSession)
            return;

        SessionsInChapter++;
        LastCountedPlayerSession = playerSession;
    }

    /// <summary>
    /// After a call at most one of the two streaks is above zero, while the maxima keep the longest
    /// runs. Win, win, fail gives SuccessStreak 0, FailStreak 1 and MaxWinStreak 2.
    /// </summary>
    public void UpdateAttempt(bool success)
    {
        Attempts++;
        AttemptsInSession++;
        LastAttemptTimeUtc = Time.UtcNow;
        if (success)
        {
            SuccessCount++;
            SuccessStreak++;
            FailStreak = 0;
            MaxWinStreak = Math.Max(MaxWinStreak, SuccessStreak);
        }
        else
        {
            Fails++;
            FailStreak++;
            SuccessStreak = 0;
            MaxLoseStreak = Math.Max(MaxLoseStreak, FailStreak);
        }

        CommitAttemptBoosterUsage();
    }

    public void RegisterBoosterUsage() => BoosterUsedInCurrentAttempt = true;

    public void CommitAttemptBoosterUsage()
    {
        // Copied before it is cleared, or the mark would be lost. A second call with no booster in
        // between turns LastAttemptUsedBooster to false.
        LastAttemptUsedBooster = BoosterUsedInCurrentAttempt;
        BoosterUsedInCurrentAttempt = false;
    }

    public void UpdateDaysIn(DateTime localNow)
    {
        // Zero ticks would mean the year 1 and give a huge day count, and negative ticks would
        // make the DateTime constructor throw, so the chapter then starts today.
        if (ChapterStartLocalDateTicks < 1)
            ChapterStartLocalDateTicks = localNow.Date.Ticks;

        // Counts calendar days, not spans of 24 hours: a chapter begun at 23:50 is one day in at
        // 00:10. A clock set back before the start would give a negative number, which becomes 0.
        DaysIn = Math.Max(0, (localNow.Date - new DateTime(ChapterStartLocalDateTicks)).Days);
    }

    public void ResetAttemptsInSession() => AttemptsInSession = 0;

    /// <summary>The counters of one level, made at first use; null for no level.</summary>
    public DDALevelScoreCounters? GetOrCreateLevelScoreCounters(int checkpointId)
    {
        // Level 0 is valid; a negative id stands for no level.
        if (checkpointId < 0)
            return null;

        LevelScoreByCheckpoint ??= [];
        if (!LevelScoreByCheckpoint.TryGetValue(checkpointId, out var counters))
            LevelScoreByCheckpoint[checkpointId] = counters = new();

        return counters;
    }

    /// <summary>
    /// For a negative id the counters are null and the conditional assignment does nothing.
    /// </summary>
    public void RegisterLevelScoreFail(int checkpointId) => GetOrCreateLevelScoreCounters(checkpointId)?.Fails += 1;
    public void RegisterLevelScoreRentUsage(int checkpointId) => GetOrCreateLevelScoreCounters(checkpointId)?.RentUsedCount += 1;
    public void RegisterLevelScoreFreeMoveUsage(int checkpointId) => GetOrCreateLevelScoreCounters(checkpointId)?.FreeMoveUsedCount += 1;
    public void RegisterLevelScoreShuffleUsage(int checkpointId) => GetOrCreateLevelScoreCounters(checkpointId)?.ShuffleUsedCount += 1;
    public void RegisterLevelScorePlayOnUsage(int checkpointId) => GetOrCreateLevelScoreCounters(checkpointId)?.PlayOnUsedCount += 1;
    public void RegisterLevelScoreHammerUsage(int checkpointId) => GetOrCreateLevelScoreCounters(checkpointId)?.HammerUsedCount += 1;

    /// <summary>Notes that the level was made harder. True the first time only.</summary>
    public bool RegisterLevelMicroHardened(int checkpointId)
    {
        // The pattern fails for null counters as well as for a level already marked, so both give
        // false.
        if (GetOrCreateLevelScoreCounters(checkpointId) is not { WasMicroHardened: false } counters)
            return false;

        counters.WasMicroHardened = true;
        return true;
    }
}
