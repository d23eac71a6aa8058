using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Counts each won level once for every event that the player takes part in, wherever the program ends. The main save holds the level and
/// what it still owes; each event's record holds what was counted, and beside it lies the last level counted, usually in the preferences.
/// </summary>
[Order(ExecutionOrder.Save)]
public sealed class WonLevels : Component
{
    /// <summary>Followed by the event's key.</summary>
    public const string CountedPrefix = "WonLevels_Counted_";

    /// <summary>A save that lacks more wins than these isn't merely late: the game started from the beginning.</summary>
    const int MostUnsavedWins = 20;

    readonly StoredValues<LiveOpKey> counted = new(CountedPrefix);
    readonly Dictionary<LiveOpKey, Counter> counters = [];

    /// <summary>The levels that the events have counted, but that the save doesn't hold as won.</summary>
    readonly HashSet<(LiveOpKey Event, int Level)> countedBefore = [];

    ClaimRecovery recovery = null!;

    static List<DueWin> Due => GlobalVariables.GameData.DueWins ??= [];

    static int LastWonLevel => GetSetPlayerDataValues.GetCheckPointRealStage() - 1;

    public static void Install(Scene scene)
    {
        var wins = scene.Add<WonLevels>();
        wins.recovery = ClaimRecovery.Install(scene, wins.Recover);
    }

    /// <summary>For the counting event: whether the level that it counts right now was won at the first attempt.</summary>
    public static bool IsFirstTry(LiveOpKey liveOp) => Due.FindLast(win => win.Event == liveOp && win.IsCounted) is { IsFirstTry: true };

    /// <summary>In an event's installer, once for each event.</summary>
    /// <param name="run">Names the run that the player takes part in; null while a win doesn't count.</param>
    /// <param name="count">
    /// Counts one win, usually at once, and after a kill at the next start. Its first flush of the preferences must hold the whole step.
    /// </param>
    /// <param name="record">Where the event counts, if that isn't in the preferences.</param>
    public static void CountFor(LiveOpKey liveOp, Func<string?> run, Action count, IWonLevelRecord? record = null) =>
        The<WonLevels>()!.counters.Add(liveOp, new(run, count, record));

    /// <summary>The won levels that the event will count as soon as it can.</summary>
    public static int DueFor(LiveOpKey liveOp) => Due.Count(win => win.Event == liveOp && !win.IsCounted);

    protected override void WhenActive() => this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, Record);

    /// <summary>Subscribes late, so that an event's own listeners know of the level before it counts.</summary>
    protected override void WhenStarted() => this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, CountNew);

    /// <summary>Before any other listener can save the level as won.</summary>
    void Record(LevelUpEParams step)
    {
        if (!step.IsRealCheckPoint)
            return;

        // What could not be counted by now belongs to a run that is over.
        Due.RemoveAll(static win => !win.IsCounted);
        foreach (var (liveOp, counter) in counters)
        {
            if (counter.Run() is { } run && !countedBefore.Remove((liveOp, LastWonLevel)))
                Due.Add(new() { Event = liveOp, Run = run, Level = LastWonLevel, IsFirstTry = step.AttemptCount == 1 });
        }
    }

    void CountNew(LevelUpEParams step)
    {
        if (!step.IsRealCheckPoint)
            return;

        foreach (var win in Due.FindAll(static win => !win.IsCounted))
            Count(win);

        ForgetWritten();
    }

    void Count(DueWin win)
    {
        win.IsCounted = true;
        if (counters[win.Event].Record is { } record)
            record.LastCountedLevel = win.Level;
        else
            counted.SetInt(win.Event, win.Level);

        counters[win.Event].Count();
    }

    /// <summary>A counted win stays due until the event's record is on the disk.</summary>
    void ForgetWritten()
    {
        if (Due.Exists(static win => win.IsCounted) && Preferences.Flush())
            Due.RemoveAll(win => win.IsCounted && counters[win.Event].Record is null or { IsWritten: true });

        recovery.Enabled |= Due.Count > 0;
    }

    /// <summary>Null while the event's record isn't loaded.</summary>
    int? LastCounted(LiveOpKey liveOp) => counters.GetValueOrDefault(liveOp)?.Record is { } record ? record.LastCountedLevel : counted.GetInt(liveOp);

    /// <summary>Counts what an earlier run of the program has left. Returns false while an event isn't ready.</summary>
    bool Recover()
    {
        countedBefore.Clear();
        foreach (var liveOp in counters.Keys)
        {
            var last = LastCounted(liveOp);
            for (var level = LastWonLevel + 1; level <= last && last - LastWonLevel <= MostUnsavedWins; level++)
                countedBefore.Add((liveOp, level));
        }

        foreach (var win in Due.FindAll(static win => !win.IsCounted))
        {
            var run = counters.GetValueOrDefault(win.Event)?.Run();
            if (LastCounted(win.Event) >= win.Level || (run is not null && run != win.Run))
                Due.Remove(win);
            else if (run is not null)
                Count(win);
        }

        ForgetWritten();
        return Due.Count == 0 && counters.Keys.All(liveOp => LastCounted(liveOp) is not null);
    }

    sealed record Counter(Func<string?> Run, Action Count, IWonLevelRecord? Record);
}

/// <summary>The record of an event that counts outside the preferences.</summary>
public interface IWonLevelRecord
{
    /// <summary>Set right before the level is counted, and written together with the count. Null while the record isn't loaded.</summary>
    int? LastCountedLevel { get; set; }

    /// <summary>False while the disk lacks a change.</summary>
    bool IsWritten { get; }
}

/// <summary>A won level that an event's record on the disk doesn't hold yet.</summary>
public sealed class DueWin
{
    public LiveOpKey Event;
    public string Run = "";
    public int Level;
    public bool IsFirstTry;

    /// <summary>Counted by this run of the program.</summary>
    [NonSerialized]
    public bool IsCounted;
}
