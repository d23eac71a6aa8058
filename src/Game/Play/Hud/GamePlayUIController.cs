/*
 * Turns board and game state events into the state of the level's buttons, and checks presses
 * before it hands them to the deal, merge and restart code. WhenCreated gives the heart and coin
 * counters to ResourcePanelUI, WhenActive subscribes to the events, and WhenStarted shows a level
 * whose data is already there. Later level events run ShowLevel again. Whether a button is enabled
 * and whether its press is accepted are separate questions: the press handlers do their own tests.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The level HUD: header, progress bar, and the DEAL and MERGE buttons.</summary>
public sealed partial class GamePlayUIController : Component
{
    /// <summary>
    /// The steps in which DEAL is allowed, given to IsCurrentStateValid. Without a
    /// TutorialController the answer is null, and the comparison with false counts that as allowed.
    /// </summary>
    static readonly Type[] sectionsWithDeal = [typeof(TutorialSectionDeal), typeof(TutorialSectionComplete)];

    static readonly Type[] sectionsWithMerge =
    [
        typeof(TutorialSectionMerge), typeof(TutorialSectionComplete), typeof(TutorialSectionOpenSlot),
        typeof(TutorialSectionDealComplete), typeof(TutorialSectionMergeUntilL3), typeof(TutorialSectionMergeAfterDeal),
    ];

    public static GamePlayUIController? Instance => The<GamePlayUIController>();

    /// <summary>True if the current tutorial step allows the action.</summary>
    public static bool IsDealAllowedByTutorial => TutorialController.Instance?.IsCurrentStateValid(sectionsWithDeal) != false;

    /// <inheritdoc cref="IsDealAllowedByTutorial"/>
    public static bool IsMergeAllowedByTutorial => TutorialController.Instance?.IsCurrentStateValid(sectionsWithMerge) != false;

    /// <summary>
    /// Without a GameStateManager the state is null, which matches neither value, so this is false.
    /// </summary>
    public static bool IsPlaying => GameStateManager.Instance?.GetCurrentGameState() is GameStates.PLAYING or GameStates.TUTORIAL;

    public bool IsDealOrMergeInteractable => DealButton.Interactable || MergeButton.Interactable;

    /// <summary>True while DEAL and MERGE presses are ignored.</summary>
    static bool IsBoardBusy =>
        GameStateManager.Instance is not { } states || states.CheckGameState(GameStates.TABLE_CHANGING)
        || ControlAndCheckManager.Instance is { IsVudoThrowing: true } or { IsShuffling: true };

    /// <summary>
    /// A press cancels an armed booster even if the deal is then refused. It is refused while the
    /// board is busy or a deal runs, without a DealController, and during the tutorial's merge
    /// step.
    /// </summary>
    public void OnClickDealButton()
    {
        CancelArmedBooster();
        if (IsBoardBusy || DealController.Instance is not { IsDealing: false } deals || TutorialController.Instance is { ActiveSection: TutorialSectionMerge })
            return;

        // Held coins return before the deal starts, so it doesn't run while some are away from
        // their slots.
        ControlAndCheckManager.PutBackHeldCoins();
        deals.Deal();
    }

    /// <summary>A running deal doesn't block a merge.</summary>
    public void OnClickMergeButton()
    {
        var isChallenge = GameStateManager.IsInChallenge;
        // These tests come before CancelArmedBooster, so a press refused here leaves the booster
        // armed, while one refused by IsBoardBusy has already cancelled it. In a challenge, a
        // missing manager counts as not running.
        if (TableManager.ShownSlots is not { IsRevealingGlassHiddenCoins: false } slots
            || (isChallenge && ChallengeModeGamePlayManager.Instance is not { IsRunning: true }))
        {
            return;
        }

        CancelArmedBooster();
        if (IsBoardBusy)
            return;

        // Raised before the merge, so listeners still find the board as it was when the button was
        // pressed.
        EventTypes.SNAPSHOT_INGAME.Raise();
        // Merges in a challenge don't count towards the table of the normal level.
        if (!isChallenge)
            GlobalVariables.CurrentLevelData.MergeCountInCurrentTable++;

        slots.MergeAllMergeableSlots();
        ControlAndCheckManager.PutBackHeldCoins();
    }

    /// <summary>
    /// Only opens the question whether to restart. An unknown state, a changing table or a
    /// challenge makes the press do nothing, and an armed booster then stays armed.
    /// </summary>
    public static void OnClickRestartButton()
    {
        if (GameStateManager.Instance?.GetCurrentGameState() is null or GameStates.TABLE_CHANGING or GameStates.CHALLENGE_MODE)
            return;

        CancelArmedBooster();
        RestartUIController.Instance?.Ask(RestartLocation.MainScreen);
    }

    /// <summary>Enables or disables the whole HUD. Disabling also closes the open panels.</summary>
    public void ChangeInteractableGamePlayCanvasGroup(bool value)
    {
        // The page is set first, so a button event raised while the HUD is being disabled finds it
        // off and schedules no mismatch check. MERGE keeps its own flag and is blocked through the
        // page.
        page.Interactable = value;
        ChangeDealButtonInteractable(value);
        if (!value)
            CloseAllPanels();
    }

    public static void CloseAllPanels(params IEnumerable<CanvasPanelBase> ignoreToClosePanels)
    {
        // The shop closes in any case: ignoreToClosePanels can spare only the panels listed below.
        // Those that are null or inactive are skipped.
        ShopController.Instance?.CloseShop();
        CanvasPanelBase?[] panels = [TheCreated<RestartUIController>(), TheCreated<SettingsPanel>(), TheCreated<NoMoreMovesPanel>()];
        foreach (var panel in panels.Except(ignoreToClosePanels))
        {
            if (panel is { Object.IsActive: true })
                panel.OnClickCloseButton();
        }
    }

    public void ChangeDealButtonInteractable(bool value) => DealButton.ChangeInteractable(value);

    /// <summary>
    /// In a challenge the value goes to the challenge's own button, or nowhere if its UI isn't
    /// shown. The level's button is left alone.
    /// </summary>
    public void ChangeInteractableMergeButton(bool value) =>
        (GameStateManager.IsInChallenge ? ChallengeModeUI.Shown?.MergeButton : MergeButton)?.ChangeInteractable(value);

    public void ActivationDealButton(bool value) => DealButton.Object.SetActive(value);

    public void ActivationMergeButton(bool value) => MergeButton.Object.SetActive(value);

    protected override void WhenCreated()
    {
        ResourcePanelUI.Instance?.ShowHeartsOn(hearts);
        ResourcePanelUI.Instance?.ShowMoneyOn(coins);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.HAS_MERGEABLE_SLOT, OnHasMergeableSlot);
        this.Listen(EventTypes.LEVEL_INITIALIZATION_COMPLETE, ShowLevel);
        this.Listen(EventTypes.CHECKPOINT_LEVEL_STARTED, ShowLevel);
        this.Listen(EventTypes.TABLE_CHANGED, ShowLevel);
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, ShowPartsAfterTutorial);
        this.Listen(EventTypes.MergeButtonInteractionChanged, MonitorMergeButtonState);
        this.Listen(EventTypes.DealButtonInteractionChanged, MonitorDealButtonState);
        ApplyClearScreen();
        // The HUD can become active before the game data is loaded. WhenStarted then makes up for
        // the skipped update.
        if (GlobalVariables.GameData is not null)
            UpdateTutorialUIVisibility();
    }

    /// <summary>The level data is loaded by now, though its coins may still be spawning.</summary>
    protected override void WhenStarted()
    {
        // Scheduled ahead of the return below, so a session is recorded even if there is no level
        // data yet.
        Tweens.Later(this, RaceSessionDelaySeconds, CheckNewSessionForRace);
        if (GlobalVariables.CurrentLevelData is null)
            return;

        // Level recovery may have just completed the tutorial.
        UpdateTutorialUIVisibility();
        ShowLevel(null);
    }

    static void CancelArmedBooster()
    {
        FreeMoveBoosterController.Instance?.Cancel();
        HammerBoosterController.Instance?.Cancel();
        ReverseBoosterController.Instance?.Cancel();
    }

    /// <summary>
    /// Both the board and the tutorial have to agree. A null parameter or one of another type
    /// counts as nothing to merge.
    /// </summary>
    void OnHasMergeableSlot(object? parameter) =>
        ChangeInteractableMergeButton(parameter is HasMergeableSlotParemeters { IsMergeable: true } && IsMergeAllowedByTutorial);

    /// <summary>
    /// UpdateTutorialUIVisibility holds the header back during LEVEL_COMPLETE, so it has to run
    /// again when play resumes.
    /// </summary>
    void ShowPartsAfterTutorial(GameStateChangedEParams change)
    {
        if (change is { PreviousGameState: GameStates.LEVEL_COMPLETE, GameState: GameStates.PLAYING })
            UpdateTutorialUIVisibility();
    }

    /// <summary>
    /// Ignores its parameter, which is why WhenStarted can pass null. The loop at the end includes
    /// hidden buttons, as they may appear later in the level.
    /// </summary>
    void ShowLevel(object? parameter)
    {
        CheckPointBarUIController.UpdateBadgeText();

        // The first level is too short for a progress bar.
        CheckPointBarUIController.Activation(GetSetPlayerDataValues.GetCheckPointRealStage() > 1);

        // The whole HUD turns grey in the frame in which the level is won.
        foreach (var button in Object.AllInChildren<CandyButton>(hidden: true))
            button.PaintDisabledSoon();
    }
}
