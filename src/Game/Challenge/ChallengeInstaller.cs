/*
 * Builds the challenge mode into a scene: first the components that hold levels, state and limits,
 * then the helper controllers, then the page with its panels, and last the calendar. Nothing is
 * wired together here. The flow and its two limit controllers reach each other through static
 * Instance properties.
 */
using Quenmarsh.Calendar;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the challenge levels to the level scene.</summary>
public static class ChallengeInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerChallengeMode>();
        scene.Add<ChallengeLevelsContainer>();
        scene.Add<ChallengeModeLevelSelectionController>();
        scene.Add<ChallengeModeManager>();
        // Both limit objects start inactive, because each counts only while its object is active.
        // The flow's ActivateLimits later switches on those that the level uses.
        scene.Add<ChallengeModeMoveController>().Object.SetActive(false);
        scene.Add<ChallengeModeTimerController>().Object.SetActive(false);

        // The flow marks a level's record before the save is notified of the outcome.
        scene.Add<ChallengeModeGamePlayManager>();
        scene.Add<ChallengeSaveLoadController>();

        scene.Add<FreeMoveControllerChallenge>();
        scene.Add<ReverseControllerChallenge>();
        scene.Add<UndoControllerChallenge>();
        scene.Add<TutorialControllerChallengeBoosters>();

        Canvas.Add("Challenge page").Object.AddChild("Safe area").Add<SafeArea>().Object.AddHidden<ChallengeModeUI>();
        scene.AddPanel<ChallengeLevelTimeLimitUI>();
        scene.AddPanel<ChallengeModeQuitUI>();
        scene.AddPanel<ChallengeModeLevelFailUI>();
        scene.AddPanel<ChallengeModeLevelComplete>();
        scene.AddPanel<FreeMoveTutorialChallenge>();
        ChallengeDebugSection.Install(scene);

        CalendarInstaller.Install(scene);
    }
}
