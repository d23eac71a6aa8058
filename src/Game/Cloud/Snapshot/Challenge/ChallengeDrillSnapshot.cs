/*
 * Moves the challenge levels and the gold rush between the device's records and two sections of a
 * snapshot. The sections form a chain: the challenge section holds the hash of the purchases, and
 * the gold rush section holds that hash and the hash of the challenge section. Capture therefore
 * needs the purchases first and finishes the challenge text before it builds the gold rush. Read
 * checks the same chain backwards, and ApplyToStaged starts from Read, so a restore accepts only
 * sections that belong together.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Captures and restores the challenge levels and the gold rush.</summary>
public static class ChallengeDrillSnapshot
{
    const string InvalidCompanion = "Invalid Challenge/Drill companion: ";

    /// <summary>The purchases must be in the snapshot already.</summary>
    public static SnapshotSection[] Capture(
        GameData root, ChallengeDrillSource source, ProgressSnapshot snapshot, ChallengeSnapshotCatalog catalog, BackupCaptureContext? context = null)
    {
        // The values must come from the very save that is captured: a source read at revision 41
        // is refused once the root is at 42. Without a context, a capture is also refused while
        // milestone claims are being applied.
        Require(
            root?.Player is not null && snapshot?.Sections is not null && source is not null && catalog is not null
                && (context is not null || !DrillMilestoneClaimPersistence.IsApplying)
                && source.GenerationId == snapshot.GenerationId && source.RootSaveRevision >= 0 && source.RootSaveRevision == root.SaveRevision
                && snapshot.SourceBuild == catalog.Build,
            "Challenge/Drill capture is not a confirmed matching commit.");
        RequireRead(source.ChallengeState, source.Challenge, "ChallangeGameData.qmar");
        RequireRead(source.DrillState, source.Drill, "DrillOfferData.qmar");
        RequireRead(source.LegacyDrillState, source.LegacyDrillJson, DrillOfferStore.LegacyKey);
        var purchases = FindPurchases(snapshot, root, context, InvalidCompanion, "Challenge/Drill purchase capture changed.").PayloadSha256;

        // Align changes rows in place, hence the copy. It must run before IdsFor, which refuses
        // more rows than the catalogue has levels: of 12 rows for 10 levels, Align drops the last
        // two, and IdsFor then names the other 10.
        var progress = source.Challenge is null ? null : catalog.Align(ChallengeDrillJson.Copy(source.Challenge));
        var challenge = new ChallengeSnapshot
        {
            Version = 1,
            OwnerUserId = snapshot.OwnerUserId,
            GenerationId = snapshot.GenerationId,
            CatalogHash = catalog.Hash,
            PurchasePayloadSha256 = purchases,
            LevelIds = progress is null ? [] : catalog.IdsFor(progress),
            Data = progress,
        };
        catalog.Validate(challenge);
        var challengeSection = SnapshotSection.Present(ChallengeSnapshot.OwnerId, snapshot.GenerationId!, ChallengeDrillJson.Serialize(challenge));

        var claims = root.DrillMilestoneClaims ?? [];
        var (origin, record) = FindDrill(root.Player, source);
        // Receipts without a record get an empty one, so the source is Missing only if there is
        // neither a record nor a receipt.
        if (record is null && claims.Count > 0)
            (origin, record) = (DrillSource.File, new());

        if (record is not null)
            DrillSnapshotValidation.Migrate(record);

        // The claims are still the list of the live save here; the copy detaches the snapshot from
        // it.
        var drill = ChallengeDrillJson.Copy(new DrillSnapshot
        {
            Version = 1,
            OwnerUserId = snapshot.OwnerUserId,
            GenerationId = snapshot.GenerationId,
            Source = origin,
            ChallengePayloadSha256 = challengeSection.PayloadSha256,
            PurchasePayloadSha256 = purchases,
            Data = record,
            Claims = claims,
        });
        DrillSnapshotValidation.Validate(drill);
        return [challengeSection, SnapshotSection.Present(DrillSnapshot.OwnerId, snapshot.GenerationId!, ChallengeDrillJson.Serialize(drill))];
    }

    /// <summary>Writes the receipts into a copy of the save, and returns the files to store.</summary>
    /// <param name="source">The levels of the release that made the snapshot.</param>
    /// <param name="current">This release's; null if it is the same one.</param>
    /// <param name="restoredVudoNumber">The highest coin of the restored campaign.</param>
    public static ChallengeDrillRestore ApplyToStaged(
        GameData staged, ProgressSnapshot snapshot, ChallengeSnapshotCatalog source, ChallengeSnapshotCatalog? current, int restoredVudoNumber)
    {
        RequireIsolated(staged, "Challenge/Drill import requires an isolated root and player.");
        var (challenge, drill) = Read(snapshot, source);
        // Reading and mapping can both throw, so they come before the first change to the staged
        // save. With rows A, B and a current order of B, N, A, MapToCurrent gives B, a new row for
        // N, then A; Map only restores the source's own order.
        var progress = current is null ? source.Map(challenge) : source.MapToCurrent(challenge, current, restoredVudoNumber);
        staged.DrillMilestoneClaims = drill.Claims;

        // The older place of the record, which a load would still read.
        staged.Player.DrillOfferData = new();
        return new(progress, drill.Data);
    }

    /// <param name="catalog">The levels of the release that made the snapshot.</param>
    /// <exception cref="InvalidDataException">A section is damaged, or they come from different captures.</exception>
    public static (ChallengeSnapshot Challenge, DrillSnapshot Drill) Read(ProgressSnapshot snapshot, ChallengeSnapshotCatalog catalog)
    {
        CampaignSnapshot.Read(snapshot);
        var challengeSection = FindCompanion(snapshot, ChallengeSnapshot.OwnerId, InvalidCompanion);
        var purchases = FindCompanion(snapshot, PurchaseDeliverySnapshot.OwnerId, InvalidCompanion);
        PurchaseDeliverySnapshot.Check(purchases, snapshot.OwnerUserId!, snapshot.GenerationId!);
        var challenge = ChallengeDrillJson.Read<ChallengeSnapshot>(challengeSection.PayloadJson);
        var drill = ChallengeDrillJson.Read<DrillSnapshot>(FindCompanion(snapshot, DrillSnapshot.OwnerId, InvalidCompanion).PayloadJson);
        // Owner and generation alone wouldn't reveal a section taken from another capture of the
        // same generation. The hashes do, as they change with the text of the section they refer
        // to.
        Require(
            catalog is not null && challenge.Version == 1 && drill.Version == 1
                && challenge.OwnerUserId == snapshot.OwnerUserId && drill.OwnerUserId == snapshot.OwnerUserId
                && challenge.GenerationId == snapshot.GenerationId && drill.GenerationId == snapshot.GenerationId
                && challenge.PurchasePayloadSha256 == purchases.PayloadSha256 && drill.PurchasePayloadSha256 == purchases.PayloadSha256
                && drill.ChallengePayloadSha256 == challengeSection.PayloadSha256,
            "Challenge, Drill and purchases were not captured together.");
        // The mapping in ApplyToStaged relies on this check: it builds a dictionary from the level
        // ids, which needs them to be unique and to match the rows one to one.
        catalog.Validate(challenge);
        DrillSnapshotValidation.Validate(drill);
        return (challenge, drill);
    }

    /// <summary>
    /// Any state other than Missing or Present fails, so a source that couldn't be read is never
    /// captured as an absent one.
    /// </summary>
    static void RequireRead(SnapshotSectionState state, object? value, string name) =>
        Require(state == (value is null ? SnapshotSectionState.Missing : SnapshotSectionState.Present), "Unread or inconsistent source: " + name);

    /// <summary>Looks in the order in which the gold rush itself does. It passes over a damaged preference too.</summary>
    static (string Source, DrillOfferSaveData? Record) FindDrill(PlayerData player, ChallengeDrillSource source)
    {
        if (source.LegacyDrillJson is { } json && TryReadLegacy(json) is { } legacy)
            return (DrillSource.Preference, legacy);

        if (source.Drill is { } stored)
            return (DrillSource.File, ChallengeDrillJson.Copy(stored));

        // A record equal to a fresh one counts as none. ApplyToStaged leaves just such a record in
        // the main save.
        return player.DrillOfferData is { } old && ChallengeDrillJson.Serialize(old) != ChallengeDrillJson.Serialize(new DrillOfferSaveData())
            ? (DrillSource.MainSave, ChallengeDrillJson.Copy(old))
            : (DrillSource.Missing, null);
    }

    /// <summary>
    /// Null makes FindDrill go on to the file and then to the main save. A text that lacks an
    /// identity member, such as Progress, ends up here too.
    /// </summary>
    static DrillOfferSaveData? TryReadLegacy(string json)
    {
        try
        {
            return ChallengeDrillJson.Read<DrillOfferSaveData>(json, legacyDrill: true);
        }
        catch (InvalidDataException error)
        {
            Log.Warning($"The old record of the gold rush is damaged and stays out of the snapshot: {error.Message}");
            return null;
        }
    }
}
