namespace Services;

/// <summary>What the device tells the player while the game is closed: "your hearts are full".</summary>
public interface INotices
{
    static INotices Here => Service.Of<INotices, NoNotices>();

    bool IsPermitted { get; }

    /// <summary>Does this device ask its player before the first notice? Older ones permit all of them.</summary>
    bool NeedsPermission { get; }

    /// <summary>The notice that the player touched to open the game.</summary>
    Notice? OpenedBy { get; }

    IReadOnlyCollection<NoticeChannel> Channels { get; }

    /// <summary>A notice is due while the game runs.</summary>
    event Action<Notice>? Received;

    /// <summary>Shows the device's own question. The answer may be lost while the game is out of sight.</summary>
    void AskPermission(Action<bool> answered);

    /// <summary>Adds a channel, or gives it new texts.</summary>
    void Register(NoticeChannel channel);

    /// <returns>The number by which it can be called off.</returns>
    int Schedule(string channel, string title, string text, DateTime localTime);

    bool IsScheduled(int id);

    void Cancel(int id);

    void CancelAll();
}

/// <param name="Channel">Id of the channel that it comes through.</param>
public sealed record Notice(int Id, string Title, string Text, string Channel);

/// <summary>A kind of notices that the player can switch off in the device's settings.</summary>
public sealed record NoticeChannel(string Id, string Name, string Description);
