/*
 * Checks the live-op scheduler: its states, its repeated and weekly windows and its countdown
 * text. Tests that need a running manager build one through Start and move the host or server
 * clock, then read the state back by the id "op". The window and formatting tests call static
 * methods and need no game.
 */
using Quenmarsh.LiveOps;
using Services;

namespace Game.Tests.Publisher;

public sealed class SchedulerTests
{
    static LiveOpsManager Manager => LiveOpsManager.Instance!;

    [Fact]
    public void A_live_op_runs_through_its_states_across_restarts()
    {
        using var game = Start(new() { startMode = LiveOpStartMode.RelativeToInstall, relativeStartHours = 48, cooldownHours = 2 });
        var states = new List<LiveOpState> { Manager.GetState("op")!.state };
        // The steps add up to 47, 48, 72 and 74 hours after install: just before the start, at the
        // start, after the 24-hour window, and after the two-hour cooldown.
        foreach (var hours in new[] { 47, 1, 24, 2 })
        {
            game.Host.Utc = game.Host.Utc.AddHours(hours);
            game.Restart();
            states.Add(Manager.GetState("op")!.state);
        }

        Assert.Equal([LiveOpState.Upcoming, LiveOpState.Upcoming, LiveOpState.Active, LiveOpState.Cooldown, LiveOpState.Finished], states);
    }

    [Fact]
    public void A_repeated_window_is_saved_and_follows_the_server_clock()
    {
        using var game = Start(new() { repeatable = true });
        Manager.ForceStartNow("op");
        Manager.MarkRewardClaimed("op");
        Manager.SetServerTime(Time.UtcNow.AddHours(25));
        game.Frame();
        Assert.Equal("op", AnalyticsLog.Current.Read().Last(sent => sent.Event == "LiveOps_Activated")["liveops_id"]);

        game.Restart();
        Assert.False(Manager.GetState("op")!.rewardClaimed);
        // The new window opened at server time, 25 hours ahead, and lasts 24. After the restart
        // the countdown uses the host clock again, so 49 hours remain.
        Assert.Equal(49, Manager.GetRemainingSeconds("op") / 3600, precision: 1);
    }

    [Theory]
    [InlineData("2026-01-05T03:00", "2026-01-09T18:00")]
    [InlineData("2026-01-11T23:00", "2026-01-09T18:00")]
    public void A_weekly_window_may_span_the_weekend(DateTime now, DateTime start)
    {
        var config = new LiveOpConfig { weeklyStartDay = DayOfWeek.Friday, weeklyStartHourUtc = 18, weeklyEndDay = DayOfWeek.Monday, weeklyEndHourUtc = 6 };
        // Friday 18:00 to Monday 06:00 is 6 + 48 + 6 = 60 hours, so the end must fall in the
        // following calendar week.
        Assert.Equal((start, start.AddHours(60)), LiveOpsManager.GetWeeklyWindowUtc(config, now));
    }

    /// <summary>
    /// Fractions of a second are cut off, and seconds disappear from one hour upwards: 90061 is a
    /// day, an hour, a minute and a second.
    /// </summary>
    [Theory]
    [InlineData(59.9, "59s")]
    [InlineData(61, "1m 01s")]
    [InlineData(3600, "1h 00m")]
    [InlineData(90061, "1d 01h 01m")]
    public void The_widget_formats_the_remaining_time(double seconds, string expected) => Assert.Equal(expected, LiveOpsWidget.FormatTime(seconds));

    static HeadlessGame Start(LiveOpConfig config) => Stage.Play(scene =>
    {
        config.liveOpId = "op";
        scene.Add<LiveOpsManager>(manager => (manager.Configs, manager.SaveObject) = ([config], new()));
        scene.Add<LiveOpsAnalyticsListener>();
    });
}
