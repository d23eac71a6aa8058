using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Checks served JSON before it is mapped, so that no record gets a null or a number that it can't hold.</summary>
public static class ServedJson
{
    /// <summary>The object in the text, without its null members: those keep the record's defaults.</summary>
    /// <param name="skipNullEntries">Drops null entries of lists. Otherwise they refuse the value, since positions may matter.</param>
    /// <exception cref="JsonException">The text is not one object, is too long or too deep, or holds a number out of range.</exception>
    public static JObject Parse(string key, string text, bool skipNullEntries = false)
    {
        var document = Json.ReadDocument(text);
        var values = document.Descendants().OfType<JValue>().ToList();
        if (values.Find(static value => value.Value is double number && !float.IsFinite((float)number)) is { } infinite)
            throw new JsonSerializationException($"'{infinite.Path}' is not a finite number.");

        var nulls = values.FindAll(static value => value.Type is JTokenType.Null or JTokenType.Undefined);
        if (nulls.Count == 0)
            return document;
        if (!skipNullEntries && nulls.Find(static value => value.Parent is JArray) is { } entry)
            throw new JsonSerializationException($"'{entry.Path}' is null.");

        Log.Warning($"The configured {key} has {nulls.Count} null value(s), first at '{nulls[0].Path}'; they count as absent");
        foreach (var container in nulls.Select(static value => value.Parent!).Distinct().ToList())
            RemoveNulls(container);
        return document;
    }

    public static void LogRejected(string key, string reason) => Log.Error($"The configured {key} is not used: {reason}");

    static void RemoveNulls(JContainer container)
    {
        if (container is JArray list)
            list.ReplaceAll(list.Where(static entry => entry.Type is not (JTokenType.Null or JTokenType.Undefined)).ToList());
        else
            container.Remove();
    }
}
