using System.Globalization;

namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>
/// The rule for wrong clocks for an event that runs on by itself, such as a race with rivals. When the clock leaps, nobody can tell whether
/// it is wrong or the player was away. So the event goes on, but its state from before is kept, and comes back once the clock undoes the
/// leap: by turning back into the time that it skipped, or by getting back to where it was turned back.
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
    readonly Stored<LeapList> stored = new($"{KeptRuns.KeyPrefix}{name}_Leaps", static list => list.Leaps?.TrueForAll(static leap => leap is { State: not null }) == true);

    DateTime? lastSeen;
    DateTime lastWritten;
    (DateTime From, DateTime To) latest;

    /// <summary>The latest leap; negative if the clock was turned back.</summary>
    public TimeSpan Length => latest.To - latest.From;

    /// <summary>
    /// Call this in each frame, before the event runs on, and after a leap <see cref="TryUndo"/>, then <see cref="Keep"/> if that fails.
    /// </summary>
    /// <param name="firstSeen">When the event was last saved, for a save that doesn't know its last frame.</param>
    public bool HasLeapt(DateTime firstSeen)
    {
        var now = Time.UtcNow;
        latest = (lastSeen ?? ReadLastSeen() ?? firstSeen, now);
        lastSeen = now;
        var hasLeapt = Length.Duration() >= leastLeap;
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
        if (stored.Value.Leaps.FindLast(leap => IsUndone(leap, run)) is not { } undone)
            return false;

        undone.State.PutBack(belongs);
        stored.Value.Leaps.Remove(undone);
        stored.Write();
        return true;
    }

    /// <summary>Keeps the present state as that from before the latest leap. The next flush writes it.</summary>
    /// <inheritdoc cref="TryUndo"/>
    public void Keep(string? run)
    {
        var leaps = stored.Value.Leaps;
        leaps.RemoveRange(0, Math.Max(0, leaps.Count - (MaxLeaps - 1)));
        leaps.Add(new() { FromUtcTicks = latest.From.Ticks, ToUtcTicks = latest.To.Ticks, Run = run, State = PreferenceCopy.Take(belongs) });
        stored.Write();
    }

    /// <summary>Something of this run was paid, so an earlier state of it must not come back. Null forgets all runs.</summary>
    public void Forget(string? run)
    {
        if (stored.Value.Leaps.RemoveAll(leap => run is null || leap.Run == run) > 0)
            stored.Write();
    }

    /// <summary>A run that was begun since stays, unless the leap has taken another one.</summary>
    bool IsUndone(ClockLeap leap, string? run)
    {
        var (from, to) = (latest.From.Ticks, latest.To.Ticks);
        return leap.ToUtcTicks > leap.FromUtcTicks
            ? to < from && leap.FromUtcTicks <= to && to < leap.ToUtcTicks && (leap.Run is not null || run is null)
            : from < leap.FromUtcTicks && leap.FromUtcTicks <= to && leap.Run is not null && leap.Run == run;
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
        public PreferenceCopy State = new();
    }
}
