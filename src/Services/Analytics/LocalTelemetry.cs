using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Services;

/// <summary>Writes telemetry events to the <see cref="AnalyticsLog"/>.</summary>
sealed partial class LocalTelemetry : ITelemetry
{
    public bool IsInitialized { get; private set; }

    public void Initialize() => IsInitialized = true;

    public void Custom(string eventName, string? value = null) =>
        AnalyticsLog.Current.Write(ITelemetry.ServiceName, eventName, () => value is null ? [] : SplitParameters(value));

    public void Custom(string eventName, IReadOnlyDictionary<string, string> parameters) => Write(eventName, parameters);

    public void Progression(TelemetryProgression status, string environment, string stage, float? number = null) =>
        Write("progression", new { status, environment, stage, number });

    public void Ad(TelemetryAdKind kind, string? network, string? adUnit, string? placement, double revenue) =>
        Write("ad", new { kind, network, adUnit, placement, revenue });

    public void Purchase(string? store, string? currency, double amount, string? itemId, string? category) =>
        Write("purchase", new { store, currency, amount, itemId, category });

    public void SetUserAttribute(string key, object value) => Write("user_attribute", new { key, value });

    static void Write(string eventName, object? parameters) => AnalyticsLog.Current.Write(ITelemetry.ServiceName, eventName, parameters);

    /// <summary>Makes "key=value;" text readable as JSON. Any other text is kept whole under "value".</summary>
    static JObject SplitParameters(string text)
    {
        var parameters = new JObject();
        var end = 0;
        for (var match = Parameter().Match(text); match.Success; match = match.NextMatch())
        {
            parameters[match.Groups[1].Value] = match.Groups[2].Value;
            end = match.Index + match.Length;
        }

        return end == text.Length ? parameters : new JObject { ["value"] = text };
    }

    /// <summary>A value may hold semicolons, so it ends only before the next key or at the end of the text.</summary>
    [GeneratedRegex(@"\G(\w+)=(.*?);(?=\w+=|\z)", RegexOptions.Singleline)]
    private static partial Regex Parameter();
}
