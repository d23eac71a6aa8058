using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>Watches the quest's three times: the end of its day, the wait after a failure, and the start of the next day's quest.</summary>
public sealed class LavaQuestControllerTime : Component
{
    const float TickSeconds = 1;
    const int UsualEndHour = 1;

    /// <summary>With less time left after a failure, there is no further attempt on that day.</summary>
    static readonly TimeSpan leastForAnotherAttempt = TimeSpan.FromHours(2);

    public static LavaQuestControllerTime? Instance => The<LavaQuestControllerTime>();

    /// <summary>The time left to finish the quest: its whole length before it begins.</summary>
    public static TimeSpan EventLeft => Saves.Runs.Joined is { IsAhead: true } run ? run.End - run.Start
        : TimeUntil(Quest.offered ? Quest.eventEndTime : SlashDate.Write(NextEnd));

    /// <summary>
    /// The wait until the next attempt. One that is longer than it can be was set by a wrong clock, and is over. If the attempt's own quest
    /// begins after now, as after a flight west, and today's can't be played again, it lasts until the end of today's.
    /// </summary>
    public static TimeSpan CooldownLeft =>
        !Quest.started && Saves.Runs.Joined is { IsAhead: true } ? Cycle.Current(LiveOpKey.LavaQuest)?.TimeLeft ?? TimeSpan.Zero
        : Quest.countdown && TimeUntil(Quest.eventCountdownTime) is var left && left <= LongestWait ? left : TimeSpan.Zero;

    /// <summary>The offered quest's day is over. False if none was offered yet.</summary>
    public static bool HasTimeOver => Quest.eventDisableEndTime != "" && TimeUntil(Quest.eventEndTime) == TimeSpan.Zero;

    static LavaQuestManagerSaveLoad Saves => LavaQuestManagerSaveLoad.Instance!;
    static LavaQuestSave Quest => Saves.LavaQuestSave;

    static TimeSpan AttemptWait => TimeSpan.FromMinutes(Math.Max(1, LavaQuestRemote.Live.FailCooldownMinutes));

    static TimeSpan LongestWait => AttemptWait > leastForAnotherAttempt ? AttemptWait : leastForAnotherAttempt;

    /// <summary>Without a calendar entry the quest ends at 01:00.</summary>
    static DateTime NextEnd =>
        Cycle.Current(LiveOpKey.LavaQuest)?.End ?? CloudEventClock.Now.AddHours(-UsualEndHour).Date.AddDays(1).AddHours(UsualEndHour);

    /// <summary>Fixes the end of a quest that is being offered.</summary>
    public static void SetEndTime(LavaQuestSave quest)
    {
        if (!quest.offered)
            quest.eventEndTime = quest.eventDisableEndTime = SlashDate.Write(NextEnd);

        (quest.offered, quest.countdown) = (true, false);
    }

    /// <summary>Starts the wait after a failure.</summary>
    public static void SetCountdownTime(LavaQuestSave quest)
    {
        quest.countdown = true;
        quest.eventCountdownTime = TimeUntil(quest.eventDisableEndTime) >= leastForAnotherAttempt
            ? SlashDate.Write(CloudEventClock.Now + AttemptWait)
            : quest.eventDisableEndTime;
    }

    /// <summary>Ends the running quest soon, for developers.</summary>
    public static void LastTenSeconds() => Saves.Change(static quest => quest.eventEndTime = SlashDate.Write(CloudEventClock.Now.AddSeconds(10)));

    public void Tick()
    {
        Saves.FollowClock();
        switch (Quest._lavaQuestState)
        {
            case LavaQuestStates.Disabled when Saves.Runs.CanBegin:
                LavaQuestManagerState.Set(LavaQuestStates.Activated, static quest => quest._lavaQuestThemeType = LavaQuestThemeProvider.Today);
                LavaQuestTurns.Instance?.CountdownOver.Request();
                break;

            case LavaQuestStates.Activated when Quest.eventStartedSent && HasTimeOver:
                EndEvent(LavaQuestStates.Activated);
                LavaQuestTurns.Instance?.CountdownOver.Request();
                break;

            case LavaQuestStates.Activated when Quest.countdown && CooldownLeft == TimeSpan.Zero:
                Saves.Change(static quest => quest.countdown = false);
                EventIntroductions.MarkDue(LiveOpKey.LavaQuest);
                LavaQuestTurns.Instance?.CountdownOver.Request();
                break;

            case LavaQuestStates.Offered or LavaQuestStates.Started or LavaQuestStates.Failed when HasTimeOver:
                EndEvent(LavaQuestStates.Finished);
                break;
        }
    }

    protected override void WhenStarted() => Tweens.Every(this, TickSeconds, Tick).Unscaled();

    /// <summary>Zero for a date that is past, missing or damaged.</summary>
    static TimeSpan TimeUntil(string date) =>
        SlashDate.TryRead(date, out var end) && end > CloudEventClock.Now ? end - CloudEventClock.Now : TimeSpan.Zero;

    /// <summary>The day is over. The next quest starts from its first stage.</summary>
    static void EndEvent(LavaQuestStates next)
    {
        Saves.Runs.Keep();
        LavaQuestEventListener.SendEventEndedOnTimeOver();
        LavaQuestManagerState.Set(next, static quest =>
        {
            (quest.attempt, quest.finishedStage) = (1, quest.currentStage);
            quest.ResetLiveOpsOnCompleteAndFail(complete: true);
        });
    }
}
