/*
 * Schedules and clears a cycle's two reminders together, from the one end time that the offer
 * controller passes in.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The two reminders of a cycle: two hours before its end, and at its end.</summary>
public static class MergeComboPushNotificationController
{
    public const string NotificationChannelId = "comborush_channel";
    public const string ComboRushBeforeEndPPKey = "ComboRush_BeforeEnd_Notifications";
    public const string ComboRushFinishPPKey = "ComboRush_Finish_Notifications";

    /// <summary>
    /// Built anew on each read, so nothing is held here; scheduling and clearing name the same
    /// reminder by its channel and key. For an end at 18:00 it is due at 16:00.
    /// </summary>
    static EventReminder BeforeEnd => new(
        NotificationChannelId, ComboRushBeforeEndPPKey, "ComboRush_NotifyEndingTitle", "ComboRush_NotifyEndingBody", TimeSpan.FromHours(2));

    /// <summary>
    /// Has no lead time, unlike the other, and a key of its own, which keeps the two apart.
    /// </summary>
    static EventReminder Finish => new(NotificationChannelId, ComboRushFinishPPKey, "ComboRush_NotifyFinishedTitle", "ComboRush_NotifyFinishedBody");

    public static void ScheduleAll(DateTime end)
    {
        BeforeEnd.Schedule(end);
        Finish.Schedule(end);
    }

    public static void ClearAll()
    {
        BeforeEnd.Clear();
        Finish.Clear();
    }
}
