using System.Collections.Concurrent;
using Tmds.DBus.Protocol;

namespace Services;

/// <summary>Calls the notification service on the desktop's message bus. If there is none, nothing happens. All members can be called from any thread.</summary>
/// <param name="program">The program's name, as the desktop shows it.</param>
/// <param name="tapped">Called on a thread of the bus.</param>
sealed class NotificationBus(string address, string program, Action<LocalNotification> tapped) : IDisposable
{
    const string Service = "org.freedesktop.Notifications";
    const string ObjectPath = "/org/freedesktop/Notifications";

    /// <summary>The service reports it for a tap on the notification itself.</summary>
    const string TapAction = "default";

    /// <summary>A service that can do this reads the text, but not the title, as markup.</summary>
    const string MarkupCapability = "body-markup";

    /// <summary>Lets the service choose how long it shows.</summary>
    const int UsualDuration = -1;

    readonly DBusConnection connection = new(new DBusConnectionOptions(address) { AutoConnect = true });

    /// <summary>What this run has shown, with the service's receipt; null if there is none.</summary>
    readonly ConcurrentDictionary<int, (LocalNotification Notification, Task<Receipt?> Receipt)> shown = new();

    readonly Lock listening = new();
    Task? listener;

    public void Show(LocalNotification notification) => shown[notification.Id] = (notification, Send(notification));

    public void Close(int id)
    {
        if (shown.TryRemove(id, out var known))
            _ = Close(known.Receipt);
    }

    public void CloseAll()
    {
        foreach (var id in shown.Keys)
            Close(id);
    }

    public void Dispose() => connection.Dispose();

    async Task<Receipt?> Send(LocalNotification notification)
    {
        try
        {
            await ListenForTaps();
            var text = await ReadsMarkup() ? Escape(notification.Text) : notification.Text;
            return await connection.CallMethodAsync(ComposeNotify(notification.Title, text), static (message, _) => new Receipt(message.SenderAsString, message.GetBodyReader().ReadUInt32()));
        }
        catch (Exception error)
        {
            Log.Info($"The desktop shows no notifications: {error.Message}");
            return null;
        }
    }

    /// <summary>Asked each time, as another service may have taken over.</summary>
    async Task<bool> ReadsMarkup()
    {
        var capabilities = await connection.CallMethodAsync(ComposeGetCapabilities(), static (message, _) => message.GetBodyReader().ReadArrayOfString());
        return capabilities.Contains(MarkupCapability);
    }

    static string Escape(string text) => text.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;");

    async Task Close(Task<Receipt?> sent)
    {
        if (await sent is not { } receipt)
            return;

        try
        {
            await connection.CallMethodAsync(ComposeClose(receipt));
        }
        catch (Exception error) when (error is DBusExceptionBase or ObjectDisposedException)
        {
            Log.Info($"A notification stays on the desktop: {error.Message}");
        }
    }

    Task ListenForTaps()
    {
        lock (listening)
        {
            if (listener is null or { IsFaulted: true })
                listener = Listen();

            return listener;
        }

        async Task Listen() => await connection.WatchSignalAsync(
            Service, ObjectPath, Service, "ActionInvoked",
            static (message, _) =>
            {
                var reader = message.GetBodyReader();
                return (Receipt: new Receipt(message.SenderAsString, reader.ReadUInt32()), Action: reader.ReadString());
            },
            (Notification<(Receipt Receipt, string Action)> signal) =>
            {
                if (signal.HasValue && signal.Value.Action == TapAction)
                    NoteTap(signal.Value.Receipt);
            },
            ObserverFlags.None,
            emitOnCapturedContext: false);
    }

    /// <summary>The service tells every program of every tap.</summary>
    void NoteTap(Receipt receipt)
    {
        foreach (var (id, known) in shown)
        {
            if (known.Receipt is { IsCompletedSuccessfully: true, Result: { } own } && own == receipt && shown.TryRemove(id, out _))
                tapped(known.Notification);
        }
    }

    MessageBuffer ComposeGetCapabilities()
    {
        using var writer = connection.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, ObjectPath, Service, "GetCapabilities");
        return writer.CreateMessage();
    }

    MessageBuffer ComposeNotify(string title, string text)
    {
        using var writer = connection.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, ObjectPath, Service, "Notify", "susssasa{sv}i");
        writer.WriteString(program);
        writer.WriteUInt32(0); // replaces no other
        writer.WriteString(""); // the usual icon
        writer.WriteString(title);
        writer.WriteString(text);
        writer.WriteArray((string[])[TapAction, program]);
        writer.WriteDictionary(Array.Empty<KeyValuePair<string, VariantValue>>());
        writer.WriteInt32(UsualDuration);
        return writer.CreateMessage();
    }

    MessageBuffer ComposeClose(Receipt receipt)
    {
        using var writer = connection.GetMessageWriter();
        writer.WriteMethodCallHeader(receipt.Sender, ObjectPath, Service, "CloseNotification", "u");
        writer.WriteUInt32(receipt.Number);
        return writer.CreateMessage();
    }

    /// <param name="Sender">The running service. After a restart it gives the same numbers to notifications of other programs.</param>
    readonly record struct Receipt(string? Sender, uint Number);
}
