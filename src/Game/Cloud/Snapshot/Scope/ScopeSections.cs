/*
 * Reads the sections of one snapshot, each through its own reader, and holds them for the scope
 * check and the reduction. The constructor throws on the first section that doesn't fit, so an
 * instance exists only if all of them were accepted. The objects it hands out are mutable and a
 * reduction edits them, after which they no longer match Snapshot.
 */
namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The sections of one snapshot that a reduced copy keeps or empties, read and checked.</summary>
sealed class ScopeSections
{
    public ScopeSections(ProgressSnapshot? snapshot)
    {
        // A null snapshot fails this test too. The catalog is assigned next, since the readers
        // below take their own catalogs from it.
        SnapshotRules.Require(snapshot?.IsCompleteFor(snapshot.OwnerUserId) == true, "Cloud scope requires a complete compatible snapshot.");
        (Snapshot, Catalog, Campaign) = (snapshot, SourceCatalog.Read(snapshot), CampaignSnapshot.Read(snapshot));
        (Collection, Rolling) = CollectionRollingSnapshot.Read(snapshot, Catalog.CollectionCatalog());
        (Season, Hearts) = SeasonHeartSnapshot.Read(snapshot, Catalog.SeasonCatalog());
        Profile = ProfileSnapshot.Read(snapshot.Find(ProfileSnapshot.OwnerId), snapshot.OwnerUserId!, snapshot.GenerationId!);
        (Challenge, Drill) = ChallengeDrillSnapshot.Read(snapshot, Catalog.ChallengeCatalog());
    }

    public ProgressSnapshot Snapshot { get; }

    public BackupCatalog Catalog { get; }

    public CampaignSnapshot Campaign { get; }

    public CollectionSnapshot Collection { get; }

    public RollingSnapshot Rolling { get; }

    public SeasonPassSnapshot Season { get; }

    public HeartsSnapshot Hearts { get; }

    public ProfileSnapshot Profile { get; }

    public ChallengeSnapshot Challenge { get; }

    public DrillSnapshot Drill { get; }

    public SnapshotSection Purchases => Snapshot.Find(PurchaseDeliverySnapshot.OwnerId)!;

    /// <summary>
    /// Checks the section again at each access, so keep the result if it is needed more than once.
    /// </summary>
    public List<PurchaseDelivery> Deliveries => PurchaseDeliverySnapshot.Check(Purchases, Snapshot.OwnerUserId!, Snapshot.GenerationId!).Deliveries;

    /// <summary>
    /// Rounds up, so 12.25 gives 13. Without a board for the current level it is 0.
    /// </summary>
    public int Gold => (int)MathF.Ceiling(Array.Find(Campaign.Boards, static board => board.Key == PlayerData.CurrentLevelKey)?.Data.CurrentMoneyAmount ?? 0);

    /// <summary>The features whose state the snapshot holds.</summary>
    public CloudPaidScope Held => Snapshot.SchemaVersion switch
    {
        ProgressSnapshot.PaidScopeSchemaVersion => CloudPaidScopes.Read(this),
        ProgressSnapshot.SelectedScopeSchemaVersion => CloudPaidScope.All & ~CloudPaidScope.Collection,
        _ => CloudPaidScope.All,
    };
}
