using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The missions in the gallery.</summary>
public sealed class MissionExhibits : IExhibits
{
    static readonly PreparedSave inCenter = new(45, "Monday 12:00", Gold: 900);
    static readonly PreparedSave inPursuit = inCenter with { Time = "Friday 20:00" };

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("mission-center", inCenter, static () => Show(claimedStages: 1, progress: 9)),
        Exhibit.InGame("mission-center-chest", inCenter, static () => Show(claimedStages: 2, progress: 5, opensChests: false)),
        Exhibit.InGame("mission-pursuit", inPursuit, static () => Show(claimedStages: 1, progress: 7)),
        Exhibit.InGame("mission-pursuit-locked", inPursuit, static () =>
        {
            Show(claimedStages: 1, progress: 7);
            MissionPursuitPopup.Instance!.OpenStage(2);
        }),
        Exhibit.InGame("mission-pursuit-unlock", inPursuit, static () =>
        {
            Show(claimedStages: 0, progress: 0);
            MissionCenterTestController.FinishStage();
            foreach (var card in MissionHandler.Instance!.GetAllClaimableCards(0))
                MissionPursuitPopup.Instance!.Claim(card);
        }),
        Exhibit.InGame("mission-rules", inCenter, static () => MissionRules.Show(MissionVariant.Center)),
        Exhibit.InGame("mission-pursuit-rules", inPursuit, static () => MissionRules.Show(MissionVariant.Pursuit)),
        Exhibit.InGame("mission-home", inCenter, static () => Prepare(claimedStages: 2, progress: 5, opensChests: true)),
        Exhibit.InGame("mission-banner", inCenter, static () =>
        {
            Prepare(claimedStages: 0, progress: 4, opensChests: true);
            MissionNotificationManager.Instance!.DisplayMode = NotificationDisplayMode.Immediate;
            MissionHandler.Instance!.Progress(MissionType.LevelComplete, 1);
        }),
        Exhibit.InGame("mission-tutorial", inCenter, static () => MissionCenterPopup.Instance!.ChangeActivation(true)),
    ];

    /// <param name="progress">What every mission has beyond the claimed stages.</param>
    static void Prepare(int claimedStages, int progress, bool opensChests)
    {
        MissionTutorial.Complete();
        var (missions, save) = (MissionHandler.Instance!, MissionCenterSaveController.Instance!);
        for (var stage = 0; stage < claimedStages; stage++)
        {
            MissionCenterTestController.FinishStage();
            foreach (var card in missions.GetCards(stage))
                save.SaveMissionClaimStatus(card.Type, stage, MissionClaimStatus.Claimed);

            if (opensChests && missions.CurrentVariant == MissionVariant.Center)
                save.PersistChestClaimStatus(stage, StageChestClaimStatus.Claimed);
        }

        MissionCenterTestController.ProgressAll(progress);
        missions.CheckStageChestClaimable();
    }

    static void Show(int claimedStages, int progress, bool opensChests = true)
    {
        Prepare(claimedStages, progress, opensChests);
        MissionsBasePopup.Of(MissionHandler.Instance!.CurrentVariant).ChangeActivation(true);
    }
}
