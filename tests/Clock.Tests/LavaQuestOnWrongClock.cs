/*
 * Plays the Lava Quest for the wrong-clock tests by setting its progress through debug calls.
 * Begin joins at step 3, and PlayOnWrongClock completes a quest and takes its reward. WinAll does
 * the same, so both depend on the quest's state when they are called.
 */
using LavaQuest;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Clock;

public sealed class LavaQuestOnWrongClock : EventOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.LavaQuest;

    public override PreparedSave Player => new(45, "Saturday 12:00", Gold: 100);

    static LavaQuestSave Quest => LavaQuestManagerSaveLoad.Quest;

    public override void Begin(PlayedLevel level) => LavaQuestDebug.Join(level: 3, players: 60);

    /// <summary>Wins the quest of the wrong day.</summary>
    public override void PlayOnWrongClock(PlayedLevel level)
    {
        // A quest that isn't running, or is in another state such as Completed, is left alone, so
        // a second call can't grant the reward twice.
        if (!LavaQuestManagerMain.IsRunning || Quest._lavaQuestState is not (LavaQuestStates.Activated or LavaQuestStates.Offered))
            return;

        LavaQuestDebug.Join(level: 7, players: 4000);
        // The state is set to Completed before the grant, which has to succeed.
        LavaQuestManagerState.Set(LavaQuestStates.Completed);
        Assert.True(LavaQuestControllerReward.TryGrant());
    }

    public override void WinAll(PlayedLevel level) => PlayOnWrongClock(level);

    public override string Finish(PlayedLevel level) =>
        $"{Quest._lavaQuestState}, step {Quest.level}, {Quest.totalUserCount} players, until {Quest.eventEndTime}, "
        + $"{LavaQuestControllerTime.EventLeft.TotalHours:0} hours left, {GetSetPlayerDataValues.GetMoney()} gold";
}
