using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The player's missions, stored as JSON under "MissionCenterSaveDataJSON".</summary>
public sealed class MissionStorageData
{
    public MissionVariant eventVersion;
    public MissionEventLifecycleState lifecycleState;

    /// <summary>"MM/dd/yyyy HH:mm:ss", as is the end. Empty when the player never joined.</summary>
    public string? lastJoinedEventStartTime;

    public string? lastJoinedEventEndTime;

    /// <summary>"yyyy-MM-dd".</summary>
    public string? firstUserParticipationDate;

    public bool isCompletedThisWeek;

    /// <summary>The joined events of this variant, with this one.</summary>
    public int joinedMissionCount;

    public List<ChestSaveData> chestProgressList = [];
    public List<MissionStorageProgress> missionProgressList = [];

    /// <summary>The names of the missions, in the order of their cards.</summary>
    public List<string> activeMissionTypes = [];

    public List<MissionConfig> activeMissionConfigs = [];

    /// <summary>The rewards whose gold already counts for the gold mission.</summary>
    public List<string> raceGoldEarnDeliveryIds = [];

    public bool isOptimizedSession;
    public bool isAutoClaimFinalized;
}

public enum MissionEventLifecycleState { NotStarted, Active, Completed, Expired }

public sealed class ChestSaveData
{
    public int chestID;
    public StageChestClaimStatus claimStatus;
}

public enum StageChestClaimStatus { None, Claimable, Claimed }

/// <summary>The progress of one mission.</summary>
public sealed class MissionStorageProgress
{
    public MissionType missionType;
    public int progress;
    public MissionStorageClaims? claimStatus = new();

    /// <summary>The progress events that were already counted.</summary>
    public List<string> processedProgressEventIds = [];

    /// <summary>Stages that the progress has reached can be claimed. What was claimed stays so.</summary>
    public void SetProgress(int value, IReadOnlyList<int> targets)
    {
        progress = value;
        foreach (var (stage, target) in targets.Index())
        {
            if (claimStatus!.Get(stage) != MissionClaimStatus.Claimed)
                claimStatus.Set(stage, value >= target ? MissionClaimStatus.Claimable : MissionClaimStatus.None);
        }
    }

    /// <summary>Fills in what an older or hand-made record lacks.</summary>
    public void Repair()
    {
        processedProgressEventIds ??= [];
        if (claimStatus is not { mKeys: { } stages, mValues: { } statuses } || stages.Count != statuses.Count)
            claimStatus = new();
    }
}

/// <summary>The claim status of each stage, as two parallel lists.</summary>
public sealed class MissionStorageClaims
{
    /// <summary>Stage indexes, from 0.</summary>
    public List<int> mKeys = [];

    public List<MissionClaimStatus> mValues = [];

    public MissionClaimStatus Get(int stage) => mKeys.IndexOf(stage) is >= 0 and var index ? mValues[index] : MissionClaimStatus.None;

    public void Set(int stage, MissionClaimStatus status)
    {
        var index = mKeys.IndexOf(stage);
        if (index >= 0)
        {
            mValues[index] = status;
            return;
        }

        mKeys.Add(stage);
        mValues.Add(status);
    }
}

public enum MissionClaimStatus { None, Claimable, Claimed }

/// <summary>A mission of the joined event and the target of each of its stages.</summary>
public sealed class MissionConfig
{
    /// <summary>The name of a <see cref="MissionType"/>.</summary>
    public string? missionType;

    public List<int> targetPoints = [];
}
