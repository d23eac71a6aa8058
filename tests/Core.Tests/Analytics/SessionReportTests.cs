/*
 * Checks what is reported about a player's sessions rather than single levels: install, days,
 * upgrades, attribution, logged errors, predictions, privacy and push messages. The tests control
 * the outside world through a HeadlessHost, whose clock, machine facts, network state and services
 * can be replaced, and restart or kill the game to see what carries over between runs. Results are
 * read from the analytics log, global player data or a fake server, and two small nested classes
 * stand in for the attribution service and the push endpoint.
 */
using System.Net;
using System.Runtime.CompilerServices;
using Quenmarsh.Vellacor.Endless;
using Services;

namespace Game.Tests.Analytics;

public sealed class SessionReportTests
{
    [Fact]
    public void Install_days_and_upgrades_are_each_reported_once()
    {
        var host = new HeadlessHost { Machine = DeviceFacts.OfThisMachine() with { MemoryMegabytes = 5900, Version = "3.1.0" } };
        using var game = Stage.PlayGame(PreparedSave.NewPlayer, host);
        var sent = new SentEvents(game, fromStart: true);
        // 5900 megabytes are reported as 5000, rounded down rather than to the nearest thousand.
        Assert.Equal("5000", sent.Values("NewInstall", "device_ram"));
        Assert.Equal("Default Default", sent.Values("AB_Tests_ES", "experimentName", "experimentCohort"));

        Launch(daysLater: 0);
        host.Machine = host.Machine with { Version = "3.2.0" };
        Launch(daysLater: 1);
        // The clock goes back three days here, but the day still counts up from 1 to 2. The
        // restart on the install day adds no row of its own, only a session, which is why the
        // second row already shows 3 sessions. Install_version stays at 3.1.0 after the upgrade.
        Launch(daysLater: -3);

        Assert.Equal("0 1 1 3.1.0 | 1 2 3 3.1.0 | 2 3 4 3.1.0", sent.Values("Daily", "Day", "Daily_Series", "session_count", "Install_version"));
        Assert.Single(sent.Named("Game_ES", "NewInstall"));
        var upgrade = Assert.Single(sent.Named("Game_ES", "Upgrade"));
        Assert.Equal(("3.1.0", "3.2.0"), (upgrade["From"], upgrade["Version"]));

        void Launch(int daysLater)
        {
            host.Utc = host.Utc.AddDays(daysLater);
            game.Restart();
            sent.All();
        }
    }

    [Fact]
    public void A_day_that_begins_while_the_program_is_open_is_reported()
    {
        using var level = new PlayedLevel(new PreparedSave(5));
        var sent = new SentEvents(level.Game);
        // The clock jumps while the level keeps running, so the new day has to be noticed without
        // a restart; 61 seconds leave time for that.
        level.Host.Utc = level.Host.Utc.AddDays(1);
        level.Advance(61);
        Assert.Single(sent.Named("Daily"));
    }

    /// <summary>
    /// Attribution ready after 7 seconds takes two retries before it succeeds. At 60 seconds it is
    /// never ready within the test, so the retries end at five. An empty device id produces no
    /// events at all. The service names its network "other", so the reported "Facebook" is derived
    /// and not copied.
    /// </summary>
    [Theory]
    [InlineData("id-123", 7, "Retry Null | Retry Null | Success Facebook")]
    [InlineData("id-123", 60, "Retry Null | Retry Null | Retry Null | Retry Null | Retry Null")]
    [InlineData("", 0, "")]
    public void Attribution_is_retried_five_times_and_the_device_id_is_never_logged(string deviceId, int readyAfterSeconds, string expected)
    {
        var host = new HeadlessHost();
        host.AddService(new SlowAttribution(deviceId, readyAfterSeconds));
        var lines = new List<LogLine>();
        // Attached before the game starts, so that lines written during launch are searched for
        // the device id too.
        Log.Written += lines.Add;
        using var game = Stage.PlayLevel(new PreparedSave(5), host);
        for (var frame = 0; frame < 330; frame++)
        {
            // The host clock and the game frame are stepped together, 330 times 0.1 or 33 seconds
            // in all.
            host.Pass(0.1);
            game.Runtime.Frame(0.1f);
        }

        Log.Written -= lines.Add;
        Assert.Equal(expected, new SentEvents(game, fromStart: true).Values("Attribution_ES", "Status", "Network"));
        Assert.Equal(expected.Contains("Success") ? "spring" : null, GlobalVariables.GameData.Player.Campaign);
        Assert.DoesNotContain(lines, static line => line.Text.Contains("id-123"));
    }

    [Fact]
    public void The_log_does_not_keep_a_killed_run_in_memory()
    {
        using var game = Stage.Play(static scene => scene.Add<LogMessageListener>());
        var killed = CurrentRun();
        game.Kill();
        game.Advance(1);
        GC.Collect();
        Assert.False(killed.IsAlive);

        // Inlining could leave a strong reference to the run in the test's own stack frame, and
        // the collection would then not free it.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference CurrentRun() => new(Runtime.Current);
    }

    [Fact]
    public void Errors_logged_before_telemetry_is_ready_are_sent_afterwards()
    {
        using var game = Stage.Play(static scene => scene.Add<LogMessageListener>());
        Log.Error("early");
        Log.Warning("only a warning");
        game.Frame();
        // The error is kept back until telemetry is initialized; the warning is not sent even
        // then.
        Assert.Empty(AnalyticsLog.Current.Read());

        ITelemetry.Current.Initialize();
        Log.Error("late", new InvalidOperationException("broken"));
        game.Frame();
        // An error logged with an exception is sent under another event name, with the exception's
        // type and message added.
        Assert.Equal(
            ["Error early", "Exception late: System.InvalidOperationException: broken"],
            AnalyticsLog.Current.Read().Select(static sent => $"{sent.Event} {sent["value"]}"));
    }

    [Fact]
    public void A_changed_prediction_is_reported_once_with_the_spend_since_the_last_change()
    {
        using var level = new PlayedLevel();
        var sent = new SentEvents(level.Game);
        GlobalVariables.GameData.IAPPlayerDataList.Add(new IAPPlayerData { price = 5 });
        Preferences.SetInt("PredictionTypeChanged", 1);
        // Of the 5 spent in total, 2 were already counted at the last change, so the reported
        // difference is 3.
        Preferences.SetFloat("PredictionStartSpent", 2);

        level.Restart();
        sent.All();
        // A second restart would repeat the event if the change were still marked as pending.
        level.Restart();

        Assert.Equal("5 3", sent.Values("Prediction_ES", "PredictionTotalIapSpent", "PredictionChangeIapSpentDifference"));
    }

    /// <summary>
    /// Offline, the page opens even with GDPRActive off. Online, it follows the served flag.
    /// </summary>
    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    public void The_privacy_page_opens_when_the_consent_dialog_cannot(bool isOnline, bool isConsentActive, bool opens)
    {
        using var game = Stage.PlayLevel(new PreparedSave(5).Serve("GDPRActive", isConsentActive), new HeadlessHost { Network = isOnline });
        game.Advance(0.5f);

        GDPRController.Instance!.GetGDPR();
        Assert.Equal(opens, GlobalVariables.IsGDPRPopupOpen);

        PrivacyInfoPanel.Instance!.ChangeActivation(false);
        Assert.False(GlobalVariables.IsGDPRPopupOpen);
    }

    /// <summary>
    /// Without a settings file, or with a plain http address, nothing may be sent; only the https
    /// address works.
    /// </summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData("""{ "PushApiUrl": "http://push.test/send", "ServerKey": "secret" }""", false)]
    [InlineData("""{ "PushApiUrl": "https://push.test/send", "ServerKey": "secret" }""", true)]
    public void The_push_sender_needs_a_local_key_and_a_secure_address(string? settings, bool sends)
    {
        using var game = Stage.Play(static scene => scene.Add<PushNotificationSender>());
        var server = new PushServer();
        // Requests go to this handler instead of the network.
        PushNotificationSender.Instance!.Network = server;
        // WriteAllText does not create missing folders.
        Directory.CreateDirectory(game.Host.Folder);
        if (settings is not null)
            File.WriteAllText(Path.Combine(game.Host.Folder, PushNotificationSender.SettingsFileName), settings);

        Assert.Equal(sends, PushNotificationSender.Instance.SendNotification("device", "Hi", "There", delaySeconds: 0));

        const string Request =
            """key=secret {"data":{"title":"Hi","body":"There","isScheduled":true,"scheduleTime":"2026-01-05T12:00:05Z"},"to":"device","priority":"high"}""";
        // A refused message must not reach the server at all, so Received stays null.
        Assert.Equal(sends ? Request : null, server.Received);
    }

    sealed class SlowAttribution(string deviceId, int readyAfterSeconds) : IAttribution
    {
        public Task<string?> GetDeviceId() => Task.FromResult<string?>(deviceId);

        /// <summary>
        /// Checked again on each call, so a retry made after the threshold gets the data.
        /// </summary>
        public Task<AttributionData?> GetAttribution() => Task.FromResult(
            Time.Real < readyAfterSeconds ? null : new AttributionData { Campaign = "spring", Network = "other", InstallReferrer = "post" });

        public void Track(AttributionEvent attributionEvent) { }
    }

    sealed class PushServer : HttpMessageHandler
    {
        public string? Received { get; private set; }

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // The header is read without validation because "key=secret" does not have the scheme
            // form that the typed Authorization property parses.
            Received = $"{request.Headers.NonValidated["Authorization"]} {await request.Content!.ReadAsStringAsync(cancellationToken)}";
            return new HttpResponseMessage(HttpStatusCode.OK);
        }
    }
}
