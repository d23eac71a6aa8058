using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Turns the player's progress into a snapshot. All but the composers must be called on the main thread.</summary>
/// <param name="release">The content of this program, completed for its configuration.</param>
public sealed class CloudBackupCapture(BackupCatalog release)
{
    static readonly CaptureScope fullScope = new(IsMinimal: false, IsCommitted: false);

    readonly BackupCatalog release = BackupJournal.Copy(release);

    static SaveLoadController Campaign => SaveLoadController.Instance ?? throw new InvalidOperationException("Campaign is not loaded.");

    /// <summary>Saves and captures everything at once. It takes many frames, so time has to stand still.</summary>
    /// <param name="isCurrent">Whether the progress still belongs to the session.</param>
    /// <param name="recoveredAfterMissing">The progress was repaired, and the account has no copy in the cloud.</param>
    /// <exception cref="InvalidOperationException">A reward is being paid, or the account has changed.</exception>
    /// <exception cref="InvalidDataException">A source is damaged.</exception>
    /// <exception cref="IOException">A feature couldn't be saved.</exception>
    public ProgressSnapshot Capture(
        AccountSession session, Func<AccountSession, bool> isCurrent, CloudCaptureDiagnostics? diagnostics = null, bool recoveredAfterMissing = false)
    {
        diagnostics ??= new();
        var generation = Begin(session, isCurrent, diagnostics, recoveredAfterMissing, fullScope, out var clock);
        var root = Campaign.CaptureCloudRoot(recoveredAfterMissing ? session.UserId : null);
        var (sources, catalog) = ReadSources(root, generation, clock, CloudEventClock.CaptureAt(clock), diagnostics, fullScope);
        sources.Root = root;
        var context = BackupCaptureContext.Prepare(root, session.UserId, generation);
        RequireCurrent(Campaign.CloudCommittedRevision == root.SaveRevision, diagnostics, "Capture generation changed.");

        var snapshot = BackupComposer.ComposeDetached(session.UserId, catalog, sources, context, diagnostics);
        RequireCurrent(isCurrent(session), diagnostics, "Account changed during capture.");
        return snapshot;
    }

    /// <summary>Reads everything now, and starts to write the save in the background.</summary>
    /// <param name="mode">The cheapest one reads only what a purchase can have touched.</param>
    /// <returns>Composes the snapshot once the save is written. It is to be called once, on a worker.</returns>
    /// <inheritdoc cref="Capture"/>
    public Func<Task<ProgressSnapshot>> PrepareUpload(
        AccountSession session, Func<AccountSession, bool> isCurrent, CloudSaveMode mode, CloudCaptureDiagnostics? diagnostics = null)
    {
        if (!Enum.IsDefined(mode))
            throw new ArgumentOutOfRangeException(nameof(mode));

        diagnostics ??= new();
        var scope = new CaptureScope(IsMinimal: mode == CloudSaveMode.LevelCoinsAndPurchases, IsCommitted: false);
        var generation = Begin(session, isCurrent, diagnostics, recoveredAfterMissing: false, scope, out var clock);
        var freeze = Campaign.PrepareCloudRoot(out var startCommit);
        var live = GlobalVariables.GameData;
        var (sources, catalog) = ReadSources(live, generation, clock, CloudEventClock.CaptureAt(clock), diagnostics, scope);
        var bind = BackupCaptureContext.PrepareDeferred(live, session.UserId, generation);
        RequireCurrent(isCurrent(session), diagnostics, "Capture generation changed.");

        var commit = startCommit();
        return async () =>
        {
            diagnostics.Stage = CloudCaptureStage.RootCommit;
            await commit.ConfigureAwait(false);
            sources.Root ??= freeze();
            return BackupComposer.ComposeDetached(session.UserId, catalog, sources, bind(sources.Root), diagnostics);
        };
    }

    /// <summary>Captures what is on the disk, while no game is loaded. It writes nothing.</summary>
    /// <inheritdoc cref="Capture"/>
    public ProgressSnapshot CaptureCommittedAtStartup(AccountSession session, Func<AccountSession, bool> isCurrent, CloudCaptureDiagnostics? diagnostics = null)
    {
        diagnostics ??= new();
        RequireCurrent(isCurrent(session), diagnostics, "Account changed before capture.");
        diagnostics.Stage = CloudCaptureStage.SourceGuard;
        SnapshotRules.Require(!Vellacor.Migration.LegacyDDASourceStore.HasPendingRecord, "Legacy DDA source is unresolved.");

        diagnostics.Stage = CloudCaptureStage.RootCommit;
        var root = ReadCommittedRoot();
        var clock = DeviceClock;
        var (sources, catalog) = ReadSources(root, $"{Guid.NewGuid():N}", clock, ReadCommittedClock(clock), diagnostics, new(IsMinimal: false, IsCommitted: true));
        sources.Root = root;
        var snapshot = BackupComposer.Compose(session.UserId, catalog, sources, diagnostics);
        RequireCurrent(isCurrent(session), diagnostics, "Account changed during capture.");
        return snapshot;
    }

    static DateTimeOffset DeviceClock => TimeZoneInfo.ConvertTime(new DateTimeOffset(Time.UtcNow.Ticks, TimeSpan.Zero), Time.Zone);

    static void RequireCurrent(bool isCurrent, CloudCaptureDiagnostics diagnostics, string error)
    {
        diagnostics.Stage = CloudCaptureStage.Session;
        if (!isCurrent)
            throw new InvalidOperationException(error);
    }

    /// <summary>Makes every feature write what it holds back.</summary>
    /// <returns>The id of the capture.</returns>
    static string Begin(
        AccountSession session, Func<AccountSession, bool> isCurrent, CloudCaptureDiagnostics diagnostics, bool recoveredAfterMissing, CaptureScope scope,
        out DateTimeOffset clock)
    {
        RequireCurrent(isCurrent(session), diagnostics, "Account changed before capture.");
        diagnostics.Stage = CloudCaptureStage.SourceGuard;
        Campaign.RequireCloudCapture(recoveredAfterMissing ? session.UserId : null);

        var now = clock = DeviceClock;
        if (!scope.IsMinimal)
            Flush(CloudCaptureStage.ChallengeFlush, static () => ChallengeSaveLoadController.Instance?.FlushCloudBackup());

        Flush(CloudCaptureStage.DrillFlush, DrillOfferController.FlushCloudBackup);
        Flush(CloudCaptureStage.CollectionFlush, static () => Collection.CollectionSaveManager.Instance?.FlushCloudBackup());
        Flush(CloudCaptureStage.SeasonFlush, static () => SeasonPass.SeasonPassSaveManager.Instance?.FlushCloudBackup());
        Flush(CloudCaptureStage.HeartFlush, () => HeartController.Instance?.FlushCloudBackup(now));
        if (!scope.IsMinimal)
            Flush(CloudCaptureStage.LeaderboardFlush, static () => LeaderboardManager.Instance?.FlushCloudBackup());

        diagnostics.Stage = CloudCaptureStage.RootCommit;
        return $"{Guid.NewGuid():N}";

        void Flush(CloudCaptureStage stage, Action flush)
        {
            diagnostics.Stage = stage;
            flush();
        }
    }

    static GameData ReadCommittedRoot()
    {
        var files = new DataManagerFacadeAdapter { CaptureDiagnostics = true };
        var root = files.Load<GameData>(SaveLoadController.MainFile);
        GameDataValidation.ValidateForSave(root);
        SnapshotRules.Require(
            files.LastReport is { Source: "Main", CandidateFailures: 0 }
                && root is { PendingControlMigration: null, PendingScaledEconomyMigration: null, LocalRecoveryTargetStage: 0, LocalRecoveryNeedsFeatureIsolation: false },
            "Committed campaign is not ready for startup capture.");
        return root;
    }

    /// <summary>The events' time: that of the device, unless a restore has bound it to another offset.</summary>
    static DateTimeOffset ReadCommittedClock(DateTimeOffset clock) =>
        BackupPreferences.Text(CloudEventClock.PreferenceKey) is { } binding ? CloudEventClock.At(clock, binding) : clock;

    (BackupSources Sources, BackupCatalog Catalog) ReadSources(
        GameData root, string generation, DateTimeOffset clock, DateTimeOffset eventClock, CloudCaptureDiagnostics diagnostics, CaptureScope scope)
    {
        var season = diagnostics.Read(CloudCaptureStage.SeasonRead, CaptureSources.ReadSeasonPass);
        var adventure = scope.IsMinimal
            ? null
            : diagnostics.Read(CloudCaptureStage.AncientRead, () => CaptureSources.ReadAdventure(scope.IsCommitted ? null : release));
        var catalog = diagnostics.Read(CloudCaptureStage.CatalogResolve, () => release.ForSeason(season));
        if (adventure is not null)
            catalog = catalog.ForAncient(adventure);

        var keys = scope.IsMinimal ? [] : diagnostics.Read(CloudCaptureStage.PreferenceInventory, BackupPreferences.Inventory);
        catalog.Events = BackupPreferences.Events(keys, catalog.ContentHash(), catalog.AncientStages, catalog.AncientTutorials!);
        var challenge = diagnostics.Read(CloudCaptureStage.DrillRead, () => CaptureSources.ReadChallenge(root, generation, includesChallenge: !scope.IsMinimal));
        var leaderboard = scope.IsMinimal ? null : diagnostics.Read(CloudCaptureStage.LeaderboardRead, CaptureSources.ReadLeaderboard);
        return (new()
        {
            LegacyDdaResolved = true,
            Challenge = challenge,
            Campaign = diagnostics.Read(CloudCaptureStage.CampaignRead, CaptureSources.ReadCampaign),
            Profile = diagnostics.Read(CloudCaptureStage.ProfileRead, CaptureSources.ReadProfile),
            Collection = diagnostics.Read(CloudCaptureStage.CollectionRead, () => CaptureSources.ReadCollection(root, generation)),
            Season = diagnostics.Read(CloudCaptureStage.HeartRead, () => CaptureSources.ReadSeason(root, generation, clock, season)),
            Events = diagnostics.Read(CloudCaptureStage.EventPreferences, () =>
                CaptureSources.ReadEvents(root, generation, eventClock, catalog.EventCatalog(), adventure, leaderboard, scope.IsMinimal)),
            SettingsJson = diagnostics.Read(CloudCaptureStage.SettingsRead, () => CaptureSources.ReadSettings(root.Settings)),
        }, catalog);
    }

    /// <param name="IsMinimal">Only what the cheapest mode uploads.</param>
    /// <param name="IsCommitted">No game is loaded.</param>
    readonly record struct CaptureScope(bool IsMinimal, bool IsCommitted);
}
