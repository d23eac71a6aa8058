using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>One chest of the running event, whether or not a page shows it.</summary>
/// <param name="id">From 0. In the Center, it is also the chest's stage.</param>
public sealed class StageChest(MissionSetDatabase database, int id, IReadOnlyList<ChestReward> rewards)
{
    public int Id => id;

    public ChestTier Tier => database.ChestTiers[id];

    public IReadOnlyList<ChestReward> Rewards => rewards;

    /// <summary>Pursuit only: the points that open it.</summary>
    public int NeededPoints => database.GetNeededPoints(id);

    public StageChestClaimStatus ClaimStatus => MissionCenterSaveController.Instance!.GetChestClaimStatus(id);

    public void SendReport(MissionsEventController.EventStatus status) => MissionsEventController.SendMissionEvent(status, database.Variant, new()
    {
        ChestId = id + 1,
        StageCompleteCount = MissionHandler.Instance?.GetCompletedStagesCount(),
        MissionCompleteCount = MissionHandler.Instance?.MissionCompletedCount(),
    });
}
