/*
 * Turns the quest's starts, failures, wins and day ends into analytics reports, and keeps the
 * counters that those reports carry in the save. Starts and failures arrive as events, while the
 * reward code calls ReportWin and the clock code calls SendEventEndedOnTimeOver. The saved flag
 * eventStartedSent marks an event as open: a start sets it, and the end of the day clears it.
 * Reports read the counters from the save, so a failure or an end is sent before they move on, and
 * a start after they are set.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;

namespace LavaQuest;

/// <summary>Reports the quest to analytics, and counts its events and attempts. An event goes on until it is won or its day ends.</summary>
public sealed class LavaQuestEventListener : Component
{
    public const string FailReasonTimeOver = "time_over";
    public const string FailReasonStreakBroken = "streak_broken";

    const string StatusEventStarted = "EventStarted";
    const string StatusStageStarted = "StageStarted";
    const string StatusStageResult = "StageResult";
    const string StatusEventEnded = "EventEnded";
    const string Win = "Win";
    const string Lose = "Lose";
    const string DayPattern = "yyyy/MM/dd";

    /// <summary>The step on which the last attempt failed; 0 if that was before the program started. The save only has the furthest one.</summary>
    public static int MissedStep { get; private set; }

    static LavaQuestManagerSaveLoad Saves => LavaQuestManagerSaveLoad.Instance!;
    static LavaQuestSave Quest => Saves.LavaQuestSave;

    /// <summary>
    /// The invariant culture keeps the slashes and the calendar the same on every device, as this
    /// text is compared with the saved cycleDate.
    /// </summary>
    static string CurrentWindowDay => LavaQuestRemote.CurrentWindowDay.ToString(DayPattern, CultureInfo.InvariantCulture);

    static string DayType => CloudEventClock.Now.DayOfWeek is DayOfWeek.Friday or DayOfWeek.Saturday or DayOfWeek.Sunday ? "Weekend" : "Weekday";

    /// <summary>What the quest adds to every event.</summary>
    public static EventData FixedEvents() => LavaQuestManagerState.State == LavaQuestStates.Disabled ? [] : new() { ["LavaQuestStepID"] = Quest.level };

    public static LiveOpMissionEvents Mission(int stepCount, string? failReason = null)
    {
        var report = new LiveOpMissionEvents();
        report.SetAdditionalData(LiveOpTypes.LAVAQUEST, stepCount, fail_reason: failReason);
        return report;
    }

    /// <param name="run">The quest as it was before the payment.</param>
    public static void ReportWin(LavaQuestSave run, LavaQuestClaim paid)
    {
        // TryGrant passes a copy made before the claim, so this payment has to be added for the
        // total to include it: 2500 earlier and 400 now are reported as 2900.
        run.totalGainedCurrency += paid.Amount;
        SendES(run, StatusStageResult, Win, paid.Amount);
        if (paid.FinalReward)
            SendES(run, StatusEventEnded, Win, includesTotal: true);
    }

    public static void SendEventEndedOnTimeOver()
    {
        // With no open event there is nothing to end. This also makes a second call do nothing, as
        // the first one clears the flag.
        if (!Quest.eventStartedSent)
            return;

        // An attempt still under way is lost with the day. During a wait only the end of the event
        // is reported.
        if (Quest.started)
        {
            SendES(Quest, StatusStageResult, Lose);
            SendMissionFailed(FailReasonTimeOver);
        }

        SendES(Quest, StatusEventEnded, Lose, includesTotal: true);
        // Comes last, since the reports above read these values. The attempt count is left to the
        // callers: two set it back to 1, and the time-over failure raises it.
        Saves.Change(static quest => (quest.eventStartedSent, quest.stageAttempt, quest.lastReachedStep) = (false, 1, 0));
    }

    protected override void WhenActive()
    {
        this.Listen(LavaQuestEvents.OnLavaQuestProgressionStart, OnLavaQuestProgressionStart);
        this.Listen(LavaQuestEvents.OnLavaQuestProgressionFail, OnLavaQuestProgressionFail);
    }

    static void OnLavaQuestProgressionStart()
    {
        // An event left open on an earlier day is closed first, so that this start opens a new one
        // with its own mission ID.
        if (Quest.eventStartedSent && Quest.cycleDate != CurrentWindowDay)
        {
            SendEventEndedOnTimeOver();
            Saves.Change(static quest => quest.attempt = 1);
        }

        // Read before the change below, which sets the flag.
        var isNewEvent = !Quest.eventStartedSent;
        Saves.Change(quest =>
        {
            quest.cycleStageStepCount = LavaQuestStepCountProvider.Get();
            // The mode stays fixed while a run goes on, so a new remote setting can't change it
            // between two stages.
            if (isNewEvent || !quest.started)
                quest.cycleMode = $"{LavaQuestRemote.Live.GetMode()}";

            // A further attempt in the same event keeps its mission ID, day and day type.
            if (!isNewEvent)
                return;

            (quest.cycleDayType, quest.cycleDate, quest.eventStartedSent) = (DayType, CurrentWindowDay, true);
            quest.missionID++;
        });
        if (isNewEvent)
            SendES(Quest, StatusEventStarted);

        SendES(Quest, StatusStageStarted);
    }

    static void OnLavaQuestProgressionFail(object? reason)
    {
        // Any other reason, or none, counts as a broken streak.
        if (reason is FailReasonTimeOver)
        {
            SendEventEndedOnTimeOver();
            Saves.Change(static quest => quest.attempt++);
            return;
        }

        if (Quest.started)
        {
            // The level counts finished steps, so a failure at level 2 missed step 3.
            MissedStep = Quest.level + 1;
            Saves.Change(static quest => quest.lastReachedStep = Math.Max(quest.lastReachedStep, MissedStep));
            SendES(Quest, StatusStageResult, Lose);
            SendMissionFailed(FailReasonStreakBroken);
        }

        // Raised after the reports, which must carry the number of the attempt that failed.
        Saves.Change(static quest =>
        {
            quest.attempt++;
            quest.stageAttempt++;
        });
    }

    static void SendMissionFailed(string reason) =>
        Mission(Quest.level + 1, reason).SendMissionFailed(LiveOpTypes.LAVAQUEST, Quest.missionID, Quest.MissionAttempt, reason);

    /// <summary>
    /// Takes the quest as a parameter because a win is reported from a copy, when the claim has
    /// already changed the save.
    /// </summary>
    static void SendES(LavaQuestSave quest, string status, string? result = null, int? gained = null, bool includesTotal = false)
    {
        var data = EventFunctions.Instance?.AddFixedEvents([]) ?? [];
        data["Status"] = status;
        data["MissionID"] = quest.missionID;
        data["Mode"] = quest.cycleMode;
        data["DayType"] = quest.cycleDayType;
        data["StageStepCount"] = quest.cycleStageStepCount;
        if (status is StatusEventStarted or StatusEventEnded)
            data["Attempt"] = quest.attempt;

        if (quest.cycleMode == nameof(LavaQuestMode.Staged) && status != StatusEventStarted)
            data["StageID"] = quest.currentStage;

        if (status is StatusStageStarted or StatusStageResult)
            data["StageAttempt"] = quest.stageAttempt;

        if (result is not null)
        {
            data["Result"] = result;
            // A win reports the steps done. A loss reports the furthest step tried in the event:
            // after failing on step 5 and then on step 3, it is still 5.
            data["StepID"] = result == Win ? quest.level : Math.Max(quest.lastReachedStep, quest.level + 1);
        }

        if (gained is { } gold)
            data["GainedCurrency"] = gold;

        if (includesTotal)
            data["TotalGainedCurrency"] = quest.totalGainedCurrency;

        EventManager.Instance?.SendCustomEvent("LavaQuest_ES", data, sendVrel: true);
        CustomLogger.Log($"LavaQuest EventLog {string.Join(" | ", data.Select(static entry => $"{entry.Key}={entry.Value}"))}", CustomLogger.Color.Cyan);
    }
}
