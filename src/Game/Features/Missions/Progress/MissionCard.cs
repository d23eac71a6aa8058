using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>One mission in one stage, whether or not a page shows it.</summary>
public sealed class MissionCard(MissionHandler missions, MissionConfig mission, int stage, int order)
{
    const int FirstPoints = 40;
    const int PointsPerStage = 40;
    const int PointsPerPlace = 20;

    /// <summary>This claim was the last of its stage. Set until the page has shown it.</summary>
    bool hasCompletedStage;

    public MissionType Type { get; } = Enum.Parse<MissionType>(mission.missionType!, ignoreCase: true);

    public int Stage => stage;

    public int Target { get; } = mission.targetPoints[stage];

    /// <summary>Pursuit only: what the mission is worth.</summary>
    public int Point { get; } = missions.CurrentVariant == MissionVariant.Pursuit
        ? missions.Database!.Setup.StageProgressPoints?.ElementAtOrDefault(stage)?.amount is { } served && order < served.Count
            ? served[order]
            : FirstPoints + PointsPerStage * stage + PointsPerPlace * order
        : 0;

    /// <summary>Never more than the target.</summary>
    public int Progress => Math.Min(Target, Save.GetMissionProgress(Type));

    public MissionClaimStatus ClaimStatus => Save.GetMissionClaimStatus(Type, stage);

    /// <summary>In the Pursuit, a stage opens once the one before is claimed.</summary>
    public bool IsLocked => missions.CurrentVariant == MissionVariant.Pursuit && stage > 0 && !missions.IsStageClaimed(stage - 1);

    public bool IsClaimable => ClaimStatus == MissionClaimStatus.Claimable && !IsLocked;

    public Phrase Description => MissionTypeExtension.GetDescription(Type, Target);

    static MissionCenterSaveController Save => MissionCenterSaveController.Instance!;

    /// <summary>Takes the mission's key or points. The page calls <see cref="FinishClaim"/> once they have landed.</summary>
    public bool TryClaim()
    {
        if (!IsClaimable)
            return false;

        hasCompletedStage = missions.DoesClaimCompleteStage(this);
        Save.SaveMissionClaimStatus(Type, stage, MissionClaimStatus.Claimed);
        return true;
    }

    /// <summary>Lets chests and stages follow.</summary>
    public void FinishClaim()
    {
        missions.CheckStageChestClaimable();
        if (MissionsManager.Instance is { State: MissionsState.Ending })
            return;

        if (hasCompletedStage)
        {
            SendReport(MissionsEventController.EventStatus.StageComplete);
            missions.OnStageFullyClaimed(stage);
        }

        SendReport(MissionsEventController.EventStatus.Claim);
    }

    /// <summary>After a change of the targets, a mission can be done without any new progress.</summary>
    public void CatchUp()
    {
        if (ClaimStatus != MissionClaimStatus.None || Save.GetMissionProgress(Type) < Target)
            return;

        Save.SaveMissionClaimStatus(Type, stage, MissionClaimStatus.Claimable);
        SendReport(MissionsEventController.EventStatus.MissionComplete);
    }

    public void SendReport(MissionsEventController.EventStatus status) => MissionsEventController.SendMissionEvent(status, missions.CurrentVariant, new()
    {
        StageId = stage + 1,
        MissionId = order + 1,
        Target = Type,
        StageCompleteCount = missions.GetCompletedStagesCount(),
        MissionCompleteCount = missions.MissionCompletedCount(),
    });
}
