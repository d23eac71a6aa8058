/*
 * Plays the remote-configuration server with local files. A fetch collects the texts into a new
 * dictionary and writes them to a cache file; ActivateAsync then makes them the ones that GetValue
 * serves. Until the first activation of a run, the values remembered from an earlier fetch are
 * served. Custom signals must be set before a fetch to affect it, and Behavior lets FetchAsync
 * imitate a slow or broken connection.
 */
using System.Text;
using Newtonsoft.Json;

namespace Services;

/// <summary>
/// Serves the files of <c>assets/config/live</c>, one per key, and remembers the last fetch in the data folder.
/// Files in a subfolder named after a custom signal, such as <c>country=DE</c>, override the others for matching players.
/// </summary>
public sealed class LocalRemoteConfigService : IRemoteConfigService
{
    public const string CacheFileName = "remote-config.json";

    static readonly TimeSpan slowDelay = TimeSpan.FromSeconds(6);

    IReadOnlyDictionary<string, Func<string>> defaults = new Dictionary<string, Func<string>>();
    Dictionary<string, string> signals = [];
    /// <summary>
    /// The latest fetch of this run, null before the first. It isn't served until activated.
    /// </summary>
    Dictionary<string, string>? fetched;
    TimeSpan timeout = TimeSpan.FromMinutes(1);
    TimeSpan minimumInterval;

    public string Folder { get; set; } = AssetFiles.Find("config/live");

    /// <summary>File contents by key that are served in place of the folder's.</summary>
    public IReadOnlyDictionary<string, string>? Overrides { get; set; }

    public LocalConfigBehavior Behavior { get; set; }

    public bool RemembersFetch { get; init; } = true;

    public FetchInfo Info { get; private set; }

    public IEnumerable<string> ServedKeys => Activated.Keys;

    /// <summary>
    /// Loaded from the cache file on first use, then replaced by each activation that follows a
    /// fetch.
    /// </summary>
    Dictionary<string, string> Activated { get => field ??= ReadCache(); set; }

    static string CachePath => Path.Combine(Runtime.Current.Host.DataFolder, CacheFileName);

    public Task SetConfigSettingsAsync(TimeSpan fetchTimeout, TimeSpan minimumFetchInterval)
    {
        (timeout, minimumInterval) = (fetchTimeout, minimumFetchInterval);
        return Task.CompletedTask;
    }

    public Task SetDefaultsAsync(IReadOnlyDictionary<string, Func<string>> defaults)
    {
        this.defaults = defaults;
        return Task.CompletedTask;
    }

    public async Task FetchAsync(TimeSpan cacheExpiration)
    {
        var age = Time.UtcNow - Info.FetchTime;
        // The longer of the two intervals decides: with an expiration of zero and a minimum of 12
        // hours, a success 3 hours old is still reused. After a failure the age doesn't matter and
        // the next call tries again.
        if (Info.LastFetchStatus == FetchStatus.Success && (age < cacheExpiration || age < minimumInterval))
            return;

        Info = Info with { LastFetchStatus = FetchStatus.Pending };
        try
        {
            await SimulateConnection().WaitAsync(timeout, Time.Provider);
            FetchNow();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or TimeoutException)
        {
            Log.Warning($"The configuration could not be fetched: {error.Message}");
            // FetchTime keeps the time of the last success, because only the status is replaced.
            Info = Info with { LastFetchStatus = FetchStatus.Failure };
        }
    }

    /// <summary>Reads the files at once, whatever <see cref="Behavior"/> says.</summary>
    public void FetchNow()
    {
        // A new dictionary each time, so the activated values don't change under their readers
        // before ActivateAsync.
        var values = new Dictionary<string, string>();
        var targeted = Directory.GetDirectories(Folder)
            .Where(folder => signals.Any(signal => Path.GetFileName(folder) == $"{signal.Key}={signal.Value}"));
        // Later files overwrite earlier ones with the same key. The general folder comes first,
        // then the matching subfolders in ordinal order: if both country=DE and level=2 match and
        // hold the same key, level=2 wins.
        foreach (var file in targeted.Order(StringComparer.Ordinal).Prepend(Folder).SelectMany(static folder => Directory.GetFiles(folder, "*.json")))
        {
            var key = Path.GetFileNameWithoutExtension(file);
            // An oversized file is skipped, so a key that an earlier folder has already supplied
            // keeps that text.
            if (new FileInfo(file).Length > Json.MaxLength)
                Log.Error($"The configured {key} is not used: it is longer than {Json.MaxLength} bytes");
            else
                values[key] = Unquote(File.ReadAllText(file));
        }

        // Applied last, so an override beats both the general and the targeted files.
        foreach (var (key, text) in Overrides ?? new Dictionary<string, string>())
            values[key] = Unquote(text);

        // Must come before the assignment to fetched: WriteCache compares against the previous
        // values, and would otherwise compare the new ones with themselves and write nothing.
        WriteCache(values);
        fetched = values;
        Info = new(FetchStatus.Success, Time.UtcNow);
    }

    public Task ActivateAsync()
    {
        // Without a fetch in this run the remembered values stay active.
        Activated = fetched ?? Activated;
        return Task.CompletedTask;
    }

    /// <summary>
    /// An activated text wins over a default, and an unknown key gives an empty text marked Static.
    /// The default's function is passed on without being called, so its text is produced only when
    /// Text is read.
    /// </summary>
    public ConfigValue GetValue(string key) =>
        Activated.TryGetValue(key, out var text) ? new(ConfigValueSource.Remote, () => text)
        : defaults.TryGetValue(key, out var readDefault) ? new(ConfigValueSource.Default, readDefault)
        : new(ConfigValueSource.Static, static () => "");

    public void SetCustomSignals(string json) => signals = Json.Read<Dictionary<string, string>>(json) ?? [];

    /// <summary>A file that holds a JSON string serves the text inside it.</summary>
    static string Unquote(string content)
    {
        var text = content.Trim();
        try
        {
            // A file holding "abc" in quotes serves abc, while an object or number is served as
            // trimmed text. Text that starts with a quote but isn't valid JSON is served
            // unchanged.
            return text.StartsWith('"') ? Json.Read<string>(text) ?? text : text;
        }
        catch (JsonException)
        {
            return text;
        }
    }

    Task SimulateConnection() => Behavior switch
    {
        LocalConfigBehavior.Slow => Task.Delay(slowDelay, Time.Provider),
        LocalConfigBehavior.Failing => Task.Delay(Timeout.InfiniteTimeSpan, Time.Provider),
        LocalConfigBehavior.Offline => Task.FromException(new IOException("The service is offline.")),
        _ => Task.CompletedTask,
    };

    Dictionary<string, string> ReadCache()
    {
        try
        {
            var cached = RemembersFetch && File.Exists(CachePath) ? Json.Read<Dictionary<string, string>>(File.ReadAllText(CachePath)) : null;
            // JSON can hold null despite the declared type, so such entries are dropped and fall
            // through to the defaults. A missing or unreadable file gives an empty set.
            return cached?.Where(static pair => pair.Value is not null).ToDictionary() ?? [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"The remembered configuration can't be read: {error.Message}");
            return [];
        }
    }

    void WriteCache(Dictionary<string, string> values)
    {
        // On the first fetch this also loads the old cache file into Activated before it is
        // overwritten, so the new values aren't served ahead of activation.
        var known = fetched ?? Activated;
        // Unchanged values cause no write. The count is needed because Except only finds new or
        // changed pairs: going from a and b to a alone leaves no difference, but 1 is not 2.
        if (!RemembersFetch || !Runtime.Current.Host.KeepsData || (values.Count == known.Count && !values.Except(known).Any()))
            return;

        // Resolved here so that the delegate doesn't need the current runtime.
        var path = CachePath;
        Runtime.Current.Host.Work(() => TryWrite(path, values));
    }

    static bool TryWrite(string path, Dictionary<string, string> values)
    {
        try
        {
            Files.WriteAtomically(path, Encoding.UTF8.GetBytes(Json.Write(values)));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A failed write costs only the memory across restarts; the fetch itself still counts
            // as a success.
            Log.Warning($"The fetched configuration can't be remembered: {error.Message}");
            return false;
        }
    }
}

public enum LocalConfigBehavior
{
    Normal,

    /// <summary>Answers after six seconds.</summary>
    Slow,

    /// <summary>Never answers, so the fetch times out.</summary>
    Failing,

    /// <summary>Fails at once.</summary>
    Offline,
}
