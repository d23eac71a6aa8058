using MissionCenter.Controllers;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Stages and chests: what can be opened, what comes next, and what the home page and the reports ask.</summary>
partial class MissionHandler
{
    public int TotalStage => Database?.StageCount ?? 0;

    /// <summary>Center: missions that have reached their target. Pursuit: the points of the claimed ones.</summary>
    public int CurrentProgress => CurrentVariant == MissionVariant.Pursuit
        ? cards.Where(static card => card.ClaimStatus == MissionClaimStatus.Claimed).Sum(static card => card.Point)
        : MissionCompletedCount();

    public int MaxProgress => CurrentVariant == MissionVariant.Pursuit ? cards.Sum(static card => card.Point) : cards.Count;

    public float TotalProgressPercent01 => MaxProgress < 1 ? 0 : (float)CurrentProgress / MaxProgress;

    /// <summary>The first stage with an unclaimed mission, else the last.</summary>
    public int FirstUnclaimedStage => cards.Find(static card => card.ClaimStatus != MissionClaimStatus.Claimed)?.Stage ?? Math.Max(0, TotalStage - 1);

    /// <summary>The first stage with a mission to claim, else the first unfinished one.</summary>
    public int FirstClaimableStage => cards.Find(static card => card.IsClaimable)?.Stage ?? FirstUnclaimedStage;

    public bool AnyClaimableMission => cards.Exists(static card => card.IsClaimable);

    public bool AnyClaimableChest => chests.Exists(static chest => chest.ClaimStatus == StageChestClaimStatus.Claimable);

    /// <summary>For the badge of the home button.</summary>
    public int ClaimableCount => cards.Count(static card => card.IsClaimable) + chests.Count(static chest => chest.ClaimStatus == StageChestClaimStatus.Claimable);

    public IReadOnlyList<MissionCard> GetCards(int stage) => cards.FindAll(card => card.Stage == stage);

    public List<MissionCard> GetAllClaimableCards(int stage) => cards.FindAll(card => card.Stage == stage && card.IsClaimable);

    public bool IsStageClaimed(int stage) => cards.TrueForAll(card => card.Stage != stage || card.ClaimStatus == MissionClaimStatus.Claimed);

    /// <summary>No mission of the stage is still open, so its rewards belong to the player when the time is over.</summary>
    public bool IsStageReadyForCenterAutoClaim(int stage) =>
        IsRuntimeReady && stage < TotalStage && !cards.Exists(card => card.Stage == stage && card.ClaimStatus == MissionClaimStatus.None);

    public int GetCompletedStagesCount() => IsRuntimeReady ? Enumerable.Range(0, TotalStage).Count(IsStageClaimed) : 0;

    public int MissionCompletedCount() => cards.Count(static card => card.ClaimStatus != MissionClaimStatus.None);

    /// <summary>How far each mission has come, for the report at the end.</summary>
    public Dictionary<string, object> GetMissionStatus()
    {
        Dictionary<string, object> status = [];
        foreach (var (index, card) in cards.Where(card => card.Stage == TotalStage - 1).Index())
        {
            status[$"type{index + 1}"] = card.Type.ToString();
            status[$"target{index + 1}"] = card.Target;
            status[$"value{index + 1}"] = card.Progress;
        }

        return status;
    }

    /// <summary>Every other mission of the card's stage has been claimed.</summary>
    public bool DoesClaimCompleteStage(MissionCard card) =>
        card.IsClaimable && !cards.Exists(other => other.Stage == card.Stage && other != card && other.ClaimStatus != MissionClaimStatus.Claimed);

    /// <summary>Opens and reports the chests that the player has earned.</summary>
    public void CheckStageChestClaimable()
    {
        foreach (var chest in chests)
        {
            var isEarned = Database!.ChestOpenType == MissionChestOpenType.ByStage ? IsStageClaimed(chest.Id) : CurrentProgress >= chest.NeededPoints;
            if (isEarned && chest.ClaimStatus == StageChestClaimStatus.None)
            {
                Save.PersistChestClaimStatus(chest.Id, StageChestClaimStatus.Claimable);
                chest.SendReport(MissionsEventController.EventStatus.ChestCheckpoint);
            }
            else if (!isEarned && chest.ClaimStatus == StageChestClaimStatus.Claimable && Database.ChestOpenType == MissionChestOpenType.ByStage)
            {
                Save.PersistChestClaimStatus(chest.Id, StageChestClaimStatus.None);
            }
        }

        Changed?.Invoke();
    }

    /// <summary>Turns the page to the first later stage that isn't finished.</summary>
    public void OnStageFullyClaimed(int stage)
    {
        if (!IsRuntimeReady || !IsStageClaimed(stage) || stage == lastFinishedStage)
            return;

        lastFinishedStage = stage;
        if (cards.Find(card => card.Stage > stage && card.ClaimStatus != MissionClaimStatus.Claimed) is { } next)
            OpenStage(next.Stage);
    }

    void OpenStage(int stage)
    {
        CustomLogger.Log($"Stage {stage} completed! Opening next tab!", CustomLogger.Color.Cyan);
        Tweens.Later(this, NextStageDelaySeconds, () =>
        {
            if (IsRuntimeReady)
                StageOpened?.Invoke(stage);
        }).Unscaled();
    }
}
