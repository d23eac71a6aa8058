namespace Services;

/// <summary>Push messages sent to the device, such as replies from the support desk.</summary>
public interface IPushMessages
{
    static IPushMessages Current => Service.Of<IPushMessages, NoPushMessages>();

    /// <summary>Raised when the device gets a new push token.</summary>
    event Action<string>? TokenReceived;

    event Action<PushMessage>? MessageReceived;
}

public sealed record PushMessage(string From, string? Title, string? Text, IReadOnlyDictionary<string, string> Data);

/// <summary>The desktop default, which never receives messages.</summary>
sealed class NoPushMessages : IPushMessages
{
    event Action<string>? IPushMessages.TokenReceived { add { } remove { } }

    event Action<PushMessage>? IPushMessages.MessageReceived { add { } remove { } }
}
