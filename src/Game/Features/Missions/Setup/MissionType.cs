namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a mission counts. Saves hold the numbers.</summary>
public enum MissionType
{
    Undefined, LevelComplete, LevelCompleteFirstTry, RaceWin, LavaQuestWin, HatRushCollect, WinStreakStep, GoldEarn, SeasonPassCollect,
    ComboRushCollect, CalendarWin, CollectionCardCollect, LevelCompleteInARow, AncientAdventureStep, IslandRaceStageComplete,
    SpaceRaceStageComplete,
}
