/*
 * Checks desktop reminders from scheduling to the tap that leads back to the game. Start points
 * the host at a message bus before it starts the game, the tests move the host's clock with Pass,
 * and NotificationDesktop plays the service that shows the reminders and sends taps. The reminders
 * arrive outside the frame loop, so results are awaited with Wait. Tests that need a real bus are
 * skipped where none can run.
 */
using Services;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.OnlineServices;

/// <summary>Reminders in a game with a message bus, as Linux desktops have one.</summary>
public sealed class DesktopNotificationsTests : IDisposable
{
    const string Channel = "heart_endless_channel";
    const string NoBus = "There is no dbus-daemon.";

    readonly HeadlessHost host = new();
    readonly LoggedErrors errors = [];

    [BusFact]
    public void Reminders_come_while_the_window_is_minimised_and_a_tap_leads_back()
    {
        using var desktop = new NotificationDesktop();
        using var game = Start(desktop.Address);
        var sent = new SentEvents(game);
        var reminders = PushNotificationController.Instance!;
        var decided = 0;
        // The event may be raised on another thread, hence the interlocked count.
        INotifications.Current.Received += _ => Interlocked.Increment(ref decided);

        reminders.ScheduleNotification("In front", "", 60, Channel, "first");
        host.Pass(60);
        // This reminder has to be dealt with before the focus is lost, or it could count as one
        // from the background and be shown.
        Wait(() => decided == 1);

        // It would be due long before the other two, so if cancelling failed it would be among the
        // shown ones below.
        reminders.ScheduleNotification("Cancelled", "", 600, Channel, "cancelled");
        reminders.ScheduleNotification("Gift", "It is ready", 1800, Channel, "gift");
        reminders.ScheduleNotification("Hearts", "They are full", 1800, Channel, "hearts");
        reminders.RemoveSpesificNotifications("cancelled");
        game.Runtime.Focus(false);
        game.Runtime.Pause(true);
        host.Pass(1800);

        // The page behind another window sees at the same moment that the hearts are full.
        reminders.RemoveSpesificNotifications("hearts");
        Wait(() => desktop.Shown.Length >= 2);
        // Both are due at the same moment and may arrive in either order, so they are sorted
        // before the comparison.
        Assert.Equal(["Gift: It is ready", "Hearts: They are full"], desktop.Shown.Order());

        var wish = Path.Combine(host.DataFolder, "show");
        // The tap is repeated until the game has answered it with the file that asks for its
        // window.
        Wait(() =>
        {
            desktop.Tap(1);
            return File.Exists(wish);
        });
        game.Runtime.Pause(false);
        game.Runtime.Focus(true);
        // The tapped notification is the first one shown, whichever that was. "Gift: It is ready"
        // gives the title "Gift", which the event has to carry.
        Assert.Equal(desktop.Shown[0].Split(':')[0], sent.Values("Notification_ES", "Title"));
        Assert.Empty(errors);
    }

    [BusFact]
    public void After_a_restart_of_the_service_a_tap_on_another_programs_notification_leads_nowhere()
    {
        using var desktop = new NotificationDesktop();
        using var game = Start(desktop.Address);
        game.Runtime.Focus(false);
        Scenes.Reload();
        game.Frame();
        Show("Gift");
        desktop.Restart();
        // The game's own notification was shown before the restart, so the number 1 no longer
        // refers to it.
        desktop.Tap(1);
        // A further reminder shows that the game has found the restarted service, and it gives the
        // tap time to arrive before the file is looked for.
        Show("Hearts");
        Assert.False(File.Exists(Path.Combine(host.DataFolder, "show")));
        Assert.Empty(errors);

        void Show(string title)
        {
            // The title serves as the identifier too. As the text is empty, the desktop lists
            // "Gift" as "Gift: ".
            PushNotificationController.Instance!.ScheduleNotification(title, "", 60, Channel, title);
            host.Pass(60);
            Wait(() => desktop.Shown.Contains($"{title}: "));
        }
    }

    /// <summary>Titles are never markup.</summary>
    [BusTheory]
    [InlineData(true, "Q&A: Gold &amp; &lt;3 hearts")]
    [InlineData(false, "Q&A: Gold & <3 hearts")]
    public void A_text_is_shown_as_it_is_written_whether_or_not_the_service_reads_markup(bool readsMarkup, string shown)
    {
        using var desktop = new NotificationDesktop { ReadsMarkup = readsMarkup };
        using var game = Start(desktop.Address);
        game.Runtime.Focus(false);
        // The body holds characters that are special in markup. They must be escaped for a service
        // that reads markup and left alone for one that does not, while the title stays "Q&A" in
        // both cases.
        PushNotificationController.Instance!.ScheduleNotification("Q&A", "Gold & <3 hearts", 60, Channel, "gift");
        host.Pass(60);
        Wait(() => desktop.Shown.Length > 0);
        Assert.Equal([shown], desktop.Shown);
        Assert.Empty(errors);
    }

    [Fact]
    public void Without_a_notification_service_nothing_happens()
    {
        using var game = Start("unix:path=/nowhere/bus");
        var answers = 0;
        // The log line proves that the game has tried to reach the service. Without waiting for
        // it, the empty error list would say nothing.
        Log.Written += Count;
        PushNotificationController.Instance!.ScheduleNotification("Hearts", "", 60, Channel, "hearts");
        game.Runtime.Focus(false);
        host.Pass(60);
        Wait(() => answers > 0);
        Log.Written -= Count;
        Assert.Empty(errors);

        void Count(LogLine line) => answers += line.Text.StartsWith("The desktop shows no notifications", StringComparison.Ordinal) ? 1 : 0;
    }

    public void Dispose() => errors.Dispose();

    HeadlessGame Start(string bus)
    {
        // The address has to be set before the game starts on this host. The caller owns the
        // returned game and disposes it.
        host.Bus = bus;
        var game = Stage.PlayLevel(host);
        game.Frame();
        return game;
    }

    /// <summary>Notifications come in real time, as no frame runs.</summary>
    static void Wait(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, TimeSpan.FromSeconds(20)), "Nothing has come.");

    sealed class BusFactAttribute : FactAttribute
    {
        /// <summary>
        /// xUnit skips a test whose Skip is not null and shows the text as the reason; null lets it
        /// run.
        /// </summary>
        public BusFactAttribute() => Skip = NotificationDesktop.IsPossible ? null : NoBus;
    }

    sealed class BusTheoryAttribute : TheoryAttribute
    {
        public BusTheoryAttribute() => Skip = NotificationDesktop.IsPossible ? null : NoBus;
    }
}
