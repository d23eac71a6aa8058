using Quenmarsh.AncientAdventure;
using Quenmarsh.Leaderboard;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The device that a restore installs to.</summary>
/// <param name="Root">Its save. It is copied, never changed.</param>
/// <param name="Catalog">This release's content.</param>
/// <param name="PlayerSession">The number of the next play session.</param>
/// <param name="BaseHeartCap">The most hearts without the golden pass.</param>
public sealed record RestoreTarget(
    GameData Root, BackupCatalog Catalog, int DdaVersion, int CheckpointBucket, int PlayerSession, int BaseHeartCap, DateTimeOffset Clock)
{
    /// <summary>
    /// The snapshot was captured from this save just now, as when an account is linked. What it has no room for stays, and rewards that
    /// wait are paid.
    /// </summary>
    public bool IsOwnProgress { get; init; }

    /// <summary>Rewards that wait are paid also if this isn't the device's own progress: no other device will.</summary>
    public bool TakesOverRewards { get; init; }

    /// <summary>The last catalogue that was approved. A restore needs the same one several times.</summary>
    (string Text, BackupCatalog Catalog)? approved;

    /// <inheritdoc cref="RestoredCatalog.Approve"/>
    public BackupCatalog Approve(ProgressSnapshot? snapshot)
    {
        if (approved is { } known && snapshot?.SourceCatalogJson == known.Text)
        {
            Require(snapshot.IsCompleteFor(snapshot.OwnerUserId) && snapshot.SourceBuild == known.Catalog.Build, "Unsupported or incomplete restore snapshot.");
            return known.Catalog;
        }

        var catalog = RestoredCatalog.Approve(snapshot, Catalog);
        approved = (snapshot!.SourceCatalogJson!, catalog);
        return catalog;
    }
}

/// <summary>A snapshot applied to a copy of the device's save, and what belongs beside that. Nothing is written yet.</summary>
public sealed partial class RestoreProjection
{
    RestoreProjection(RestoreTarget target, ProgressSnapshot selected, BackupCatalog catalog)
    {
        (Target, Selected, Catalog, Root) = (target, BackupJournal.Copy(selected), catalog, Copy(target.Root));
        EventSource = this;
        ScopeLocalRoot = CloudSnapshotScope.IsReduced(selected) ? Copy(target.Root) : null;
    }

    public RestoreTarget Target { get; }

    public ProgressSnapshot Selected { get; }

    /// <summary>The content that the snapshot refers to.</summary>
    public BackupCatalog Catalog { get; }

    public GameData Root { get; }

    /// <summary>The save as it was; only for a snapshot that leaves some of it in place.</summary>
    public GameData? ScopeLocalRoot { get; }

    public CampaignRestorePreferences Campaign { get; private set; } = null!;

    public ProfileSnapshotPreferences Profile { get; set; } = null!;

    /// <summary>The album; null for none.</summary>
    public string? Collection { get; set; }

    public ChallengeDrillRestore Challenge { get; set; } = null!;

    public EventSnapshotRestore Events { get; private set; } = null!;

    /// <summary>The projection that the events come from: this one, unless those of the device stay.</summary>
    public RestoreProjection EventSource { get; private set; }

    public SeasonHeartRestorePreferences Season { get; set; } = null!;

    /// <summary>Its language is null if the snapshot names none; that of the device stays then.</summary>
    public PortableSettings Settings { get; private set; } = null!;

    /// <param name="other">The progress that wasn't chosen. What was paid for in it is kept.</param>
    /// <param name="allowedLocalOwnerId">Another account whose progress the user may take over; null for none.</param>
    /// <exception cref="InvalidDataException">The snapshot is damaged, belongs to somebody else, or doesn't fit this release.</exception>
    public static RestoreProjection CreateFromSnapshot(
        RestoreTarget target, ProgressSnapshot? selected, ProgressSnapshot? other, string targetUserId, string? allowedLocalOwnerId)
    {
        Require(
            selected is { OwnerUserId: { } owner } && (owner == targetUserId || owner == allowedLocalOwnerId), "Selected progress belongs to another account.");
        RequireSafeTarget(target, selected, other, targetUserId);
        var projection = Create(target, selected);
        projection.Join(selected.OwnerUserId == targetUserId && other?.OwnerUserId == targetUserId ? [(other, SideKind.Copy)] : [], own: null);
        return projection;
    }

    /// <summary>For a sign-in, whose candidates can belong to different accounts.</summary>
    /// <inheritdoc cref="CreateFromSnapshot"/>
    public static RestoreProjection CreateForAccountLogin(RestoreTarget target, RestoreSelection selection, AccountRestoreToken? token)
    {
        Require(
            token is { IsCurrent: true } && selection.TargetUid == token.TargetSession.UserId && selection.LoginSources is { Length: >= 1 and <= 3 }
                && selection.Selected?.Write() == token.SelectedSnapshot.Write(),
            "Login projection requires its current selected-source authorization.");
        foreach (var source in selection.LoginSources)
        {
            Require(token.CanPreserveSource(source), "Login purchase source was not authorized.");
            target.Approve(source);
        }

        RequireSafeTarget(target, selection.Selected!, other: null, selection.TargetUid);
        var (selected, kept) = (selection.Selected!, selection.Kept);
        var projection = Create(target, selected);
        projection.Join(
            selection.LoginSources.OfType<ProgressSnapshot>()
                .Where(source => source.OwnerUserId != selected.OwnerUserId || source.GenerationId != selected.GenerationId)
                .Select(source => (source, source == kept ? SideKind.Own : source.OwnerUserId == selection.TargetUid ? SideKind.Copy : SideKind.Guest)),
            kept is null ? null : Create(target with { TakesOverRewards = true }, kept));
        return projection;
    }

    /// <summary>Checks what can be checked before the game is stopped for a restore.</summary>
    public static void RequireCompatiblePaidProgress(ProgressSnapshot selected, ProgressSnapshot? other, BackupCatalog trusted)
    {
        CloudScopeRestore.RequireSafeLocal(selected, other);
        RestoredCatalog.Approve(selected, trusted);
        if (other is not null)
            RestoredCatalog.Approve(other, trusted);
    }

    static void RequireSafeTarget(RestoreTarget target, ProgressSnapshot selected, ProgressSnapshot? other, string? targetUserId)
    {
        Require(target.Root is { Player: not null, Settings: not null } && !string.IsNullOrWhiteSpace(targetUserId), "Restore target and account are required.");
        CloudScopeRestore.RequireSafeLocal(selected, other);
    }

    static RestoreProjection Create(RestoreTarget target, ProgressSnapshot selected)
    {
        var source = target.Approve(selected);
        RestoredCatalog.RequireSupportedMigration(selected, target.DdaVersion, target.CheckpointBucket);
        var projection = new RestoreProjection(target, selected, source);
        projection.ApplySections();
        projection.ApplyProfile();
        projection.ApplySettings();
        projection.Root.SaveRevision = checked(target.Root.SaveRevision + 1);
        GameDataValidation.ValidateForSave(projection.Root);
        return projection;
    }

    static GameData Copy(GameData root) => (GameData)SaveRecordTypes.Format.Read(SaveRecordTypes.Format.Write(root));

    /// <summary>Each section needs those before it: hearts are checked against the claims that pay them.</summary>
    void ApplySections()
    {
        var trusted = Target.Catalog;
        Campaign = CampaignSnapshot.ApplyToStaged(Root, Selected, Target.PlayerSession);
        PurchaseDeliverySnapshot.Apply(Section(PurchaseDeliverySnapshot.OwnerId), Selected.OwnerUserId!, Selected.GenerationId!, Root);
        Collection = CollectionRollingSnapshot.ApplyToStaged(Root, Selected, Catalog.CollectionCatalog());
        Challenge = ChallengeDrillSnapshot.ApplyToStaged(Root, Selected, Catalog.ChallengeCatalog(), trusted.ChallengeCatalog(), Campaign.LastOpedenVudoNumber);
        Events = EventSnapshot.ApplyToStaged(Root, Selected, Catalog.EventCatalog(), LeaderboardEntry.LocalPlayerId, Target.IsOwnProgress || Target.TakesOverRewards);
        ResetChangedAdventure();
        var season = Catalog.SeasonCatalog();
        Season = SeasonHeartSnapshot.ApplyToStaged(
            Root, Selected, season, Target.BaseHeartCap, Target.Clock, preserveSourceRewardLayout: season.Hash != trusted.SeasonCatalog().Hash);
    }

    void ApplyProfile()
    {
        var section = Section(ProfileSnapshot.OwnerId);
        var profile = ProfileSnapshot.Read(section, Selected.OwnerUserId!, Selected.GenerationId!);
        Profile = ProfileSnapshot.ApplyToStaged(
            Root, profile, Target.Catalog.ProfileCatalog(), Selected.OwnerUserId!, Selected.GenerationId!, section.PayloadSha256);
    }

    void ApplySettings()
    {
        var json = Section(PortableSettings.OwnerId).PayloadJson!;
        PortableSettings.Validate(json);
        Settings = Json.Read<PortableSettings>(json)!;
        if (Settings.Version == 1)
        {
            Settings.LanguageCode = Json.ReadDocument(json).Value<int?>("Language") is { } number ? LocalizationSetup.GetLanguageCodeFromLegacyPreference(number) : null;
            Settings.LanguageManuallyChanged = 1;
        }

        (Root.Settings.Sounds, Root.Settings.Musics, Root.Settings.Vibration) = (Settings.Sounds, Settings.Musics, Settings.Vibration);
    }

    /// <summary>This release has other stages than the adventure that the player was in.</summary>
    void ResetChangedAdventure()
    {
        var trusted = Target.Catalog;
        var isSame = Catalog.AncientStages == trusted.AncientStages && Catalog.EventLayoutJson == trusted.EventLayoutJson
            && Catalog.AncientTutorials!.SequenceEqual(trusted.AncientTutorials!);
        if (isSame || Events.Values.Single(static value => value.Key == AncientAdventureSaveManager.SaveKey) is not { State: SnapshotSectionState.Present } value)
            return;

        var save = EventSnapshotJson.Read<AncientAdventureSaveData>(value.Text);
        if (save.CatalogRequiresReview)
            return;

        if (AncientAdventureCatalogMigration.HasUnsettledReward(save))
        {
            save.CatalogRequiresReview = true;
        }
        else
        {
            AncientAdventureCatalogMigration.RetainOriginal(save);
            save = AncientAdventureCatalogMigration.NewCycle(save, trusted.AncientStages, save.LastEventDay, trusted.EventLayoutJson!);
            save.IsEventCompleted = true;
        }

        value.Text = EventSnapshotJson.Serialize(save);
    }

    SnapshotSection Section(string ownerId) => Selected.Sections!.Single(section => section.OwnerId == ownerId) is { State: SnapshotSectionState.Present } section
        ? section
        : throw new InvalidDataException("Required restore owner is missing: " + ownerId);
}
