/*
 * Derives the mission name that CreateMission puts into each report. Names are worked out at the
 * time of sending from the features' managers and saves, so two reports of one event differ if its
 * stage or mode has changed in between. Missing managers fall back to a general name or to stage
 * 1.
 */
using LavaQuest;
using Quenmarsh.AncientAdventure;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The mission names, which follow from each feature's current state.</summary>
partial class LiveOpMissionEvents
{
    const int MaxStage = 3;

    /// <summary>
    /// A race override wins over the lookup, while a NAMED event has nothing but the override and
    /// gets an empty name without it.
    /// </summary>
    string MissionNameOf(LiveOpTypes type) => type switch
    {
        LiveOpTypes.LAVAQUEST => LavaQuestMissionName(),
        LiveOpTypes.WINSTREAK => "win_streak",
        LiveOpTypes.HATRUSH => Preferences.GetInt("HatRushDayOfWeekIndex") == 0 ? "hat_rush_1" : "hat_rush_2",
        LiveOpTypes.COMBORUSH => "combo_rush",
        LiveOpTypes.RACE => string.IsNullOrEmpty(MissionNameOverride) ? GetRaceMissionName() : MissionNameOverride,
        LiveOpTypes.ANCIENTADVENTURE => $"ancient_adventure_{StageNumber(AncientAdventureSaveManager.Instance?.CurrentData?.CurrentStageIndex)}",
        _ => MissionNameOverride ?? "",
    };

    /// <summary>
    /// The difficulty rank is held within 1 to 3, so rank 5 gives "lava_quest_staged_3". A missing
    /// save or any other mode gives the plain name.
    /// </summary>
    static string LavaQuestMissionName() => LavaQuestManagerSaveLoad.Instance?.LavaQuestSave switch
    {
        { cycleMode: "Sequential" } => "lava_quest_sequential",
        { cycleMode: "Staged" } save =>
            $"lava_quest_staged_{Math.Clamp(LavaQuestStepCountProvider.GetStageDifficultyRank(save.currentStage), 1, MaxStage)}",
        _ => "lava_quest",
    };

    static string GetRaceMissionName()
    {
        if (RaceCalendarAvailability.IsLegacyConfigured())
            return "race_bigrace";

        var (space, island) = (SpaceRaceManager.Instance, IslandRaceManager.Instance);
        var spaceName = $"race_space_{StageNumber(space?.Engine?.CurrentStageIndex)}";
        var islandName = $"race_island_{StageNumber(island?.Engine?.CurrentStageIndex)}";
        // The order matters: a race whose engine is in play beats one that is merely active. With
        // space only active and the island engine in PendingClaim, the island name is chosen;
        // within each round space comes before island.
        return IsRaceEngineInGame(space?.Engine) ? spaceName
            : IsRaceEngineInGame(island?.Engine) ? islandName
            : IsRaceEngineInGame(BigRaceManager.Instance?.Engine) ? "race_classic"
            : space?.IsRaceActive() == true ? spaceName
            : island?.IsRaceActive() == true ? islandName
            : "race_classic";
    }

    static bool IsRaceEngineInGame(RaceEngine? engine) =>
        engine?.CurrentState is RaceEngineState.InOffer or RaceEngineState.Active or RaceEngineState.PendingClaim;

    /// <summary>
    /// Turns a zero-based index into a stage from 1 to 3: null and 0 give 1, 2 gives 3, and 7 also
    /// gives 3.
    /// </summary>
    static int StageNumber(int? stageIndex) => Math.Clamp((stageIndex ?? 0) + 1, 1, MaxStage);
}
