using System.Globalization;
using VrelStudios;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Schedules and cancels local notifications. Each feature stores its notification ids under its own preference key. Notifications are
/// suppressed while the game has the focus.
/// </summary>
public sealed class PushNotificationController : Component, ILanguageChanged
{
    readonly INotifications notifications = INotifications.Current;
    readonly Dictionary<string, (string TitleKey, string DescriptionKey)> channelTexts = [];

    /// <summary>Also read by the thread on which a notification is due.</summary>
    volatile bool hasFocus = true;

    public static PushNotificationController? Instance => The<PushNotificationController>();

    /// <summary>In a feature's installer: the texts of its channel in the device's settings. The channel itself is registered on first use.</summary>
    public static void AddChannelTexts(Scene scene, string channel, string titleKey, string descriptionKey) =>
        scene.Part<PushNotificationController>().channelTexts[channel] = (titleKey, descriptionKey);

    /// <summary>Registers the channel, or updates its texts to the current language.</summary>
    public void EnsureAndroidNotificationChannel(string id)
    {
        var channel = notifications.Channels.FirstOrDefault(known => known.Id == id) ?? new NotificationChannel(id, "", "");
        if (TryLocalizeAndroidChannel(ref channel))
            notifications.Register(channel);
    }

    /// <summary>Updates the texts of all channels to the current language.</summary>
    public void RefreshAndroidNotificationChannels()
    {
        foreach (var channel in notifications.Channels.ToList())
            EnsureAndroidNotificationChannel(channel.Id);
    }

    /// <param name="listKey">The preference that holds the feature's notification ids.</param>
    public void ScheduleNotification(string title, string text, double seconds, string channel, string listKey)
    {
        var id = notifications.Schedule(channel, title, text, TimeSpan.FromSeconds(seconds));
        SaveNotificationId(id, listKey);
    }

    /// <summary>Cancels the pending notifications stored under the key.</summary>
    public void RemoveSpesificNotifications(string listKey)
    {
        var list = Preferences.GetText(listKey);
        if (list.Length == 0)
            return;

        foreach (var entry in list.Split(','))
        {
            if (int.TryParse(entry, CultureInfo.InvariantCulture, out var id) && notifications.IsScheduled(id))
                notifications.Cancel(id);
        }

        Preferences.Delete(listKey);
    }

    public void SaveNotificationId(int id, string listKey)
    {
        var number = id.ToString(CultureInfo.InvariantCulture);
        Preferences.SetText(listKey, Preferences.GetText(listKey) is { Length: > 0 } list ? $"{list},{number}" : number);
        Preferences.Flush();
    }

    void ILanguageChanged.LanguageChanged() => RefreshAndroidNotificationChannels();

    protected override void WhenStarted()
    {
        hasFocus = VrelApplicationHandle.IsFocused;
        notifications.Received += SuppressWhileFocused;
        CheckNotificationClick();
        RefreshAndroidNotificationChannels();
    }

    protected override void WhenDestroyed() => notifications.Received -= SuppressWhileFocused;

    protected override void WhenFocused(bool focused)
    {
        hasFocus = focused;
        if (focused)
            CheckNotificationClick();
    }

    void CheckNotificationClick()
    {
        if (notifications.TakeTapped() is not { } notification)
            return;

        Log.Info($"Opened from a notification of {notification.Channel}: {notification.Title}");
        EventTypes.CHECK_NOTIFICATION_CLICK.Raise(new CheckNotificationEParams(notification.Title, notification.Text));
    }

    void SuppressWhileFocused(LocalNotification notification)
    {
        if (!hasFocus)
        {
            Log.Info($"Shown as a notification: {notification.Title}");
            return;
        }

        notifications.Cancel(notification.Id);
        Log.Info($"Not shown as a notification, as the game is in front: {notification.Title}");
    }

    /// <returns>True if the channel's texts changed.</returns>
    bool TryLocalizeAndroidChannel(ref NotificationChannel channel)
    {
        if (!channelTexts.TryGetValue(channel.Id, out var keys))
            return false;

        // Event titles end in exclamation marks, which don't suit a settings list.
        var name = GetAndroidChannelText(keys.TitleKey).Trim().Trim('!', '！', '¡').Trim();
        var description = GetAndroidChannelText(keys.DescriptionKey);
        if (string.IsNullOrWhiteSpace(name) || string.IsNullOrWhiteSpace(description))
            return false;

        var known = channel;
        channel = channel with { Name = name, Description = description };
        return channel != known;
    }

    static string GetAndroidChannelText(string key) => Texts.Has(key) ? Texts.Get(key) : "";
}
