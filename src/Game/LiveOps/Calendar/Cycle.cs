using Quenmarsh.Vellacor.Endless.Timer;

namespace LiveOpCalendar;

/// <summary>The running window of a live op: <c>if (Cycle.Current(LiveOpKey.HatRush) is { } cycle &amp;&amp; cycle.HasLeft(hours: 3))</c></summary>
/// <param name="Start">On the live op's own clock, or in UTC if the entry asks for it; so is <paramref name="End"/>.</param>
public readonly record struct Cycle(LiveOpConfigBasic Config, DateTime Start, DateTime End)
{
    public string Variant => Config.variantName;

    /// <summary>Read from the clock on each call; zero once the window has ended.</summary>
    public TimeSpan TimeLeft => TimeSpan.FromTicks(Math.Max(0, (End - LiveOpsCalendarBasicRegistry.ReferenceMoment(Config)).Ticks));

    /// <summary>The window in UTC, for <see cref="KeptRuns"/>. If windows overlap, it begins when the one before it ends.</summary>
    public EventRun Run
    {
        get
        {
            var start = FindTurn(Config, Start);
            return Config.useUtcTime ? new(start, End)
                : new(LiveOpsCalendarBasicRegistry.ToUtc(Config.liveOpKey, start), LiveOpsCalendarBasicRegistry.ToUtc(Config.liveOpKey, End));
        }
    }

    /// <summary>Null while the live op doesn't run or is blocked.</summary>
    public static Cycle? Current(LiveOpKey key) =>
        LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(key) ? Of(LiveOpsCalendarBasicRegistry.GetActiveConfig(key)) : null;

    /// <summary>
    /// The run that ends at this time on the live op's own clock, for an event that has stored no more than its end. If the calendar has
    /// changed since, it counts as a day long.
    /// </summary>
    public static EventRun RunEndingAt(LiveOpKey key, DateTime end)
    {
        var last = end.AddSeconds(-1);
        return LiveOpsCalendarBasicRegistry.GetActiveConfigAt(key, last) is { } config && config.TryGetActiveCycleBounds(last, out var start, out _)
            ? new Cycle(config, start, end).Run
            : new(LiveOpsCalendarBasicRegistry.ToUtc(key, end.AddDays(-1)), LiveOpsCalendarBasicRegistry.ToUtc(key, end));
    }

    /// <summary>The player's run of an event that has stored only its start, on the event's own clock.</summary>
    public static EventRun RunStartingAt(LiveOpKey key, DateTime start) =>
        LiveOpsCalendarBasicRegistry.GetActiveConfigAt(key, start) is { } config
            && config.TryGetActiveCycleBounds(FindTurn(config, start), out var found, out var end) && found == start
            ? new Cycle(config, start, end).Run
            : new(LiveOpsCalendarBasicRegistry.ToUtc(key, start), LiveOpsCalendarBasicRegistry.ToUtc(key, start.AddDays(1)));

    /// <summary>True if at least this many hours remain.</summary>
    public bool HasLeft(double hours) => TimeLeft.TotalHours >= hours;

    internal static Cycle? Of(LiveOpConfigBasic? config) =>
        config is not null && config.TryGetActiveCycleBounds(LiveOpsCalendarBasicRegistry.ReferenceMoment(config), out var start, out var end)
            ? new Cycle(config, start, end)
            : null;

    /// <summary>When the window that begins at <paramref name="start"/> becomes the current one: of overlapping windows, the earliest is.</summary>
    static DateTime FindTurn(LiveOpConfigBasic config, DateTime start)
    {
        var turn = start;
        while (config.TryGetActiveCycleBounds(turn, out var earliest, out var end) && earliest < start)
            turn = end;

        return turn;
    }
}
