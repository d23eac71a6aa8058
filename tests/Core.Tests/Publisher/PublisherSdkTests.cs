/*
 * Drives the publisher SDK in a headless game against a scripted backend, and reads the results
 * from the analytics log and the local ad mediation. VrelCore.Initialize is left to the tests,
 * since several of them check what happens before it. Game time must then be advanced for queued
 * events, configuration retries and ad loading to take place. The currency and bid floor tests
 * work on plain objects and need none of this.
 */
using Quenmarsh.Telemetry;
using Services;
using VrelStudios;

namespace Game.Tests.Publisher;

public sealed class PublisherSdkTests : IDisposable
{
    readonly Backend backend = new();
    readonly HeadlessGame game;

    public PublisherSdkTests()
    {
        var host = new HeadlessHost();
        host.AddService(backend);
        game = Stage.Play(static scene => scene.Add<VrelApplicationHandle>(), host);
    }

    /// <summary>
    /// Reads the whole log again on each call, so a list taken earlier does not grow.
    /// </summary>
    static List<AnalyticsRecord> Sent(string name) => AnalyticsLog.Current.Read().FindAll(line => line.Event == name);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Events_wait_for_the_start_and_carry_the_common_parameters()
    {
        // These calls come before the start on purpose: the event must be held back, while the
        // cohort and the last balance set, 2, must still reach later events.
        VrelAnalytics.AbCohort("prices", "b");
        VrelAnalytics.SetCurrencyBalance("soft", "gold", 1);
        VrelAnalytics.SetCurrencyBalance("soft", "gold", 2);
        VrelAnalytics.MissionStarted(new() { MissionID = 4 });
        Assert.Empty(Sent("mission_started"));

        VrelCore.Initialize();
        game.Advance(3.5f);
        VrelAnalytics.MissionCompleted(new() { MissionID = 4, UserScore = 9 });
        VrelAnalytics.MissionCompleted(new() { MissionID = 4 });

        Assert.Single(Sent("mission_started"));
        var completed = Sent("mission_complete");
        // The first completion reports 3.5 seconds cut down to 3. The second finds no mission
        // running any more and reports 0, while its sequence number goes up from 0 to 1.
        Assert.Equal([("3", "0"), ("0", "1")], completed.Select(static line => (line["timeInLevel"], line["eventSequenceId"])));
        // The second call passed no score, so the 9 is carried over from the first completion.
        Assert.Equal(("""{"prices":"b"}""", "9", "2"), (completed[1]["abCohort"], completed[1]["userScore"], completed[1]["balances.currencies[0].amount"]));
        // Each completion is also logged as a custom event, hence two of them.
        Assert.Equal(2, Sent("custom_event").Count(static line => line["callback.evName"] == "mission_complete"));
    }

    [Theory]
    [InlineData("de", 1)]
    [InlineData("fr", 0)]
    public void The_filter_applies_once_the_retried_global_configuration_arrives(string country, int expected)
    {
        (backend.Failures, backend.Settings) = (2, $$"""{ "vrelAnalyticsFilter": { "whitelistCountries": ["{{country}}"] } }""");
        VrelCore.Initialize();
        // Two failed fetches and their waits take between 5.9 and 6.4 seconds of game time, so the
        // configuration is still pending here and ready after the next step.
        game.Advance(5.9f);
        Assert.False(GlobalConfigHandler.Config.IsCompleted);

        game.Advance(0.5f);
        VrelAnalytics.ShopEntered("Shop", "1", "main");
        Assert.Equal(expected, Sent("shop_entered").Count);
    }

    /// <summary>
    /// Amounts are multiplied by 100 unless the currency has no minor unit, as with the yen. The
    /// unknown code XXX also uses 100: 0.125 gives 12.5, reported as 12.
    /// </summary>
    [Theory]
    [InlineData("XXX", 0.125, 12)]
    [InlineData("USD", 4.99, 499)]
    [InlineData("JPY", 120, 120)]
    public void Real_currency_is_reported_in_minor_units(string code, double amount, int expected) =>
        Assert.Equal(expected, new RealCurrency(code, amount).realCurrencyAmount);

    [Fact]
    public void An_ad_that_cannot_start_calls_back_and_a_shown_one_is_loaded_again()
    {
        var calls = "";
        // A caller waiting for the ad to close must be released even when none starts, so this
        // failed attempt supplies the first "closed" in the expected text.
        Assert.False(VrelAds.TryShowRewarded("test", () => calls += "reward ", () => calls += "closed "));
        VrelCore.Initialize();
        game.Frame(2);
        Assert.True(VrelAds.TryShowRewarded("test", () => calls += "reward ", () => calls += "closed "));
        game.Frame(2);
        LocalAdMediation.Current!.Close(wasWatched: true);
        game.Frame(2);

        // For the watched ad, the reward has to arrive before the closing callback.
        Assert.Equal("closed reward closed ", calls);
        Assert.True(VrelAds.IsRewardedReady);
    }

    [Theory]
    [InlineData(0.01, "rewarded")]
    [InlineData(0.05, "rewarded_bid")]
    public void The_bid_unit_is_shown_only_if_it_clears_its_floor(double revenue, string unit)
    {
        VrelCore.Initialize();
        game.Frame(2);
        // The revenue is set before bid tuning is switched on, and the 20 seconds that follow give
        // the ad units time to load under the new settings.
        LocalAdMediation.Current!.Revenue = revenue;
        VrelAdsRemoteConfigHandler.SetRemoteConfig(new() { BidTuning = { Enabled = true } });
        game.Advance(20);

        Assert.True(VrelAds.TryShowRewarded("test"));
        Assert.Equal(unit, LocalAdMediation.Current.Showing!.AdUnitIdentifier);
    }

    [Fact]
    public void The_bid_floor_climbs_after_fills_and_pauses_at_the_safety_floor()
    {
        var walk = new BidFloorWalk(static () => new() { UpCoef = 2, DownCoef = 0.5f });
        walk.RecordStandardRevenue(1);
        walk.RecordFill(3);
        Assert.Equal(3, walk.AttemptFloor);

        // Failures with different codes are mixed in before the two high fills, and the floor ends
        // at 2, far below the 9 that was paid.
        walk.RecordLoadFailure(500);
        walk.RecordLoadFailure(204);
        walk.RecordFill(9);
        walk.RecordFill(9);
        Assert.Equal(2, walk.AttemptFloor);

        walk.RecordLoadFailure(-5001);
        Assert.True(walk.IsPaused);
        // A new standard revenue ends the pause. The safety floor is then 2, and the attempt floor
        // of 4 is that value times UpCoef.
        walk.RecordStandardRevenue(6);
        Assert.Equal((true, 2, 4), (walk.IsActive, walk.SafetyFloor, walk.AttemptFloor));
    }

    [Fact]
    public void The_telemetry_wrapper_cleans_keys_and_can_be_switched_off()
    {
        // Both keys become x_y, so the later value, 2.5, replaces the 1, and the null entry is
        // dropped. That leaves one parameter.
        new TelemetryEventService(null).TrackCustom("a b.c:d", new Dictionary<string, object> { ["x y"] = 1, ["x.y"] = 2.5, ["none"] = null! });
        new TelemetryEventService(new() { enableTelemetry = false }).TrackCustom("a b.c:d", new Dictionary<string, string>());

        var sent = Assert.Single(Sent("a_b_c_d"));
        Assert.Equal((1, "2.5"), (sent.Parameters.Count, sent["x_y"]));
    }

    sealed class Backend : IPublisherBackend
    {
        public int Failures { get; set; }

        public string Settings { get; set; } = "{}";

        /// <summary>
        /// The counter drops with each call: with 2, the first two fetches fail and the third
        /// succeeds, as do later ones, since it only falls further below zero.
        /// </summary>
        public Task<PublisherResponse> FetchGlobalConfig() => Failures-- > 0
            ? Task.FromException<PublisherResponse>(new IOException("offline"))
            : Task.FromResult(new PublisherResponse($$"""{ "Settings": {{Settings}} }""", new Dictionary<string, string> { [PublisherResponse.RegionCode] = "DE" }));

        public Task<string> QueryWhoAmI(string query) => Task.FromResult("{}");
    }
}
