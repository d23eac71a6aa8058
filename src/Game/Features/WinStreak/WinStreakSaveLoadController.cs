/*
 * Keeps the state of the climb and of its cycle in the preferences, for the manager and the time
 * controller. Single values go through one pair of accessors for numbers and one for times, keyed
 * by a name from the enum. Claimed gifts bypass these, as they need one key per step. Values are
 * stored as given, without a check, so limits and the order of writes are up to the callers.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The win streak's state in the preferences.</summary>
public sealed class SaveLoadController : Component
{
    /// <summary>
    /// The time controller picks out a cycle's keys by this prefix. A new key under it is taken and
    /// put back with the cycle, unless it is added to the player keys there.
    /// </summary>
    public const string prefixWinStrike = "WinStreakEndless_";

    /// <summary>
    /// Step 10 is stored under WinStreakEndless_GIFT_CLAIMED_10.
    /// </summary>
    const string GiftKeyPrefix = prefixWinStrike + nameof(DataTypes.GIFT_CLAIMED) + "_";

    static readonly StoredValues<DataTypes> values = new(prefixWinStrike);

    /// <summary>The names of the keys, after the prefix.</summary>
    public enum DataTypes : byte
    {
        /// <summary>
        /// Renaming a member changes its key, so the value stored under the old name is no longer
        /// found.
        /// </summary>
        WIN_COUNT, GIFT_CLAIMED, WIN_STREAK_DURATION, WIN_STREAK_LEVEL, LAST_SHOWN_LEVEL, FIRST_ENTER, WIN_STREAK_NEXT_START_DATE,
        LAST_CHECKPOINT, ATTEMPT_NUM, CHECKPOINT_FAIL_COUNT, TOTAL_FAIL_COUNT, MISSION_ID, LAST_COMPLETED_CYCLE_START_DATE,
        IS_FINISHED_WAITING,
    }

    public static SaveLoadController? Instance => The<SaveLoadController>();

    public int GetDataInt(DataTypes type) => values.GetInt(type);

    public void SaveDataInt(DataTypes type, int value) => values.SetInt(type, value);

    public DateTime GetTimeData(DataTypes type) => values.GetTime(type);

    public void SetTimeData(DataTypes type, DateTime value) => values.SetTime(type, value);

    public int GetWinCount() => GetDataInt(DataTypes.WIN_COUNT);
    public void SetWinCount(int value) => SaveDataInt(DataTypes.WIN_COUNT, value);
    /// <summary>
    /// Has no upper limit; the manager checks for a full ladder before it counts a win.
    /// </summary>
    public void IncreaseWinCount() => SetWinCount(GetWinCount() + 1);

    public int GetLastCheckpoint() => GetDataInt(DataTypes.LAST_CHECKPOINT);
    /// <summary>
    /// With 7 wins and a 5 stored here, a fail sets the count back to 5.
    /// </summary>
    public void SetLastCheckpoint(int stepIndex) => SaveDataInt(DataTypes.LAST_CHECKPOINT, stepIndex);

    public bool IsGiftClaimed(int levelIndex) => Preferences.GetInt(GiftKeyPrefix + levelIndex) == 1;
    public void SetGiftClaimed(int levelIndex, int value) => Preferences.SetInt(GiftKeyPrefix + levelIndex, value);

    /// <summary>Covers the steps of every ladder, as the ladder can change during a cycle.</summary>
    public void ClearClaimedGifts()
    {
        // The matches are copied to a list first, so that the loop doesn't write to the
        // preferences while it still enumerates their keys.
        foreach (var key in Preferences.Keys.Keys.Where(static key => key.StartsWith(GiftKeyPrefix, StringComparison.Ordinal)).ToList())
            Preferences.SetInt(key, 0);
    }

    /// <summary>The number of finished ladders, which picks the streak type.</summary>
    public int GetLevelIndex() => GetDataInt(DataTypes.WIN_STREAK_LEVEL);
    /// <summary>
    /// Needn't wrap around, as the manager takes it modulo the number of ladders. It is also part
    /// of the manager's RunId, so raising it makes late claims of the closed climb count for
    /// nothing.
    /// </summary>
    public void SaveLevelIndex(int value) => SaveDataInt(DataTypes.WIN_STREAK_LEVEL, value);

    /// <summary>The win count that the ladder screen last showed.</summary>
    public int GetLastShownLevel() => GetDataInt(DataTypes.LAST_SHOWN_LEVEL);
    public void SetLastShownLevel(int value) => SaveDataInt(DataTypes.LAST_SHOWN_LEVEL, value);

    /// <summary>1 once the offer or the ladder has shown in this cycle.</summary>
    public int GetFirstEnter() => GetDataInt(DataTypes.FIRST_ENTER);
    public void SaveFirstEnter(int value) => SaveDataInt(DataTypes.FIRST_ENTER, value);

    /// <summary>The end of the running cycle.</summary>
    public DateTime GetWinStreakDurationTime() => GetTimeData(DataTypes.WIN_STREAK_DURATION);
    /// <summary>
    /// Also part of the RunId: a claim made before this changes no longer matches the climb.
    /// </summary>
    public void SetWinStreakDurationTime(DateTime value) => SetTimeData(DataTypes.WIN_STREAK_DURATION, value);

    /// <summary>Wins count only from this time on.</summary>
    public DateTime GetWinStreakNextStartTime() => GetTimeData(DataTypes.WIN_STREAK_NEXT_START_DATE);
    public void SetWinStreakNextStartTime(DateTime value) => SetTimeData(DataTypes.WIN_STREAK_NEXT_START_DATE, value);

    public DateTime GetLastCompletedCycleStartDate() => GetTimeData(DataTypes.LAST_COMPLETED_CYCLE_START_DATE);
    public void SetLastCompletedCycleStartDate(DateTime value) => SetTimeData(DataTypes.LAST_COMPLETED_CYCLE_START_DATE, value);

    public bool IsWinStreakFinishedWaiting() => GetDataInt(DataTypes.IS_FINISHED_WAITING) == 1;
    public void SetWinStreakFinishedWaiting(bool value) => SaveDataInt(DataTypes.IS_FINISHED_WAITING, value ? 1 : 0);

    public int GetCheckpointFailCount() => GetDataInt(DataTypes.CHECKPOINT_FAIL_COUNT);
    public int GetTotalFailCount() => GetDataInt(DataTypes.TOTAL_FAIL_COUNT);
}
