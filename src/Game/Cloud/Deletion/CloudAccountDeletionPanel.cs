using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Deletes the player's account: a warning, a word to type, and the new beginning. It also finishes deletions that were interrupted or
/// began elsewhere. It stays open while the game goes back to the splash.
/// </summary>
public sealed partial class CloudAccountDeletionPanel : CanvasPanelBase, IBackPressed, ILanguageChanged
{
    static CloudAccountDeletionPanel? current;

    readonly CloudAccountDeletionFlow flow = new();
    readonly CancellationTokenSource lifetime = new();
    CloudLoadingOverlay? loading;
    bool isCovered;

    /// <summary>The text of the last result; null for none.</summary>
    string? feedback;

    /// <summary>The account is being deleted, so a sign-in proves that it is the player's.</summary>
    public static bool IsDeleting => current is { flow.InFlight: true };

    /// <summary>The word that the player has to type.</summary>
    static string Phrase => Texts.Get("CloudAccount_DeletionPhrase").ToString();

    /// <param name="recovery">Goes on with a deletion that is recorded.</param>
    public static void Open(bool recovery)
    {
        if (recovery)
            _ = Recover();
        else
            GetOrCreate().Refresh();
    }

    /// <summary>Goes on with a deletion that is recorded, and ends when the service has answered.</summary>
    /// <param name="first">Replaces the first request.</param>
    public static Task Recover(Func<Task<AccountDeletionStatus>>? first = null)
    {
        var panel = GetOrCreate();
        if (panel.flow.InFlight)
            return Task.CompletedTask;

        panel.flow.BeginRecovery();
        return panel.Delete(isRecovery: true, first);
    }

    /// <summary>Shows a result without asking the service.</summary>
    /// <param name="pending">The deletion is recorded and can't be taken back.</param>
    public static void ShowStatus(AccountDeletionStatus status, bool pending) => GetOrCreate().Show(status, pending);

    public override void OnClickCloseButton() => Handle("cancel");

    public bool BackPressed()
    {
        if (isCovered)
            return false;

        Handle("cancel");
        return true;
    }

    public void LanguageChanged()
    {
        flow.SetConfirmation("");
        field.SetSilently("");
        Refresh();
    }

    /// <summary>Does what a button asks for: "cancel", "continue", "delete" or "restart".</summary>
    public void Handle(string action)
    {
        switch (action)
        {
            case "cancel" when CanClose:
                if (CloudAccountService.IsDeletionRestricted)
                    CloudDeletionRuntime.PutOff();

                Close();
                break;
            case "continue":
                flow.Continue();
                feedback = null;
                Refresh();
                break;
            case "restart" when flow.Step == AccountDeletionStep.Completed:
                Close();
                CloudDeletionRuntime.RestartAfterDeletion();
                break;
            case "delete" when flow.Step == AccountDeletionStep.Retry && !flow.InFlight && !CloudAccountService.IsDeletionRestricted:
                // Nothing is recorded any more, and a new deletion needs the word.
                Close();
                break;
            case "delete" when flow.Begin(Phrase):
                _ = Delete(isRecovery: false, null);
                break;
        }
    }

    protected override void EachFrame()
    {
        // The player proves the account in a sheet that lies below this panel.
        if (isCovered == SignInSheet.IsOpen)
            return;

        isCovered = !isCovered;
        if (loading.Exists())
            loading.Object.SetActive(!isCovered);

        (popUpCanvasGroup.Alpha, popUpCanvasGroup.CatchesTouches) = (isCovered ? 0 : 1, !isCovered);
    }

    protected override void WhenDestroyed()
    {
        lifetime.Cancel();
        lifetime.Dispose();
        CloseOverlay();
        if (current == this)
            current = null;
    }

    static CloudAccountDeletionPanel GetOrCreate()
    {
        if (current is not null)
            return current;

        current = Canvas.Add("Account deletion", CanvasLayers.AccountDeletion).Object.Add<CloudAccountDeletionPanel>();
        current.Object.Survive();
        CoverSettings(true);
        return current;
    }

    /// <summary>A recorded deletion can be put off as long as the progress is whole.</summary>
    bool CanClose => flow.CanCancel || (!flow.InFlight && flow.Step == AccountDeletionStep.Retry && CloudDeletionRuntime.CanPutOff);

    async Task Delete(bool isRecovery, Func<Task<AccountDeletionStatus>>? first)
    {
        field.EndTyping();
        Refresh();
        loading = CloudLoadingOverlay.Create();
        var result = AccountDeletionStatus.Error;
        try
        {
            result = await CloudAccountDeletionFlow.AwaitCompletion(
                resumes => !resumes && first is not null ? first() : CloudDeletionRuntime.DeleteAsync(resumes || isRecovery, lifetime.Token), lifetime.Token);
        }
        catch (Exception error)
        {
            Log.Warning($"The account deletion was interrupted: {error}");
        }

        if (!this.Exists())
            return;

        // There may be no deletion after all. Then the player needn't hear of it.
        if (isRecovery && result != AccountDeletionStatus.Completed && !CloudAccountService.IsDeletionRestricted)
            Close();
        else
            Show(result, CloudAccountService.IsDeletionRestricted);
    }

    void Show(AccountDeletionStatus result, bool pending)
    {
        CloseOverlay();
        flow.Complete(result, pending);
        feedback = result switch
        {
            AccountDeletionStatus.Completed => null,
            AccountDeletionStatus.Busy => "CloudAccount_DeletionBusy",
            AccountDeletionStatus.SessionChanged => "CloudAccount_DeletionChanged",
            AccountDeletionStatus.ReauthenticationRequired => "CloudAccount_DeletionReauthenticate",
            _ => "CloudAccount_DeletionError",
        };
        Refresh();
    }

    void CloseOverlay()
    {
        if (loading.Exists())
            loading.Close();

        loading = null;
    }

    void Close()
    {
        field.EndTyping();
        current = null;
        Object.Destroy();
        CoverSettings(false);
    }

    /// <summary>Hides the settings behind this panel.</summary>
    static void CoverSettings(bool isCovered)
    {
        if (TheCreated<SettingsPanel>() is { Object.IsActive: true } settings)
            settings.IsCovered = isCovered;
    }
}
