using Quenmarsh.Calendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Detects a stuck board. Highlights anything that still helps; otherwise fails the level and opens the no-more-moves panel.</summary>
public sealed partial class NoMoreMovesController : Component
{
    /// <summary>Lets the board settle and the player see that no move is left.</summary>
    const float FailDelaySeconds = 1;

    Tween? popUpOpenTween;
    bool checksWhenCalendarCloses;

    public static NoMoreMovesController? Instance => The<NoMoreMovesController>();

    static SlotController? Slots => TableManager.CurrentSlots;

    static GameStates? State => GameStateManager.Instance?.GetCurrentGameState();

    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;

    static PlayerData Player => GlobalVariables.GameData.Player;

    public static bool noMoreMovesPanelOpened => TheCreated<NoMoreMovesPanel>() is { Object.IsActive: true };

    /// <summary>True if the next level would start on a stuck board.</summary>
    public bool CheckNMMConditions() => CanStartNmmCheck() && ControlAndCheckManager.Instance is not { IsShuffling: true };

    /// <summary>Fails the level if the board is stuck now and still is after a delay.</summary>
    public void HandleNoMoreMove()
    {
        CancelDecision();
        if (!CanStartNmmCheck(trackMissionSteps: true))
            return;

        EventTypes.NMM_Calculation_Started.Raise();
        popUpOpenTween = Tweens.Later(this, FailDelaySeconds, Decide);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.EMPTY_SLOT_COUNT, OnBoardChanged);
        this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen(EventTypes.NOMOREMOVESPANELCLOSEDWITHCLOSEBUTTON, OnPanelDismissed);
        this.Listen(EventTypes.SHUFFLE_BUTTON_CLICKED, CancelDecision);
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_CANCELED, OnBoardChanged);
        this.Listen(EventTypesCalendar.CUSTOM_EVENT, OnCalendarEvent);
        ListenForReports();
    }

    protected override void WhenInactive() => popUpOpenTween?.Kill();

    /// <summary>
    /// A running board action triggers another check when it ends. A player who is about to buy help isn't interrupted: the decision waits
    /// until the board is in view again.
    /// </summary>
    void Decide()
    {
        if (!GamePlayUIController.IsPlaying || ControlAndCheckManager.Instance is { GetIsBoardActionInProgress: true } || !CanStartNmmCheck())
            HeaderUIController.Instance?.EndStuckCheck();
        else if (InputManager.IsBoardCovered)
            popUpOpenTween = Tweens.Later(this, FailDelaySeconds, Decide);
        else
            Fail();
    }

    void CancelDecision()
    {
        if (popUpOpenTween is not { IsAlive: true })
            return;

        popUpOpenTween.Kill();
        HeaderUIController.Instance?.EndStuckCheck();
    }

    internal static void Fail()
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
            DiscardPendingRevive();

        if (state == GameStates.CHALLENGE_MODE)
            CancelDecision();

        checksWhenCalendarCloses |= state == GameStates.PLAYING && before == GameStates.CHALLENGE_MODE;

        // After a failed level the shuffle triggers its own check.
        if (state == GameStates.PLAYING && before != GameStates.LEVEL_FAIL)
            HandleNoMoreMove();
    }

    void OnCalendarEvent(object? parameter)
    {
        if (!checksWhenCalendarCloses || parameter is not CustomEventsParameters { EventType: CustomEventsParameters.EventTypes.CALENDAR_CLOSED })
            return;

        HandleNoMoreMove();
        checksWhenCalendarCloses = false;
    }

    static void OnPanelDismissed(object? parameter)
    {
        HeaderUIController.Instance?.EndStuckCheck();
        IndicateBoosters(indicateAnyway: true, RepeatsAfterDismissal);
    }
}
