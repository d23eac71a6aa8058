using Quenmarsh.Calendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The calendar day that the challenge screens show, and the way back from a closed level.</summary>
static class ChallengeDay
{
    public static bool IsCalendarOn => GlobalVariables.RemoteConfigRecord is { CalendarActive: true };

    /// <summary>The day with its month's full name. Russian and Polish would have to decline that name, so they get the short one.</summary>
    public static Phrase LongDate
    {
        get
        {
            var day = CalendarManager.Instance?.SelectedDay ?? CloudEventClock.Now;
            var monthKey = LocalizationManager.Instance?.CurrentLanguageCode is "ru" or "pl"
                ? CalendarLocalizationExtensions.GetMonthShortKey(day.Month)
                : CalendarLocalizationExtensions.GetMonthLongKey(day.Month);
            return Texts.Get("Calendar_DateFormat", Texts.Get(monthKey), day.Day);
        }
    }

    public static void LeaveCompleted() => Leave(static calendar => calendar.OnLevelComplete());

    public static void LeaveFailed(ChallengeLevelFailReason reason) => Leave(calendar => calendar.OnLevelFail(reason));

    static void Leave(Action<CalendarHandler> report)
    {
        if (IsCalendarOn && CalendarHandler.Instance is { } calendar)
            report(calendar);
        else
            GameStateManager.Instance?.ChangeState(GameStates.MAIN_MENU);
    }
}
