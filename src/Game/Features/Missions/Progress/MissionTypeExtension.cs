/*
 * Builds a mission's text from the key "Mission_" and the name of its enum member, so renaming a
 * member also changes the key that is looked up.
 */
using LavaQuest;
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The sentence of each mission, such as "Win 15 levels".</summary>
public static class MissionTypeExtension
{
    /// <param name="value">The mission's target.</param>
    public static Phrase GetDescription(this MissionType type, int value)
    {
        Phrase WithName(string featureKey) => Texts.Get($"Mission_{type}", value, Texts.Get(featureKey));

        // Missions tied to a named feature also get its localized name as a second argument, and
        // large amounts are formatted first. A type without a case of its own gets the plain
        // number, so a new mission needs a text but not necessarily a case here.
        return type switch
        {
            MissionType.LavaQuestWin => Texts.Get(
                LavaQuestStepCountProvider.IsStagedMode ? "Mission_LavaQuestStageComplete" : "Mission_LavaQuestWin",
                value, LavaQuestThemeProvider.GetLocalizedName(LavaQuestThemeProvider.ActiveTheme)),
            MissionType.RaceWin => WithName("Race_Big_Title"),
            MissionType.WinStreakStep => WithName("WinStreak_Title"),
            MissionType.AncientAdventureStep => WithName("AncientAdventure_Title"),
            MissionType.IslandRaceStageComplete => WithName("Race_Island_Title"),
            MissionType.SpaceRaceStageComplete => WithName("Race_Space_Title"),
            MissionType.GoldEarn or MissionType.ComboRushCollect => Texts.Get($"Mission_{type}", Kit.Amount(value)),
            _ => Texts.Get($"Mission_{type}", value),
        };
    }
}
