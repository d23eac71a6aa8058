namespace Quenmarsh.Vellacor.Endless;

/// <summary>A local notification that is due some time before an event ends. It registers its channel itself.</summary>
/// <param name="ListKey">The preference key under which its id is kept.</param>
/// <param name="Lead">How long before the end it fires.</param>
public sealed record EventReminder(string Channel, string ListKey, string TitleKey, string BodyKey, TimeSpan Lead = default)
{
    /// <summary>Stands for "{0}" in the title.</summary>
    public string TitleValue { get; init; } = "";

    /// <summary>Replaces the previous reminder. One that would be due in less than a second isn't scheduled.</summary>
    /// <param name="end">On <see cref="CloudEventClock"/>.</param>
    public void Schedule(DateTime end)
    {
        Clear();
        Add(end);
    }

    /// <summary>Schedules it beside the reminders that share its list key.</summary>
    public void Add(DateTime end)
    {
        var seconds = Math.Floor((end - CloudEventClock.Now - Lead).TotalSeconds);
        if (seconds < 1 || PushNotificationController.Instance is not { } notifications)
            return;

        notifications.EnsureAndroidNotificationChannel(Channel);
        notifications.ScheduleNotification(Format(TitleKey).Replace("{0}", TitleValue, StringComparison.Ordinal), Format(BodyKey), seconds, Channel, ListKey);
    }

    public void Clear() => PushNotificationController.Instance?.RemoveSpesificNotifications(ListKey);

    static string Format(string key) => NotificationEmojiFormatter.FormatNotificationEmoji(Texts.Get(key));
}
