/*
 * Groups the levels of all games into rows of five and prints them as a Markdown table. Each entry
 * of columns carries its title, number format and a function that reduces a list of levels to one
 * value; Write applies it to each strategy's share of the row. The values in a cell follow the
 * order of the strategies, as named in the line above the table.
 */
using System.Globalization;

namespace Player;

/// <summary>Prints one row for every five levels, with a value for each strategy in each cell.</summary>
static class LevelTable
{
    const int LevelsPerRow = 5;

    /// <summary>
    /// Mean and PerHundred build the functions, so a new column needs only an entry here; header,
    /// separator and cells all follow this list.
    /// </summary>
    static readonly (string Title, string Format, Func<List<LevelRecord>, double> Value)[] columns =
    [
        ("Minutes", "0.0", Mean(static level => level.Seconds / 60)),
        ("Moves", "0", Mean(static level => level.Moves)),
        ("Stuck panels", "0", PerHundred(static level => level.StuckCount)),
        ("Restarts", "0", PerHundred(static level => level.Restarts)),
        ("Play-ons", "0", PerHundred(static level => level.PlayOns)),
        ("Boosters used", "0", PerHundred(static level => level.BoostersUsed)),
        ("Boosters owned", "0.0", Mean(static level => level.Boosters)),
        ("Slots bought", "0", PerHundred(static level => level.BoughtSlots)),
        ("Gold held", "0", Mean(static level => level.Gold)),
        ("Tight %", "0", PerHundred(static level => level.IsTight ? 1 : 0)),
    ];

    public static void Write(Strategy[] strategies, List<GameRecord> games)
    {
        // The division gives the true number only if each strategy played equally many games.
        Console.WriteLine($"\n{string.Join(" · ", strategies.Select(static strategy => strategy.Name))}, {games.Count / strategies.Length} games each");
        Console.WriteLine("Stuck panels to boosters used, and slots bought, are per 100 levels. Tight: fewer than ten free places at some time.\n");
        Console.WriteLine($"| Levels | {string.Join(" | ", columns.Select(static column => column.Title))} |");
        Console.WriteLine($"|---|{string.Concat(columns.Select(static _ => "---|"))}");
        // Levels count from 1, hence the subtraction: 1 to 5 give key 0, and 6 to 10 give key 1,
        // printed as 6–10.
        foreach (var row in games.SelectMany(static game => game.Levels.Select(level => (game.Strategy, Level: level)))
            .GroupBy(static played => (played.Level.Level - 1) / LevelsPerRow).OrderBy(static row => row.Key))
        {
            var byStrategy = strategies.Select(strategy => row.Where(played => played.Strategy == strategy.Name).Select(static played => played.Level).ToList()).ToList();
            // A strategy whose games never got this far shows a dash, as Average throws on an
            // empty list.
            var cells = columns.Select(column => string.Join(" · ", byStrategy.Select(levels =>
                levels.Count == 0 ? "–" : column.Value(levels).ToString(column.Format, CultureInfo.InvariantCulture))));
            Console.WriteLine($"| {row.Key * LevelsPerRow + 1}–{(row.Key + 1) * LevelsPerRow} | {string.Join(" | ", cells)} |");
        }
    }

    static Func<List<LevelRecord>, double> Mean(Func<LevelRecord, double> value) => levels => levels.Average(value);

    /// <summary>
    /// For a value of 0 or 1 this is a percentage; for a count, 3 restarts in 12 levels give 25.
    /// </summary>
    static Func<List<LevelRecord>, double> PerHundred(Func<LevelRecord, double> value) => levels => 100 * levels.Average(value);
}
