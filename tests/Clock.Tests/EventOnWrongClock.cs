namespace Game.Tests.Clock;

/// <summary>A timed event as <see cref="WrongClockTests"/> plays it.</summary>
public abstract class EventOnWrongClock
{
    /// <summary>The save, in the middle of a run of the event.</summary>
    public abstract PreparedSave Player { get; }

    /// <summary>Joins the run, earns something in it, and buys what it sells.</summary>
    public abstract void Begin(PlayedLevel level);

    /// <summary>Takes and closes all that the event offers while the clock is wrong.</summary>
    public abstract void PlayOnWrongClock(PlayedLevel level);

    /// <summary>
    /// With the clock right again: takes what is still due, and describes what the player has now. That must be the same as if the clock
    /// had always been right.
    /// </summary>
    public abstract string Finish(PlayedLevel level);
}
