using System.Globalization;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Every preference that live events keep in one release, with its owner and its kind.</summary>
public sealed partial class EventSnapshotCatalog
{
    /// <summary>How the used count of each limited ad begins.</summary>
    public const string RvCapPrefix = "RVCap_";

    const int MaxEntries = 8192;
    const int MaxListLength = 4096;
    const int MaxKeyLength = 256;
    const int HashLength = 64;

    static readonly string[] owners =
    [
        "daily-rewards", "calendar", "missions", "races", "win-streak", "hat-rush", "merge-combo", "lava-quest", "ancient-adventure",
        "reward-popup", "offers", "usage-limits", "leaderboard",
    ];

    /// <summary>The limited ads of the first version. Keys of new ones follow at the end of <see cref="AddAll"/>.</summary>
    static readonly string[] rvCapIds =
        ["Spin", "Shuffle", "Revive", "LevelCompleteReward", "Hammer", "FreeMove", "TotalBooster", "VudoOffer", "Reverse", "Rent", "Undo", "Heart"];

    static readonly string[] raceIds = ["big_race", "island_race", "space_race"];

    readonly Dictionary<string, EventStorageSpec> specs = [];

    /// <summary>The version of the catalogue that has brought a key, as an index into <see cref="Hashes"/>.</summary>
    readonly Dictionary<string, int> versions = [];

    readonly List<string> hashes = [];

    /// <param name="build">The release's version.</param>
    /// <exception cref="InvalidDataException">The names are incomplete, repeat, or would make invalid keys.</exception>
    public EventSnapshotCatalog(string? build, EventCatalogKeys? keys)
    {
        if (keys is null || string.IsNullOrWhiteSpace(build))
            throw new InvalidDataException("An explicit source build/catalog is required.");

        if (!IsHash(keys.ContentHash) || keys.AncientStageCount is < 1 or > MaxListLength)
            throw new InvalidDataException("An explicit content layout hash and Ancient stage catalog are required.");

        (Build, SourceKeys) = (build, EventSnapshotJson.Copy(keys));
        AncientTutorialIds = Required(SourceKeys.AncientTutorialIds);
        AddAll(SourceKeys);
        if (specs.Count > MaxEntries)
            throw new InvalidDataException("Event catalog exceeds its supported size.");

        Keys = [.. specs.Keys.Order(StringComparer.Ordinal)];
    }

    /// <summary>The events, in the order of their sections.</summary>
    public static IReadOnlyList<string> Owners => owners;

    /// <summary>By key.</summary>
    public IReadOnlyDictionary<string, EventStorageSpec> Specs => specs;

    /// <summary>Sorted.</summary>
    public IReadOnlyList<string> Keys { get; }

    public string Build { get; }

    /// <summary>One for each version of the catalogue, the oldest first. Archives name the version that has written them.</summary>
    public IReadOnlyList<string> Hashes => hashes;

    public string Hash => hashes[^1];

    public EventCatalogKeys SourceKeys { get; }

    public int AncientStageCount => SourceKeys.AncientStageCount;

    public IReadOnlyList<string> AncientTutorialIds { get; }

    public bool SupportsHash(string? hash) => hash is not null && hashes.Contains(hash);

    /// <summary>True if the version with this hash, one that is supported, lacks the key.</summary>
    public bool CameAfter(string key, string hash) => versions.TryGetValue(key, out var version) && version > hashes.IndexOf(hash);

    internal static bool IsHash(string? text) => text is { Length: HashLength } && text.All(char.IsAsciiHexDigitLower);

    static string[] Required(string[]? names) =>
        names is { Length: <= MaxListLength } && names.Distinct().Count() == names.Length && Array.TrueForAll(names, IsName)
            ? names
            : throw new InvalidDataException("Invalid or incomplete dynamic event catalog.");

    static string[] Required(int[]? levels) =>
        levels is { Length: <= MaxListLength } && levels.Distinct().Count() == levels.Length && Array.TrueForAll(levels, static level => level >= 0)
            ? Array.ConvertAll(levels, static level => level.ToString(CultureInfo.InvariantCulture))
            : throw new InvalidDataException("Invalid dynamic gift catalog.");

    static bool IsName(string? name) =>
        !string.IsNullOrEmpty(name) && name.All(static letter => char.IsLetterOrDigit(letter) || letter is '-' or '_');

    /// <summary>A slot is a day, a month, a year and a number, with underscores between.</summary>
    static void RequireSlot(string slot)
    {
        var parts = Array.ConvertAll(slot.Split('_'), static part =>
            int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1);
        if (parts.Length != 4 || parts.Contains(-1))
            throw new InvalidDataException("Invalid Calendar slot.");

        try
        {
            _ = new DateOnly(parts[2], parts[1], parts[0]);
        }
        catch (ArgumentOutOfRangeException error)
        {
            throw new InvalidDataException("Invalid Calendar date.", error);
        }
    }

    /// <param name="names">The ends of the keys, with white space between.</param>
    void Add(string owner, string prefix, EventValueKind kind, string names) =>
        Add(owner, prefix, kind, names.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));

    void Add(string owner, string prefix, EventValueKind kind, IEnumerable<string> names)
    {
        foreach (var name in names)
            Add(new EventStorageSpec(owner, prefix + name, "", kind));
    }

    void AddJson(string owner, string key, string schema) => Add(new EventStorageSpec(owner, key, schema, EventValueKind.Json));

    void Add(EventStorageSpec spec)
    {
        if (spec.Key.Length > MaxKeyLength || spec.Key.Any(char.IsControl) || !specs.TryAdd(spec.Key, spec))
            throw new InvalidDataException("Duplicate or invalid event key.");

        versions[spec.Key] = hashes.Count;
    }

    /// <summary>Call it once all keys of a version are added.</summary>
    void EndVersion() => hashes.Add(HashOf(specs.Keys.Order(StringComparer.Ordinal)));

    string HashOf(IEnumerable<string> keys)
    {
        var lines = keys.Select(key => specs[key]).Select(static spec => $"{spec.Owner}:{spec.Key}:{spec.Kind}:{spec.Schema}");
        var tutorials = string.Join(',', AncientTutorialIds.Order(StringComparer.Ordinal));
        return BackupJournal.Hash(string.Create(
            CultureInfo.InvariantCulture, $"{Build}\n{SourceKeys.ContentHash}\n{AncientStageCount}\n{tutorials}\n{string.Join('\n', lines)}"));
    }
}
