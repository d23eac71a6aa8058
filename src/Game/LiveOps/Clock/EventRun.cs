namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>One run of a timed event. Its times are UTC, so that travel and summer time don't move a run that the player has joined.</summary>
public readonly record struct EventRun(DateTime Start, DateTime End)
{
    /// <summary>The run begins after now: the player joined it while the clock was ahead, or the clock is behind. It waits.</summary>
    public bool IsAhead => Time.UtcNow < Start;

    public bool IsOn => !IsAhead && Time.UtcNow < End;

    /// <summary>
    /// True if they share more than half of the shorter one. Another time zone or a corrected calendar moves a run's times, but doesn't
    /// make another run of it.
    /// </summary>
    public bool IsSameAs(EventRun other)
    {
        var shared = Math.Min(End.Ticks, other.End.Ticks) - Math.Max(Start.Ticks, other.Start.Ticks);
        return shared > Math.Min((End - Start).Ticks, (other.End - other.Start).Ticks) / 2;
    }
}
