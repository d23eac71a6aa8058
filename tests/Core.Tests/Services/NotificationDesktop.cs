using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Game.Tests.OnlineServices;

/// <summary>A message bus of its own, with a notification service that records what it is asked to show.</summary>
sealed class NotificationDesktop : IPathMethodHandler, IDisposable
{
    const string Service = "org.freedesktop.Notifications";

    readonly Process daemon;
    DBusConnection connection;
    readonly List<string> shown = [];

    public NotificationDesktop()
    {
        daemon = Process.Start(new ProcessStartInfo("dbus-daemon", ["--session", "--nofork", "--print-address"]) { RedirectStandardOutput = true })!;
        Address = daemon.StandardOutput.ReadLine()!;
        connection = Connect();
    }

    public static bool IsPossible { get; } =
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Any(static folder => File.Exists(Path.Combine(folder, "dbus-daemon")));

    public string Address { get; }

    /// <summary>Whether the service reads texts as markup.</summary>
    public bool ReadsMarkup { get; init; }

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
        if (context.Request.MemberAsString == "GetCapabilities")
        {
            using var answer = context.CreateReplyWriter("as");
            answer.WriteArray(ReadsMarkup ? (string[])["body", "body-markup"] : ["body"]);
            context.Reply(answer.CreateMessage());
            return default;
        }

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

    /// <summary>It counts from 1 again.</summary>
    public void Restart()
    {
        connection.Dispose();
        lock (shown)
            shown.Clear();

        connection = Connect();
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

    /// <summary>On another thread, as the test blocks the one on which a running game continues its tasks.</summary>
    DBusConnection Connect() => Task.Run(async () =>
    {
        var service = new DBusConnection(Address);
        await service.ConnectAsync();
        service.AddMethodHandler(this);
        await service.RequestNameAsync(Service);
        return service;
    }).GetAwaiter().GetResult();

    public void Dispose()
    {
        connection.Dispose();
        daemon.Kill();
        daemon.Dispose();
    }
}
