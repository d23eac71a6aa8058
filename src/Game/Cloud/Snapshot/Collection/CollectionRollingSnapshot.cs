/*
 * Carries the album, its claims and the rolling offer between a save and the sections of a
 * snapshot. Capture builds two sections and ties them together: the rolling section stores the
 * hashes of the collection and purchase sections. Read compares those hashes before it validates
 * the contents, and ApplyToStaged writes what Read returns into a staged save. Both directions run
 * the same CollectionSnapshotValidation, so a state that can't be imported isn't captured either.
 */
using Quenmarsh.Collection;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Captures and restores the card collection and the rolling offer. They go together, since the packs of the offer end in the album.
/// </summary>
public sealed record CollectionRollingSnapshot(CollectionSnapshot Collection, RollingSnapshot Rolling)
{
    const string InvalidCompanion = "Missing or invalid Collection companion: ";

    /// <summary>The purchases must be in the snapshot already.</summary>
    public static SnapshotSection[] Capture(
        GameData root, CollectionSnapshotSource source, ProgressSnapshot snapshot, CollectionSnapshotCatalog catalog, BackupCaptureContext? context = null)
    {
        // The album and the main save are read separately, so equal generation and revision are
        // what show that they belong together. Without a context, a capture is refused while
        // claims are being applied. A missing album must come without text.
        Require(
            root?.Player is not null && snapshot?.Sections is not null && catalog is not null && source is not null
                && (context is not null || !CollectionClaimPersistence.IsApplying)
                && source.GenerationId == snapshot.GenerationId && source.RootSaveRevision >= 0 && source.RootSaveRevision == root.SaveRevision
                && source is { State: SnapshotSectionState.Present } or { State: SnapshotSectionState.Missing, Json: null },
            "Collection source is not a confirmed matching capture.");
        var purchases = FindPurchases(snapshot, root, context, InvalidCompanion, "Collection and purchase captures disagree.");

        // The copy detaches the snapshot from the claims list of the live save.
        var collection = CollectionSnapshotJson.Copy(new CollectionSnapshot
        {
            Version = 1,
            OwnerUserId = snapshot.OwnerUserId,
            GenerationId = snapshot.GenerationId,
            Data = source.State == SnapshotSectionState.Missing ? null : CollectionSnapshotJson.Read<CollectionSaveData>(source.Json),
            Claims = root.CollectionClaims ?? [],
        });
        // Must be built before the rolling record, which stores the hash of this payload.
        var collectionSection = SnapshotSection.Present(CollectionSnapshot.OwnerId, snapshot.GenerationId!, CollectionSnapshotJson.Serialize(collection));

        var rolling = CollectionSnapshotJson.Copy(new RollingSnapshot
        {
            Version = 1,
            OwnerUserId = snapshot.OwnerUserId,
            GenerationId = snapshot.GenerationId,
            CollectionPayloadSha256 = collectionSection.PayloadSha256,
            PurchasePayloadSha256 = purchases.PayloadSha256,
            Player = root.Player,
        });
        // Validation refuses a null list. The default is set on the copy, so the player in the
        // live save keeps its null.
        rolling.Player!.RollingOfferPendingPacks ??= [];
        CollectionSnapshotValidation.Validate(collection, rolling, catalog, snapshot.OwnerUserId!, snapshot.GenerationId!);
        return [collectionSection, SnapshotSection.Present(RollingSnapshot.OwnerId, snapshot.GenerationId!, CollectionSnapshotJson.Serialize(rolling))];
    }

    /// <exception cref="InvalidDataException">A section is damaged, or they come from different captures.</exception>
    public static CollectionRollingSnapshot Read(ProgressSnapshot snapshot, CollectionSnapshotCatalog catalog)
    {
        CampaignSnapshot.Read(snapshot);
        var collectionSection = FindCompanion(snapshot, CollectionSnapshot.OwnerId, InvalidCompanion);
        var purchases = FindCompanion(snapshot, PurchaseDeliverySnapshot.OwnerId, InvalidCompanion);
        var collection = CollectionSnapshotJson.Read<CollectionSnapshot>(collectionSection.PayloadJson);
        var rolling = CollectionSnapshotJson.Read<RollingSnapshot>(FindCompanion(snapshot, RollingSnapshot.OwnerId, InvalidCompanion).PayloadJson);
        // Two sections can each be valid and still stem from different captures. An album from one
        // and pending packs from another could lose a pack or deliver it twice.
        Require(
            rolling.CollectionPayloadSha256 == collectionSection.PayloadSha256 && rolling.PurchasePayloadSha256 == purchases.PayloadSha256,
            "Collection, Rolling and purchase sections were not captured together.");
        CollectionSnapshotValidation.Validate(collection, rolling, catalog, snapshot.OwnerUserId!, snapshot.GenerationId!);
        return new(collection, rolling);
    }

    /// <summary>Writes the claims and the offer into a copy of the save, and returns the album to store; null for none.</summary>
    public static string? ApplyToStaged(GameData staged, ProgressSnapshot snapshot, CollectionSnapshotCatalog catalog)
    {
        RequireIsolated(staged, "Collection import requires an isolated root and player.");
        // Reads and validates everything before the first write, so a refused snapshot leaves the
        // staged save as it was.
        var (collection, rolling) = Read(snapshot, catalog);
        staged.CollectionClaims = collection.Claims;
        CollectionSnapshotJson.CopyRolling(rolling.Player!, staged.Player);
        // The album isn't part of the main save, so the caller has to store this text itself.
        return collection.Data is null ? null : CollectionSnapshotJson.Serialize(collection.Data);
    }
}
