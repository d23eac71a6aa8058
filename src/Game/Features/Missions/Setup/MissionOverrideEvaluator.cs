using LavaQuest;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>Answers which missions can be done today, as the calendar says.</summary>
public static class MissionOverrideEvaluator
{
    /// <summary>True if all conditions hold. Unknown names never do.</summary>
    public static bool EvaluateConditions(IEnumerable<string?>? conditions) => conditions?.All(IsConditionActive) != false;

    public static bool IsConditionActive(string? name) =>
        Enum.TryParse<MissionOverrideConditionType>(name, ignoreCase: true, out var condition) && condition switch
        {
            MissionOverrideConditionType.StagedLavaQuestStep => IsOn(LiveOpKey.LavaQuest) && LavaQuestStepCountProvider.IsStagedMode,
            _ => Enum.TryParse<MissionType>(condition.ToString(), out var type) && IsMissionTypeActive(type),
        };

    public static bool IsMissionTypeActive(MissionType type) => type switch
    {
        MissionType.Undefined => false,
        MissionType.RaceWin => IsOn(LiveOpKey.LegacyRace) || IsOn(LiveOpKey.BigRace),
        MissionType.LavaQuestWin => IsOn(LiveOpKey.LavaQuest),
        MissionType.HatRushCollect => IsOn(LiveOpKey.HatRush),
        MissionType.WinStreakStep => IsOn(LiveOpKey.WinStreak),
        MissionType.ComboRushCollect => IsOn(LiveOpKey.ComboRush),
        MissionType.AncientAdventureStep => IsOn(LiveOpKey.AncientAdventure),
        MissionType.IslandRaceStageComplete => IsOn(LiveOpKey.IslandRace),
        MissionType.SpaceRaceStageComplete => IsOn(LiveOpKey.SpaceRace),
        _ => Enum.IsDefined(type),
    };

    static bool IsOn(LiveOpKey key) => LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(key);
}

/// <summary>When a rotation's alternative missions replace its own. Setups hold the names; all but one are those of a mission type.</summary>
public enum MissionOverrideConditionType
{
    LevelComplete, LevelCompleteFirstTry, RaceWin, LavaQuestWin, HatRushCollect, WinStreakStep, GoldEarn, SeasonPassCollect,
    ComboRushCollect, CalendarWin, CollectionCardCollect, LevelCompleteInARow, AncientAdventureStep, StagedLavaQuestStep,
    IslandRaceStageComplete, SpaceRaceStageComplete,
}
