using System.Globalization;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.AncientAdventure;

/// <summary>The adventure's day. It follows the calendar's cycle, or turns at 02:00 without one.</summary>
public static class AncientAdventureDayWindow
{
    public const int ResetHour = 2;

    const string DateFormat = "yyyy-MM-dd";

    /// <summary>What tells one day's event from all others: the cycle's start in ticks, or a date.</summary>
    public static string CurrentWindowDayKey => LiveOpsCalendarBasicRegistry.TryGetActiveCycleBounds(LiveOpKey.AncientAdventure, out var start, out _)
        ? start.Ticks.ToString(CultureInfo.InvariantCulture)
        : CloudEventClock.Now.AddHours(-ResetHour).ToString(DateFormat, CultureInfo.InvariantCulture);

    /// <summary>The calendar's day; null while it has none.</summary>
    public static EventRun? Scheduled => Cycle.Current(LiveOpKey.AncientAdventure)?.Run;

    public static TimeSpan TimeLeft => TimeSpan.FromTicks(Math.Max(0, (NextReset - CloudEventClock.Now).Ticks));

    static DateTime NextReset
    {
        get
        {
            if (LiveOpsCalendarBasicRegistry.TryGetActiveCycleBounds(LiveOpKey.AncientAdventure, out _, out var end))
                return end;

            var reset = CloudEventClock.Today.AddHours(ResetHour);
            return CloudEventClock.Now < reset ? reset : reset.AddDays(1);
        }
    }

    /// <summary>The calendar date of a day key.</summary>
    public static bool TryWindowDate(string? key, out DateTime date)
    {
        if (!long.TryParse(key, NumberStyles.None, CultureInfo.InvariantCulture, out var ticks))
            return TryParseDate(key, out date);

        var isTime = ticks <= DateTime.MaxValue.Ticks;
        date = isTime ? new DateTime(ticks).Date : default;
        return isTime;
    }

    /// <summary>The day that a key names; null for a damaged one.</summary>
    public static EventRun? RunOf(string? key)
    {
        if (TryParseDate(key, out var date))
            date = date.AddHours(ResetHour);
        else if (long.TryParse(key, NumberStyles.None, CultureInfo.InvariantCulture, out var ticks) && ticks < DateTime.MaxValue.AddDays(-1).Ticks)
            date = new(ticks);
        else
            return null;

        return Cycle.RunStartingAt(LiveOpKey.AncientAdventure, date);
    }

    /// <summary>Only for a key that is written as a date.</summary>
    public static bool TryParseDate(string? key, out DateTime date) =>
        DateTime.TryParseExact(key, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);
}
