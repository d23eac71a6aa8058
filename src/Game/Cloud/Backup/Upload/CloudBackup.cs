using static Quenmarsh.Vellacor.Endless.CloudSave.ProgressStorageProtocol;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Uploads the captures of one account session. It reads the cloud's head first and never replaces one that this device hasn't seen. All
/// members must be used on the main thread.
/// </summary>
public sealed partial class CloudBackup
{
    const string InvalidCapture = "Backup requires a complete committed local capture.";

    readonly AccountSession session;
    readonly Func<AccountSession, bool> isCurrent;
    readonly ICloudProgressStore remote;
    readonly BackupJournal journal;
    readonly int dda;
    readonly int bucket;

    bool isActive = true;
    bool isBusy;
    int enqueuing;

    /// <param name="isCurrent">Whether the session still owns the progress on this device.</param>
    /// <param name="dda">The difficulty version of the running save.</param>
    /// <param name="bucket">Its checkpoint bucket.</param>
    /// <exception cref="InvalidDataException">The journal belongs to another account, or holds what can't be uploaded.</exception>
    public CloudBackup(AccountSession session, Func<AccountSession, bool> isCurrent, ICloudProgressStore remote, BackupJournal journal, int dda, int bucket)
    {
        ArgumentNullException.ThrowIfNull(session);
        SnapshotRules.Require(journal.Record.UserId == session.UserId, "Backup belongs to another account.");
        (this.session, this.isCurrent, this.remote, this.journal, this.dda, this.bucket) = (session, isCurrent, remote, journal, dda, bucket);
        State = Record is { AcknowledgedRevision: > 0, ImportUploadPending: false } && !HasPending ? CloudSaveState.Saved : CloudSaveState.Pending;
    }

    public CloudSaveState State { get; private set; }

    /// <summary>The cloud copy that this device must come to terms with.</summary>
    public ProgressSnapshot? ConflictSnapshot { get; private set; }

    public bool IsCurrent => isActive && isCurrent(session);

    public bool IsBusy => isBusy || enqueuing > 0;

    public bool CanCapture => IsCurrent && !IsBusy && State != CloudSaveState.Conflict;

    /// <summary>Captures that wait for their upload, up to 2.</summary>
    public int PendingCount => (Record.Attempt is null ? 0 : 1) + (Record.Pending is null ? 0 : 1);

    public bool HasPending => PendingCount > 0;

    public bool ImportUploadPending => Record.ImportUploadPending;

    public DateTime? LastSavedAtUtc => Record.AcknowledgedAtUtcTicks > 0 ? new(Record.AcknowledgedAtUtcTicks, DateTimeKind.Utc) : null;

    BackupRecord Record => journal.Record;

    /// <summary>The capture that is uploaded next.</summary>
    BackupCandidate? Next => Record.Attempt ?? Record.Pending;

    /// <summary>The stronger reason: a purchase before a level.</summary>
    public static string? MergeDetail(string? first, string? second) =>
        first == "IAP" || second == "IAP" ? "IAP"
        : first == "Level" || second == "Level" ? "Level"
        : null;

    /// <summary>Ends the work for good.</summary>
    public void Suspend() => (isActive, isReadAccepted, State) = (false, false, CloudSaveState.Unlinked);

    /// <summary>Makes the next <see cref="TickAsync"/> read the cloud at once. Returns false if that isn't possible now.</summary>
    public bool RetryNow()
    {
        if (!CanCapture)
            return false;

        (isReadAccepted, nextAttempt) = (false, 0);
        return true;
    }

    /// <summary>A copy of the journal; null while it changes.</summary>
    public BackupRecord? ReadReconciliationRecord() => IsCurrent && !IsBusy ? BackupJournal.Copy(Record) : null;

    /// <summary>Keeps a capture until it is uploaded. It replaces one that still waits.</summary>
    /// <param name="contentHash">See <see cref="BackupContent.Hash(ProgressSnapshot)"/>.</param>
    /// <param name="canPublish">Asked again whenever something else could have happened meanwhile.</param>
    /// <param name="detail">Why it was made, for the reports.</param>
    /// <returns>False if the session has ended.</returns>
    public async Task<bool> EnqueueAsync(ProgressSnapshot snapshot, string contentHash, Func<bool> canPublish, string? detail)
    {
        if (!IsWanted())
            return false;

        SnapshotRules.Require(snapshot is not null && ValidHash(contentHash), InvalidCapture);
        var capture = BackupJournal.Copy(snapshot);
        enqueuing++;
        try
        {
            var isComplete = await Runtime.Current.Host.Work(() => capture.IsCompatible(session.UserId, dda, bucket));
            if (!IsWanted())
                return false;

            SnapshotRules.Require(isComplete, InvalidCapture);
            return await Keep(capture, contentHash, IsWanted, detail);
        }
        finally
        {
            enqueuing--;
        }

        bool IsWanted() => IsCurrent && canPublish();
    }

    static BackupAnalytics? IncludeDetail(BackupAnalytics? analytics, string? detail)
    {
        var merged = MergeDetail(analytics?.Detail, detail);
        return merged == analytics?.Detail ? analytics : new() { Detail = merged, FailureReported = analytics?.FailureReported == true };
    }

    async Task<bool> Keep(ProgressSnapshot capture, string contentHash, Func<bool> isWanted, string? detail)
    {
        if (Record.Pending is { } pending && pending.ContentHash == contentHash)
        {
            pending.Analytics = IncludeDetail(pending.Analytics, detail);
            return true;
        }

        if (Record.Pending is null && Record.Attempt?.ContentHash == contentHash)
            return true;

        if (Record.ImportUploadPending || Record.Attempt is not null || Record.AcknowledgedHash != contentHash)
        {
            var isKept = await journal.ChangeAsync(
                record => record.Pending = new()
                {
                    Snapshot = capture,
                    ContentHash = contentHash,
                    OperationEpoch = session.OperationEpoch,
                    Analytics = IncludeDetail(record.Pending?.Analytics, detail),
                },
                isWanted);
            if (!isKept || !isWanted())
                return false;

            SetStateUnlessConflict(CloudSaveState.Pending);
            return true;
        }

        // The cloud has this content already.
        if (Record.Pending is not null && !await journal.ChangeAsync(static record => record.Pending = null, isWanted))
            return false;

        if (!isWanted())
            return false;

        if (isReadAccepted)
            SetStateUnlessConflict(CloudSaveState.Saved);

        return true;
    }

    void SetStateUnlessConflict(CloudSaveState state)
    {
        if (State != CloudSaveState.Conflict)
            State = state;
    }

    /// <summary>Repeats a change until it is on the disk. Returns false if the session has ended.</summary>
    async Task<bool> ChangeCurrentAsync(Action<BackupRecord> change)
    {
        while (IsCurrent)
        {
            if (await journal.ChangeAsync(change, () => IsCurrent))
                return IsCurrent;
        }

        return false;
    }
}
