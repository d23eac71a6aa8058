namespace Player;

/// <summary>What the players were asked for.</summary>
sealed record Options
{
    public const string Help = """
        Plays many games by the real rules and says how long each level takes, and on how many boards nothing can be done any more.

            --games 100                       for each way to play
            --levels 24                       to the end of this level
            --minds careful,average,casual    the ways to play
            --seed 1                          of the first game; the others count on from there
            --side-by-side 4                  as many at once

        Or plays an evening on which the program is closed and killed at any moment, and says what a player would have lost:

            --evening 300                     so many levels
            --seed 1
        """;

    /// <summary>0 = none.</summary>
    public int Evening { get; init; }

    public int Games { get; init; } = 100;

    public int Levels { get; init; } = 24;

    public Strategy[] Strategies { get; init; } = Strategy.All;

    public int Seed { get; init; } = 1;

    public int SideBySide { get; init; } = Math.Max(1, Environment.ProcessorCount / 2);

    public static Options? Read(string[] arguments)
    {
        Options? options = new();
        for (var i = 0; i < arguments.Length && options is not null; i += 2)
            options = i + 1 < arguments.Length ? options.With(arguments[i], arguments[i + 1]) : null;

        return options;
    }

    Options? With(string option, string value)
    {
        if (option == "--minds")
            return value.Split(',').Select(Strategy.Named).ToArray() is var minds && minds.All(static mind => mind is not null) ? this with { Strategies = minds! } : null;

        if (!int.TryParse(value, out var number) || number < 1)
            return null;

        return option switch
        {
            "--evening" => this with { Evening = number },
            "--games" => this with { Games = number },
            "--levels" => this with { Levels = number },
            "--seed" => this with { Seed = number },
            "--side-by-side" => this with { SideBySide = number },
            _ => null,
        };
    }
}
