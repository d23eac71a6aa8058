/*
 * Sets and clears a cycle's two reminders, one two hours before the end and one at the end. Each
 * use builds the reminder anew from the same constants, so no state is held here and the keys must
 * stay the same between scheduling and clearing.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The reminders of a cycle's end.</summary>
public static class WinStreakPushNotificationController
{
    public const string NotificationChannelId = "WinStreak_channel";
    public const string WinStreakBeforeEndPPKey = "WinStreak_BeforeEnd_Notifications";
    public const string WinStreakEndPPKey = "WinStreak_End_Notifications";

    static EventReminder BeforeEnd => new(
        NotificationChannelId, WinStreakBeforeEndPPKey, "WinStreak_NotifyEndingTitle", "WinStreak_NotifyEndingBody", TimeSpan.FromHours(2));

    static EventReminder AtEnd => new(NotificationChannelId, WinStreakEndPPKey, "WinStreak_NotifyFinishedTitle", "WinStreak_NotifyFinishedBody");

    /// <summary>Only the reminder before the end is in use.</summary>
    public static void ScheduleAll(DateTime endTime) => BeforeEnd.Schedule(endTime);

    public static void ScheduleEnd(DateTime endTime) => AtEnd.Schedule(endTime);

    /// <summary>
    /// Clears the end reminder too, since ScheduleEnd may have set it.
    /// </summary>
    public static void ClearAll()
    {
        BeforeEnd.Clear();
        AtEnd.Clear();
    }
}
