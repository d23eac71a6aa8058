/*
 * Turns a running game into a progress snapshot and a snapshot back into a save. Capture flushes
 * the managers, reads the root and the sources kept beside it, and hands both to Compose, which
 * writes the sections one by one. Restore applies them to an empty save and returns that root with
 * a new set of Sources, the same pair that Compose takes. A single generation id links the
 * sections of a snapshot, and the season source carries it along with the clock.
 */
using Game.Tests.Features;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>Captures the running game, without the timed events, and installs the result in a copy of its save.</summary>
static class CapturedProgress
{
    public const string User = "player";

    public static BackupCatalog Catalog => ReleasedContent.Complete(ReleasedContent.Read());

    /// <summary>A player with an album, a golden pass, paid steps, a bought gold rush, challenge levels and endless hearts.</summary>
    public static PlayedLevel PlayRichPlayer()
    {
        var level = new PlayedLevel(PlayedSeason.Player);
        CardPacks.EnterSeason();
        // The golden pass is needed for the paid claims below, and step 6 lies beyond the four
        // steps claimed on each track.
        PlayedSeason.Start(step: 6, isGolden: true, bank: 300);
        Assert.True(PlayedSeason.TryClaim([1, 2, 3, 4]));
        Assert.True(PlayedSeason.TryClaim([1, 2, 3, 4], isPaidTrack: true));
        // Follows the claims, so packs among their rewards are opened too.
        level.OpenPacks();
        level.Buy(IAPProductType.drill_offer_dolphin);
        // The wins come before the claim of the first milestone, index 0, which must succeed.
        GoldRushPlay.Win(3);
        Assert.True(GoldRushPlay.Offer.TryClaimMilestoneForPopup(0, out _));
        ChallengeModeManager.Instance!.EnsureLevelInfos();
        level.Advance(5);
        return level;
    }

    public static ProgressSnapshot Capture()
    {
        // The flushes come before the root is captured and the sources are read, so that both hold
        // the managers' latest state.
        CollectionSaveManager.Instance!.FlushCloudBackup();
        SeasonPassSaveManager.Instance!.FlushCloudBackup();
        HeartController.Instance!.FlushCloudBackup(CloudEventClock.CaptureClock);
        DrillOfferController.FlushCloudBackup();
        ChallengeSaveLoadController.Instance!.FlushCloudBackup();
        var root = SaveLoadController.Instance!.CaptureCloudRoot();

        // Taken once and passed on, so that the sources agree on one id. The season read here also
        // selects the catalog.
        var (generation, clock, season) = (Guid.NewGuid().ToString("N"), CloudEventClock.CaptureClock, CaptureSources.ReadSeasonPass());
        return Compose(root, Catalog.ForSeason(season), new(
            CaptureSources.ReadCampaign(), CaptureSources.ReadProfile(), CaptureSources.ReadCollection(root, generation),
            CaptureSources.ReadSeason(root, generation, clock, season), CaptureSources.ReadChallenge(root, generation)));
    }

    /// <summary>Writes the sections in the order of a backup.</summary>
    public static ProgressSnapshot Compose(GameData root, BackupCatalog catalog, Sources sources)
    {
        // Id and capture time both come from the season source, so the other sources must have
        // been read with the same id.
        var generation = sources.Season.GenerationId!;
        // The catalog travels inside the snapshot as JSON, and Restore reads it from there.
        var snapshot = ProgressSnapshot.Create(User, generation);
        (snapshot.SourceBuild, snapshot.SourceCatalogJson) = (catalog.Build, Json.Write(catalog));
        (snapshot.SourceDdaVersion, snapshot.SourceCheckpointBucket) = (root.DDAData.LastAppliedDDAVersion, root.Player.AppliedCheckPointBucket);
        snapshot.CapturedAtUtcTicks = sources.Season.Clock.UtcTicks;

        snapshot.Put(PurchaseDeliverySnapshot.Capture(root, User, generation));
        // Collection, season, challenge and campaign receive the snapshot with the sections put so
        // far, so moving a line changes what they can see.
        Array.ForEach(CollectionRollingSnapshot.Capture(root, sources.Collection, snapshot, catalog.CollectionCatalog()), snapshot.Put);
        Array.ForEach(SeasonHeartSnapshot.Capture(root, sources.Season, snapshot, catalog.SeasonCatalog()), snapshot.Put);
        Array.ForEach(ChallengeDrillSnapshot.Capture(root, sources.Challenge, snapshot, catalog.ChallengeCatalog()), snapshot.Put);
        snapshot.Put(ProfileSnapshot.Capture(root, sources.Profile, catalog.ProfileCatalog(), User, generation));
        snapshot.Put(CampaignSnapshot.Capture(root, sources.Campaign, snapshot, legacyDdaSourceResolved: true));
        // A missing section fails here, at the capture, and not later in a restore.
        Assert.True(snapshot.IsCompleteFor(User));
        return snapshot;
    }

    /// <summary>An empty save with the snapshot applied to it, and what the device would hold beside it.</summary>
    public static (GameData Root, Sources Stored) Restore(ProgressSnapshot snapshot)
    {
        var catalog = Json.Read<BackupCatalog>(snapshot.SourceCatalogJson!)!;
        var clock = new DateTimeOffset(snapshot.CapturedAtUtcTicks, TimeSpan.Zero);
        var generation = snapshot.GenerationId!;
        // Only the settings come from the running game; progress has to come from the snapshot.
        var root = new GameData { Player = new(), Settings = GlobalVariables.GameData.Settings };
        // Campaign goes first because its last opened number is passed to the challenge section
        // below.
        var campaign = CampaignSnapshot.ApplyToStaged(root, snapshot, targetPlayerSession: 1);
        PurchaseDeliverySnapshot.Apply(snapshot.Find(PurchaseDeliverySnapshot.OwnerId)!, User, generation, root);
        var album = CollectionRollingSnapshot.ApplyToStaged(root, snapshot, catalog.CollectionCatalog());
        var files = ChallengeDrillSnapshot.ApplyToStaged(root, snapshot, catalog.ChallengeCatalog(), catalog.ChallengeCatalog(), campaign.LastOpedenVudoNumber);
        var season = SeasonHeartSnapshot.ApplyToStaged(root, snapshot, catalog.SeasonCatalog(), 5, clock, preserveSourceRewardLayout: false);
        var profile = ProfileSnapshot.Read(snapshot.Find(ProfileSnapshot.OwnerId), User, generation);
        var unlocks = ProfileSnapshot.ApplyToStaged(root, profile, catalog.ProfileCatalog(), User, generation);
        // Runs after the last section, since it judges the root as a whole.
        GameDataValidation.ValidateForSave(root);
        return (root, new(
            new() { MaxReachedVudoNumber = campaign.MaxReachedVudoNumber, TotalPlaySeconds = campaign.TotalPlaySeconds },
            unlocks,
            new() { GenerationId = generation, State = StateOf(album), Json = album },
            new()
            {
                GenerationId = generation, Clock = clock, SeasonState = StateOf(season.SeasonJson), SeasonJson = season.SeasonJson,
                LegacyPacksState = StateOf(season.LegacyPacksJson), LegacyPacksJson = season.LegacyPacksJson, HeartState = StateOf(season.Hearts), Hearts = season.Hearts,
            },
            new()
            {
                GenerationId = generation, ChallengeState = StateOf(files.Challenge), Challenge = files.Challenge,
                DrillState = StateOf(files.Drill), Drill = files.Drill, LegacyDrillState = SnapshotSectionState.Missing,
            }));

        // Ties state and content together: a part that the snapshot didn't yield is marked Missing
        // and never Present with a null value.
        static SnapshotSectionState StateOf(object? value) => value is null ? SnapshotSectionState.Missing : SnapshotSectionState.Present;
    }

    /// <summary>
    /// Holds what the game stores outside its main save, one part for each reader in Capture.
    /// </summary>
    public sealed record Sources(
        CampaignPreferences Campaign, ProfileSnapshotPreferences Profile, CollectionSnapshotSource Collection, SeasonHeartSource Season,
        ChallengeDrillSource Challenge);
}
