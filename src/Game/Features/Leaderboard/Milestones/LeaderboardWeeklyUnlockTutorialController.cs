/*
 * Offers the weekly contest's introduction as a home-page turn for as long as it is due. Show
 * activates the panel and holds the turn until the panel is inactive or the player leaves home.
 * The button's handler deactivates the panel, which releases the turn, and is the one place here
 * that stores the tutorial as shown.
 */
using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Announces the weekly contest once it is unlocked. Its only button opens the weekly board.</summary>
public sealed partial class LeaderboardWeeklyUnlockTutorialController : Component
{
    public const string TutorialShownKey = "LeaderboardWeeklyUnlockTutorialShown";

    const string PipelineActionId = "LeaderboardWeeklyUnlockTutorial";

    public static void Install(Scene scene)
    {
        // Show looks this panel up without a null check, so it has to be in the scene before a
        // turn can run.
        scene.AddPanel<LeaderboardWeeklyUnlockTutorialController>();
        var turn = HomeTurn.Install(scene, PipelineActionId, OfferPriorities.LeaderboardWeeklyUnlockTutorialPriority, forced: true, IsDue, Show);
        (turn.RequestsOnArrival, turn.CanWait, turn.Introduces) = (true, static () => true, LiveOpKey.WeeklyContest);
    }

    public void CompleteTutorialAndOpenLeaderboard()
    {
        Object.SetActive(false);
        Preferences.SetFlag(TutorialShownKey, true);
        if (!Preferences.Flush())
            Log.Warning("The weekly contest's tutorial could not be stored as shown and waits for the next flush");

        // Has to come before the tab is opened, as it applies to the next opening.
        MainPageLeaderboardCoordinator.Instance?.SkipNextOpenSlideAnimation();
        MainPageFooterUIController.Instance?.ForceOpenLeaderboardButton();
        LeaderboardWeeklyGateController.Instance?.ApplyGateAndDefaultTab();
    }

    /// <summary>
    /// The flag is read afresh at each check, so the tutorial stops being due as soon as the button
    /// has set it.
    /// </summary>
    static bool IsDue() => !Preferences.GetFlag(TutorialShownKey)
        && MainPageFeatureGate.IsStateAvailable(MainPageStates.Leaderboard)
        && LeaderboardWeeklyGateController.Instance is { IsWeeklyUnlocked: true };

    /// <summary>Leaving the home page abandons it; it is then queued again on the next return.</summary>
    static IEnumerator<Wait> Show()
    {
        var overlay = The<LeaderboardWeeklyUnlockTutorialController>()!.Object;
        overlay.SetActive(true);
        // The second condition releases the turn when the player leaves without pressing the
        // button; the panel is then switched off below.
        yield return Wait.Until(() => !overlay.IsActive || !GameStateManager.IsAtHome);
        overlay.SetActive(false);
    }
}
