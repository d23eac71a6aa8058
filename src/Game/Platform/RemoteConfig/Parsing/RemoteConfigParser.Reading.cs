using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reading one key, in its own error scope.</summary>
partial class RemoteConfigParser
{
    /// <summary>The keys whose field an earlier pass may have changed.</summary>
    readonly HashSet<string> servedBefore = [];

    static string Normalize(string key, string text, bool skipNullEntries = false) =>
        ServedJson.Parse(key, text, skipNullEntries).ToString(Formatting.None);

    bool IsServed(string key) => service.GetValue(key).Source == ConfigValueSource.Remote;

    string TextOf(string key) => service.GetValue(key).Text;

    /// <summary>Resets the key's field to its default, then applies the served text if there is one. True if that was taken.</summary>
    /// <param name="apply">Changes the record only if it succeeds.</param>
    bool Read(string key, Action<string> apply, Action<Exception>? logFailure = null)
    {
        if (servedBefore.Remove(key))
            RemoteConfigKeys.Set(Record, key, BuiltInSetups.Clone(RemoteConfigKeys.Get(builtIn, key)!));
        if (!IsServed(key))
            return false;

        servedBefore.Add(key);
        return Guard(key, () => apply(TextOf(key)), logFailure);
    }

    static bool Guard(string key, Action step, Action<Exception>? logFailure = null)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception error)
        {
            ServedJson.LogRejected(key, error.Message);
            logFailure?.Invoke(error);
            return false;
        }
    }

    void ReadValues(params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            ReadValue(key);
    }

    /// <summary>Reads a key in the form of its field: a switch, an integer, a text, or an object that replaces the whole setup.</summary>
    bool ReadValue(string key, Action<Exception>? logFailure = null) => Read(key, text => RemoteConfigKeys.Set(Record, key, Convert(key, text)), logFailure);

    bool ReadSetup<T>(string key, bool skipNullEntries, Action<Exception>? logFailure = null) =>
        Read(key, text => RemoteConfigKeys.Set(Record, key, Json.Read<T>(ServedJson.Parse(key, text, skipNullEntries))), logFailure);

    /// <summary>The value as served or built in, before any variant or rule changes it, and the name of its source.</summary>
    (int Value, string Source) ReadWithSource(string key) =>
        ReadValue(key)
            ? ((int)RemoteConfigKeys.Get(Record, key)!, $"{ConfigValueSource.Remote}Value")
            : ((int)RemoteConfigKeys.Get(builtIn, key)!, $"{ConfigValueSource.Default}Value");

    static object? Convert(string key, string text) => Type.GetTypeCode(RemoteConfigKeys.TypeOf(key)) switch
    {
        TypeCode.String => text,
        TypeCode.Boolean => ConfigValue.ParseBool(text),
        TypeCode.Single => (float)ConfigValue.ParseLong(text),
        TypeCode.Int32 => RequireInRange(key, unchecked((int)ConfigValue.ParseLong(text))),
        _ => Json.Read(Normalize(key, text), RemoteConfigKeys.TypeOf(key)),
    };

    static int RequireInRange(string key, int value)
    {
        var (min, max) = RemoteConfigKeys.RangeOf(key);
        return value >= min && value <= max ? value : throw new FormatException($"{value} is not between {min} and {max}.");
    }
}
