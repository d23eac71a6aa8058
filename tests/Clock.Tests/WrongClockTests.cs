using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Clock;

/// <summary>Each timed event against each kind of wrong clock. To add an event, derive a class from <see cref="EventOnWrongClock"/>.</summary>
public sealed class WrongClockTests
{
    const double Day = 24;

    /// <summary>The program is closed for a minute.</summary>
    const double RestartHours = 0.02;

    /// <summary>By how many hours the clock is wrong for a session.</summary>
    static readonly (string Name, double Hours)[] errors =
    [
        ("hours ahead", 7), ("a day ahead", Day), ("a month ahead", 31 * Day), ("a year ahead", 400 * Day),
        ("hours behind", -7), ("a month behind", -31 * Day), ("years behind", -16 * 365 * Day),
    ];

    static readonly (string Name, string Zone)[] flights = [("flight west", "America/Los_Angeles"), ("flight east", "Asia/Tokyo")];

    public static TheoryData<string, string> Cases
    {
        get
        {
            var cases = new TheoryData<string, string>();
            foreach (var eventName in EventNames)
            {
                foreach (var name in errors.Select(static error => error.Name).Concat(flights.Select(static flight => flight.Name)))
                    cases.Add(eventName, name);
            }

            return cases;
        }
    }

    public static TheoryData<string> OfferedEvents => [.. EventNames.Where(static eventName => Create(eventName).Key is not null)];

    static IEnumerable<string> EventNames => typeof(EventOnWrongClock).Assembly.GetTypes()
        .Where(static type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(EventOnWrongClock))).Select(static type => type.Name);

    /// <summary>The result of the race isn't closed meanwhile.</summary>
    [Fact]
    public void A_race_goes_on_after_a_moment_of_play_on_a_clock_that_has_ended_it()
    {
        Assert.Equal(PlayOn(0), PlayOn(HoursOf("a month ahead")));

        static string PlayOn(double error)
        {
            var race = new HatRushOnWrongClock();
            using var level = new PlayedLevel(race.Player);
            race.Begin(level);
            level.SkipHours(error);
            level.Advance(3);
            level.SkipHours(-error);
            level.Advance(3);
            return race.Finish(level);
        }
    }

    /// <summary>The clock is wrong for a minute of play, and then for a session in which the player takes all that is offered.</summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public void A_wrong_clock_takes_nothing_and_pays_nothing_twice(string eventName, string clock) => Check(eventName, clock);

    /// <summary>The local time decides when these begin and end, so the same run is over in the east, and hasn't begun in the west.</summary>
    [Theory]
    [InlineData(nameof(AdventureOnWrongClock), "Saturday 02:30", "flight west")]
    [InlineData(nameof(AdventureOnWrongClock), "Saturday 20:00", "flight east")]
    [InlineData(nameof(ComboRushOnWrongClock), "Sunday 20:00", "flight east")]
    [InlineData(nameof(HatRushOnWrongClock), "Wednesday 02:30", "flight west")]
    [InlineData(nameof(HatRushOnWrongClock), "Thursday 20:00", "flight east")]
    [InlineData(nameof(LavaQuestOnWrongClock), "Saturday 02:30", "flight west")]
    [InlineData(nameof(LavaQuestOnWrongClock), "Saturday 20:00", "flight east")]
    [InlineData(nameof(WinStreakOnWrongClock), "Thursday 20:00", "flight east")]
    public void A_run_goes_on_after_its_time_was_over_in_another_zone(string eventName, string time, string flight) => Check(eventName, flight, time);

    /// <summary>In the west the earlier run, which was over, is on for some more hours. The new one waits for its time.</summary>
    [Theory]
    [InlineData(nameof(AdventureOnWrongClock), "Friday 20:00")]
    [InlineData(nameof(HatRushOnWrongClock), "Tuesday 20:00")]
    [InlineData(nameof(LavaQuestOnWrongClock), "Friday 20:00")]
    [InlineData(nameof(MissionsOnWrongClock), "Thursday 20:00")]
    public void A_flight_west_right_after_the_start_of_the_next_run_takes_nothing(string eventName, string time)
    {
        var played = Create(eventName);
        Assert.Equal(PlayNext(zone: null), PlayNext("America/Los_Angeles"));

        string PlayNext(string? zone)
        {
            using var level = new PlayedLevel(played.Player with { Time = time });
            var home = level.Host.Zone;
            played.Begin(level);
            StayAway(level, 6.5);
            played.PlayOnWrongClock(level);
            StayAway(level, 0);
            played.Begin(level);
            if (zone is not null)
                level.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById(zone);

            StayAway(level, 1);
            StayAway(level, 9);
            played.Finish(level);
            level.Host.Zone = home;
            StayAway(level, 0);
            return played.Finish(level);
        }
    }

    /// <summary>The program is started twice on each of the wrong clocks, and what it offers is taken.</summary>
    [Theory]
    [InlineData("a month ahead", "hours behind")]
    [InlineData("hours behind", "a month behind")]
    [InlineData("years behind", "hours behind")]
    public void A_race_outlasts_two_sessions_on_different_wrong_clocks(string first, string second)
    {
        foreach (var race in (EventOnWrongClock[])[new SpaceRaceOnWrongClock(), new IslandRaceOnWrongClock(), new BigRaceOnWrongClock(), new CarRaceOnWrongClock()])
            Assert.Equal(PlayRace(race, 0, 0), PlayRace(race, HoursOf(first), HoursOf(second)));

        static string PlayRace(EventOnWrongClock race, params double[] errors)
        {
            using var level = new PlayedLevel(race.Player);
            race.Begin(level);
            foreach (var error in errors)
            {
                level.SkipHours(error);
                for (var start = 0; start < 2; start++)
                {
                    StayAway(level, RestartHours);
                    if (error != 0)
                        race.PlayOnWrongClock(level);
                }

                level.SkipHours(-error);
            }

            StayAway(level, 0);
            return race.Finish(level);
        }
    }

    /// <summary>
    /// The clock is then in a time when the player was away, and what they have done since is back once it is right. Meanwhile the program is
    /// started again.
    /// </summary>
    /// <param name="error">The player was away for three hours, so the second one leads to some minutes after their last session.</param>
    [Theory]
    [InlineData(-2)]
    [InlineData(-2.95)]
    public void A_clock_that_is_behind_for_a_moment_takes_nothing_from_a_race(double error)
    {
        foreach (var race in (EventOnWrongClock[])[new SpaceRaceOnWrongClock(), new IslandRaceOnWrongClock(), new BigRaceOnWrongClock()])
            Assert.Equal(PlayRace(race, 0), PlayRace(race, error));

        static string PlayRace(EventOnWrongClock race, double error)
        {
            using var level = new PlayedLevel(race.Player);
            race.Begin(level);
            StayAway(level, 3);
            race.PlayOnWrongClock(level);
            race.Begin(level);
            level.Advance(1);
            foreach (var hours in (double[])[error, -error])
            {
                level.SkipHours(hours);
                level.Advance(3);
                StayAway(level, RestartHours);
                race.PlayOnWrongClock(level);
            }

            return race.Finish(level);
        }
    }

    /// <summary>Also with the right clock: whether the last run was won or not, its result makes room for the next.</summary>
    [Theory]
    [MemberData(nameof(OfferedEvents))]
    public void An_event_offers_itself_again_in_its_next_run(string eventName)
    {
        foreach (var isWon in (bool[])[false, true])
        {
            var played = Create(eventName);
            var key = played.Key!.Value;
            using var level = new PlayedLevel(played.Player);
            played.Begin(level);
            if (isWon)
                played.WinAll(level);

            level.Advance(1);
            Assert.False(IsOffered());
            for (var run = Cycle.Current(key); Cycle.Current(key) is not { } next || next == run;)
                level.SkipHours(1);

            // The offer may have to wait until the result is closed.
            StayAway(level, 0);
            if (!IsOffered())
                played.CloseResult(level);

            StayAway(level, 1);
            Assert.True(IsOffered(), $"after a run that was won: {isWon}");

            bool IsOffered()
            {
                EventOffers.Allow(key);
                return HomeTurn.DueIntroductions.Exists(due => due.LiveOp == key);
            }
        }
    }

    static void StayAway(PlayedLevel level, double hours)
    {
        level.SkipHours(hours);
        level.Restart();
        level.Advance(3);
    }

    static EventOnWrongClock Create(string eventName) =>
        (EventOnWrongClock)Activator.CreateInstance(typeof(EventOnWrongClock).Assembly.GetType($"{typeof(EventOnWrongClock).Namespace}.{eventName}")!)!;

    static void Check(string eventName, string clock, string? time = null)
    {
        var played = Create(eventName);
        var player = played.Player with { Time = time ?? played.Player.Time };
        Assert.Equal(Play(played, player, clock: null), Play(played, player, clock));
    }

    static string Play(EventOnWrongClock played, PreparedSave player, string? clock)
    {
        using var level = new PlayedLevel(player);
        played.Begin(level);
        var zone = level.Host.Zone;
        if (clock is not null)
        {
            SetWrong();
            level.Advance(3);
            SetRight();
            level.Advance(3);

            SetWrong();
            level.Restart();
            level.Advance(3);
            played.PlayOnWrongClock(level);
            SetRight();
        }

        level.Restart();
        level.Advance(3);
        return played.Finish(level);

        void SetWrong()
        {
            level.SkipHours(HoursOf(clock));
            if (Array.Find(flights, flight => flight.Name == clock) is { Zone: { } id })
                level.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById(id);
        }

        void SetRight()
        {
            level.SkipHours(-HoursOf(clock));
            level.Host.Zone = zone;
        }
    }

    static double HoursOf(string? clock) => Array.Find(errors, error => error.Name == clock).Hours;
}
