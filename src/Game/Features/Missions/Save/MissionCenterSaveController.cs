using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps the joined mission event: its missions, their progress, and what was claimed. Every change is written at once.</summary>
[Order(ExecutionOrder.Buses + 1)]
public sealed partial class MissionCenterSaveController : Component
{
    public const string SaveKey = "MissionCenterSaveDataJSON";
    public const string LevelInARowStreakKey = "MissionLevelInARowStreak";

    /// <summary>The combo points of the level in play. They count once it is won.</summary>
    public const string ComboPointsKey = "MissionComboPointsInLevel";

    const string DayPattern = "yyyy-MM-dd";
    const string TimePattern = "MM/dd/yyyy HH:mm:ss";
    const string OldLavaQuestName = "StagedLavaQuestStep";

    readonly Stored<MissionStorageData> stored = new(SaveKey);

    public static MissionCenterSaveController? Instance => The<MissionCenterSaveController>();

    public MissionStorageData SavedData => stored.Value;

    /// <summary>The identity of the mission event that the player has joined; null outside of one.</summary>
    public string? EventId => SavedData is { eventVersion: not MissionVariant.None, joinedMissionCount: > 0 } data
        && Dates.TryRead(data.lastJoinedEventStartTime, out var start, TimePattern)
        ? FormattableString.Invariant($"{(int)data.eventVersion}:{start.Ticks}:{data.joinedMissionCount}")
        : null;

    public bool HasEverJoined => !string.IsNullOrEmpty(SavedData.lastJoinedEventStartTime);

    public bool HasUnclaimedRewards =>
        SavedData.chestProgressList.Exists(static chest => chest.claimStatus == StageChestClaimStatus.Claimable)
        || SavedData.missionProgressList.Exists(static mission => mission.claimStatus!.mValues.Contains(MissionClaimStatus.Claimable));

    /// <summary>The key of the number of joined events of one kind.</summary>
    public static string JoinedCountKey(MissionVariant variant) => $"joinedMissionCount_{variant}";

    /// <summary>A record that can't be written now stays in memory, and goes out with the next flush.</summary>
    public void SaveData()
    {
        if (!stored.TrySave())
            Log.Warning("The missions will be written with the next save");
    }

    /// <summary>Forgets the joined event, but not the rewards whose gold was counted.</summary>
    public void ResetSave()
    {
        stored.Value = Repair(new() { raceGoldEarnDeliveryIds = SavedData.raceGoldEarnDeliveryIds });
        SaveData();
    }

    /// <summary>Also takes up an event again that a wrong clock has closed.</summary>
    public void SetAsActive()
    {
        // Also called each time that a scene is loaded.
        if (SavedData is { isAutoClaimFinalized: false, lifecycleState: MissionEventLifecycleState.Active })
            return;

        SavedData.isAutoClaimFinalized = false;
        SetLifecycle(MissionEventLifecycleState.Active);
    }

    public void SetAsExpired() => SetLifecycle(MissionEventLifecycleState.Expired);

    public void SetAsCompletedThisWeek()
    {
        SavedData.isCompletedThisWeek = true;
        FinishRun();
        SetLifecycle(MissionEventLifecycleState.Completed);
    }

    /// <summary>Nothing of the event is left to claim.</summary>
    public void FinalizeAutoClaimedEvent()
    {
        SavedData.isAutoClaimFinalized = true;
        SaveData();
    }

    /// <summary>Whole days since the player joined; 0 outside of an event.</summary>
    public int GetPassedDaysSinceStart()
    {
        var data = SavedData;
        return HasEverJoined
            && (Dates.TryRead(data.firstUserParticipationDate, out var day, DayPattern) || Dates.TryRead(data.lastJoinedEventStartTime, out day, TimePattern))
            ? Math.Max(0, (CloudEventClock.Today - day.Date).Days)
            : 0;
    }

    public int GetMissionProgress(MissionType type) => Find(type)?.progress ?? 0;

    /// <summary>Stores the progress, and which stages can be claimed with it.</summary>
    public void SetMissionProgress(MissionType type, int progress, IReadOnlyList<int> targets) => SetMissionProgress([(type, progress, targets)]);

    /// <summary>Stores the progress of several missions with one write.</summary>
    public void SetMissionProgress(IEnumerable<(MissionType Type, int Progress, IReadOnlyList<int> Targets)> missions)
    {
        foreach (var (type, progress, targets) in missions)
            GetOrCreate(type).SetProgress(progress, targets);

        SaveData();
    }

    /// <summary>Adds progress at most once per event id. Returns true if it did.</summary>
    public bool TryIncreaseMissionProgressOnce(MissionType type, string eventId, int value, IReadOnlyList<int> targets)
    {
        if (value <= 0 || string.IsNullOrEmpty(eventId))
            return false;

        var mission = GetOrCreate(type);
        if (mission.processedProgressEventIds.Contains(eventId))
            return false;

        mission.processedProgressEventIds.Add(eventId);
        mission.SetProgress(mission.progress + value, targets);
        SaveData();
        return true;
    }

    /// <summary>Adds to the gold mission once per delivery id. Returns true if it did.</summary>
    public bool TryAddRewardGoldProgress(string deliveryId, int value, List<int> targets)
    {
        if (SavedData.raceGoldEarnDeliveryIds.Contains(deliveryId))
            return false;

        var mission = GetOrCreate(MissionType.GoldEarn);
        mission.SetProgress(checked(mission.progress + value), targets);
        SavedData.raceGoldEarnDeliveryIds.Add(deliveryId);
        SaveData();
        return true;
    }

    public MissionClaimStatus GetMissionClaimStatus(MissionType type, int stage) => Find(type)?.claimStatus?.Get(stage) ?? MissionClaimStatus.None;

    public void SaveMissionClaimStatus(MissionType type, int stage, MissionClaimStatus status)
    {
        CustomLogger.Log($"Mission card status {status} => {type}[{stage}]", CustomLogger.Color.Cyan);
        GetOrCreate(type).claimStatus!.Set(stage, status);
        SaveData();
        if (status == MissionClaimStatus.Claimed)
            CloudBackupRuntime.RequestLiveOpsBackup();
    }

    public StageChestClaimStatus GetChestClaimStatus(int chest) => GetOrCreateChest(chest).claimStatus;

    public void PersistChestClaimStatus(int chest, StageChestClaimStatus status)
    {
        var saved = GetOrCreateChest(chest);
        if (saved.claimStatus == status)
            return;

        saved.claimStatus = status;
        SaveData();
    }

    /// <summary>Every other chest of the joined event has been opened.</summary>
    public bool IsLastUnclaimedChest(int chest) => MissionSetDatabase.Of(SavedData.eventVersion) is { } database
        && !database.ChestTiers.Where((_, other) => other != chest && GetChestClaimStatus(other) != StageChestClaimStatus.Claimed).Any();

    /// <summary>Marks a paid chest as opened. Returns false, changing nothing, if that can't be written or the claim is of an earlier event.</summary>
    public bool TryCompleteChestClaim(MissionChestClaim claim)
    {
        if (!claim.Applied || !MissionChestClaimPersistence.IsCurrentEvent(claim))
            return false;

        var previous = Json.Write(SavedData);
        GetOrCreateChest(claim.ChestId).claimStatus = StageChestClaimStatus.Claimed;
        if (claim.LastChest)
        {
            (SavedData.isCompletedThisWeek, SavedData.lifecycleState) = (true, MissionEventLifecycleState.Completed);
            FinishRun();
        }

        if (stored.TrySave())
        {
            CloudBackupRuntime.RequestLiveOpsBackup();
            return true;
        }

        Preferences.SetText(SaveKey, previous);
        stored.Reload();
        CustomLogger.Log("[Mission] Chest completion awaits retry: the preferences can't be written", CustomLogger.Color.Yellow);
        return false;
    }

    protected override void WhenCreated()
    {
        var data = Repair(SavedData);
        var isChanged = false;
        if (HasEverJoined && string.IsNullOrEmpty(data.firstUserParticipationDate))
            (data.firstUserParticipationDate, isChanged) = (Dates.Write(CloudEventClock.Today, DayPattern), true);

        if (data.lifecycleState == MissionEventLifecycleState.Active)
            isChanged |= RenameOldLavaQuest(data);

        if (isChanged)
            SaveData();

        // Records from before the state was stored.
        if (data.lifecycleState == MissionEventLifecycleState.NotStarted && HasEverJoined)
        {
            data.lifecycleState = data.isCompletedThisWeek ? MissionEventLifecycleState.Completed
                : data.isAutoClaimFinalized ? MissionEventLifecycleState.Expired
                : MissionEventLifecycleState.Active;
        }
    }

    /// <summary>Fills in what an older or hand-made record lacks.</summary>
    static MissionStorageData Repair(MissionStorageData data)
    {
        data.lastJoinedEventStartTime ??= "";
        data.lastJoinedEventEndTime ??= "";
        data.firstUserParticipationDate ??= "";
        data.chestProgressList ??= [];
        data.missionProgressList ??= [];
        data.activeMissionTypes ??= [];
        data.activeMissionConfigs ??= [];
        data.raceGoldEarnDeliveryIds ??= [];
        data.missionProgressList.ForEach(static mission => mission.Repair());
        return data;
    }

    static bool RenameOldLavaQuest(MissionStorageData data)
    {
        var index = data.activeMissionTypes.IndexOf(OldLavaQuestName);
        var config = data.activeMissionConfigs.Find(static mission => mission.missionType == OldLavaQuestName);
        if (index >= 0)
            data.activeMissionTypes[index] = nameof(MissionType.LavaQuestWin);

        config?.missionType = nameof(MissionType.LavaQuestWin);
        return index >= 0 || config is not null;
    }

    void SetLifecycle(MissionEventLifecycleState state)
    {
        SavedData.lifecycleState = state;
        SaveData();
    }

    MissionStorageProgress? Find(MissionType type) => SavedData.missionProgressList.Find(mission => mission.missionType == type);

    MissionStorageProgress GetOrCreate(MissionType type)
    {
        if (Find(type) is not { } mission)
            SavedData.missionProgressList.Add(mission = new() { missionType = type });

        return mission;
    }

    ChestSaveData GetOrCreateChest(int chest)
    {
        if (SavedData.chestProgressList.Find(saved => saved.chestID == chest) is not { } found)
            SavedData.chestProgressList.Add(found = new() { chestID = chest });

        return found;
    }
}
