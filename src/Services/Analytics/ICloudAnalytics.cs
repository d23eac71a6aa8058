namespace Services;

/// <summary>The cloud analytics service, which receives milestone events and user properties.</summary>
public interface ICloudAnalytics
{
    const string ServiceName = "cloud";

    static ICloudAnalytics Current => Service.Of<ICloudAnalytics, LocalCloudAnalytics>();

    /// <summary>Nothing is recorded while this is off.</summary>
    bool IsCollectionEnabled { get; set; }

    void LogEvent(string eventName, IReadOnlyDictionary<string, object>? parameters = null);

    void SetUserProperty(string name, string? value);
}

/// <summary>Writes cloud analytics events to the <see cref="AnalyticsLog"/>.</summary>
sealed class LocalCloudAnalytics : ICloudAnalytics
{
    public bool IsCollectionEnabled { get; set; } = true;

    public void LogEvent(string eventName, IReadOnlyDictionary<string, object>? parameters = null) => Write(eventName, parameters);

    public void SetUserProperty(string name, string? value) => Write("user_property", new { name, value });

    void Write(string eventName, object? parameters)
    {
        if (IsCollectionEnabled)
            AnalyticsLog.Current.Write(ICloudAnalytics.ServiceName, eventName, parameters);
    }
}
