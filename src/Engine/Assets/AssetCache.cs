/*
 * Looks up an asset by type and name and reads it from disk at most once while it stays usable.
 * FindAsync only starts a read on a worker and waits; it then ends in Find, which takes over the
 * pending result and is what fills the loaded table. Read touches neither dictionary, so it can
 * run on the worker. A null result isn't stored, so a later request looks at the disk again.
 */
using Newtonsoft.Json;

namespace Engine;

/// <summary>Caches the assets that are loaded or loading.</summary>
sealed class AssetCache
{
    readonly Dictionary<(Type, string), object> loaded = [];
    readonly Dictionary<(Type, string), Task> pending = [];

    public T? Find<T>(string name) where T : class
    {
        var key = (typeof(T), name);
        if (loaded.TryGetValue(key, out var known))
            return (T)known;

        // Removing the task hands its result to this call. GetResult blocks until the worker has
        // finished, and the cast holds because the key contains the type.
        var found = pending.Remove(key, out var reading) ? ((Task<T?>)reading).GetAwaiter().GetResult() : Read<T>(name);
        if (found is not null)
            loaded[key] = found;

        return found;
    }

    public async Task<T?> FindAsync<T>(string name) where T : class
    {
        var key = (typeof(T), name);
        if (!loaded.ContainsKey(key))
        {
            // A second caller awaits the read that is already running.
            if (!pending.TryGetValue(key, out var reading))
                pending[key] = reading = Runtime.Current.Host.Work(() => Read<T>(name));

            await reading;
        }

        return Find<T>(name);
    }

    static T? Read<T>(string name) where T : class
    {
        try
        {
            return FileOf<T>(name) is { } file ? (T)Read(typeof(T), file) : BuiltIn<T>(name, "the file is missing");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException or JsonException)
        {
            return BuiltIn<T>(name, error.Message);
        }
    }

    /// <summary>
    /// The InvalidDataException for a file that reads as null is caught by the caller, which then
    /// turns to the built-in copy.
    /// </summary>
    static object Read(Type type, string file) =>
        type == typeof(Art) ? new FileArt(file)
        : type == typeof(string) ? File.ReadAllText(file)
        : Json.Read(File.ReadAllText(file), type) ?? throw new InvalidDataException("it is empty");

    /// <summary>The copy of a data table in the game's assembly, for when its file is damaged. Null without one.</summary>
    static T? BuiltIn<T>(string name, string fault) where T : class
    {
        using var stream = typeof(T) == typeof(Art) || typeof(T) == typeof(string)
            ? null
            : Runtime.Current.Definition.Assemblies.Select(assembly => assembly.GetManifestResourceStream(name)).FirstOrDefault(static found => found is not null);
        // An asset with neither a file nor a copy isn't logged here, since Find may be asked for
        // something optional.
        if (stream is not null || FileOf<T>(name) is not null)
            Log.Error($"The {typeof(T).Name} '{name}' can't be used{(stream is null ? "" : "; its built-in copy is")}: {fault}");

        if (stream is null)
            return null;

        using var reader = new StreamReader(stream);
        return (T?)Json.Read(reader.ReadToEnd(), typeof(T));
    }

    /// <summary>Names may come from the configuration, so they must not escape the assets folder.</summary>
    static string? FileOf<T>(string name)
    {
        var (root, extensions) = LocationOf(typeof(T));
        // The order of extensions decides: heart.webp wins over heart.png. A rejected name gives
        // null, just like a missing file.
        return IsInside(name) ? extensions.Select(extension => Path.Combine(root, name + extension)).FirstOrDefault(File.Exists) : null;
    }

    static (string Root, string[] Extensions) LocationOf(Type type) =>
        type == typeof(Art) ? (AssetFiles.Find("art"), [".webp", ".png", ".jpg"])
        : type == typeof(string) ? (AssetFiles.Find("data"), [".txt", ".json"])
        : (AssetFiles.Find("data"), [".json"]);

    /// <summary>
    /// Compares whole segments, so "a..b" passes but "a/../b" doesn't.
    /// </summary>
    static bool IsInside(string name) => !Path.IsPathRooted(name) && !name.Split('/', '\\').Contains("..");
}
