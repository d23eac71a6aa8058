/*
 * Holds the settings of an economy run and reads them from pairs of option and value. Read starts
 * with the defaults and lets With return a changed copy for each pair, so a repeated option takes
 * its last value. One bad pair makes the whole result null.
 */
namespace Player;

/// <summary>Command-line options of the "economy" command.</summary>
sealed record EconomyOptions
{
    public const string Help = """
        "economy" plays a fresh installation with all its events, some levels a day and without purchases. For every ten levels it says how
        much gold, how many boosters and how much time with endless hearts each feature pays, and how much of it the levels need:

            --levels 100                      to the end of this level
            --strategies casual,average       who plays
            --per-day 8,20                    levels a day; plays every game once for each number
            --games 4                         for each number; the first days of four games in a row are two months apart
            --seed 1                          of the first game
            --ads 0                           the percentage of rewarded ads that the player takes
            --parallel 2                      games at the same time
        """;

    public int Levels { get; init; } = 100;

    public Strategy[] Strategies { get; init; } = [Strategy.Casual, Strategy.Average];

    public int[] LevelsPerDay { get; init; } = [8, 20];

    public int Games { get; init; } = 4;

    public int Seed { get; init; } = 1;

    public int AdPercent { get; init; }

    public int Parallel { get; init; } = 2;

    public static EconomyOptions? Read(string[] arguments)
    {
        EconomyOptions? options = new();
        // An odd number of arguments leaves a last chunk of one, which doesn't match the pattern.
        // Once the options are null, they stay null through the remaining pairs.
        foreach (var pair in arguments.Chunk(2))
            options = pair is [var option, var value] ? options?.With(option, value) : null;

        return options;
    }

    EconomyOptions? With(string option, string value)
    {
        // Names that aren't known are dropped, and the option fails if none is left.
        if (option == "--strategies")
            return value.Split(',').Select(Strategy.Named).OfType<Strategy>().ToArray() is { Length: > 0 } strategies ? this with { Strategies = strategies } : null;

        // Text that isn't a number becomes -1, which every pattern below refuses: "8,x" gives 8
        // and -1, so "--per-day" fails.
        var numbers = Array.ConvertAll(value.Split(','), static text => int.TryParse(text, out var number) ? number : -1);
        // The list patterns want exactly one number, so "--levels 50,60" gives null. "--per-day"
        // takes several.
        return (option, numbers) switch
        {
            ("--per-day", _) when Array.TrueForAll(numbers, static number => number > 0) => this with { LevelsPerDay = numbers },
            ("--levels", [> 0]) => this with { Levels = numbers[0] },
            ("--games", [> 0]) => this with { Games = numbers[0] },
            ("--seed", [> 0]) => this with { Seed = numbers[0] },
            ("--parallel", [> 0]) => this with { Parallel = numbers[0] },
            ("--ads", [>= 0 and <= 100]) => this with { AdPercent = numbers[0] },
            _ => null,
        };
    }
}
