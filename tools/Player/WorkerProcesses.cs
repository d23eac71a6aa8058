using System.Diagnostics;

namespace Player;

/// <summary>Shares the games among several processes: each can only run one game at a time.</summary>
static class WorkerProcesses
{
    /// <summary>Where saves cost nothing, if the machine has such a place.</summary>
    const string FolderInMemory = "/dev/shm";

    public static List<GameRecord> Gather(Strategy mind, Options options)
    {
        var share = (options.Games + options.SideBySide - 1) / options.SideBySide;
        var work = from start in Enumerable.Range(0, options.SideBySide).Select(worker => worker * share)
                   where start < options.Games
                   select Task.Run(() => Employ(mind, options.Seed + start, Math.Min(share, options.Games - start), options.Levels));
        return [.. Task.WhenAll(work.ToList()).Result.SelectMany(static games => games)];
    }

    /// <summary>The work of one process: a line for each game.</summary>
    public static void Play(Strategy mind, int seed, int count, int levels)
    {
        for (var game = seed; game < seed + count; game++)
            Console.WriteLine(Json.Write(new Session(mind, game, levels).Play()));
    }

    static List<GameRecord> Employ(Strategy mind, int seed, int count, int levels)
    {
        using var worker = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["play", mind.Name, $"{seed}", $"{count}", $"{levels}"])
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
            Console.Error.WriteLine($"{mind.Name}: the game with seed {seed + games.Count} broke off, and {count - games.Count - 1} after it were not played");

        return games;
    }
}
