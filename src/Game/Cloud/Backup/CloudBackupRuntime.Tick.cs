using Quenmarsh.RollingOffer;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Decides once a second what may be done now.</summary>
public sealed partial class CloudBackupRuntime
{
    const double TickSeconds = 1;
    const double QuietSeconds = 1;

    /// <summary>After so long without a quiet second, backups don't wait for one: a player who always taps PLAY at once never stays at home for it.</summary>
    const double SecondsWithoutQuiet = 300;

    const double SecondsAfterFailure = 30;
    const double FirstReconcileSeconds = 5;
    const double LongestReconcileSeconds = 60;

    double nextTick;

    /// <summary>Since when nothing has happened on the home page; null while something does.</summary>
    double? quietSince;

    /// <summary>When the home page was last quiet for long enough, or the backups began.</summary>
    double lastQuietSecond = Time.Real;

    double nextReconcile;
    int reconcileFailures;

    /// <summary>The user whose conflicts <see cref="reconcileFailures"/> counts.</summary>
    string? reconciledUser;

    /// <summary>The cloud has to be read, or a capture uploaded.</summary>
    bool isSyncRequested;

    bool isCapturing;
    bool isReconciling;
    bool isReadingContent;

    static bool IsOfferStarting => DrillOfferController.Instance is { IsInitializing: true };

    /// <summary>Tries a failed backup again. False if that isn't possible now.</summary>
    public static bool RetryNow()
    {
        if (!CloudRollout.SaveEnabled || instance is not { isSuspended: false, isPaused: false } runtime || runtime.accounts.IsBusy || frozen is null
            || !SaveLoadController.IsGameDataReady || !GameStateManager.IsAtHome)
            return false;

        try
        {
            return runtime.RefreshSession() is { } upload && runtime.Retry(upload);
        }
        catch (Exception error)
        {
            Report(error, CloudCaptureStage.Retry);
            return false;
        }
    }

    /// <param name="now">Seconds of a clock that never stands still.</param>
    void Tick(double now)
    {
        if (!CloudRollout.SaveEnabled || frozen is null)
            return;

        var isQuiet = !isPaused && !isSuspended && !accounts.IsBusy && GameStateManager.IsAtHome && !GiftBox.Common.GiveRewardPopup.IsShowing
            && !(wanted.IsRequested && RollingOfferManager.BlocksCloudCapture);
        quietSince = isQuiet ? quietSince ?? now : null;
        if (now - quietSince >= QuietSeconds)
            lastQuietSecond = now;

        if (isPaused || isSuspended || now < nextTick)
            return;

        nextTick = now + TickSeconds;
        try
        {
            if (!accounts.IsBusy && RefreshSession() is { } upload)
                Work(upload, now);
        }
        catch (Exception error)
        {
            (wanted.HasFailed, nextTick) = (true, now + SecondsAfterFailure);
            Report(error, CloudCaptureStage.Session);
        }
    }

    void Work(Upload upload, double now)
    {
        var backup = upload.Backup;
        AdmitAccountImport(upload);
        wanted.RetryWhenDue(now);
        if (!wanted.IsRequested && !isSyncRequested)
            return;

        var isQuietLongEnough = quietSince is { } since && (now - since >= QuietSeconds || now - lastQuietSecond >= SecondsWithoutQuiet);
        if (isReconciling || isCapturing || !isQuietLongEnough || SaveLoadController.Instance!.HasScheduledSave)
            return;

        if ((wanted.IsRequested || backup.State == CloudSaveState.Conflict) && !HasContent(upload))
            return;

        if (backup.State == CloudSaveState.Conflict)
        {
            if (now >= nextReconcile && !backup.IsBusy && !(backup.ConflictSnapshot is not null && IsOfferStarting))
                _ = ReconcileAsync(upload, now);

            return;
        }

        if (wanted.IsRequested)
        {
            if (!backup.CanCapture || IsOfferStarting || (backup.State == CloudSaveState.Error && wanted.HasNeverFailed && !backup.RetryNow()))
                return;

            _ = CaptureAsync(upload);
            return;
        }

        if (backup.State is not (CloudSaveState.Saved or CloudSaveState.Unlinked))
            _ = backup.TickAsync(now);

        isSyncRequested = backup.State is not (CloudSaveState.Saved or CloudSaveState.Unlinked);
    }

    /// <summary>The upload of the account that owns the progress now; null if there is none.</summary>
    Upload? RefreshSession()
    {
        if (accounts.Session is not { } session || CloudAccountService.IsLocalRecovery || !Owns(session))
        {
            if (current is not null || cadence is not null)
                EndSession();

            return null;
        }

        if (current?.Session.Matches(session.UserId, session.OperationEpoch) == true)
        {
            BindCadence(session);
            return current;
        }

        current?.Backup.Suspend();
        current = null;
        var root = GlobalVariables.GameData;
        var journal = new BackupJournal(Path.Combine(Runtime.Current.Host.DataFolder, BackupJournal.FolderName), session.UserId);
        var backup = new CloudBackup(
            session, accounts.OwnsLocalProgress, CloudProgressStore.ForBackup(isSandbox: false, accounts.CanSync), journal, root.DDAData.LastAppliedDDAVersion,
            root.Player.AppliedCheckPointBucket);
        current = new(session, backup);
        isSyncRequested = backup.HasPending;
        BindCadence(session);

        if (journal.WasDamaged)
            wanted.Request(detail: null);

        // A restore that couldn't end a conflict must not start the next one at once.
        if (reconciledUser != session.UserId)
            (reconciledUser, nextReconcile, reconcileFailures) = (session.UserId, 0, 0);

        quietSince = null;
        return current;
    }

    /// <summary>Progress that a sign-in has brought here must get to the cloud without waiting for a level.</summary>
    void AdmitAccountImport(Upload upload)
    {
        if (!upload.Backup.ImportUploadPending || wanted.IsRequested || wanted.HasFailed || isSyncRequested || isCapturing)
            return;

        if (upload.Backup.HasPending)
            isSyncRequested = true;
        else
            wanted.Request(detail: null);
    }

    /// <summary>The content is read on a worker, when the first capture needs it.</summary>
    bool HasContent(Upload upload)
    {
        if (frozen!.IsReady)
        {
            upload.Capture ??= new(frozen.Catalog);
            return true;
        }

        if (!isReadingContent)
            _ = ReadContentAsync(frozen);

        return false;
    }

    async Task ReadContentAsync(FrozenContent content)
    {
        isReadingContent = true;
        try
        {
            await Runtime.Current.Host.Work(() => content.Catalog);
        }
        catch (Exception error)
        {
            // It won't be any better in this run.
            frozen = null;
            wanted.HasFailed = true;
            Report(error, CloudCaptureStage.CatalogFreeze);
        }
        finally
        {
            isReadingContent = false;
        }
    }

    bool Retry(Upload upload)
    {
        var needsCapture = wanted.IsRequested || wanted.HasFailed;
        if ((!needsCapture && !isSyncRequested) || (!upload.Backup.IsBusy && !upload.Backup.RetryNow()))
            return false;

        if (needsCapture)
            wanted.Request(detail: null);

        nextTick = 0;
        return true;
    }
}
