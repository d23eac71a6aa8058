/*
 * Builds a Markdown table on the console, with one row for all obstacles together and one for each
 * kind of element met. Write pools all strategies' games to find the levels that have an element,
 * then hands these level numbers to Tight twice: once for the games with elements, once for the
 * plain ones. Both percentages in a row thus cover the same levels.
 */
using System.Globalization;

namespace Player;

/// <summary>Says for each special coin and slot how long it stays, and how often its levels get tight with and without elements.</summary>
static class ElementComparison
{
    /// <summary>Rainbow coins help, all others are obstacles.</summary>
    const string Helper = nameof(Quenmarsh.Vellacor.Endless.VudoUsageType.Rainbow);

    public static void Write(Strategy[] strategies, List<GameRecord> games, List<GameRecord> plain)
    {
        var levels = games.SelectMany(static game => game.Levels).Where(static level => level.Level >= LevelTargets.FirstCountedLevel).ToLookup(static level => level.Level);
        Console.WriteLine("\nA level has an element if half of the games or more met it there.\n");
        Console.WriteLine("| Element | Levels | Actions | Tight % | Tight % without any element (clearly less) |\n|---|---|---|---|---|");
        // Takes the largest count, not the sum, because one action can see several obstacles: 6
        // actions with frost and 4 with rope give 6.
        WriteRow("any obstacle", static level => level.Elements.Where(static element => element.Key != Helper).Select(static element => element.Value).DefaultIfEmpty().Max());
        foreach (var kind in levels.SelectMany(static level => level).SelectMany(static level => level.Elements.Keys).Distinct().Order())
            WriteRow(kind, level => level.Elements.GetValueOrDefault(kind));

        void WriteRow(string title, Func<LevelRecord, int> actionsOf)
        {
            // Doubling avoids rounding: 3 of 6 plays are enough, 2 of 5 are not, as 4 < 5.
            var counted = levels.Where(level => level.Count(played => actionsOf(played) > 0) * 2 >= level.Count()).Select(static level => level.Key).ToHashSet();
            // Plays that never met the element count as 0 here, and DefaultIfEmpty keeps Average
            // from throwing when no level qualifies.
            var actions = levels.Where(level => counted.Contains(level.Key)).SelectMany(static level => level).Select(actionsOf).DefaultIfEmpty().Average();
            Console.WriteLine($"| {title} | {counted.Count} | {Text(actions)} | {Tight(games, counted)} | {Tight(plain, counted)} |");
        }

        string Tight(List<GameRecord> played, HashSet<int> counted) => string.Join(" · ", strategies.Select(strategy =>
            Text(LevelTargets.TightPercentage(played.Where(game => game.Strategy == strategy.Name).SelectMany(static game => game.Levels).Where(level => counted.Contains(level.Level))))));
    }

    static string Text(double value) => value.ToString("0", CultureInfo.InvariantCulture);
}
