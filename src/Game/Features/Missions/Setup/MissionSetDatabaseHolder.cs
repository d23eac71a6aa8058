using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace MissionCenter.Controllers;

/// <summary>
/// Which mission event runs, and until when. The live calendar decides; without an entry there, the two events take turns from Monday
/// and Friday.
/// </summary>
public static class MissionSetDatabaseHolder
{
    const int WeekDays = 7;

    static bool HasSchedule => LiveOpsCalendarBasicRegistry.DtoHasEntry(LiveOpKey.MissionCenter);

    public static MissionVariant GetActiveMissionDatabaseType()
    {
        if (HasSchedule)
        {
            return !LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.MissionCenter) ? MissionVariant.None
                : LiveOpsCalendarBasicRegistry.IsVariantActiveToday(LiveOpKey.MissionCenter, nameof(MissionVariant.Pursuit)) ? MissionVariant.Pursuit
                : MissionVariant.Center;
        }

        var now = CloudEventClock.Now.AddHours(-MissionSetDatabase.StartHour);
        var variant = now.DayOfWeek is DayOfWeek.Friday or DayOfWeek.Saturday or DayOfWeek.Sunday ? MissionVariant.Pursuit : MissionVariant.Center;
        return MissionSetDatabase.SetupOf(variant).IsActive ? variant : MissionVariant.None;
    }

    /// <summary>Null while no event runs.</summary>
    public static MissionSetDatabase? GetActiveMissionDatabase() => MissionSetDatabase.Of(GetActiveMissionDatabaseType());

    /// <summary>When the running event began; the minimum date without one.</summary>
    public static DateTime GetActiveMissionStartTime()
    {
        if (HasSchedule)
            return Cycle.Current(LiveOpKey.MissionCenter)?.Start ?? DateTime.MinValue;

        return GetActiveMissionDatabase() is { } database ? GetNextOccurrence(database).AddDays(-WeekDays) : DateTime.MinValue;
    }

    /// <summary>Zero when nothing runs.</summary>
    public static TimeSpan GetTimeRemainingUntilNext()
    {
        if (HasSchedule)
            return Cycle.Current(LiveOpKey.MissionCenter)?.TimeLeft ?? TimeSpan.Zero;

        return GetActiveMissionDatabase() is { } database ? GetNextOccurrence(Other(database)) - CloudEventClock.Now : TimeSpan.Zero;
    }

    /// <summary>The running event in UTC; null without one.</summary>
    public static EventRun? GetActiveRun()
    {
        if (HasSchedule)
            return Cycle.Current(LiveOpKey.MissionCenter)?.Run;

        return GetActiveMissionDatabase() is null ? null
            : new(CloudEventClock.ToUtc(GetActiveMissionStartTime()), CloudEventClock.ToUtc(CloudEventClock.Now + GetTimeRemainingUntilNext()));
    }

    /// <summary>How long an event of this kind lasts by the built-in week.</summary>
    public static TimeSpan GetWeeklyDuration(MissionSetDatabase database) =>
        TimeSpan.FromDays((Other(database).StartDay - database.StartDay + WeekDays) % WeekDays);

    static MissionSetDatabase Other(MissionSetDatabase database) =>
        MissionSetDatabase.Of(database.Variant == MissionVariant.Center ? MissionVariant.Pursuit : MissionVariant.Center)!;

    /// <summary>Never in the past: from its start on, the next one is a week away.</summary>
    static DateTime GetNextOccurrence(MissionSetDatabase database)
    {
        var now = CloudEventClock.Now;
        var start = now.Date.AddHours(MissionSetDatabase.StartHour).AddDays((database.StartDay - now.DayOfWeek + WeekDays) % WeekDays);
        return start > now ? start : start.AddDays(WeekDays);
    }
}
