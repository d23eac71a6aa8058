namespace Services;

/// <summary>The desktop default: shows nothing, and reports the permission as granted without asking.</summary>
sealed class NoNotifications : INotifications
{
    public bool IsPermitted => true;

    public bool NeedsPermission => false;

    public LocalNotification? OpenedBy => null;

    public IReadOnlyCollection<NotificationChannel> Channels => [];

    event Action<LocalNotification>? INotifications.Received { add { } remove { } }

    public void AskPermission(Action<bool> answered) => answered(true);

    public void Register(NotificationChannel channel) { }

    public int Schedule(string channel, string title, string text, DateTime localTime) => 0;

    public bool IsScheduled(int id) => false;

    public void Cancel(int id) { }

    public void CancelAll() { }
}
