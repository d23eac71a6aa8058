/*
 * Turns the wrapper's calls into calls on ITelemetry.Current. A tracking call returns early if the
 * settings switch telemetry off; otherwise it cleans or maps its arguments, sends them and then
 * echoes them to the log if the debug mode asks for it. The settings are read on each call, so a
 * change to them takes effect with the next event.
 */
using System.Globalization;

namespace Quenmarsh.Telemetry;

/// <summary>Cleans keys, converts values to text and hands each call to the telemetry service at once.</summary>
public sealed class TelemetryEventService(TelemetrySettings? settings) : ITelemetryEventService
{
    /// <summary>
    /// Without settings telemetry is on, while Echo stays silent.
    /// </summary>
    public bool IsEnabled => settings?.enableTelemetry ?? true;

    /// <summary>
    /// Null becomes an empty key. "Level 1.2:a" becomes "Level_1_2_a", so different keys can end up
    /// equal.
    /// </summary>
    public static string SanitizeKey(string? key) => (key ?? "").Replace(' ', '_').Replace('.', '_').Replace(':', '_');

    /// <summary>
    /// Drops null values and formats the rest independently of the device's language: 1.5 becomes
    /// "1.5" and true becomes "True". The other overload then checks IsEnabled and cleans the keys.
    /// </summary>
    public void TrackCustom(string eventName, IReadOnlyDictionary<string, object>? parameters) => TrackCustom(
        eventName,
        parameters?.Where(static pair => pair.Value is not null)
            .ToDictionary(static pair => pair.Key, static pair => Convert.ToString(pair.Value, CultureInfo.InvariantCulture) ?? ""));

    public void TrackCustom(string eventName, IReadOnlyDictionary<string, string>? parameters)
    {
        if (!IsEnabled)
            return;

        var name = SanitizeKey(eventName);
        var cleaned = new Dictionary<string, string>();
        // Assigning by index lets the last one win when two keys clean to the same name, as "a b"
        // and "a.b" do; Add would throw.
        foreach (var (key, value) in parameters?.Where(static pair => pair.Key != "") ?? [])
            cleaned[SanitizeKey(key)] = value ?? "";

        if (cleaned.Count > 0)
            ITelemetry.Current.Custom(name, cleaned);
        else
            ITelemetry.Current.Custom(name);
        Echo(TelemetryDebugLogMode.CustomEvents, "Custom", name, [.. cleaned.Select(static pair => (pair.Key, (string?)pair.Value))]);
    }

    public void TrackProgression(ProgressionStatus status, string environment, string stage, float? number)
    {
        if (!IsEnabled)
            return;

        (environment, stage) = (SanitizeKey(environment), SanitizeKey(stage));
        // The last arm takes Failed and any value without a name in the enum.
        var sent = status switch
        {
            ProgressionStatus.Started => TelemetryProgression.Started,
            ProgressionStatus.Completed => TelemetryProgression.Completed,
            _ => TelemetryProgression.Failed,
        };
        ITelemetry.Current.Progression(sent, environment, stage, number);
        Echo(TelemetryDebugLogMode.Progression, "Progression", $"{environment}:{stage}:{status}");
    }

    public void TrackAd(AdImpressionType adType, string? network, string? adUnitName, string? placement, double revenue)
    {
        if (!IsEnabled)
            return;

        // The last arm also turns Other into an interstitial.
        var kind = adType switch
        {
            AdImpressionType.Rewarded => TelemetryAdKind.Rewarded,
            AdImpressionType.Banner => TelemetryAdKind.Banner,
            _ => TelemetryAdKind.Interstitial,
        };
        // An empty placement is sent as null, while the echo shows it as given.
        ITelemetry.Current.Ad(kind, network, adUnitName, string.IsNullOrEmpty(placement) ? null : placement, revenue);
        Echo(TelemetryDebugLogMode.Ads, "Ad", adType.ToString(),
            ("network", network), ("unit", adUnitName), ("placement", placement), ("revenue", Format(revenue)));
    }

    public void TrackBasicIap(string? store, string? currency, double amount, string? itemId, string? category)
    {
        if (!IsEnabled)
            return;

        ITelemetry.Current.Purchase(store, currency, amount, itemId, category);
        Echo(TelemetryDebugLogMode.Purchases, "Purchase", itemId,
            ("store", store), ("currency", currency), ("amount", Format(amount)), ("itemId", itemId), ("category", category));
    }

    /// <summary>
    /// A null value is sent as empty text.
    /// </summary>
    public void SetUserAttribute(string key, string? value) => SendAttribute(SanitizeKey(key), value ?? "");

    public void SetUserAttribute(string key, bool value) => SendAttribute(SanitizeKey(key), value);

    /// <summary>
    /// Rounds to at most two decimals: 0.019 gives "0.02" and 3 gives "3". Only the echo uses it;
    /// the service gets the full number.
    /// </summary>
    static string Format(double number) => number.ToString("0.##", CultureInfo.InvariantCulture);

    /// <summary>
    /// Takes an object so that a bool reaches the service as a bool and not as text.
    /// </summary>
    void SendAttribute(string key, object value)
    {
        if (!IsEnabled)
            return;

        ITelemetry.Current.SetUserAttribute(key, value);
        Echo(TelemetryDebugLogMode.UserAttributes, "UserAttribute", key, (key, value.ToString()));
    }

    void Echo(TelemetryDebugLogMode category, string tag, string? eventText, params (string Key, string? Value)[] parameters)
    {
        // All is a bit of its own, not the sum of the others, so it is added to the category
        // before the test. A mode of 8 (Ads) logs an ad, as 8 & (8 | 1) is 8, but no progression,
        // as 8 & (4 | 1) is 0.
        if (settings is not null && (settings.debugLogMode & (category | TelemetryDebugLogMode.All)) != 0)
            Log.Info($"[Telemetry][{tag}] {eventText} {string.Join("; ", parameters.Select(static pair => $"{pair.Key}={pair.Value}"))}");
    }
}
