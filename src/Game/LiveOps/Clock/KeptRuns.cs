using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>
/// The runs that the player has left, of one timed event. With it, a wrong clock takes nothing that was earned or bought, and pays nothing
/// twice. All timed events follow one rule:
/// <list type="bullet">
/// <item>A run that is on goes on, whatever the calendar says meanwhile.</item>
/// <item>A run that begins after now waits as it is. If the calendar has another run now, that one may take its place.</item>
/// <item>A run that is over is paid and closed by the event.</item>
/// <item>Each run that leaves the event's own save is kept here. It comes back as soon as the clock is in it again, unless its final prize was paid.</item>
/// </list>
/// Changes go to the disk with the next flush of the preferences, so flush them together with the event's own state. If that lies in
/// another file, flush these first.
/// </summary>
/// <param name="name">The end of the preference key, which a restore knows by its beginning.</param>
/// <param name="isLocal">The event stores local times, so another time zone moves its runs, and must move those that are kept.</param>
public sealed class KeptRuns(string name, bool isLocal = false)
{
    public const string KeyPrefix = "KeptRuns_";

    /// <summary>Older runs keep only their times, and stay over.</summary>
    const int MaxStates = 4;

    const int MaxRuns = 60;

    readonly Stored<KeptRunList> stored = new(KeyPrefix + name, static list => list.Runs?.Contains(null!) == false);

    /// <summary>Keeps the state of a run that leaves the event's save: with all that was bought, and with all that was paid marked as paid.</summary>
    public void Keep<T>(EventRun run, T state) where T : class => Put(run, Json.Write(state));

    /// <summary>The run's final prize is paid: it never comes back.</summary>
    public void Finish(EventRun run) => Put(run, state: null);

    /// <summary>True if the player has left this run before.</summary>
    public bool Knows(EventRun run) => Find(run) is not null;

    /// <summary>The player may begin the calendar's run: they haven't left it before, and aren't in another one that is on or unpaid.</summary>
    /// <param name="current">The run in the event's own save; null if none is in progress.</param>
    public bool CanBegin(EventRun? current, EventRun? scheduled) => scheduled is { } next && GivesWay(current, next) && !Knows(next);

    /// <summary>
    /// The state of the calendar's run, if the player has left it before its end. The caller keeps the current run, if there is one, and
    /// goes on with the returned state.
    /// </summary>
    /// <inheritdoc cref="CanBegin"/>
    public bool TryReturn<T>(EventRun? current, EventRun? scheduled, [NotNullWhen(true)] out T? state) where T : class
    {
        state = null;
        return scheduled is { } next && GivesWay(current, next) && Find(next) is { } kept && RunOf(kept).IsOn && TryGetState(next, out state);
    }

    /// <summary>The state in which the player has left a run. False for a run that never comes back.</summary>
    public bool TryGetState<T>(EventRun run, [NotNullWhen(true)] out T? state) where T : class
    {
        state = null;
        if (Find(run) is not { State: { } text })
            return false;

        try
        {
            state = Json.Read<T>(text);
        }
        catch (Exception error) when (error is JsonException or InvalidDataException or OverflowException)
        {
            Log.Warning($"A kept run of '{name}' is damaged and stays over: {error.Message}");
            Finish(run);
        }

        return state is not null;
    }

    public void Clear()
    {
        stored.Value = new();
        stored.Write();
    }

    static bool GivesWay(EventRun? current, EventRun next) => current is not { } run || (run.IsAhead && !run.IsSameAs(next));

    static int ZoneMinutes => (int)CloudEventClock.CaptureClock.Offset.TotalMinutes;

    static EventRun RunOf(KeptRun kept)
    {
        var moved = kept.ZoneMinutes is { } zone ? (zone - ZoneMinutes) * TimeSpan.TicksPerMinute : 0;
        return new(new(kept.StartUtcTicks + moved, DateTimeKind.Utc), new(kept.EndUtcTicks + moved, DateTimeKind.Utc));
    }

    KeptRun? Find(EventRun run) => stored.Value.Runs.Find(kept => RunOf(kept).IsSameAs(run));

    /// <summary>The earliest runs are forgotten first. The clock has no say in that, as it may be wrong.</summary>
    void Put(EventRun run, string? state)
    {
        var runs = stored.Value.Runs;
        runs.RemoveAll(kept => RunOf(kept).IsSameAs(run));
        foreach (var old in runs.Where(static kept => kept.State is not null).SkipLast(MaxStates - 1))
            old.State = null;

        runs.RemoveRange(0, Math.Max(0, runs.Count - (MaxRuns - 1)));
        runs.Add(new() { StartUtcTicks = run.Start.Ticks, EndUtcTicks = run.End.Ticks, ZoneMinutes = isLocal ? ZoneMinutes : null, State = state });
        runs.Sort(static (a, b) => a.StartUtcTicks.CompareTo(b.StartUtcTicks));
        stored.Write();
    }

    /// <summary>Sorted by their starts.</summary>
    sealed class KeptRunList
    {
        public List<KeptRun> Runs = [];
    }

    sealed class KeptRun
    {
        public long StartUtcTicks;
        public long EndUtcTicks;

        /// <summary>What the event's clock was ahead of UTC when the run was kept; null if its times are UTC.</summary>
        [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
        public int? ZoneMinutes;

        /// <summary>JSON; null if the run never comes back.</summary>
        public string? State;
    }
}
