/*
 * Pools the level records of many games into a console table with one row per level number, then
 * lists the seeds whose last level stayed undone. Write flattens, groups and sorts the records,
 * and Mean supplies the averaged columns. Each game needs at least one level record, because its
 * last one is read.
 */
using System.Globalization;

namespace Player;

/// <summary>Prints per-level statistics for one strategy.</summary>
static class Report
{
    public static void Write(Strategy strategy, List<GameRecord> games)
    {
        Console.WriteLine();
        Console.WriteLine($"{strategy.Name}, {games.Count} games");
        Console.WriteLine("level  games  coin  minutes  moves  deals  merges  stuck %  bought  difficulty  fails  earned  spent");
        foreach (var level in games.SelectMany(static game => game.Levels).GroupBy(static level => level.Level).OrderBy(static level => level.Key))
        {
            var played = level.ToList();
            // Minutes, moves, deals and merges are averaged over completed records, the other
            // means over all: with 5 records, 4 of them done, games shows 5 but minutes divides by
            // 4.
            var done = played.FindAll(static level => level.IsDone);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{level.Key,5}{played.Count,7}{played.Max(static level => level.HighestCoin),6}{Mean(done, static level => level.Seconds / 60),9:0.0}"
                + $"{Mean(done, static level => level.Moves),7:0}{Mean(done, static level => level.Deals),7:0}{Mean(done, static level => level.Merges),8:0}"
                + $"{100f * played.Count(static level => level.StuckCount > 0) / played.Count,9:0.0}{played.Sum(static level => level.BoughtSlots),8}{Mean(played, static level => level.Difficulty),12:0.0}"
                + $"{Mean(played, static level => level.StuckCount),7:0.00}{Mean(played, static level => level.GoldEarned),8:0}"
                + $"{Mean(played, static level => level.GoldSpent),7:0}"));
        }

        foreach (var game in games.Where(static game => !game.Levels[^1].IsDone))
            Console.WriteLine($"Seed {game.Seed} never got past level {game.Levels[^1].Level}");
    }

    /// <summary>
    /// Average throws on an empty list of floats, so a level that nobody completed shows 0.
    /// </summary>
    static float Mean(List<LevelRecord> levels, Func<LevelRecord, float> value) => levels.Count > 0 ? levels.Average(value) : 0;
}
