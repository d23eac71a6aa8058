using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Remembers which events have offered themselves since their run began, and how long the others have waited.
/// </summary>
public static class EventIntroductions
{
    /// <summary>Followed by the event's key.</summary>
    public const string ShownPrefix = "HomeIntroduced_";

    /// <summary>Begins the names under which the visits of an event are counted, and the run that they belong to.</summary>
    public const string VisitsPrefix = "HomeIntroductionVisits_";

    public const string RunPrefix = "HomeIntroductionRun_";

    /// <summary>The visits home within which an event that begins offers itself.</summary>
    public const int MostVisits = 4;

    /// <summary>Most events begin on that day.</summary>
    public const int MostVisitsOnMonday = 6;

    static readonly StoredValues<LiveOpKey> shown = new(ShownPrefix);
    static readonly StoredValues<LiveOpKey> visits = new(VisitsPrefix);
    static readonly StoredValues<LiveOpKey> countedRuns = new(RunPrefix);

    /// <summary>True until the event has offered itself in its current run.</summary>
    public static bool IsDue(LiveOpKey? liveOp) =>
        liveOp is { } key && Cycle.Current(key) is { } cycle && !IsOfRun(shown, key, cycle.Start);

    /// <summary>Null if the event has offered itself in its current run, or doesn't run.</summary>
    public static DueEvent? Find(LiveOpKey? liveOp) =>
        IsDue(liveOp) ? new DueEvent(liveOp!.Value, VisitsLeft(liveOp.Value), Cycle.Current(liveOp.Value)!.Value.TimeLeft) : null;

    /// <param name="run">The start of the run that was offered; null for the current one.</param>
    public static void MarkShown(LiveOpKey liveOp, DateTime? run = null)
    {
        if ((run ?? Cycle.Current(liveOp)?.Start) is { } start)
            shown.SetTime(liveOp, start);
    }

    /// <summary>A new try waits no longer than the event's first offer, as no win counts before it.</summary>
    public static void MarkDue(LiveOpKey liveOp)
    {
        shown.Delete(liveOp);
        countedRuns.Delete(liveOp);
    }

    /// <summary>Call at the end of a visit home for each event that is still due.</summary>
    /// <param name="arrival">An event that began later hasn't waited yet.</param>
    public static void CountVisit(LiveOpKey liveOp, DateTime arrival)
    {
        if (Cycle.Current(liveOp) is not { } cycle || cycle.Start > arrival)
            return;

        visits.SetInt(liveOp, VisitsOf(liveOp, cycle.Start) + 1);
        countedRuns.SetTime(liveOp, cycle.Start);
    }

    /// <summary>The visits home after this one on which a due event may still offer itself.</summary>
    public static int VisitsLeft(LiveOpKey liveOp)
    {
        if (Cycle.Current(liveOp) is not { Start: var start })
            return MostVisits;

        var most = start.DayOfWeek == DayOfWeek.Monday && start.Date == CloudEventClock.Now.Date ? MostVisitsOnMonday : MostVisits;
        return Math.Max(0, most - 1 - VisitsOf(liveOp, start));
    }

    static int VisitsOf(LiveOpKey liveOp, DateTime start) => IsOfRun(countedRuns, liveOp, start) ? visits.GetInt(liveOp) : 0;

    static bool IsOfRun(StoredValues<LiveOpKey> runs, LiveOpKey liveOp, DateTime start) => runs.Has(liveOp) && runs.GetTime(liveOp) == start;
}
