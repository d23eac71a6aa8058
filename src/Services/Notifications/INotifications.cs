namespace Services;

/// <summary>Local notifications, shown while the game is closed.</summary>
public interface INotifications
{
    static INotifications Current => Service.Of<INotifications, NoNotifications>();

    bool IsPermitted { get; }

    /// <summary>True if the device requires the player's permission before the first notification.</summary>
    bool NeedsPermission { get; }

    /// <summary>The notification that the player tapped to open the game.</summary>
    LocalNotification? OpenedBy { get; }

    IReadOnlyCollection<NotificationChannel> Channels { get; }

    /// <summary>Raised when a notification fires while the game is running.</summary>
    event Action<LocalNotification>? Received;

    /// <summary>Shows the system's permission dialog. The callback may be missed while the game is in the background.</summary>
    void AskPermission(Action<bool> answered);

    /// <summary>Adds a channel or updates its texts.</summary>
    void Register(NotificationChannel channel);

    /// <returns>The id for cancelling it.</returns>
    int Schedule(string channel, string title, string text, DateTime localTime);

    bool IsScheduled(int id);

    void Cancel(int id);

    void CancelAll();
}

/// <param name="Channel">The id of its channel.</param>
public sealed record LocalNotification(int Id, string Title, string Text, string Channel);

/// <summary>A notification category that the player can disable in the system settings.</summary>
public sealed record NotificationChannel(string Id, string Name, string Description);
