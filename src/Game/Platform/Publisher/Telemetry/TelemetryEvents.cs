/*
 * Gives the game a static entry point and forwards its calls to one shared service. Configure
 * chooses that service; without it, the first call creates a TelemetryEventService with default
 * settings, which has telemetry on and the log echo off.
 */
namespace Quenmarsh.Telemetry;

/// <summary>Sends events straight to the telemetry service, without the analytics hub's queue.</summary>
public static class TelemetryEvents
{
    static ITelemetryEventService? service;

    /// <summary>
    /// Events sent before Configure go out through this default, which Configure then replaces for
    /// later calls.
    /// </summary>
    public static ITelemetryEventService Service => service ??= new TelemetryEventService(new TelemetrySettings());

    /// <summary>
    /// A custom service wins, and the settings are then ignored.
    /// </summary>
    public static void Configure(TelemetrySettings? settings, ITelemetryEventService? customService = null) =>
        service = customService ?? new TelemetryEventService(settings);

    /// <summary>
    /// Only this overload has a default for its parameters, so a call with just a name resolves
    /// here without ambiguity.
    /// </summary>
    public static void Custom(string eventName, IReadOnlyDictionary<string, string>? parameters = null) => Service.TrackCustom(eventName, parameters);

    public static void Custom(string eventName, IReadOnlyDictionary<string, object>? parameters) => Service.TrackCustom(eventName, parameters);

    public static void Progression(ProgressionStatus status, string environment, string stage, float? number = null) =>
        Service.TrackProgression(status, environment, stage, number);

    public static void Ad(AdImpressionType adType, string? network, string? adUnitName, string? placement, double revenue) =>
        Service.TrackAd(adType, network, adUnitName, placement, revenue);

    public static void Iap(string? store, string? currency, double amount, string? itemId, string? category) =>
        Service.TrackBasicIap(store, currency, amount, itemId, category);

    public static void UserAttribute(string key, string? value) => Service.SetUserAttribute(key, value);

    public static void UserAttribute(string key, bool value) => Service.SetUserAttribute(key, value);
}
