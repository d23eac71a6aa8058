namespace Quenmarsh.Vellacor.Endless;

/// <summary>Base of the boosters that are armed first and then applied by tapping a slot: hammer, free move and reverse.</summary>
public abstract class ArmedBoosterController : BoosterController
{
    /// <summary>The armed booster, if any. Reverse comes before free move, and free move before the hammer.</summary>
    public static ArmedBoosterController? Armed =>
        GlobalVariables.IsReverseActive ? GameStateManager.IsInChallenge ? ReverseControllerChallenge.Instance : ReverseBoosterController.Instance
        : GlobalVariables.IsFreeMoveActive ? GameStateManager.IsInChallenge ? FreeMoveControllerChallenge.Instance : FreeMoveBoosterController.Instance
        : GlobalVariables.IsHammerActive ? HammerBoosterController.Instance
        : null;

    protected static bool IsPlaying => GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true;

    /// <summary>True if a tap on the slot would be accepted now.</summary>
    public abstract bool CanTarget(VudoSlot slot);

    /// <summary>Handles a tap on a slot that holds coins while no bundle is lifted.</summary>
    public abstract void Apply(VudoSlot slot);

    /// <summary>Disarms the booster free of charge and releases the booster bar. Does nothing unless it is armed.</summary>
    public abstract void Cancel();

    protected override void WhenActive()
    {
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen(EventTypes.TABLE_CHANGING, Cancel);
    }

    /// <summary>Feedback for a refused tap. The booster stays armed.</summary>
    protected static void Refuse(EventTypesBooster wrongClick)
    {
        VibrationController.RigidImpactHaptic();
        AudioEnum.WrongMove.Raise();
        wrongClick.Raise();
    }

    protected virtual void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (change.GameState == GameStates.MAIN_MENU)
            Cancel();
    }
}
