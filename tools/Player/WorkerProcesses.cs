using System.Diagnostics;

namespace Player;

/// <summary>Runs games in worker processes, as one process can only run one game at a time.</summary>
static class WorkerProcesses
{
    /// <summary>A RAM disk for the saves, if the machine has one.</summary>
    const string FolderInMemory = "/dev/shm";

    const int MaxGamesPerWorker = 4;

    public static List<GameRecord> PlayAll(Strategy strategy, Options options) => PlayAll([strategy], options);

    /// <summary>Plays the games of all strategies, a few in each process.</summary>
    public static List<GameRecord> PlayAll(IEnumerable<Strategy> strategies, Options options)
    {
        var share = Math.Clamp(options.Games / options.Parallel, 1, MaxGamesPerWorker);
        var work = from strategy in strategies
                   from start in Enumerable.Range(0, (options.Games + share - 1) / share).Select(worker => worker * share)
                   select (Strategy: strategy, Seed: options.Seed + start, Count: Math.Min(share, options.Games - start));
        return
        [
            .. work.AsParallel().AsOrdered().WithDegreeOfParallelism(options.Parallel).WithMergeOptions(ParallelMergeOptions.FullyBuffered)
                .SelectMany(part => RunWorker(part.Strategy, part.Seed, part.Count, options.Levels)),
        ];
    }

    /// <summary>The worker's entry point: prints one JSON line per game.</summary>
    public static void Play(Strategy strategy, int seed, int count, int levels)
    {
        for (var game = seed; game < seed + count; game++)
            Console.WriteLine(Json.Write(new Session(strategy, game, levels).Play()));
    }

    static List<GameRecord> RunWorker(Strategy strategy, int seed, int count, int levels)
    {
        using var worker = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["play", strategy.Name, $"{seed}", $"{count}", $"{levels}"])
        {
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_TieredPGO"] = "0", ["TMPDIR"] = Directory.Exists(FolderInMemory) ? FolderInMemory : Path.GetTempPath() },
        })!;
        var games = new List<GameRecord>();
        while (worker.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith('{'))
                games.Add(Json.Read<GameRecord>(line)!);
            else
                Console.Error.WriteLine(line);
        }

        worker.WaitForExit();
        if (games.Count < count)
            Console.Error.WriteLine($"{strategy.Name}: the game with seed {seed + games.Count} broke off, and {count - games.Count - 1} after it were not played");

        return games;
    }
}
