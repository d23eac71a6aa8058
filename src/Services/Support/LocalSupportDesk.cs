namespace Services;

/// <summary>A support desk without staff: it has no messages and keeps no player data. The game draws its help page.</summary>
public sealed class LocalSupportDesk : ISupportDesk
{
    public event Action<string, IReadOnlyDictionary<string, object>>? EventReceived;

    /// <summary>The game shows the help page and calls <see cref="Close"/> afterwards.</summary>
    public event Action? HelpRequested;

    public void Install(IReadOnlyDictionary<string, object> configuration) { }

    public void Login(IReadOnlyDictionary<string, string> user) { }

    public void RegisterPushToken(string token) { }

    public void ShowFAQs(IReadOnlyDictionary<string, object> configuration) => HelpRequested?.Invoke();

    public void Close() => EventReceived?.Invoke(ISupportDesk.ClosedEvent, new Dictionary<string, object>());

    public void RequestUnreadMessageCount(bool fromServer) =>
        EventReceived?.Invoke(ISupportDesk.UnreadCountEvent, new Dictionary<string, object> { ["count"] = 0, ["fromCache"] = !fromServer });

    public void WriteDebugLog(string tag, string message) => Log.Info($"[{tag}] {message}");
}
