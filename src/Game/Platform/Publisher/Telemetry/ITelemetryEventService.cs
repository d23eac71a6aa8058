/*
 * Declares the calls a telemetry back end has to take, so that TelemetryEvents.Configure can swap
 * in another implementation.
 */
namespace Quenmarsh.Telemetry;

/// <summary>What <see cref="TelemetryEvents"/> forwards to.</summary>
public interface ITelemetryEventService
{
    void TrackCustom(string eventName, IReadOnlyDictionary<string, string>? parameters);

    /// <summary>
    /// TelemetryEventService turns these values into text and goes on to the overload above.
    /// </summary>
    void TrackCustom(string eventName, IReadOnlyDictionary<string, object>? parameters);

    void TrackProgression(ProgressionStatus status, string environment, string stage, float? number);

    void TrackAd(AdImpressionType adType, string? network, string? adUnitName, string? placement, double revenue);

    void TrackBasicIap(string? store, string? currency, double amount, string? itemId, string? category);

    void SetUserAttribute(string key, string? value);

    void SetUserAttribute(string key, bool value);
}

public enum ProgressionStatus { Started, Completed, Failed }

/// <summary>
/// TelemetryEventService sends Other as an interstitial.
/// </summary>
public enum AdImpressionType { Interstitial, Rewarded, Banner, Other }
