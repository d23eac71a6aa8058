/*
 * Checks two sources of event time: the windows that a calendar entry yields for a given moment,
 * and the clock that a stored UTC offset sets at start. The window cases need no game, while the
 * clock cases write a preference and restart a level to have it read.
 */
using System.Globalization;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.LiveOps;

/// <summary>The rules that the shipped calendar doesn't use, and the clock of a restored save.</summary>
public sealed class ScheduleRuleTests
{
    /// <summary>The schedule starts on Saturday, 31 January 2026, at 01:00.</summary>
    [Theory]
    [InlineData(LiveOpCycleType.Monthly, 1, OffTimeCycle.None, "2026-04-30 01:00", "2026-04-30 01:00")]
    [InlineData(LiveOpCycleType.Monthly, 1, OffTimeCycle.Monthly, "2026-03-15 12:00", null)]
    [InlineData(LiveOpCycleType.Monthly, 1, OffTimeCycle.Monthly, "2026-04-15 12:00", "2026-03-31 01:00")]
    [InlineData(LiveOpCycleType.Daily, 2, OffTimeCycle.Hourly, "2026-02-01 03:00", null)]
    [InlineData(LiveOpCycleType.Daily, 2, OffTimeCycle.Hourly, "2026-02-01 05:59", "2026-02-01 04:00")]
    [InlineData(LiveOpCycleType.Daily, 24, OffTimeCycle.Daily, "2026-02-01 12:00", null)]
    [InlineData(LiveOpCycleType.Daily, 24, OffTimeCycle.Daily, "2026-02-03 00:59", "2026-02-02 01:00")]
    [InlineData(LiveOpCycleType.Daily, 24, OffTimeCycle.None, "2026-01-31 00:59", null)]
    public void A_moment_lies_in_the_window_that_cycle_and_pause_give(LiveOpCycleType cycle, int duration, OffTimeCycle pause, string moment, string? start)
    {
        // Day 31 is held to the last day of a shorter month, hence 30 April. A pause alternates
        // with the active time: 2 active hours and 1 hour off repeat every 3 hours from 01:00. So
        // 03:00 the next day, 26 hours on, falls in the pause, and 04:00, 27 hours on, opens a
        // window.
        var entry = new LiveOpConfigBasic { cycleType = cycle, activeDuration = duration, offTimeCycle = pause, startDay = 31 };
        var isActive = entry.TryGetActiveCycleBounds(Parse(moment), out var found, out _);
        // The found start counts only if the entry is active; otherwise null is compared.
        Assert.Equal(start is null ? null : Parse(start), isActive ? found : (DateTime?)null);
    }

    [Theory]
    [InlineData("""{"Version":1,"GenerationId":"a","SourceUtcOffsetMinutes":840}""", true)]
    [InlineData("""{"Version":1,"GenerationId":"a","SourceUtcOffsetMinutes":841}""", false)]
    [InlineData("""{"Version":"1","GenerationId":"a","SourceUtcOffsetMinutes":840}""", false)]
    [InlineData("""{"Version":1,"Version":1,"GenerationId":"a","SourceUtcOffsetMinutes":840}""", false)]
    [InlineData("{", false)]
    public void A_stored_offset_binds_the_clock_at_the_next_start(string stored, bool isValid)
    {
        using var level = new PlayedLevel();
        Preferences.SetText(CloudEventClock.PreferenceKey, stored);
        level.Restart();
        // 840 minutes are the 14 hours added here, and 841 is already out of range. A version
        // given as text, a repeated key or broken JSON also leaves the clock on local time.
        Assert.Equal(isValid ? Engine.Time.UtcNow.AddHours(14).Ticks : Engine.Time.LocalNow.Ticks, CloudEventClock.Now.Ticks);
        Assert.Equal(CloudEventClock.Now, LeaderboardClock.Now);
    }

    static DateTime Parse(string text) => DateTime.Parse(text, CultureInfo.InvariantCulture);
}
