/*
 * Produces damaged variants of a progress snapshot whose hashes agree with their content again.
 * Change edits one section and carries its new hash into the later sections that quote it, while
 * ChangeCatalog edits the catalogue and renews the hash of its events. Both hand the parsed JSON
 * to a callback, for which ChangeAnything offers one random edit. They work on a shallow copy, so
 * a source can be damaged repeatedly.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests;

/// <summary>Changes sections and recomputes all hashes, so that only the checks of the sections themselves can notice.</summary>
public static class DamagedSnapshot
{
    /// <summary>Each section can hold hashes of those before it.</summary>
    static readonly string[] order =
    [
        PurchaseDeliverySnapshot.OwnerId, CollectionSnapshot.OwnerId, RollingSnapshot.OwnerId, SeasonHeartSnapshot.SeasonOwnerId,
        SeasonHeartSnapshot.HeartsOwnerId, ChallengeSnapshot.OwnerId, DrillSnapshot.OwnerId, ProfileSnapshot.OwnerId, PortableSettings.OwnerId,
        .. EventSnapshotCatalog.Owners, CampaignSnapshot.OwnerId,
    ];

    /// <summary>
    /// Replacements for Break, which clones them because the array and the object are mutable and
    /// shared; the null entry becomes a JSON null there.
    /// </summary>
    static readonly JToken?[] values =
        [-1, 0, 1, 7, 255, int.MaxValue, int.MinValue, long.MaxValue, 0.5, -3.5, 1e30, "", "x", "0", "9:9", true, false, null, new JArray(), new JObject()];

    /// <summary>The owners that have a section, so that each comes after those that it refers to.</summary>
    public static IReadOnlyList<string> OwnersOf(ProgressSnapshot snapshot) =>
        Array.FindAll(order, owner => snapshot.Find(owner)!.State == SnapshotSectionState.Present);

    /// <summary>
    /// The owner must be one that OwnersOf lists for this source; otherwise the loop skips all
    /// sections and the copy comes back unchanged.
    /// </summary>
    public static ProgressSnapshot Change(ProgressSnapshot source, string owner, Action<JObject> change)
    {
        var snapshot = ShallowCopy(source);
        Dictionary<string, string> hashes = [];
        foreach (var id in OwnersOf(source).SkipWhile(id => id != owner))
        {
            var section = snapshot.Find(id)!;
            // Hashes travel down the chain: if B quotes the hash of A, its text changes here, so B
            // gets a new hash too, which is then replaced in a later C that quotes B.
            var json = hashes.Aggregate(section.PayloadJson!, static (text, hash) => text.Replace(hash.Key, hash.Value, StringComparison.Ordinal));
            if (id == owner)
            {
                var payload = Json.ReadDocument(json);
                change(payload);
                json = payload.ToString(Formatting.None);
            }

            var changed = SnapshotSection.Present(id, snapshot.GenerationId!, json);
            // A section that quotes no changed hash keeps its own, and adds nothing to replace in
            // the sections after it.
            if (changed.PayloadSha256 != section.PayloadSha256)
                hashes[section.PayloadSha256!] = changed.PayloadSha256!;

            snapshot.Put(changed);
        }

        return snapshot;
    }

    /// <summary>Changes the catalogue that the snapshot carries.</summary>
    public static ProgressSnapshot ChangeCatalog(ProgressSnapshot source, Action<JObject> change)
    {
        var snapshot = ShallowCopy(source);
        var catalog = Json.ReadDocument(source.SourceCatalogJson!);
        change(catalog);
        try
        {
            // The hash is computed from the typed catalogue, so the edited JSON must still be
            // readable as one. Without events there is no place for a hash, and the text is kept
            // as edited.
            if (Json.Read<BackupCatalog>(catalog) is { Events: not null } read)
                catalog[nameof(BackupCatalog.Events)]![nameof(EventCatalogKeys.ContentHash)] = read.ContentHash();
        }
        catch (JsonException)
        {
            // It is no catalogue any more, so it has no hash either.
        }

        snapshot.SourceCatalogJson = catalog.ToString(Formatting.None);
        return snapshot;
    }

    /// <summary>Changes, drops, repeats or swaps random values, also within texts that hold JSON themselves.</summary>
    /// <returns>What was changed.</returns>
    public static string ChangeAnything(JObject payload, Random random)
    {
        var token = Pick(payload, random);
        // Taken before the edit, because a replaced or removed token loses its parent and with it
        // its path.
        var (path, before) = (token.Path, Shorten(token));
        if (token is JValue { Value: string { Length: > 2 } text } && text[0] is '{' or '[' && random.Next(10) > 0 && TryParse(text) is { } inner)
        {
            // The holder gives the inner document a parent, so that even its root can be replaced
            // or removed. A removed root leaves an empty text.
            var holder = new JObject { ["Text"] = inner };
            var change = ChangeAnything(holder, random);
            token.Replace(holder["Text"]?.ToString(Formatting.None) ?? "");
            return $"{path} > {change}";
        }

        // A value of another type is soon refused, so most changes keep it.
        if (random.Next(10) == 0 || !ChangeWithinType(token, payload, random))
            Break(token, random);

        // Looks up the same path again, so a removed member reads "nothing", while a removed list
        // item shows the one that moved into its place.
        return $"{path}: {before} -> {Shorten(payload.SelectToken(path))}";
    }

    /// <summary>
    /// Returns false without an edit for what has no case here, such as null, an empty list or an
    /// object with fewer than two members; the caller then uses Break.
    /// </summary>
    static bool ChangeWithinType(JToken token, JObject payload, Random random)
    {
        switch (token)
        {
            case JValue { Value: bool flag }:
                token.Replace(!flag);
                return true;
            case JValue { Value: long number }:
                long[] numbers = [0, 1, -1, number + 1, number - 1, number * 2, number * 1000, -number, random.Next(300), int.MaxValue, int.MinValue, int.MaxValue - 1];
                token.Replace(numbers[random.Next(numbers.Length)]);
                return true;
            case JValue { Value: double number }:
                double[] reals = [0, -1, 0.5, number * 2, number / 2, -number, 1e-30, 1e9, 1e30, float.MaxValue, float.MinValue, random.Next(300)];
                token.Replace(reals[random.Next(reals.Length)]);
                return true;
            case JValue { Value: string text }:
                var others = payload.Descendants().OfType<JValue>().Select(static value => value.Value).OfType<string>().Where(other => other != text).ToList();
                // Four times in five another text of the same payload is used, which is plausible
                // but in the wrong place. Otherwise "abc" becomes "" or "abc1".
                token.Replace(others.Count > 0 && random.Next(5) > 0 ? others[random.Next(others.Count)] : random.Next(2) == 0 ? "" : text + "1");
                return true;
            case JArray { Count: > 0 } list:
                ChangeList(list, random);
                return true;
            case JObject { Count: > 1 } record:
                // Both picks can hit the same member, which changes nothing.
                var (left, right) = (record.Properties().ElementAt(random.Next(record.Count)), record.Properties().ElementAt(random.Next(record.Count)));
                (left.Value, right.Value) = (right.Value.DeepClone(), left.Value.DeepClone());
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// The list must not be empty, as an item is picked before the kind of change is chosen.
    /// </summary>
    static void ChangeList(JArray list, Random random)
    {
        var index = random.Next(list.Count);
        switch (random.Next(4))
        {
            case 0: list.RemoveAt(index); break;
            case 1: list.Insert(random.Next(list.Count + 1), list[index].DeepClone()); break;
            case 2: list.Clear(); break;
            default:
                var moved = list[index];
                list.RemoveAt(index);
                // Count is already one lower here: of three items two remain, and Next(3) gives
                // the places 0 to 2, including the end.
                list.Insert(random.Next(list.Count + 1), moved);
                break;
        }
    }

    static void Break(JToken token, Random random)
    {
        switch (random.Next(4), token.Parent)
        {
            // The value of a member can't be removed by itself, so the whole member goes.
            case (0, JProperty member): member.Remove(); break;
            case (0, JArray): token.Remove(); break;
            case (1, JProperty { Parent: JObject record }): record["Unknown"] = 1; break;
            // Also takes case 1 for list items, so an item is replaced three times in four, and a
            // member's value twice in four.
            default: token.Replace(values[random.Next(values.Length)]?.DeepClone() ?? JValue.CreateNull()); break;
        }
    }

    /// <summary>Half of the time any value, else a way down from the top, as long lists would hide the other members.</summary>
    static JToken Pick(JObject payload, Random random)
    {
        // What stands directly in a section says mostly where it comes from.
        var roots = payload.Properties().Select(static member => member.Value).Where(static value => value is JContainer { HasValues: true }).ToList();
        // Lets plain values at the top be picked too: once in twenty times, or when no filled
        // container exists. The payload needs at least one member.
        if (roots.Count == 0 || random.Next(20) == 0)
            roots = [.. payload.Properties().Select(static member => member.Value)];

        var token = roots[random.Next(roots.Count)];
        if (random.Next(2) == 0 && token is JContainer { HasValues: true } any)
        {
            // Properties are left out because they are only names around values, and the callers
            // replace values.
            var inside = any.Descendants().Where(static value => value is not JProperty).ToList();
            return inside[random.Next(inside.Count)];
        }

        // Goes one level deeper seven times in eight, so whole objects and lists can be picked as
        // well as the values at the bottom.
        while (token is JContainer { HasValues: true } container && random.Next(8) > 0)
            token = container.ElementAt(random.Next(container.Count)) is var next && next is JProperty member ? member.Value : next;

        return token;
    }

    /// <summary>
    /// Null means that the text only begins like JSON; it is then changed as an ordinary text.
    /// </summary>
    static JToken? TryParse(string text)
    {
        try
        {
            return JToken.Parse(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static string Shorten(JToken? token)
    {
        const int MaxLength = 60;
        // A missing token reads "nothing", to tell it from a JSON null, which reads "null".
        var text = token?.ToString(Formatting.None) ?? "nothing";
        return text.Length <= MaxLength ? text : text[..MaxLength] + "…";
    }

    /// <summary>
    /// The list of sections is new but the sections in it are shared with the source, so a change
    /// must put in a new section instead of editing one.
    /// </summary>
    static ProgressSnapshot ShallowCopy(ProgressSnapshot source) => new()
    {
        SchemaVersion = source.SchemaVersion,
        OwnerUserId = source.OwnerUserId,
        GenerationId = source.GenerationId,
        SourceBuild = source.SourceBuild,
        SourceDdaVersion = source.SourceDdaVersion,
        SourceCheckpointBucket = source.SourceCheckpointBucket,
        CloudRevision = source.CloudRevision,
        CapturedAtUtcTicks = source.CapturedAtUtcTicks,
        SourceCatalogJson = source.SourceCatalogJson,
        Sections = [.. source.Sections!],
    };
}
