using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Plans the reminders of all features and calls them off again. Each feature keeps the numbers of its reminders under a key
/// of its own. While the game runs, no notification covers it.
/// </summary>
public sealed class PushNotificationController : Component
{
    bool hasFocus = true;

    public static PushNotificationController? Instance => The<PushNotificationController>();

    static INotifications Notifications => INotifications.Current;

    /// <summary>Makes sure that a feature's reminders have a channel, named in the player's language.</summary>
    public void EnsureAndroidNotificationChannel(string id)
    {
        var channel = Notifications.Channels.FirstOrDefault(known => known.Id == id) ?? new NotificationChannel(id, "", "");
        if (TryLocalizeAndroidChannel(ref channel))
            Notifications.Register(channel);
    }

    /// <summary>Gives all channels the texts of the language that is set now.</summary>
    public void RefreshAndroidNotificationChannels()
    {
        foreach (var channel in Notifications.Channels.ToList())
            EnsureAndroidNotificationChannel(channel.Id);
    }

    /// <param name="listKey">The preference in which the feature keeps the numbers of its reminders.</param>
    public void ScheduleNotification(string title, string text, double seconds, string channel, string listKey)
    {
        var id = Notifications.Schedule(channel, title, text, Time.LocalNow.AddSeconds(seconds));
        SaveNotificationId(id, listKey);
    }

    /// <summary>Calls off all reminders of a feature that are still to come.</summary>
    public void RemoveSpesificNotifications(string listKey)
    {
        var list = Preferences.GetText(listKey);
        if (list.Length == 0)
            return;

        foreach (var entry in list.Split(','))
        {
            if (int.TryParse(entry, CultureInfo.InvariantCulture, out var id) && Notifications.IsScheduled(id))
                Notifications.Cancel(id);
        }

        Preferences.Delete(listKey);
    }

    public void SaveNotificationId(int id, string listKey)
    {
        var number = id.ToString(CultureInfo.InvariantCulture);
        Preferences.SetText(listKey, Preferences.GetText(listKey) is { Length: > 0 } list ? $"{list},{number}" : number);
        Preferences.Flush();
    }

    protected override void WhenStarted()
    {
        Notifications.Received += HideWhilePlaying;
        CheckNotificationClick();
        RefreshAndroidNotificationChannels();
    }

    protected override void WhenDestroyed() => Notifications.Received -= HideWhilePlaying;

    protected override void WhenFocused(bool focused) => hasFocus = focused;

    static void CheckNotificationClick()
    {
        if (Notifications.OpenedBy is not { } notification)
            return;

        Log.Info($"Opened from a notification of {notification.Channel}: {notification.Title}");
        EventTypes.CHECK_NOTIFICATION_CLICK.Raise(new CheckNotificationEParams(notification.Title, notification.Text));
    }

    void HideWhilePlaying(LocalNotification notification)
    {
        if (hasFocus)
            Notifications.Cancel(notification.Id);
    }

    /// <returns>Is there anything new to register?</returns>
    static bool TryLocalizeAndroidChannel(ref NotificationChannel channel)
    {
        if (TextsOf(channel.Id) is not var (nameKey, descriptionKey))
            return false;

        // Titles of events shout; a list of settings doesn't.
        var name = GetAndroidChannelText(nameKey).Trim().Trim('!', '！', '¡').Trim();
        var description = GetAndroidChannelText(descriptionKey);
        if (string.IsNullOrWhiteSpace(name) || string.IsNullOrWhiteSpace(description))
            return false;

        var known = channel;
        channel = channel with { Name = name, Description = description };
        return channel != known;
    }

    static (string Name, string Description)? TextsOf(string channel) => channel switch
    {
        "heart_endless_channel" => ("System_AndroidNotificationChannel_HeartName", "System_AndroidNotificationChannel_HeartDescription"),
        "Dailybonus_channel" => ("DailyBonus_Title", "System_AndroidNotificationChannel_DailyBonusDescription"),
        "HatRush_channel" => ("HatRush_Title", "System_AndroidNotificationChannel_EventEndsDescription"),
        "comborush_channel" => ("ComboRush_Title", "System_AndroidNotificationChannel_EventEndsDescription"),
        "WinStreak_channel" => ("WinStreak_Title", "System_AndroidNotificationChannel_EventEndsDescription"),
        "lavaquest_channel" => ("LavaQuest_Title_LAVA", "System_AndroidNotificationChannel_EventEndingSoonDescription"),
        _ => null,
    };

    static string GetAndroidChannelText(string key) => Texts.Has(key) ? Texts.Get(key) : "";
}
