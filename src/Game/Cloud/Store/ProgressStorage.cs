/*
 * Reads and uploads a save that is split into chunks under one generation id. Reading goes from
 * the head to its manifest and on to the chunks, and each step is checked against the one before.
 * Uploading runs the other way: chunks, then manifest, then one transaction that replaces the head
 * and writes a receipt; only then is an outdated generation deleted. The receipt tells a repeated
 * or interrupted upload that its commit went through. Session checks stand around the database
 * calls, so that work for an account that is no longer current is broken off.
 */
using System.Text;
using static Quenmarsh.Vellacor.Endless.CloudSave.ProgressStorageProtocol;
using Document = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The older form of the cloud save, whose payload lies uncompressed in several documents. <see cref="CloudProgressStore"/> reads it, and
/// replaces its head with the first upload. No chunk or manifest ever changes, so a repeated upload goes on where it stopped.
/// </summary>
/// <param name="isCurrent">Whether the storage may still act for that session.</param>
public sealed class ProgressStorage(IProgressDocuments documents, Func<AccountSession, bool> isCurrent)
{
    const string Head = "";

    /// <param name="acknowledgedHead">The head, if it was read before.</param>
    /// <exception cref="InvalidDataException">A document is missing or damaged.</exception>
    public async Task<CloudReadResult> Read(AccountSession session, int ddaVersion, int checkpointBucket, Document? acknowledgedHead = null)
    {
        EnsureSession(session);
        if ((acknowledgedHead ?? await ReadDocument(session, Head)) is not { } head)
            return CloudReadResult.Missing();

        // A head handed in by the caller gets the same check as one just read, because its
        // generation id goes into a path next.
        CheckHead(head);
        var generation = Text(head, "generationId");
        var manifest = await ReadDocument(session, ManifestPath(generation));
        CheckManifest(manifest, generation);
        // Ties the manifest to the head. ReadPayload compares the payload with the manifest's
        // hash, so the payload then matches the head as well.
        Require(Number(manifest, "revision") == Number(head, "revision") && Text(manifest, "snapshotHash") == Text(head, "snapshotHash"));

        var payload = await ReadPayload(session, manifest);
        var snapshot = await Runtime.Current.Host.Work(() => ReadSnapshot(payload));
        // The snapshot carries its own id and revision, which Upload set before serializing, so
        // they must agree with the head.
        Require(snapshot.GenerationId == generation && snapshot.CloudRevision == Number(head, "revision"));
        EnsureSession(session);
        return CloudReadResult.FromSnapshot(snapshot, session.UserId, ddaVersion, checkpointBucket, CommittedAt(head), null);
    }

    /// <summary>Commits the snapshot as the generation after the expected revision. Every failure becomes a status.</summary>
    public async Task<CloudWriteResult> Upload(AccountSession session, ProgressSnapshot snapshot, long expectedRevision)
    {
        // Stays null until the input has been checked and serialized. The catch block uses that to
        // tell a snapshot that was never sent from an upload that may have been committed.
        Document? manifest = null;
        try
        {
            EnsureSession(session);
            // The revision must leave room for one more below the limit; 0 means that no head is
            // expected. The id is checked because it becomes part of document paths.
            Require(expectedRevision is >= 0 and < MaxRevision && snapshot?.IsCompleteFor(session.UserId) == true && ValidId(snapshot.GenerationId));
            var frozen = BackupJournal.Copy(snapshot);
            // Must precede Write, since the revision is part of the payload and Read compares it
            // with the head's.
            frozen.CloudRevision = expectedRevision + 1;
            var payload = Utf8.GetBytes(frozen.Write());
            Require(payload.Length is > 0 and <= MaxChunks * ChunkBytes);
            manifest = NewManifest(frozen.GenerationId!, expectedRevision, payload);
            return await Upload(session, manifest, payload);
        }
        catch (Exception error)
        {
            // Without a manifest nothing was written, so the snapshot itself is at fault. With
            // one, the commit may have happened before the error, and Resolve has to look.
            return CloudProgressStore.FailureOf(error) ?? (manifest is null
                ? new(CloudWriteStatus.Incompatible, errorCode: SaveSyncError.FromException(error))
                : await Resolve(session, manifest, error));
        }
    }

    /// <summary>
    /// Utf8 throws on malformed bytes; that becomes an InvalidDataException, the one failure that
    /// Read announces for damaged data.
    /// </summary>
    static ProgressSnapshot ReadSnapshot(byte[] payload)
    {
        try
        {
            return ProgressSnapshot.Read(Utf8.GetString(payload));
        }
        catch (Exception error) when (error is DecoderFallbackException or InvalidDataException)
        {
            throw new InvalidDataException("Invalid progress snapshot encoding.");
        }
    }

    async Task<CloudWriteResult> Upload(AccountSession session, Document manifest, byte[] payload)
    {
        var generation = Text(manifest, "generationId");
        // Must come before the revision check. If an upload expecting revision 4 was committed,
        // the head is at 5, and the check below would call its repetition a conflict.
        if (await ReadDocument(session, ReceiptPath(generation)) is { } receipt)
            return await Complete(session, receipt, manifest);

        // Spares writing chunks for an upload that has already lost. Commit compares again,
        // because the head can still change until then.
        if (await ReadRevision(session) != Number(manifest, "expectedRevision"))
            return new(CloudWriteStatus.Conflict);

        var index = 0;
        foreach (var chunk in payload.Chunk(ChunkBytes))
        {
            await WriteImmutable(session, ChunkPath(generation, index), NewChunk(manifest, index, chunk));
            index++;
        }

        // Reads the chunks back and checks them against the manifest; the result isn't needed. The
        // manifest is only written once its chunks are known to be stored whole.
        await ReadPayload(session, manifest);
        await WriteImmutable(session, ManifestPath(generation), manifest);

        EnsureSession(session);
        // Commit may run more than once, so it changes nothing except through the transaction and
        // hands its findings back as a result.
        var (result, outdated) = await documents.Transaction(session.UserId, transaction => Commit(transaction, session, manifest));
        EnsureSession(session);
        if (result.Status != CloudWriteStatus.Saved)
            return result;

        // The save is committed by now. A failed deletion only shows in the result and doesn't
        // undo it.
        var isPruned = await TryPrune(session, outdated);
        // A fresh commit has no time yet, because the database sets it while storing; it is read
        // back from the receipt.
        var committedAt = result.CommittedAtUtc ?? await ReadCommitTime(session, manifest);
        EnsureSession(session);
        return new(CloudWriteStatus.Saved, result.Revision, !isPruned, committedAt);
    }

    /// <summary>Replaces the head if it still has the expected revision. Also tells which generation is outdated by that.</summary>
    async Task<(CloudWriteResult Result, string Outdated)> Commit(IProgressTransaction transaction, AccountSession session, Document manifest)
    {
        var generation = Text(manifest, "generationId");
        // The same generation may have been committed since Upload looked. The head is then
        // already replaced, so the outdated id comes from the receipt instead of being derived
        // again.
        if (await Read(ReceiptPath(generation)) is { } receipt)
            return (FromReceipt(receipt, manifest), Text(receipt, "pruneGenerationId"));

        var head = await Read(Head);
        if (RevisionOf(head) != Number(manifest, "expectedRevision"))
            return (new(CloudWriteStatus.Conflict), "");

        // Keeps the head from naming a generation whose manifest is missing or different; a
        // missing one fails the comparison too.
        Require(SameDocument(await Read(ManifestPath(generation)), manifest));
        // Head and receipt go into one transaction, so neither exists for this commit without the
        // other. Both are built from the old head.
        transaction.Write(Head, NewHead(manifest, head));
        transaction.Write(ReceiptPath(generation), NewReceipt(manifest, head));
        return (new(CloudWriteStatus.Saved, Number(manifest, "revision")), OutdatedBy(head));

        async Task<Document?> Read(string path)
        {
            EnsureSession(session);
            var document = await transaction.Read(path);
            EnsureSession(session);
            return document;
        }
    }

    /// <summary>Finds out whether an upload was committed whose answer was lost.</summary>
    async Task<CloudWriteResult> Resolve(AccountSession session, Document manifest, Exception failure)
    {
        try
        {
            // A receipt means saved. Without one, a moved head means that another upload took the
            // revision, and an unmoved head that nothing was committed.
            if (await ReadDocument(session, ReceiptPath(Text(manifest, "generationId"))) is { } receipt)
                return await Complete(session, receipt, manifest);

            if (await ReadRevision(session) != Number(manifest, "expectedRevision"))
                return new(CloudWriteStatus.Conflict);
        }
        catch (Exception error)
        {
            // If this lookup fails as well and the error has no status of its own, the result
            // below reports the first failure, not this one.
            if (CloudProgressStore.FailureOf(error) is { } result)
                return result;
        }

        return new(CloudWriteStatus.Unavailable, errorCode: SaveSyncError.FromException(failure));
    }

    /// <summary>
    /// CheckReceipt compares the receipt with the manifest, so a receipt of the same id but with
    /// another content throws instead of passing as saved.
    /// </summary>
    static CloudWriteResult FromReceipt(Document receipt, Document manifest)
    {
        CheckReceipt(receipt, manifest);
        return new(CloudWriteStatus.Saved, Number(receipt, "revision"), committedAtUtc: CommittedAt(receipt));
    }

    /// <summary>
    /// The earlier attempt may have stopped between commit and deletion, so the deletion is tried
    /// again with the id that the receipt recorded.
    /// </summary>
    async Task<CloudWriteResult> Complete(AccountSession session, Document receipt, Document manifest)
    {
        var result = FromReceipt(receipt, manifest);
        var isPruned = await TryPrune(session, Text(receipt, "pruneGenerationId"));
        EnsureSession(session);
        return new(result.Status, result.Revision, !isPruned, result.CommittedAtUtc);
    }

    /// <summary>Deletes an outdated generation. Its receipt stays.</summary>
    async Task<bool> TryPrune(AccountSession session, string generation)
    {
        if (generation is "")
            return true;

        try
        {
            var head = await ReadDocument(session, Head);
            CheckHead(head);
            // Refuses to delete a generation that the current head still names, be it as the live
            // one or a previous one.
            Require(Text(head, "generationId") != generation && !List(head, "previous").Contains(generation));
            // The manifest is deleted last, so its absence means that there is nothing left to do.
            if (await ReadDocument(session, ManifestPath(generation)) is not { } manifest)
                return true;

            CheckManifest(manifest, generation);
            Require(Number(manifest, "revision") < Number(head, "revision"));
            // Chunks go before the manifest, whose count is needed to find them. After an
            // interruption the next run skips those already gone and continues; with the manifest
            // deleted first, the rest would never be found.
            for (var i = 0; i < Number(manifest, "chunkCount"); i++)
            {
                if (await ReadDocument(session, ChunkPath(generation, i)) is not null)
                    await documents.Delete(session.UserId, ChunkPath(generation, i));
            }

            EnsureSession(session);
            await documents.Delete(session.UserId, ManifestPath(generation));
            EnsureSession(session);
            return true;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // Any failure but a cancellation ends here, so that the committed upload still counts
            // as saved.
            Log.Warning($"An outdated copy in the cloud can't be deleted: {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// Null if the receipt can't be read or doesn't fit: the save stands, only its time is unknown.
    /// </summary>
    async Task<DateTime?> ReadCommitTime(AccountSession session, Document manifest)
    {
        try
        {
            var receipt = await ReadDocument(session, ReceiptPath(Text(manifest, "generationId")));
            CheckReceipt(receipt, manifest);
            return CommittedAt(receipt);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            return null;
        }
    }

    async Task<byte[]> ReadPayload(AccountSession session, Document manifest)
    {
        var generation = Text(manifest, "generationId");
        CheckManifest(manifest, generation);
        // CheckManifest has limited the length to 4 MiB before this allocates, and has made sure
        // that the chunk sizes fill the array exactly.
        var payload = new byte[Number(manifest, "byteCount")];
        for (var i = 0; i < Number(manifest, "chunkCount"); i++)
            CheckChunk(await ReadDocument(session, ChunkPath(generation, i)), manifest, i).CopyTo(payload, i * ChunkBytes);

        Require(Hash(payload) == Text(manifest, "snapshotHash"));
        return payload;
    }

    /// <exception cref="InvalidDataException">Another content is there already.</exception>
    async Task WriteImmutable(AccountSession session, string path, Document data)
    {
        // An equal document counts as written, which lets a repeated upload pass over its finished
        // chunks.
        if (await ReadDocument(session, path) is { } existing)
        {
            Require(SameDocument(existing, data));
            return;
        }

        await documents.Write(session.UserId, path, data);
        EnsureSession(session);
    }

    async Task<long> ReadRevision(AccountSession session) => RevisionOf(await ReadDocument(session, Head));

    /// <summary>
    /// No head counts as revision 0, so a first upload expects 0 and makes 1. A head in the
    /// compressed form fails CheckHead, as its protocol version differs.
    /// </summary>
    static long RevisionOf(Document? head)
    {
        if (head is null)
            return 0;

        CheckHead(head);
        return Number(head, "revision");
    }

    /// <summary>
    /// The second check discards a document that arrived after the session had changed.
    /// </summary>
    async Task<Document?> ReadDocument(AccountSession session, string path)
    {
        EnsureSession(session);
        var document = await documents.Read(session.UserId, path);
        EnsureSession(session);
        return document;
    }

    /// <summary>
    /// An empty user id, or one with a slash, is treated like a session that has ended. TryPrune
    /// and ReadCommitTime let this exception through, so they don't hide the change.
    /// </summary>
    void EnsureSession(AccountSession? session)
    {
        if (session is not { UserId: { Length: > 0 } userId } || userId.Contains('/', StringComparison.Ordinal) || !isCurrent(session))
            throw new OperationCanceledException("Progress save account session changed.");
    }
}
