/*
 * Plays one game day by day until the player is past the last level asked for, and fills an
 * EconomyRecord. PlayDays moves the clock between days, PlayDay repeats Step until the day's
 * levels or its time are used up, and Step charges time, restarts and waits to the current level.
 * EconomyWatch gets the same record, and changes past the last level are removed from it at the
 * end.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Plays a fresh installation for a number of levels each day, and looks at everything new on the home page in between.</summary>
sealed class EconomyPlay
{
    const double FirstHour = 10;
    const int LatestHour = 21;

    /// <summary>A day ends after this time of play, however few levels were won.</summary>
    const double LongestDaySeconds = 3 * 3600;

    readonly EconomyOptions options;
    readonly EconomyRecord record;
    readonly WatchedGame game;
    readonly Visitor visitor;
    /// <summary>
    /// Its level is 0 until the game has loaded, so the first loaded step always begins a new
    /// entry.
    /// </summary>
    EconomyLevel level = new();

    EconomyPlay(WatchedGame game, WeeksOptions visits, EconomyOptions options, Strategy strategy, int levelsPerDay)
    {
        (this.game, this.options) = (game, options);
        record = new EconomyRecord { Strategy = strategy.Name, Seed = game.Seed, LevelsPerDay = levelsPerDay };
        visitor = new Visitor(game, visits, strategy);
        visitor.Board.SavesGold = true;
        _ = new EconomyWatch(game, record);
    }

    public static EconomyRecord Play(Strategy strategy, int seed, int levelsPerDay, EconomyOptions options)
    {
        var visits = new WeeksOptions { Buys = false, Mishaps = 0, AdPercent = options.AdPercent };
        using var game = new WatchedGame(seed, WeeksPlay.FirstDayOf(seed).AddHours(FirstHour), visits);
        return new EconomyPlay(game, visits, options, strategy, levelsPerDay).PlayDays();
    }

    EconomyRecord PlayDays()
    {
        var firstDay = game.Game.Host.Utc.Date;
        while (level.Level <= options.Levels)
        {
            record.Days++;
            PlayDay();
            // The next day starts at a random time from 10:00 to 21:00. A random value of 0.5
            // gives 10 + 0.5 * 11, which is 15:30.
            var next = firstDay.AddDays(record.Days).AddHours(FirstHour + game.Random.NextDouble() * (LatestHour - FirstHour));
            game.Close(next - game.Game.Host.Utc);
            visitor.ForgetScreens();
        }

        // The last day can run past the wanted level, and those levels would be incomplete.
        record.Levels.RemoveAll(last => last.Level > options.Levels);
        record.Changes.RemoveAll(last => last.Level > options.Levels);
        record.Faults = game.FaultCount;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"Seed {record.Seed}, {record.Strategy} player, {record.LevelsPerDay} levels a day: {record.Days} days, {record.Faults} faults"));
        return record;
    }

    void PlayDay()
    {
        // Before the first step the level is 0 but counts as 1, so 8 levels a day give a target of
        // 9.
        var (end, target) = (game.PlayedSeconds + LongestDaySeconds, Math.Max(1, level.Level) + record.LevelsPerDay);
        visitor.BeginDay();

        // The last win's rewards are waiting at home.
        while (game.PlayedSeconds < end && (level.Level < target || !visitor.IsPlaying))
            Step();
    }

    void Step()
    {
        // Taken before the step, as the totals keep growing and a level gets the differences.
        var (start, restarts, waits) = (game.PlayedSeconds, game.Board.Restarts, visitor.HeartWaits);
        visitor.Step();
        if (visitor.IsLost)
        {
            game.Kill();
            visitor.ForgetScreens();
        }

        // Without a loaded game there is no level to read, so such a step isn't counted.
        if (!WatchedGame.IsLoaded)
            return;

        // The whole step counts for the level that is current after it.
        if (level.Level != PlayedGame.Level)
            record.Levels.Add(level = new EconomyLevel { Level = PlayedGame.Level });

        var seconds = game.PlayedSeconds - start;
        level.Seconds += seconds;
        // Hearts are looked at once, after the step, and the step's time counts in full or not at
        // all.
        level.EndlessSeconds += HeartController.Instance!.isEndlessHeartActive ? seconds : 0;
        level.Restarts += game.Board.Restarts - restarts;
        level.HeartWaits += visitor.HeartWaits - waits;
        (level.Gold, level.Boosters, level.RescueBoosters) = (PlayedGame.Money, EconomyWatch.BoostersHeld, Rescue.Stock);
    }
}
