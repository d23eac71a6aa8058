namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the pages that belong to the game's state and hides the others.</summary>
public sealed partial class UIManager : Component
{
    /// <summary>The settings panel removes this pipeline action when it closes.</summary>
    public const string SettingsActionID = "SettingsPanelHomePage";

    const int SettingsPriority = 4;

    public static UIManager? Instance => The<UIManager>();

    public SceneObject? MainMenuCanvas { get; set; }

    public SceneObject? HomepageBackgroundMeta { get; set; }

    public SceneObject? FooterCanvas { get; set; }

    /// <summary>Canvases shown together with the HUD.</summary>
    public SceneObject? GamePlayHelperCanvasses { get; set; }

    public SceneObject? MergeComboCanvases { get; set; }

    public SceneObject? AccordionSettingsCanvas { get; set; }

    /// <summary>The HUD.</summary>
    static SceneObject? GamePlayCanvas => GamePlayUIController.Instance?.Object;

    public void DisableAllCanvasesExceptGivenObject(params SceneObject?[] exceptionObjects)
    {
        SceneObject?[] managed =
        [
            MainMenuCanvas, HomepageBackgroundMeta, GamePlayCanvas, GamePlayHelperCanvasses, TheCreated<ChallengeModeUI>()?.Object,
            FooterCanvas, MergeComboCanvases, AccordionSettingsCanvas, TheCreated<ChallengeModeQuitUI>()?.Object,
        ];

        foreach (var canvas in managed.Except(exceptionObjects))
            canvas?.SetActive(false);

        TheCreated<BuyBoosterMenu>()?.ChangeActivation(false);
        foreach (var canvas in exceptionObjects)
            canvas?.SetActive(true);
    }

    public void EnableGamePlayCanvas() => GamePlayCanvas?.SetActive(true);

    /// <summary>Stops drawing the home page under a full-screen event. Its components stay active.</summary>
    public void HideUiForLiveOps() => DrawHomePage(false);

    public void ShowUiAfterLiveOps() => DrawHomePage(true);

    /// <summary>Opens the settings at home, and toggles the level menu in a level.</summary>
    public void SettingsButtonClicked()
    {
        switch (GameStateManager.Instance?.GetCurrentGameState())
        {
            case null or GameStates.TABLE_CHANGING:
                break;

            case GameStates.MAIN_MENU:
                MainPageEventPipelineManager.Instance?.AddAsyncActionToQueue(
                    new MainPageEventPipelineAction(ShowSettings, OfferPriorities.SettingsPanelClickHomePagePriority, SettingsActionID, forced: false));

                break;

            default:
                AccordionSettingsUIController.Instance?.ActivationAccordionMenu(AccordionSettingsCanvas is { ActiveSelf: false });
                break;
        }
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChangedEndless);
        ListenForChallenges();
    }

    /// <summary>Pauses, settings and the end of a level leave the pages as they are.</summary>
    void OnGameStateChangedEndless(object? parameter)
    {
        switch ((parameter as GameStateChangedEParams)?.GameState)
        {
            case GameStates.MAIN_MENU:
                DisableAllCanvasesExceptGivenObject(MainMenuCanvas, FooterCanvas, MergeComboCanvases, HomepageBackgroundMeta);
                break;

            case GameStates.PLAYING:
                DisableAllCanvasesExceptGivenObject(GamePlayCanvas, GamePlayHelperCanvasses, MergeComboCanvases);
                break;

            case GameStates.TUTORIAL:
                DisableAllCanvasesExceptGivenObject(GamePlayCanvas, GamePlayHelperCanvasses);
                break;

            case GameStates.TABLE_CHANGING:
                DisableAllCanvasesExceptGivenObject(GamePlayCanvas);
                break;
            case GameStates.CHALLENGE_MODE:
                DisableAllCanvasesExceptGivenObject(ChallengeModeUI?.Object);
                break;
        }
    }

    static void ShowSettings()
    {
        Log.Info("MainPageEventPipeline SettingsPanelHomePageClicked");
        if (SettingsController.Instance?.SelectedSettingsPanel is not { Object.IsActive: false } settings || UIShowController.Instance is not { } popups)
            return;

        // The home page may have made the settings wait; a popup that the player has opened meanwhile stays on top.
        popups.AddOffer(settings, SettingsPriority, showNow: popups.GetCurrentShowingUI() is null);
    }

    void DrawHomePage(bool isDrawn)
    {
        foreach (var canvas in new[] { MainMenuCanvas, FooterCanvas, HomepageBackgroundMeta })
            canvas?.Get<Canvas>()?.IsDrawn = isDrawn;
    }
}
