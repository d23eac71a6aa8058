using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>What happened in one run of several days.</summary>
sealed class WeeksRecord
{
    int missionCalls;

    public Dictionary<string, (int Day, int Level)> Met { get; } = [];

    /// <summary>The level at the end of each day.</summary>
    public List<int> Levels { get; } = [];

    /// <summary>Each change of gold, with the screen that caused it.</summary>
    public List<(int Level, string Source, int Amount)> Gold { get; } = [];

    /// <summary>The level of each board that needed a play-on, a booster or a restart.</summary>
    public List<int> StuckLevels { get; } = [];

    public Dictionary<int, double> SecondsByLevel { get; } = [];

    public int DaysOutOfHearts { get; set; }

    public int Faults { get; set; }

    /// <summary>How far the player has come in each mission event, by its id.</summary>
    public Dictionary<string, string> Missions { get; } = [];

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
