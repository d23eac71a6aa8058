using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which timed events may offer themselves. In a real game all may; a prepared save can keep its home page free.</summary>
public sealed class EventOffers
{
    readonly HashSet<LiveOpKey> allowed = [];
    bool isRestricted;

    static EventOffers Current => Runtime.Current.Part<EventOffers>();

    public static bool IsOn(LiveOpKey key) => !Current.isRestricted || Current.allowed.Contains(key);

    /// <summary>Switches off the offers of all events but the allowed ones, until the game ends.</summary>
    public static void Restrict() => Current.isRestricted = true;

    public static void Allow(LiveOpKey key) => Current.allowed.Add(key);
}
