using LavaQuest;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Player;

/// <summary>
/// Checks that no timed event takes back what the player has reached in one of its runs, and that none ends before its time, whatever the
/// clock has said meanwhile. What goes back could also be paid twice.
/// </summary>
sealed class ProgressWatch
{
    /// <summary>A kill takes back what is younger.</summary>
    const double SecondsUntilSaved = 31;

    /// <summary>Events that follow the calendar have until then to end or to begin.</summary>
    static readonly TimeSpan margin = TimeSpan.FromMinutes(30);

    readonly WatchedGame game;
    readonly TimeZoneInfo home;
    readonly List<EventProgress> known = [];
    List<EventProgress> latest = [];
    double latestTime;
    bool waitsForHome;

    public ProgressWatch(WatchedGame game)
    {
        (this.game, home) = (game, game.Game.Host.Zone);
        game.Ending += OnEnding;
    }

    /// <summary>Call it after a jump of the clock. Some events only follow it on the next visit home.</summary>
    public void NoteClock() => waitsForHome = true;

    public void NoteHome() => waitsForHome = false;

    /// <summary>Call it while the clock is right and the player is on the board.</summary>
    public void Check()
    {
        if (waitsForHome || game.PlayedSeconds < latestTime + SecondsUntilSaved)
            return;

        foreach (var progress in latest)
        {
            known.RemoveAll(progress.IsSameRun);
            known.Add(progress);
        }

        (latest, latestTime) = (EventProgress.ReadAll(), game.PlayedSeconds);
        if (game.Game.Host.Zone != home)
            latest = latest.ConvertAll(static progress => progress with { LastsToEnd = false });

        foreach (var before in known.ToList())
            Check(before, latest.Find(before.IsSameRun));
    }

    void OnEnding()
    {
        latest = [];

        // If the program ends before the fall has shown, the next attempt has the same number.
        if (WatchedGame.IsLoaded && LavaQuestManagerState.State == LavaQuestStates.Failed)
            known.RemoveAll(static progress => progress.Event == EventProgress.Quest);
    }

    void Check(EventProgress before, EventProgress? now)
    {
        var fault = now is null
            ? before is { LastsToEnd: true, Run: { } run, IsPaid: false, WaitsForResult: false } && IsOn(run) ? "is over before its end" : null
            : string.Join(", ", before.Values.Zip(now.Values).Where(static pair => pair.Second.Value < pair.First.Value)
                .Select(static pair => $"{pair.First.Name} fell from {pair.First.Value} to {pair.Second.Value}"));
        if (string.IsNullOrEmpty(fault))
            return;

        known.Remove(before);
        game.Fail($"{before.Event}{(before.Run is { } of ? $" of {of.Start:MM-dd} to {of.End:MM-dd}" : "")}: {fault}");
    }

    /// <summary>Most events end by local time, and so hours earlier for a player who has gone east.</summary>
    bool IsOn(EventRun run) => game.Game.Host.Zone == home && run.Start + margin < game.Game.Host.Utc && game.Game.Host.Utc < run.End - margin;
}
