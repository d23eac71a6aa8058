namespace Player;

/// <summary>
/// Wrong clocks and flights, as the players of a PC know them. Each game meets every kind once, on days and in an order that follow from
/// its seed.
/// </summary>
sealed class ClockMishaps
{
    const int FirstDay = 3;
    const int DaysBetween = 4;
    const int DaysAway = 2;
    const int LatestMinute = 25;
    const double ShortSeconds = 60;
    const double SessionSeconds = 600;

    /// <summary>For each kind, the hours by which the clock is wrong.</summary>
    static readonly double[][] errors = [[5, 14, -3, -11], [31 * 24], [400 * 24], [-6 * 365 * 24, -16 * 365 * 24]];

    static readonly string[] destinations = ["America/Los_Angeles", "Asia/Tokyo"];

    readonly WatchedGame game;
    readonly TimeZoneInfo home;
    readonly Random random;
    readonly Queue<(double Hours, string? Zone)> planned;
    readonly Action clockMoved;
    double hours;
    bool isSession;
    double next = double.MaxValue;
    int homeOnDay;

    /// <param name="clockMoved">Called after each jump of the clock.</param>
    public ClockMishaps(WatchedGame game, Action clockMoved)
    {
        (this.game, this.clockMoved, home, random) = (game, clockMoved, game.Game.Host.Zone, new Random(game.Seed));
        (double, string?)[] all = [.. errors.Select(kind => (kind[random.Next(kind.Length)], (string?)null)), .. destinations.Select(static zone => (0.0, zone))];
        random.Shuffle(all);
        planned = new(all);
    }

    public bool IsClockRight { get; private set; } = true;

    /// <summary>Call it before the game is opened in the morning.</summary>
    public void BeginDay(int day)
    {
        if (day == homeOnDay)
            FlyTo(home);

        if (day < FirstDay || (day - FirstDay) % DaysBetween != 0 || !planned.TryDequeue(out var mishap))
            return;

        if (mishap.Zone is { } zone)
        {
            FlyTo(TimeZoneInfo.FindSystemTimeZoneById(zone));
            homeOnDay = day + DaysAway;
        }
        else
        {
            (hours, isSession, next) = (mishap.Hours, random.Next(2) == 0, game.PlayedSeconds + 60 * random.Next(LatestMinute));
        }
    }

    /// <summary>Sets the clock wrong, or right again, once it is time for that.</summary>
    public void Step()
    {
        if (game.PlayedSeconds < next)
            return;

        if (!IsClockRight)
        {
            EndDay();
            return;
        }

        // A short one also occurs as the PC starts, until the time service answers.
        IsClockRight = false;
        Move(hours, isSession || random.Next(2) == 0);
        next = game.PlayedSeconds + (isSession ? SessionSeconds : ShortSeconds);
    }

    /// <summary>Sets the clock right if it is wrong.</summary>
    public void EndDay()
    {
        next = double.MaxValue;
        if (IsClockRight)
            return;

        IsClockRight = true;
        Move(-hours, isSession);
    }

    void FlyTo(TimeZoneInfo zone)
    {
        game.Trace($"flies to {zone.Id}");
        game.Game.Host.Zone = zone;
    }

    void Move(double by, bool restarts)
    {
        if (restarts)
            game.Quit();

        game.Trace($"clock {by:+0;-0} h");
        game.Game.Host.Utc += TimeSpan.FromHours(by);
        if (restarts)
            game.Open(TimeSpan.FromMinutes(1));

        clockMoved();
    }
}
