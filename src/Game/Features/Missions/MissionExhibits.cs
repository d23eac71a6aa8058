/*
 * Lists the gallery's views of the missions, each with a prepared save, a step that sets the state
 * and mostly an action that opens something. Prepare does the common work: it finishes and claims
 * whole stages through MissionCenterTestController and then adds progress on top. Page wraps this
 * for the views that show an event's page.
 */
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The missions in the gallery.</summary>
public sealed class MissionExhibits : IExhibits
{
    static readonly PreparedSave inCenter = new(45, "Monday 12:00", Gold: 900);
    /// <summary>
    /// Differs from the Center's save only in its time.
    /// </summary>
    static readonly PreparedSave inPursuit = inCenter with { Time = "Friday 20:00" };

    public IEnumerable<Exhibit> All =>
    [
        Page("mission-center", inCenter, claimedStages: 1, progress: 9),
        Page("mission-center-chest", inCenter, claimedStages: 2, progress: 5, opensChests: false),
        Page("mission-pursuit", inPursuit, claimedStages: 1, progress: 7),
        Page("mission-pursuit-locked", inPursuit, claimedStages: 1, progress: 7, then: static () => MissionPursuitPopup.Instance!.OpenStage(2)),
        Exhibit.InGame("mission-pursuit-unlock", inPursuit, ClaimFirstStage, prepare: static () =>
        {
            // Leaves the first stage finished but unclaimed, so that ClaimFirstStage has cards to
            // claim when the exhibit runs.
            Prepare(claimedStages: 0, progress: 0);
            MissionCenterTestController.FinishStage();
        }),
        Exhibit.InGame("mission-rules", inCenter, static () => MissionRules.Show(MissionVariant.Center)),
        Exhibit.InGame("mission-pursuit-rules", inPursuit, static () => MissionRules.Show(MissionVariant.Pursuit)),
        Exhibit.InGame("mission-home", inCenter, prepare: static () => Prepare(claimedStages: 2, progress: 5)),
        Exhibit.InGame("mission-banner", inCenter, static () => MissionHandler.Instance!.Progress(MissionType.LevelComplete, 1), prepare: static () =>
        {
            Prepare(claimedStages: 0, progress: 4);
            // In its default mode the manager would wait for a turn on the home page; this one
            // plays the banner as soon as it is added.
            MissionNotificationManager.Instance!.DisplayMode = NotificationDisplayMode.Immediate;
        }),
        Exhibit.InGame("mission-tutorial", inCenter, static () => MissionCenterPopup.Instance!.ChangeActivation(true)),
    ];

    /// <summary>
    /// The delegates are joined, so the page opens first and the extra action runs after it. A null
    /// action adds nothing.
    /// </summary>
    static Exhibit Page(string name, PreparedSave save, int claimedStages, int progress, bool opensChests = true, Action? then = null) =>
        Exhibit.InGame(name, save, OpenPage + then, prepare: () => Prepare(claimedStages, progress, opensChests));

    static void OpenPage() => MissionsBasePopup.Of(MissionHandler.Instance!.CurrentVariant).ChangeActivation(true);

    static void ClaimFirstStage()
    {
        OpenPage();
        foreach (var card in MissionHandler.Instance!.GetAllClaimableCards(0))
            MissionPursuitPopup.Instance!.Claim(card);
    }

    /// <param name="progress">What every mission has beyond the claimed stages.</param>
    static void Prepare(int claimedStages, int progress, bool opensChests = true)
    {
        // Banners are dropped while the tutorial is open, and the tutorial would ask for its own
        // turn. The tutorial's exhibit therefore does without this method.
        MissionTutorial.Complete();
        var (missions, save) = (MissionHandler.Instance!, MissionCenterSaveController.Instance!);
        for (var stage = 0; stage < claimedStages; stage++)
        {
            // Finishes the first unclaimed stage, so each pass must claim its cards before the
            // next. With two claimed stages, the second pass reaches stage 1 only because stage 0
            // is already claimed.
            MissionCenterTestController.FinishStage();
            foreach (var card in missions.GetCards(stage))
                save.SaveMissionClaimStatus(card.Type, stage, MissionClaimStatus.Claimed);

            // Only the Center's chests are marked here. Without this, the stages are claimed but
            // their chests aren't.
            if (opensChests && missions.CurrentVariant == MissionVariant.Center)
                save.PersistChestClaimStatus(stage, StageChestClaimStatus.Claimed);
        }

        MissionCenterTestController.ProgressAll(progress);
        // Comes last, because the check has to see the final claims and progress.
        missions.CheckStageChestClaimable();
    }
}
