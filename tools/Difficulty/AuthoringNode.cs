using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;

namespace DifficultyTool;

/// <summary>A place in the authoring tool's document. An unusable value fails with the path of its field.</summary>
readonly record struct AuthoringNode(JToken? Token, string Path)
{
    public bool IsPresent => Token is { Type: not JTokenType.Null };

    public AuthoringNode this[string key] =>
        IsPresent && Token is not JObject ? throw Error("must be an object") : new(IsPresent ? Token![key] : null, Path.Length == 0 ? key : $"{Path}.{key}");

    public AuthoringNode Required(string key) => this[key] is { IsPresent: true } member ? member : throw this[key].Error("is missing");

    /// <summary>An absent array is empty, and null entries are skipped.</summary>
    public List<T> List<T>(string key, Func<AuthoringNode, T> read)
    {
        var array = this[key];
        if (array.IsPresent && array.Token is not JArray)
            throw array.Error("must be an array");
        return [.. (array.Token as JArray ?? []).Select((item, i) => new AuthoringNode(item, $"{array.Path}[{i}]")).Where(static item => item.IsPresent).Select(read)];
    }

    public int Int(string key, int fallback = 0) => this[key].As(fallback);

    public bool Flag(string key) => this[key].As(false);

    public T? Optional<T>(string key) where T : class => this[key].As<T?>(null);

    /// <summary>Member names are matched without regard to case.</summary>
    public T As<T>(T fallback)
    {
        try
        {
            return IsPresent ? Token!.ToObject<T>()! : fallback;
        }
        catch (Exception error) when (error is JsonException or FormatException or ArgumentException or OverflowException or InvalidCastException)
        {
            throw Error(error.Message);
        }
    }

    public InvalidDataException Error(string problem) => new($"{Path}: {problem}");
}
