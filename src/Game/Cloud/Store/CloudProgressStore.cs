using static Quenmarsh.Vellacor.Endless.CloudSave.ProgressStorageProtocol;
using Document = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Reads and writes the account's head. It is replaced only if it still has the revision that the uploader has seen; if the answer to an
/// upload is lost, a second read tells whether it arrived. The replaced head is kept, and read in the place of a damaged one.
/// </summary>
/// <param name="isCurrent">Whether the store may still act for that session.</param>
public sealed class CloudProgressStore(IProgressDocuments documents, Func<AccountSession, bool> isCurrent) : ICloudProgressStore
{
    /// <summary>The path of the account's own document.</summary>
    const string Head = "";

    /// <summary>The head before the present one.</summary>
    const string Earlier = "earlier/head";

    readonly ProgressStorage older = new(documents, isCurrent);

    /// <summary>The store of the running game's backups.</summary>
    public static CloudProgressStore ForBackup(bool isSandbox, Func<AccountSession, bool> isCurrentSession) =>
        new(new CloudProgressDocuments(isSandbox), isCurrentSession);

    /// <summary>The store of one restore, which has blocked the fence. It is only read.</summary>
    public static CloudProgressStore ForRestore(AccountSession session, Func<AccountSession, bool> startupCurrent) =>
        new(new CloudProgressDocuments(restoreSession: session, startupCurrent: startupCurrent), startupCurrent);

    public async Task<CloudReadResult> ReadAsync(AccountSession session, int ddaVersion, int checkpointBucket)
    {
        try
        {
            if (await ReadHead(session) is not { } head)
                return CloudReadResult.Missing();

            if (!ProgressHead.IsCompressed(head))
                return await older.Read(session, ddaVersion, checkpointBucket, head);

            if (await Runtime.Current.Host.Work(() => ProgressHead.IsDamaged(head)))
                return await ReadEarlier(session, ddaVersion, checkpointBucket, ProgressHead.Revision(head));

            var snapshot = await Runtime.Current.Host.Work(() => ProgressHead.Decode(head));
            EnsureSession(session);
            return CloudReadResult.FromSnapshot(snapshot, session.UserId, ddaVersion, checkpointBucket, CommittedAt(head), null);
        }
        catch (InvalidDataException error)
        {
            return new(CloudReadStatus.Incompatible, errorCode: SaveSyncError.FromException(error));
        }
        catch (Exception error)
        {
            return CloudReadResult.Unavailable(SaveSyncError.FromException(error));
        }
    }

    public async Task<CloudWriteResult> UploadAsync(AccountSession session, ProgressSnapshot snapshot, long expectedRevision)
    {
        Document? head = null;
        try
        {
            EnsureSession(session);
            Require(snapshot is not null && expectedRevision is >= 0 and < MaxRevision && ValidId(snapshot.GenerationId));

            // The game may change the snapshot while the worker writes it.
            var frozen = BackupJournal.Copy(snapshot);
            head = await Runtime.Current.Host.Work(() => ProgressHead.Encode(frozen, session.UserId, expectedRevision));
            EnsureSession(session);
            var result = await documents.Transaction(session.UserId, transaction => Commit(transaction, session, head, expectedRevision));
            EnsureSession(session);
            return result;
        }
        catch (Exception error)
        {
            return FailureOf(error) ?? (head is null
                ? new(CloudWriteStatus.Incompatible, errorCode: SaveSyncError.FromException(error))
                : await Resolve(session, head, expectedRevision, error));
        }
    }

    /// <summary>The status of a failure that tells by itself what became of an upload; null for others.</summary>
    internal static CloudWriteResult? FailureOf(Exception error) => error switch
    {
        OperationCanceledException => new(CloudWriteStatus.SessionChanged, errorCode: SaveSyncError.FromException(error)),
        InvalidDataException => new(CloudWriteStatus.Incompatible, errorCode: SaveSyncError.FromException(error)),
        _ => null,
    };

    static void CheckStored(Document? stored)
    {
        if (stored is null)
            return;

        if (ProgressHead.IsCompressed(stored))
            ProgressHead.Check(stored);
        else
            CheckHead(stored);
    }

    async Task<CloudReadResult> ReadEarlier(AccountSession session, int ddaVersion, int checkpointBucket, long revision)
    {
        Log.Warning($"The cloud copy with revision {revision} is damaged.");
        EnsureSession(session);
        var earlier = await documents.Read(session.UserId, Earlier);
        EnsureSession(session);
        var snapshot = earlier is null ? null : await Runtime.Current.Host.Work(() => ProgressHead.IsDamaged(earlier) ? null : ProgressHead.Decode(earlier));
        EnsureSession(session);
        snapshot?.CloudRevision = revision;
        var read = CloudReadResult.FromSnapshot(
            snapshot, session.UserId, ddaVersion, checkpointBucket, CommittedAt(earlier), SaveSyncError.FromException(new InvalidDataException()));
        return new(read.Status, read.Snapshot, read.CommittedAtUtc, read.MigrationSource, read.ErrorCode) { DamagedRevision = revision };
    }

    /// <summary>Recognises an upload that has already arrived; null if the stored head is another one.</summary>
    static CloudWriteResult? Existing(Document? stored, Document head, long expectedRevision)
    {
        if (stored is null || Text(stored, "generationId") != Text(head, "generationId"))
            return null;

        Require(Text(stored, "snapshotHash") == Text(head, "snapshotHash") && ProgressHead.Revision(stored) == expectedRevision + 1);
        return new(CloudWriteStatus.Saved, expectedRevision + 1, committedAtUtc: CommittedAt(stored));
    }

    async Task<CloudWriteResult> Commit(IProgressTransaction transaction, AccountSession session, Document head, long expectedRevision)
    {
        EnsureSession(session);
        var stored = await transaction.Read(Head);
        EnsureSession(session);
        var isCompressed = stored is not null && ProgressHead.IsCompressed(stored);
        var isDamaged = isCompressed && await Runtime.Current.Host.Work(() => ProgressHead.IsDamaged(stored!));
        EnsureSession(session);
        if (!isDamaged)
        {
            CheckStored(stored);
            if (Existing(stored, head, expectedRevision) is { } existing)
                return existing;
        }

        if (ProgressHead.Revision(stored) != expectedRevision)
            return new(CloudWriteStatus.Conflict);

        if (isCompressed && !isDamaged)
            transaction.Write(Earlier, stored!);

        transaction.Write(Head, head);
        return new(CloudWriteStatus.Saved, expectedRevision + 1);
    }

    /// <summary>Finds out whether an upload arrived whose answer was lost.</summary>
    async Task<CloudWriteResult> Resolve(AccountSession session, Document head, long expectedRevision, Exception failure)
    {
        try
        {
            var stored = await ReadHead(session);
            CheckStored(stored);
            if (Existing(stored, head, expectedRevision) is { } existing)
                return existing;

            if (ProgressHead.Revision(stored) != expectedRevision)
                return new(CloudWriteStatus.Conflict);
        }
        catch (Exception error)
        {
            if (FailureOf(error) is { } result)
                return result;
        }

        return new(CloudWriteStatus.Unavailable, errorCode: SaveSyncError.FromException(failure));
    }

    async Task<Document?> ReadHead(AccountSession session)
    {
        EnsureSession(session);
        var head = await documents.Read(session.UserId, Head);
        EnsureSession(session);
        return head;
    }

    void EnsureSession(AccountSession? session)
    {
        if (session is null || !isCurrent(session))
            throw new OperationCanceledException("Progress save account changed.");
    }
}
