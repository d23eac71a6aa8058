namespace Quenmarsh.Vellacor.Endless;

/// <summary>The page around the board: what the player reads and presses while a level runs.</summary>
public sealed partial class GamePlayUIController : Component
{
    static readonly Type[] lessonsWithDeal = [typeof(TutorialSectionDeal), typeof(TutorialSectionComplete)];

    static readonly Type[] lessonsWithMerge =
    [
        typeof(TutorialSectionMerge), typeof(TutorialSectionComplete), typeof(TutorialSectionOpenSlot),
        typeof(TutorialSectionDealComplete), typeof(TutorialSectionMergeUntilL3), typeof(TutorialSectionMergeAfterDeal),
    ];

    public static GamePlayUIController? Instance => The<GamePlayUIController>();

    /// <summary>Is this a step of the tutorial at which the player deals?</summary>
    public static bool IsDealAllowedByTutorial => TutorialController.Instance?.IsCurrentStateValid(lessonsWithDeal) != false;

    /// <inheritdoc cref="IsDealAllowedByTutorial"/>
    public static bool IsMergeAllowedByTutorial => TutorialController.Instance?.IsCurrentStateValid(lessonsWithMerge) != false;

    /// <summary>Does it make sense to point at a button?</summary>
    public static bool IsPlaying => GameStateManager.Instance?.GetCurrentGameState() is GameStates.PLAYING or GameStates.TUTORIAL;

    public bool IsDealOrMergeInteractable => DealButton.IsInteractable || MergeButton.IsInteractable;

    /// <summary>Nothing that is pressed can be done now.</summary>
    static bool IsBoardBusy =>
        GameStateManager.Instance is not { } states || states.CheckGameState(GameStates.TABLE_CHANGING)
        || ControlAndCheckManager.Instance is { IsVudoThrowing: true } or { IsShuffling: true };

    public void OnClickDealButton()
    {
        PutBoosterAway();
        if (IsBoardBusy || DealController.Instance is not { IsDealing: false } deals || TutorialController.Instance is { ActiveSection: TutorialSectionMerge })
            return;

        ControlAndCheckManager.PutBackHeldCoins();
        deals.Deal();
    }

    /// <summary>A running deal doesn't keep finished slots from merging.</summary>
    public void OnClickMergeButton()
    {
        var isChallenge = GameStateManager.IsInChallenge;
        var table = isChallenge ? TableManager.Instance?.challengeLevelTable : TableManager.Instance?.currentActiveTable;
        if (table?.slotController is not { IsRevealingGlassHiddenCoins: false } slots)
            return;

        PutBoosterAway();
        if (IsBoardBusy)
            return;

        EventTypes.SNAPSHOT_INGAME.Raise();
        if (!isChallenge)
            GlobalVariables.CurrentLevelData.MergeCountInCurrentTable++;

        slots.MergeAllMergeableSlots();
        ControlAndCheckManager.PutBackHeldCoins();
    }

    /// <summary>Lets the whole page take touches, or none of it. Then nothing stays open over it, either.</summary>
    public void ChangeInteractableGamePlayCanvasGroup(bool value)
    {
        page.Interactable = value;
        ChangeDealButtonInteractable(value);
        if (!value)
            CloseAllPanels();
    }

    public static void CloseAllPanels(params IEnumerable<CanvasPanelBase> ignoreToClosePanels)
    {
        CanvasPanelBase?[] panels = [RestartUIController.Instance, SettingsUIController.Instance, NoMoreMovesPanel.Instance];
        foreach (var panel in panels.Except(ignoreToClosePanels))
        {
            if (panel is { Object.IsActive: true })
                panel.OnClickCloseButton();
        }
    }

    /// <summary>Tables pass below what stands above the board; coins fly over it.</summary>
    public void SetHeaderAboveBoard(bool value) => headCanvas.Order = value ? 0 : CanvasLayers.BehindCoins;

    public void ChangeDealButtonInteractable(bool value) => DealButton.ChangeInteractable(value);

    public void ChangeInteractableMergeButton(bool value) => MergeButton.ChangeInteractable(value);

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
        this.Listen(EventTypes.LEVEL_UP, ShowPartsForTutorial);
        this.Listen(EventTypes.MergeButtonInteractionChanged, MonitorMergeButtonState);
        this.Listen(EventTypes.DealButtonInteractionChanged, MonitorDealButtonState);
        if (GlobalVariables.GameData is not null)
            UpdateTutorialUIVisibility();
    }

    /// <summary>The level is known by now, though its coins are still on their way.</summary>
    protected override void WhenStarted()
    {
        if (GlobalVariables.CurrentLevelData is null)
            return;

        // Whoever got a lost level back was a new player until just now.
        UpdateTutorialUIVisibility();
        ShowLevel(null);
    }

    /// <summary>Whoever deals or merges has thought better of the hammer in his hand.</summary>
    static void PutBoosterAway()
    {
        if (GlobalVariables.IsFreeMoveActive)
            EventTypesBooster.BOOSTER_FREE_MOVE_CANCEL.Raise();

        if (GlobalVariables.IsHammerActive)
            EventTypesBooster.BOOSTER_HAMMER_HIT_CANCELED.Raise();
    }

    void OnHasMergeableSlot(object? parameter) =>
        ChangeInteractableMergeButton(parameter is HasMergeableSlotParemeters { IsMergeable: true } && IsMergeAllowedByTutorial);

    void ShowPartsForTutorial(object? parameter) => UpdateTutorialUIVisibility();

    void ShowLevel(object? parameter)
    {
        CheckPointBarUIController.UpdateBadgeText();

        // In the first level the bar would stand still nearly to the end.
        CheckPointBarUIController.Activation(GetSetPlayerDataValues.GetCheckPointRealStage() > 1);
    }
}
