using System.Security.Cryptography;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The deletion of the owner's account, started here or seen from another device.</summary>
partial class AccountBindingStore
{
    /// <summary>Records that the owner wants the account deleted, so that the deletion goes on after a restart.</summary>
    public AccountDeletionRequest PrepareDeletion(AccountSession? session)
    {
        Require(session is not null && CanUse(session.UserId), "Account deletion has no local owner.");
        CommitOrReload(() => Commit(new()
        {
            OwnerUserId = session.UserId,
            Phase = AccountBinding.Deleting,
            DeletionOperationId = $"{Guid.NewGuid():N}",
            DeletionSecret = RandomNumberGenerator.GetHexString(HashLength, lowercase: true),
        }));
        return DeletionRequest();
    }

    /// <summary>The deletion that is recorded.</summary>
    public AccountDeletionRequest DeletionRequest()
    {
        var current = binding;
        Require(
            available && current is { Phase: AccountBinding.Deleting, OwnerUserId: not null }
            && IsHex(current.DeletionOperationId, IdLength) && IsHex(current.DeletionSecret, HashLength),
            "Account deletion journal is unavailable.");
        return new(current.OwnerUserId, current.DeletionOperationId!, current.DeletionSecret!);
    }

    /// <summary>
    /// Notes that the progress on this device is about to be removed. From then on it is in pieces, so the clean-up must end, whatever the
    /// service says.
    /// </summary>
    public void PrepareDeletionCleanup()
    {
        DeletionRequest();
        if (!binding.RemoteDeletionCleanupStarted)
            CommitOrReload(() => Change(static next => next.RemoteDeletionCleanupStarted = true));
    }

    public void CompleteDeletion(AccountDeletionRequest? request)
    {
        var recorded = DeletionRequest();
        Require(
            request is not null && (request.UserId, request.OperationId, request.Secret) == (recorded.UserId, recorded.OperationId, recorded.Secret),
            "Account deletion ownership changed.");
        CommitOrReload(() => Forget(recorded.UserId));
    }

    /// <summary>Notes that the account was deleted elsewhere.</summary>
    public void ObserveRemoteDeletion(string userId)
    {
        RequireRemoteOwner(userId);
        CommitOrReload(() => Change(static next => next.RemoteDeletionObserved = true));
    }

    /// <summary>The service doesn't know of that deletion any more, and nothing was removed yet.</summary>
    public void WithdrawRemoteDeletion(string userId)
    {
        RequireRemoteOwner(userId);
        Require(!binding.RemoteDeletionCleanupStarted, "Remote deletion cleanup has begun.");
        if (binding.RemoteDeletionObserved)
            CommitOrReload(() => Change(static next => next.RemoteDeletionObserved = false));
    }

    public void PrepareRemoteDeletionCleanup(string userId)
    {
        RequireRemoteOwner(userId);
        Require(binding.RemoteDeletionObserved, "Remote deletion has not been confirmed.");
        CommitOrReload(() => Change(static next => next.RemoteDeletionCleanupStarted = true));
    }

    public void CompleteRemoteDeletion(string userId)
    {
        RequireRemoteOwner(userId);
        Require(binding is { RemoteDeletionObserved: true, RemoteDeletionCleanupStarted: true }, "Remote deletion cleanup has not been prepared.");
        CommitOrReload(() => Forget(userId));
    }

    void RequireRemoteOwner(string userId) =>
        Require(available && IsOwner(userId) && binding.Phase != AccountBinding.Deleting, "Remote deletion does not match the local owner.");

    void Forget(string userId)
    {
        InvalidateOwnerArchive(userId);
        Commit(new() { GuestReset = true });
    }

    /// <summary>
    /// After a failure nobody knows what is on the disk, so it is read again. Then the player can go on, or try once more. A full disk has
    /// changed nothing, and may lack the end of a change of account that <see cref="Rollback"/> couldn't write.
    /// </summary>
    void CommitOrReload(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error) when (Files.FaultOf(error) != FileFault.DiskFull)
        {
            Reload();
            throw;
        }
    }
}
