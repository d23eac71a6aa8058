/*
 * Reads and writes the journal from which a start learns whether a restore was interrupted and
 * which content to install. The intent in "active.json" is the root: its id names the other files,
 * and its hashes decide whether a content or a receipt belongs to it. A transaction is pending
 * from the moment the intent is written until a valid completion receipt exists. Stage therefore
 * writes both contents before the intent, and deletes earlier files only after it. Callers of the
 * instance methods hold the gate.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The files of the journal. "active.json" names the last transaction; its two contents and the receipts of its steps begin with its id.
/// </summary>
public sealed partial class RestoreTransaction
{
    static Intent? ReadIntent(string directory, RestoreFiles files)
    {
        var path = Path.Combine(directory, ActiveName);
        if (!File.Exists(path))
            return null;

        var intent = RestoreDocument.Open<Intent>(files.Read(path));
        // The id becomes part of file names, so only 32 hexadecimal digits are accepted, which
        // can't lead out of the folder.
        Require(
            intent.Version == 1 && Guid.TryParseExact(intent.TransactionId, "N", out _) && IsIdentifier(intent.TargetUid) && IsIdentifier(intent.BeforeUid)
                && IsIdentifier(intent.BeforeGeneration) && IsIdentifier(intent.AfterGeneration)
                && ProgressStorageProtocol.ValidHash(intent.BeforeHash) && ProgressStorageProtocol.ValidHash(intent.AfterHash),
            "Invalid restore intent.");
        // Sorted again, because RequireKeys compares the keys in order with those of the storage.
        intent.Keys = ValidKeys(intent.Keys);
        return intent;
    }

    /// <summary>
    /// A missing receipt means pending, but one that doesn't match the intent throws instead of
    /// counting as pending.
    /// </summary>
    static bool IsComplete(string directory, RestoreFiles files, Intent intent) =>
        File.Exists(PathOf(directory, intent, Completed)) && ReadReceipt(directory, files, intent, Completed) is not null;

    static Receipt ReadReceipt(string directory, RestoreFiles files, Intent intent, string kind)
    {
        var receipt = RestoreDocument.Open<Receipt>(files.Read(PathOf(directory, intent, kind)));
        Require(
            receipt.TransactionId == intent.TransactionId && receipt.TargetUid == intent.TargetUid
                && receipt.Outcome is RestoreOutcome.Applied or RestoreOutcome.RolledBack && receipt.ImageHash == HashOf(intent, receipt.Outcome),
            "Invalid restore completion receipt.");
        return receipt;
    }

    /// <summary>
    /// Any outcome but Applied gives the old content's hash, so ReadReceipt has to refuse None
    /// itself.
    /// </summary>
    static string? HashOf(Intent intent, RestoreOutcome outcome) => outcome == RestoreOutcome.Applied ? intent.AfterHash : intent.BeforeHash;

    static string PathOf(string directory, Intent intent, string kind) => Path.Combine(directory, $"{intent.TransactionId}.{kind}.json");

    string PathOf(Intent intent, string kind) => PathOf(directory, intent, kind);

    Intent? ReadPending() => ReadIntent(directory, files) is { } intent && !IsComplete(directory, files, intent) ? intent : null;

    /// <summary>Null if the content is missing or damaged, or not the one that the transaction began with.</summary>
    RestoreImage? TryReadImage(Intent intent, string kind)
    {
        // The old content can belong to another account than the new one, so each is checked
        // against its own identity.
        var (hash, userId, generation) = kind == After
            ? (intent.AfterHash, intent.TargetUid, intent.AfterGeneration)
            : (intent.BeforeHash, intent.BeforeUid, intent.BeforeGeneration);
        // Unusable content gives null instead of an exception, so that Select can fall back from
        // the new content to the old one.
        try
        {
            var content = files.Read(PathOf(intent, kind));
            if (RestoreDocument.Hash(content) != hash)
                return null;

            var image = RestoreDocument.Open<RestoreImage>(content);
            Validate(image);
            return image.UserId == userId && image.GenerationId == generation ? image : null;
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            Log.Warning($"A content of the restore can't be used ({kind}): {error.Message}");
            return null;
        }
    }

    void WriteReceipt(Intent intent, string kind, RestoreOutcome outcome) => WriteDurable(PathOf(intent, kind), RestoreDocument.Seal(new Receipt
    {
        TransactionId = intent.TransactionId,
        TargetUid = intent.TargetUid,
        ImageHash = HashOf(intent, outcome),
        Outcome = outcome,
    }));

    /// <summary>
    /// The target path gets its content only after a flushed temporary file has been read back
    /// unchanged. A failure can leave that file behind.
    /// </summary>
    void WriteDurable(string path, byte[] content)
    {
        var temporary = $"{path}.{Guid.NewGuid():N}.tmp";
        files.Write(temporary, content);
        files.Flush(temporary);
        if (!files.Read(temporary).AsSpan().SequenceEqual(content))
            throw new IOException("Restore temporary readback failed.");

        files.Commit(temporary, path);
        if (!files.Read(path).AsSpan().SequenceEqual(content))
            throw new IOException("Restore journal readback failed.");
    }

    /// <summary>Earlier transactions hold whole copies of the progress, perhaps somebody else's.</summary>
    void DeleteFinished(Intent current)
    {
        // A failure is only logged, as the new transaction is already in the journal. The next
        // Stage tries again.
        try
        {
            foreach (var path in Directory.GetFiles(directory))
            {
                var name = Path.GetFileName(path);
                // The prefix spares both contents of the current transaction. A leftover such as
                // "active.json.<id>.tmp" matches neither test and goes too.
                if (name != ActiveName && !name.StartsWith(current.TransactionId!, StringComparison.Ordinal))
                    File.Delete(path);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The files of an earlier restore could not be deleted: {error.Message}");
        }
    }

    sealed class Intent
    {
        public int Version = 1;
        public string? TransactionId;
        public string? TargetUid;
        public string? BeforeUid;
        public string? BeforeGeneration;
        public string? AfterGeneration;
        public string? BeforeHash;
        public string? AfterHash;
        public string[]? Keys;
    }

    sealed class Receipt
    {
        public string? TransactionId;
        public string? TargetUid;
        public string? ImageHash;
        public RestoreOutcome Outcome;
    }
}
