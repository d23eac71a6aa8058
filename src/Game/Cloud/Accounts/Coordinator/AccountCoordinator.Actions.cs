using Status = Quenmarsh.Vellacor.Endless.CloudSave.AccountActionStatus;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Sign-out and refresh, and the archive that every change of account makes first.</summary>
partial class AccountCoordinator
{
    /// <summary>Archives the progress and signs out. The player goes on with it, but it isn't backed up any more.</summary>
    public Task<AccountActionResult> SignOut(bool consent, CancellationToken cancellation) => Run(consent, async operation =>
    {
        operation.BeginSignOut();
        if (await Begin(operation, cancellation, signingOut: true) is { } refusal)
            return refusal;

        if (progress is null)
            return Status.TransitionSupportRequired;

        await Archive(operation, needsRestore: false, cancellation);
        operation.SetSignOutStage(SignOutStage.BindingSignOut);
        store.SignedOut();
        operation.SetSignOutStage(SignOutStage.ProviderSignOut);
        auth.SignOut();
        ObserveIdentity();
        return auth.Identity is null ? Status.SignedOut : Status.Error;
    });

    /// <summary>Reads the signed-in user again from the service.</summary>
    public Task<AccountActionResult> Refresh() => Run(consent: true, async operation =>
    {
        if (!store.Available)
            return Status.Error;

        if (Binding is { RemoteDeletionObserved: true } or { Phase: AccountBinding.Pending or AccountBinding.Deleting })
            return Status.RestoreRequired;

        if (Session is not { } session || auth.Identity is null)
            return Status.Offline;

        var result = await auth.Reload();
        ObserveIdentity();
        return !IsCurrent(session) ? Status.SessionChanged
            : result.Status == AccountAuthStatus.Success ? Status.Refreshed
            : Map(result, operation);
    });

    /// <summary>Pauses the game and keeps a copy of its progress. The binding is pending afterwards.</summary>
    /// <param name="needsRestore">The owner's progress mustn't be uploaded again before a restore has run.</param>
    async Task Archive(Operation operation, bool needsRestore, CancellationToken cancellation)
    {
        var local = operation.LocalSession!;
        operation.SetSignOutStage(SignOutStage.ArchivePersist);
        if (Binding.OwnerUserId is null)
            store.Bind(local.UserId, needsRestore);
        else if (needsRestore)
            store.RequestCloudRestore(local.UserId);

        operation.IsPaused = isGameplayPaused = true;
        operation.SetSignOutStage(SignOutStage.LocalCapture);
        var snapshot = await progress!.PauseAndCaptureAsync(local, cancellation);
        RequireUnchanged(operation, "Account changed during capture.", cancellation);

        operation.SetSignOutStage(SignOutStage.ArchivePersist);
        var sourceWasLinked = auth.Identity is { } current && current.UserId == local.UserId ? current.Providers.Count > 0 : Binding.SourceWasLinked;
        store.Prepare(local, snapshot, launchId, sourceWasLinked);
        RequireUnchanged(operation, "Account changed during archive.", cancellation);
    }

    void RequireUnchanged(Operation operation, string message, CancellationToken cancellation)
    {
        cancellation.ThrowIfCancellationRequested();
        if (!IsCurrent(operation.Session))
            throw new OperationCanceledException(message);
    }
}
