/*
 * Runs one game per seed, gathers a WeeksRecord from each and prints the tables that compare them.
 * Run plays the seeds in this process, or starts a worker process per seed when options.Parallel
 * is above 1. A worker enters through Play, which prints the finished record as JSON on standard
 * output, where PlayInWorker picks it out from the ordinary messages. The Write methods only read
 * the collected records, and Run turns faults, gaps and reports into one pass or fail.
 */
using System.Diagnostics;
using System.Globalization;

namespace Player;

/// <summary>Plays several seeds and prints what was met, how far apart two levels are, the flow of gold and the hardest levels.</summary>
static class WeeksCommand
{
    const int LevelsPerColumn = 20;
    const int HardestLevels = 12;

    /// <summary>Games with different first days, which together cross the whole calendar.</summary>
    const int GamesForCalendar = 4;

    /// <returns>True if there was no fault.</returns>
    public static bool Run(WeeksOptions options, string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        // Parallel games get a process each, which keeps the static state they read, such as
        // HeartController.Instance, apart. AsOrdered returns the records in the order of the
        // seeds, whichever worker ends first.
        var games = options.Parallel == 1
            ? options.Seeds.Select(seed => WeeksPlay.Play(seed, options)).ToList()
            : [.. options.Seeds.AsParallel().AsOrdered().WithDegreeOfParallelism(options.Parallel).Select(seed => PlayInWorker(seed, arguments))];
        WriteMet("first met", games.SelectMany(static game => game.Met));
        WriteMet("calendar", games.SelectMany(static game => game.Variants));
        // A variant counts as missed only if no game met it, so one game can make up for another.
        var missed = games.SelectMany(static game => game.Calendar).Except(games.SelectMany(static game => game.Variants.Keys)).ToList();
        Console.WriteLine($"never met: {(missed.Count == 0 ? "none" : string.Join(", ", missed))}");
        WriteGold(games);
        WriteHardestLevels(games);
        Console.WriteLine($"\nmission events\n{string.Join('\n', games.SelectMany(static game => game.Missions.Values))}");
        // BreakReport.Write stands on the left because || would skip it, and its printing, if
        // IsFast came first. The &= below does not short-circuit, so the rhythm report is always
        // printed too, and its result counts even at a fast pace.
        var isQuick = BreakReport.Write([.. games.SelectMany(static game => game.Breaks)]) || options.IsFast;
        isQuick &= RhythmReport.Write(games);
        var faults = games.Sum(static game => game.Faults);
        Console.WriteLine($"\nOut of hearts on {games.Sum(static game => game.DaysOutOfHearts)} of {games.Count * options.Days} days. Faults: {faults}");
        // Faults fail a run of any length. The two reports count only from 28 days on, and missed
        // variants only if there are also at least four games: with 28 days and 3 games they are
        // printed but do not fail the run.
        return faults == 0 && (!options.IsLong || isQuick) && (!options.IsLong || games.Count < GamesForCalendar || missed.Count == 0);
    }

    /// <summary>The worker's entry point: ends with the record as one line of JSON.</summary>
    public static void Play(int seed, WeeksOptions options)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.WriteLine(Json.Write(WeeksPlay.Play(seed, options)));
    }

    static WeeksRecord PlayInWorker(int seed, string[] arguments)
    {
        using var worker = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["play-weeks", $"{seed}", .. arguments]) { RedirectStandardOutput = true })!;
        WeeksRecord? record = null;
        // Reads to the end of the output before WaitForExit, since a worker that fills the pipe
        // would block while this process waits for it. A line that starts with a brace is taken
        // for the record, so no other message of a worker may start with one.
        while (worker.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith('{'))
                record = Json.Read<WeeksRecord>(line);
            else
                Console.WriteLine(line);
        }

        worker.WaitForExit();
        if (record is null)
            Console.WriteLine($"FAULT: the game with seed {seed} broke off");

        // A worker that ends without a record counts as one fault, which makes Run return false.
        return record ?? new WeeksRecord { Seed = seed, Faults = 1 };
    }

    static void WriteMet(string title, IEnumerable<KeyValuePair<string, MetFeature>> met)
    {
        Console.WriteLine($"\n{title,-28}{"games",6}{"day",8}{"level",10}");
        foreach (var feature in met.GroupBy(static item => item.Key, static item => item.Value).OrderBy(static feature => feature.Average(static item => item.Level)))
        {
            Console.WriteLine($"{feature.Key,-28}{feature.Count(),6}{Range(feature.Select(static item => item.Day)),8}"
                + $"{Range(feature.Select(static item => item.Level)),10}");
        }
    }

    /// <summary>
    /// Equal ends collapse into one number: 3, 7, 5 gives "3-7", and 4, 4 gives "4". An empty
    /// sequence would throw in Min.
    /// </summary>
    static string Range(IEnumerable<int> values) => string.Join('-', new[] { values.Min(), values.Max() }.Distinct());

    static void WriteGold(List<WeeksRecord> games)
    {
        // A column holds one entry for each level of each game, so its count is the number of
        // levels played in it. Dividing by that count gives an average per level: 400 gold in a
        // column that two games crossed for 10 levels each prints as 20.
        var columns = games.SelectMany(static game => game.SecondsByLevel.Keys).GroupBy(ColumnOf).OrderBy(static column => column.Key).ToList();
        void WriteRow(string title, IEnumerable<(int Level, double Amount)> entries) => Console.WriteLine($"{title,-44}" + string.Concat(
            columns.Select(column => $"{entries.Where(entry => ColumnOf(entry.Level) == column.Key).Sum(static entry => entry.Amount) / column.Count(),8:0.#}")));

        var gold = games.SelectMany(static game => game.Gold).ToList();
        Console.WriteLine($"\n{"gold per level, up to level",-44}{string.Concat(columns.Select(static column => $"{(column.Key + 1) * LevelsPerColumn,8}"))}");
        foreach (var direction in gold.GroupBy(static entry => entry.Amount > 0 ? "earned" : "spent").OrderBy(static direction => direction.Key))
        {
            WriteRow(direction.Key, direction.Select(static entry => (entry.Level, (double)Math.Abs(entry.Amount))));
            foreach (var source in direction.GroupBy(static entry => entry.Source).OrderBy(static source => source.Key))
                WriteRow($"    {source.Key}", source.Select(static entry => (entry.Level, (double)Math.Abs(entry.Amount))));
        }

        // Each stuck board weighs 100, so the average per level becomes a rate: 3 stuck boards in
        // 60 levels print as 5.
        WriteRow("stuck boards per 100 levels", games.SelectMany(static game => game.StuckLevels).Select(static level => (level, 100.0)));
        WriteRow("minutes per level", games.SelectMany(static game => game.SecondsByLevel).Select(static level => (level.Key, level.Value / 60)));
    }

    /// <summary>
    /// Levels 1 to 20 fall into column 0 and level 21 opens column 1; the header prints the last
    /// level of each column.
    /// </summary>
    static int ColumnOf(int level) => (level - 1) / LevelsPerColumn;

    static void WriteHardestLevels(List<WeeksRecord> games)
    {
        Console.WriteLine("\nlongest levels  games  minutes  stuck boards");
        // The average covers only the games that spent time on the level, so a level that a single
        // game reached can lead the list.
        foreach (var level in games.SelectMany(static game => game.SecondsByLevel).GroupBy(static level => level.Key, static level => level.Value / 60)
            .OrderByDescending(static level => level.Average()).Take(HardestLevels))
        {
            var stuck = games.Sum(game => game.StuckLevels.Count(stuckLevel => stuckLevel == level.Key));
            Console.WriteLine($"{level.Key,14}{level.Count(),7}{level.Average(),9:0.0}{(double)stuck / level.Count(),14:0.0}");
        }
    }
}
