using System.Globalization;
using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>
/// The rule for wrong clocks for an event that runs on by itself, such as a race with rivals. When the clock leaps, nobody can tell whether
/// it is wrong or the player was away. So the event goes on, but its state from before is kept, and comes back once the clock turns back into
/// the time that it skipped. What was paid meanwhile stays paid. A clock that is turned back takes the event's times with it, and forward
/// again once it gets back to where it was; that loses nothing, so what was won in between stays.
/// </summary>
/// <param name="name">The end of the preference key, which a restore knows by its beginning.</param>
/// <param name="belongs">Tells which preferences are the event's state.</param>
public sealed class ClockLeaps(string name, Func<string, bool> belongs)
{
    /// <summary>Each holds a copy of the whole state.</summary>
    const int MaxLeaps = 2;

    static readonly TimeSpan leastLeap = TimeSpan.FromMinutes(1);
    static readonly TimeSpan writeInterval = TimeSpan.FromSeconds(20);

    readonly string seenKey = $"{KeptRuns.KeyPrefix}{name}_Seen";
    readonly Stored<LeapList> stored = new($"{KeptRuns.KeyPrefix}{name}_Leaps", static list => list.Leaps?.Contains(null!) == false);

    DateTime? lastSeen;
    DateTime lastWritten;
    (DateTime From, DateTime To) latest;

    /// <summary>The latest leap went back.</summary>
    public bool WasBack => latest.To < latest.From;

    /// <summary>
    /// Call this in each frame, before the event runs on. After a leap call <see cref="TryUndo"/>, and <see cref="Follow"/> if that fails.
    /// </summary>
    /// <param name="firstSeen">When the event was last saved, for a save that doesn't know its last frame.</param>
    public bool HasLeapt(Func<DateTime> firstSeen)
    {
        var now = Time.UtcNow;
        latest = (lastSeen ?? ReadLastSeen() ?? firstSeen(), now);
        lastSeen = now;
        var hasLeapt = (latest.To - latest.From).Duration() >= leastLeap;
        if (hasLeapt || (now - lastWritten).Duration() >= writeInterval)
        {
            lastWritten = now;
            Preferences.SetText(seenKey, now.Ticks.ToString(CultureInfo.InvariantCulture));
        }

        return hasLeapt;
    }

    /// <summary>
    /// Returns true if the latest leap undoes an earlier one: the state from before that one is back, and the event must read it again. It
    /// goes to the disk with the next flush of the preferences.
    /// </summary>
    /// <param name="run">Names the run in progress; null for none.</param>
    public bool TryUndo(string? run)
    {
        if (FindUndone(run) is not { State: { } state } undone)
            return false;

        // From there, the clock has leapt to now. The times of that state haven't moved since.
        undone.ToUtcTicks = latest.To.Ticks;
        var leaps = stored.Value.Leaps;
        leaps.RemoveAll(leap => !leap.IsAhead && leaps.IndexOf(leap) > leaps.IndexOf(undone));
        stored.Write();
        state.PutBack(belongs);
        return true;
    }

    /// <summary>Keeps the present state as that from before the latest leap. The next flush writes it. Returns true if the event's times have moved.</summary>
    /// <param name="move">
    /// Moves and stores the times of the event: back with the clock, so that as much is left as before, and later forward again.
    /// </param>
    /// <inheritdoc cref="TryUndo"/>
    public bool Follow(string? run, Action<TimeSpan> move)
    {
        var leaps = stored.Value.Leaps;
        var undone = FindUndone(run);
        if (undone is not null)
            leaps.Remove(undone);

        var by = WasBack ? latest.To - latest.From : TimeSpan.FromTicks(undone is null ? 0 : undone.FromUtcTicks - undone.ToUtcTicks);
        var from = WasBack ? latest.From : latest.From + by;
        var leap = new ClockLeap { FromUtcTicks = from.Ticks, ToUtcTicks = latest.To.Ticks, Run = run };
        leaps.RemoveRange(0, Math.Max(0, leaps.Count - (MaxLeaps - 1)));
        leaps.Add(leap);
        stored.Write();
        if (by != TimeSpan.Zero)
            move(by);

        if (!WasBack)
        {
            leap.State = PreferenceCopy.Take(belongs);
            stored.Write();
        }

        return by != TimeSpan.Zero;
    }

    /// <summary>Something of this run was paid, so no earlier state of it may come back.</summary>
    public void Forget(string run)
    {
        var leaps = stored.Value.Leaps.FindAll(leap => leap.Run == run);
        if (leaps.Count == 0)
            return;

        // The run still has to move forward again with the clock.
        leaps.ForEach(static leap => leap.State = null);
        stored.Value.Leaps.RemoveAll(static leap => leap.State is null && leap.IsAhead);
        stored.Write();
    }

    public void Clear()
    {
        stored.Value = new();
        stored.Write();
    }

    /// <summary>
    /// The earlier leap that the latest one undoes: the clock is now in the time that it skipped, or back where it was turned back. A run that
    /// was begun since stays, unless the leap has taken another one.
    /// </summary>
    ClockLeap? FindUndone(string? run)
    {
        var (from, to) = (latest.From.Ticks, latest.To.Ticks);
        return stored.Value.Leaps.FindLast(leap => leap.FromUtcTicks <= to && (leap.IsAhead ? to < leap.ToUtcTicks : IsMadeUpFor(leap))
            && (WasBack ? leap.IsAhead && (leap.Run is not null || run is null) : from < leap.FromUtcTicks && leap.Run is not null && leap.Run == run));

        // A shorter way forward is time that has passed: the clock had been ahead before it was turned back.
        bool IsMadeUpFor(ClockLeap leap) => to - from + leastLeap.Ticks >= leap.FromUtcTicks - leap.ToUtcTicks;
    }

    DateTime? ReadLastSeen() =>
        long.TryParse(Preferences.GetText(seenKey), CultureInfo.InvariantCulture, out var ticks) && ticks > 0 && ticks <= DateTime.MaxValue.Ticks
            ? new DateTime(ticks, DateTimeKind.Utc)
            : null;

    /// <summary>The latest last.</summary>
    sealed class LeapList
    {
        public List<ClockLeap> Leaps = [];
    }

    sealed class ClockLeap
    {
        public long FromUtcTicks;
        public long ToUtcTicks;
        public string? Run;

        /// <summary>Null for a clock that was turned back, and once something of the run was paid.</summary>
        public PreferenceCopy? State;

        [JsonIgnore]
        public bool IsAhead => ToUtcTicks > FromUtcTicks;
    }
}
