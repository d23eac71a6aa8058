using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Replaces a set of files and preferences so that either all have the new content or all have the old one, wherever the program is
/// killed. Both contents are written to a journal first. What isn't completed there is rolled back by the next start.
/// </summary>
public sealed partial class RestoreTransaction
{
    const string ActiveName = "active.json";
    const string Before = "before";
    const string After = "after";
    const string Rollback = "rollback";
    const string Applied = "applied";
    const string Completed = "complete";
    const int MaxKeys = 20_000;
    const int MaxKeyLength = 512;
    const long MaxImageLength = 32 * 1024 * 1024;

    readonly Lock gate = new();
    readonly string directory;
    readonly IRestoreStorage storage;
    readonly RestoreFiles files;
    readonly string[] keys;

    /// <param name="directory">The journal. Two transactions can't be open in it at once.</param>
    public RestoreTransaction(string directory, IRestoreStorage storage, RestoreFiles? files = null)
    {
        ArgumentNullException.ThrowIfNull(directory);
        ArgumentNullException.ThrowIfNull(storage);
        (this.directory, this.storage, this.files) = (Path.GetFullPath(directory), storage, files ?? new());
        keys = ValidKeys(storage.Keys);
    }

    /// <summary>An installation was begun and not completed.</summary>
    public bool HasPending
    {
        get
        {
            lock (gate)
                return ReadPending() is not null;
        }
    }

    /// <summary>The keys of the transaction that the journal has open; null if there is none.</summary>
    public static IReadOnlyList<string>? ReadPendingKeys(string directory) =>
        ReadIntent(directory, new()) is { } intent && !IsComplete(directory, new(), intent) ? intent.Keys : null;

    /// <summary>
    /// Deletes what a completed transaction has left. If its receipt was lost or damaged later, a start would install the old content, or take
    /// the progress for somebody else's.
    /// </summary>
    public static void DeleteCompleted(string directory)
    {
        if (!Directory.Exists(directory))
            return;

        try
        {
            var active = Path.Combine(directory, ActiveName);
            File.Delete(active);

            // A power cut must not bring it back without the receipt.
            Files.FlushFolderOf(active);
            Array.ForEach(Directory.GetFiles(directory), File.Delete);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The files of a completed restore could not be deleted: {error.Message}");
        }
    }

    /// <summary>Writes both contents to the journal. Nothing is installed yet.</summary>
    /// <param name="before">What the storage holds now.</param>
    /// <returns>The id of the transaction.</returns>
    public string Stage(RestoreImage before, RestoreImage after)
    {
        lock (gate)
        {
            if (HasPending)
                throw new InvalidOperationException("A restore is already pending.");

            Validate(before);
            Validate(after);
            var (beforeContent, afterContent) = (RestoreDocument.Seal(before), RestoreDocument.Seal(after));
            (before, after) = (RestoreDocument.Open<RestoreImage>(beforeContent), RestoreDocument.Open<RestoreImage>(afterContent));
            if (FindDifference(before) is { } changed)
                throw new InvalidDataException("Local storage changed before restore staging: " + changed);

            var intent = new Intent
            {
                TransactionId = $"{Guid.NewGuid():N}",
                TargetUid = after.UserId,
                BeforeUid = before.UserId,
                BeforeGeneration = before.GenerationId,
                AfterGeneration = after.GenerationId,
                BeforeHash = RestoreDocument.Hash(beforeContent),
                AfterHash = RestoreDocument.Hash(afterContent),
                Keys = keys,
            };
            Directory.CreateDirectory(directory);
            WriteDurable(PathOf(intent, Before), beforeContent);
            WriteDurable(PathOf(intent, After), afterContent);
            WriteDurable(Path.Combine(directory, ActiveName), RestoreDocument.Seal(intent));
            DeleteFinished(intent);
            return intent.TransactionId;
        }
    }

    /// <summary>What <see cref="Recover"/> would install.</summary>
    public RestoreResult Preview(string userId)
    {
        lock (gate)
            return Select(ReadPending(), userId);
    }

    /// <summary>Installs the new content, or the old one if a rollback was decided or the new one is damaged.</summary>
    public RestoreResult Recover(string userId)
    {
        lock (gate)
        {
            var intent = ReadPending();
            var selection = Select(intent, userId);
            if (selection.Outcome == RestoreOutcome.None)
                return selection;

            foreach (var key in keys)
                storage.Write(key, selection.Image!.Values![key]);

            storage.Flush();
            RequireInstalled(selection.Image!);
            WriteReceipt(intent!, Applied, selection.Outcome);
            return selection;
        }
    }

    /// <summary>Decides that the transaction ends with the old content.</summary>
    public void RequestRollback(string userId)
    {
        lock (gate)
        {
            var intent = ReadPending() ?? throw new InvalidOperationException("No pending restore.");
            RequireOwner(intent, userId);
            RequireKeys(intent);
            Require(TryReadImage(intent, Before) is not null, "The previous generation is unavailable.");
            WriteReceipt(intent, Rollback, RestoreOutcome.RolledBack);
        }
    }

    /// <summary>Ends the transaction. From then on the installed content stays.</summary>
    public void Complete(string transactionId, string userId)
    {
        lock (gate)
        {
            var intent = ReadIntent(directory, files);
            if (intent is null || intent.TransactionId != transactionId)
                throw new InvalidOperationException("The restore transaction is no longer current.");

            RequireOwner(intent, userId);
            if (IsComplete(directory, files, intent))
                return;

            RequireKeys(intent);
            if (!File.Exists(PathOf(intent, Applied)))
                throw new InvalidOperationException("Restore has not been installed successfully.");

            var outcome = ReadReceipt(directory, files, intent, Applied).Outcome;
            var image = TryReadImage(intent, outcome == RestoreOutcome.Applied ? After : Before);
            Require(image is not null, "The installed restore archive is no longer valid.");
            RequireInstalled(image);
            WriteReceipt(intent, Completed, outcome);
        }
    }

    /// <summary>Installs the old content and ends the transaction. Nobody has to be signed in.</summary>
    public RestoreResult RollbackLocal()
    {
        lock (gate)
        {
            if (ReadPending() is not { TargetUid: { } userId } intent)
                return new(RestoreOutcome.None);

            if (File.Exists(PathOf(intent, Rollback)))
                RequireRollback(intent);

            RequestRollback(userId);
            var result = Recover(userId);
            Require(result.Outcome == RestoreOutcome.RolledBack, "Local recovery did not restore the previous generation.");
            Complete(result.TransactionId!, userId);
            DeleteCompleted(directory);
            return result;
        }
    }

    RestoreResult Select(Intent? intent, string userId)
    {
        if (intent is null)
            return new(RestoreOutcome.None);

        RequireOwner(intent, userId);
        RequireKeys(intent);
        if (File.Exists(PathOf(intent, Rollback)))
            RequireRollback(intent);
        else if (TryReadImage(intent, After) is { } after)
            return new(RestoreOutcome.Applied, after, intent.TransactionId);

        return TryReadImage(intent, Before) is { } before
            ? new(RestoreOutcome.RolledBack, before, intent.TransactionId)
            : throw new InvalidDataException("Neither restore archive is valid; recovery remains pending.");
    }

    void RequireRollback(Intent intent) =>
        Require(ReadReceipt(directory, files, intent, Rollback).Outcome == RestoreOutcome.RolledBack, "Invalid rollback decision.");

    static void RequireOwner(Intent intent, string userId)
    {
        if (string.IsNullOrEmpty(userId) || userId != intent.TargetUid)
            throw new UnauthorizedAccessException("Restore belongs to a different authenticated account.");
    }

    void RequireKeys(Intent intent) => Require(intent.Keys!.SequenceEqual(keys), "Restore keys do not match the trusted local store.");

    void Validate(RestoreImage? image)
    {
        Require(
            image is { Values: not null } && IsIdentifier(image.UserId) && IsIdentifier(image.GenerationId), "Invalid restore image identity.");
        Require(ValidKeys(image.Values.Keys).SequenceEqual(keys), "Restore keys do not match the trusted local store.");
        Require(image.Values.Values.Sum(static value => (long)(value?.Length ?? 0)) <= MaxImageLength, "Restore image is oversized.");
    }

    void RequireInstalled(RestoreImage image)
    {
        if (FindDifference(image) is { } key)
            throw new IOException("Restore storage readback failed: " + key);
    }

    /// <summary>The first key whose stored content isn't that of the image.</summary>
    string? FindDifference(RestoreImage image) => Array.Find(keys, key =>
    {
        var (stored, expected) = (storage.Read(key), image.Values![key]);
        return stored is null || expected is null ? stored != expected : !stored.AsSpan().SequenceEqual(expected);
    });

    static string[] ValidKeys(IEnumerable<string>? names)
    {
        Require(names is not null, "Restore keys are missing.");
        string[] sorted = [.. names.Order(StringComparer.Ordinal)];
        Require(
            sorted.Length is >= 1 and <= MaxKeys && Array.TrueForAll(sorted, static key => IsIdentifier(key, MaxKeyLength))
                && sorted.Distinct().Count() == sorted.Length,
            "Invalid restore key manifest.");
        return sorted;
    }
}
