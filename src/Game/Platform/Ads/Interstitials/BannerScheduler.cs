/*
 * Follows two events while active: changes of the game state and panels opening or closing.
 * Entering play schedules the banner after a short delay, while a closing panel brings it back at
 * once if nothing full-screen remains. Show and Hide both kill the pending tween first, so the
 * latest decision wins.
 */
namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Shows the banner during play and hides it under full-screen panels and on the home page.</summary>
public sealed class BannerScheduler : Component
{
    const float ShowDelaySeconds = 1;

    /// <summary>This small panel closes without changing what is on screen.</summary>
    const string IgnoredPanel = "MergeComboRacePanelOnBar";

    Tween? pendingBannerShow;

    protected override void WhenActive()
    {
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen<UIActivationEventParameters>(EventTypes.UI_ACTIVATION, OnUIActivation);
    }

    protected override void WhenInactive() => pendingBannerShow?.Kill();

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        // A waiting show is dropped on every state change, also for states that match neither
        // branch, so leaving play within the delay brings up no late banner.
        pendingBannerShow?.Kill();
        if (change.GameState is GameStates.PLAYING or GameStates.TUTORIAL or GameStates.CHALLENGE_MODE)
            pendingBannerShow = Tweens.Later(this, ShowDelaySeconds, Show);
        else if (change.GameState == GameStates.MAIN_MENU)
            Hide(); // It would cover the footer.
    }

    void OnUIActivation(UIActivationEventParameters panel)
    {
        if (panel.GameState == GameStates.MAIN_MENU)
            return;

        // After a closing, no current popup gives null != true, so the banner returns; without a
        // UIShowController nothing changes.
        if (panel is { UIActivation: UIActivation.Opened, IsFullScreen: true })
            Hide();
        else if (panel is { UIActivation: UIActivation.Closed, ClassName: not IgnoredPanel } && !ShopController.IsOpen
            && UIShowController.Instance is { } popups && popups.GetCurrentShowingUI()?.GetIsFullScreen() != true)
            Show();
    }

    void Show()
    {
        pendingBannerShow?.Kill();
        AdsManager.Instance?.ShowAds(AdsManager.AdsTypes.BANNER);
    }

    void Hide()
    {
        pendingBannerShow?.Kill();
        AdsManager.Instance?.HideBanner();
    }
}
