/*
 * Covers day changes, countdowns, daily limits and stored dates, all measured by the host's clock,
 * which the tests move by setting Host.Utc. Advance moves that clock too, and Restart builds the
 * scene again while stored values survive. The events list records what the daily system raises on
 * the bus.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Game.Tests.Core;

public sealed class TimerTests : IDisposable
{
    /// <summary>
    /// Static because the scene setup is a static lambda that runs again on each restart. The
    /// constructor clears it of what an earlier test left.
    /// </summary>
    static readonly List<string> events = [];

    readonly HeadlessGame game = Stage.Play(static scene =>
    {
        var bus = scene.Add<GameEventManager>();
        bus.Subscribe(EventTypes.NewDay, day => events.Add(((NewDayEParams)day!).IsTriggeredInAppOpen ? "new day at the start" : "new day"));
        bus.Subscribe(EventTypes.NewDayFirstOpenedRecord, _ => events.Add("first start"));
        bus.Subscribe(EventTypes.TimeReversed, _ => events.Add("clock set back"));
        // Added after the subscriptions, so that not even its first event is missed.
        scene.Add<DailyUsageSystem>();
    });

    public TimerTests() => events.Clear();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_day_is_noticed_at_the_start_and_while_the_game_runs()
    {
        game.Host.Utc = new DateTime(2026, 1, 5, 22, 59, 30, DateTimeKind.Utc);
        game.Advance(1);
        Assert.Equal(["first start"], events);

        // This minute crosses 23:00 UTC and brings a new day, so midnight is that of a local time
        // one hour ahead of UTC.
        game.Advance(61);
        game.Host.Utc = game.Host.Utc.AddDays(3);
        game.Restart();
        game.Advance(1);
        game.Host.Utc = game.Host.Utc.AddDays(-2);
        game.Advance(61);
        game.Restart();
        game.Advance(1);
        // Turning the clock back is reported once in the running game and once more at the next
        // start.
        Assert.Equal(["first start", "new day", "new day at the start", "clock set back", "clock set back"], events);
    }

    [Fact]
    public void A_clock_that_was_far_ahead_does_not_stop_the_daily_resets()
    {
        var right = game.Host.Utc;
        game.Host.Utc = right.AddYears(1);
        game.Advance(1);
        game.Host.Utc = right;
        game.Restart();
        game.Advance(1);
        game.Host.Utc = right.AddDays(1);
        game.Advance(61);
        // The stored day lies a year ahead at first. Noticing the set-back must replace it with
        // the current day, or the next day would not count as new.
        Assert.Equal(["first start", "clock set back", "new day"], events);
    }

    /// <summary>
    /// Parts of a second round up, so 59.2 becomes a full minute. 90,061 seconds are 1 day, 1 hour,
    /// 1 minute and 1 second; the heart format counts the day as hours and gives 25h 1m.
    /// </summary>
    [Theory]
    [InlineData(90_061, "1d 1h", "25h 1m")]
    [InlineData(3_600, "1h 0m", "1h 0m")]
    [InlineData(3_599, "59m 59s", "59:59")]
    [InlineData(59.2, "1m 0s", "01:00")]
    [InlineData(45, "0m 45s", "00:45")]
    [InlineData(0, "START", "START")]
    public void Remaining_times_are_formatted(double seconds, string usual, string untilHeart)
    {
        var time = TimeSpan.FromSeconds(seconds);
        Assert.Equal(usual, TimeDisplayHelper.GetFormattedTime(time, completedText: "START"));
        Assert.Equal(untilHeart, TimeDisplayHelper.ToHeartTimerString(time, "START"));
    }

    [Fact]
    public void A_timer_runs_while_the_game_is_closed_and_can_restart()
    {
        // A new object on each call, so the timer's state can only come from what is stored under
        // its name.
        GenericTimerSystem Offer() => new("Offer", TimeSpan.FromHours(32));

        Assert.True(Offer().IsExpired());
        Offer().StartIfNeeded();
        game.Host.Utc = game.Host.Utc.AddHours(2);
        game.Restart();
        // The timer is still running, so this must not start it over: 32 hours less 2 leaves 30.
        Offer().StartIfNeeded();
        Assert.Equal("30h 00m", Offer().GetFormattedRemainingTime());

        game.Host.Utc = game.Host.Utc.AddHours(30);
        // Exactly 32 hours after the start the timer counts as expired, and only then does
        // StartIfNeeded begin a new run.
        Assert.True(Offer().IsExpired());
        Offer().StartIfNeeded();
        Assert.False(Offer().IsExpired());
    }

    [Fact]
    public void A_daily_limit_refuses_further_uses_until_the_next_day()
    {
        var uses = new SceneObject("Uses").Add<DailyUsageSystemCustom>();
        uses.Config = new DailyUsageConfig("Gift", 2);
        // Before Initialize a use is refused and does not count against the limit of 2.
        Assert.False(uses.TryUse());
        uses.Initialize();
        Assert.Equal([true, true, false], new[] { uses.TryUse(), uses.TryUse(), uses.TryUse() });
        game.Host.Utc = game.Host.Utc.AddDays(1);
        Assert.True(uses.CanUse());
    }

    /// <summary>
    /// Dates are read month first, and the narrow no-break space that some systems put before PM is
    /// accepted. For unreadable text the second argument is an offset in hours from now: -8760 is
    /// 365 days back.
    /// </summary>
    [Theory]
    [InlineData("3/7/2025 4:05:09 PM", "2025-03-07T16:05:09")]
    [InlineData("3/7/2025 4:05:09\u202fPM", "2025-03-07T16:05:09")]
    [InlineData("rubbish", "2025-01-05T13:00:00")]
    public void Stored_dates_parse_and_invalid_ones_fall_back_to_a_year_ago(string stored, string date) =>
        Assert.Equal(DateTime.Parse(date, System.Globalization.CultureInfo.InvariantCulture), TimeConverter.Parse(stored, -8760), TimeSpan.FromSeconds(1));
}
