using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Game.Tests.OnlineServices;

/// <summary>A message bus of its own, with a notification service that records what it is asked to show.</summary>
sealed class NotificationDesktop : IPathMethodHandler, IDisposable
{
    const string Service = "org.freedesktop.Notifications";

    readonly Process daemon;
    readonly DBusConnection connection;
    readonly List<string> shown = [];

    public NotificationDesktop()
    {
        daemon = Process.Start(new ProcessStartInfo("dbus-daemon", ["--session", "--nofork", "--print-address"]) { RedirectStandardOutput = true })!;
        Address = daemon.StandardOutput.ReadLine()!;
        connection = new DBusConnection(Address);
        connection.ConnectAsync().AsTask().GetAwaiter().GetResult();
        connection.AddMethodHandler(this);
        connection.RequestNameAsync(Service).GetAwaiter().GetResult();
    }

    public static bool IsPossible { get; } =
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Any(static folder => File.Exists(Path.Combine(folder, "dbus-daemon")));

    public string Address { get; }

    /// <summary>The title and the text of each notification; the first one has the number 1.</summary>
    public string[] Shown
    {
        get
        {
            lock (shown)
                return [.. shown];
        }
    }

    string IPathMethodHandler.Path => "/org/freedesktop/Notifications";

    bool IPathMethodHandler.HandlesChildPaths => false;

    ValueTask IPathMethodHandler.HandleMethodAsync(MethodContext context)
    {
        if (context.Request.MemberAsString != "Notify")
            return default;

        var reader = context.Request.GetBodyReader();
        _ = (reader.ReadString(), reader.ReadUInt32(), reader.ReadString());
        var text = $"{reader.ReadString()}: {reader.ReadString()}";
        using var writer = context.CreateReplyWriter("u");
        lock (shown)
        {
            shown.Add(text);
            writer.WriteUInt32((uint)shown.Count);
        }

        context.Reply(writer.CreateMessage());
        return default;
    }

    /// <summary>The player taps the notification with this number.</summary>
    public void Tap(uint number)
    {
        using var writer = connection.GetMessageWriter();
        writer.WriteSignalHeader(null, "/org/freedesktop/Notifications", Service, "ActionInvoked", "us");
        writer.WriteUInt32(number);
        writer.WriteString("default");
        connection.TrySendMessage(writer.CreateMessage());
    }

    public void Dispose()
    {
        connection.Dispose();
        daemon.Kill();
        daemon.Dispose();
    }
}
