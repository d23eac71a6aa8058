/*
 * Keeps the reminder for the hourly reward and its Android channel. Both work through
 * PushNotificationController and do nothing while that has no instance.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The reminder that the hourly reward is ready again.</summary>
public static class DailyBonusPushNotificationController
{
    public const string NotificationChannelId = "Dailybonus_channel";
    public const string DailyBonusNotificationsPPKey = "Dailybonus_Notifications";

    public static void EnsureChannelCreated()
    {
        // The flag is set only after the channel call, so a call that came before the notification
        // controller existed leaves it unset and a later one tries again.
        if (GlobalVariables.DailyBonusNotificationAndroidChannelExists || PushNotificationController.Instance is not { } notifications)
            return;

        notifications.EnsureAndroidNotificationChannel(NotificationChannelId);
        GlobalVariables.DailyBonusNotificationAndroidChannelExists = true;
    }

    /// <summary>Replaces the previous reminder.</summary>
    public static void Schedule(double seconds)
    {
        // The old reminder is removed under the same key that the new one is stored under, so
        // repeated calls don't pile up reminders.
        ClearAll();
        PushNotificationController.Instance?.ScheduleNotification(
            NotificationEmojiFormatter.FormatNotificationEmoji(Texts.Get("DailyBonus_NotifyReadyTitle")),
            NotificationEmojiFormatter.FormatNotificationEmoji(Texts.Get("DailyBonus_NotifyReadyBody")),
            seconds, NotificationChannelId, DailyBonusNotificationsPPKey);
    }

    public static void ClearAll() => PushNotificationController.Instance?.RemoveSpesificNotifications(DailyBonusNotificationsPPKey);
}
