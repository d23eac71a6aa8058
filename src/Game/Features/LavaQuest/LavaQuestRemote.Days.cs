using LavaQuest;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

/// <summary>The quest of the current day. A day begins when the calendar starts the quest's cycle.</summary>
partial class LavaQuestRemote
{
    const int UsualStepCount = 7;
    const int UsualStartHour = 1;

    public static LavaQuestRemote Live => GlobalVariables.RemoteConfigRecord.LavaQuestRemote;

    /// <summary>The date on which the running cycle began; without one, the day changes at the entry's start time or at 01:00.</summary>
    public static DateTime CurrentWindowDay => Cycle.Current(LiveOpKey.LavaQuest)?.Start.Date ?? GetFallbackWindowDay(CloudEventClock.Now, Time.UtcNow);

    static LavaQuestTables Tables => LavaQuestSettingsRegistry.GetSettings().Tables;

    LavaQuestDayConfig? Today => GetConfigForDay(CurrentWindowDay.DayOfWeek);

    LavaQuestDayConfig? TodayInTables => Tables.DefaultDayConfigs.Find(static day => day.Day == (int)CurrentWindowDay.DayOfWeek);

    public static DateTime GetFallbackWindowDay(DateTime local, DateTime utc)
    {
        var config = LiveOpsCalendarBasicRegistry.GetConfigForDay(LiveOpKey.LavaQuest, local.DayOfWeek);
        var (hour, minute) = (UsualStartHour, 0);
        config?.ParseStartTime(out hour, out minute);
        return (config is { useUtcTime: true } ? utc : local).Add(-new TimeSpan(hour, minute, 0)).Date;
    }

    public static LavaQuestMode ParseMode(string? text) => text?.ToUpperInvariant() switch
    {
        "STAGED" => LavaQuestMode.Staged,
        "SEQUENTIAL" => LavaQuestMode.Sequential,
        _ => LavaQuestMode.Classic,
    };

    /// <summary>The remote entry, else the one of the tables.</summary>
    public LavaQuestDayConfig? GetConfigForDay(DayOfWeek weekday) =>
        DayConfigs.Find(day => day.Day == (int)weekday) ?? Tables.DefaultDayConfigs.Find(day => day.Day == (int)weekday);

    public int GetStepCount() => Today is { StepCount: > 0 } day ? day.StepCount : UsualStepCount;

    public int GetRewardVudo() => Today is { RewardVudo: > 0 } day ? day.RewardVudo : Tables.RewardVudoAmount;

    /// <summary>A staged day needs a reward for each stage, or it runs as a classic one.</summary>
    public LavaQuestMode GetMode()
    {
        var mode = ParseMode(Today?.Mode);
        var hasStages = GetStageStepCounts() is { Count: > 0 } steps && steps.Count == GetStageRewardCoins().Count;
        return mode == LavaQuestMode.Staged && !hasStages ? LavaQuestMode.Classic : mode;
    }

    public List<int> GetStageStepCounts() => Today is { StageStepCounts: { Count: > 0 } steps } ? steps : TodayInTables?.StageStepCounts ?? [];

    public List<int> GetStageRewardCoins() => Today is { StageRewardCoins: { Count: > 0 } coins } ? coins : TodayInTables?.StageRewardCoins ?? [];

    public int GetStageCount() => GetStageStepCounts().Count;

    public List<int> GetSequentialStepCounts() => SequentialStepCounts is { Count: > 0 } steps ? steps : Tables.SequentialStepCounts;

    public List<int> GetSequentialRewardCoins() => SequentialRewardCoins is { Count: > 0 } coins ? coins : Tables.SequentialRewardCoins;
}
