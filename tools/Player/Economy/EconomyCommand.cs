/*
 * Run plays every combination of strategy, levels a day and seed, each in a process of its own,
 * and prints one table for each kind of player. PlayInWorker starts this program again with the
 * command "play-economy"; Play is what that process runs, and it answers with a record as JSON on
 * standard output. Write then puts the levels of a group's games into columns of ten and prints
 * averages per level.
 */
using System.Diagnostics;
using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Plays several games and prints what each feature pays beside what the levels need.</summary>
static class EconomyCommand
{
    const int LevelsPerColumn = 10;
    const int SecondsPerMinute = 60;

    public static void Run(EconomyOptions options, string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        // All strategies meet the same seeds, which makes their tables comparable. Two strategies,
        // two numbers of levels a day and four games make 16 games.
        var work = from strategy in options.Strategies
                   from levelsPerDay in options.LevelsPerDay
                   from seed in Enumerable.Range(options.Seed, options.Games)
                   select (Strategy: strategy, Seed: seed, LevelsPerDay: levelsPerDay);
        // AsOrdered keeps the tables in the order of the options, whichever game ends first.
        // OfType drops the null of a game that broke off, so averages cover the finished ones.
        var games = work.AsParallel().AsOrdered().WithDegreeOfParallelism(options.Parallel).WithMergeOptions(ParallelMergeOptions.FullyBuffered)
            .Select(game => PlayInWorker(game.Strategy, game.Seed, game.LevelsPerDay, arguments)).OfType<EconomyRecord>().ToList();
        foreach (var group in games.GroupBy(static game => (game.Strategy, game.LevelsPerDay)))
            Write($"{group.Key.Strategy} player, {group.Key.LevelsPerDay} levels a day", [.. group]);
    }

    /// <summary>The worker's entry point: ends with the record as one line of JSON.</summary>
    public static void Play(Strategy strategy, int seed, int levelsPerDay, EconomyOptions options)
    {
        // The worker is a separate process, so the culture set in Run doesn't reach it.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.WriteLine(Json.Write(EconomyPlay.Play(strategy, seed, levelsPerDay, options)));
    }

    static EconomyRecord? PlayInWorker(Strategy strategy, int seed, int levelsPerDay, string[] arguments)
    {
        // The user's own arguments are passed on, so that the worker reads the same options.
        using var worker = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["play-economy", strategy.Name, $"{seed}", $"{levelsPerDay}", .. arguments])
        {
            RedirectStandardOutput = true,
        })!;
        EconomyRecord? record = null;
        // The output is read to its end before waiting for the exit, as a worker with a full pipe
        // would wait forever. Lines that don't start with a brace are messages and are passed
        // through.
        while (worker.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith('{'))
                record = Json.Read<EconomyRecord>(line);
            else
                Console.WriteLine(line);
        }

        worker.WaitForExit();
        if (record is null)
            Console.WriteLine($"The {strategy.Name} game with seed {seed} and {levelsPerDay} levels a day broke off");

        return record;
    }

    static void Write(string player, List<EconomyRecord> games)
    {
        // A lookup gives an empty sequence for a missing key, so a column without changes shows 0.
        var levels = games.SelectMany(static game => game.Levels).ToLookup(static level => ColumnOf(level.Level));
        var columns = levels.Select(static column => column.Key).Order().ToList();
        void WriteRow(string title, Func<int, double> value) =>
            Console.WriteLine($"{title,-30}{string.Concat(columns.Select(column => $"{value(column),8:0.#}"))}");
        void WritePerLevel(string title, Func<EconomyLevel, double> value) => WriteRow(title, column => levels[column].Average(value));

        Console.WriteLine($"\n{player}, {games.Count} games of {games.Average(static game => game.Days):0.#} days");
        Console.WriteLine($"{"per level, up to level",-30}{string.Concat(columns.Select(static column => $"{(column + 1) * LevelsPerColumn,8}"))}");
        foreach (var (title, scale, isOfKind) in ((string, double, Func<ItemName, bool>)[])
                 [
                     ("gold", 1, static item => item == ItemName.money),
                     ("boosters", 1, static item => item is not (ItemName.money or ItemName.heart or ItemName.heart_with_second)),
                     ("endless hearts, minutes", SecondsPerMinute, static item => item == ItemName.heart_with_second),
                 ])
        {
            var changes = games.SelectMany(static game => game.Changes).Where(change => isOfKind(change.Item)).ToList();
            // True sorts first in descending order, so what is earned comes before what is spent.
            foreach (var direction in changes.GroupBy(static change => change.Amount > 0).OrderByDescending(static direction => direction.Key))
            {
                void WriteChanges(string name, IEnumerable<EconomyChange> entries)
                {
                    var amounts = entries.ToLookup(static entry => ColumnOf(entry.Level), entry => Math.Abs(entry.Amount) / scale);
                    // Divides by all levels played in the column, also those without such a
                    // change. 300 gold over four games of ten levels shows as 7.5.
                    WriteRow(name, column => amounts[column].Sum() / levels[column].Count());
                }

                WriteChanges($"{title} {(direction.Key ? "earned" : "spent")}", direction);
                foreach (var source in direction.GroupBy(static change => change.Source).OrderByDescending(static source => source.Sum(static change => Math.Abs(change.Amount))))
                    WriteChanges($"    {source.Key}", source);

                // Of the three kinds, only the boosters include the hammer, so they alone are also
                // split by item.
                foreach (var item in isOfKind(ItemName.hammer) ? direction.GroupBy(static change => change.Item) : [])
                    WriteChanges($"    = {item.Key}", item);
            }
        }

        WritePerLevel("gold held", static level => level.Gold);
        WritePerLevel("boosters held", static level => level.Boosters);
        WritePerLevel("    for stuck boards", static level => level.RescueBoosters);
        WritePerLevel("minutes played", static level => level.Seconds / SecondsPerMinute);
        // The mean of each level's own percentage, so a short level weighs as much as a long one.
        WritePerLevel("    % with endless hearts", static level => 100 * level.EndlessSeconds / level.Seconds);
        WritePerLevel("lost tries per 100 levels", static level => 100 * level.Restarts);
        WritePerLevel("heart waits per 100 levels", static level => 100 * level.HeartWaits);
    }

    /// <summary>
    /// Levels 1 to 10 fall into column 0 and level 11 into column 1. The heading shows the last
    /// level of each, such as 10 for column 0.
    /// </summary>
    static int ColumnOf(int level) => (level - 1) / LevelsPerColumn;
}
