using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

[assembly: StartHook(typeof(CloudAccountService), nameof(CloudAccountService.BeginRun), StartMoment.BeforeFirstScene)]

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The player's cloud account, as the rest of the game sees it. The static members can be used from the start on; <see cref="Current"/>
/// exists once the cloud services are ready. All but the queries must be called on the main thread.
/// </summary>
public sealed partial class CloudAccountService
{
    const string FolderName = "VellacorAccounts";

    static AccountBindingStore? store;
    static string? launchId;

    readonly IAccountProgressBoundary boundary;
    readonly AccountCoordinator coordinator;

    CloudAccountService(IAccountProgressBoundary boundary)
    {
        this.boundary = boundary;
        AccountCoordinator? made = null;
        var auth = new CloudAccountAuth(ICloudAuthentication.Current, session => made?.IsCurrent(session) == true);
        coordinator = made = new(auth, store!, AccountSyncFence.Shared, boundary, launchId!, static () => IsLocalRecovery);
    }

    /// <summary>Null until the cloud services are ready.</summary>
    public static CloudAccountService? Current { get; private set; }

    /// <summary>The account that the progress on this device belongs to; null without one.</summary>
    public static string? LocalOwnerUserId => store is { Available: true } ? store.Binding.OwnerUserId : null;

    public static bool HasPendingDeletionOnStartup => store?.Binding.Phase == AccountBinding.Deleting;

    /// <summary>Another device has deleted the account.</summary>
    public static bool HasObservedRemoteDeletion => store?.Binding.RemoteDeletionObserved == true;

    /// <summary>The progress on this device was being removed when the program ended.</summary>
    public static bool HasStartedDeletionCleanup => store is { Available: true, Binding.RemoteDeletionCleanupStarted: true };

    /// <summary>
    /// The disk refuses the binding of a player who is signed in. The next start may find it whole, so the recovery mustn't outlast this run. That of
    /// all others ends with their next save.
    /// </summary>
    public static bool IsBindingRefused => store is { Available: false, IsDamaged: false } && IsLinkedUserSignedIn();

    public static bool IsDeletionRestricted => HasPendingDeletionOnStartup || HasObservedRemoteDeletion;

    /// <summary>False if a change of account was interrupted and must be settled first.</summary>
    public static bool CanPlayLocalOnStartup =>
        IsLocalRecovery
        || (store is { Available: true } && (IsDeletionRestricted || store.Binding.Phase is AccountBinding.Ready or AccountBinding.SignedOut));

    public AccountSession? Session => coordinator.Session;

    public bool IsBusy => coordinator.IsBusy;

    public bool BlocksGameplay => coordinator.BlocksGameplay;

    public bool HasPendingDeletion => coordinator.HasPendingDeletion;

    public bool IsAuthenticated => coordinator.IsAuthenticated;

    public bool IsSignedOut => coordinator.IsSignedOut;

    public bool HasPendingCloudRestore => coordinator.HasPendingCloudRestore;

    public bool CanPlayLocal => IsLocalRecovery || coordinator.CanPlayLocal;

    public bool RequiresSignIn => IsLocalRecovery || coordinator.RequiresSignIn;

    public bool NeedsRestore => IsLocalRecovery || coordinator.NeedsRestore;

    static string DataFolder => Runtime.Current.Host.DataFolder;

    /// <summary>Reads whose progress this is, and lets only that account use the cloud.</summary>
    internal static void BeginRun()
    {
        launchId = $"{Guid.NewGuid():N}";
        recovery = IsRecoveryPending() ? new(Owner: null) : null;
        store = new(Path.Combine(DataFolder, FolderName));
        if (store is { Available: false, IsDamaged: true } || HasDamagedOwner())
            ReplaceDamagedBinding();

        store.DeleteUnnamedArchives();
        if (recovery is { } pending)
            recovery = pending with { Owner = IsRecoveryOwnerUncertain() ? null : CertainOwner };

        AccountSyncFence.Shared.SetOwnerCheck(static userId => !IsLocalRecovery && store!.Binding.CloudRestorePending != true && store.CanUse(userId));
        ArmFence();
    }

    /// <exception cref="InvalidOperationException">It was already called with another boundary.</exception>
    public static CloudAccountService Initialize(IAccountProgressBoundary boundary)
    {
        RequireMainThread();
        if (Current is null)
            return Current = new(boundary);

        return Current.boundary == boundary ? Current : throw new InvalidOperationException("Account progress boundary is already configured.");
    }

    /// <summary>Decides whether the game can be played if the cloud services didn't start. An unfinished change of account is undone.</summary>
    public static bool ContinueLocalWithoutCloudOnStartup(bool reload)
    {
        RequireMainThread();
        if (Current is not null)
            return false;

        AccountSyncFence.Shared.Block();
        try
        {
            if (reload)
                store!.Reload();

            if (IsLocalRecovery)
                return true;

            if (!store!.Available || IsDeletionRestricted)
                return false;

            if (store.Binding.Phase == AccountBinding.Pending)
            {
                store.ReadArchive();
                store.Rollback(needsRestore: false);
            }

            return CanPlayLocalOnStartup;
        }
        catch (Exception error)
        {
            Log.Warning($"The unfinished change of account could not be undone: {SaveSyncError.FromException(error)}");
            return false;
        }
    }

    /// <summary>Notes in a save whose it is, as it is written.</summary>
    public static void RecordOwner(GameData root)
    {
        if (store is not { Available: true })
            return;

        var owner = store.Binding.OwnerUserId;
        var isVerified = owner is not null && (root.VerifiedOwnerId == owner || Current is { IsAuthenticated: true, Session.UserId: var user } && user == owner);
        (root.OwnerId, root.VerifiedOwnerId) = (owner, isVerified ? owner : null);
    }

    public bool IsCurrentSession(AccountSession? session) => coordinator.IsCurrent(session);

    /// <summary>True if cloud work for the session may run now.</summary>
    public bool CanSync(AccountSession? session) => !IsLocalRecovery && coordinator.CanSync(session);

    /// <summary>True if this session may upload the progress on this device.</summary>
    public bool OwnsLocalProgress(AccountSession? session) =>
        session is not null && store is { Available: true, Binding.Phase: AccountBinding.Ready } && store.Binding.OwnerUserId == session.UserId && CanSync(session);

    public bool CanCaptureLocalProgress(AccountSession? session) => !IsLocalRecovery && coordinator.CanCaptureLocalProgress(session);

    public bool CanRequestLocalRestore(AccountSession? session) => coordinator.CanRequestLocalRestore(session);

    /// <summary>True if the target account may take over this progress.</summary>
    public bool CanAdoptLocalProgress(ProgressSnapshot? snapshot, string? targetUserId) => !IsLocalRecovery && store!.CanAdoptLocalProgress(snapshot, targetUserId);

    public ProgressSnapshot ReadArchivedLocalProgress() => OnMainThread.ReadArchive();

    /// <summary>Null if none was archived for that account.</summary>
    public ProgressSnapshot? ReadArchivedProgressForOwner(string userId) => OnMainThread.ReadArchiveForOwner(userId);

    static AccountBindingStore OnMainThread
    {
        get
        {
            RequireMainThread();
            return store!;
        }
    }

    static void RequireMainThread()
    {
        if (store is null || !Runtime.Current.IsOnMainThread)
            throw new InvalidOperationException("Account actions require the initialised main thread of the engine.");
    }

    static void ArmFence()
    {
        var isOpen = !IsLocalRecovery && store is { Available: true }
            && store.Binding is { RemoteDeletionObserved: false, Phase: AccountBinding.Ready, CloudRestorePending: not true };
        if (isOpen)
            AccountSyncFence.Shared.Resume();
        else
            AccountSyncFence.Shared.Block();
    }

    /// <summary>
    /// A damaged file must not wait for a restore if that can't give anything back: the player has no linked account, or the save says that it
    /// is this account's. The cloud copy holds less than the device.
    /// </summary>
    static void ReplaceDamagedBinding()
    {
        try
        {
            var (owner, userId) = (SaveRecoveryArchive.FindVerifiedOwner(DataFolder), ICloudAuthentication.Current.CurrentUser?.Id);
            if (!IsLinkedUserSignedIn())
                store!.StartAnew(owner == userId ? null : owner); // A guest who is still signed in may take the progress along.
            else if (owner == userId && !IsDeletionRestricted)
            {
                store!.StartAnew(owner, isSignedIn: true);

                // The program ended during a sign-in, whose restore is still to come.
                if (new RestoreRequestFiles(DataFolder).HasRequest)
                    store.RequestCloudRestore(owner);
            }
            else
            {
                return;
            }

            Log.Warning("The damaged account files were set aside.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error("The damaged account files could not be set aside", error);
        }
    }

    /// <summary>The file can be read, but the id in it is neither that of the signed-in user nor that of the save, which are the same.</summary>
    static bool HasDamagedOwner()
    {
        if (store is not { Available: true, Binding: { Phase: AccountBinding.Ready, RemoteDeletionObserved: false, OwnerUserId: { } owner } }
            || !IsLinkedUserSignedIn() || ICloudAuthentication.Current.CurrentUser!.Id is var userId && userId == owner)
            return false;

        try
        {
            return SaveRecoveryArchive.FindVerifiedOwner(DataFolder) == userId;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Nobody can tell now whose progress this is: {error.Message}");
            return false;
        }
    }

    static bool IsLinkedUserSignedIn() => ICloudAuthentication.Current.CurrentUser is { IsAnonymous: false, Identities.Count: > 0 };
}
