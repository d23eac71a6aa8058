/*
 * Plays a player far enough to own something in many features, captures the running game's
 * progress as a snapshot, and rebuilds a save from such a snapshot. The path runs from
 * PlayRichPlayer through Capture to Restore, though Restore takes any snapshot that carries the
 * sections it looks up. Restore lets one section after another write to a single new root and
 * collects what they return beside it. It validates the root and the settings before it hands both
 * over as backup sources.
 */
using Game.Tests.Features;
using Quenmarsh.Collection;
using Quenmarsh.Leaderboard;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>Captures the running game, and installs the result in a copy of its save.</summary>
public static class CapturedProgress
{
    public const string User = "player";

    public static BackupCatalog Catalog
    {
        get
        {
            // Runs on each read, before the catalog is fetched, so a caller needs no setup of its
            // own.
            CloudBackupRuntime.FreezeCatalog();
            return CloudBackupRuntime.Catalog;
        }
    }

    /// <summary>A player with an album, a golden pass, paid steps, a bought gold rush, challenge levels and endless hearts.</summary>
    public static PlayedLevel PlayRichPlayer()
    {
        // Comes first, because the steps below reach the game's controllers through static
        // instances.
        var level = new PlayedLevel(PlayedSeason.Player);
        CardPacks.EnterSeason();
        // Step 6 means that steps 1 to 5 are passed. The claims below take 1 to 4 on both tracks,
        // so step 5 stays passed but unclaimed. The paid track needs the golden pass.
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

    /// <summary>Everything that the running game has.</summary>
    public static ProgressSnapshot Capture() => new CloudBackupCapture(Catalog).Capture(new(User, operationEpoch: 0), static _ => true);

    /// <summary>An empty save with the snapshot applied to it, and what the device would hold beside it.</summary>
    public static BackupSources Restore(ProgressSnapshot snapshot)
    {
        // The catalog comes out of the snapshot and not from the running game, so the sections are
        // read against the content they were captured with.
        var catalog = Json.Read<BackupCatalog>(snapshot.SourceCatalogJson!)!;
        // The ticks are in UTC, hence the zero offset. The conversion keeps the instant and
        // changes only the local time and offset.
        var clock = TimeZoneInfo.ConvertTime(new DateTimeOffset(snapshot.CapturedAtUtcTicks, TimeSpan.Zero), Time.Zone);
        var generation = snapshot.GenerationId!;
        // The player starts empty, but the settings are those of the running game.
        var root = new GameData { Player = new(), Settings = GlobalVariables.GameData.Settings };
        // Goes before the challenge files, which need the last level number that it returns.
        var campaign = CampaignSnapshot.ApplyToStaged(root, snapshot, targetPlayerSession: 1);
        PurchaseDeliverySnapshot.Apply(snapshot.Find(PurchaseDeliverySnapshot.OwnerId)!, User, generation, root);
        var album = CollectionRollingSnapshot.ApplyToStaged(root, snapshot, catalog.CollectionCatalog());
        var files = ChallengeDrillSnapshot.ApplyToStaged(root, snapshot, catalog.ChallengeCatalog(), catalog.ChallengeCatalog(), campaign.LastOpedenVudoNumber);
        var events = EventSnapshot.ApplyToStaged(root, snapshot, catalog.EventCatalog(), LeaderboardEntry.LocalPlayerId, isOwnProgress: true);
        var season = SeasonHeartSnapshot.ApplyToStaged(root, snapshot, catalog.SeasonCatalog(), 5, clock, preserveSourceRewardLayout: false);
        var profile = ProfileSnapshot.Read(snapshot.Find(ProfileSnapshot.OwnerId), User, generation);
        var unlocks = ProfileSnapshot.ApplyToStaged(root, profile, catalog.ProfileCatalog(), User, generation);
        // Has to follow the last section that writes to the root, or it would check a half-filled
        // save.
        GameDataValidation.ValidateForSave(root);
        PortableSettings.Validate(snapshot.Find(PortableSettings.OwnerId)!.PayloadJson);
        // Each state is derived from the value beside it, except the legacy drill's, which is
        // fixed as missing. The events' clock is the same instant as the season's, shown at the
        // offset the events were captured with: 12:00 at +00:00 with 120 minutes becomes 14:00 at
        // +02:00.
        return new()
        {
            Root = root,
            LegacyDdaResolved = true,
            Campaign = new() { MaxReachedVudoNumber = campaign.MaxReachedVudoNumber, TotalPlaySeconds = campaign.TotalPlaySeconds },
            Profile = unlocks,
            Collection = new() { GenerationId = generation, State = StateOf(album), Json = album },
            Season = new()
            {
                GenerationId = generation, Clock = clock, SeasonState = StateOf(season.SeasonJson), SeasonJson = season.SeasonJson,
                LegacyPacksState = StateOf(season.LegacyPacksJson), LegacyPacksJson = season.LegacyPacksJson, HeartState = StateOf(season.Hearts), Hearts = season.Hearts,
            },
            Challenge = new()
            {
                GenerationId = generation, ChallengeState = StateOf(files.Challenge), Challenge = files.Challenge,
                DrillState = StateOf(files.Drill), Drill = files.Drill, LegacyDrillState = SnapshotSectionState.Missing,
            },
            Events = new()
            {
                GenerationId = generation, Clock = clock.ToOffset(TimeSpan.FromMinutes(events.SourceUtcOffsetMinutes)), Values = events.Values,
                LeaderboardState = StateOf(events.Leaderboard), Leaderboard = events.Leaderboard,
            },
            SettingsJson = snapshot.Find(PortableSettings.OwnerId)!.PayloadJson,
        };

        // Null is the only sign of a missing section, so a state can't contradict its value.
        static SnapshotSectionState StateOf(object? value) => value is null ? SnapshotSectionState.Missing : SnapshotSectionState.Present;
    }
}
