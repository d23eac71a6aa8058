/*
 * Registers the calendar's tab and a hidden side button with the home page, then keeps the footer
 * in step with the calendar. The tab's delegates read the handler, manager and save anew on each
 * call, so they hold no state. In the other direction, the component listens for calendar events
 * and moves the footer's highlight.
 */
using Quenmarsh.Calendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Connects the challenge calendar to its footer tab: unlock level, badge, and highlighting as the calendar opens and closes.</summary>
public sealed class MainPageFooterCalendarUIController : Component
{
    public static void Install(Scene scene)
    {
        scene.Add<MainPageFooterCalendarUIController>();
        HomePage.AddButton<MainPageCalendarButton>(HomePlace.Right, order: int.MaxValue).SetActive(false);
        // The badge shows only if the calendar is active and unlocked and today's level isn't
        // complete. Comparing with false means that a missing save controller gives no badge.
        HomePage.AddTab(MainPageStates.CalenderLevels, new HomeTab
        {
            UnlockLevel = static () => GlobalVariables.RemoteConfigRecord.CalendarOfferLevel,
            CanOpen = static () => CalendarHandler.IsCalendarActive,
            Open = static previous => CalendarManager.Instance?.OnCalendarTabSelected(previous),
            Close = static () => TheCreated<CalendarUI>()?.ChangeActivation(false),
            HasBadge = static () => CalendarHandler.IsCalendarActive && CalendarHandler.Instance is { IsCalendarUnlocked: true }
                && Calendar.SaveLoadController.Instance?.GetLevelIsComplete(CloudEventClock.Now, 0) == false,
        });
    }

    protected override void WhenActive() => this.Listen(EventTypesCalendar.CUSTOM_EVENT, OnCalendarEvent);

    static void OnCalendarEvent(object? parameter)
    {
        // Events are dropped while the footer isn't created or is inactive, and other event types
        // fall through both branches below.
        if (parameter is not CustomEventsParameters calendarEvent || TheCreated<MainPageFooterUIController>() is not { Object.IsActive: true } footer)
            return;

        if (calendarEvent.EventType == CustomEventsParameters.EventTypes.CALENDAR_CLOSED)
            footer.OnClickHomeButton();
        else if (calendarEvent.EventType == CustomEventsParameters.EventTypes.CALENDAR_OPENED)
            footer.IndicateState(MainPageStates.CalenderLevels, animate: true);
    }
}
