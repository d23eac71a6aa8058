using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The running mission event: its missions, their progress, and its chests. Nothing here outlives a restart; it is built from the save.</summary>
public sealed partial class MissionHandler : Component
{
    const float NextStageDelaySeconds = 0.5f;

    readonly List<MissionCard> cards = [];
    readonly List<StageChest> chests = [];

    /// <summary>The last stage whose end has led on to the next one; -1 for none.</summary>
    int lastFinishedStage = -1;

    /// <summary>Progress, missions or chests have changed.</summary>
    public event Action? Changed;

    /// <summary>All missions of the stage before were claimed, so the page turns to this one.</summary>
    public event Action<int>? StageOpened;

    public static MissionHandler? Instance => The<MissionHandler>();

    /// <summary>The event that was built; null without one.</summary>
    public MissionSetDatabase? Database { get; private set; }

    public MissionVariant CurrentVariant => Database?.Variant ?? MissionVariant.None;

    public bool IsRuntimeReady => cards.Count > 0;

    /// <summary>Stage by stage, in the order of their cards.</summary>
    public IReadOnlyList<MissionCard> Cards => cards;

    public IReadOnlyList<StageChest> Chests => chests;

    /// <summary>The stage of the mission that has reached its target last.</summary>
    public int LastCompletedMissionStage { get; private set; }

    /// <summary>The event that counts what the player does now; null while none does.</summary>
    public string? CountingEventId => IsRuntimeReady && MayCount() ? Save.EventId : null;

    static MissionCenterSaveController Save => MissionCenterSaveController.Instance!;

    /// <summary>Nothing counts before the player has learned how the missions work.</summary>
    static bool IsLearned => MissionsManager.Instance is { IsLevelReached: true } && MissionTutorial.IsCompleted;

    /// <summary>Builds the joined event from the save.</summary>
    /// <param name="completeMissingMissions">False if it has ended, and only its rewards are left.</param>
    public void CreateMissionCenter(MissionSetDatabase database, bool completeMissingMissions)
    {
        ClearMissionCenter();
        if (!Save.EnsureMissionConfiguration(database, completeMissingMissions))
            return;

        Database = database;
        var missions = Save.SavedData.activeMissionConfigs;
        for (var stage = 0; stage < database.StageCount; stage++)
            cards.AddRange(missions.Select((mission, order) => new MissionCard(this, mission, stage, order)));

        var rotation = database.GetRotationIndex(Save.SavedData.joinedMissionCount - 1);
        chests.AddRange(database.GetChestRewards(rotation).Select((rewards, id) => new StageChest(database, id, rewards)));
        FollowWinStreak();
        cards.ForEach(static card => card.CatchUp());
        CheckStageChestClaimable();
        CustomLogger.Log($"Mission center event has been created! With => {database.Variant} for rotation: {rotation}", CustomLogger.Color.Cyan);
    }

    public void ClearMissionCenter()
    {
        cards.Clear();
        chests.Clear();
        (Database, lastFinishedStage) = (null, -1);
        Changed?.Invoke();
    }

    public bool HasMission(MissionType type) => cards.Exists(card => card.Type == type);

    public void Progress(MissionType type, int value)
    {
        if (!HasMission(type) || !MayCount())
            return;

        var previous = Save.GetMissionProgress(type);
        CustomLogger.Log($"Mission center progression {type} increase by {value}!", CustomLogger.Color.Cyan);
        Save.SetMissionProgress(type, (int)Math.Min(int.MaxValue, (long)previous + value), GetTargets(type));
        OnProgress(type, previous);
    }

    /// <summary>Counts at most once for each pair of ids.</summary>
    public void ProgressOnce(MissionType type, string sourceId, string eventId, int value)
    {
        if (!HasMission(type) || !MayCount())
            return;

        var previous = Save.GetMissionProgress(type);
        if (Save.TryIncreaseMissionProgressOnce(type, $"{sourceId}:{eventId}", value, GetTargets(type)))
            OnProgress(type, previous);
    }

    /// <summary>Counts the reward of a won level or table, once also if the program ends before the main save holds it as paid.</summary>
    public void CountLevelGold(int gold) => ProgressOnce(
        MissionType.GoldEarn, PendingRewards.PurchaseName,
        FormattableString.Invariant($"{GlobalVariables.CurrentLevelData.CurrentTableIndex}:{GetSetPlayerDataValues.GetCheckPointRealStage() - 1}"), gold);

    /// <summary>Raises the progress to a value. It never falls.</summary>
    /// <param name="force">Also counts before the tutorial, and while the event's rewards are being claimed.</param>
    public void ProgressAbsolute(MissionType type, int absoluteValue, bool force)
    {
        if (!HasMission(type) || !(force || MayCount()) || absoluteValue <= Save.GetMissionProgress(type))
            return;

        var previous = Save.GetMissionProgress(type);
        Save.SetMissionProgress(type, absoluteValue, GetTargets(type));
        OnProgress(type, previous);
    }

    /// <summary>Counts a won level for all its missions with one write, so that a kill can't leave a part of them.</summary>
    /// <param name="levelsInARow">With this one.</param>
    /// <param name="comboPoints">Earned in the level.</param>
    public void CountWin(bool isFirstTry, int levelsInARow, int comboPoints)
    {
        (MissionType Type, int Progress)[] results =
        [
            (MissionType.LevelComplete, Save.GetMissionProgress(MissionType.LevelComplete) + 1),
            (MissionType.LevelCompleteFirstTry, Save.GetMissionProgress(MissionType.LevelCompleteFirstTry) + (isFirstTry ? 1 : 0)),
            (MissionType.LevelCompleteInARow, levelsInARow),
            (MissionType.ComboRushCollect, (int)Math.Min(int.MaxValue, (long)Save.GetMissionProgress(MissionType.ComboRushCollect) + comboPoints)),
        ];
        var previous = results.Where(result => HasMission(result.Type) && result.Progress > Save.GetMissionProgress(result.Type))
            .ToDictionary(static result => result.Type, static result => Save.GetMissionProgress(result.Type));
        if (previous.Count == 0)
            return;

        Save.SetMissionProgress(results.Where(result => previous.ContainsKey(result.Type)).Select(result => (result.Type, result.Progress, (IReadOnlyList<int>)GetTargets(result.Type))));
        foreach (var (type, progress) in previous)
            OnProgress(type, progress);
    }

    /// <summary>The gold mission's targets, to be stored in a claim; empty while none runs.</summary>
    public List<int> CaptureRewardGoldTargets() => HasMission(MissionType.GoldEarn) && MayCount() ? GetTargets(MissionType.GoldEarn) : [];

    public void RefreshRewardGoldProgress(int previous)
    {
        if (HasMission(MissionType.GoldEarn))
            OnProgress(MissionType.GoldEarn, previous);
    }

    /// <summary>One per stage.</summary>
    public List<int> GetTargets(MissionType type) => cards.FindAll(card => card.Type == type).ConvertAll(static card => card.Target);

    static bool MayCount()
    {
        if (!IsLearned)
            return false;

        var isAllowed = MissionsManager.Instance!.IsMissionCenterProgressAllowed;
        if (!isAllowed)
            CustomLogger.Log("Mission progress is forbidden: center is not in Started state or auto-claim is in progress.", CustomLogger.Color.Cyan);

        return isAllowed;
    }

    /// <summary>A streak that began before the event counts from its first day.</summary>
    void FollowWinStreak()
    {
        if (HasMission(MissionType.WinStreakStep) && WinStreakEndlessAdapter.Instance is { } streak && streak.WinStreakIsActiveForLevelComplete()
            && streak.GetWinCount() is var wins && wins > Save.GetMissionProgress(MissionType.WinStreakStep))
            Save.SetMissionProgress(MissionType.WinStreakStep, wins, GetTargets(MissionType.WinStreakStep));
    }

    void OnProgress(MissionType type, int previous)
    {
        var progress = Save.GetMissionProgress(type);
        var isReached = false;
        var start = 0;
        foreach (var card in cards.FindAll(card => card.Type == type))
        {
            if (previous < card.Target && card.Target <= progress)
            {
                isReached = true;
                LastCompletedMissionStage = card.Stage;
                card.SendReport(MissionsEventController.EventStatus.MissionComplete);
                MissionNotificationManager.Instance?.AddNotification(card, Math.Max(start, previous));
            }

            start = card.Target;
        }

        if (isReached)
            MissionsManager.Instance?.OnMissionCompleted();

        CheckStageChestClaimable();
    }
}
