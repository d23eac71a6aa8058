/*
 * Keeps one account's backup record on disk as a JSON document that carries a hash of its payload.
 * The constructor reads it into Record, or sets a damaged folder aside and starts empty. Change
 * and ChangeAsync both alter a copy, write it to a temporary file, move that over the journal and
 * only then publish the copy as Record. Validate guards both directions, through Serialize and
 * Read, so a record that could not be opened again is not written.
 */
using System.Text;
using Newtonsoft.Json;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public sealed partial class BackupJournal
{
    public const string FolderName = "VellacorCloudBackup";

    const string FileName = "backup.json";
    const string TemporaryEnd = ".tmp";
    /// <summary>
    /// 33,554,432 bytes. Serialize checks it before anything is written, and Read before the file
    /// is loaded.
    /// </summary>
    const int MaxFileLength = 32 * 1024 * 1024;

    readonly string path;
    /// <summary>
    /// Shared by all accounts and kept outside their folders, so a leftover of ChangeAsync is not
    /// mistaken by Open for an interrupted first write.
    /// </summary>
    readonly string preparing;
    readonly string userId;

    /// <param name="directory">The folder of all accounts' journals.</param>
    /// <exception cref="InvalidDataException">The disk refuses to read the file, or to set a damaged one aside.</exception>
    public BackupJournal(string directory, string userId)
    {
        if (string.IsNullOrWhiteSpace(userId))
            throw new ArgumentException("Backup requires a local owner.", nameof(userId));

        this.userId = userId;
        // The hash of the user id names the folder. If Hash gave another result, existing journals
        // would no longer be found, and the account would start with an empty record.
        path = Path.Combine(directory, Hash(userId), FileName);
        preparing = Path.Combine(directory, ".preparing");
        try
        {
            try
            {
                // Only damaged content is handled by the inner catch. Other failures, such as a
                // locked file, reach the outer one and leave the folder where it is, so a readable
                // journal isn't discarded over a passing fault.
                Record = Open();
            }
            catch (Exception error) when (error is InvalidDataException or JsonException or DecoderFallbackException)
            {
                Log.Warning($"The journal of the cloud backups is damaged and is set aside: {error.Message}");
                // Moves the whole folder, which preserves the evidence and leaves the path free
                // for a new journal. If the move fails, the outer catch refuses to open the
                // journal at all.
                Directory.Move(Folder, Files.DamagedName(Folder));
                (Record, WasDamaged) = (new() { UserId = userId }, true);
            }
        }
        catch (Exception error)
        {
            throw new InvalidDataException("Backup journal is unavailable; upload is blocked.", error);
        }
    }

    /// <summary>Only the analytics of its candidates may be changed in place.</summary>
    public BackupRecord Record { get; private set; }

    /// <summary>What the cloud has acknowledged was lost as this journal was opened.</summary>
    public bool WasDamaged { get; }

    string Folder => Path.GetDirectoryName(path)!;

    /// <summary>Applies a change on this thread. After a failure nothing has changed.</summary>
    public void Change(Action<BackupRecord> change)
    {
        // If the change throws or Serialize refuses its result, neither the disk nor Record has
        // been touched yet.
        var next = Copy(Record);
        change(next);
        var text = Serialize(next);
        Directory.CreateDirectory(Folder);
        // Lies beside the journal under a name such as backup.json.<32 hex digits>.tmp.
        // RecoverFirstWrite recognises exactly this form, so both must change together.
        var temporary = $"{path}.{Guid.NewGuid():N}{TemporaryEnd}";
        try
        {
            Write(temporary, text);
            Replace(temporary);
            if (File.ReadAllText(path) != text)
                throw new IOException("Backup journal readback failed.");
        }
        finally
        {
            // File.Delete accepts a missing file, so this also works after the temporary one has
            // been moved.
            File.Delete(temporary);
        }

        Record = next;
    }

    /// <summary>Applies a change, written on a worker.</summary>
    /// <param name="isCurrent">Asked before and after the writing.</param>
    /// <returns>False if nothing was changed, as the caller is no longer current or another change came first.</returns>
    public async Task<bool> ChangeAsync(Action<BackupRecord> change, Func<bool> isCurrent)
    {
        if (!isCurrent())
            return false;

        var before = Record;
        var next = Copy(before);
        change(next);

        // The analytics may change while the worker writes the record.
        var frozen = Copy(next);
        // Gives the worker analytics objects of its own, holding the values of this moment.
        FreezeAnalytics(frozen.Attempt);
        FreezeAnalytics(frozen.Pending);
        var temporary = Path.Combine(preparing, $"{Guid.NewGuid():N}{TemporaryEnd}");
        try
        {
            await Runtime.Current.Host.Work(() => Prepare(temporary, frozen));
            // Of two changes that start from the same Record, the first to get here wins and the
            // other returns false, instead of overwriting it. No await stands between this check
            // and the assignment of Record, so no other change on this thread can slip in.
            if (!isCurrent() || Record != before)
                return false;

            Directory.CreateDirectory(Folder);
            Files.Replace(temporary, path);
            // The file already has its new content, so a change that starts during the flush has
            // to build on this record.
            Record = next;

            // A flush can take longer than a frame.
            return await Runtime.Current.Host.Work(() =>
            {
                Files.FlushFolderOf(path);
                return true;
            });
        }
        finally
        {
            File.Delete(temporary);
        }
    }

    static void FreezeAnalytics(BackupCandidate? candidate)
    {
        // Only these two values reach the disk through ChangeAsync. A further analytics member
        // must be copied here too, or it is written with its default.
        if (candidate?.Analytics is { } analytics)
            candidate.Analytics = new() { Detail = analytics.Detail, FailureReported = analytics.FailureReported };
    }

    static void Write(string file, string text)
    {
        using var stream = new FileStream(file, FileMode.CreateNew, FileAccess.Write, FileShare.None);
        stream.Write(ProgressStorageProtocol.Utf8.GetBytes(text));
        // The bytes must be on the disk before the file takes the journal's name; otherwise a
        // power loss could leave that name on incomplete content.
        stream.Flush(flushToDisk: true);
    }

    bool Prepare(string temporary, BackupRecord record)
    {
        Directory.CreateDirectory(preparing);
        var text = Serialize(record);
        Write(temporary, text);
        return File.ReadAllText(temporary) == text ? true : throw new IOException("Backup journal preparation readback failed.");
    }

    void Replace(string temporary)
    {
        Files.Replace(temporary, path);
        Files.FlushFolderOf(path);
    }

    BackupRecord Open()
    {
        // A missing or empty folder means a new account. A folder that has entries but no journal
        // is either an interrupted first write or damage.
        if (File.Exists(path))
            return Read(path).Record;

        return Directory.Exists(Folder) && Directory.GetFileSystemEntries(Folder) is { Length: > 0 } entries ? RecoverFirstWrite(entries) : new() { UserId = userId };
    }

    (BackupRecord Record, string Text) Read(string file)
    {
        if (new FileInfo(file).Length is 0 or > MaxFileLength)
            throw new InvalidDataException("Backup journal size is invalid.");

        var text = Files.WhenFree(() => File.ReadAllText(file));
        // The hash covers the payload's exact text, so it is checked before that text is parsed.
        // An absent payload fails here as well.
        if (Json.Read<Document>(text) is not { Payload: { } payload } document || Hash(payload) != document.Hash)
            throw new InvalidDataException("Backup journal checksum failed.");

        var record = Json.Read<BackupRecord>(payload);
        Validate(record);
        return (record, text);
    }

    string Serialize(BackupRecord record)
    {
        Validate(record);
        var payload = Json.Write(record);
        var text = Json.Write(new Document { Payload = payload, Hash = Hash(payload) });
        return ProgressStorageProtocol.Utf8.GetByteCount(text) <= MaxFileLength ? text : throw new InvalidDataException("Backup journal is oversized.");
    }

    /// <summary>Finishes the very first write, if it was interrupted just before its file got its name.</summary>
    BackupRecord RecoverFirstWrite(string[] entries)
    {
        // Anything but one ordinary file is refused, as two candidates would leave open which is
        // the right one. The exception makes the constructor set the folder aside.
        if (entries is not [var file] || !File.Exists(file) || File.GetAttributes(file).HasFlag(FileAttributes.ReparsePoint))
            throw new InvalidDataException("Backup journal is incomplete; preserve it for recovery.");

        var name = Path.GetFileName(file);
        // "backup.json" has 11 characters, so the id starts at index 12 and ends before the 4 of
        // ".tmp". The last comparison rebuilds the name, which rejects an id in capitals that
        // TryParseExact would accept.
        var isOurs = name.StartsWith(FileName + ".", StringComparison.Ordinal) && name.EndsWith(TemporaryEnd, StringComparison.Ordinal)
            && Guid.TryParseExact(name[(FileName.Length + 1)..^TemporaryEnd.Length], "N", out var id) && name == $"{FileName}.{id:N}{TemporaryEnd}";
        if (!isOurs)
            throw new InvalidDataException("Unknown backup evidence must be preserved.");

        var (record, text) = Read(file);
        // Accepts only a record with a pending capture and no trace of an attempt or
        // acknowledgement. A temporary file of a later change, say with AcknowledgedRevision 3, is
        // refused. The content hash is computed anew, and the text must be exactly what Serialize
        // would write.
        var isFirstCapture = record is
            {
                Pending.Snapshot.CloudRevision: 0, Attempt: null, AcknowledgedRevision: 0, ExpectedRevision: 0, AcknowledgedAtUtcTicks: 0,
                AcknowledgedGeneration: null, AcknowledgedHash: null,
            }
            && record.Pending.ContentHash == BackupContent.Hash(record.Pending.Snapshot) && text == Serialize(record);
        if (!isFirstCapture)
            throw new InvalidDataException("Backup evidence is not a complete first capture.");

        Replace(file);
        return File.ReadAllText(path) == text ? record : throw new IOException("Recovered backup journal readback failed.");
    }

    void Validate([NotNull] BackupRecord? record)
    {
        // Revision 0 means that nothing was acknowledged, so time, generation and hash must be
        // empty. From revision 1 on, a valid generation and hash are required. The comparison of
        // user ids rejects a journal copied from another account.
        Require(
            record is { Version: BackupRecord.CurrentVersion, AcknowledgedRevision: >= 0, ExpectedRevision: >= 0 } && record.UserId == userId
                && ClaimRules.IsTime(record.AcknowledgedAtUtcTicks)
                && (record.AcknowledgedRevision == 0
                    ? record is { AcknowledgedAtUtcTicks: 0, AcknowledgedGeneration: null, AcknowledgedHash: null }
                    : ProgressStorageProtocol.ValidId(record.AcknowledgedGeneration) && ProgressStorageProtocol.ValidHash(record.AcknowledgedHash)),
            "Invalid backup account history.");
        // Version 0 stands for no clean hash. Any other version needs a valid hash and an
        // acknowledged revision to which it can belong.
        Require(
            record.CleanHashVersion == 0
                ? record.AcknowledgedCleanHash is null
                : record is { CleanHashVersion: > 0, AcknowledgedRevision: > 0 } && ProgressStorageProtocol.ValidHash(record.AcknowledgedCleanHash),
            "Invalid acknowledged clean capture.");
        Require(IsValid(record.Attempt) && IsValid(record.Pending), "Invalid durable backup candidate.");
        // With revision 4 acknowledged and 6 expected, a pending candidate is allowed but an
        // attempt is not. A change that moves one of the two during an attempt must move the other
        // as well.
        Require(record.Attempt is null || record.AcknowledgedRevision == record.ExpectedRevision, "Backup attempt has a different base revision.");
    }

    bool IsValid(BackupCandidate? candidate) =>
        candidate is null
        || (candidate is { OperationEpoch: >= 0, Snapshot: { } snapshot } && ProgressStorageProtocol.ValidHash(candidate.ContentHash)
            && ProgressStorageProtocol.ValidId(snapshot.GenerationId) && snapshot.IsCompleteFor(userId));

    /// <summary>
    /// Holds the record as a string within the JSON, so that the hash refers to fixed text and not
    /// to the way the record is formatted.
    /// </summary>
    sealed class Document
    {
        public string? Payload;
        public string? Hash;
    }
}
