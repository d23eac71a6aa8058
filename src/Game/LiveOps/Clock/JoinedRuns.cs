using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>
/// The rule of <see cref="KeptRuns"/> for an event that stores local times, and of which the player takes part in one run at a time. The event
/// only tells how to read, take and put back that run.
/// </summary>
/// <param name="name">That of the kept runs.</param>
/// <param name="read">When the joined run begins and ends: from the offer until its result is closed. Null for none.</param>
/// <param name="take">Copies the joined run; null if nothing is left to win in it.</param>
/// <param name="putBack">Replaces the joined run by a copy and stores it. For null it leaves the run, so that the calendar's can be offered.</param>
/// <param name="isOver">The result of the joined run is fixed, and only has to be closed.</param>
public sealed class JoinedRuns<T>(
    string name, LiveOpKey key, Func<EventRun?> read, Func<T?> take, Action<T?> putBack, Func<bool>? isOver = null) where T : class
{
    /// <summary>The runs that the player has left.</summary>
    public KeptRuns Kept { get; } = new(name, isLocal: true);

    public EventRun? Joined => read();

    /// <summary>The calendar's run can be offered: the player hasn't left it before, and takes part in no other one now.</summary>
    public bool CanBegin => Kept.CanBegin(Joined, Scheduled);

    /// <summary>The player has left the calendar's run before.</summary>
    public bool KnowsScheduled => Scheduled is { } scheduled && Kept.Knows(scheduled);

    EventRun? Scheduled => Cycle.Current(key)?.Run;

    /// <summary>Call this before the end of the joined run changes it. The next flush of the preferences writes it.</summary>
    public void Keep()
    {
        if (Joined is not { } run)
            return;

        if (take() is { } state)
            Kept.Keep(run, state);
        else if (Kept.Knows(run))
            Kept.Finish(run);
    }

    /// <summary>The final prize of the joined run is paid, so it never comes back.</summary>
    public void Finish()
    {
        if (Joined is { } run)
            Kept.Finish(run);
    }

    /// <summary>
    /// Goes on with a run that a wrong clock has ended, and puts one aside that begins after now while another one can be played. Call this
    /// at the start and at home. Returns true if the event's state has changed.
    /// </summary>
    public bool TryFollowClock()
    {
        var joined = Joined;
        T? state;
        if (joined is { } run && isOver?.Invoke() == true && Time.UtcNow < run.End)
        {
            // A clock that was ahead has ended it too early. For a run that ended early by itself, no state was kept.
            if (!Kept.TryGetState(run, out state))
                return false;
        }
        else if (Kept.TryReturn(joined, Scheduled, out state) || (joined is not null && CanBegin))
        {
            Keep();
        }
        else
        {
            return false;
        }

        putBack(state);
        return true;
    }
}
