namespace Game.Tests.Clock;

/// <summary>Each timed event against each kind of wrong clock. To add an event, derive a class from <see cref="EventOnWrongClock"/>.</summary>
public sealed class WrongClockTests
{
    const double Day = 24;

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
            foreach (var type in typeof(EventOnWrongClock).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(EventOnWrongClock))))
            {
                foreach (var name in errors.Select(static error => error.Name).Concat(flights.Select(static flight => flight.Name)))
                    cases.Add(type.Name, name);
            }

            return cases;
        }
    }

    /// <summary>The clock is wrong for a minute of play, and then for a session in which the player takes all that is offered.</summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public void A_wrong_clock_takes_nothing_and_pays_nothing_twice(string eventName, string clock)
    {
        var played = (EventOnWrongClock)Activator.CreateInstance(typeof(EventOnWrongClock).Assembly.GetType($"{typeof(EventOnWrongClock).Namespace}.{eventName}")!)!;
        Assert.Equal(Play(played, clock: null), Play(played, clock));
    }

    static string Play(EventOnWrongClock played, string? clock)
    {
        using var level = new PlayedLevel(played.Player);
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
