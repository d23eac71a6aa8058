using System.Text;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Which progress a restore may install, and the binding that follows.</summary>
partial class AccountBindingStore
{
    /// <summary>
    /// True if the account may take over this progress: its own, or exactly what was archived by the pending change of account. That of a
    /// linked account goes to nobody else, as it would replace the other one's cloud save.
    /// </summary>
    public bool CanAdoptLocalProgress(ProgressSnapshot? snapshot, string? targetUserId)
    {
        var current = binding;
        if (!available || current.RemoteDeletionObserved || string.IsNullOrWhiteSpace(targetUserId) || snapshot?.IsCompleteFor(snapshot.OwnerUserId) != true)
            return false;

        if (snapshot.OwnerUserId == targetUserId)
            return true;

        try
        {
            return current is { Phase: AccountBinding.Pending, SourceWasLinked: false }
                && snapshot.OwnerUserId == current.OwnerUserId
                && (current.TargetUserId is null || current.TargetUserId == targetUserId)
                && BackupJournal.Hash(snapshot.Write()) == current.ArchiveHash
                && ReadArchive() is not null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return false;
        }
    }

    /// <exception cref="InvalidOperationException">The snapshot mustn't be installed for that account.</exception>
    public void ValidateRestoreSource(ProgressSnapshot? selected, string? targetUserId, bool accountSwitch, string? generationId)
    {
        var current = binding;
        Require(
            available && !current.RemoteDeletionObserved && !string.IsNullOrWhiteSpace(targetUserId)
            && (accountSwitch
                ? current.Phase == AccountBinding.Pending && (current.TargetUserId is null || current.TargetUserId == targetUserId)
                : CanUse(targetUserId)),
            "Restore target does not own this account transition.");
        RequireComplete(selected, selected?.OwnerUserId);
        Require(
            selected.OwnerUserId == targetUserId
            || (accountSwitch ? CanAdoptLocalProgress(selected, targetUserId) : IsLastRestored(selected, generationId)),
            "Only the identified account-transition archive can be adopted by another account.");
    }

    /// <summary>The content of the file once the restore is accepted.</summary>
    public byte[] AcceptedImage(ProgressSnapshot selected, string targetUserId, bool accountSwitch, string generationId)
    {
        ValidateRestoreSource(selected, targetUserId, accountSwitch, generationId);
        return Encoding.UTF8.GetBytes(Json.Write(Accepted(selected, targetUserId, generationId)));
    }

    /// <summary>Makes the account the owner of the progress that was installed for it.</summary>
    public void AcceptSelected(ProgressSnapshot selected, string startupId, string targetUserId, bool accountSwitch, string generationId)
    {
        Require(
            !string.IsNullOrWhiteSpace(startupId) && !(accountSwitch && startupId == binding.LaunchId),
            "Account restore requires a controlled new startup.");
        Require(!string.IsNullOrWhiteSpace(generationId), "Restore generation is missing.");
        ValidateRestoreSource(selected, targetUserId, accountSwitch, generationId);

        // The guest's progress now belongs to this account. Without its archive, an account that the service has linked to the guest starts empty.
        if (binding is { SourceWasLinked: false, OwnerUserId: { } guest } && guest != targetUserId)
            InvalidateOwnerArchive(guest);

        Commit(Accepted(selected, targetUserId, generationId));
    }

    /// <summary>Ends a change of account whose progress was installed by an earlier run.</summary>
    public void AcceptRestored(ProgressSnapshot snapshot, string launchId, string? userId)
    {
        Require(
            available && binding is { RemoteDeletionObserved: false, Phase: AccountBinding.Pending } current
            && current.LaunchId != launchId && !string.IsNullOrWhiteSpace(launchId) && !string.IsNullOrWhiteSpace(userId)
            && (current.TargetUserId is null || current.TargetUserId == userId),
            "Account restore requires a new application session.");
        RequireComplete(snapshot, userId);
        Commit(new() { OwnerUserId = userId });
    }

    /// <summary>
    /// During a local recovery the account that restores becomes the owner, whatever state the binding is in. The file follows with the
    /// restore itself, from <see cref="AcceptedImage"/>.
    /// </summary>
    public void PrepareRecoveryRestore(ProgressSnapshot selected, string targetUserId)
    {
        RequireComplete(selected, targetUserId);
        Require(binding is { RemoteDeletionObserved: false, Phase: not AccountBinding.Deleting }, "A deleted account cannot be recovered from cloud.");
        if (available && binding.Phase == AccountBinding.Pending && (binding.TargetUserId is null || binding.TargetUserId == targetUserId) && HasArchive())
            return;

        if (available && binding.Phase == AccountBinding.Ready && binding.OwnerUserId == targetUserId)
            return;

        KeepEvidence();
        (binding, available, IsDamaged) = (new() { OwnerUserId = targetUserId }, true, false);
    }

    static AccountBinding Accepted(ProgressSnapshot selected, string targetUserId, string generationId) => new()
    {
        OwnerUserId = targetUserId,
        RestoredSourceOwner = selected.OwnerUserId,
        RestoredSourceGeneration = selected.GenerationId,
        RestoredSourceHash = BackupJournal.Hash(selected.Write()),
        RestoredGeneration = generationId,
    };

    /// <summary>Whether the snapshot is the one that the last restore installed.</summary>
    bool IsLastRestored(ProgressSnapshot selected, string? generationId) =>
        generationId is not null
        && binding.RestoredGeneration == generationId
        && binding.RestoredSourceOwner == selected.OwnerUserId
        && binding.RestoredSourceGeneration == selected.GenerationId
        && binding.RestoredSourceHash == BackupJournal.Hash(selected.Write());

    bool HasArchive()
    {
        try
        {
            ReadArchive();
            return true;
        }
        catch (Exception error) when (error is InvalidDataException or FileNotFoundException or DirectoryNotFoundException)
        {
            return false;
        }
    }
}
