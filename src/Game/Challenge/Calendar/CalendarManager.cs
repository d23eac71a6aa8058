namespace Quenmarsh.Calendar;

/// <summary>The rules of the challenge calendar. It is in no scene yet.</summary>
[StandIn("challenge")]
public sealed class CalendarManager : Component
{
    public static CalendarManager? Instance => The<CalendarManager>();

    public bool TodayIsPlayed => false;

    public void UpdateUnlockButton() { }
}
