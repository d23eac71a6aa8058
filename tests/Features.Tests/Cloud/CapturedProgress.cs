using Game.Tests.Features;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>Captures the running game, without the timed events, and installs the result in a copy of its save.</summary>
static class CapturedProgress
{
    public const string User = "player";

    public static BackupCatalog Catalog => ReleasedContent.Complete(ReleasedContent.Read());

    /// <summary>A player with an album, a golden pass, paid steps, a running gold rush, challenge levels and endless hearts.</summary>
    public static PlayedLevel PlayRichPlayer()
    {
        var level = new PlayedLevel(PlayedSeason.Player);
        CardPacks.EnterSeason();
        PlayedSeason.Start(step: 6, isGolden: true, bank: 300);
        Assert.True(PlayedSeason.TryClaim([1, 2, 3, 4]));
        Assert.True(PlayedSeason.TryClaim([1, 2, 3, 4], isPaidTrack: true));
        level.OpenPacks();
        level.Buy(IAPProductType.drill_offer_dolphin);
        GoldRushPlay.Win(3);
        Assert.True(GoldRushPlay.Offer.TryClaimMilestoneForPopup(0, out _));
        ChallengeModeManager.Instance!.EnsureLevelInfos();
        level.Advance(5);
        return level;
    }

    /// <summary>The sections are captured in the order of a backup.</summary>
    public static ProgressSnapshot Capture(BackupCatalog? release = null)
    {
        CollectionFlush();
        HeartController.Instance!.FlushCloudBackup(CloudEventClock.CaptureClock);
        DrillOfferController.FlushCloudBackup();
        ChallengeSaveLoadController.Instance!.FlushCloudBackup();
        var root = SaveLoadController.Instance!.CaptureCloudRoot();

        var clock = CloudEventClock.CaptureClock;
        var season = CaptureSources.ReadSeasonPass();
        var catalog = (release ?? Catalog).ForSeason(season);
        var generation = Guid.NewGuid().ToString("N");
        var snapshot = ProgressSnapshot.Create(User, generation);
        (snapshot.SourceBuild, snapshot.SourceCatalogJson) = (catalog.Build, Json.Write(catalog));
        snapshot.SourceDdaVersion = root.DDAData.LastAppliedDDAVersion;
        (snapshot.SourceCheckpointBucket, snapshot.CapturedAtUtcTicks) = (root.Player.AppliedCheckPointBucket, clock.UtcTicks);

        snapshot.Put(PurchaseDeliverySnapshot.Capture(root, User, generation));
        Put(CollectionRollingSnapshot.Capture(root, CaptureSources.ReadCollection(root, generation), snapshot, catalog.CollectionCatalog()));
        Put(SeasonHeartSnapshot.Capture(root, CaptureSources.ReadSeason(root, generation, clock, season), snapshot, catalog.SeasonCatalog()));
        Put(ChallengeDrillSnapshot.Capture(root, CaptureSources.ReadChallenge(root, generation), snapshot, catalog.ChallengeCatalog()));
        snapshot.Put(ProfileSnapshot.Capture(root, CaptureSources.ReadProfile(), catalog.ProfileCatalog(), User, generation));
        snapshot.Put(CampaignSnapshot.Capture(root, CaptureSources.ReadCampaign(), snapshot, legacyDdaSourceResolved: true));
        Assert.True(snapshot.IsCompleteFor(User));
        return snapshot;

        void Put(SnapshotSection[] sections) => Array.ForEach(sections, snapshot.Put);
    }

    /// <summary>An empty save with the snapshot applied to it.</summary>
    public static GameData Restore(ProgressSnapshot snapshot, BackupCatalog catalog)
    {
        var live = GlobalVariables.GameData;
        var staged = new GameData { Player = new(), Settings = live.Settings };
        var campaign = CampaignSnapshot.ApplyToStaged(staged, snapshot, targetPlayerSession: 1);
        PurchaseDeliverySnapshot.Apply(snapshot.Find(PurchaseDeliverySnapshot.OwnerId)!, User, snapshot.GenerationId!, staged);
        CollectionRollingSnapshot.ApplyToStaged(staged, snapshot, catalog.CollectionCatalog());
        ChallengeDrillSnapshot.ApplyToStaged(staged, snapshot, catalog.ChallengeCatalog(), catalog.ChallengeCatalog(), campaign.LastOpedenVudoNumber);
        SeasonHeartSnapshot.ApplyToStaged(staged, snapshot, catalog.SeasonCatalog(), 5, CloudEventClock.CaptureClock, preserveSourceRewardLayout: false);
        var profile = ProfileSnapshot.Read(snapshot.Find(ProfileSnapshot.OwnerId), User, snapshot.GenerationId!);
        ProfileSnapshot.ApplyToStaged(staged, profile, catalog.ProfileCatalog(), User, snapshot.GenerationId!);
        GameDataValidation.ValidateForSave(staged);
        return staged;
    }

    static void CollectionFlush()
    {
        Quenmarsh.Collection.CollectionSaveManager.Instance!.FlushCloudBackup();
        SeasonPassSaveManager.Instance!.FlushCloudBackup();
    }
}
