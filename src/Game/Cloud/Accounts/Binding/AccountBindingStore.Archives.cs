using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The progress that is kept when an account changes.</summary>
partial class AccountBindingStore
{
    /// <summary>Archives the owner's progress and begins a change of account. An archive is complete before anything names it.</summary>
    /// <param name="sourceWasLinked">False for a guest; null if it isn't known.</param>
    public void Prepare(AccountSession? session, ProgressSnapshot? snapshot, string launchId, bool? sourceWasLinked)
    {
        Require(
            available && binding is { RemoteDeletionObserved: false, Phase: not AccountBinding.Deleting } && session is not null
            && binding.OwnerUserId == session.UserId && !string.IsNullOrWhiteSpace(launchId),
            "Account transition has no local owner.");
        var owner = session.UserId;
        var (id, hash) = KeepForOwner(snapshot, owner);
        var next = new AccountBinding
        {
            OwnerUserId = owner,
            ArchiveId = id,
            ArchiveHash = hash,
            LaunchId = launchId,
            SourceWasLinked = sourceWasLinked,
            Phase = AccountBinding.Pending,
            CloudRestorePending = binding.CloudRestorePending,
        };
        Commit(next);
        ReadArchive();
    }

    /// <summary>Archives progress of an account, which gets it back when it signs in here.</summary>
    public (string Id, string Hash) KeepForOwner(ProgressSnapshot? snapshot, string owner)
    {
        RequireComplete(snapshot, owner);
        var text = snapshot.Write();
        var (id, hash) = ($"{Guid.NewGuid():N}", BackupJournal.Hash(text));
        WriteFile(ArchivePath(id), text);
        ReadArchive(owner, id, hash);
        TryCopyArchive(id, text);

        var reference = Json.Write(new OwnerArchive { OwnerUserId = owner, ArchiveId = id, ArchiveHash = hash });
        WriteFile(OwnerArchivePath(owner), reference);
        return File.ReadAllText(OwnerArchivePath(owner)) == reference ? (id, hash) : throw new IOException("Owner archive reference was not persisted.");
    }

    /// <summary>
    /// Deletes the archives that neither the binding nor an account's last one names. If a name can't be read or leads nowhere, all of them stay.
    /// </summary>
    public void DeleteUnnamedArchives()
    {
        if (!available || !Directory.Exists(folder))
            return;

        try
        {
            var named = new HashSet<string?> { File.Exists(path) ? Json.Read<AccountBinding>(File.ReadAllText(path))?.ArchiveId : null };
            foreach (var reference in Directory.GetFiles(folder, OwnerArchivePrefix + "*").Where(static file => !IsReplacedTemporary(file)))
            {
                if (TryRead<OwnerArchive>(File.ReadAllText(reference)) is not { ArchiveId: { } id } || !IsHex(id, IdLength) || !File.Exists(ArchivePath(id)))
                    return;

                named.Add(id);
            }

            foreach (var archive in Directory.GetFiles(folder, ArchivePrefix + "*").Where(file => !named.Contains(Path.GetFileName(file)[ArchivePrefix.Length..].Split('.')[0])))
                files.Delete(archive);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"Old progress archives could not be deleted: {error.Message}");
        }
    }

    /// <summary>The program was killed while it wrote this file, which names nothing, as the file in its place is whole.</summary>
    static bool IsReplacedTemporary(string reference) =>
        reference.EndsWith(TemporaryEnding, StringComparison.Ordinal) && File.Exists(Path.ChangeExtension(Path.ChangeExtension(reference, null), null));

    /// <summary>The progress archived by the present change of account.</summary>
    public ProgressSnapshot ReadArchive() => ReadArchive(binding.OwnerUserId, binding.ArchiveId, binding.ArchiveHash);

    /// <summary>The last progress archived for an account; null without one.</summary>
    public ProgressSnapshot? ReadArchiveForOwner(string? userId)
    {
        Require(
            available && binding is { RemoteDeletionObserved: false, Phase: not AccountBinding.Deleting } && !string.IsNullOrWhiteSpace(userId),
            "Owner archive lookup is unavailable.");
        var reference = OwnerArchivePath(userId);
        if (File.Exists(reference))
        {
            var text = File.ReadAllText(reference);
            var read = TryRead<OwnerArchive>(text);
            var isSound = read is { Version: AccountBinding.CurrentVersion } && read.OwnerUserId == userId && text == Json.Write(read);
            try
            {
                RequireData(isSound, "Invalid owner archive reference.");
                return ReadArchive(userId, read!.ArchiveId, read.ArchiveHash);
            }
            catch (Exception error) when (error is InvalidDataException or FileNotFoundException && FindArchive(userId) is { } found)
            {
                Log.Warning($"The name of an account's archive is damaged: {error.Message}");
                return found;
            }
        }

        RequireData(
            !Directory.Exists(reference)
            && !(Directory.Exists(folder) && Directory.EnumerateFileSystemEntries(folder, $"{Path.GetFileName(reference)}.*{TemporaryEnding}").Any()),
            "Owner archive reference publication is incomplete.");
        return binding.OwnerUserId == userId && (binding.ArchiveId ?? binding.ArchiveHash) is not null ? ReadArchive() : null;
    }

    /// <summary>The newest whole archive of an account, for a reference that is damaged; null without one.</summary>
    ProgressSnapshot? FindArchive(string userId)
    {
        var found = new List<ProgressSnapshot>();
        foreach (var file in Directory.GetFiles(folder, ArchivePrefix + "*.json"))
        {
            try
            {
                found.Add(ProgressSnapshot.Read(File.ReadAllText(file)));
            }
            catch (InvalidDataException)
            {
                // A damaged one can't be used.
            }
        }

        return found.Where(archive => archive.IsCompleteFor(userId)).MaxBy(static archive => archive.CapturedAtUtcTicks);
    }

    static void RequireComplete([NotNull] ProgressSnapshot? snapshot, string? userId) =>
        RequireData(snapshot?.IsCompleteFor(userId) == true, "Account transition requires a complete valid progress snapshot.");

    static T? TryRead<T>(string text) where T : class
    {
        try
        {
            return Json.Read<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    string ArchivePath(string archiveId) => Path.Combine(folder, $"{ArchivePrefix}{archiveId}.json");

    string OwnerArchivePath(string userId) => Path.Combine(folder, $"{OwnerArchivePrefix}{BackupJournal.Hash(userId)}.json");

    ProgressSnapshot ReadArchive(string? userId, string? archiveId, string? archiveHash)
    {
        RequireData(IsHex(archiveId, IdLength) && IsHex(archiveHash, HashLength), "Invalid account archive reference.");
        var (path, copy) = (ArchivePath(archiveId!), Files.CopyOf(ArchivePath(archiveId!)));
        var text = File.ReadAllText(File.Exists(copy) && !IsWhole(path) && IsWhole(copy) ? copy : path);
        RequireData(BackupJournal.Hash(text) == archiveHash, "Account archive failed its integrity check.");
        var snapshot = ProgressSnapshot.Read(text);
        RequireComplete(snapshot, userId);
        return snapshot;

        bool IsWhole(string file) => File.Exists(file) && BackupJournal.Hash(File.ReadAllText(file)) == archiveHash;
    }

    /// <summary>While somebody else plays here, the archive may be all that is left of the progress since the last backup.</summary>
    void TryCopyArchive(string id, string text)
    {
        try
        {
            WriteFile(Files.CopyOf(ArchivePath(id)), text);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"An account's archive has no copy: {error.Message}");
        }
    }

    void InvalidateOwnerArchive(string userId)
    {
        RequireData(!Directory.Exists(OwnerArchivePath(userId)), "Invalid owner archive reference path.");
        files.Delete(OwnerArchivePath(userId));
    }

    /// <summary>Copies the binding and the archives into a folder of their own, before something replaces them.</summary>
    void KeepEvidence()
    {
        if (!Directory.Exists(folder))
            return;

        var copies = Path.Combine(folder, $"recovery-{Guid.NewGuid():N}");
        Directory.CreateDirectory(copies);
        foreach (var file in Directory.GetFiles(folder))
        {
            var name = Path.GetFileName(file);
            if (name != BindingName && !name.StartsWith(BindingName + ".", StringComparison.Ordinal) && !name.StartsWith(ArchivePrefix, StringComparison.Ordinal))
                continue;

            RequireData(!File.GetAttributes(file).HasFlag(FileAttributes.ReparsePoint), "Linked account recovery evidence is unsupported.");
            var bytes = File.ReadAllBytes(file);
            var copy = Path.Combine(copies, name);
            using (var stream = files.Create(copy))
            {
                stream.Write(bytes.AsSpan());
                files.Flush(stream);
            }

            if (!File.ReadAllBytes(copy).AsSpan().SequenceEqual(bytes))
                throw new IOException("Account recovery archive readback failed.");
        }
    }
}
