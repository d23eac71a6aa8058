namespace Services;

/// <summary>A desktop game stays quiet while it is closed. It answers as an old phone does: everything is allowed, nobody is asked.</summary>
sealed class NoNotices : INotices
{
    public bool IsPermitted => true;

    public bool NeedsPermission => false;

    public Notice? OpenedBy => null;

    public IReadOnlyCollection<NoticeChannel> Channels => [];

    event Action<Notice>? INotices.Received { add { } remove { } }

    public void AskPermission(Action<bool> answered) => answered(true);

    public void Register(NoticeChannel channel) { }

    public int Schedule(string channel, string title, string text, DateTime localTime) => 0;

    public bool IsScheduled(int id) => false;

    public void Cancel(int id) { }

    public void CancelAll() { }
}
