namespace Services;

/// <summary>Notifications of the system, which remind of the game while it isn't in front.</summary>
public interface INotifications
{
    static INotifications Current =>
        Runtime.Current.Host.MessageBus is null ? Service.Of<INotifications, NoNotifications>() : Service.Of<INotifications, DesktopNotifications>();

    bool IsPermitted { get; }

    /// <summary>True if the device requires the player's permission before the first notification.</summary>
    bool NeedsPermission { get; }

    IReadOnlyCollection<NotificationChannel> Channels { get; }

    /// <summary>
    /// Raised when a notification is due while the game is running, on any thread, as no frame runs in a minimised window. Who cancels it
    /// now keeps it from being shown.
    /// </summary>
    event Action<LocalNotification>? Received;

    /// <summary>The notification that the player has tapped to come to the game; null if there is none, and after the first call.</summary>
    LocalNotification? TakeTapped();

    /// <summary>Shows the system's permission dialog. The callback may be missed while the game is in the background.</summary>
    void AskPermission(Action<bool> answered);

    /// <summary>Adds a channel or updates its texts.</summary>
    void Register(NotificationChannel channel);

    /// <returns>The id for cancelling it. No other notification ever gets the same one.</returns>
    int Schedule(string channel, string title, string text, TimeSpan delay);

    /// <summary>False once it is due.</summary>
    bool IsScheduled(int id);

    void Cancel(int id);

    void CancelAll();
}

/// <param name="Channel">The id of its channel.</param>
public sealed record LocalNotification(int Id, string Title, string Text, string Channel);

/// <summary>A notification category that the player can disable in the system settings.</summary>
public sealed record NotificationChannel(string Id, string Name, string Description);
