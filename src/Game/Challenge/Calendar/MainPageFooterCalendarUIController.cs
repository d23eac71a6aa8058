using Quenmarsh.Calendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Connects the challenge calendar to its footer tab: unlock level, badge, and highlighting as the calendar opens and closes.</summary>
public sealed class MainPageFooterCalendarUIController : Component
{
    /// <summary>The calendar opens and closes its own screen when the footer raises its event.</summary>
    public static void Install(Scene scene)
    {
        scene.Add<MainPageFooterCalendarUIController>();
        HomePage.AddButton<MainPageCalendarButton>(HomePlace.Right, order: int.MaxValue).SetActive(false);
        HomePage.AddTab(MainPageStates.CalenderLevels, new HomeTab
        {
            UnlockLevel = static () => GlobalVariables.RemoteConfigRecord.CalendarOfferLevel,
            CanOpen = static () => CalendarManager.Instance is not null,
            HasBadge = static () => CalendarHandler.Instance is { IsCalendarUnlocked: true } calendar && !calendar.GetLevelIsComplete(CloudEventClock.Now),
        });
    }

    protected override void WhenActive() => this.Listen(EventTypesCalendar.CUSTOM_EVENT, OnCalendarEvent);

    static void OnCalendarEvent(object? parameter)
    {
        if (parameter is not CustomEventsParameters calendarEvent || TheCreated<MainPageFooterUIController>() is not { Object.IsActive: true } footer)
            return;

        if (calendarEvent.EventType == CustomEventsParameters.EventTypes.CALENDAR_CLOSED)
            footer.OnClickHomeButton();
        else if (calendarEvent.EventType == CustomEventsParameters.EventTypes.CALENDAR_OPENED)
            footer.IndicateState(MainPageStates.CalenderLevels, animate: true);
    }
}
