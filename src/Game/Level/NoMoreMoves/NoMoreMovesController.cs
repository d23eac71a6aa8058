namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Notices when the player can do nothing any more. It points at whatever still helps him; without such help the level fails, and he
/// decides how to go on.
/// </summary>
public sealed partial class NoMoreMovesController : Component
{
    /// <summary>The board settles, and the player sees for himself that nothing goes.</summary>
    const float BeforeDecision = 1;

    Tween? popUpOpenTween;

    public static NoMoreMovesController? Instance => The<NoMoreMovesController>();

    static SlotController? Slots => TableManager.CurrentSlots;

    static GameStates? State => GameStateManager.Instance?.GetCurrentGameState();

    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;

    static PlayerData Player => GlobalVariables.GameData.Player;

    /// <summary>The player is just being told.</summary>
    public static bool noMoreMovesPanelOpened => TheCreated<NoMoreMovesPanel>() is { Object.IsActive: true };

    /// <summary>Would the next level begin on a stuck board?</summary>
    public bool CheckNMMConditions() => CanStartNmmCheck() && ControlAndCheckManager.Instance is not { IsShuffling: true };

    /// <summary>Looks at the board. If it is stuck, and still is a moment later, the level fails.</summary>
    public void HandleNoMoreMove()
    {
        popUpOpenTween?.Kill();
        if (!CanStartNmmCheck())
            return;

        EventTypes.NMM_Calculation_Started.Raise();
        popUpOpenTween = Tweens.Later(this, BeforeDecision, Decide);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.EMPTY_SLOT_COUNT, OnBoardChanged);
        this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen(EventTypes.NOMOREMOVESPANELCLOSEDWITHCLOSEBUTTON, OnPanelDismissed);
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_CANCELED, OnBoardChanged);
    }

    protected override void WhenInactive() => popUpOpenTween?.Kill();

    /// <summary>Whatever happens on the board or over it is looked at again when it is over.</summary>
    void Decide()
    {
        if (State is GameStates.PLAYING or GameStates.TUTORIAL
            && ControlAndCheckManager.Instance is not { GetIsBoardActionInProgress: true } && CanStartNmmCheck())
        {
            Fail();
        }
    }

    static void Fail()
    {
        ControlAndCheckManager.PutBackHeldCoins();
        GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(false);
        GameStateManager.Instance?.ChangeState(GameStates.LEVEL_FAIL);
        if (NoMoreMovesPanel.Instance is { } panel)
            UIShowController.Instance?.AddOffer(panel, panel.Priority, showNow: true, GameStates.PLAYING, GameStates.TUTORIAL, GameStates.LEVEL_FAIL);

        EventTypes.LEVEL_FAIL_SOFT.Raise(LevelFailEParams.Now);
    }

    void OnBoardChanged(object? parameter) => HandleNoMoreMove();

    void OnGameStateChanged(object? parameter)
    {
        if (parameter is not GameStateChangedEParams { GameState: var state, PreviousGameState: var before })
            return;

        if (state is GameStates.MAIN_MENU or GameStates.TABLE_CHANGING)
            ForgetRevive();

        // After a failed level the board changes first, and then it is looked at anyway.
        if (state == GameStates.PLAYING && before != GameStates.LEVEL_FAIL)
            HandleNoMoreMove();
    }

    void OnPanelDismissed(object? parameter) => IndicateBoosters(indicateAnyway: true, RepeatsAfterDismissal);
}
