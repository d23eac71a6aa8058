using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The cloud account in the settings: a card with the backup's state, and a page behind it to link an account, sign in and sign out.
/// </summary>
public sealed class CloudAccountSettings : Component
{
    const double RefreshSeconds = 0.25;
    const double LongestOverlaySeconds = 15;
    const string Deferred = "CloudAccount_RestoreDeferred";
    const string SignOut = "signout";

    static AccountSettingsOperation? operation;

    CloudAccountCard card = null!;
    SettingsPanel? panel;
    CancellationTokenSource? lifetime;
    CloudLoadingOverlay? loadingOverlay;
    double loadingStartedAt;
    double nextRefresh;

    /// <summary>Changes when the page closes. The result of an earlier action isn't shown any more.</summary>
    int viewEpoch;

    string? message;

    public static bool IsBusy => Operation.IsBusy || CloudDeletionRuntime.IsBusy || CloudRestoreRuntime.IsBusy || Service?.IsBusy == true;

    public static bool BlocksGameplay => CloudDeletionRuntime.IsBusy || CloudRestoreRuntime.BlocksGameplay || Service?.BlocksGameplay == true;

    public static bool HasLinkedAccount =>
        Service is { RequiresSignIn: false, Session: { IsLinked: true } session } service && service.IsCurrentSession(session);

    /// <summary>The player must sign in again, or a restore was put off.</summary>
    public static bool NeedsAttention =>
        !CloudAccountService.IsDeletionRestricted && CloudRollout.CanChangeAccount && Service is { } service
        && (service.HasPendingCloudRestore || HasLostUser(service) || NeedsRecovery(service.Session));

    static AccountSettingsOperation Operation => operation ??= new();

    static CloudAccountService? Service => CloudAccountService.Current;

    CloudAccountPage? Page => TheCreated<CloudAccountPage>();

    bool IsPageOpen => Page is { Object.IsActive: true };

    /// <summary>Forgets an action that was running when the game restarted.</summary>
    public static void ResetOperation() => operation = new();

    /// <summary>Does what a button asks for: "open", "back", "signout", or the id of the provider to sign in with.</summary>
    public void Handle(string action)
    {
        if (action == "back" && !BlocksGameplay)
        {
            Leave();
            message = null;
            return;
        }

        if (IsBusy || IAPManager.IsRestoreInProgress)
            return;

        var state = ReadState();
        if (action == "open" && state.ShowEntry)
            OpenPage();
        else if (IsPageOpen && state.CanAct && (action == SignOut ? state.Linked : !state.Linked && state.CanChangeAccount && action is CloudProviders.Google or CloudProviders.Apple))
            _ = Run(action);
    }

    protected override void BuildLook()
    {
        panel = Object.Get<SettingsPanel>();
        card = CloudAccountCard.Add(panel?.AccountRoot ?? Object.AddChild("Account"), Handle);
    }

    protected override void WhenActive()
    {
        lifetime = new();
        viewEpoch++;
        message = CloudRestoreRuntime.ConsumeRecoveryMessage();
        Refresh();
    }

    protected override void WhenInactive()
    {
        Leave();
        lifetime?.Dispose();
        lifetime = null;
        CloseOverlay();
    }

    protected override void EachFrame()
    {
        // The player may take any time to sign in, and the sheet for it is below the overlay.
        if (loadingOverlay.Exists())
        {
            var isSigningIn = SignInSheet.IsOpen;
            loadingOverlay.Object.SetActive(!isSigningIn);
            if (isSigningIn)
                loadingStartedAt = Time.Unscaled;
            else if (Time.Unscaled - loadingStartedAt > LongestOverlaySeconds && !BlocksGameplay)
                CloseOverlay();
        }

        if (Time.Unscaled >= nextRefresh)
            Refresh();
    }

    /// <summary>The device has forgotten who is signed in, as its file was damaged. Without a word the player would think that all is saved.</summary>
    static bool HasLostUser(CloudAccountService service) =>
        service is { IsAuthenticated: false, IsSignedOut: false } && CloudAccountService.LocalOwnerUserId is not null;

    /// <summary>The session can't upload the progress on this device until the player has signed in again.</summary>
    static bool NeedsRecovery(AccountSession? session) =>
        session is { IsLinked: true }
        && (Service?.OwnsLocalProgress(session) != true || CloudBackupRuntime.State == CloudSaveState.Conflict || CloudRestoreRuntime.IsDeferred);

    bool NeedsSignIn() => Service?.RequiresSignIn == true || NeedsRecovery(Service?.Session);

    CloudAccountPresentation ReadState()
    {
        if (CloudAccountService.IsDeletionRestricted)
            return CloudAccountPresentation.Create(null, true, false, false, true, CloudSaveState.Unlinked, true, false, false, false);

        var busy = DrillOfferController.Instance?.IsInitializing == true || IsBusy || IAPManager.IsRestoreInProgress;
        return CloudAccountPresentation.Create(
            Service?.Session, Service is not null, busy, Service is { NeedsRestore: true, CanPlayLocal: false }, NeedsSignIn(), CloudBackupRuntime.State,
            supported: true, isApple: false, CloudRollout.AccountsEnabled, CloudRollout.SaveEnabled) with
        {
            AccountName = ICloudAuthentication.Current.CurrentUser?.Identities is [var account, ..] ? account.Name : "",
        };
    }

    void OpenPage()
    {
        if (CloudAccountPage.Instance is not { } page)
            return;

        page.Acted = Handle;
        panel?.IsCovered = true;
        page.ChangeActivation(true);
        CloudBackupRuntime.RetryNow();
        Refresh();
    }

    void ClosePage()
    {
        // Uncovering a panel that is fading out would let it take taps again.
        if (Page is not { Object.ActiveSelf: true } page)
            return;

        page.ChangeActivation(false);
        panel?.IsCovered = false;
    }

    /// <summary>Cancels the running action, whose result isn't shown any more.</summary>
    void Leave()
    {
        viewEpoch++;
        lifetime?.Cancel();
        lifetime = new();
        ClosePage();
    }

    void CloseOverlay()
    {
        if (loadingOverlay.Exists())
            loadingOverlay.Close();

        loadingOverlay = null;
    }

    void Refresh()
    {
        nextRefresh = Time.Unscaled + RefreshSeconds;
        panel?.ActivationDeleteButton(true);
        var state = ReadState();
        card.Show(state);
        if (!IsPageOpen)
            return;

        if (state.ShowEntry)
            Page!.Show(state, message ?? (Service?.HasPendingCloudRestore == true ? Deferred : null), BlocksGameplay);
        else
            ClosePage();
    }

    async Task Run(string action)
    {
        var (epoch, cancellation, isSignOut) = (viewEpoch, lifetime?.Token ?? new CancellationToken(canceled: true), action == SignOut);
        CloudLoadingOverlay? overlay = null;
        try
        {
            await Operation.RunAsync(async () =>
            {
                overlay = loadingOverlay = CloudLoadingOverlay.Create();
                loadingStartedAt = Time.Unscaled;
                message = null;
                await ChangeAccount(action, epoch, cancellation);
            });
        }
        catch (OperationCanceledException)
        {
            if (IsCurrent(epoch))
                message = CloudAccountPresentation.ResultKey(AccountActionStatus.Cancelled, isSignOut);
        }
        catch (Exception error)
        {
            Log.Warning($"An account action failed: {error}");
            if (IsCurrent(epoch))
            {
                CustomLogger.Log($"Account settings action deferred: {error.GetType().Name}", CustomLogger.Color.Yellow);
                message = CloudAccountPresentation.ResultKey(AccountActionStatus.Error, isSignOut);
            }
        }
        finally
        {
            if (overlay == loadingOverlay)
                CloseOverlay();
            else if (overlay.Exists())
                overlay.Close();

            if (IsCurrent(epoch) && Object.IsActive)
                Refresh();
        }
    }

    async Task ChangeAccount(string action, int epoch, CancellationToken cancellation)
    {
        var (service, signsIn) = (Service!, NeedsSignIn());
        Refresh();
        var result = action == SignOut ? await service.SignOutAsync(explicitConsent: true, cancellation)
            : signsIn ? await service.SignInAsync(action, explicitConsent: true, cancellation)
            : await service.LinkAsync(action, explicitConsent: true, cancellation);
        if (!CanShow(result, epoch, cancellation))
            return;

        // The account belongs to another user: a guest simply changes to it.
        if (result is { Status: AccountActionStatus.SwitchConfirmationRequired, Session.ProviderIds.Count: 0 }
            && service.Session is { ProviderIds.Count: 0 } current && service.IsCurrentSession(current))
        {
            result = await service.SignInAsync(action, explicitConsent: true, cancellation);
            if (!CanShow(result, epoch, cancellation))
                return;
        }

        if (result.Status == AccountActionStatus.SignedOut)
            ClosePage();
        else
            message = CloudAccountPresentation.ResultKey(result.Status, action == SignOut);
    }

    /// <summary>False if the player has closed the page since, or another session has begun, which the message tells then.</summary>
    bool CanShow(AccountActionResult result, int epoch, CancellationToken cancellation)
    {
        if (!IsCurrent(epoch) || !Object.IsActive || cancellation.IsCancellationRequested)
            return false;

        if (result.Session is null || Service?.IsCurrentSession(result.Session) == true)
            return true;

        message = "CloudAccount_SessionChanged";
        return false;
    }

    bool IsCurrent(int epoch) => this.Exists() && epoch == viewEpoch;
}
