/*
 * Brings the panel up to date each time it becomes active and handles its buttons. WhenActive
 * reads the remote config, the stored switches and the state of other services to decide what to
 * show. Taps on the version line reveal the support rows, where the right password turns on
 * development mode. EachFrame only advances the timer that those taps depend on.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's settings, opened from the home page.</summary>
public sealed partial class SettingsPanel : QueuedPanel
{
    const float TapWindowSeconds = 2;
    const int TapsForInstallationId = 5;
    const int ShortIdLength = 10;

    int clickCount;
    float timer;
    /// <summary>
    /// The full id, which the copy button uses; the label may show only its beginning.
    /// </summary>
    string installationId = "";

    public static SettingsPanel? Instance => The<SettingsPanel>();

    public bool ShowsInstallationId => installationIdContainer.ActiveSelf;

    /// <summary>Hides the panel behind a page that it has opened.</summary>
    public bool IsCovered
    {
        // The object stays active, so uncovering the panel doesn't run WhenActive again.
        set => (popUpCanvasGroup.Alpha, popUpCanvasGroup.CatchesTouches) = (value ? 0 : 1, !value);
    }

    public void OnActiveGDPRButton(bool value) => privacyButton.Object.SetActive(value);

    /// <summary>
    /// The value alone isn't enough: there must also be a linked account, or deletion must be
    /// restricted.
    /// </summary>
    public void ActivationDeleteButton(bool value) => deleteAccountButton.Object.SetActive(value && (CloudAccountSettings.HasLinkedAccount || CloudAccountService.IsDeletionRestricted));

    public override void OnClickCloseButton()
    {
        if (CloudAccountSettings.BlocksGameplay)
            return;

        ChangeActivation(false);
        // The support rows have to be tapped open again after the panel is closed.
        installationIdContainer.SetActive(false);
        GlobalVariables.RestartLocation = RestartLocation.None;
    }

    /// <summary>Taps are counted in windows of at least two seconds; the tap that ends a window with enough of them shows the id.</summary>
    public void OnClickVersionButton()
    {
        // After a long pause the first tap finds the timer run out, counts 1 and starts a new
        // window. Five more taps, the fifth at least two seconds later, then show the id.
        clickCount++;
        if (timer < TapWindowSeconds)
            return;

        if (clickCount >= TapsForInstallationId)
            installationIdContainer.SetActive(true);

        (clickCount, timer) = (0, 0);
    }

    public void OnClickOpenDebugConsole()
    {
        LogManager.Instance?.DebugLog("debug console clicked");
        if (!DeveloperPassword.Matches(PasswordField.Text))
            return;

        Preferences.SetInt(LevelManager.DevelopmentModeKey, 1);
        // A failed save is only logged; the build type still changes for this session.
        if (!Preferences.Flush())
            Log.Warning("Developer mode could not be saved.");

        LevelManager.Instance?.ChangeBuildType();
        abNameText.Object.SetActive(true);
    }

    protected override void WhenActive()
    {
        var config = GlobalVariables.RemoteConfigRecord;
        // Only an explicit 0 hides the switch. Without a config it is shown.
        music.Show(config is not { Music: 0 }, PlayerSwitches.Music);
        sound.Show(config is not { Sound: 0 }, PlayerSwitches.Sounds);
        vibration.Show(IHaptics.Current.CanVibrate, PlayerSwitches.Vibration);
        AudioEnum.Activation_Sound.Raise(new ActivationSoundEventParameters(PlayerSwitches.Sounds));
        LanguageSpinner.RefreshUI();
        ShowInstallationId();
        abNameText.Text = config?.AbAndVariantName;

        // The panel is built on first use, usually after the consent service has started.
        OnActiveGDPRButton(GDPRController.IsActive);
        ActivationDeleteButton(true);
        base.WhenActive();
        // Without a game state manager the comparison is with null, so the button is shown.
        restartButton.Object.SetActive(GameStateManager.Instance?.GetCurrentGameState() != GameStates.MAIN_MENU);
    }

    protected override void EachFrame()
    {
        // Stops soon after passing two seconds, which is enough to mark the window as over.
        if (timer <= TapWindowSeconds)
            timer += Time.Delta;
    }

    protected override void BeforeNextPanel()
    {
        // While a restore or deletion is going on, the settings action stays in the home page's
        // queue and holds back what follows.
        if (!CloudRestoreRuntime.BlocksGameplay && !CloudDeletionRuntime.IsBusy)
            MainPageEventPipelineManager.Instance?.RemoveAsyncActionFromQueueIfQueued(UIManager.SettingsActionID);
    }

    static void OnClickDeleteAccountButton()
    {
        if (!CloudAccountSettings.IsBusy)
            CloudAccountDeletionPanel.Open(CloudAccountService.IsDeletionRestricted);
    }

    void OnClickRestartButton()
    {
        RestartUIController.Instance?.Ask(RestartLocation.Settings);
        // Hides the object directly, because OnClickCloseButton would set the restart location to
        // None.
        Object.SetActive(false);
    }

    void OnClickInstallationIdCopyButton() => Runtime.Current.Host.Clipboard = installationId;

    void ShowInstallationId()
    {
        // Without a token the earlier id and label stay as they are.
        if (GlobalVariables.CloudInstallationToken is not { Length: > 0 } token)
            return;

        installationId = token;
        // A token of 10 characters is shown whole; one of 12 is cut to its first 10 and three
        // dots.
        installationIdShortText.Text = token.Length > ShortIdLength ? token[..ShortIdLength] + "..." : token;
    }
}
