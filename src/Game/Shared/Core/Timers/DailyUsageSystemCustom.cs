/*
 * Keeps a use count and the date of its last change in the preferences and compares that date with
 * CloudEventClock. Config must be set before Initialize, which loads both values and unlocks
 * CanUse and TryUse. From then on, these methods first go through CheckNewDay, as do the two Get
 * methods, and a changed day starts a fresh count. UsedCountToday and RemainingCount return the
 * values as they stand, without that check.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>Limits something to a number of uses per day. Every use is refused until it is initialised.</summary>
public sealed class DailyUsageSystemCustom : Component
{
    DateTime lastDate;
    bool isInitialized;

    public DailyUsageConfig? Config { get; set; }

    public Action<DailyUsageSystemCustom>? OnUsageConsumed { get; set; }

    public Action<DailyUsageSystemCustom>? OnUsageRefilled { get; set; }

    public Action<DailyUsageSystemCustom>? OnMaxUsageReached { get; set; }

    public int UsedCountToday { get; private set; }

    /// <summary>
    /// With a limit of 3 and 2 uses this is 1. It stays at 0 if the limit is below the count or
    /// Config is null.
    /// </summary>
    public int RemainingCount => Math.Max(0, (Config?.MaxDailyUsage ?? 0) - UsedCountToday);

    string LastDateKey => Config?.UniqueKey + "_LastDate";

    string UsedCountKey => Config?.UniqueKey + "_UsedCount";

    public void Initialize()
    {
        if (Config is null)
        {
            Log.Error("[DailyUsageSystem] Config is null!");
            return;
        }

        var stored = Preferences.GetText(LastDateKey);
        lastDate = stored == "" ? CloudEventClock.Now : TimeConverter.Parse(stored, 0);
        UsedCountToday = stored == "" ? 0 : Preferences.GetInt(UsedCountKey);
        // A stored date from another day leads to ResetUsage here, so OnUsageRefilled may be
        // raised while TryUse still refuses.
        CheckNewDay();
        Save();
        isInitialized = true;
    }

    public bool CanUse()
    {
        if (!isInitialized)
        {
            Log.Warning("[DailyUsageSystem] Not initialized yet!");
            return false;
        }

        return GetRemainingCount() > 0;
    }

    public bool TryUse()
    {
        if (!CanUse())
            return false;

        UsedCountToday++;
        lastDate = CloudEventClock.Now;
        // Handlers see the new count, and a change they make to it, such as by ResetUsage, is
        // included in the Save below.
        OnUsageConsumed?.Invoke(this);
        if (RemainingCount == 0)
            OnMaxUsageReached?.Invoke(this);

        Save();
        return true;
    }

    public int GetUsedCount()
    {
        CheckNewDay();
        return UsedCountToday;
    }

    public int GetRemainingCount()
    {
        CheckNewDay();
        return RemainingCount;
    }

    public void ResetUsage()
    {
        UsedCountToday = 0;
        lastDate = CloudEventClock.Now;
        OnUsageRefilled?.Invoke(this);
        Save();
    }

    protected override void WhenPaused(bool paused)
    {
        if (!paused && isInitialized)
            CheckNewDay();
    }

    void CheckNewDay()
    {
        // ResetUsage moves lastDate to the present, so the next check on the same day doesn't
        // refill again.
        if (Config is { AutoResetOnNewDay: true } && !DailyUsageSystem.IsSameDay(lastDate, CloudEventClock.Now))
            ResetUsage();
    }

    void Save()
    {
        var date = TimeConverter.DateTimeToString(lastDate);
        Preferences.SetText(LastDateKey, date);
        BackupPreferences.RecordDateCulture(LastDateKey, date);
        Preferences.SetInt(UsedCountKey, UsedCountToday);
        Preferences.Flush();
    }
}

/// <param name="UniqueKey">The prefix of the preference keys.</param>
public sealed record DailyUsageConfig(string UniqueKey, int MaxDailyUsage, bool AutoResetOnNewDay = true);
