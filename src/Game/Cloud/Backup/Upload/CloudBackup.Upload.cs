/*
 * Drives the backup from repeated calls of TickAsync, each of which makes at most one read and one
 * upload. The head must be accepted first; then the pending capture becomes the record's attempt,
 * is uploaded, and is acknowledged, put back or tried again later. The attempt stays in the record
 * until its outcome is known, so a lost answer leads to the same upload again. Sessions can end
 * during any await, so IsCurrent is checked before an answer changes the state. Clearing
 * isReadAccepted forces a new read before the next upload.
 */
namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The uploads, and the waits between attempts.</summary>
public sealed partial class CloudBackup
{
    /// <summary>
    /// Caps the doubling waits: 2, 4, 8, 16 and 32 seconds, then 60 instead of 64.
    /// </summary>
    const int LongestWaitSeconds = 60;

    /// <summary>After so many failures in a row, the wait no longer grows and the failure is reported.</summary>
    const int ReportedFailures = 6;

    /// <summary>The folder of the cloud can't be opened.</summary>
    static readonly string offlineCode = SaveSyncError.Code(nameof(CloudDatabaseError.Unavailable));

    /// <summary>
    /// Failures in a row. An acknowledged upload resets the count; a successful read alone doesn't.
    /// </summary>
    int failures;
    /// <summary>
    /// The earliest time for the next try, on the clock of TickAsync's argument; 0 means no wait.
    /// </summary>
    double nextAttempt;
    /// <summary>
    /// What the last check in IsFolderBackAsync found.
    /// </summary>
    bool isFolderAway;

    /// <summary>Does the next step: reads the head, uploads a capture, or nothing. It never fails; <see cref="State"/> tells how it went.</summary>
    /// <param name="now">Seconds of a clock that never stands still.</param>
    public async Task TickAsync(double now)
    {
        // During a wait only the Offline state gets past here, so that the folder can be checked
        // on each tick.
        if (!CanCapture || (now < nextAttempt && State != CloudSaveState.Offline))
            return;

        // Set before the first await, so that RefreshAsync and TryRebaseUploadAsync turn away
        // while a tick is under way.
        isBusy = true;
        try
        {
            // Once the wait is over, the folder isn't checked and the read goes ahead.
            if (now < nextAttempt && !await IsFolderBackAsync())
                return;

            if (!isReadAccepted && !await ReadHeadAsync(now))
                return;

            if (await ChooseAttemptAsync() is { } attempt)
                await UploadAsync(attempt, now);
        }
        catch (Exception error)
        {
            Retry(now, error);
        }
        finally
        {
            isBusy = false;
        }
    }

    /// <summary>True once, when the folder of the cloud can be opened again. Then nothing needs to wait any longer.</summary>
    async Task<bool> IsFolderBackAsync()
    {
        // The old value is read before the await. The folder must have been found away by an
        // earlier check: away, away, there gives false, false, true. If the first check already
        // finds it there, the usual wait goes on.
        var (wasAway, isThere) = (isFolderAway, await ICloudDatabase.Current.IsReachableAsync());
        isFolderAway = !isThere;
        return wasAway && isThere && IsCurrent;
    }

    /// <summary>Returns true if the uploads may go on.</summary>
    async Task<bool> ReadHeadAsync(double now)
    {
        State = CloudSaveState.Loading;
        var span = CloudDiagnostics.Begin(CloudOperation.Read, CloudProvider.None, CloudPhase.Action);
        try
        {
            var read = await remote.ReadAsync(session, dda, bucket);
            if (!IsCurrent)
            {
                span.Complete(CloudOutcome.Cancelled, CloudReason.SessionChanged);
                return false;
            }

            if (read.Status == CloudReadStatus.Unavailable)
            {
                span.Complete(CloudOutcome.Deferred, CloudReason.Unavailable, pendingCount: PendingCount);
                Retry(now, read.ErrorCode);
                return false;
            }

            var isAccepted = await AcceptReadAsync(read, updatesAcknowledgementTime: true);
            // AcceptReadAsync also returns false when the session has ended, which must not be
            // shown as a conflict.
            if (!IsCurrent)
            {
                span.Complete(CloudOutcome.Cancelled, CloudReason.SessionChanged);
                return false;
            }

            // Must come before Complete, which chooses the outcome by this field.
            isReadAccepted = isAccepted;
            if (!isAccepted)
            {
                State = CloudSaveState.Conflict;
                ReportFailure(Next, read.ErrorCode ?? (read.Status == CloudReadStatus.Incompatible ? "Incompatible" : "Conflict"));
            }

            Complete(span, read);
            return isAccepted;
        }
        catch
        {
            // Only closes the span; TickAsync catches the error and sets the wait.
            span.Complete(CloudOutcome.Failure, CloudReason.Error, pendingCount: PendingCount);
            throw;
        }
    }

    /// <summary>Makes the waiting capture the one to upload. Returns null if there is none, or the cloud is further on.</summary>
    async Task<BackupCandidate?> ChooseAttemptAsync()
    {
        // A capture at campaign level 40 doesn't replace a head at level 42. An equal level may go
        // on.
        if (Next is { } next && IsBehindHead(next))
        {
            await RejectAsync(knownHead);
            // RejectAsync notes the head only if the record could be changed, so an ended session
            // isn't reported as a conflict.
            if (ConflictSnapshot is not null)
            {
                State = CloudSaveState.Conflict;
                ReportFailure(next, "Conflict");
            }

            return null;
        }

        if (Record is { Attempt: null, Pending: not null })
        {
            // The expected revision is fixed here together with the attempt. After acknowledged
            // revision 7 it is 7, and the upload must become 8. An attempt that already exists
            // keeps its own expected revision when it is repeated.
            var isPromoted = await ChangeCurrentAsync(static record =>
                (record.Attempt, record.Pending, record.ExpectedRevision) = (record.Pending, null, record.AcknowledgedRevision));
            if (!isPromoted)
                return null;
        }

        // Nothing is left to upload. At revision 0 the cloud has acknowledged nothing yet, so that
        // isn't shown as saved.
        if (Record.Attempt is null)
            State = Record.AcknowledgedRevision > 0 ? CloudSaveState.Saved : CloudSaveState.Pending;

        return Record.Attempt;
    }

    async Task UploadAsync(BackupCandidate attempt, double now)
    {
        State = CloudSaveState.Pending;
        var expected = Record.ExpectedRevision;
        var span = CloudDiagnostics.Begin(CloudOperation.Upload, CloudProvider.None, CloudPhase.Action);
        // Tells an error after the cloud took the snapshot from one before it, for the reason
        // given in the catch.
        var isSaved = false;
        try
        {
            var result = await remote.UploadAsync(session, BackupJournal.Copy(attempt.Snapshot!), expected);
            if (!IsCurrent)
            {
                span.Complete(CloudOutcome.Cancelled, CloudReason.SessionChanged);
                return;
            }

            switch (result.Status)
            {
                // Any other revision isn't what was asked for, so the next case treats it as a
                // failure and has the head read again.
                case CloudWriteStatus.Saved when result.Revision == expected + 1:
                    isSaved = true;
                    await AcknowledgeAsync(attempt, result, span);
                    break;
                case CloudWriteStatus.Saved:
                    span.Complete(CloudOutcome.Failure, CloudReason.InvalidResult, pendingCount: PendingCount);
                    Retry(now, result.ErrorCode ?? "InvalidResult");
                    break;
                case CloudWriteStatus.Incompatible:
                    span.Complete(CloudOutcome.Conflict, CloudReason.Incompatible, pendingCount: PendingCount);
                    await GiveWayAsync(attempt, result, now);
                    break;
                case CloudWriteStatus.Conflict:
                    // Before the journal copies the capture, so that it isn't reported again.
                    ReportFailure(attempt, result.ErrorCode ?? $"{result.Status}");
                    // The attempt goes back to pending unless a capture of at least its level
                    // already waits. The answer holds no snapshot, so the next tick reads the head
                    // to fill ConflictSnapshot. No wait is added for that.
                    if (!await RetainRejectedAttemptAsync())
                        return;

                    (ConflictSnapshot, State, isReadAccepted) = (null, CloudSaveState.Conflict, false);
                    span.Complete(CloudOutcome.Conflict, CloudReason.ServerConflict, pendingCount: PendingCount);
                    break;
                default:
                    // Unavailable and SessionChanged both keep the attempt and try it again after
                    // the wait.
                    var hasChanged = result.Status == CloudWriteStatus.SessionChanged;
                    span.Complete(
                        hasChanged ? CloudOutcome.Cancelled : CloudOutcome.Deferred, hasChanged ? CloudReason.SessionChanged : CloudReason.Unavailable,
                        pendingCount: PendingCount);
                    Retry(now, result.ErrorCode ?? $"{result.Status}");
                    break;
            }
        }
        catch
        {
            span.Complete(CloudOutcome.Failure, isSaved ? CloudReason.LocalPersistence : CloudReason.Error, pendingCount: PendingCount);
            throw;
        }
    }

    async Task AcknowledgeAsync(BackupCandidate attempt, CloudWriteResult result, CloudDiagnosticSpan span)
    {
        var snapshot = attempt.Snapshot!;
        var cleanHash = await Runtime.Current.Host.Work(() => BackupContent.RefreshHash(snapshot));
        var isNoted = await ChangeCurrentAsync(record =>
        {
            (record.AcknowledgedGeneration, record.AcknowledgedHash, record.AcknowledgedRevision) = (snapshot.GenerationId, attempt.ContentHash, result.Revision);
            // 0 stands for an unknown time; a later read of the same head can fill it in.
            record.AcknowledgedAtUtcTicks = result.CommittedAtUtc?.Ticks ?? 0;
            (record.CleanHashVersion, record.AcknowledgedCleanHash) = (1, cleanHash);
            (record.Attempt, record.ImportUploadPending) = (null, false);
            // A waiting capture with the same content is already in the cloud. A different one
            // stays and keeps the state at Pending.
            if (record.Pending?.ContentHash == attempt.ContentHash)
                record.Pending = null;
        });
        if (!isNoted)
        {
            span.Complete(CloudOutcome.Cancelled, CloudReason.SessionChanged);
            return;
        }

        // Noted only after the record has changed. The copy gets the revision the cloud gave, and
        // later captures are measured against its level.
        knownHead = BackupJournal.Copy(snapshot);
        knownHead.CloudRevision = result.Revision;
        (knownLevel, ConflictSnapshot, failures) = (BackupContent.CampaignLevel(snapshot), null, 0);
        State = Record.Pending is null ? CloudSaveState.Saved : CloudSaveState.Pending;
        span.Complete(CloudOutcome.Success, CloudReason.None, serverAcknowledged: true, result.CleanupPending, PendingCount);
        if (attempt.Analytics is { } analytics)
            SaveSyncAnalytics.CloudBackup(analytics.Detail, errorCode: null);
    }

    /// <summary>The service will never take this capture. A newer one gets its turn; without one, the same is tried again after a wait.</summary>
    async Task GiveWayAsync(BackupCandidate attempt, CloudWriteResult result, double now)
    {
        var code = result.ErrorCode ?? $"{result.Status}";
        ReportFailure(attempt, code);
        // With a newer capture waiting, only the attempt is dropped: the read stays accepted and
        // the next tick promotes the newer one without a wait.
        if (Record.Pending is null)
            Retry(now, code);
        else
            await ChangeCurrentAsync(static record => record.Attempt = null);
    }

    void Retry(double now, Exception error)
    {
        // An error from an ended session must not change the state or the wait.
        if (IsCurrent)
            Retry(now, SaveSyncError.FromException(error));
    }

    void Retry(double now, string? errorCode)
    {
        failures++;
        (isReadAccepted, State) = (false, errorCode == offlineCode ? CloudSaveState.Offline : CloudSaveState.Error);
        // The shift stops at 6, so the number can't overflow however long the failures go on.
        nextAttempt = now + Math.Min(LongestWaitSeconds, 1 << Math.Min(failures, ReportedFailures));
        // Equality, not at least: a run of failures is reported at the sixth and not again at the
        // seventh.
        if (failures == ReportedFailures)
            ReportFailure(Next, errorCode);
    }

    /// <summary>Reports each capture at most once, and only one that has a reason.</summary>
    static void ReportFailure(BackupCandidate? candidate, string? errorCode)
    {
        if (candidate?.Analytics is not { FailureReported: false } analytics)
            return;

        // The mark is on the analytics object, which TryRebaseUploadAsync hands on for the same
        // generation, so a rebased capture isn't reported twice.
        analytics.FailureReported = true;
        SaveSyncAnalytics.CloudBackup(analytics.Detail, errorCode ?? "Unavailable");
    }
}
