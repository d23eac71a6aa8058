/*
 * Pairs the season and the hearts of one snapshot and makes sure that they were captured together.
 * The proof lies in payload hashes: both hold those of the purchases and the collection, and the
 * hearts also hold the season's. Read parses the two sections and has RequireCompanions compare
 * them, as Capture does before it returns. Whoever rewrites one section must therefore renew the
 * hashes in those that depend on it.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Captures and restores the season pass and the hearts. They go together, since the season pays hearts.</summary>
public sealed partial record SeasonHeartSnapshot(SeasonPassSnapshot Season, HeartsSnapshot Hearts)
{
    /// <summary>
    /// Sections are looked up by these ids, so with a changed value those in stored snapshots would
    /// no longer be found.
    /// </summary>
    public const string SeasonOwnerId = "season-pass";
    public const string HeartsOwnerId = "hearts";

    const string InvalidCompanion = "Invalid Season/heart companion: ";

    /// <exception cref="InvalidDataException">A section is damaged, or they come from different captures.</exception>
    public static SeasonHeartSnapshot Read(ProgressSnapshot snapshot, SeasonPassSnapshotCatalog catalog)
    {
        // Called only for its checks; the campaign itself isn't used here.
        CampaignSnapshot.Read(snapshot);
        var section = FindCompanion(snapshot, SeasonOwnerId, InvalidCompanion);
        var season = SeasonHeartJson.Read<SeasonPassSnapshot>(section.PayloadJson);
        var hearts = SeasonHeartJson.Read<HeartsSnapshot>(FindCompanion(snapshot, HeartsOwnerId, InvalidCompanion).PayloadJson);
        RequireCompanions(season, hearts, snapshot, catalog, section);
        // Capture has no need of this check, since it requires the two clocks to agree before it
        // starts.
        Require(hearts.SourceClockUtcTicks == snapshot.CapturedAtUtcTicks, "Heart capture clock disagrees with envelope.");
        return new(season, hearts);
    }

    static void RequireCompanions(
        SeasonPassSnapshot season, HeartsSnapshot hearts, ProgressSnapshot snapshot, SeasonPassSnapshotCatalog catalog, SnapshotSection seasonSection)
    {
        var purchases = FindCompanion(snapshot, PurchaseDeliverySnapshot.OwnerId, InvalidCompanion).PayloadSha256;
        var collectionSection = FindCompanion(snapshot, CollectionSnapshot.OwnerId, InvalidCompanion);
        var collection = CollectionSnapshotJson.Read<CollectionSnapshot>(collectionSection.PayloadJson);
        Require(
            collection.Version == 1 && collection.OwnerUserId == snapshot.OwnerUserId && collection.GenerationId == snapshot.GenerationId
                && season.PurchasePayloadSha256 == purchases && hearts.PurchasePayloadSha256 == purchases
                && season.CollectionPayloadSha256 == collectionSection.PayloadSha256 && hearts.CollectionPayloadSha256 == collectionSection.PayloadSha256
                && hearts.SeasonPayloadSha256 == seasonSection.PayloadSha256,
            "Season, hearts, Collection and purchases were not captured together.");
        // The contents are validated only once the hashes agree, so the validation compares
        // records of the same capture.
        SeasonHeartValidation.Validate(season, hearts, collection, catalog, snapshot.OwnerUserId!, snapshot.GenerationId!);
    }
}
