using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Replaces the progress on this device. A step that fails throws, and <see cref="Recover"/> goes on with the old progress: up to
/// <see cref="Install"/> that is still in its place, and from then on the journal can put it back.
/// </summary>
public sealed partial class CloudRestoreRuntime
{
    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord ?? throw new InvalidOperationException("The configuration is missing.");

    static DateTimeOffset Now => TimeZoneInfo.ConvertTime(new DateTimeOffset(Time.UtcNow.Ticks, TimeSpan.Zero), Time.Zone);

    /// <summary>Returns which progress was installed: "Local", "Cloud", or "NoCloud" if the cloud had none.</summary>
    async Task<string> SelectAndInstall(RestoreRequest request)
    {
        var candidates = await ReadCandidates(request);
        var selection = await Choose(candidates);
        var token = Authorize(candidates, selection.Selected!);
        var projection = await Project(candidates, selection, token);
        await RequireUnchangedCloud(candidates, selection.CloudHead);
        Install(candidates, selection, projection, token);
        Finish(candidates, selection);
        return candidates.IsMissingInCloud ? "NoCloud" : selection.SelectedCloud ? "Cloud" : "Local";
    }

    /// <summary>
    /// Chooses among the candidates and notes the choice in the request's file, which is all that it writes. A failure leaves the request
    /// without a choice.
    /// </summary>
    async Task<RestoreSelection> Choose(Candidates candidates)
    {
        var (request, userId) = (candidates.Request, candidates.Session.UserId);
        var selection = await Runtime.Current.Host.Work(() =>
        {
            var choice = candidates.BeginsAnew ? new() { TargetUid = userId, Selected = candidates.AccountSource }
                : candidates.IsRecovery
                ? SelectRecovery(candidates.Cloud, candidates.CloudStatus, request.Local, candidates.AcceptsRecovered, userId)
                : SelectForAccountLogin(request.Local, candidates.Cloud, candidates.CanAdoptLocal, userId, candidates.AccountSource, candidates.Record);
            return ApplyCloudScope(choice, CloudBuildEnvironment.SaveMode, candidates.AlternateFor(choice));
        });
        RequireCurrent();
        request.SelectedCloud = selection.SelectedCloud;
        files.Write(request);
        return selection;
    }

    /// <summary>
    /// Has the account permit the restore of exactly this progress. During a local recovery this first archives the repaired progress if it is
    /// somebody else's, and makes the account the owner. Neither replaces any progress.
    /// </summary>
    AccountRestoreToken Authorize(Candidates candidates, ProgressSnapshot selected)
    {
        RestoredCatalog.RequireSupportedMigration(selected, Config.DDAVersion, Config.CheckPointBucket);
        if (candidates.BeginsAnew)
            CloudAccountService.KeepRecoveredProgress(candidates.Catalog);

        if (candidates.IsRecovery)
            accounts!.PrepareRecoveryRestore(selected, startupId!);

        return accounts!.BeginRestoreOnStartup(selected, selected.GenerationId!, startupId!)
            ?? throw new InvalidOperationException("Restore source is not authorized for this startup.");
    }

    /// <summary>Works out the save and the preferences that the chosen progress becomes on this device. Writes nothing.</summary>
    async Task<RestoreProjection> Project(Candidates candidates, RestoreSelection selection, AccountRestoreToken token)
    {
        var target = CreateTarget(candidates) with { IsOwnProgress = candidates.IsLocal(selection) };
        var projection = await Runtime.Current.Host.Work(() => selection.LoginSources is not null
            ? RestoreProjection.CreateForAccountLogin(target, selection, token)
            : RestoreProjection.CreateFromSnapshot(
                target, selection.Selected!, candidates.AlternateFor(selection), candidates.Session.UserId,
                candidates.CanAdoptLocal ? candidates.Request.Local!.OwnerUserId : null));
        RequireCurrent();
        return projection;
    }

    /// <summary>Another device may have written while this one chose. The request then loses its choice, and the restore fails.</summary>
    async Task RequireUnchangedCloud(Candidates candidates, ProgressSnapshot? cloudHead)
    {
        var isUnchanged = false;
        try
        {
            isUnchanged = IsSameHead(HeadOf(await ReadHead(candidates.Store, CloudReason.Unavailable)), cloudHead);
        }
        finally
        {
            if (!isUnchanged)
            {
                candidates.Request.SelectedCloud = null;
                files.Write(candidates.Request);
            }
        }

        if (!isUnchanged)
            throw new InvalidOperationException("Cloud save changed during selection.");

        if (candidates.Request.AutomaticRefresh)
            await RequireReconciliation(candidates.Request, candidates.Catalog);
    }

    void RequireCurrent()
    {
        if (startupSession is null || !IsStartupReady(startupId!, startupSession))
            throw new OperationCanceledException("Restore account changed.");
    }

    /// <summary>Progress of another account starts from an empty save, so that nothing of the old one is left in it.</summary>
    static RestoreTarget CreateTarget(Candidates candidates)
    {
        var root = candidates.IsRecovery ? FreshAccountProgress.CreateTarget(null) : ReadLocalRoot();
        return CreateTarget(candidates.Catalog, candidates.IsRecovery || candidates.CanAdoptLocal ? root : FreshAccountProgress.CreateTarget(root));
    }

    /// <param name="root">The save to start from.</param>
    internal static RestoreTarget CreateTarget(BackupCatalog catalog, GameData root)
    {
        var session = checked(Math.Max(0, BackupPreferences.Integer("PlayerSessionCount", 0)) + 1);
        return new(root, catalog, Config.DDAVersion, Config.CheckPointBucket, session, Config.ChallengeModeHeartSetup.CModeHeartCount, Now);
    }

    internal static GameData ReadLocalRoot()
    {
        var saves = new DataManagerFacadeAdapter(DataFolder) { CaptureDiagnostics = true };
        var root = saves.Load<GameData>(SaveLoadController.MainFile, GameDataValidation.PrepareForLoad);
        Require(saves.LastReport is { Source: "Main", CandidateFailures: 0 }, "Local root requires recovery.");
        return root;
    }
}
