/*
 * Turns a wanted capture into a queued upload, and settles the conflict when the cloud holds
 * another device's copy. Work starts CaptureAsync, or ReconcileAsync while the backup is in
 * conflict, without awaiting them, so both catch their own errors and use isCapturing and
 * isReconciling to hold off a second start. Either can end in TryReplaceCopyAsync, which tries to
 * put local progress over the other copy. The session can change during an await, so later steps
 * check that the upload is still current before they touch shared state.
 */
namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Captures the progress, and settles conflicts with another device.</summary>
public sealed partial class CloudBackupRuntime
{
    /// <summary>The save's <see cref="SaveLoadController.CloudPrioritySequence"/> at the last capture.</summary>
    long prioritySeen;

    async Task CaptureAsync(Upload upload)
    {
        isCapturing = true;
        // Take clears the request before the first await, so a request that arrives during the
        // capture stays set and leads to another one.
        var (detail, diagnostics) = (wanted.Take(), new CloudCaptureDiagnostics());
        var (saves, root, captureId) = (SaveLoadController.Instance!, GlobalVariables.GameData, cadence?.CaptureId);
        try
        {
            // The task is awaited only after the revision, sequence and money are read, so that
            // these aren't read frames later, when play may have changed them.
            var capture = upload.Capture!.CaptureForUploadAsync(upload.Session, accounts.OwnsLocalProgress, diagnostics);
            var (revision, sequence, names) = (root.SaveRevision, saves.CloudPrioritySequence, PaidOnDevice.DescribeForBackup(GetSetPlayerDataValues.GetMoney()));
            var full = await capture;
            var (snapshot, hash) = await Runtime.Current.Host.Work(() =>
            {
                diagnostics.Stage = CloudCaptureStage.ContentHash;
                var reduced = CloudSnapshotScope.ForUpload(full, CloudSaveMode.LevelCoinsAndPurchases, names);
                return (reduced, BackupContent.Hash(reduced));
            });
            if (!IsCurrent())
                return;

            diagnostics.Stage = CloudCaptureStage.Enqueue;
            // With level 40 captured and 55 waiting, the capture is dropped and the waiting one is
            // sent; at equal levels it is enqueued.
            if (upload.Backup.ReadReconciliationRecord()?.Pending is { Snapshot: { } waiting }
                && BackupContent.CampaignLevel(snapshot) < BackupContent.CampaignLevel(waiting))
            {
                // A restored older save must not replace what still waits.
                isSyncRequested = true;
                wanted.Succeed();
                return;
            }

            var isKept = await upload.Backup.EnqueueAsync(snapshot, hash, IsCurrent, detail);
            if (!IsCurrent())
                return;

            if (!isKept)
            {
                wanted.Request(detail);
                return;
            }

            cadence?.Acknowledge(captureId, upload.Session.UserId);
            // False lets Work rest until something is wanted or a sync is requested again.
            isSyncRequested = upload.Backup.State == CloudSaveState.Conflict
                ? await TryReplaceCopyAsync(upload, snapshot)
                : upload.Backup.HasPending;
            if (IsCurrent())
            {
                wanted.Succeed();

                // The capture's own save can have raised the number.
                prioritySeen = saves.CloudCommittedRevision == revision ? saves.CloudPrioritySequence : sequence;
            }
        }
        catch (Exception error)
        {
            // An error from a session that has ended must not mark the new session's captures as
            // failed.
            if (!IsCurrent())
                return;

            // Retries wait 5, 10 and 20 seconds; after a fourth failure only a new request starts
            // a capture.
            wanted.Fail(detail, error);
            diagnostics.Report(error);
        }
        finally
        {
            (isCapturing, nextTick) = (false, 0);
        }

        bool IsCurrent() => instance == this && !isSuspended && current == upload && SaveLoadController.Instance == saves && SaveLoadController.IsGameDataReady
            && GlobalVariables.GameData == root && accounts.OwnsLocalProgress(upload.Session);
    }

    /// <summary>Another device has written to the cloud. The conflict ends if one of the two copies holds nothing that the other lacks.</summary>
    async Task ReconcileAsync(Upload upload, double now)
    {
        isReconciling = true;
        // Each attempt counts as failed until the conflict is gone: the waits are 5, 10, 20, 40,
        // then 60 seconds, as 80 is capped.
        var wait = Math.Min(LongestReconcileSeconds, FirstReconcileSeconds * (1 << Math.Min(reconcileFailures++, 4)));
        // Noted before the awaits, because a refresh can find the copy and set nextReconcile to 0,
        // which the finally block must then leave alone.
        var isResolution = upload.Backup.ConflictSnapshot is not null;
        nextReconcile = now + wait;
        try
        {
            var backup = upload.Backup;
            if (backup.ConflictSnapshot is null)
            {
                await backup.RefreshAsync();
                if (current != upload || isSuspended)
                    return;

                if (backup.ConflictSnapshot is not null)
                    nextReconcile = 0;
                else if (backup.State != CloudSaveState.Conflict)
                    (reconcileFailures, nextReconcile, isSyncRequested) = (0, 0, backup.HasPending);
            }
            else if (backup.ImportUploadPending)
            {
                await CloudRestoreRuntime.RestoreAccountImportAsync(upload.Session, backup.ConflictSnapshot);
            }
            else if (wanted.IsRequested)
            {
                // CaptureAsync tries the replacement itself with the newer snapshot, so the
                // waiting one isn't tried first.
                await CaptureAsync(upload);
            }
            else if (backup.ReadReconciliationRecord()?.Pending?.Snapshot is { } waiting)
            {
                var isSettled = await TryReplaceCopyAsync(upload, waiting);
                if (current == upload && !isSuspended)
                    isSyncRequested = isSettled;
            }
        }
        catch (Exception error)
        {
            Report(error, CloudCaptureStage.Session);
        }
        finally
        {
            isReconciling = false;
            // Counts the wait from the end of the attempt, so that a slow one doesn't use it up.
            if (isResolution)
                nextReconcile = Time.Real + wait;
        }
    }

    /// <summary>
    /// Uploads over the copy of another device if that holds nothing that the progress lacks. Packs that were opened there are known here, too, so
    /// that none is opened twice.
    /// </summary>
    async Task<bool> TryReplaceCopyAsync(Upload upload, ProgressSnapshot progress)
    {
        var (other, catalog) = (upload.Backup.ConflictSnapshot, frozen!.Catalog);
        if (!await upload.Backup.TryRebaseUploadAsync(progress, (record, local, cloud) => CloudReconciliationPolicy.CanRebaseUpload(record, local, cloud, catalog)))
            return false;

        // Still true, since the rebase succeeded; only the album of the other device is left out.
        if (current != upload || isSuspended)
            return true;

        var album = CollectionRollingSnapshot.Read(other!, RestoredCatalog.Approve(other, catalog).CollectionCatalog()).Collection.Data;
        album?.persistedPackDeliveryIds.RemoveAll(ProgressSide.IsClaimName);
        // The snapshot just rebased was taken before the album was taken over, so another capture
        // is needed to carry it.
        if (album is not null && Collection.CollectionSaveManager.Instance?.TakeOver(album) == true)
            wanted.Request(LevelDetail);

        return true;
    }
}
