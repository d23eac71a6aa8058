namespace Services;

/// <summary>Messages that the makers send to the device, such as answers of the support desk.</summary>
public interface IPushMessages
{
    static IPushMessages Current => Service.Of<IPushMessages, NoPushMessages>();

    /// <summary>The device has a new address for messages.</summary>
    event Action<string>? TokenReceived;

    event Action<PushMessage>? MessageReceived;
}

public sealed record PushMessage(string From, string? Title, string? Text, IReadOnlyDictionary<string, string> Data);

/// <summary>Nobody sends messages to a desktop.</summary>
sealed class NoPushMessages : IPushMessages
{
    event Action<string>? IPushMessages.TokenReceived { add { } remove { } }

    event Action<PushMessage>? IPushMessages.MessageReceived { add { } remove { } }
}
