/*
 * Schedules the reminder for full hearts and removes it again. HeartController creates the channel
 * when it starts, schedules after a loss that leaves hearts missing, and clears once they are
 * full. Scheduling and clearing must pass the same key, because the key is all that removal is
 * given.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The local notification that the hearts are full again.</summary>
public static class HeartPushNotificationController
{
    public const string NotificationChannelId = "heart_endless_channel";
    public const string HeartNotificationsPPKey = "HeartEndless_Notifications";

    public static void EnsureChannelCreated()
    {
        // The flag is set only after the channel call, so without a controller a later call tries
        // again.
        if (GlobalVariables.HeartNotificationAndroidChannelExists || PushNotificationController.Instance is not { } notifications)
            return;

        notifications.EnsureAndroidNotificationChannel(NotificationChannelId);
        GlobalVariables.HeartNotificationAndroidChannelExists = true;
    }

    /// <summary>Replaces any earlier reminder.</summary>
    /// <param name="remainingTime">In seconds.</param>
    public static void ScheduleFull(int remainingTime)
    {
        // This returns before ClearAll, so an earlier reminder stays in place.
        if (remainingTime < 1)
        {
            CustomLogger.Log("Bildirim planlanmadi cunku kalan zaman 0 veya negatif.", CustomLogger.Color.Red);
            return;
        }

        ClearAll();
        PushNotificationController.Instance?.ScheduleNotification(
            NotificationEmojiFormatter.FormatNotificationEmoji(Texts.Get("Heart_PushFullTitle")),
            NotificationEmojiFormatter.FormatNotificationEmoji(Texts.Get("Heart_PushFullBody")),
            remainingTime,
            NotificationChannelId,
            HeartNotificationsPPKey);
    }

    public static void ClearAll() => PushNotificationController.Instance?.RemoveSpesificNotifications(HeartNotificationsPPKey);
}
