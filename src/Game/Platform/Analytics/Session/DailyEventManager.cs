namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts the sessions and days of the install, and reports the first session and the first session of each day.</summary>
public sealed class DailyEventManager : Component
{
    const string PreferencePrefix = "Daily_";
    const string SessionCountKey = "SessionCount";
    const string InstallDateKey = "InstallDate";
    const string InstallMomentKey = "InstallDateAsDateTime";
    const string InstallVersionKey = "InstallVersion";
    const string LastCheckKey = "LastDailyCheckDate";
    const string SeriesKey = "Series";
    const int HoursPerYear = 8760;
    const float CheckSeconds = 60;
    const int RamStepMegabytes = 1000;
    const int MinRamMegabytes = 2000;

    /// <summary>Static, so that a level restart, which reloads the scene, isn't counted as a session.</summary>
    static int sessionCount;

    public static DailyEventManager? Instance => The<DailyEventManager>();

    /// <summary>1 in the first session of the install.</summary>
    public int SessionCount => sessionCount;

    public int DaysSinceInstall => HasInstallDateAsDateTimeKeyExists() ? DaysSince(GetString(InstallMomentKey)) : 0;

    /// <summary>The number of daily events sent so far.</summary>
    public int Series => GetInt(SeriesKey);

    static DeviceFacts Device => Runtime.Current.Host.Device;

    static string Today => Dates.Write(Time.LocalNow, "yyyy-MM-dd");

    /// <summary>A new dictionary with the entries of all; a later key replaces an earlier one.</summary>
    public static Dictionary<string, T> MergeDictionaries<T>(IEnumerable<IReadOnlyDictionary<string, T>> dictionaries)
    {
        var merged = new Dictionary<string, T>();
        foreach (var (key, value) in dictionaries.SelectMany(static dictionary => dictionary))
            merged[key] = value;

        return merged;
    }

    /// <summary>Rounds megabytes down to whole thousands, but not below 2000.</summary>
    public static int ConvertedDeviceRam(int ram) => Math.Max(MinRamMegabytes, ram / RamStepMegabytes * RamStepMegabytes);

    public int GetInt(string key, int fallback = 0) => Preferences.GetInt(PreferencePrefix + key, fallback);

    public void SetInt(string key, int value) => Preferences.SetInt(PreferencePrefix + key, value);

    public string GetString(string key, string fallback = "") => Preferences.GetText(PreferencePrefix + key, fallback);

    public void SetString(string key, string value) => Preferences.SetText(PreferencePrefix + key, value);

    public bool HasInstallDateAsDateTimeKeyExists() => Preferences.Has(PreferencePrefix + InstallMomentKey);

    protected override void WhenCreated()
    {
        if (sessionCount > 0)
            return;

        sessionCount = GetInt(SessionCountKey) + 1;
        SetInt(SessionCountKey, sessionCount);
        if (sessionCount == 1)
            RecordInstall();
    }

    protected override void WhenStarted()
    {
        CheckDay();
        Tweens.Every(this, CheckSeconds, CheckDay).Unscaled();
    }

    /// <summary>A day may begin while the program is open.</summary>
    void CheckDay()
    {
        var days = Preferences.Has(PreferencePrefix + LastCheckKey) ? DaysSince(GetString(LastCheckKey)) : 1;
        if (days == 0)
            return;

        CustomLogger.Log($"[DailyEventManager] days={days}", CustomLogger.Color.Cyan);
        SetString(LastCheckKey, TimeConverter.NowEnUs);
        SendDailyEvent();
    }

    /// <summary>Whole calendar days in either direction. An unreadable date counts as a year ago.</summary>
    static int DaysSince(string storedDate) => Math.Abs((Time.LocalNow.Date - TimeConverter.Parse(storedDate, -HoursPerYear).Date).Days);

    void RecordInstall()
    {
        SetString(InstallDateKey, Today);
        SetString(InstallMomentKey, TimeConverter.NowEnUs);
        SetString(InstallVersionKey, Device.Version);
        EventManager.Instance?.SendCustomEvent("NewInstall", new()
        {
            ["Install_date"] = Today,
            ["Version"] = Device.Version,
            ["device_ram"] = ConvertedDeviceRam(Device.MemoryMegabytes),
        });
    }

    void SendDailyEvent()
    {
        SetInt(SeriesKey, Series + 1);
        EventManager.Instance?.SendCustomEvent("Daily", new()
        {
            ["Day"] = DaysSinceInstall,
            ["Daily_Series"] = Series,
            ["session_count"] = SessionCount,
            ["Event_Date"] = Today,
            ["Version"] = Device.Version,
            ["Install_version"] = GetString(InstallVersionKey, Device.Version),
            ["Device_RAM"] = ConvertedDeviceRam(Device.MemoryMegabytes),
            ["Device_GPU"] = Device.GraphicsMegabytes,
            ["Quality"] = $"{QualityController.Instance?.ActiveQuality}",
        });
    }
}
