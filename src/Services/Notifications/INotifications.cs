namespace Services;

/// <summary>What the device tells the player while the game is closed: "your hearts are full".</summary>
public interface INotifications
{
    static INotifications Current => Service.Of<INotifications, NoNotifications>();

    bool IsPermitted { get; }

    /// <summary>Does this device ask its player before the first notification? Older ones permit all of them.</summary>
    bool NeedsPermission { get; }

    /// <summary>The notification that the player touched to open the game.</summary>
    LocalNotification? OpenedBy { get; }

    IReadOnlyCollection<NotificationChannel> Channels { get; }

    /// <summary>A notification is due while the game runs.</summary>
    event Action<LocalNotification>? Received;

    /// <summary>Shows the device's own question. The answer may be lost while the game is out of sight.</summary>
    void AskPermission(Action<bool> answered);

    /// <summary>Adds a channel, or gives it new texts.</summary>
    void Register(NotificationChannel channel);

    /// <returns>The number by which it can be called off.</returns>
    int Schedule(string channel, string title, string text, DateTime localTime);

    bool IsScheduled(int id);

    void Cancel(int id);

    void CancelAll();
}

/// <param name="Channel">Id of the channel that it comes through.</param>
public sealed record LocalNotification(int Id, string Title, string Text, string Channel);

/// <summary>A kind of notifications that the player can switch off in the device's settings.</summary>
public sealed record NotificationChannel(string Id, string Name, string Description);
