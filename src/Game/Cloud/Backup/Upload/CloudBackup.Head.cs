namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Reading the cloud's head, and deciding whether this device may replace it.</summary>
public sealed partial class CloudBackup
{
    /// <summary>The head was read, and the next upload may replace it.</summary>
    bool isReadAccepted;

    /// <summary>The last head that was read or written.</summary>
    ProgressSnapshot? knownHead;

    int knownLevel;

    /// <summary>Reads the head again without uploading anything, to end a conflict.</summary>
    public async Task RefreshAsync()
    {
        if (!IsCurrent || IsBusy)
            return;

        isBusy = true;
        var span = CloudDiagnostics.Begin(CloudOperation.Read, CloudProvider.None, CloudPhase.Action);
        try
        {
            var read = await remote.ReadAsync(session, dda, bucket);
            if (!IsCurrent)
            {
                span.Complete(CloudOutcome.Cancelled, CloudReason.SessionChanged);
                return;
            }

            if (read.Status == CloudReadStatus.Unavailable)
            {
                isReadAccepted = false;
                span.Complete(CloudOutcome.Deferred, CloudReason.Unavailable, pendingCount: PendingCount);
                return;
            }

            isReadAccepted = await AcceptReadAsync(read, updatesAcknowledgementTime: false);
            if (!IsCurrent)
            {
                span.Complete(CloudOutcome.Cancelled, CloudReason.SessionChanged);
                return;
            }

            State = !isReadAccepted ? CloudSaveState.Conflict
                : HasPending || Record.AcknowledgedRevision == 0 ? CloudSaveState.Pending
                : CloudSaveState.Saved;
            Complete(span, read);
        }
        catch (Exception error)
        {
            Log.Warning($"The cloud copy could not be read: {SaveSyncError.FromException(error)}");
            if (IsCurrent)
                isReadAccepted = false;

            span.Complete(CloudOutcome.Deferred, CloudReason.Unavailable, pendingCount: PendingCount);
        }
        finally
        {
            isBusy = false;
        }
    }

    /// <summary>Ends a conflict by uploading further progress over the cloud's head.</summary>
    /// <param name="canRebase">Whether the head holds nothing that the progress lacks. It runs on a worker.</param>
    /// <returns>False if the conflict goes on.</returns>
    public async Task<bool> TryRebaseUploadAsync(ProgressSnapshot local, Func<BackupRecord, ProgressSnapshot, ProgressSnapshot, bool> canRebase)
    {
        if (!IsCurrent || IsBusy || State != CloudSaveState.Conflict || ConflictSnapshot is null || Record.Attempt is not null)
            return false;

        isBusy = true;
        try
        {
            var before = Record;
            var (record, head, capture) = (BackupJournal.Copy(before), BackupJournal.Copy(ConflictSnapshot), BackupJournal.Copy(local));
            var hashes = await Runtime.Current.Host.Work(() =>
                canRebase(record, capture, head) ? (BackupContent.Hash(head), BackupContent.Hash(capture)) : ((string Head, string Local)?)null);
            if (!IsCurrent || Record != before)
                return false;

            if (hashes is not { } hash)
            {
                ReportFailure(Record.Pending, "Conflict");
                return false;
            }

            var level = BackupContent.CampaignLevel(head);
            var isChanged = await ChangeCurrentAsync(next =>
            {
                (next.AcknowledgedGeneration, next.AcknowledgedHash) = (head.GenerationId, hash.Head);
                next.AcknowledgedRevision = next.ExpectedRevision = head.CloudRevision;
                (next.CleanHashVersion, next.AcknowledgedCleanHash) = (0, null);
                next.Pending = new()
                {
                    Snapshot = capture,
                    ContentHash = hash.Local,
                    OperationEpoch = session.OperationEpoch,
                    Analytics = next.Pending?.Snapshot?.GenerationId == capture.GenerationId ? next.Pending!.Analytics : null,
                };
            });
            if (!isChanged)
                return false;

            (knownHead, knownLevel, ConflictSnapshot) = (head, level, null);
            (isReadAccepted, nextAttempt, State) = (true, 0, CloudSaveState.Pending);
            return true;
        }
        finally
        {
            isBusy = false;
        }
    }

    /// <summary>True if the head is what this device has uploaded last, or nothing is there yet.</summary>
    async Task<bool> AcceptReadAsync(CloudReadResult read, bool updatesAcknowledgementTime)
    {
        ConflictSnapshot = null;
        var record = Record;
        if (read.Status == CloudReadStatus.Missing)
        {
            // An older copy of the cloud was brought back, or its folder was changed. This device has everything that was there.
            if (record.AcknowledgedRevision != 0 && !await GoOnFromAsync(0, null))
                return false;

            (knownHead, knownLevel) = (null, 0);
            return true;
        }

        var head = read.Snapshot ?? read.MigrationSource;
        if (read.DamagedRevision > 0 && (read.DamagedRevision == record.AcknowledgedRevision || IsAcknowledged(head)))
        {
            (knownHead, knownLevel) = (null, 0);
            return await GoOnFromAsync(read.DamagedRevision, record.AcknowledgedGeneration);
        }

        if (head?.IsCompleteFor(session.UserId) != true)
            return false;

        (knownHead, knownLevel) = (BackupJournal.Copy(head), BackupContent.CampaignLevel(head));
        if (head.GenerationId == record.AcknowledgedGeneration && head.CloudRevision == record.AcknowledgedRevision)
        {
            if (updatesAcknowledgementTime && read.CommittedAtUtc is { } time && time.Ticks != record.AcknowledgedAtUtcTicks
                && !await ChangeCurrentAsync(next => next.AcknowledgedAtUtcTicks = time.Ticks))
                return false;

            return Next is not { } next || !IsBehindHead(next) || await RejectAsync(head);
        }

        // The upload arrived, and only its answer was lost. Repeating it gets the answer.
        if (record.Attempt?.Snapshot!.GenerationId == head.GenerationId && head.CloudRevision == record.ExpectedRevision + 1)
            return true;

        if (record.Attempt is not null && head.CloudRevision > record.ExpectedRevision)
            return await RejectAsync(head);

        // The cloud was lost, or an older copy of it was brought back. If nobody has played on from that, this device has all that it holds.
        if (head.CloudRevision <= record.AcknowledgedRevision)
        {
            if (head.CloudRevision < record.AcknowledgedRevision && Next is { } waiting && !IsBehindHead(waiting) && EarlierCopy.IsIn(waiting.Snapshot!, head))
                return await GoOnFromAsync(head.CloudRevision, head.GenerationId);

            if (!await GoOnFromAsync(0, null) || !await RetainRejectedAttemptAsync())
                return false;
        }

        ConflictSnapshot = BackupJournal.Copy(head);
        return false;
    }

    bool IsAcknowledged(ProgressSnapshot? head) => head?.GenerationId is { } generation && generation == Record.AcknowledgedGeneration;

    /// <summary>Lets the next upload replace a revision that isn't the last one which the cloud has acknowledged to this device.</summary>
    /// <param name="generation">What is there; null for revision 0.</param>
    /// <returns>False if the session has ended.</returns>
    Task<bool> GoOnFromAsync(long revision, string? generation) => ChangeCurrentAsync(record =>
    {
        // No content has this hash, so also an unchanged one is uploaded.
        (record.AcknowledgedGeneration, record.AcknowledgedHash) = revision == 0 ? (null, null) : (generation, BackupJournal.Hash(""));
        (record.AcknowledgedRevision, record.ExpectedRevision, record.AcknowledgedAtUtcTicks) = (revision, revision, 0);
        (record.CleanHashVersion, record.AcknowledgedCleanHash) = (0, null);
    });

    bool IsBehindHead(BackupCandidate candidate) => knownHead is not null && BackupContent.CampaignLevel(candidate.Snapshot!) < knownLevel;

    /// <summary>Puts the present upload back among the waiting ones, and notes the head that is in its way.</summary>
    /// <returns>Always false, for the callers' answers.</returns>
    async Task<bool> RejectAsync(ProgressSnapshot? head)
    {
        if (await RetainRejectedAttemptAsync())
            ConflictSnapshot = BackupJournal.Copy(head);

        return false;
    }

    /// <summary>Returns false if the session has ended.</summary>
    async Task<bool> RetainRejectedAttemptAsync() => Record.Attempt is null
        ? IsCurrent
        : await ChangeCurrentAsync(static record =>
        {
            if (record.Pending is null || BackupContent.CampaignLevel(record.Pending.Snapshot!) < BackupContent.CampaignLevel(record.Attempt!.Snapshot!))
                record.Pending = record.Attempt;

            record.Attempt = null;
        });

    void Complete(CloudDiagnosticSpan span, CloudReadResult read)
    {
        if (isReadAccepted)
            span.Complete(CloudOutcome.Success, read.Status == CloudReadStatus.Missing ? CloudReason.Missing : CloudReason.None, pendingCount: PendingCount);
        else
            span.Complete(
                CloudOutcome.Conflict, read.Status == CloudReadStatus.Incompatible ? CloudReason.Incompatible : CloudReason.ServerConflict,
                pendingCount: PendingCount);
    }
}
