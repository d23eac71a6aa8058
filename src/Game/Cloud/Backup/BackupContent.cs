/*
 * Reduces each section's payload to its lasting content and compares or hashes that. Content
 * parses a payload and strips the values that belong to one capture; HasSameContent compares two
 * such documents, while the private Hash joins all of them with the snapshot's build, catalog, DDA
 * version and bucket. RefreshHash goes the same way, but lets NormalizeRefresh remove further
 * values first. CampaignLevel stands apart and only scans the campaign's text for one number.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Compares snapshots by what they hold, not by when and for whom they were made.</summary>
public static class BackupContent
{
    /// <summary>They change with every capture.</summary>
    static readonly string[] bookkeeping =
    [
        "GenerationId", "SourceClockUtcTicks", "PurchasePayloadSha256", "CollectionPayloadSha256", "SeasonPayloadSha256", "ChallengePayloadSha256",
        "PurchaseHash", "CollectionHash", "HeartHash",
    ];

    public static string Hash(ProgressSnapshot snapshot) => Hash(snapshot, static (_, _) => { });

    /// <summary>Also leaves out what changes by merely opening the game.</summary>
    public static string RefreshHash(ProgressSnapshot snapshot) => Hash(snapshot, NormalizeRefresh);

    /// <summary>True if the snapshots differ in nothing but the campaign.</summary>
    public static bool SameCompanionContent(ProgressSnapshot left, ProgressSnapshot right) =>
        Array.TrueForAll(left.Sections!, section => section.OwnerId == CampaignSnapshot.OwnerId || HasSameContent(left, right, section.OwnerId!));

    /// <summary>True if both snapshots have the same in this section.</summary>
    public static bool HasSameContent(ProgressSnapshot left, ProgressSnapshot right, string ownerId) =>
        JToken.DeepEquals(Content(left.Find(ownerId)!), Content(right.Find(ownerId)!));

    /// <summary>The highest level that the player has reached.</summary>
    /// <exception cref="InvalidDataException">The snapshot has no campaign, or it is damaged.</exception>
    public static int CampaignLevel(ProgressSnapshot snapshot)
    {
        var campaign = snapshot.Sections!.Single(static section => section.OwnerId == CampaignSnapshot.OwnerId);
        if (campaign.State != SnapshotSectionState.Present)
            throw new InvalidDataException("Campaign level is unavailable.");

        // The boards make the text long, and the level comes before them.
        using var reader = new JsonTextReader(new StringReader(campaign.PayloadJson!));
        while (reader.Read())
        {
            // The reader yields integers as long, so -1 or 2147483648 is matched and refused here.
            // A number too big for long arrives as another type, doesn't match, and ends at the
            // throw below the loop.
            if (reader is { TokenType: JsonToken.Integer, Path: "Player.CheckPointRealStage", Value: long value })
                return value is >= 0 and <= int.MaxValue ? (int)value : throw new InvalidDataException("Campaign level is invalid.");
        }

        throw new InvalidDataException("Campaign level is invalid.");
    }

    /// <summary>Null for a missing section.</summary>
    public static JObject? Content(SnapshotSection section)
    {
        // Two missing sections count as equal in HasSameContent, as both give null. Hash still
        // tells their states apart, because it writes State beside the payload.
        if (section.State != SnapshotSectionState.Present)
            return null;

        var content = Json.ReadDocument(section.PayloadJson!);
        // Only names at the top level of the payload are removed; the same name deeper inside
        // still counts as content.
        Array.ForEach(bookkeeping, name => content.Remove(name));
        // The campaign lists hashes of other sections' payloads. Those move whenever the
        // bookkeeping in such a section does, so they would make equal content look different.
        if (section.OwnerId == CampaignSnapshot.OwnerId && content[nameof(CampaignSnapshot.RelatedOwners)] is JArray related)
        {
            foreach (var binding in related.Cast<JObject>())
                binding.Remove(nameof(CampaignOwnerBinding.PayloadSha256));
        }

        return content;
    }

    static string Hash(ProgressSnapshot snapshot, Action<string, JObject> normalize)
    {
        // Ordinal sorting makes the hash independent of the order in which sections were put and
        // of the device's language.
        var sections = snapshot.Sections!.OrderBy(static section => section.OwnerId, StringComparer.Ordinal).Select(section =>
        {
            var content = Content(section);
            if (content is not null)
                normalize(section.OwnerId!, content);

            return new JObject { ["Owner"] = section.OwnerId, ["State"] = (int)section.State, ["Payload"] = content };
        });
        // The text is written in insertion order, so renaming or reordering these entries changes
        // every hash. The order of properties within a payload counts too, unlike in
        // HasSameContent, where DeepEquals ignores it for objects.
        var document = new JObject
        {
            ["Build"] = snapshot.SourceBuild,
            ["Dda"] = snapshot.SourceDdaVersion,
            ["Bucket"] = snapshot.SourceCheckpointBucket,
            ["Catalog"] = snapshot.SourceCatalogJson,
            ["Sections"] = new JArray(sections),
        };
        // Written for other schema versions only. Once CurrentSchemaVersion is raised, a snapshot
        // stored under the previous version gains this entry, and its hash no longer equals a
        // ContentHash computed before.
        if (snapshot.SchemaVersion != ProgressSnapshot.CurrentSchemaVersion)
            document["ScopeSchema"] = snapshot.SchemaVersion;

        return BackupJournal.Hash(document.ToString(Formatting.None));
    }

    static void NormalizeRefresh(string owner, JObject content)
    {
        switch (owner)
        {
            case CampaignSnapshot.OwnerId:
                (content[nameof(CampaignSnapshot.Root)] as JObject)?.Remove(nameof(GameData.HomePageEntryCount));
                (content[nameof(CampaignSnapshot.Preferences)] as JObject)?.Remove(nameof(CampaignPreferences.TotalPlaySeconds));
                (content[nameof(CampaignSnapshot.Dda)] as JObject)?.Remove(nameof(DDASaveData.LastAttemptUtcTicks));
                break;
            // With full hearts these two times say nothing about progress. While hearts are
            // missing they stay in, as they determine the refill.
            case SeasonHeartSnapshot.HeartsOwnerId
                when content[nameof(HeartsSnapshot.Data)] is JObject data && data[nameof(HeartSnapshotData.Time)] is JObject time && HasFullHearts(data):
                data.Remove(nameof(HeartSnapshotData.RefillRemainingSeconds));
                time.Remove(nameof(HeartUtcState.LastRecordUtcTicks));
                break;
        }
    }

    /// <summary>
    /// 5 of 5 hearts is full, 4 of 5 is not, and neither is an active endless period. A value that
    /// is missing or of another type gives false, so nothing is removed on doubtful data.
    /// </summary>
    static bool HasFullHearts(JObject hearts) =>
        hearts[nameof(HeartSnapshotData.IsEndlessActive)] is JValue { Value: false }
        && hearts[nameof(HeartSnapshotData.Amount)] is JValue { Value: long and <= int.MaxValue and var amount }
        && hearts[nameof(HeartSnapshotData.SourceMaxAmount)] is JValue { Value: long and >= 1 and <= int.MaxValue and var highest }
        && amount >= highest;
}
