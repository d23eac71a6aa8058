/*
 * Runs the start-up chain headlessly from the splash to the scene with index 2, while the config
 * service, dependency check or attribution answers in a chosen way. Substitute services are
 * registered on a HeadlessHost, the game is built on it and advanced in simulated time, and the
 * outcome is read from global state: GlobalVariables, Preferences and the analytics log. Start is
 * the usual path; tests that need another host, a prepared save or only part of the start build
 * the game themselves. Services must be on the host before the start that should meet them.
 */
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;
using Services;
using VrelStudios;

namespace Game.Tests.RemoteConfig;

/// <summary>The real start-up chain, with services that answer late, fail or never answer.</summary>
public sealed class SplashTests : IDisposable
{
    /// <summary>
    /// The served 70 differs from the 50 that failed fetches lead to, so the price alone shows
    /// which source won.
    /// </summary>
    readonly LocalRemoteConfigService service = new() { Overrides = new Dictionary<string, string> { ["HeartBuyPrice"] = "70" } };
    readonly HeadlessHost host = new();
    HeadlessGame? game;

    /// <summary>
    /// The host gets the same instance that the field keeps, so a test can still change its
    /// behavior, overrides or folder afterwards.
    /// </summary>
    public SplashTests() => host.AddService(service);

    static bool IsInGame => Scenes.Current!.Index == 2;

    public void Dispose() => game?.Dispose();

    /// <summary>
    /// The seconds are what the splash itself reports as load time: a slow answer costs 6 and still
    /// counts, a failing one costs 10 and ends with the defaults.
    /// </summary>
    [Theory]
    [InlineData(LocalConfigBehavior.Normal, 0, 70, "FireBaseFetchSuccessfull UserLoadedFromRemote")]
    [InlineData(LocalConfigBehavior.Slow, 6, 70, "FireBaseFetchSuccessfull UserLoadedFromRemote")]
    [InlineData(LocalConfigBehavior.Offline, 0, 50, "FireBaseFetchNotSuccessfull UserLoadedFromDefault")]
    [InlineData(LocalConfigBehavior.Failing, 10, 50, "FireBaseFetchNotSuccessfull UserLoadedFromDefault")]
    public void A_first_start_reaches_the_game_and_reports_the_fetch(LocalConfigBehavior behavior, int seconds, int heartPrice, string events)
    {
        service.Behavior = behavior;
        Start();
        game!.Frame(3);

        var log = AnalyticsLog.Current.Read();
        Assert.Equal(heartPrice, GlobalVariables.RemoteConfigRecord.HeartBuyPrice);
        // Keeps only events named like a FetchOutcome member, in log order, so a missing, extra or
        // swapped outcome changes the joined text.
        Assert.Equal(events, string.Join(' ', log.Select(static line => line.Event).Where(static name => Enum.IsDefined(typeof(LogController.FetchOutcome), name))));
        Assert.Equal($"{seconds}", Assert.Single(log, static line => line.Event == "SplashSceneLoadTime")["Time"]);
        // The price doubles as the success flag here: 70 means that the fetch worked and
        // activation had to run.
        Assert.Equal(heartPrice == 70 ? "RanToCompletion" : "SkippedAfterFetchFailure", GlobalVariables.DDAStartupMigrationDiagnostics!.ActivationStatus);
    }

    [Theory]
    [InlineData(false, 70)]
    [InlineData(true, 50)]
    public void An_offline_start_uses_the_last_fetch_unless_its_file_is_damaged(bool isDamaged, int heartPrice)
    {
        var options = new PreparedSave().Serve("HeartBuyPrice", 70).Serve("ActiveTheme", "\" Halloween \"");
        game = new(options.ApplyTo(VellacorGame.Definition));
        Assert.True(game.AdvanceUntil(static () => IsInGame));
        // The served theme does not show in the first run. It appears after the restart, trimmed
        // and in lower case: " Halloween " becomes "halloween".
        Assert.Equal("normal", GlobalVariables.RemoteConfigRecord.ActiveTheme);

        game.Frame();
        // JSON that breaks off in the middle of a name cannot be parsed. The price then falls back
        // to 50, while the theme survives, so it does not depend on this cache.
        if (isDamaged)
            File.WriteAllText(Path.Combine(game.Host.Folder, LocalRemoteConfigService.CacheFileName), "{\"Heart");
        // Registered before Restart, so that the second start meets an offline service on the same
        // host.
        game.Host.AddService(new LocalRemoteConfigService { Behavior = LocalConfigBehavior.Offline });
        game.Restart();
        Assert.True(game.AdvanceUntil(static () => IsInGame));

        var (record, diagnostics) = (GlobalVariables.RemoteConfigRecord, GlobalVariables.DDAStartupMigrationDiagnostics!);
        Assert.Equal((heartPrice, "halloween"), (record.HeartBuyPrice, record.ActiveTheme));
        // Reusing the last fetch still counts as a failed fetch, in both rows.
        Assert.Equal(("Failure", 0), (diagnostics.FetchStatus, diagnostics.UseLocalDefaultsOnFetchFailure));
        Assert.Equal(2, Preferences.GetInt(LogController.SessionCountKey));
    }

    [Theory]
    [InlineData("unavailable", 0)]
    [InlineData("faults", 0)]
    [InlineData("throws", 12)]
    [InlineData("hangs", 12)]
    public void A_failing_dependency_check_does_not_hold_the_splash(string failure, int seconds)
    {
        // A refused status and a faulted task end the check at once. A call that throws before it
        // returns a task costs 12 seconds, just like a task that never completes.
        host.AddService(new FailingPlatform(failure));
        Start();
        Assert.Equal(seconds, (int)Time.Unscaled);
        Assert.False(GlobalVariables.CloudServicesInitialized);
        // Only the throwing call leaves these log lines, three of them; the hanging one uses up
        // the same time without any.
        Assert.Equal(failure == "throws" ? 3 : 0, AnalyticsLog.Current.Read().Count(static line => line["Type"] == "FBaseWaitDependency"));
    }

    [Fact]
    public void A_service_that_never_answers_holds_the_splash_only_until_the_time_limit()
    {
        // A host of its own, so that the answering service from the constructor is not registered
        // on it.
        var silent = new HeadlessHost();
        silent.AddService(new SilentService());
        game = new(VellacorGame.Definition, silent) { FrameLength = 0.1f };

        // Waits for the game data rather than for the game scene, with two seconds of slack beyond
        // the controller's own limit.
        Assert.True(game.AdvanceUntil(static () => SaveLoadController.IsGameDataReady, RemoteConfigController.TimeLimitSeconds + 2));
        Assert.Equal(SecenePassingWaitingReason.FIRE_BASE, GlobalVariables.WaitingReason);
        Assert.Single(AnalyticsLog.Current.Read(), static line => line["Type"] == "SplashSceneWaitTime");
    }

    [Fact]
    public void A_second_splash_in_the_same_run_fetches_again_and_passes_the_bid_settings()
    {
        Start();
        // Replaces the whole dictionary, so HeartBuyPrice is no longer served and the price drops
        // from 70 to 50 below. That drop proves the second fetch.
        service.Overrides = new Dictionary<string, string> { ["BidTuningSetup"] = """{ "Enabled": true, "Rewarded": { "UpCoef": 2 } }""" };
        Scenes.Load(SplashScene.Name);
        // One frame passes before polling, because IsInGame would hold at once if the old game
        // scene were still current.
        game!.Frame();
        Assert.True(game.AdvanceUntil(static () => IsInGame, atMost: 1));

        var bids = VrelAdsRemoteConfigHandler.Config.BidTuning;
        // The JSON names only the rewarded coefficient, so the interstitial one keeps its 3.
        Assert.Equal((true, 3, 2), (bids.Enabled, bids.Interstitial.UpCoef, bids.Rewarded.UpCoef));
        // A second splash within one run is not a new session, so the count stays at 1.
        Assert.Equal((50, 1), (GlobalVariables.RemoteConfigRecord.HeartBuyPrice, Preferences.GetInt(LogController.SessionCountKey)));
    }

    [Fact]
    public void Custom_signals_target_a_new_install_and_are_reused_without_another_report()
    {
        // CreateDirectory makes both levels, but the service gets the parent "live". The value
        // lies only in the subfolder named after the signal, so reading 4 means that the signal
        // matched.
        service.Folder = Directory.CreateDirectory(Path.Combine(host.Folder, "live", "network=organic")).Parent!.FullName;
        File.WriteAllText(Path.Combine(service.Folder, "network=organic", "RaceType.json"), "4");
        host.Network = true;
        Start();
        Assert.Equal(4, GlobalVariables.RemoteConfigRecord.RaceType);

        host.Network = false;
        // Empties the signals by hand, so the 4 after the restart cannot come from signals left in
        // this service object.
        service.SetCustomSignals("{}");
        game!.Restart();
        Assert.True(game.AdvanceUntil(static () => IsInGame));
        Assert.Equal(4, GlobalVariables.RemoteConfigRecord.RaceType);
        // Single fails if the second start reports the signal again.
        Assert.Equal("success", Assert.Single(AnalyticsLog.Current.Read(), static line => line.Event == "CustomSignal_ES")["custom_signal_status"]);
    }

    [Fact]
    public void The_wait_for_attribution_counts_only_focused_time()
    {
        host.AddService(new SilentAttribution());
        host.Network = true;
        game = new(VellacorGame.Definition, host);
        game.Runtime.Focus(false);
        game.Advance(2);
        game.Runtime.Focus(true);
        // 2 seconds without focus and 7.5 with it make 9.5, more than the 8 second wait. The game
        // is still not reached, so the first 2 did not count.
        game.Advance(7.5f);
        Assert.False(IsInGame);

        Assert.True(game.AdvanceUntil(static () => IsInGame, atMost: 2.4f));
        var report = Assert.Single(AnalyticsLog.Current.Read(), static line => line.Event == "CustomSignal_ES");
        // The report gives 8000 ms, the focused time alone.
        Assert.Equal(("timeout", "8000"), (report["custom_signal_status"], report["custom_signal_wait_ms"]));
    }

    void Start()
    {
        // Frames of 0.1 seconds keep the measured times close to the whole seconds that the tests
        // compare.
        game = new(VellacorGame.Definition, host) { FrameLength = 0.1f };
        Assert.True(game.AdvanceUntil(static () => IsInGame));
    }

    sealed class FailingPlatform(string failure) : ICloudPlatform
    {
        public bool ReportsUncaughtExceptionsAsFatal { get; set; }

        /// <summary>
        /// "faults" returns a task that has failed, whereas "throws" falls to the last arm and
        /// raises before there is a task. Callers meet these two in different places.
        /// </summary>
        public Task<DependencyStatus> CheckAndFixDependenciesAsync() => failure switch
        {
            "unavailable" => Task.FromResult(DependencyStatus.UnavailableOther),
            "faults" => Task.FromException<DependencyStatus>(new IOException()),
            "hangs" => new TaskCompletionSource<DependencyStatus>().Task,
            _ => throw new InvalidOperationException(),
        };
    }

    sealed class SilentAttribution : IAttribution
    {
        public Task<string?> GetDeviceId() => Task.FromResult<string?>(null);

        /// <summary>
        /// The device id answers at once with null, so the attribution is the only call left
        /// pending.
        /// </summary>
        public Task<AttributionData?> GetAttribution() => new TaskCompletionSource<AttributionData?>().Task;

        public void Track(AttributionEvent attributionEvent) { }
    }

    sealed class SilentService : IRemoteConfigService
    {
        /// <summary>
        /// One task that never completes serves all four asynchronous calls, so the caller stalls
        /// at whichever it awaits first.
        /// </summary>
        readonly Task never = new TaskCompletionSource().Task;

        public FetchInfo Info => default;

        public IEnumerable<string> ServedKeys => [];

        public Task SetConfigSettingsAsync(TimeSpan fetchTimeout, TimeSpan minimumFetchInterval) => never;

        public Task SetDefaultsAsync(IReadOnlyDictionary<string, Func<string>> defaults) => never;

        public Task FetchAsync(TimeSpan cacheExpiration) => never;

        public Task ActivateAsync() => never;

        public ConfigValue GetValue(string key) => new(ConfigValueSource.Static, static () => "");

        public void SetCustomSignals(string json) { }
    }
}
