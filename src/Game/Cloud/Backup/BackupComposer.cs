using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Makes a snapshot of what a capture has read. It uses nothing else, so it can run on any thread.</summary>
public static class BackupComposer
{
    /// <param name="catalog">The content that the save refers to, completed for its season and its adventure.</param>
    /// <exception cref="InvalidDataException">A source is missing, or damaged.</exception>
    public static ProgressSnapshot Compose(string userId, BackupCatalog catalog, BackupSources sources, CloudCaptureDiagnostics? diagnostics = null) =>
        Compose(userId, catalog, sources, context: null, diagnostics ?? new());

    /// <summary>For a copy of the save that is detached from the running game.</summary>
    /// <exception cref="InvalidOperationException">The sources belong to another capture, or were used before.</exception>
    /// <inheritdoc cref="Compose(string, BackupCatalog, BackupSources, CloudCaptureDiagnostics?)"/>
    public static ProgressSnapshot ComposeDetached(
        string userId, BackupCatalog catalog, BackupSources sources, BackupCaptureContext context, CloudCaptureDiagnostics? diagnostics = null)
    {
        context.Begin(sources.Root!, userId, sources.Events.GenerationId!);
        return Compose(userId, catalog, sources, context, diagnostics ?? new());
    }

    static ProgressSnapshot Compose(
        string userId, BackupCatalog catalog, BackupSources sources, BackupCaptureContext? context, CloudCaptureDiagnostics diagnostics)
    {
        diagnostics.Stage = CloudCaptureStage.ComposeSources;
        Require(
            sources is { Root: { Player.HasAppliedCheckPointBucket: true, DDAData: not null }, Events: not null, LegacyDdaResolved: true },
            "Cloud capture requires complete committed sources.");
        diagnostics.Stage = CloudCaptureStage.ComposeCatalog;
        catalog.Validate();

        var (root, generation) = (sources.Root, sources.Events.GenerationId!);
        var snapshot = ProgressSnapshot.Create(userId, generation);
        (snapshot.SourceBuild, snapshot.SourceCatalogJson) = (catalog.Build, Json.Write(catalog));
        (snapshot.SourceDdaVersion, snapshot.SourceCheckpointBucket) = (root.DDAData.LastAppliedDDAVersion, root.Player.AppliedCheckPointBucket);
        snapshot.CapturedAtUtcTicks = sources.Events.Clock.UtcTicks;

        // Each section can hold hashes of those before it.
        Add(CloudCaptureStage.PurchaseDelivery, () => [PurchaseDeliverySnapshot.Capture(root, userId, generation, context)]);
        Add(CloudCaptureStage.CollectionRolling, () =>
            CollectionRollingSnapshot.Capture(root, sources.Collection, snapshot, catalog.CollectionCatalog(), context));
        Add(CloudCaptureStage.SeasonHeart, () => SeasonHeartSnapshot.Capture(root, sources.Season, snapshot, catalog.SeasonCatalog(), context));
        Add(CloudCaptureStage.ChallengeDrill, () =>
            ChallengeDrillSnapshot.Capture(root, sources.Challenge, snapshot, catalog.ChallengeCatalog(), context));
        Add(CloudCaptureStage.Profile, () => [ProfileSnapshot.Capture(root, sources.Profile, catalog.ProfileCatalog(), userId, generation)]);
        Add(CloudCaptureStage.Settings, () =>
        {
            PortableSettings.Validate(sources.SettingsJson);
            return [SnapshotSection.Present(PortableSettings.OwnerId, generation, sources.SettingsJson)];
        });
        Add(CloudCaptureStage.Events, () => EventSnapshot.Capture(root, sources.Events, snapshot, catalog.EventCatalog(), context, diagnostics));
        Add(CloudCaptureStage.Campaign, () => [CampaignSnapshot.Capture(root, sources.Campaign, snapshot, legacyDdaSourceResolved: true, context)]);

        diagnostics.Stage = CloudCaptureStage.SnapshotValidation;
        Require(snapshot.IsCompleteFor(userId), "Incomplete cloud capture.");
        return snapshot;

        void Add(CloudCaptureStage stage, Func<SnapshotSection[]> capture) => Array.ForEach(diagnostics.Read(stage, capture), snapshot.Put);
    }
}
