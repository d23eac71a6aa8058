using System.Globalization;

namespace Player;

/// <summary>Copies of the data folder from the end of a day of play, as a kill leaves it.</summary>
static class KeptDay
{
    const string TimeFormat = "yyyyMMdd'T'HHmmss'Z'";

    public static void Keep(WatchedGame game, int day, string folder)
    {
        game.Game.Host.FinishJobs();
        var time = game.Game.Host.Utc.ToString(TimeFormat, CultureInfo.InvariantCulture);
        Copy(game.Game.Host.DataFolder, Path.Combine(folder, $"{game.Seed:00}-{day:00}-{time}"));
    }

    /// <summary>Begins with another of the kept days for each seed, at the time when it was kept.</summary>
    public static WatchedGame Open(int seed, WeeksOptions options, string folder)
    {
        var kept = Directory.GetDirectories(folder).Order(StringComparer.Ordinal).ToArray();
        new Random(0).Shuffle(kept);
        var chosen = kept[(seed - 1) % kept.Length];
        var time = DateTime.ParseExact(chosen.Split('-')[^1], TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal);
        var host = new HeadlessHost { StartSeed = seed, Utc = time, DefersJobs = true };
        Copy(chosen, host.DataFolder);
        Console.WriteLine($"Seed {seed} begins with {Path.GetFileName(chosen)}");
        return new WatchedGame(host, options, save: null);
    }

    static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }
}
