using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>What happened in one run of several days.</summary>
sealed class WeeksRecord
{
    public int Seed;
    public Dictionary<string, MetFeature> Met = [];

    /// <summary>The variants of the calendar, such as "LavaQuest Forest", that the player met.</summary>
    public Dictionary<string, MetFeature> Variants = [];

    /// <summary>On how many days each variant ran while the player knew its event.</summary>
    public Dictionary<string, int> OfferedVariants = [];

    /// <summary>All variants in the calendar, whenever they run.</summary>
    public List<string> Calendar = [];

    /// <summary>The level at the end of each day.</summary>
    public List<int> Levels = [];

    /// <summary>Each change of gold, with the screen that caused it.</summary>
    public List<GoldChange> Gold = [];

    /// <summary>The level of each board that needed a play-on, a booster or a restart.</summary>
    public List<int> StuckLevels = [];

    public Dictionary<int, double> SecondsByLevel = [];
    public List<LevelBreak> Breaks = [];
    public List<Introduction> Introductions = [];

    /// <summary>One text for each lava quest, with a sign for each won level.</summary>
    public List<string> QuestJumps = [];

    public int DaysOutOfHearts;
    public int Faults;

    /// <summary>How far the player has come in each mission event, by its id.</summary>
    public Dictionary<string, string> Missions = [];

    int missionCalls;

    public void NoteMissions()
    {
        const int CallsBetweenNotes = 20;
        if (++missionCalls % CallsBetweenNotes != 0 || MissionCenterSaveController.Instance is not { EventId: { } id, SavedData: var data } missions)
            return;

        var progress = data.activeMissionConfigs.Select(mission =>
            $"{mission.missionType} {missions.GetMissionProgress(Enum.Parse<MissionType>(mission.missionType!, ignoreCase: true))}/{mission.targetPoints[^1]}");
        var chests = data.chestProgressList.Count(static chest => chest.claimStatus == StageChestClaimStatus.Claimed);
        Missions[id] = $"{data.eventVersion} {data.joinedMissionCount}: {string.Join(", ", progress)}; {chests} chests opened";
    }
}

/// <summary>When something was seen first.</summary>
sealed class MetFeature
{
    public int Day;
    public int Level;
}

/// <summary>Gold earned, or spent if it is negative.</summary>
sealed class GoldChange
{
    public int Level;
    public string Source = "";
    public int Amount;
}
