/*
 * Reads typed values from the device's preferences and refuses a stored value of another kind
 * instead of converting it. Integer, Number and Text check the kind and then fetch; Read combines
 * them to fill one event value from its spec. A date in culture form needs a companion entry:
 * RecordDateCulture writes it, and Read throws unless it matches the date. Events works from key
 * names alone, which Inventory supplies, and derives ids by cutting off known prefixes and
 * suffixes.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Reads the preferences for a snapshot. A value of another kind than expected throws an <see cref="InvalidDataException"/>.</summary>
public static class BackupPreferences
{
    const string CulturePrefix = "CloudDateCulture_";

    /// <summary>The culture whose pattern all stored dates have.</summary>
    const string StoredCulture = "en-US";

    /// <summary>
    /// What follows one of these in a key is the slot's id. They are compared letter for letter, so
    /// a changed spelling would no longer find the stored slots.
    /// </summary>
    static readonly string[] slotPrefixes = ["Calendar_IS_PLAYED_", "Calendar_IS_COMPLETED_", "Calendar_ASSAIGN_LEVEL_"];
    static readonly string[] timerSuffixes = ["_Charges", "_RemainingTime", "_LastUpdate"];
    static readonly string[] usageSuffixes = ["_UsedCount", "_LastDate"];

    /// <summary>
    /// A key that isn't stored passes the check and gives the caller's fallback; only a stored
    /// value of another kind throws.
    /// </summary>
    public static int Integer(string key, int missing)
    {
        Require(key, PreferenceKind.Int, "Wrong preference type: ");
        return Preferences.GetInt(key, missing);
    }

    public static float Number(string key, float missing)
    {
        const string Error = "Invalid preference number: ";

        Require(key, PreferenceKind.Float, Error);
        var number = Preferences.GetFloat(key, missing);
        // A stored NaN or infinity is refused. Without the key, the caller's fallback is returned
        // unchecked, whatever it is.
        return !Preferences.Has(key) || float.IsFinite(number) ? number : throw new InvalidDataException(Error + key);
    }

    /// <summary>Null if there is no such key.</summary>
    public static string? Text(string key)
    {
        Require(key, PreferenceKind.Text, "Wrong preference type: ");
        return Preferences.GetText(key, fallback: null);
    }

    public static SnapshotSectionState State(string key) => Preferences.Has(key) ? SnapshotSectionState.Present : SnapshotSectionState.Missing;

    /// <summary>The value of an event's key.</summary>
    public static EventStorageValue Read(EventStorageSpec spec)
    {
        // The state is kept beside the value because a missing integer is read as 0, which a
        // stored 0 would be too.
        var value = new EventStorageValue { Key = spec.Key, State = State(spec.Key) };
        if (spec.Kind == EventValueKind.Integer)
            value.Integer = Integer(spec.Key, 0);
        else if (spec.Kind == EventValueKind.Number)
            value.Number = Number(spec.Key, 0);
        else
            value.Text = Text(spec.Key);

        // Only a date that exists needs a proof of its culture, so a missing key is no error here.
        if (spec.Kind == EventValueKind.CultureTime && value.Text is { } date)
            value.DateCulture = ReadCulture(spec.Key, date);

        return value;
    }

    /// <summary>Notes how a date is written. To be called whenever a <see cref="EventValueKind.CultureTime"/> is stored.</summary>
    public static void RecordDateCulture(string key, string value) =>
        Preferences.SetText(CulturePrefix + key, DateCultureProofOf(value));

    /// <summary>What <see cref="RecordDateCulture"/> stores.</summary>
    public static string DateCultureProofOf(string value) => Json.Write(new DateCultureProof { Value = value, Culture = StoredCulture });

    /// <summary>Every key on the device, sorted.</summary>
    public static string[] Inventory() => [.. Preferences.Keys.Keys.Order(StringComparer.Ordinal)];

    /// <summary>The names from which the event catalogue is built, as far as the device has such keys.</summary>
    /// <param name="keys">The device's keys.</param>
    public static EventCatalogKeys Events(IReadOnlyCollection<string> keys, string contentHash, int ancientStages, string[] ancientTutorialIds)
    {
        // These keys would upset the search by suffix. "DailyReset_LastDate", for example, would
        // yield the usage id "DailyReset", which has no "_UsedCount" key, and UsageIds would
        // throw.
        string[] others = [CulturePrefix, EventSnapshotCatalog.RvCapPrefix, "DailyReset_LastDate"];
        var limited = keys.Where(key => !Array.Exists(others, start => key.StartsWith(start, StringComparison.Ordinal))).ToHashSet();
        return new()
        {
            CalendarSlots = [.. slotPrefixes.SelectMany(prefix => EndsAfter(keys, prefix)).Distinct().Order(StringComparer.Ordinal)],
            MissionVersions = Enum.GetNames<MissionCenter.Controllers.MissionVariant>(),
            TimerIds = UsageIds(limited, timerSuffixes),
            DailyUsageIds = UsageIds(limited, usageSuffixes),
            HotDealPhases = ["Offer1", "Offer2", "Offer3"],
            WinGiftLevels = GiftLevels(keys, "WinStreakEndless_GIFT_CLAIMED_"),
            HatGiftLevels = GiftLevels(keys, "HatRushEndless_GIFT_CLAIMED_"),
            WinOfferKey = WinStreak.WinStreakEndlessAdapter.winStreakOfferKey,
            ContentHash = contentHash,
            AncientStageCount = ancientStages,
            AncientTutorialIds = ancientTutorialIds,
        };
    }

    /// <summary>
    /// Passes for a key that isn't stored, so callers can still apply their fallback.
    /// </summary>
    static void Require(string key, PreferenceKind kind, string error)
    {
        if (Preferences.Keys.TryGetValue(key, out var stored) && stored != kind)
            throw new InvalidDataException(error + key);
    }

    static string ReadCulture(string key, string date)
    {
        try
        {
            // The proof repeats the date it was written for. If the date was stored again without
            // RecordDateCulture, the two differ and the proof doesn't count. With predefinedOnly,
            // a made-up culture name throws instead of yielding a culture.
            if (Text(CulturePrefix + key) is { } text && Json.Read<DateCultureProof>(text) is { Culture: { } culture } proof && proof.Value == date)
                return CultureInfo.GetCultureInfo(culture, predefinedOnly: true).Name;
        }
        catch (Exception error) when (error is JsonException or CultureNotFoundException)
        {
            throw new InvalidDataException($"Unknown source date culture: {key}", error);
        }

        throw new InvalidDataException($"Unknown source date culture: {key}");
    }

    static IEnumerable<string> EndsAfter(IEnumerable<string> keys, string prefix) =>
        keys.Where(key => key.StartsWith(prefix, StringComparison.Ordinal)).Select(key => key[prefix.Length..]);

    /// <summary>
    /// A level must be written exactly as its number would be: "7" is taken, but "07" parses to 7,
    /// is written back as "7" and so throws. The order is numeric, with 10 after 9.
    /// </summary>
    static int[] GiftLevels(IEnumerable<string> keys, string prefix) => [.. EndsAfter(keys, prefix).Select(static level =>
        int.TryParse(level, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number.ToString(CultureInfo.InvariantCulture) == level
            ? number
            : throw new InvalidDataException("Invalid gift preference key.")).Order()];

    /// <summary>The ids that have a key with each suffix.</summary>
    static string[] UsageIds(HashSet<string> keys, string[] suffixes)
    {
        string[] ids = [.. suffixes
            .SelectMany(suffix => keys.Where(key => key.EndsWith(suffix, StringComparison.Ordinal)).Select(key => key[..^suffix.Length]))
            .Distinct()
            .Order(StringComparer.Ordinal)];
        // An id found through one suffix must have the others too. "Gem_UsedCount" without
        // "Gem_LastDate" makes the whole read fail, rather than dropping "Gem" from the catalogue.
        return Array.TrueForAll(ids, id => Array.TrueForAll(suffixes, suffix => keys.Contains(id + suffix)))
            ? ids
            : throw new InvalidDataException("Incomplete usage source.");
    }

    sealed class DateCultureProof
    {
        public string? Value;
        public string? Culture;
    }
}
