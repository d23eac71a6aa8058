namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>Detects a new day, at start-up and while running, and raises <see cref="EventTypes.NewDay"/>.</summary>
public sealed class DailyUsageSystem : Component
{
    const string LastDateKey = "DailyReset_LastDate";
    const float StartDelay = 0.5f;
    const float CheckInterval = 60;

    /// <summary>Resets rather wait this long than come twice for one day, after the clock was set back.</summary>
    static readonly TimeSpan longestWait = TimeSpan.FromDays(1);

    DateTime lastDate;
    float timeSinceLastCheck;
    bool isInitialized;

    public static DailyUsageSystem? Instance => The<DailyUsageSystem>();

    public static TimeSpan GetTimeUntilEndOfDay()
    {
        var now = CloudEventClock.Now;
        return now.Date.AddDays(1).AddTicks(-1) - now;
    }

    public static bool IsSameDay(DateTime d1, DateTime d2) => d1.Date == d2.Date;

    protected override void WhenStarted() => Tweens.Later(this, StartDelay, Initialize);

    protected override void EachFrame()
    {
        if (!isInitialized)
            return;

        timeSinceLastCheck += Time.Delta;
        if (timeSinceLastCheck < CheckInterval)
            return;

        timeSinceLastCheck = 0;
        CheckNewDayAndReset(isTriggeredInAppOpen: false);
    }

    protected override void WhenFocused(bool focused)
    {
        if (focused && isInitialized)
            CheckNewDayAndReset(isTriggeredInAppOpen: false);
    }

    void Initialize()
    {
        var stored = Preferences.GetText(LastDateKey);
        lastDate = stored == "" ? CloudEventClock.Now : TimeConverter.Parse(stored, -8760);
        if (stored == "")
            EventTypes.NewDayFirstOpenedRecord.Raise();

        SaveLastDate();
        CheckNewDayAndReset(isTriggeredInAppOpen: true);
        isInitialized = true;
    }

    /// <summary>
    /// After the clock is set back a little, no new day starts until it passes the last stored date. A date that a wrong clock has stored
    /// would stop all resets until then.
    /// </summary>
    void CheckNewDayAndReset(bool isTriggeredInAppOpen)
    {
        var now = CloudEventClock.Now;
        if (now < lastDate)
        {
            CustomLogger.Log("The clock was set back", CustomLogger.Color.Red);
            EventTypes.TimeReversed.Raise();
            if (StoredTime.IsImpossible(lastDate, now, longestWait))
            {
                lastDate = now;
                SaveLastDate();
            }

            return;
        }

        if (IsSameDay(now, lastDate))
            return;

        Log.Info("New day detected");
        lastDate = now;
        SaveLastDate();
        EventTypes.NewDay.Raise(new NewDayEParams(isTriggeredInAppOpen));
    }

    void SaveLastDate()
    {
        Preferences.SetText(LastDateKey, TimeConverter.DateTimeToString(lastDate));
        Preferences.Flush();
    }
}

/// <param name="IsTriggeredInAppOpen">True if the new day was detected at start-up.</param>
public sealed record NewDayEParams(bool IsTriggeredInAppOpen);
