namespace Quenmarsh.Calendar;

/// <summary>The text keys of the months. A number outside 1 to 12 gives January.</summary>
public static class CalendarLocalizationExtensions
{
    static readonly string[] months = ["Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"];

    public static string GetMonthShortKey(int month) => $"Calendar_MonthShort_{Suffix(month)}";

    public static string GetMonthLongKey(int month) => $"Calendar_Month_{Suffix(month)}";

    static string Suffix(int month) => months.ElementAtOrDefault(month - 1) ?? months[0];
}
