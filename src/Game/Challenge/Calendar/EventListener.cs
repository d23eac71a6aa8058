/*
 * Listens for the calendar's custom event and passes its actions on to analytics: as custom
 * events, and for level starts, failures and completions also as mission calls. The payload brings
 * the day and the level, while the stored counters supply the attempt, mission, step and
 * activation. Failures and completions are reported first and change the counters afterwards, so
 * that a result goes out under the attempt it belongs to.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless;
using CalendarEvent = Quenmarsh.Calendar.CustomEventsParameters.EventTypes;

namespace Quenmarsh.Calendar;

/// <summary>Reports the calendar's actions to analytics, and its levels as levels of a mission. Each gift cycle is one mission.</summary>
public sealed class EventListener : Component
{
    const string EventName = "Calendar";
    const string MissionName = "challengeCalendar";
    const string MissionKind = "challenge";
    const MissionsEventManager.LiveOpsMissionTypes Mission = MissionsEventManager.LiveOpsMissionTypes.calendar;

    readonly SaveLoadLiveOps counters = new();

    static EventData? PublisherFields => EventFunctions.Instance?.AddFixedEventsForVrel();

    protected override void WhenActive() => this.Listen(EventTypesCalendar.CUSTOM_EVENT, OnCustomEvent);

    /// <summary>
    /// Order indexes count from 0 and reports from 1: index 0 is sent as level 1, and a day level
    /// with no assigned level (-1) as 0.
    /// </summary>
    static int LevelNumber(CustomEventsParameters action) => action.ChallengeLevelIndex + 1;

    static string LevelKey(CustomEventsParameters action) => LevelNumber(action).ToString(CultureInfo.InvariantCulture);

    void OnCustomEvent(object? parameter)
    {
        // Payloads of another type are dropped, and nothing is reported while the calendar is
        // inactive.
        if (parameter is not CustomEventsParameters action || !CalendarHandler.IsCalendarActive)
            return;

        // NONE and LevelAbandoned match no case, so they send nothing.
        switch (action.EventType)
        {
            case CalendarEvent.CALENDAR_OPENED or CalendarEvent.CALENDAR_CLOSED:
                EventManager.Instance?.SendWithFixedEvents(EventName, new() { ["EventType"] = action.EventType.ToString() });
                break;
            case CalendarEvent.PLAY_BUTTON_CLICKED:
                ReportStarted(action);
                break;
            case CalendarEvent.LEVEL_FAILED:
                ReportFailed(action);
                break;
            case CalendarEvent.LEVEL_COMPLETED:
                ReportCompleted(action);
                break;
            case CalendarEvent.UNLOCK_ALL_CHALLENGES:
                Send(action, new() { ["Type"] = "UNLOCK_ALL_CHALLENGES" });
                break;
            case CalendarEvent.GIFT:
                Send(action, new() { ["EventType"] = "GIFT", ["GiftLevel"] = action.GiftLevel });
                break;
        }
    }

    void ReportStarted(CustomEventsParameters action)
    {
        // Stored before Send, which reads it back. The payload of a later failure or completion
        // sets no play type, so those reports depend on this value.
        counters.SetLastActivation(Mission, action.PlayType.ToString());
        MissionsEventManager.Instance?.SendMissionStarted(MissionName, LevelNumber(action), AttemptOf(action), PublisherFields, MissionKind);
        Send(action, new() { ["Type"] = "Started", ["PlayType"] = action.PlayType.ToString() });
    }

    void ReportFailed(CustomEventsParameters action)
    {
        Send(action, new() { ["Type"] = "Failed" });
        MissionsEventManager.Instance?.SendMissionFailed(
            MissionName, LevelNumber(action), AttemptOf(action), PublisherFields, MissionKind, (int)action.FailReason);
        // Raised only after both reports have read the attempt under the same key, so the failure
        // carries the attempt that was played.
        counters.IncreaseAttempt(Mission, LevelKey(action));
        counters.SetStepId(Mission, 0);
    }

    void ReportCompleted(CustomEventsParameters action)
    {
        Send(action, new() { ["Type"] = "Completed" });
        MissionsEventManager.Instance?.SendMissionCompleted(MissionName, LevelNumber(action), AttemptOf(action), null, PublisherFields, MissionKind);
        counters.ResetAttempt(Mission, LevelKey(action));
        counters.SetStepId(Mission, 0);
        // Comes last, so that the completion that ends a gift cycle is still sent with that
        // cycle's mission id.
        if (action.IsLastGiftLevel)
            counters.IncreaseMissionId(Mission);
    }

    int AttemptOf(CustomEventsParameters action) => counters.GetAttemptId(Mission, LevelKey(action));

    void Send(CustomEventsParameters action, EventData data)
    {
        // Set after the caller's own fields, so an entry that a caller put under one of these keys
        // is overwritten.
        data["Activation"] = counters.GetLastActivation(Mission);
        data["AttemptNum"] = AttemptOf(action);
        data["MissionId"] = counters.GetMissionId(Mission).ToString(CultureInfo.InvariantCulture);
        data["StepId"] = counters.GetStepId(Mission).ToString(CultureInfo.InvariantCulture);
        data["Day"] = action.SelectedDay.ToString("dd.MM.yyyy", CultureInfo.InvariantCulture);
        data["DayLevelIndex"] = action.DayLevelIndex + 1;
        data["ChallengeLevelIndex"] = LevelNumber(action);
        EventManager.Instance?.SendCustomEvent(EventName, data);
    }
}
