using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Remembers which events have offered themselves since their run began. The first offer of a run goes before all others.</summary>
public static class EventIntroductions
{
    /// <summary>Followed by the event's key.</summary>
    public const string ShownPrefix = "HomeIntroduced_";

    /// <summary>Whoever joins them late has missed nothing. In all others, each level before the offer is a lost win.</summary>
    static readonly LiveOpKey[] withoutHurry =
    [
        LiveOpKey.ComboRush, LiveOpKey.Collection, LiveOpKey.DrillOffer, LiveOpKey.MissionCenter, LiveOpKey.RollingOffer,
        LiveOpKey.WeeklyContest, LiveOpKey.HotDeals,
    ];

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
    public static TimeSpan OrderOf(LiveOpKey? liveOp) =>
        !IsDue(liveOp) ? TimeSpan.MaxValue : Cycle.Current(liveOp!.Value)!.Value.TimeLeft + (withoutHurry.Contains(liveOp.Value) ? longerThanAnyRun : TimeSpan.Zero);
}
