/*
 * Builds a snapshot in one of three ways: all at once from the loaded game, read at once but
 * composed in the background for an upload, or from the disk before a game is loaded. The two ways
 * with a loaded game start with Begin, which checks the session and makes the features flush
 * before anything is read. ReadSources and ReadEverything then collect the data under one
 * generation and one clock, and BackupComposer turns it into the snapshot. The stage in the
 * diagnostics moves along with the steps, so after an exception it tells which one failed.
 */
using Quenmarsh.Leaderboard;
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Turns the player's progress into a snapshot. All but the composers must be called on the main thread.</summary>
/// <param name="release">The content of this program, completed for its configuration.</param>
public sealed class CloudBackupCapture(BackupCatalog release)
{
    /// <summary>
    /// A copy of its own, so later changes to the caller's catalogue can't reach a capture, which
    /// may be using this one in the background. In the initializer the name means the constructor's
    /// parameter, in the methods this field.
    /// </summary>
    readonly BackupCatalog release = BackupJournal.Copy(release);

    /// <summary>
    /// Both captures of a loaded game depend on this, so they throw without a campaign. The startup
    /// capture doesn't use it.
    /// </summary>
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
        var generation = Begin(session, isCurrent, diagnostics, recoveredAfterMissing, isMinimal: false, out var clock);
        var root = Campaign.CaptureCloudRoot(recoveredAfterMissing ? session.UserId : null);
        var (sources, catalog) = ReadEverything(root, generation, clock, CloudEventClock.CaptureAt(clock), diagnostics, isCommitted: false);
        var context = BackupCaptureContext.Prepare(root, session.UserId, generation);
        // The sources were read after the root was taken. If the save has been committed again
        // meanwhile, say as revision 42 while the root has 41, they may belong to different states
        // and the capture is dropped.
        RequireCurrent(Campaign.CloudCommittedRevision == root.SaveRevision, diagnostics, "Capture generation changed.");

        var snapshot = BackupComposer.ComposeDetached(session.UserId, catalog, sources, context, diagnostics);
        // Composing takes time, so the session is checked once more before the snapshot is handed
        // out.
        RequireCurrent(isCurrent(session), diagnostics, "Account changed during capture.");
        return snapshot;
    }

    /// <summary>Captures what an upload needs. Only the reading is done at once, so it isn't felt.</summary>
    /// <inheritdoc cref="Capture"/>
    public async Task<ProgressSnapshot> CaptureForUploadAsync(
        AccountSession session, Func<AccountSession, bool> isCurrent, CloudCaptureDiagnostics diagnostics)
    {
        // The minimal form skips the flushes of the challenge and the leaderboard, as this capture
        // reads neither.
        var generation = Begin(session, isCurrent, diagnostics, recoveredAfterMissing: false, isMinimal: true, out var clock);
        // Gives two delegates for later: one starts the commit, the other yields the root for the
        // snapshot. The live data is only used for the reads up to the await.
        var freeze = Campaign.PrepareCloudRoot(out var startCommit);
        var live = GlobalVariables.GameData;
        var season = diagnostics.Read(CloudCaptureStage.SeasonRead, CaptureSources.ReadSeasonPass);
        var sources = ReadSources(live, generation, clock, season, diagnostics, isMinimal: true);
        // Taken now because the game runs on during the commit. The background work gets these
        // values and must not go back to the live data or the preferences.
        var (revision, eventClock, unlocked) = (live.SaveRevision, CloudEventClock.CaptureAt(clock), CaptureSources.ReadUnlockedLevels());
        var bind = BackupCaptureContext.PrepareDeferred(live, session.UserId, generation);
        // Comes before the commit, so that a change of account during the reads ends the capture
        // before the root is committed.
        RequireCurrent(isCurrent(session), diagnostics, "Capture generation changed.");

        diagnostics.Stage = CloudCaptureStage.RootCommit;
        // If the commit throws, the capture ends here and no snapshot is composed of progress
        // whose commit failed.
        await startCommit();
        // Freezing the root, fitting the catalogue and composing are the slow part and work on
        // what was read above. The catalogue is fitted to the season only, as no adventure was
        // read. The context is bound to the frozen root, not to the live one.
        return await Runtime.Current.Host.Work(() =>
        {
            sources.Root = freeze();
            var catalog = diagnostics.Read(CloudCaptureStage.CatalogResolve, () => release.ForSeason(season));
            sources.Events = CaptureSources.OnlyUnlockedLevels(unlocked, revision, generation, eventClock, catalog.EventCatalog());
            return BackupComposer.ComposeDetached(session.UserId, catalog, sources, bind(sources.Root), diagnostics);
        });
    }

    /// <summary>Captures what is on the disk, while no game is loaded. It writes nothing.</summary>
    /// <inheritdoc cref="Capture"/>
    public ProgressSnapshot CaptureCommittedAtStartup(AccountSession session, Func<AccountSession, bool> isCurrent, CloudCaptureDiagnostics? diagnostics = null)
    {
        diagnostics ??= new();
        RequireCurrent(isCurrent(session), diagnostics, "Account changed before capture.");
        diagnostics.Stage = CloudCaptureStage.SourceGuard;
        // ReadSources sets LegacyDdaResolved without looking, so on this path an unresolved record
        // has to be ruled out first.
        SnapshotRules.Require(!Vellacor.Migration.LegacyDDASourceStore.HasPendingRecord, "Legacy DDA source is unresolved.");

        diagnostics.Stage = CloudCaptureStage.RootCommit;
        var root = ReadCommittedRoot();
        // Read once and passed on, so that the season, the hearts and the events are all judged at
        // the same moment.
        var clock = DeviceClock;
        var (sources, catalog) = ReadEverything(root, $"{Guid.NewGuid():N}", clock, ReadCommittedClock(clock), diagnostics, isCommitted: true);
        var snapshot = BackupComposer.Compose(session.UserId, catalog, sources, diagnostics);
        RequireCurrent(isCurrent(session), diagnostics, "Account changed during capture.");
        return snapshot;
    }

    /// <summary>
    /// The UTC ticks get a zero offset first and are then moved to the zone. The instant stays the
    /// same and only the offset changes: 22:30 UTC becomes 00:30 at +02:00.
    /// </summary>
    static DateTimeOffset DeviceClock => TimeZoneInfo.ConvertTime(new DateTimeOffset(Time.UtcNow.Ticks, TimeSpan.Zero), Time.Zone);

    /// <summary>
    /// Leaves the stage at Session even when the check passes, so a caller has to set the stage of
    /// its next step itself.
    /// </summary>
    static void RequireCurrent(bool isCurrent, CloudCaptureDiagnostics diagnostics, string error)
    {
        diagnostics.Stage = CloudCaptureStage.Session;
        if (!isCurrent)
            throw new InvalidOperationException(error);
    }

    /// <summary>Makes every feature write what it holds back.</summary>
    /// <returns>The id of the capture.</returns>
    static string Begin(
        AccountSession session, Func<AccountSession, bool> isCurrent, CloudCaptureDiagnostics diagnostics, bool recoveredAfterMissing, bool isMinimal,
        out DateTimeOffset clock)
    {
        RequireCurrent(isCurrent(session), diagnostics, "Account changed before capture.");
        diagnostics.Stage = CloudCaptureStage.SourceGuard;
        // Asked before the first flush, so that a refusal comes before any feature has been made
        // to write.
        Campaign.RequireCloudCapture(recoveredAfterMissing ? session.UserId : null);

        // The local is needed because a lambda can't capture an out parameter. The hearts are thus
        // flushed for the very moment that the caller gets as its clock.
        var now = clock = DeviceClock;
        if (!isMinimal)
            Flush(CloudCaptureStage.ChallengeFlush, static () => ChallengeSaveLoadController.Instance?.FlushCloudBackup());

        Flush(CloudCaptureStage.DrillFlush, DrillOfferController.FlushCloudBackup);
        // A feature that has no instance is skipped.
        Flush(CloudCaptureStage.CollectionFlush, static () => Collection.CollectionSaveManager.Instance?.FlushCloudBackup());
        Flush(CloudCaptureStage.SeasonFlush, static () => SeasonPassSaveManager.Instance?.FlushCloudBackup());
        Flush(CloudCaptureStage.HeartFlush, () => HeartController.Instance?.FlushCloudBackup(now));
        if (!isMinimal)
            Flush(CloudCaptureStage.LeaderboardFlush, static () => LeaderboardManager.Instance?.FlushCloudBackup());

        // Set on behalf of the caller, whose next step is to take the root.
        diagnostics.Stage = CloudCaptureStage.RootCommit;
        // 32 hexadecimal digits without hyphens. The same id goes into the sources of this
        // capture.
        return $"{Guid.NewGuid():N}";

        void Flush(CloudCaptureStage stage, Action flush)
        {
            // Set before the call, so it still names the flush if that throws.
            diagnostics.Stage = stage;
            flush();
        }
    }

    static GameData ReadCommittedRoot()
    {
        var files = new DataManagerFacadeAdapter { CaptureDiagnostics = true };
        var root = files.Load<GameData>(SaveLoadController.MainFile);
        GameDataValidation.ValidateForSave(root);
        // The save must come from the main file with no failed candidate, and no migration or
        // local recovery may be unfinished. A LocalRecoveryTargetStage of 1, for example, stops
        // the capture even though the root itself is valid.
        SnapshotRules.Require(
            files.LastReport is { Source: "Main", CandidateFailures: 0 }
                && root is { PendingControlMigration: null, PendingScaledEconomyMigration: null, LocalRecoveryTargetStage: 0, LocalRecoveryNeedsFeatureIsolation: false },
            "Committed campaign is not ready for startup capture.");
        return root;
    }

    /// <summary>The events' time: that of the device, unless a restore has bound it to another offset.</summary>
    static DateTimeOffset ReadCommittedClock(DateTimeOffset clock) =>
        BackupPreferences.Text(CloudEventClock.PreferenceKey) is { } binding ? CloudEventClock.At(clock, binding) : clock;

    /// <summary>All but the events and the save itself.</summary>
    static BackupSources ReadSources(
        GameData root, string generation, DateTimeOffset clock, SeasonPassSaveData? season, CloudCaptureDiagnostics diagnostics, bool isMinimal) => new()
    {
        LegacyDdaResolved = true,
        Challenge = diagnostics.Read(CloudCaptureStage.DrillRead, () => CaptureSources.ReadChallenge(root, generation, includesChallenge: !isMinimal)),
        Campaign = diagnostics.Read(CloudCaptureStage.CampaignRead, CaptureSources.ReadCampaign),
        Profile = diagnostics.Read(CloudCaptureStage.ProfileRead, CaptureSources.ReadProfile),
        Collection = diagnostics.Read(CloudCaptureStage.CollectionRead, () => CaptureSources.ReadCollection(root, generation)),
        Season = diagnostics.Read(CloudCaptureStage.HeartRead, () => CaptureSources.ReadSeason(root, generation, clock, season)),
        SettingsJson = diagnostics.Read(CloudCaptureStage.SettingsRead, () => CaptureSources.ReadSettings(root.Settings)),
    };

    /// <param name="isCommitted">No game is loaded, so nothing is brought up to date.</param>
    (BackupSources Sources, BackupCatalog Catalog) ReadEverything(
        GameData root, string generation, DateTimeOffset clock, DateTimeOffset eventClock, CloudCaptureDiagnostics diagnostics, bool isCommitted)
    {
        var season = diagnostics.Read(CloudCaptureStage.SeasonRead, CaptureSources.ReadSeasonPass);
        var adventure = diagnostics.Read(CloudCaptureStage.AncientRead, () => CaptureSources.ReadAdventure(release, isCommitted));
        // The season and the adventure are read before this because the catalogue is fitted to
        // both.
        var catalog = diagnostics.Read(CloudCaptureStage.CatalogResolve, () => release.ForSeason(season).ForAncient(adventure));
        var keys = diagnostics.Read(CloudCaptureStage.PreferenceInventory, BackupPreferences.Inventory);
        // Has to come before EventCatalog is called below, which needs the ids found on this
        // device. The content hash is computed before the assignment takes effect.
        catalog.Events = BackupPreferences.Events(keys, catalog.ContentHash(), catalog.AncientStages, catalog.AncientTutorials!);

        var sources = ReadSources(root, generation, clock, season, diagnostics, isMinimal: false);
        var leaderboard = diagnostics.Read(CloudCaptureStage.LeaderboardRead, CaptureSources.ReadLeaderboard);
        // The events get their own clock here, while the season and the hearts were read with the
        // device's.
        sources.Events = diagnostics.Read(CloudCaptureStage.EventPreferences, () =>
            CaptureSources.ReadEvents(root, generation, eventClock, catalog.EventCatalog(), adventure, leaderboard));
        // ReadSources leaves the root and the events unset, so both are filled in here before the
        // sources can be composed.
        sources.Root = root;
        return (sources, catalog);
    }
}
