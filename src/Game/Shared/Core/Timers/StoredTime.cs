namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>Recognises stored days and times that only a wrong clock can have written.</summary>
public static class StoredTime
{
    /// <summary>Time zones lie up to 26 hours apart, so travel alone puts a local time this far ahead.</summary>
    public static readonly TimeSpan WidestZoneChange = TimeSpan.FromHours(26);

    /// <summary>
    /// True if a local time lies further ahead than it can. The clock was ahead when it was stored: forget it, and all later times of
    /// the same record with it.
    /// </summary>
    /// <param name="longest">How far ahead the event stores it, such as the length of a wait; zero for a day on which something happened.</param>
    public static bool IsImpossible(DateTime stored, DateTime now, TimeSpan longest = default) => stored.Ticks - now.Ticks > (longest + WidestZoneChange).Ticks;
}
