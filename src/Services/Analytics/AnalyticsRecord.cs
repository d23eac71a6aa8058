/*
 * Turns an analytics event into one line of JSON and back. ToJson converts the parameters to a
 * JObject, ToLine joins them with the time, service and event name, and TryParse rebuilds the
 * record when AnalyticsLog reads its files.
 */
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;

namespace Services;

/// <summary>One line of the <see cref="AnalyticsLog"/>.</summary>
public sealed record AnalyticsRecord(DateTime Time, string Service, string Event, JObject Parameters)
{
    static readonly JsonSerializer serializer = new() { ContractResolver = new AnalyticsContracts(), Converters = { new StringEnumConverter() } };

    /// <summary>A parameter as text, by its name or a path such as "mission_data.mission_id"; null if it is missing.</summary>
    public string? this[string path] => (Parameters[path] ?? Parameters.SelectToken(path)) switch
    {
        null => null,
        JValue plain => plain.ToString(CultureInfo.InvariantCulture),
        var nested => nested.ToString(Formatting.None),
    };

    /// <summary>A value as JSON, with enumeration values by name.</summary>
    public static string ToText(object value) => JToken.FromObject(value, serializer).ToString(Formatting.None);

    /// <summary>
    /// Null gives an empty object. A value that serializes to an array or a plain value makes
    /// FromObject throw.
    /// </summary>
    internal static JObject ToJson(object? parameters) => parameters is null ? [] : JObject.FromObject(parameters, serializer);

    internal static AnalyticsRecord? TryParse(string line)
    {
        try
        {
            // A line without a parameters object or a readable time gives null, while a missing
            // service or event becomes empty text.
            var json = Json.ReadDocument(line);
            return json["parameters"] is JObject parameters
                && DateTime.TryParse($"{json["time"]}", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time)
                ? new AnalyticsRecord(time, $"{json["service"]}", $"{json["event"]}", parameters)
                : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// Must stay unindented, because the log is read line by line; line breaks inside texts are
    /// escaped. Times keep only milliseconds, so a record read back can differ slightly.
    /// </summary>
    internal string ToLine() => new JObject
    {
        ["time"] = Dates.Write(Time, "yyyy-MM-dd'T'HH:mm:ss.fff'Z'"),
        ["service"] = Service,
        ["event"] = Event,
        ["parameters"] = Parameters,
    }.ToString(Formatting.None);
}
