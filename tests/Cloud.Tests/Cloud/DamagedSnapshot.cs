/*
 * Damages a snapshot in a way that its hashes don't reveal. Change works on a copy and rebuilds
 * the present sections in a fixed order, carrying each new hash into the sections that come later.
 * ChangeAnything is a random change that can be passed to it, and the same seed gives the same
 * damage.
 */
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>Changes sections and recomputes all hashes, so that only the checks of the sections themselves can notice.</summary>
static class DamagedSnapshot
{
    /// <summary>Each section can hold hashes of those before it.</summary>
    static readonly string[] order =
    [
        PurchaseDeliverySnapshot.OwnerId, CollectionSnapshot.OwnerId, RollingSnapshot.OwnerId, SeasonHeartSnapshot.SeasonOwnerId,
        SeasonHeartSnapshot.HeartsOwnerId, ChallengeSnapshot.OwnerId, DrillSnapshot.OwnerId, ProfileSnapshot.OwnerId, PortableSettings.OwnerId,
        .. EventSnapshotCatalog.Owners, CampaignSnapshot.OwnerId,
    ];

    /// <summary>
    /// Values of wrong kinds, at the limits of number types or empty, to replace whatever was
    /// there.
    /// </summary>
    static readonly JToken?[] values =
        [-1, 0, 1, 7, 255, int.MaxValue, int.MinValue, long.MaxValue, 0.5, -3.5, 1e30, "", "x", "0", "9:9", true, false, null, new JArray(), new JObject()];

    /// <summary>The owners that have a section, so that each comes after those that it refers to.</summary>
    public static IReadOnlyList<string> OwnersOf(ProgressSnapshot snapshot) =>
        Array.FindAll(order, owner => snapshot.Find(owner)!.State == SnapshotSectionState.Present);

    /// <summary>
    /// Applies the change to one owner's section and leaves the source as it is. The change sees
    /// the payload with the hashes of earlier sections already brought up to date.
    /// </summary>
    public static ProgressSnapshot Change(ProgressSnapshot source, string owner, Action<JObject> change)
    {
        var snapshot = BackupJournal.Copy(source);
        Dictionary<string, string> hashes = [];
        foreach (var id in OwnersOf(source))
        {
            var section = snapshot.Find(id)!;
            // Later sections can quote the hash of an earlier one as text, so each old hash is
            // replaced by the new one before this section gets its own.
            var json = hashes.Aggregate(section.PayloadJson!, static (text, hash) => text.Replace(hash.Key, hash.Value, StringComparison.Ordinal));
            if (id == owner)
            {
                var payload = JObject.Parse(json);
                change(payload);
                json = payload.ToString(Newtonsoft.Json.Formatting.None);
            }

            var changed = SnapshotSection.Present(id, snapshot.GenerationId!, json);
            hashes[section.PayloadSha256!] = changed.PayloadSha256!;
            snapshot.Put(changed);
        }

        return snapshot;
    }

    /// <summary>Changes, drops or repeats one random value, often one inside a text that holds a record.</summary>
    public static void ChangeAnything(JObject payload, Random random)
    {
        // Texts that look like JSON objects. An empty "{}" has length 2 and is left out, as it has
        // nothing to change.
        var records = payload.Descendants().OfType<JValue>().Where(static token => token.Value is string { Length: > 2 } text && text[0] == '{').ToList();
        if (records.Count > 0 && random.Next(2) == 0)
        {
            var text = records[random.Next(records.Count)];
            var record = JObject.Parse((string)text!);
            // Works on the parsed record, which can hold records itself, and writes it back as
            // text.
            ChangeAnything(record, random);
            text.Value = record.ToString(Newtonsoft.Json.Formatting.None);
            return;
        }

        // Properties are left out because a value can't take the place of one. There must be at
        // least one value, or the index below fails.
        var tokens = payload.Descendants().Where(static token => token is not JProperty).ToList();
        var token = tokens[random.Next(tokens.Count)];
        // A case that doesn't fit the parent or the value falls through to the default. Half or
        // more of the draws thus replace the value.
        switch (random.Next(8), token.Parent)
        {
            case (0, JProperty member): member.Remove(); break;
            case (0, JArray): token.Remove(); break;
            case (1, JArray): token.AddAfterSelf(token.DeepClone()); break;
            // The upper bound is exclusive, so 7 becomes 5 to 9 and can stay 7.
            case (2, _) when token is JValue { Value: long number }: token.Replace(number + random.Next(-2, 3)); break;
            // Cloned, so that the shared list never becomes part of a payload. The null entry
            // becomes a JSON null.
            default: token.Replace(values[random.Next(values.Length)]?.DeepClone() ?? JValue.CreateNull()); break;
        }
    }
}
