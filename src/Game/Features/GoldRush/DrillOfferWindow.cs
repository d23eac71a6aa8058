using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The time in which a cycle of the gold rush runs.</summary>
public readonly record struct DrillOfferWindow(DateTime StartUtc, DateTime EndUtc)
{
    const int StartHour = 1;
    const int DaysPerWeek = 7;

    static readonly (DayOfWeek StartDay, int Days)[] weekend = [(DayOfWeek.Friday, 3)];
    static readonly (DayOfWeek StartDay, int Days)[] wholeWeek = [(DayOfWeek.Monday, 4), (DayOfWeek.Friday, 3)];

    public EventRun Run => new(StartUtc, EndUtc);

    /// <summary>Nothing new starts in a window's last hours.</summary>
    public bool HasTimeToStart => EndUtc - Time.UtcNow >= TimeSpan.FromHours(DrillOfferController.LateEntryCutoffHours);

    /// <summary>The calendar's window. A calendar without the gold rush leaves it to the weekly schedule.</summary>
    public static DrillOfferWindow? FindCurrent()
    {
        if (!LiveOpsCalendarBasicRegistry.DtoHasEntry(LiveOpKey.DrillOffer))
            return FindScheduled(Time.LocalNow, DrillOfferController.Setup.drill_offer_dual_cycle_enabled);

        return Cycle.Current(LiveOpKey.DrillOffer) is not { } cycle ? null
            : cycle.Config.useUtcTime ? new(cycle.Start, cycle.End)
            : FromLocal(cycle.Start, cycle.End);
    }

    /// <param name="isDual">Two windows fill the week; otherwise there is one from Friday to Monday.</param>
    public static DrillOfferWindow? FindScheduled(DateTime localNow, bool isDual)
    {
        foreach (var (startDay, days) in isDual ? wholeWeek : weekend)
        {
            var start = localNow.Date.AddDays(-(((int)localNow.DayOfWeek - (int)startDay + DaysPerWeek) % DaysPerWeek)).AddHours(StartHour);
            if (start > localNow)
                start = start.AddDays(-DaysPerWeek);

            if (localNow < start.AddDays(days))
                return FromLocal(start, start.AddDays(days));
        }

        return null;
    }

    static DrillOfferWindow FromLocal(DateTime start, DateTime end) => new(ToUtc(start), ToUtc(end));

    static DateTime ToUtc(DateTime local)
    {
        var plain = DateTime.SpecifyKind(local, DateTimeKind.Unspecified);

        // An hour that the change to summer time skips.
        if (Time.Zone.IsInvalidTime(plain))
            plain = plain.AddHours(1);

        return TimeZoneInfo.ConvertTimeToUtc(plain, Time.Zone);
    }
}
