/*
 * Carries paid season and drill progress from other snapshots over to a selected one, in two
 * stages. Both Prepare methods go through Merge, which folds the alternatives one by one into what
 * was read from the selected snapshot and gathers the outcome in an instance. The projection stays
 * untouched until Apply and ApplyProfile write that outcome into it. A season or drill that no
 * alternative changed stays null, and Apply then leaves that section and its claims alone.
 */
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// What the player has paid for in progress that a restore doesn't choose: the golden pass, the gold rush and their cosmetics. The chosen
/// progress takes it over, and of two runs of the same event the further one counts. Nothing that was paid out is paid again.
/// </summary>
public sealed partial class RestorePaidProgress
{
    const string Inconsistent = "The gold rush belongs to another capture.";

    static readonly string[] cosmetics = ["frame_golden_pass_009", "name_style_golden_pass_001"];

    readonly HashSet<string> packReceipts = [];
    readonly HashSet<string> paidCosmetics = [];

    /// <summary>Null if the chosen season needs no change; so is the gold rush.</summary>
    SeasonPassSaveData? season;

    /// <summary>
    /// Starts as the selected snapshot's own claims, because Apply replaces the root's list as a
    /// whole instead of adding to it.
    /// </summary>
    List<SeasonPassClaim> seasonClaims = [];
    List<DrillMilestoneClaim> drillClaims = [];
    DrillOfferSaveData? drill;

    /// <summary>Null if the two don't belong to the same account.</summary>
    /// <exception cref="InvalidDataException">One of the two is damaged.</exception>
    public static RestorePaidProgress? Prepare(ProgressSnapshot? selected, ProgressSnapshot? other, BackupCatalog trusted) =>
        selected is not null && other is not null && selected.OwnerUserId == other.OwnerUserId
            ? Merge(selected, [other], trusted, kept: CloudSnapshotScope.IsReduced(selected) ? other : null)
            : null;

    /// <param name="kept">See <see cref="RestoreSelection.Kept"/>.</param>
    /// <inheritdoc cref="Prepare"/>
    public static RestorePaidProgress PrepareForAccountLogin(
        ProgressSnapshot selected, IReadOnlyCollection<ProgressSnapshot?>? sources, BackupCatalog trusted, AccountRestoreToken? token,
        ProgressSnapshot? kept = null)
    {
        // A missing token or source list fails here, since null is not true. An empty list passes
        // and merges nothing.
        Require(
            token?.CanPreserveSource(selected) == true && sources?.All(token.CanPreserveSource) == true, "Paid progress requires the authorized login sources.");
        // The selected snapshot may be among the sources and must not be joined with itself. Only
        // a match of both owner and generation drops it, so another owner's snapshot with the same
        // generation stays.
        return Merge(selected, sources.OfType<ProgressSnapshot>().Where(source => source.OwnerUserId != selected.OwnerUserId || source.GenerationId != selected.GenerationId), trusted, kept);
    }

    public void Apply(RestoreProjection projection)
    {
        if (season is not null)
        {
            projection.Season = projection.Season with { SeasonJson = SeasonHeartJson.Serialize(season) };
            projection.Root.SeasonPassClaims = seasonClaims;
            // Has to follow the claims: the timers are rebuilt from those in the root. The old
            // heart state is passed in so that timers it already knows keep their UTC end.
            projection.RebindHeartTimers(projection.Season.Hearts?.UtcStateJson);
        }

        if (packReceipts.Count > 0)
        {
            // Without an album an empty one is started, so that the receipts are recorded all the
            // same.
            var album = projection.Collection is { } json ? CollectionSnapshotJson.Read<CollectionSaveData>(json) : new();
            album.persistedPackDeliveryIds = [.. album.persistedPackDeliveryIds.Union(packReceipts)];
            projection.Collection = CollectionSnapshotJson.Serialize(album);
        }

        if (drill is not null)
        {
            projection.Challenge = projection.Challenge with { Drill = drill };
            projection.Root.DrillMilestoneClaims = drillClaims;
        }
    }

    public void ApplyProfile(ProfileSnapshotPreferences profile)
    {
        // Only opens states that the profile already lists. It adds none and locks none.
        foreach (var state in profile.Unlocks.assetStates.Where(state => paidCosmetics.Contains(state.id)))
            (state.isLocked, state.isHidden) = (false, false);
    }

    static RestorePaidProgress Merge(ProgressSnapshot selected, IEnumerable<ProgressSnapshot> alternatives, BackupCatalog trusted, ProgressSnapshot? kept)
    {
        var catalog = RestoredCatalog.Approve(selected, trusted);
        var chosen = SeasonHeartSnapshot.Read(selected, catalog.SeasonCatalog()).Season;
        var chosenDrill = ReadDrill(selected);
        // The claim lists are taken over, not copied, so a claim added to chosenDrill's list also
        // reaches Apply.
        var paid = new RestorePaidProgress { seasonClaims = chosen.Claims!, drillClaims = chosenDrill.Claims! };
        foreach (var other in alternatives)
        {
            var otherCatalog = RestoredCatalog.Approve(other, trusted);
            var otherSeason = SeasonHeartSnapshot.Read(other, otherCatalog.SeasonCatalog()).Season;
            var isOwed = other.SchemaVersion == ProgressSnapshot.CurrentSchemaVersion;
            // The joined season becomes the base for the next alternative: a second one is
            // compared with the result of the first. When the join gives null, this alternative's
            // season claims and cosmetics are skipped too.
            if (JoinSeasons(chosen, otherSeason, isKept: other.GenerationId == kept?.GenerationId) is { } joined)
            {
                (chosen.Data, paid.season) = (joined, joined);
                paid.AddClaims(otherSeason, CollectionRollingSnapshot.Read(other, otherCatalog.CollectionCatalog()).Collection.Data, isOwed);
                var profile = ProfileSnapshot.Read(other.Find(ProfileSnapshot.OwnerId), other.OwnerUserId!, other.GenerationId!);
                paid.paidCosmetics.UnionWith(profile.Assets!.Where(static asset => !asset.IsLocked && cosmetics.Contains(asset.Id)).Select(static asset => asset.Id!));
            }

            // Judged apart from the season, so an alternative can contribute its drill alone.
            if (JoinDrills(chosenDrill, ReadDrill(other), isOwed))
                paid.drill = chosenDrill.Data;
        }

        return paid;
    }

    static DrillSnapshot ReadDrill(ProgressSnapshot snapshot)
    {
        var drill = ChallengeDrillJson.Read<DrillSnapshot>(FindCompanion(snapshot, DrillSnapshot.OwnerId, "Invalid Challenge/Drill companion: ").PayloadJson);
        // Ties the drill to its capture by owner, generation and the hashes of the purchase and
        // challenge payloads. If the purchases differ from those the drill was saved with, the
        // hash no longer matches. A missing section counts as null and matches only a null hash.
        Require(
            drill.Version == 1 && drill.OwnerUserId == snapshot.OwnerUserId && drill.GenerationId == snapshot.GenerationId
                && drill.PurchasePayloadSha256 == snapshot.Find(PurchaseDeliverySnapshot.OwnerId)?.PayloadSha256
                && drill.ChallengePayloadSha256 == snapshot.Find(ChallengeSnapshot.OwnerId)?.PayloadSha256,
            Inconsistent);
        DrillSnapshotValidation.Validate(drill);
        return drill;
    }
}
