/*
 * Lists the quest's pages and moments for the gallery, each with a prepared save, a fixed time and
 * a set-up that runs when the exhibit is shown. The set-ups go through the debug helpers, the
 * state manager and the quest's own events, so the pages read an ordinary save. Page exhibits run
 * their set-up and then open one given page, while the others let the quest's own code bring up
 * what follows. Staged exhibits also serve a remote configuration with three stages.
 */
using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>The lava quest in the gallery.</summary>
public sealed class LavaQuestExhibits : IExhibits
{
    /// <summary>
    /// The weekday decides the look, because Join takes the theme of the day: the sky exhibit is
    /// set on a Monday and the forest one on a Wednesday.
    /// </summary>
    const string Saturday = "Saturday 12:00";
    const string Monday = "Monday 12:00";
    const string Wednesday = "Wednesday 12:00";

    public IEnumerable<Exhibit> All =>
    [
        Page("lava-quest-offer", Saturday, static () => LavaQuestCanvasOffer.Instance!),
        Page("lava-quest-gathering", Saturday, static () => LavaQuestCanvasUser.Instance!, static () => LavaQuestDebug.Join()),
        Page("lava-quest", Saturday, static () => LavaQuestCanvasMain.Instance!, static () => LavaQuestDebug.Join(level: 2, players: 78)),
        Page("lava-quest-sky", Monday, static () => LavaQuestCanvasMain.Instance!, static () => LavaQuestDebug.Join(level: 2, players: 78)),
        Page("lava-quest-forest", Wednesday, static () => LavaQuestCanvasMain.Instance!, static () => LavaQuestDebug.Join(level: 5, players: 35)),
        Exhibit.InGame("lava-quest-jump", AtHome(Saturday), static () =>
        {
            // The win counts step 3 and keeps 78 as the players before it, which is what makes the
            // main page show a jump.
            LavaQuestDebug.Join(level: 2, players: 78);
            LavaQuestController.DebugWin();
        }),
        Exhibit.InGame("lava-quest-last-jump", AtHome(Saturday), static () =>
        {
            // In a quest of 7 steps this win reaches the last one, so the state becomes Completed
            // instead of staying Started.
            LavaQuestDebug.Join(level: 6, players: 24);
            LavaQuestController.DebugWin();
        }),
        Exhibit.InGame("lava-quest-fall", AtHome(Saturday), static () =>
        {
            LavaQuestDebug.Join(level: 2, players: 78);
            // Without the InLevel context the fall is requested as a turn, as after a quit to the
            // home page.
            LavaQuestEvents.OnLavaQuestLevelFail.Raise();
        }),
        Exhibit.InGame("lava-quest-fall-in-level", AtHome(Monday) with { InLevel = true }, static () =>
        {
            LavaQuestDebug.Join(level: 4, players: 46);
            // With this context the main page opens at once over the level.
            LavaQuestEvents.OnLavaQuestLevelFail.Raise(StreakEventFailContext.InLevel);
        }),
        Page("lava-quest-rules", Saturday, static () => LavaQuestCanvasMain.Instance!, static () =>
        {
            LavaQuestDebug.Join();
            LavaQuestRules.Show();
        }),
        Page("lava-quest-win", Saturday, static () => LavaQuestCanvasReward.Instance!, static () =>
        {
            // With 10 players left, a prize of 4000 gives a share of 400.
            LavaQuestDebug.Join(level: 7, players: 10);
            LavaQuestManagerState.Set(LavaQuestStates.ShowRewards);
        }),
        Page("lava-quest-wait", Saturday, static () => LavaQuestCanvasCountdown.Instance!, static () =>
        {
            LavaQuestDebug.Join(level: 3, players: 60);
            // Raised while the run is still started, since only then does the listener report the
            // lost stage.
            LavaQuestEvents.OnLavaQuestProgressionFail.Raise();
            // The wait is worked out from the end of the day that Join has set. With less than two
            // hours left it would last until that end.
            LavaQuestManagerState.Set(LavaQuestStates.Activated, LavaQuestControllerTime.SetCountdownTime);
        }),
        Page("lava-quest-time-up", Wednesday, static () => LavaQuestCanvasEnd.Instance!, static () => LavaQuestManagerState.Set(LavaQuestStates.Finished)),
        Staged("lava-quest-stages", static () => LavaQuestCanvasOffer.Instance!, static () =>
            LavaQuestManagerState.Set(LavaQuestStates.Offered, static quest => quest.currentStage = 2)),
        Staged("lava-quest-stage", static () => LavaQuestCanvasMain.Instance!, static () =>
        {
            // Set before joining, so that the report of the stage's start carries stage 3.
            LavaQuestManagerSaveLoad.Instance!.Change(static quest => quest.currentStage = 3);
            LavaQuestDebug.Join(level: 1, players: 94);
        }),
        Staged("lava-quest-stage-rules", static () => LavaQuestCanvasMain.Instance!, static () =>
        {
            LavaQuestDebug.Join();
            LavaQuestManagerSaveLoad.Instance!.Change(static quest => quest.currentStage = 2);
            LavaQuestRules.Show();
        }),
        Staged("lava-quest-stage-time-up", static () => LavaQuestCanvasEnd.Instance!, static () =>
            LavaQuestManagerState.Set(LavaQuestStates.Finished, static quest => (quest.cycleMode, quest.finishedStage) = (nameof(LavaQuestMode.Staged), 2))),
        Staged("lava-quest-stage-win", static () => LavaQuestCanvasReward.Instance!, static () =>
        {
            // Five steps complete the first stage. Its prize of 2500 among 12 players is 208,
            // rounded down to 200.
            LavaQuestDebug.Join(level: 5, players: 12);
            LavaQuestManagerState.Set(LavaQuestStates.StageComplete);
        }),
        Staged("lava-quest-stage-wait", static () => LavaQuestCanvasCountdown.Instance!, static () =>
        {
            LavaQuestDebug.Join(level: 3, players: 60);
            LavaQuestEvents.OnLavaQuestProgressionFail.Raise();
            LavaQuestManagerState.Set(LavaQuestStates.Activated, static quest =>
            {
                // The stage changes only now, after the failure has been reported, and in the same
                // step as the wait.
                quest.currentStage = 2;
                LavaQuestControllerTime.SetCountdownTime(quest);
            });
        }),
        Exhibit.InGame("lava-quest-tutorial", AtHome(Saturday), static () =>
        {
            LavaQuestDebug.Join();
            // Join marks the tutorial as shown, so the mark is taken back before the main page
            // opens.
            LavaQuestManagerSaveLoad.Instance!.Change(static quest => quest.tutorialShowed = false);
            LavaQuestControllerUI.ShowMainCanvasImmediately(LavaQuestCanvasOfferTypes.BUTTON);
        }),
        Exhibit.InGame("lava-quest-button", AtHome(Monday), LavaQuestDebug.Join),
        Exhibit.InGame("lava-quest-warning", AtHome(Saturday) with { InLevel = true }, static () =>
        {
            // The run has to be under way before the question about leaving the level is asked.
            LavaQuestDebug.Join(level: 3, players: 60);
            RestartUIController.Instance!.Ask(RestartLocation.MainScreen);
        }),
    ];

    static PreparedSave AtHome(string time) => new(45, time);

    static Exhibit Page(string name, string time, Func<QueuedPanel> page, Action? prepare = null) => Page(name, AtHome(time), page, prepare);

    /// <summary>
    /// The page is opened directly and not chosen by PageToShow, so each set-up has to bring the
    /// quest into a state that fits its page.
    /// </summary>
    static Exhibit Page(string name, PreparedSave save, Func<QueuedPanel> page, Action? prepare) => Exhibit.InGame(name, save, () =>
    {
        prepare?.Invoke();
        // The page is fetched only here, after the set-up, and not when the list is built.
        LavaQuestControllerUI.ShowImmediately(page());
    });

    /// <summary>In a quest of three stages, as no shipped day has one.</summary>
    static Exhibit Staged(string name, Func<QueuedPanel> page, Action prepare) => Page(name, AtHome(Monday).Serve("LavaQuest", StagedQuest()), page, prepare);

    static LavaQuestRemote StagedQuest()
    {
        var quest = LavaQuestRemote.CreateDefault();
        // Every day becomes staged, so the weekday of the save doesn't matter. The two lists go by
        // the same index: stage 1 has 5 steps for 2500, and stage 3 has 12 for 10,000.
        foreach (var day in quest.DayConfigs)
            (day.Mode, day.StageStepCounts, day.StageRewardCoins) = (nameof(LavaQuestMode.Staged), [5, 7, 12], [2500, 5000, 10_000]);

        return quest;
    }
}
