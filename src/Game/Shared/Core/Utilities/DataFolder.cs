using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Reads the game's data tables, one JSON file each. They are edited by hand, so a mistake must not stop the game: the log names the
/// file and field, and the embedded copy is used instead.
/// </summary>
public sealed class DataFolder(string folder)
{
    public static readonly DataFolder Assets = new(AssetFiles.Find("data"));

    /// <summary>Reads a table by its path without extension, e.g. <c>tables/table-1</c>.</summary>
    /// <param name="validate">Returns a table's validation errors, each starting with the field name.</param>
    public T Read<T>(string name, Func<T, IEnumerable<string>> validate) where T : class =>
        TryRead(name, validate)
        ?? BuiltIn<T>(name)
        ?? throw new InvalidDataException($"There is no valid '{name}.json' in {folder}, and none was built in");

    /// <summary>Like <see cref="Read"/>, for a table that needn't exist; null then, or if it is broken and has no embedded copy.</summary>
    public T? ReadOptional<T>(string name, Func<T, IEnumerable<string>> validate) where T : class =>
        NamesIn(name[..name.LastIndexOf('/')]).Contains(name) ? TryRead(name, validate) ?? BuiltIn<T>(name) : null;

    /// <summary>Reads all tables of a folder in name order. A broken table without an embedded copy is skipped.</summary>
    public List<T> ReadAll<T>(string subfolder, Func<T, IEnumerable<string>> validate) where T : class =>
        [.. NamesIn(subfolder).Select(name => TryRead(name, validate) ?? BuiltIn<T>(name)).OfType<T>()];

    public T? TryRead<T>(string name, Func<T, IEnumerable<string>> validate) where T : class
    {
        try
        {
            var table = Json.ReadAuthored<T>(File.ReadAllText(Path.Combine(folder, name + ".json")));
            var errors = validate(table).ToList();
            if (errors.Count == 0)
                return table;

            foreach (var problem in errors)
                Report(name, problem);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Report(name, error.Message);
        }

        return null;
    }

    /// <summary>The tables of a folder as the program was built with them, in name order, whatever the files hold now.</summary>
    public static List<T> AllBuiltIn<T>(string subfolder) where T : class =>
        [.. BuiltInNames(subfolder).Order(StringComparer.Ordinal).Select(BuiltIn<T>).OfType<T>()];

    /// <summary>Reads the embedded copy and drops it, so that the next read finds the code for its types loaded. Any thread may call it.</summary>
    public static void WarmUp<T>(string name) where T : class =>
        _ = BuiltIn<T>(name) ?? throw new InvalidDataException($"No '{name}.json' was built in");

    /// <summary>The embedded copy of a table; null if there is none.</summary>
    public static string? BuiltInText(string name)
    {
        using var stream = typeof(DataFolder).Assembly.GetManifestResourceStream(name);
        if (stream is null)
            return null;

        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    static void Report(string name, string problem) => Log.Error($"Data file {name}.json is not used: {problem}");

    static T? BuiltIn<T>(string name) where T : class => BuiltInText(name) is { } text ? Json.ReadAuthored<T>(text) : null;

    /// <summary>The tables of a folder in name order, those that exist only as an embedded copy included.</summary>
    public IEnumerable<string> NamesIn(string subfolder)
    {
        var path = Path.Combine(folder, subfolder);
        var files = Directory.Exists(path) ? Directory.EnumerateFiles(path, "*.json") : [];
        return files.Select(file => $"{subfolder}/{Path.GetFileNameWithoutExtension(file)}").Union(BuiltInNames(subfolder)).Order(StringComparer.Ordinal);
    }

    static IEnumerable<string> BuiltInNames(string subfolder) =>
        typeof(DataFolder).Assembly.GetManifestResourceNames().Where(name => name.StartsWith(subfolder + "/", StringComparison.Ordinal));
}
