/*
 * Defines the calls that report game events, which LocalTelemetry implements by writing each one
 * to the AnalyticsLog.
 */
namespace Services;

/// <summary>The telemetry service, the default destination of the game's events.</summary>
public interface ITelemetry
{
    const string ServiceName = "telemetry";

    static ITelemetry Current => Service.Of<ITelemetry, LocalTelemetry>();

    bool IsInitialized { get; }

    /// <summary>
    /// LocalTelemetry only sets IsInitialized here, and records events whether or not this was
    /// called.
    /// </summary>
    void Initialize();

    /// <param name="value">Free text, or parameters written as "key=value;key=value;".</param>
    void Custom(string eventName, string? value = null);

    void Custom(string eventName, IReadOnlyDictionary<string, string> parameters);

    void Progression(TelemetryProgression status, string environment, string stage, float? number = null);

    void Ad(TelemetryAdKind kind, string? network, string? adUnit, string? placement, double revenue);

    void Purchase(string? store, string? currency, double amount, string? itemId, string? category);

    void SetUserAttribute(string key, object value);
}

/// <summary>
/// The local log stores these by name, for example "Started" and not 0, so renaming a member
/// changes what is written.
/// </summary>
public enum TelemetryProgression { Started, Completed, Failed }

public enum TelemetryAdKind { Interstitial, Rewarded, Banner }
