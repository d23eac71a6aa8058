namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The two reminders of a race: two hours before its end, and at its end.</summary>
public static class HatRushPushNotificationController
{
    public const string NotificationChannelId = "HatRush_channel";
    public const string HatRushNotificationsPPKey = "HatRush_Notifications";

    static readonly EventReminder endingSoon =
        new(NotificationChannelId, HatRushNotificationsPPKey, "HatRush_NotifyEndingTitle", "HatRush_NotifyEndingBody", TimeSpan.FromHours(2));

    static readonly EventReminder finished =
        new(NotificationChannelId, HatRushNotificationsPPKey, "HatRush_NotifyFinishedTitle", "HatRush_NotifyFinishedBody");

    /// <summary>Replaces the reminders of any earlier race.</summary>
    public static void Schedule(DateTime end)
    {
        endingSoon.Schedule(end);
        finished.Add(end);
    }
}
