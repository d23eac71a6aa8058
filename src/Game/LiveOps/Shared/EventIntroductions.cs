using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Remembers which events have offered themselves since their run began. The first offer of a run goes before all others.</summary>
public static class EventIntroductions
{
    /// <summary>Followed by the event's key.</summary>
    public const string ShownPrefix = "HomeIntroduced_";

    static readonly TimeSpan longerThanAnyRun = TimeSpan.FromDays(1000);

    static readonly StoredValues<LiveOpKey> shown = new(ShownPrefix);

    /// <summary>True until the event has offered itself in its current run.</summary>
    public static bool IsDue(LiveOpKey? liveOp) =>
        liveOp is { } key && Cycle.Current(key) is { } cycle && !(shown.Has(key) && shown.GetTime(key) == cycle.Start);

    public static void MarkShown(LiveOpKey liveOp)
    {
        if (Cycle.Current(liveOp) is { } cycle)
            shown.SetTime(liveOp, cycle.Start);
    }

    /// <summary>Orders offers: those that introduce an event come first, among them those that count wins, and then the one that ends first.</summary>
    public static TimeSpan OrderOf(MainPageEventPipelineAction offer) => !IsDue(offer.Introduces) ? TimeSpan.MaxValue
        : Cycle.Current(offer.Introduces!.Value)!.Value.TimeLeft + (offer.LosesWinsByWaiting ? TimeSpan.Zero : longerThanAnyRun);
}
