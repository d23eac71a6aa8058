/*
 * Puts the quest into a chosen state by writing its save or raising its events, without any level
 * being played. Join is the base for most of the gallery's exhibits, and the other methods adjust
 * a quest that is already there.
 */
using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>What developers and the gallery do with the quest.</summary>
public static class LavaQuestDebug
{
    static LavaQuestManagerSaveLoad Saves => LavaQuestManagerSaveLoad.Instance!;
    static LavaQuestSave Quest => Saves.LavaQuestSave;

    public static string Describe() =>
        $"{Quest._lavaQuestState}, {LavaQuestThemeProvider.ActiveTheme}, step {Quest.level} of {LavaQuestStepCountProvider.Get()}, stage {Quest.currentStage}\n"
        + $"{Quest.totalUserCount} players left, {LavaQuestControllerTime.EventLeft:hh\\:mm\\:ss} to go, wait {LavaQuestControllerTime.CooldownLeft:hh\\:mm\\:ss}";

    /// <summary>Starts a run without its pages.</summary>
    public static void Join() => Join(level: 0, players: LavaQuestRun.PlayerCount);

    public static void Join(int level, int players)
    {
        LavaQuestEvents.OnLavaQuestProgressionStart.Raise(false);
        LavaQuestManagerState.Set(LavaQuestStates.Started, quest =>
        {
            quest._lavaQuestThemeType = LavaQuestThemeProvider.Today;
            // SetEndTime keeps the end of a quest that is already offered, so the flag is cleared
            // to give this run a new end.
            quest.offered = false;
            LavaQuestControllerTime.SetEndTime(quest);
            (quest.started, quest.tutorialShowed, quest.level, quest.totalUserCount) = (true, true, level, players);
        });
    }

    public static void StartOver()
    {
        Saves.Runs.Kept.Clear();
        Saves.ResetLiveOps();
    }

    /// <summary>
    /// With 7 steps the level becomes 6, so the next win counts step 7 and ends the stage or the
    /// quest.
    /// </summary>
    public static void SkipToLastStep() => Saves.Change(static quest => quest.level = LavaQuestStepCountProvider.Get() - 1);

    public static void ChangeTheme() =>
        Saves.Change(static quest => quest._lavaQuestThemeType = (LavaQuestThemeTypes)(((int)quest._lavaQuestThemeType + 1) % Enum.GetValues<LavaQuestThemeTypes>().Length));

    /// <summary>
    /// An end that isn't in the future leaves no wait, so the next tick in the Activated state
    /// clears the countdown.
    /// </summary>
    public static void EndCountdown() => Saves.Change(static quest => quest.eventCountdownTime = SlashDate.Write(CloudEventClock.Now));
}
