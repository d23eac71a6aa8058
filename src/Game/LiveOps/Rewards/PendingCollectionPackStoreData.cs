/*
 * Holds the waiting packs that LiveOpsCollectionPackQueue keeps as JSON under one preference key,
 * and decides whether such a store is well formed. The queue runs Validate after parsing and again
 * before writing, so a malformed store is refused in both directions. Each entry pairs a pack name
 * with a delivery id by position, so both lists must change together.
 */
using System.Globalization;
using Quenmarsh.Collection;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The stored form of one feature's waiting card packs.</summary>
public sealed class PendingCollectionPackStoreData
{
    public const string KeySuffix = "_PendingCollectionPacks";

    public List<PendingCollectionPackEntry> entries = [];

    /// <exception cref="InvalidDataException">The store doesn't belong to the key or is malformed.</exception>
    public void Validate(string key)
    {
        if (entries is null)
            throw new InvalidDataException("Missing deferred race packs.");

        // Runs before the pack check, which relies on its result that no entry or list is null and
        // that both lists are equally long.
        if (!entries.TrueForAll(entry => entry?.HasValidIdentity(key) == true) || !AreUnique(entries.ConvertAll(static entry => entry.transactionId)))
            throw new InvalidDataException("Invalid deferred race pack identity.");

        if (!entries.TrueForAll(static entry => AreUnique(entry.packDeliveryIds) && entry.HasValidPacks))
            throw new InvalidDataException("Invalid deferred race pack receipt.");
    }

    static bool AreUnique(List<string> ids) => ids.Distinct().Count() == ids.Count;
}

/// <summary>The packs of one award. The two lists are parallel.</summary>
public sealed class PendingCollectionPackEntry
{
    /// <summary>The feature that owns the store.</summary>
    public string raceId = "";

    public string runId = "";
    public string transactionId = "";
    public List<string> itemNames = [];
    public List<string> packDeliveryIds = [];

    internal bool HasValidPacks => itemNames.TrueForAll(IsPackName) && packDeliveryIds.TrueForAll(IsDeliveryId);

    internal bool HasValidIdentity(string key) =>
        raceId + PendingCollectionPackStoreData.KeySuffix == key && !string.IsNullOrWhiteSpace(runId) && !string.IsNullOrWhiteSpace(transactionId)
        && itemNames is not null && itemNames.Count == packDeliveryIds?.Count;

    /// <summary>
    /// TryParse also accepts a member's number, so the name must equal the text that the parsed
    /// value prints.
    /// </summary>
    internal static bool IsPackName(string? name) =>
        Enum.TryParse<ItemName>(name, out var item) && item.ToString() == name && CollectionPackRewardHelper.IsPack(item);

    static bool HasIndexes(string? id, string prefix, int count) =>
        id?.StartsWith(prefix, StringComparison.Ordinal) == true
        && id[prefix.Length..].Split(':') is var parts && parts.Length == count && Array.TrueForAll(parts, IsIndex);

    /// <summary>
    /// Refuses signs, spaces, leading zeros and numbers beyond int, so that an index has one
    /// spelling: "7" passes, "07" and "+7" don't.
    /// </summary>
    static bool IsIndex(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var index) && index.ToString(CultureInfo.InvariantCulture) == text;

    /// <summary>
    /// For transaction T1 of owner spin, "T1:pack:0" and "race:spin:T1:0:2" pass, while
    /// "T1:pack:0:2" has an index too many.
    /// </summary>
    bool IsDeliveryId(string? id) => HasIndexes(id, $"{transactionId}:pack:", 1) || HasIndexes(id, $"race:{raceId}:{transactionId}:", 2);
}
