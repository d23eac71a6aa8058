namespace Services;

/// <summary>The customer-support desk: help pages and the player's unread messages.</summary>
public interface ISupportDesk
{
    const string UnreadCountEvent = "receivedUnreadMessageCount";
    const string ClosedEvent = "supportDeskClosed";

    static ISupportDesk Current => Service.Of<ISupportDesk, LocalSupportDesk>();

    /// <summary>Raised with an event's name and data.</summary>
    event Action<string, IReadOnlyDictionary<string, object>>? EventReceived;

    void Install(IReadOnlyDictionary<string, object> configuration);

    void Login(IReadOnlyDictionary<string, string> user);

    void ShowFAQs(IReadOnlyDictionary<string, object> configuration);

    /// <summary>Answered with <see cref="UnreadCountEvent"/>.</summary>
    void RequestUnreadMessageCount(bool fromServer);

    void RegisterPushToken(string token);

    void WriteDebugLog(string tag, string message);
}
