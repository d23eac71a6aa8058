namespace Services;

/// <summary>Where the desktop has no notifications for the game: shows nothing, and reports the permission as granted without asking.</summary>
sealed class NoNotifications : INotifications
{
    public bool IsPermitted => true;

    public bool NeedsPermission => false;

    public IReadOnlyCollection<NotificationChannel> Channels => [];

    event Action<LocalNotification>? INotifications.Received { add { } remove { } }

    public LocalNotification? TakeTapped() => null;

    public void AskPermission(Action<bool> answered) => answered(true);

    public void Register(NotificationChannel channel) { }

    public int Schedule(string channel, string title, string text, TimeSpan delay) => 0;

    public bool IsScheduled(int id) => false;

    public void Cancel(int id) { }

    public void CancelAll() { }
}
