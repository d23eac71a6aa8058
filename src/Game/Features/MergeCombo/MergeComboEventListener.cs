using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Combo rush's analytics. It adds no parameters, as the event never runs yet.</summary>
[StandIn("combo rush")]
public static class MergeComboEventListener
{
    public static EventData FixedEvents() => [];

    /// <summary>The mission id of the weekly events' reports. The last days of December never count as week 1.</summary>
    public static int GetWeekOfYear(DateTime date) =>
        CultureInfo.InvariantCulture.Calendar.GetWeekOfYear(date, CalendarWeekRule.FirstFourDayWeek, DayOfWeek.Monday);
}
