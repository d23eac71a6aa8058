/*
 * Builds and checks the list of event rewards that a restore holds back. Quarantine picks the
 * unproven values of a snapshot, has CreateEvidence wrap each one as serialized text with its
 * hashes, and then takes the reward out of the live value. Validate works the other way: it
 * derives the hashes again and canonicalizes the payload again, so an entry passes only in the
 * form in which CreateEvidence stores it. Quarantine runs Validate on the joined list before it
 * hands out copies.
 */
using LavaQuest;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public static partial class EventRewardReview
{
    const int MaxHeld = 4096;
    const int MaxIdentifierLength = 256;
    /// <summary>
    /// 14 hours either way, the widest offset that DateTimeOffset accepts, so the ToOffset call in
    /// Validate can't fail on it.
    /// </summary>
    const int MaxOffsetMinutes = 840;

    /// <summary>Refuses a list that was changed, or that no restore can have written.</summary>
    /// <param name="owner">The event that all entries must belong to, if given.</param>
    public static void Validate(IReadOnlyCollection<EventRewardReviewEvidence>? held, string? owner = null)
    {
        // A null list counts as empty: this comparison is then false and the loop below gets no
        // entries. Exactly 4096 entries still pass.
        if (held?.Count > MaxHeld)
            throw new InvalidDataException("Too many retained event rewards.");

        HashSet<string> seen = [];
        foreach (var evidence in held ?? [])
        {
            // Goes first, as the steps below rely on it: the entry isn't null, its payload has
            // text that matches its hash, and its clock is in range.
            if (!HasProvenance(evidence, owner))
                throw new InvalidDataException("Invalid event reward review provenance.");

            // Made from the build and keys stored in the entry, not from the current catalog, so
            // an entry is judged by the keys that its own source had.
            var catalog = new EventSnapshotCatalog(evidence.SourceBuild, evidence.CatalogKeys);
            var value = EventSnapshotJson.Read<EventStorageValue>(evidence.PayloadJson);
            if (!catalog.SupportsHash(evidence.CatalogHash) || !catalog.Specs.TryGetValue(value.Key ?? "", out var spec) || spec.Owner != evidence.OwnerId
                || value.State != SnapshotSectionState.Present || !NeedsReview(value))
                throw new InvalidDataException("Retained event reward belongs to another owner or catalog.");

            // The ticks are UTC and the offset only moves the wall clock: with 600 minutes, 20:00
            // UTC becomes 06:00 of the next day.
            var sourceClock = new DateTimeOffset(evidence.SourceClockUtcTicks, TimeSpan.Zero).ToOffset(TimeSpan.FromMinutes(evidence.SourceUtcOffsetMinutes));
            EventPayloads.Canonicalize(value, spec, sourceClock, []);
            // Canonicalize can rewrite the value, so only a payload that was canonical already
            // serializes to the same text. Add returns false for an identity that came earlier in
            // the list.
            if (EventSnapshotJson.Serialize(value) != evidence.PayloadJson || !seen.Add(Identity(evidence)))
                throw new InvalidDataException("Event reward review was changed or duplicated.");
        }
    }

    /// <summary>The hash that shows a change of the evidence.</summary>
    public static string EvidenceHash(EventRewardReviewEvidence evidence)
    {
        var copy = EventSnapshotJson.Copy(evidence);
        // The hash can't cover itself. CreateEvidence calls this before the field is set and
        // HasProvenance after, and clearing it gives both the same text.
        copy.EvidenceSha256 = null;
        return BackupJournal.Hash(EventSnapshotJson.Serialize(copy));
    }

    /// <summary>
    /// The same payload from another generation is another entry, while build, clock and catalog
    /// make no difference.
    /// </summary>
    public static string Identity(EventRewardReviewEvidence evidence) =>
        $"{evidence.OwnerUserId}|{evidence.GenerationId}|{evidence.OwnerId}|{evidence.PayloadSha256}";

    /// <summary>Holds back the unproven rewards of a snapshot that is about to be restored, and takes them out of its values.</summary>
    /// <remarks>Not for the device's own progress, as after linking an account: nothing of it was paid elsewhere.</remarks>
    /// <param name="owners">The snapshot's events by owner. Their values are changed.</param>
    /// <param name="sourceBuild">The version that made the snapshot.</param>
    /// <param name="sections">The snapshot's sections.</param>
    /// <returns>The list for the restored save, with what the snapshot already held.</returns>
    public static List<EventRewardReviewEvidence> Quarantine(
        IReadOnlyDictionary<string, EventOwnerSnapshot> owners, string sourceBuild, IReadOnlyCollection<SnapshotSection> sections, EventSnapshotCatalog catalog)
    {
        List<EventRewardReviewEvidence> held = [.. owners.Values.SelectMany(static owner => owner.RewardReviews ?? [])];
        foreach (var owner in owners.Values)
        {
            // Where is lazy, so each value is also compared with the entries that this loop has
            // just added.
            foreach (var value in owner.Values!.Where(value => IsUnproven(value, owner) && !IsAlreadyHeld(value, held)))
            {
                // Must come before InhibitReplay, because the payload is serialized from the value
                // while the reward is still in it.
                var evidence = CreateEvidence(value, owner, sourceBuild, sections, catalog);
                if (!held.Exists(known => Identity(known) == Identity(evidence)))
                    held.Add(evidence);

                // Runs even if the evidence was in the list already, or the reward would be held
                // and stay payable too.
                InhibitReplay(value);
            }
        }

        Validate(held);
        return held.ConvertAll(EventSnapshotJson.Copy);
    }

    /// <summary>
    /// Lava quest is narrower than NeedsReview: StageComplete with RewardPersistenceVersion 0 is
    /// held, but ShowRewards or Completed isn't.
    /// </summary>
    static bool IsUnproven(EventStorageValue value, EventOwnerSnapshot owner) =>
        value.State == SnapshotSectionState.Present && NeedsReview(value) && !HasAncientClaim(value, owner)
        && (value.Key != LavaKey
            || EventSnapshotJson.Read<LavaQuestSave>(value.Text) is { RewardPersistenceVersion: not 1, _lavaQuestState: LavaQuestStates.StageComplete });

    static EventRewardReviewEvidence CreateEvidence(
        EventStorageValue value, EventOwnerSnapshot owner, string sourceBuild, IReadOnlyCollection<SnapshotSection> sections, EventSnapshotCatalog catalog)
    {
        // The list pattern accepts exactly one section of this owner; none or two throw. Its
        // payload hash goes into the evidence, so it has to be intact.
        var section = sections.Where(section => section.OwnerId == owner.OwnerId).ToList() is [var only]
            && only.GenerationId == owner.GenerationId && only.HasIntactPayload()
                ? only
                : throw new InvalidDataException($"Invalid event companion: {owner.OwnerId}");

        var payload = EventSnapshotJson.Serialize(value);
        var evidence = new EventRewardReviewEvidence
        {
            OwnerId = owner.OwnerId,
            OwnerUserId = owner.OwnerUserId,
            GenerationId = owner.GenerationId,
            SourceBuild = sourceBuild,
            CatalogHash = catalog.Hash,
            CatalogKeys = EventSnapshotJson.Copy(catalog.SourceKeys),
            SourcePayloadSha256 = section.PayloadSha256,
            PayloadJson = payload,
            PayloadSha256 = BackupJournal.Hash(payload),
            SourceClockUtcTicks = owner.SourceClockUtcTicks,
            SourceUtcOffsetMinutes = owner.SourceUtcOffsetMinutes,
        };
        // Comes last, as the hash covers the fields set above.
        evidence.EvidenceSha256 = EvidenceHash(evidence);
        return evidence;
    }

    /// <summary>
    /// Judges the entry by itself, without a catalog. The pattern is false for null, which guards
    /// the reads after it, and a null owner accepts any event.
    /// </summary>
    static bool HasProvenance(EventRewardReviewEvidence? evidence, string? owner) =>
        evidence is { SourceUtcOffsetMinutes: >= -MaxOffsetMinutes and <= MaxOffsetMinutes }
        && IsIdentifier(evidence.OwnerUserId)
        && IsIdentifier(evidence.GenerationId)
        && (owner is null || evidence.OwnerId == owner)
        && EventSnapshotCatalog.IsHash(evidence.SourcePayloadSha256)
        && evidence.SourceClockUtcTicks >= DateTime.UnixEpoch.Ticks
        && ClaimRules.IsTime(evidence.SourceClockUtcTicks)
        && !string.IsNullOrWhiteSpace(evidence.PayloadJson)
        && evidence.PayloadSha256 == BackupJournal.Hash(evidence.PayloadJson)
        && evidence.EvidenceSha256 == EvidenceHash(evidence);

    static bool IsIdentifier(string? text) =>
        !string.IsNullOrWhiteSpace(text) && text.Length <= MaxIdentifierLength && !text.Any(char.IsControl);
}
