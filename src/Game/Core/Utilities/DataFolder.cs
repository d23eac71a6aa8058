using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The game's tables of numbers, one JSON file each. People tune them, so a slip must not stop the game: the log names the
/// file and the field, and the table that the program was built with serves instead.
/// </summary>
public sealed class DataFolder(string folder)
{
    public static readonly DataFolder Assets = new(AssetFiles.Find("data"));

    /// <summary>A table by its path without ending, e.g. <c>tables/table-1</c>.</summary>
    /// <param name="faultsOf">What is wrong with a table; each line begins with the field.</param>
    public T Read<T>(string name, Func<T, IEnumerable<string>> faultsOf) where T : class =>
        TryRead(name, faultsOf)
        ?? BuiltIn<T>(name)
        ?? throw new InvalidDataException($"There is no sound '{name}.json' in {folder}, and none was built in");

    /// <summary>All tables of one kind, in the order of their names. A broken one that was never built in is left out.</summary>
    public List<T> ReadAll<T>(string subfolder, Func<T, IEnumerable<string>> faultsOf) where T : class =>
        [.. NamesIn(subfolder).Select(name => TryRead(name, faultsOf) ?? BuiltIn<T>(name)).OfType<T>()];

    T? TryRead<T>(string name, Func<T, IEnumerable<string>> faultsOf) where T : class
    {
        try
        {
            var table = Json.ReadAuthored<T>(File.ReadAllText(Path.Combine(folder, name + ".json")));
            var faults = faultsOf(table).ToList();
            if (faults.Count == 0)
                return table;

            foreach (var fault in faults)
                Report(name, fault);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Report(name, error.Message);
        }

        return null;
    }

    static void Report(string name, string fault) => Log.Error($"Data file {name}.json is not used: {fault}");

    static T? BuiltIn<T>(string name) where T : class
    {
        using var stream = typeof(DataFolder).Assembly.GetManifestResourceStream(name);
        if (stream is null)
            return null;

        using var reader = new StreamReader(stream);
        return Json.ReadAuthored<T>(reader.ReadToEnd());
    }

    IEnumerable<string> NamesIn(string subfolder)
    {
        var path = Path.Combine(folder, subfolder);
        var files = Directory.Exists(path) ? Directory.EnumerateFiles(path, "*.json") : [];
        var builtIn = typeof(DataFolder).Assembly.GetManifestResourceNames().Where(name => name.StartsWith(subfolder + "/", StringComparison.Ordinal));
        return files.Select(file => $"{subfolder}/{Path.GetFileNameWithoutExtension(file)}").Union(builtIn).Order(StringComparer.Ordinal);
    }
}
