/*
 * Reads JSON tables from the data folder on first request and then hands out the same instance for
 * that type and name. NamesIn lists a folder's tables in the form that Find accepts, so
 * shop/prices.json becomes "shop/prices".
 */
using Newtonsoft.Json;

namespace Engine;

/// <summary>The tables that this run has read.</summary>
sealed class AssetTables
{
    const string Ending = ".json";

    readonly Dictionary<(Type, string), object> tables = [];

    static string Root => AssetFiles.Find("data");

    public static IEnumerable<string> NamesIn(string folder) =>
        Directory.GetFiles(Path.Combine(Root, folder), "*" + Ending)
            .Select(path => $"{folder}/{Path.GetFileNameWithoutExtension(path)}")
            .Order(StringComparer.Ordinal);

    public T? Find<T>(string name) where T : class
    {
        if (tables.TryGetValue((typeof(T), name), out var known))
            return (T)known;

        var path = Path.Combine(Root, name + Ending);
        // A file that reads as null counts as missing. Neither case is stored, so the next call
        // checks the disk again.
        if (!File.Exists(path) || Read<T>(path) is not { } table)
            return null;

        tables[(typeof(T), name)] = table;
        return table;
    }

    static T? Read<T>(string path) where T : class
    {
        try
        {
            return Json.Read<T>(File.ReadAllText(path));
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"The table {path} can't be read: {error.Message}", error);
        }
    }
}
