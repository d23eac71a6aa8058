/*
 * Prints one line per target, with the aim in the title and a value for each strategy. The public
 * Write lists the targets; the private one picks each strategy's games and passes them to the
 * function that makes the text. Each strategy needs at least one game, and each game at least one
 * level, or Average, Max and the last index throw. ElementComparison shares FirstCountedLevel and
 * TightPercentage.
 */
using System.Globalization;

namespace Player;

/// <summary>Prints what the levels should be like, and what they are.</summary>
static class LevelTargets
{
    /// <summary>The first ten levels are gentle on purpose and don't count as normal ones.</summary>
    public const int FirstCountedLevel = 11;

    const int LongEasyRun = 20;
    const int MaxTries = 5;

    static readonly string[] types = ["normal", "hard", "very hard"];

    public static void Write(Strategy[] strategies, List<GameRecord> games)
    {
        Console.WriteLine();
        // The index in types is the level's Type, so the order of the names must match 0, 1 and 2.
        Write("Tight %, normal / hard / very hard (aim: 1 : 2 : 3)", strategies, games, static played =>
            string.Join(" / ", types.Select((_, type) => Text(TightPercentage(LevelsOf(played).Where(level => level.Type == type))))));
        Write($"% of games with {LongEasyRun} levels in a row that never get tight (at most 33)", strategies, games, static played =>
            Text(100 * played.Average(static game => LongestEasyRun(game) >= LongEasyRun ? 1 : 0)));
        // The first try is no restart, so fewer than 5 restarts means at most 5 tries. One
        // unfinished level is enough to fail the game.
        Write($"% of games that win every level within {MaxTries} tries (at least 95)", strategies, games, static played =>
            Text(100 * played.Average(static game => game.Levels.TrueForAll(static level => level is { IsDone: true, Restarts: < MaxTries }) ? 1 : 0)));
        // The 1 added is the first try. The two maxima are independent and may come from different
        // levels or games.
        Write("Most tries, most deals in one level", strategies, games, static played =>
            $"{played.Max(static game => game.Levels.Max(static level => level.Restarts)) + 1}, {played.Max(static game => game.Levels.Max(static level => level.Deals))}");
        Write("Restarts, play-ons, boosters per game", strategies, games, static played => string.Join(" / ",
            Text(played.Average(static game => game.Levels.Sum(static level => level.Restarts)), "0.0"),
            Text(played.Average(static game => game.Levels.Sum(static level => level.PlayOns)), "0.0"),
            Text(played.Average(static game => game.Levels.Sum(static level => level.BoostersUsed)), "0.0")));
        Write("Gold earned, spent per game", strategies, games, static played => string.Join(" / ",
            Text(played.Average(static game => game.Levels.Sum(static level => level.GoldEarned))),
            Text(played.Average(static game => game.Levels.Sum(static level => level.GoldSpent)))));
        Write("Minutes without a heart per game", strategies, games, static played =>
            Text(played.Average(static game => game.Levels.Sum(static level => level.SecondsWithoutHeart)) / 60));
        // Only a game's last level is looked at; its number is printed once for each game that
        // ended there unfinished.
        Write("Levels never left (none)", strategies, games, static played =>
            string.Join(' ', played.Where(static game => !game.Levels[^1].IsDone).Select(static game => $"{game.Levels[^1].Level}").DefaultIfEmpty("none")));
    }

    static void Write(string title, Strategy[] strategies, List<GameRecord> games, Func<List<GameRecord>, string> value) =>
        Console.WriteLine($"{title}: {string.Join(" · ", strategies.Select(strategy => value(games.FindAll(game => game.Strategy == strategy.Name))))}");

    static IEnumerable<LevelRecord> LevelsOf(List<GameRecord> games) =>
        games.SelectMany(static game => game.Levels).Where(static level => level.Level >= FirstCountedLevel);

    /// <summary>
    /// One tight level in four gives 25. No levels at all give 0, so a 0 may also mean that no
    /// level of that type was played.
    /// </summary>
    public static double TightPercentage(IEnumerable<LevelRecord> levels) => 100 * levels.Select(static level => level.IsTight ? 1.0 : 0).DefaultIfEmpty().Average();

    /// <summary>
    /// Goes through the whole game, the gentle first levels included. A tight level sets the run
    /// back to 0: easy, easy, tight, easy gives runs of 1, 2, 0, 1 and so 2.
    /// </summary>
    static int LongestEasyRun(GameRecord game)
    {
        var (longest, run) = (0, 0);
        foreach (var level in game.Levels)
            longest = Math.Max(longest, run = level.IsTight ? 0 : run + 1);

        return longest;
    }

    static string Text(double value, string format = "0") => value.ToString(format, CultureInfo.InvariantCulture);
}
