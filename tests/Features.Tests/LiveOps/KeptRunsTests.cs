/*
 * Tests what outlives an event's run and what outlives a wrong clock. KeptRuns stores the state of
 * a run the player has left and remembers which runs are over, while GivenTime holds a period that
 * was granted to the player. Both are tested against the clock of a headless game, which the tests
 * set forward and back through game.Host.Utc. xUnit makes a new instance for each test, so each
 * has its own game, which Dispose ends.
 */
using Quenmarsh.Vellacor.Endless.Timer;

namespace Game.Tests.LiveOps;

public sealed class KeptRunsTests : IDisposable
{
    /// <summary>
    /// Fields are set in this order, so the game already runs when the kept runs are created.
    /// </summary>
    readonly HeadlessGame game = Stage.Play(static _ => { });
    readonly KeptRuns runs = new("Test");

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_left_run_comes_back_while_it_is_on_and_a_finished_one_never()
    {
        runs.Keep(Run(0), new Score { Points = 31 });
        runs.Finish(Run(1));
        // Another object with the same name finds the run, so the state doesn't live in the first
        // object alone.
        Assert.True(new KeptRuns("Test").TryReturn(null, Run(0), out Score? score));
        Assert.Equal(31, score.Points);

        // The run that the player is in goes on; one that waits for its time gives way.
        Assert.False(runs.TryReturn(Run(0), Run(0), out score));
        Assert.True(runs.TryReturn(Run(50), Run(0), out score));

        // Run 0 was kept and run 1 is finished, so neither can begin anew. Run 2 is unknown and
        // may begin, even with run 50 waiting.
        Assert.Equal([false, false, true], new[] { runs.CanBegin(null, Run(0)), runs.CanBegin(null, Run(1)), runs.CanBegin(Run(50), Run(2)) });
        game.Host.Utc = game.Host.Utc.AddDays(1);
        // A day later run 0 has ended. Run 1 would be on now, but it was finished.
        Assert.Equal([false, false], new[] { runs.TryReturn(null, Run(0), out score), runs.TryReturn(null, Run(1), out score) });
    }

    /// <summary>Flights move the calendar's times by up to half a day, and a corrected calendar moves one of them.</summary>
    [Theory]
    [InlineData(-9, 0, true)]
    [InlineData(11, 11, true)]
    [InlineData(0, 100, true)]
    [InlineData(15, 15, false)]
    [InlineData(24, 24, false)]
    public void Moved_times_make_no_other_run(double startHours, double endHours, bool isSame)
    {
        var run = Run(0);
        // A run stays the same while its start or its end has moved by less than about half a day.
        // An unmoved start is enough even if the end moves by 100 hours, but 15 hours on both make
        // another run.
        Assert.Equal(isSame, run.IsSameAs(new(run.Start.AddHours(startHours), run.End.AddHours(endHours))));
    }

    [Fact]
    public void The_earliest_runs_are_forgotten_first_but_stay_over()
    {
        // Six runs are kept and four remain. The latest comes first here, to show that the time of
        // a run decides and not the order of keeping.
        foreach (var day in new[] { 400, 0, 1, 2, 3, 4 })
            runs.Keep(Run(day), new Score { Points = day });

        Assert.Equal([400, 4, 3, 2], new[] { 400, 4, 3, 2, 1, 0 }.Where(day => runs.TryGetState(Run(day), out Score? _)));
        // The state of run 0 is gone, but it still counts as over and can't be started again.
        Assert.False(runs.CanBegin(null, Run(0)));

        // The run left last is kept, however early it is.
        runs.Keep(Run(-300), new Score());
        Assert.True(runs.TryGetState(Run(-300), out Score? _));
    }

    [Fact]
    public void The_preferences_of_a_run_come_back_as_they_were()
    {
        static bool Belongs(string key) => key.StartsWith("Streak_", StringComparison.Ordinal);

        Preferences.SetInt("Streak_Wins", 31);
        Preferences.SetFloat("Streak_Time", 1.5f);
        Preferences.SetText("Streak_End", "soon");
        runs.Keep(Run(0), PreferenceCopy.Take(Belongs));
        Preferences.SetInt("Streak_Wins", 0);
        Preferences.SetInt("Streak_Gift", 1);
        Preferences.SetInt("Gold", 5);

        Assert.True(runs.TryReturn(null, Run(0), out PreferenceCopy? copy));
        // Restores the copied keys and removes those that came later, such as the gift. Gold
        // doesn't match the prefix, so it keeps its new value.
        copy.PutBack(Belongs);
        Assert.Equal((31, 1.5f, "soon"), (Preferences.GetInt("Streak_Wins"), Preferences.GetFloat("Streak_Time"), Preferences.GetText("Streak_End")));
        Assert.Equal((false, 5), (Preferences.Has("Streak_Gift"), Preferences.GetInt("Gold")));
    }

    [Fact]
    public void Time_that_was_given_while_the_clock_was_ahead_is_used_up_by_play()
    {
        var time = new GivenTime();
        game.Host.Utc = game.Host.Utc.AddYears(1);
        time.ExtendTo(game.Host.Utc.AddMinutes(10));
        game.Host.Utc = game.Host.Utc.AddYears(-1);
        // The 10 minutes stay 10 when the clock goes back, and don't become a year and 10 minutes.
        Assert.Equal(10, time.Left.TotalMinutes);

        // 540 seconds are 9 of the 10 minutes, so 1 is left, also after writing and reading.
        time.Play(seconds: 540);
        var restarted = new GivenTime();
        Assert.True(restarted.TryRead(time.Write()));
        Assert.Equal(1, restarted.Left.TotalMinutes);
        Assert.Equal(game.Host.Utc.AddMinutes(1), restarted.EndUtc);
        Assert.False(restarted.TryRead("1|2|3"));

        // 1 minute left and 20 more end after 21, which is how far the clock then moves.
        restarted.ExtendTo(restarted.EndUtc.AddMinutes(20));
        game.Host.Utc = game.Host.Utc.AddMinutes(21);
        Assert.Equal(0, restarted.Left.TotalMinutes);
    }

    /// <summary>An older period was used up while the game was closed. Only the wrong clock gives it back for a while.</summary>
    [Fact]
    public void Time_goes_on_after_a_session_on_a_clock_that_was_behind()
    {
        var time = new GivenTime();
        time.ExtendTo(game.Host.Utc.AddHours(72));
        game.Host.Utc = game.Host.Utc.AddDays(4);
        time.Play(seconds: 0);
        time.ExtendTo(game.Host.Utc.AddMinutes(60));

        game.Host.Utc = game.Host.Utc.AddYears(-10);
        Assert.Equal(60, time.Left.TotalMinutes);
        // 10 of the 60 minutes are played, and the 20 added next make 50 + 20 = 70.
        time.Play(seconds: 600);
        time.ExtendTo(game.Host.Utc.Add(time.Left).AddMinutes(20));
        Assert.Equal(70, time.Left.TotalMinutes);

        // The same again, with a battery that is still empty.
        game.Host.Utc = game.Host.Utc.AddMinutes(-1);
        time.ExtendTo(game.Host.Utc.Add(time.Left).AddMinutes(20));

        game.Host.Utc = game.Host.Utc.AddYears(10).AddMinutes(11);
        // One minute back and 11 forward put the right clock 10 minutes after the hour was given:
        // 60 - 10 = 50. The minutes added on the wrong clock don't count here.
        Assert.Equal(50, time.Left.TotalMinutes);
    }

    [Fact]
    public void Time_goes_on_after_sessions_on_clocks_that_were_ahead()
    {
        var time = new GivenTime();
        time.ExtendTo(game.Host.Utc.AddHours(72));
        game.Host.Utc = game.Host.Utc.AddDays(4);
        time.ExtendTo(game.Host.Utc.AddMinutes(60));

        foreach (var daysAhead in (int[])[31, 400, 7])
        {
            game.Host.Utc = game.Host.Utc.AddDays(daysAhead);
            // Time that is used up counts as zero, so the 20 minutes then start at the present
            // moment of the wrong clock.
            time.ExtendTo(game.Host.Utc.Add(time.Left > TimeSpan.Zero ? time.Left : default).AddMinutes(20));
            game.Host.Utc = game.Host.Utc.AddDays(-daysAhead);
        }

        var restarted = new GivenTime();
        Assert.True(restarted.TryRead(time.Write()));
        game.Host.Utc = game.Host.Utc.AddMinutes(10);
        // The additions of all three sessions are gone, and of the 60 minutes given on the right
        // clock 10 have passed.
        Assert.Equal(50, restarted.Left.TotalMinutes);
    }

    /// <summary>A run of one day, this many days after today's.</summary>
    EventRun Run(int day) => new(new DateTime(2026, 1, 5, 1, 0, 0, DateTimeKind.Utc).AddDays(day), new DateTime(2026, 1, 6, 1, 0, 0, DateTimeKind.Utc).AddDays(day));

    sealed class Score
    {
        public int Points;
    }
}
