using System.Globalization;
using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>
/// The rule for wrong clocks for an event that runs on by itself, such as a race with rivals. When the clock leaps, nobody can tell whether
/// it is wrong or the player was away. So the event goes on, but its state from before is kept, and comes back once the clock is in the time
/// that it skipped. What was paid meanwhile stays paid. If the clock only was behind for a moment, the later state comes back with the time. A
/// clock that is turned back takes the event's times with it, and forward again once it gets back to where it was; that loses nothing, so what
/// was won in between stays.
/// </summary>
/// <param name="name">The end of the preference key, which a restore knows by its beginning.</param>
/// <param name="belongs">Tells which preferences are the event's state.</param>
public sealed class ClockLeaps(string name, Func<string, bool> belongs)
{
    /// <summary>Each holds a copy of the whole state.</summary>
    const int MaxLeaps = 3;

    static readonly TimeSpan leastLeap = TimeSpan.FromMinutes(1);
    static readonly TimeSpan writeInterval = TimeSpan.FromSeconds(20);

    /// <summary>
    /// A clock that was put right needn't be exact. Leaps that are shorter are mostly restarts, and are forgotten before those on wrong clocks.
    /// </summary>
    static readonly TimeSpan tolerance = TimeSpan.FromMinutes(10);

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
    /// <param name="move">
    /// Moves and stores the times of the event: back with the clock, so that as much is left as before, and later forward again.
    /// </param>
    public bool TryUndo(string? run, Action<TimeSpan> move)
    {
        if (TryReturnToLater(run))
            return true;

        if (FindContinuation(run) is not { Kept: { State: { } state } kept } continuation)
            return false;

        var later = run is null ? null : new ClockLeap { FromUtcTicks = latest.From.Ticks, Run = run, State = PreferenceCopy.Take(belongs) };
        state.PutBack(belongs);
        Continue(continuation, kept.Run, move);
        stored.Value.Leaps[^1].Later = later;
        stored.Write();
        return true;
    }

    /// <summary>Keeps the present state as that from before the latest leap. The next flush writes it. Returns true if the event's times have moved.</summary>
    /// <inheritdoc cref="TryUndo"/>
    public bool Follow(string? run, Action<TimeSpan> move)
    {
        if (FindContinuation(run) is { } continuation)
        {
            Continue(continuation, run, move);
            return continuation.Shift != 0;
        }

        Add(new() { FromUtcTicks = latest.From.Ticks, ToUtcTicks = latest.To.Ticks, Run = run });
        move(latest.To - latest.From);
        return true;
    }

    /// <summary>Something of this run was paid, so no earlier state of it may come back.</summary>
    public void Forget(string run)
    {
        var later = stored.Value.Leaps.FindAll(leap => leap.Later?.Run == run);
        later.ForEach(static leap => leap.Later = null);
        var leaps = stored.Value.Leaps.FindAll(leap => leap.Run == run);
        if (leaps.Count + later.Count == 0)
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

    /// <summary>The clock was behind for a moment, and is where it was. If it was right before, the present state comes back with the time.</summary>
    bool TryReturnToLater(string? run)
    {
        // Since that leap it has only gone forward, such as between two starts of the program.
        var back = stored.Value.Leaps.FindLast(static leap => !leap.IsAhead || leap.Later is not null);
        if (back?.Later is not { State: { } state } later || latest.From.Ticks - back.ToUtcTicks > tolerance.Ticks)
            return false;

        // After more time, the player may also have been away until then.
        var passed = latest.To.Ticks - later.FromUtcTicks;
        if (passed < -leastLeap.Ticks || passed > tolerance.Ticks)
            return false;

        back.Later = null;
        Add(new() { FromUtcTicks = latest.From.Ticks, ToUtcTicks = latest.To.Ticks, Run = run, State = PreferenceCopy.Take(belongs) });
        state.PutBack(belongs);
        return true;
    }

    /// <summary>
    /// How the event goes on after the latest leap. Of the present state and those from before earlier leaps, it is the one for which the least
    /// time has passed. Null if the clock is earlier than all of them.
    /// </summary>
    Continuation? FindContinuation(string? run)
    {
        // A run that was begun since a leap stays, unless that leap has taken another one.
        var leaps = stored.Value.Leaps;
        return leaps.Index()
            .Where(leap => leap.Item.State is not null && (leap.Item.Run is not null || run is null))
            .SelectMany(leap => FindContinuations(leap.Index, leap.Item, leap.Item.Run, leap.Item.FromUtcTicks))
            .Concat(FindContinuations(leaps.Count, kept: null, run, latest.From.Ticks))
            .MinBy(static continuation => Math.Abs(continuation.Passed));
    }

    /// <summary>A state goes on with the present clock, or with one that was turned back while the run was in progress, and is right again.</summary>
    /// <param name="index">The number of leaps before that state.</param>
    /// <param name="seen">When the state was the present one.</param>
    IEnumerable<Continuation> FindContinuations(int index, ClockLeap? kept, string? run, long seen)
    {
        var shift = 0L;
        for (var firstUndone = index; firstUndone >= 0; firstUndone--)
        {
            if (firstUndone < index)
            {
                if (run is null || stored.Value.Leaps[firstUndone] is not { State: null, IsAhead: false } turnedBack || turnedBack.Run != run)
                    continue;

                shift += turnedBack.FromUtcTicks - turnedBack.ToUtcTicks;
            }

            // A shorter way forward is time that has passed: the clock had been ahead before it was turned back.
            var passed = latest.To.Ticks - shift - seen;
            if (passed >= (shift == 0 && kept is null ? 0 : -tolerance.Ticks) && (kept is null || seen + passed < kept.ToUtcTicks))
                yield return new(kept, firstUndone, seen + shift, shift, passed);
        }
    }

    /// <summary>The latest leap takes the place of those that are undone.</summary>
    void Continue(Continuation continuation, string? run, Action<TimeSpan> move)
    {
        var leaps = stored.Value.Leaps;
        leaps.RemoveRange(continuation.FirstUndone, leaps.Count - continuation.FirstUndone);
        var leap = new ClockLeap { FromUtcTicks = continuation.Seen, ToUtcTicks = latest.To.Ticks, Run = run };
        Add(leap);
        if (continuation.Shift != 0)
            move(TimeSpan.FromTicks(continuation.Shift));

        leap.State = PreferenceCopy.Take(belongs);
        stored.Write();
    }

    void Add(ClockLeap leap)
    {
        var leaps = stored.Value.Leaps;
        leaps.RemoveAll(static old => old is { State: not null, Later: null } && old.ToUtcTicks - old.FromUtcTicks < tolerance.Ticks);
        leaps.RemoveRange(0, Math.Max(0, leaps.Count - (MaxLeaps - 1)));
        leaps.Add(leap);
        stored.Write();
    }

    DateTime? ReadLastSeen() =>
        long.TryParse(Preferences.GetText(seenKey), CultureInfo.InvariantCulture, out var ticks) && ticks > 0 && ticks <= DateTime.MaxValue.Ticks
            ? new DateTime(ticks, DateTimeKind.Utc)
            : null;

    /// <param name="Kept">The leap whose earlier state comes back; null if the present state goes on.</param>
    /// <param name="FirstUndone">The index of the first leap that no longer counts.</param>
    /// <param name="Seen">When the state was the present one, by the clock that it goes on with.</param>
    /// <param name="Shift">How far the times of the state move.</param>
    /// <param name="Passed">The time that has passed for the state since then.</param>
    sealed record Continuation(ClockLeap? Kept, int FirstUndone, long Seen, long Shift, long Passed);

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

        /// <summary>What an earlier state has replaced after this leap.</summary>
        public ClockLeap? Later;

        [JsonIgnore]
        public bool IsAhead => ToUtcTicks > FromUtcTicks;
    }
}
