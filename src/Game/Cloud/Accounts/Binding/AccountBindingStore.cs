using Newtonsoft.Json;
using Quenmarsh.SaveLoadManager;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Keeps the <see cref="AccountBinding"/> of this device, and the progress that was archived before changes of account. Each operation
/// checks the present binding, writes a whole new one and reads it back. The binding can be read on any thread.
/// </summary>
public sealed partial class AccountBindingStore
{
    /// <summary>The beginning of the names of all archives.</summary>
    public const string ArchivePrefix = "archive-";

    /// <summary>The beginning of the files that name the last archive of an account. The hash of its user id follows.</summary>
    public const string OwnerArchivePrefix = "owner-archive-";

    const string BindingName = "binding.json";
    const string TemporaryEnding = ".tmp";
    const int IdLength = 32;
    const int HashLength = 64;

    readonly string folder;
    readonly string path;
    readonly SaveFileOperations files;
    volatile AccountBinding binding = new();
    volatile bool available;

    public AccountBindingStore(string folder, SaveFileOperations? files = null)
    {
        this.folder = Path.GetFullPath(folder);
        path = Path.Combine(this.folder, BindingName);
        this.files = files ?? new();
        Reload();
    }

    /// <summary>False if the binding can't be trusted. Nothing is written then.</summary>
    public bool Available => available;

    /// <summary>Never changed in place, so the same object means that nothing was written since.</summary>
    public AccountBinding Binding => binding;

    /// <summary>The files were read and are damaged, as opposed to a disk that refuses to read or replace them.</summary>
    public bool IsDamaged { get; private set; }

    /// <summary>Reads the file again. A failure makes the store unavailable.</summary>
    public void Reload()
    {
        (binding, available, IsDamaged) = (new(), true, false);
        try
        {
            if (File.Exists(path))
                ReadBinding();
            else if (Directory.Exists(folder) && Directory.EnumerateFileSystemEntries(folder).Any() && !TryAdoptFirstBinding())
                throw new InvalidDataException("The account binding is missing.");
        }
        catch (Exception error)
        {
            (available, IsDamaged) = (false, !SaveRecoveryArchive.IsUnavailable(error));
            Log.Warning($"The account binding can't be used: {SaveSyncError.FromException(error)}");
        }
    }

    /// <summary>
    /// Replaces damaged files, and keeps copies of them. Only if the progress is known to be the owner's, or the player isn't signed in to an
    /// account that could give it back.
    /// </summary>
    /// <param name="owner">The account that the progress belongs to; null for none.</param>
    /// <param name="isSignedIn">False if that account has signed out.</param>
    public void StartAnew(string? owner = null, bool isSignedIn = false)
    {
        // A file whose archive is lost can still tell that a restore is due.
        var next = owner is null ? new AccountBinding { GuestReset = true }
            : isSignedIn ? new() { OwnerUserId = owner, CloudRestorePending = binding.CloudRestorePending }
            : new() { OwnerUserId = owner, Phase = AccountBinding.SignedOut };
        try
        {
            KeepEvidence();
            available = true;
            Commit(next);
            IsDamaged = false;
        }
        catch (Exception error)
        {
            // An empty binding would have the next save forget whose it is.
            (available, IsDamaged) = (false, !SaveRecoveryArchive.IsUnavailable(error));
            throw;
        }
    }

    /// <summary>True if the progress on this device belongs to the user, or to nobody yet.</summary>
    public bool CanUse(string? userId)
    {
        var current = binding;
        return available && current is { RemoteDeletionObserved: false, Phase: AccountBinding.Ready }
            && (current.OwnerUserId is null || current.OwnerUserId == userId);
    }

    /// <summary>Gives the progress to the user, unless it is already theirs.</summary>
    public void Bind(string? userId, bool needsRestore)
    {
        Require(CanUse(userId) && !string.IsNullOrWhiteSpace(userId), "Local progress belongs to another account.");
        if (binding.OwnerUserId is null)
            Commit(new() { OwnerUserId = userId, CloudRestorePending = needsRestore ? true : null });
        else if (needsRestore)
            RequestCloudRestore(userId);

        // Whoever is bound again has just been linked.
        if (binding.SourceWasLinked == false)
            Change(static next => next.SourceWasLinked = null);
    }

    /// <summary>Keeps the progress from being uploaded until a restore has run.</summary>
    public void RequestCloudRestore(string? userId)
    {
        Require(
            available && binding is { RemoteDeletionObserved: false, Phase: AccountBinding.Ready or AccountBinding.SignedOut } && IsOwner(userId),
            "Cloud restore intent has no local owner.");
        if (binding.CloudRestorePending != true)
            Change(static next => next.CloudRestorePending = true);
    }

    /// <summary>Notes to which account the pending change leads.</summary>
    public void SetTarget(string? userId)
    {
        Require(!string.IsNullOrWhiteSpace(userId) && binding.Phase == AccountBinding.Pending, "No pending account transition.");
        Change(next => next.TargetUserId = userId);
    }

    public void SignedOut() => Change(static next => (next.TargetUserId, next.CloudRestorePending, next.Phase) = (null, null, AccountBinding.SignedOut));

    /// <summary>
    /// Ends a change of account that didn't happen: the owner stays. Whether that is a guest must not be forgotten, as the next account may
    /// take over only a guest's progress.
    /// </summary>
    /// <param name="needsRestore">True if a restore was already wanted before the change began.</param>
    public void Rollback(bool needsRestore)
    {
        if (binding is { Phase: AccountBinding.Pending, TargetUserId: not null })
        {
            ReadArchive();
            needsRestore = true;
        }

        var next = new AccountBinding
        {
            OwnerUserId = binding.OwnerUserId,
            SourceWasLinked = binding.SourceWasLinked,
            CloudRestorePending = needsRestore ? true : binding.CloudRestorePending,
        };
        try
        {
            Commit(next);
        }
        catch (IOException error) when (Files.FaultOf(error) == FileFault.DiskFull)
        {
            // The file still has the change of account, which the next start ends again.
            Log.Warning($"Disk full: the end of a change of account will be written later: {error.Message}");
            binding = next;
        }
    }

    /// <summary>Takes the progress from a guest whose account never got linked.</summary>
    public void ReleaseUnlinked(string? userId)
    {
        Require(
            available && IsOwner(userId) && binding is { Phase: AccountBinding.Ready, RemoteDeletionObserved: false, RestoredGeneration: null },
            "Only an unchanged unlinked source can be released.");
        Commit(new() { GuestReset = true });
    }

    static void Require([DoesNotReturnIf(false)] bool condition, string message)
    {
        if (!condition)
            throw new InvalidOperationException(message);
    }

    static void RequireData([DoesNotReturnIf(false)] bool condition, string message)
    {
        if (!condition)
            throw new InvalidDataException(message);
    }

    static bool IsHex(string? value, int length) => value?.Length == length && value.All(char.IsAsciiHexDigitLower);

    /// <summary>Whether a binding without an owner is one that a deletion or a release has left.</summary>
    static bool IsCleanReset(AccountBinding read) => read.GuestReset && Json.Write(read) == Json.Write(new AccountBinding { GuestReset = true });

    bool IsOwner(string? userId) => !string.IsNullOrWhiteSpace(userId) && binding.OwnerUserId == userId;

    void ReadBinding()
    {
        var read = Json.Read<AccountBinding>(Files.WhenFree(() => File.ReadAllText(path))) ?? throw new InvalidDataException("Invalid account binding.");

        // Also if it is refused below: a deletion in it must still be seen.
        binding = read;
        RequireData(
            read.Version == AccountBinding.CurrentVersion
            && (read.GuestReset ? IsCleanReset(read) : SnapshotRules.IsIdentifier(read.OwnerUserId))
            && read.Phase is AccountBinding.Ready or AccountBinding.Pending or AccountBinding.SignedOut or AccountBinding.Deleting,
            "Invalid account binding.");
        RequireData(
            !read.RemoteDeletionCleanupStarted || read.RemoteDeletionObserved != (read.Phase == AccountBinding.Deleting),
            "Invalid remote deletion cleanup checkpoint.");
        RequireData(HasSoundReceipt(read), "Invalid account restore receipt.");
        RequireData(HasSoundDeletion(read), "Invalid account deletion journal.");
        if (!read.RemoteDeletionCleanupStarted && read.Phase is AccountBinding.Pending or AccountBinding.SignedOut)
            RequireArchive(read);
    }

    /// <summary>The archive of a signed-out player is only a copy of the progress that they play on with, so its loss ends nothing.</summary>
    void RequireArchive(AccountBinding read)
    {
        if (read is { Phase: AccountBinding.SignedOut, ArchiveId: null, ArchiveHash: null })
            return;

        try
        {
            ReadArchive();
        }
        catch (Exception error) when (read.Phase == AccountBinding.SignedOut && error is InvalidDataException or FileNotFoundException)
        {
            Log.Warning("The progress archived at the last sign-out is lost; the player goes on with that on this device.");
            var next = BackupJournal.Copy(read);
            (next.ArchiveId, next.ArchiveHash) = (null, null);
            binding = next;
        }
    }

    static bool HasSoundReceipt(AccountBinding read) =>
        read is { RestoredSourceOwner: null, RestoredSourceGeneration: null, RestoredSourceHash: null, RestoredGeneration: null }
        || (read is { Phase: AccountBinding.Ready, RestoredSourceHash.Length: HashLength }
            && !string.IsNullOrWhiteSpace(read.RestoredSourceOwner)
            && !string.IsNullOrWhiteSpace(read.RestoredSourceGeneration)
            && !string.IsNullOrWhiteSpace(read.RestoredGeneration));

    static bool HasSoundDeletion(AccountBinding read) =>
        (read.Phase != AccountBinding.Deleting && read is { DeletionOperationId: null, DeletionSecret: null })
        || (read.Phase == AccountBinding.Deleting && IsHex(read.DeletionOperationId, IdLength) && IsHex(read.DeletionSecret, HashLength));

    /// <summary>The program ended between writing the very first binding and moving it into place.</summary>
    bool TryAdoptFirstBinding()
    {
        if (Directory.GetFileSystemEntries(folder) is not [var only] || !File.Exists(only) || File.GetAttributes(only).HasFlag(FileAttributes.ReparsePoint)
            || !IsTemporaryOfBinding(Path.GetFileName(only)))
            return false;

        var text = File.ReadAllText(only);
        if (Json.Read<AccountBinding>(text) is not { OwnerUserId: { } owner } read || string.IsNullOrWhiteSpace(owner)
            || (text != Json.Write(new AccountBinding { OwnerUserId = owner })
                && text != Json.Write(new AccountBinding { OwnerUserId = owner, CloudRestorePending = true })))
            return false;

        files.Move(only, path);
        if (File.ReadAllText(path) != text)
            throw new IOException("Recovered account binding was not persisted.");

        binding = read;
        return true;
    }

    static bool IsTemporaryOfBinding(string name) =>
        name.Length == BindingName.Length + 1 + IdLength + TemporaryEnding.Length
        && name.StartsWith(BindingName + ".", StringComparison.Ordinal)
        && name.EndsWith(TemporaryEnding, StringComparison.Ordinal)
        && IsHex(name[(BindingName.Length + 1)..^TemporaryEnding.Length], IdLength);

    void Change(Action<AccountBinding> change)
    {
        var next = BackupJournal.Copy(binding);
        change(next);
        Commit(next);
    }

    void Commit(AccountBinding next)
    {
        Require(available, "Account binding is unavailable.");
        var text = Json.Write(next);
        WriteFile(path, text);
        if (File.ReadAllText(path) != text)
        {
            available = false;
            throw new IOException("Account binding was not persisted.");
        }

        binding = next;
    }

    /// <summary>Writes through a temporary file, so that a reader finds the old content or the new.</summary>
    void WriteFile(string target, string text)
    {
        CreatePrivateFolder(folder);
        var temporary = $"{target}.{Guid.NewGuid():N}{TemporaryEnding}";
        try
        {
            using (var file = files.Create(temporary))
            {
                file.Write(System.Text.Encoding.UTF8.GetBytes(text).AsSpan());
                files.Flush(file);
            }

            if (File.Exists(target))
                files.Replace(temporary, target);
            else
                files.Move(temporary, target);
        }
        finally
        {
            files.Delete(temporary);
        }
    }

    /// <summary>Progress and deletion secrets are nobody else's business.</summary>
    static void CreatePrivateFolder(string folder)
    {
        if (Directory.Exists(folder))
            return;

        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    /// <summary>The content of <c>owner-archive-….json</c>: where the last archived progress of an account is.</summary>
    sealed class OwnerArchive
    {
        public int Version = AccountBinding.CurrentVersion;
        public string? OwnerUserId;
        public string? ArchiveId;
        public string? ArchiveHash;
    }
}
