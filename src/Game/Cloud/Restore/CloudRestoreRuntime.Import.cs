/*
 * Prepares on the home page what the next start installs. The static entry points meet in
 * RestoreAsync, which refuses by throwing or hands over to Import. Import tries the choice against
 * the snapshot waiting in the backup journal while the game still runs, then against a fresh
 * capture once sync and play are paused. If that works, it leaves a request file and requires a
 * restart with the pause still in force; otherwise GiveBack lifts the pause.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Installs a newer cloud copy over progress that a sign-in has brought here and that was never uploaded.</summary>
public sealed partial class CloudRestoreRuntime
{
    /// <summary>The cloud copy that this run has tried to install. A restart that didn't help isn't repeated.</summary>
    string? triedImport;

    /// <summary>Called on the home page. False if the restore isn't possible now; then nothing has changed.</summary>
    public static Task<bool> RestoreAccountImportAsync(AccountSession? session, ProgressSnapshot? cloud) =>
        RestoreAsync(session, cloud, isAccountImport: true, CancellationToken.None);

    /// <summary>Always fails: only signing in restores progress.</summary>
    public static Task RestoreFromSettingsAsync(CancellationToken cancellation) => RestoreAsync(null, null, isAccountImport: false, cancellation);

    static async Task<bool> RestoreAsync(AccountSession? expected, ProgressSnapshot? cloud, bool isAccountImport, CancellationToken cancellation)
    {
        var span = CloudDiagnostics.Begin(CloudOperation.Restore, CloudProvider.None, CloudPhase.Prepare);
        if (!CloudRollout.SaveEnabled)
            throw Refuse(span, CloudReason.Disabled, "Cloud restore is paused.");

        if (!isAccountImport)
            throw Refuse(span, CloudReason.RestoreRequired, "Cloud restore requires a successful explicit account login.");

        return expected is not null && cloud is not null && await Ensured.Import(expected, cloud, span, cancellation);
    }

    /// <summary>
    /// Closes the span before the caller throws what this returns, because these refusals happen
    /// outside the try block of Import.
    /// </summary>
    static InvalidOperationException Refuse(CloudDiagnosticSpan span, CloudReason reason, string message)
    {
        span.Complete(CloudOutcome.Skipped, reason);
        return new(message);
    }

    async Task<bool> Import(AccountSession expected, ProgressSnapshot cloud, CloudDiagnosticSpan span, CancellationToken cancellation)
    {
        const string NotReady = "A linked, ready local account is required.";

        if (IsBusy || accounts is { IsBusy: true })
            throw Refuse(span, CloudReason.Busy, NotReady);

        if (accounts is not { Session: { } current } service || !service.CanRequestLocalRestore(current))
            throw Refuse(span, CloudReason.RestoreRequired, NotReady);

        if (!service.OwnsLocalProgress(expected) || !GameStateManager.IsAtHome)
            return false;

        if (cloud.GenerationId == triedImport)
        {
            span.Complete(CloudOutcome.Skipped, CloudReason.LocalFallback);
            return false;
        }

        // Tells the catch block whether there is a pause to undo. It is set before the first step
        // that pauses anything, so a journal that can't be read doesn't resume a game that was
        // never stopped.
        var hasEntered = false;
        try
        {
            // What last waited for its upload tells most refusals, without stopping the game.
            var record = ReadBackupRecord(expected.UserId);
            var catalog = await Runtime.Current.Host.Work(static () => CloudBackupRuntime.Catalog);
            if (record.Pending?.Snapshot is { } waiting && !await Runtime.Current.Host.Work(() => CanImport(record, waiting, cloud, catalog)))
            {
                span.Complete(CloudOutcome.Skipped, CloudReason.LocalFallback);
                return false;
            }

            // The awaits above let the player leave home or start other account work, so the
            // conditions are checked again before anything is paused.
            if (IsBusy || service.IsBusy || !service.OwnsLocalProgress(expected) || !GameStateManager.IsAtHome)
                return false;

            hasEntered = isLoading = true;
            CloudBackupRuntime.SuspendForRestore();
            // Blocking comes before waiting; otherwise new sync work could begin while the old
            // drains.
            AccountSyncFence.Shared.Block();
            await AccountSyncFence.Shared.WhenIdle(drainLimit, cancellation);
            // Throws instead of returning false, so that the catch block lifts the pause and
            // reports a changed session.
            if (service.Session is not { } session || session.UserId != expected.UserId || !GameStateManager.IsAtHome)
                throw new OperationCanceledException("Automatic refresh left its home boundary.");

            var local = await PauseAndCaptureAsync(session, cancellation);
            // Progress may have moved on since the first trial, so the journal is read again and
            // compared with the capture. Without a capture the trial is skipped.
            record = ReadBackupRecord(session.UserId);
            var isPossible = local is null || await Runtime.Current.Host.Work(() => CanImport(record, local, cloud, catalog));
            if (!isPossible || !GameStateManager.IsAtHome || !service.IsCurrentSession(session) || service.Session?.OperationEpoch != session.OperationEpoch)
            {
                GiveBack(service);
                span.Complete(CloudOutcome.Skipped, CloudReason.LocalFallback);
                return false;
            }

            // AutomaticRefresh makes ReadCandidates repeat the reconciliation, and AccountImport
            // makes it use CanRetryAccountImport for that. During a local recovery no request is
            // written.
            if (!CloudAccountService.IsLocalRecovery)
                files.Write(new() { TargetUid = session.UserId, Local = local, Cloud = cloud, AccountImport = true, AutomaticRefresh = true });

            captured = null;
            RequireRestart();
            span.Complete(CloudOutcome.Deferred, CloudReason.Pending);
            return true;
        }
        catch (Exception error)
        {
            var isCancelled = error is OperationCanceledException;
            span.Complete(isCancelled ? CloudOutcome.Cancelled : CloudOutcome.Failure, error switch
            {
                OperationCanceledException => CloudReason.SessionChanged,
                InvalidDataException => CloudReason.Incompatible,
                IOException => CloudReason.LocalPersistence,
                _ => CloudReason.Unavailable,
            });
            if (hasEntered)
                GiveBack(service);

            throw;
        }
    }

    /// <summary>Runs the choice of the next start, to see whether it would work.</summary>
    static bool CanImport(BackupRecord record, ProgressSnapshot local, ProgressSnapshot cloud, BackupCatalog catalog)
    {
        // False means that no import waits for its upload or that the policy refuses. Damaged or
        // conflicting candidates throw instead, which Import reports as a failure.
        if (!CanRetryAccountImport(record, local, cloud))
            return false;

        // True doesn't mean that the cloud copy wins. With level 12 here and 10 in the cloud, the
        // local progress is selected, ApplyCloudScope returns it unchanged, and its paid features
        // are checked against the cloud copy.
        var selection = SelectForAccountLogin(local, cloud, canAdoptLocal: true, record.UserId, targetArchive: null, record);
        selection = ApplyCloudScope(selection, CloudBuildEnvironment.SaveMode, alternate: null);
        RestoreProjection.RequireCompatiblePaidProgress(selection.Selected!, AlternateForSelection(selection, local, targetArchive: null), catalog);
        return true;
    }

    /// <summary>
    /// Opens the journal anew on each call and throws if it is damaged; TryReadBackupRecord turns
    /// that into null.
    /// </summary>
    static BackupRecord ReadBackupRecord(string userId) => new BackupJournal(Path.Combine(DataFolder, BackupJournal.FolderName), userId).Record;

    void GiveBack(CloudAccountService service)
    {
        service.ResumeSyncWhenIdle();
        ResumeLocalProgress();
    }
}
