/*
 * Swaps the main game's screen parts for the challenge page when an attempt opens, and back when
 * it closes. The way back has two steps: Close restores the main parts before its closed event,
 * but hides the challenge page only if no listener has opened a level since.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the flow tells the screens.</summary>
partial class ChallengeModeGamePlayManager
{
    static void ShowTimeLimit(float seconds)
    {
        GamePlayUIController.Instance?.ActivationChallengeLevelTimeLimitUI(true);
        UIManager.Instance?.ChallengeModeTimeLimitUI?.SetCompleteTimerText(seconds);
    }

    static void ShowQuitAndRetry(bool value)
    {
        ChallengeModeUI.Shown?.ActivationQuitButton(value);
        ChallengeModeUI.Shown?.ActivationRetryButton(value);
    }

    static void HideScreens()
    {
        ChallengeModeUI.Shown?.Activation(false);
        UIManager.Instance?.CloseChallengePanels();
    }

    static void RestoreLevelScreen() => GamePlayUIController.Instance?.SwitchUIPartsForChallengeMode(true);

    void ShowScreens(ChallengeLevelTablePropertiesScriptable level)
    {
        GamePlayUIController.Instance?.SwitchUIPartsForChallengeMode(false);
        if (UIManager.Instance?.ChallengeModeUI is not { } hud)
            return;

        hud.Activation(true);
        // Both buttons stay hidden while the coins are placed; SetChallengeLevelState shows them
        // on entering Playing.
        ShowQuitAndRetry(false);
        hud.ShowGoal(level);
        hud.SetChallengeLevelHardnessText(level.LevelHardnessForVisual);
        // The number is shown one higher than it is returned: 4 appears as 5, and missing records
        // give 0.
        hud.ChallengeLevelInfoArea.SetChallengeLevelText((Records?.GetLevelText(CurrentRecord, level.LevelHardness) ?? -1) + 1);
        hud.ChallengeLevelInfoArea.ActivationLevelInfoArea(level.MovementCounter);
        hud.ChallengeLevelTimerArea.ActivationCounterBackground(level.TimeCounter);
    }
}
