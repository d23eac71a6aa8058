namespace Quenmarsh.Vellacor.Endless;

/// <summary>Cheats that open and end challenge levels.</summary>
partial class GameHackController
{
    /// <summary>Opens a level without the calendar, from the home page or from another challenge level.</summary>
    public static void OpenChallengeLevel(int orderIndex)
    {
        if (GameStateManager.Instance is not { } states || states.GetCurrentGameState() is not (GameStates.MAIN_MENU or GameStates.CHALLENGE_MODE)
            || ChallengeModeLevelSelectionController.Instance is not { } levels || !levels.CanPlayChallengeLevel(orderIndex))
        {
            return;
        }

        ChallengeModeGamePlayManager.Instance?.CloseLevel(ChallengeLevelCloseType.None);
        states.ChangeState(GameStates.CHALLENGE_MODE);
        GlobalVariables.RemoteConfigRecord.ChallengeModeActive = true;
        levels.PlayChallengeLevel(orderIndex);
    }

    /// <summary>Does nothing unless a challenge level is under way.</summary>
    public static void OnClickCompleteChallengeLevel() => ChallengeModeGamePlayManager.Instance?.CompleteLevel();

    /// <inheritdoc cref="OnClickCompleteChallengeLevel"/>
    public static void OnClickFailChallengeLevel() => ChallengeModeGamePlayManager.Instance?.FailLevel(ChallengeLevelFailReason.TimeConsumed);
}
