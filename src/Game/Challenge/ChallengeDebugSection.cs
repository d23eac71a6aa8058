/*
 * Adds a page to the developer panel that shows the challenge flow's state and opens, ends or
 * retries levels or lifts their limits. Its delegates look up the flow and the shown screen when
 * they run, so the page follows the level being played.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The developer panel's page for challenge levels.</summary>
static class ChallengeDebugSection
{
    const int LevelJump = 10;

    static ChallengeModeGamePlayManager Flow => ChallengeModeGamePlayManager.Instance!;

    /// <summary>
    /// With a last index of 4, the first button opens index 5 and the skip opens 14. The last two
    /// buttons do nothing while no challenge screen is shown.
    /// </summary>
    public static void Install(Scene scene) => scene.DebugSection("Challenge level")
        .Info(static () => $"{Flow.GetChallengeLevelState()}, index {Flow.lastCLevelLevelOrderID}, id {Flow.lastCLevelLevelUniqueID}")
        .Button("Open next level", static () => GameHackController.OpenChallengeLevel(Flow.lastCLevelLevelOrderID + 1))
        .Button($"Skip {LevelJump} levels", static () => GameHackController.OpenChallengeLevel(Flow.lastCLevelLevelOrderID + LevelJump))
        .Button("Complete level", GameHackController.OnClickCompleteChallengeLevel)
        .Button("Fail level", GameHackController.OnClickFailChallengeLevel)
        .Button("Retry without an ad", static () => ChallengeModeUI.Shown?.Object.Get<ChallengeModeRetryButtonFake>()?.OnClickRetryButton())
        .Button("Switch limits off", static () => ChallengeModeUI.Shown?.OnClickDisableTimeFailCondition());
}
