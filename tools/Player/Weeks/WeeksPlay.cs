/*
 * Plays one game through a number of days and records what was met, earned, won and waited for.
 * PlayDays alternates nights, in which the program is closed or minimised, with PlayDay, which
 * repeats Step until the day's time is used up. Each Step lets the Visitor act once, then updates
 * the level, the features and the checks, and may kill the program. The ledger and the watches
 * share the same WatchedGame and report faults to it or fill the record. Play ends with Finish,
 * which adds the features never met, while Prepare hands over the running game instead.
 */
using System.Globalization;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Plays a fresh installation for 40 minutes on each of several days.</summary>
sealed class WeeksPlay
{
    const double SecondsPerDay = 40 * 60;
    const int EarliestHour = 7;
    const int LatestHour = 23;
    const double BuyingDayChance = 0.4;
    const double MinimisedOvernightChance = 0.25;

    /// <summary>How often the player goes straight on to the next level. Only these ways are measured.</summary>
    const double HurryChance = 0.7;

    /// <summary>Per step. Kills are far more likely away from the board, where the claims are.</summary>
    const double KillChanceOnBoard = 1 / 3000.0;

    const double KillChanceElsewhere = 1 / 300.0;

    /// <summary>
    /// Upper limit for the half of the kills that come with a delay; the others strike right after
    /// the step.
    /// </summary>
    const float MaxKillDelaySeconds = 2;

    /// <summary>Each is followed by a new season and a new album.</summary>
    static readonly DateTime[] firstDays = Array.ConvertAll(["2026-12-26Z", "2026-10-21Z", "2026-08-20Z", "2026-06-22Z"],
        static day => DateTime.Parse(day, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal));

    readonly WeeksOptions options;
    readonly WatchedGame game;
    readonly Visitor visitor;
    readonly Ledger ledger;
    readonly HomeCapture capture;
    readonly WeeksRecord record;
    readonly CalendarWatch calendar;
    readonly BreakWatch breaks;
    readonly RhythmWatch rhythm;
    readonly ProgressWatch progress;
    readonly ButtonWatch buttons;
    readonly ClockMishaps? clock;
    /// <summary>
    /// Midnight of the day on which the game began. Later mornings are counted from it, so time
    /// that passes during play does not shift the days that follow.
    /// </summary>
    readonly DateTime firstDay;
    int day;
    /// <summary>
    /// The level as of the last step that ended with the game loaded. Gold, time and stuck boards
    /// are booked to it, so it keeps its value through a splash screen.
    /// </summary>
    int level = 1;

    /// <summary>
    /// The record has to exist before the watches that receive it. The handler of breaks.Begun is
    /// attached before visitor is assigned, hence the null-forgiving operator; it reads the field
    /// only when a break begins.
    /// </summary>
    WeeksPlay(WatchedGame game, WeeksOptions options)
    {
        (this.game, this.options, firstDay) = (game, options, game.Game.Host.Utc.Date);
        record = new WeeksRecord { Seed = game.Seed };
        calendar = new CalendarWatch(record);
        breaks = new BreakWatch(game);
        rhythm = new RhythmWatch(game, record);
        breaks.Begun += () => visitor!.Choice.IsHurried = options.IsFast || game.Roll(HurryChance);
        breaks.Ended += EndBreak;
        visitor = new Visitor(game, options);
        ledger = new Ledger(game);
        capture = new HomeCapture(game);
        progress = new ProgressWatch(game);
        buttons = new ButtonWatch(game);
        clock = options.HasWrongClocks ? new ClockMishaps(game, NoteClock) : null;
        ledger.GoldChanged += (amount, source) => record.Gold.Add(new GoldChange { Level = level, Source = source, Amount = amount });
        game.Tapping += _ => NoteFeatures();
    }

    /// <summary>
    /// Adds up two counters, so that Step can notice a new stuck board by comparing the sum before
    /// and after the visitor acts.
    /// </summary>
    int StuckCount => game.Board.StuckCount + visitor.Board.Rescues;

    public static WeeksRecord Play(int seed, WeeksOptions options)
    {
        using var game = Start(seed, options);
        var play = new WeeksPlay(game, options);
        play.PlayDays();
        return play.Finish();
    }

    /// <summary>A game that has been played for some days, with its events under way.</summary>
    public static WatchedGame Prepare(int seed, WeeksOptions options)
    {
        // The caller owns the returned game and has to dispose of it. The number of days comes
        // from options.Days, and Finish is not called, so features that were not met yet are no
        // faults here.
        var game = Start(seed, options);
        new WeeksPlay(game, options).PlayDays();
        return game;
    }

    /// <summary>
    /// Seeds go round the list: 1 to 4 take the four days in turn, and 5 starts again with the
    /// first.
    /// </summary>
    public static DateTime FirstDayOf(int seed) => firstDays[(seed - 1) % firstDays.Length];

    static WatchedGame Start(int seed, WeeksOptions options) => new(seed, FirstDayOf(seed).AddHours(10), options);

    void PlayDays()
    {
        for (day = 1; day <= options.Days; day++)
        {
            clock?.BeginDay(day);
            // The first day starts at once, at the hour set by Start. Every later one begins at a
            // random minute from 7:00 to 22:59 UTC.
            if (day > 1)
                SleepUntil(firstDay.AddDays(day - 1).AddMinutes(game.Random.Next(60 * EarliestHour, 60 * LatestHour)));

            PlayDay();
            if (options.SaveFolder is { } folder)
                KeptDay.Keep(game, day, folder);
        }
    }

    WeeksRecord Finish()
    {
        // The query runs only when the loop below enumerates it. Missed calendar variants are
        // added just for long games at the mixed pace.
        var missed = FeatureList.All.Where(IsMissed).Select(static feature => feature.Name);
        foreach (var name in options is { IsLong: true, IsFast: false } ? missed.Concat(calendar.Missed) : missed)
            game.Fail($"never met: {name}");

        // Has to follow the loop above, whose failures raise the count.
        record.Faults = game.FaultCount;
        Console.WriteLine($"Seed {game.Seed}: levels {string.Join(' ', record.Levels)}; {visitor.Purchases} purchases, {game.Kills} kills, "
            + $"{ledger.CheckedChanges} changes checked, {capture.Count} captures, {record.DaysOutOfHearts} days out of hearts, {record.Faults} faults");
        return record;
    }

    /// <summary>
    /// A feature is excused if its day lies beyond the end of the game, if it needs a purchase and
    /// buying is off, or if it needs a tap that a fast player does not make. One due by day 20 is
    /// no miss in a game of 14 days.
    /// </summary>
    bool IsMissed(Feature feature) => feature.ByDay <= options.Days && (options.Buys || !feature.NeedsPurchase) && !(options.IsFast && feature.NeedsTap)
        && !record.Met.ContainsKey(feature.Name);

    void SleepUntil(DateTime morning)
    {
        var night = morning - game.Game.Host.Utc;
        if (game.Roll(MinimisedOvernightChance))
        {
            game.Trace($"minimised for {night:g}");
            game.Game.Minimise(night.TotalSeconds);
        }
        else
        {
            game.Close(night);
        }

        // The night must not count as a break between two levels, nor towards the visitor's time
        // without a way out.
        breaks.Drop();
        visitor.ForgetScreens();
    }

    void PlayDay()
    {
        var (end, firstLevel, heartWaits) = (game.PlayedSeconds + SecondsPerDay, level, visitor.HeartWaits);
        visitor.BeginDay();
        // Nothing is bought on day 1. From day 2 on the player wants to buy each day until the
        // first purchase, and after that on about 40 percent of the days.
        visitor.Choice.WantsToBuy = options.Buys && day > 1 && (visitor.Purchases == 0 || game.Roll(BuyingDayChance));
        // After 40 minutes the day goes on until the last step was a move on the board, so that it
        // does not end in the middle of a popup. A second limit of 40 minutes stops a player who
        // does not get back to the board.
        while (game.PlayedSeconds < end || !visitor.IsPlaying && game.PlayedSeconds < end + SecondsPerDay)
            Step();

        clock?.EndDay();
        calendar.EndDay();
        record.Levels.Add(level);
        record.DaysOutOfHearts += visitor.HeartWaits > heartWaits ? 1 : 0;
        if (level == firstLevel)
            game.Fail($"no level won on day {day}, at level {level}: {PlayedGame.Board}");
    }

    /// <summary>What the game shows because of the clock's leap stands between no two levels.</summary>
    void NoteClock()
    {
        // Called through ClockMishaps. Each watch that compares values over time has to hear of
        // the leap, and the visitor's timers start afresh.
        ledger.NoteClock();
        progress.NoteClock();
        buttons.NoteClock();
        rhythm.NoteClock();
        breaks.Drop();
        visitor.ForgetScreens();
    }

    /// <summary>
    /// Runs before each tap as well as after each step, because a tap can close the screen that
    /// shows a feature.
    /// </summary>
    void NoteFeatures()
    {
        if (!WatchedGame.IsLoaded)
            return;

        // Features tied to an event are checked even after they were met, since the calendar is
        // told of each sighting; TryAdd below keeps the day and level of the first.
        foreach (var feature in FeatureList.All.Where(feature => (feature.Event is not null || !record.Met.ContainsKey(feature.Name)) && feature.IsShown()))
        {
            record.Met.TryAdd(feature.Name, new MetFeature { Day = day, Level = level });
            if (feature.Event is { } key)
                calendar.Meet(key, day, level);
        }
    }

    void EndBreak(LevelBreak ended)
    {
        // IsHurried was rolled when the break began, so a break in which the player looked around
        // is left out of the measurement.
        if (visitor.Choice.IsHurried)
        {
            ended.Day = day;
            record.Breaks.Add(ended);
            game.Trace($"next board: {ended}");
        }
    }

    void Step()
    {
        var (start, stuckCount) = (game.PlayedSeconds, StuckCount);
        clock?.Step();
        // IsPlaying still describes the previous step here. The books are settled only between
        // moves on an idle board, and progress is compared only while the clock is right, or if
        // there are no clock mishaps at all.
        if (visitor.IsPlaying && WatchedGame.IsLoaded && game.Board.IsIdle)
        {
            ledger.Settle();
            if (clock is not { IsClockRight: false })
                progress.Check();
        }

        visitor.Step();
        // The level is updated further down, so the step that wins a level still counts towards
        // the level won.
        record.SecondsByLevel[level] = record.SecondsByLevel.GetValueOrDefault(level) + game.PlayedSeconds - start;
        if (StuckCount > stuckCount)
            record.StuckLevels.Add(level);

        if (!WatchedGame.IsLoaded)
            return;

        level = PlayedGame.Level;
        NoteFeatures();
        record.NoteMissions();
        capture.Step(isHome: GameStateManager.IsAtHome);
        if (GameStateManager.IsAtHome)
            progress.NoteHome();

        // A lost visitor is restarted by a kill without a roll. ForgetScreens then clears IsLost;
        // otherwise the next step could kill the game again before the player is back on a board.
        if (visitor.IsLost || game.RollMishap(visitor.IsPlaying || ChallengePlay.WaitsForMove ? KillChanceOnBoard : KillChanceElsewhere))
        {
            game.Game.Advance(game.Roll(0.5) ? 0 : MaxKillDelaySeconds * game.Random.NextSingle());
            game.Kill();
            visitor.ForgetScreens();
        }
    }
}
