namespace Services;

/// <summary>
/// Notifications of a Linux desktop. They come while the game runs, also from a minimised window, in which no frame runs: a timer of its own
/// looks for them. The desktop needs no permission for them and has no list of channels.
/// </summary>
sealed class DesktopNotifications : INotifications, IDisposable
{
    static readonly TimeSpan lookPeriod = TimeSpan.FromSeconds(1);

    readonly Lock scheduling = new();
    readonly Host host = Runtime.Current.Host;
    readonly ReminderSchedule schedule;
    readonly NotificationBus bus;
    readonly Timer timer;
    LocalNotification? tapped;

    public DesktopNotifications()
    {
        schedule = new ReminderSchedule(host);
        bus = new NotificationBus(host.MessageBus!, Runtime.Current.Definition.Name, OnTapped);
        timer = new Timer(_ => ShowDue(), null, lookPeriod, lookPeriod);
    }

    public event Action<LocalNotification>? Received;

    public bool IsPermitted => true;

    public bool NeedsPermission => false;

    public IReadOnlyCollection<NotificationChannel> Channels => [];

    public LocalNotification? TakeTapped() => Interlocked.Exchange(ref tapped, null);

    public void AskPermission(Action<bool> answered) => answered(true);

    public void Register(NotificationChannel channel) { }

    public int Schedule(string channel, string title, string text, TimeSpan delay)
    {
        lock (scheduling)
            return schedule.Add(channel, title, text, delay);
    }

    public bool IsScheduled(int id)
    {
        lock (scheduling)
            return schedule.IsWaiting(id);
    }

    public void Cancel(int id)
    {
        if (!TryRemove(id))
            bus.Close(id);
    }

    public void CancelAll()
    {
        lock (scheduling)
            schedule.Clear();

        bus.CloseAll();
    }

    /// <summary>Waits for the timer's last call: the next start may read the file at once.</summary>
    public void Dispose()
    {
        timer.DisposeAsync().AsTask().GetAwaiter().GetResult();
        bus.Dispose();
    }

    void ShowDue()
    {
        // Without a listener the game is still loading, and nobody knows yet whether it is in front.
        if (Received is not { } received)
            return;

        try
        {
            List<LocalNotification> due;
            lock (scheduling)
                due = schedule.FindDue();

            foreach (var notification in due)
            {
                received(notification);
                if (TryRemove(notification.Id))
                    bus.Show(notification);
            }
        }
        catch (Exception error)
        {
            Log.Error("The reminders that are due could not be shown", error);
        }
    }

    bool TryRemove(int id)
    {
        lock (scheduling)
            return schedule.Remove(id);
    }

    void OnTapped(LocalNotification notification)
    {
        tapped = notification;
        DataFolderLock.AskToShow(host.DataFolder);
    }
}
