using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;

[assembly: StartHook(typeof(CloudEventClock), nameof(CloudEventClock.LoadAtStart), StartMoment.BeforeFirstScene)]

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The local time of all live features. It is the device's. After a restore of events from another time zone it keeps the UTC offset of
/// the device that made the save, until it can follow this device without ending any of them.
/// </summary>
public static partial class CloudEventClock
{
    public const string PreferenceKey = "CloudRestore.EventClock.V1";

    const int MaxTextLength = 4096;
    const int MaxGenerationIdLength = 256;
    const int MaxOffsetMinutes = 840;

    static int? sourceOffsetMinutes;

    /// <summary>The restored snapshot that bound the clock; null while unbound.</summary>
    public static string? GenerationId { get; private set; }

    public static bool IsBound => sourceOffsetMinutes is not null;

    public static DateTime Now => sourceOffsetMinutes is { } offset
        ? DateTime.SpecifyKind(Time.UtcNow.AddMinutes(offset), DateTimeKind.Unspecified)
        : Time.LocalNow;

    public static DateTime Today => Now.Date;

    public static string NowEnUs => Dates.Write(Now);

    /// <summary>The present instant with the offset that a snapshot records.</summary>
    public static DateTimeOffset CaptureClock => CaptureAt(TimeZoneInfo.ConvertTime(new DateTimeOffset(Time.UtcNow.Ticks, TimeSpan.Zero), Time.Zone));

    public static DateTime ToUtc(DateTime civilTime) =>
        civilTime.Kind == DateTimeKind.Utc ? civilTime
        : sourceOffsetMinutes is { } offset ? new(Math.Clamp(civilTime.Ticks - offset * TimeSpan.TicksPerMinute, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc)
        : Time.ToUtc(civilTime);

    /// <summary>The time with this clock's offset from UTC.</summary>
    public static DateTimeOffset WithOffset(DateTime civilTime) =>
        new(DateTime.SpecifyKind(civilTime, DateTimeKind.Unspecified), civilTime - ToUtc(civilTime));

    /// <summary>Reads the stored binding, and makes the leaderboards follow this clock.</summary>
    public static void LoadAtStart()
    {
        LeaderboardClock.NowProvider = static () => Now;
        if (!Reload())
            Log.Warning("Invalid restored clock; using the device clock without changing saved progress.");
    }

    /// <summary>Reads the stored binding. Returns false if it is invalid; the clock is then unbound.</summary>
    public static bool Reload()
    {
        try
        {
            var text = Preferences.GetText(PreferenceKey, fallback: null);
            if (text is null && Preferences.Has(PreferenceKey))
                throw new InvalidDataException("Invalid restored event clock preference type.");

            Bind(text);
            return true;
        }
        catch (InvalidDataException)
        {
            Bind(null);
            return false;
        }
    }

    /// <summary>Binds the clock from a stored text, or unbinds it for null.</summary>
    /// <exception cref="InvalidDataException">The text is invalid; the clock is unchanged.</exception>
    public static void Bind(string? json)
    {
        (sourceOffsetMinutes, GenerationId) = json is null ? default : ReadBinding(json);
    }

    internal static DateTimeOffset CaptureAt(DateTimeOffset deviceTime) =>
        sourceOffsetMinutes is { } offset ? deviceTime.ToOffset(TimeSpan.FromMinutes(offset)) : deviceTime;

    /// <summary>The instant with the offset of a binding that isn't in use.</summary>
    /// <exception cref="InvalidDataException">The text is invalid.</exception>
    internal static DateTimeOffset At(DateTimeOffset deviceTime, string binding) =>
        deviceTime.ToOffset(TimeSpan.FromMinutes(ReadBinding(binding).OffsetMinutes!.Value));

    static (int? OffsetMinutes, string? GenerationId) ReadBinding(string json)
    {
        var binding = Parse(json);
        if (binding.Count != 3 || binding["GenerationId"] is not JValue { Value: string id } || IntegerOf(binding["Version"]) != 1
            || IntegerOf(binding["SourceUtcOffsetMinutes"]) is not { } offset)
            throw new InvalidDataException("Invalid restored event clock contract.");

        if (string.IsNullOrWhiteSpace(id) || id.Length > MaxGenerationIdLength || offset is < -MaxOffsetMinutes or > MaxOffsetMinutes)
            throw new InvalidDataException("Invalid restored event clock binding.");

        return ((int)offset, id);
    }

    static JObject Parse(string json)
    {
        if (json.Length is 0 or > MaxTextLength)
            throw new InvalidDataException("Invalid restored event clock size.");

        try
        {
            return Json.ReadDocument(json);
        }
        catch (JsonException error)
        {
            throw new InvalidDataException("Malformed restored event clock.", error);
        }
    }

    static long? IntegerOf(JToken? token) => token switch
    {
        JValue { Value: long number } => number,
        { Type: JTokenType.Integer } => throw new InvalidDataException("Invalid restored event clock number."),
        _ => null,
    };
}
