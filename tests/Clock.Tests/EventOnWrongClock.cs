using LiveOpCalendar;

namespace Game.Tests.Clock;

/// <summary>A timed event as <see cref="WrongClockTests"/> plays it.</summary>
public abstract class EventOnWrongClock
{
    /// <summary>The event's runs in the calendar; null if it has none, or asks nobody to take part.</summary>
    public virtual LiveOpKey? Key => null;

    /// <summary>The save, in the middle of a run of the event.</summary>
    public abstract PreparedSave Player { get; }

    /// <summary>Joins the run, earns something in it, and buys what it sells.</summary>
    public abstract void Begin(PlayedLevel level);

    /// <summary>Takes and closes all that the event offers while the clock is wrong.</summary>
    public abstract void PlayOnWrongClock(PlayedLevel level);

    /// <summary>Wins all that the run has to give. An event with a <see cref="Key"/> needs it.</summary>
    public virtual void WinAll(PlayedLevel level) => throw new NotSupportedException();

    /// <summary>Closes the result of a run that is over, and takes its prize.</summary>
    public virtual void CloseResult(PlayedLevel level) => PlayOnWrongClock(level);

    /// <summary>
    /// With the clock right again: takes what is still due, and describes what the player has now. That must be the same as if the clock
    /// had always been right.
    /// </summary>
    public abstract string Finish(PlayedLevel level);
}
