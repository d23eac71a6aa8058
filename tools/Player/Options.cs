/*
 * Turns the command line of the player program into one immutable set of settings. Read starts
 * from the defaults and hands the arguments to With in pairs of name and value; With returns a
 * changed copy, or null for a pair it can't accept. A null ends the reading, so a caller gets
 * either complete settings or nothing. The main play runs by these settings, and the race reports
 * read the same options after their command word.
 */
namespace Player;

/// <summary>Command-line options.</summary>
sealed record Options
{
    public const string Help = """
        Plays many new games by the real rules and says for every five levels how long they take, how tight the board gets, and what help the
        players need. Then it checks the levels against our targets. Players use boosters and the rented slot when nothing else helps, pay for
        playing on, and wait for hearts. Ads, gifts, events and purchases are not counted.

            --games 24                        per strategy
            --levels 100                      to the end of this level
            --strategies careful,average      of casual, average, careful, one-move, combo
            --each-level on                   also prints a line for each level
            --seed 1                          of the first game; the others count on from there
            --dda-version 1                   of the difficulty engine; 1 always plays at medium
            --elements off                    plays without special coins and slots; "both" compares each kind's levels
            --parallel 4                      worker processes

        With "hat-rush" before these options, it says where the players finish in each league of the hat rush instead,
        and with "combo-rush" in each scenario of the combo rush.

        With "races" instead, it says where they finish in the car race, which begins at level 10, and in each stage of the other races, which
        begin at level 36, after playing for 20 to 75 minutes:

            races --levels 50 --games 20 --strategies average

        Or runs a soak test that closes and kills the program at random moments and reports any lost state:

            --soak 300                        number of levels
            --seed 1

        Or uses boosters and the rented slot at random moments and reports lost coins, wrong charges and a locked booster bar:

            --hasty 3000                      number of actions
            --seed 1
        """;

    /// <summary>0 = none.</summary>
    public int SoakTest { get; init; }

    /// <summary>0 = none.</summary>
    public int HastyActions { get; init; }

    /// <summary>Null = the served one.</summary>
    public int? DDAVersion { get; init; }

    /// <summary>
    /// Program turns false into an environment variable, which a PlayedGame checks when it is
    /// created. It stays true for "both", whose first run plays with elements.
    /// </summary>
    public bool HasElements { get; init; } = true;

    /// <summary>Plays everything once more without elements.</summary>
    public bool ComparesElements { get; init; }

    public bool ShowsEachLevel { get; init; }

    public int Games { get; init; } = 24;

    public int Levels { get; init; } = 100;

    public Strategy[] Strategies { get; init; } = [Strategy.Casual, Strategy.Average, Strategy.Careful];

    public int Seed { get; init; } = 1;

    /// <summary>
    /// Half the processors, but at least one: 8 give 4, while a single one gives 1 / 2 = 0, which
    /// Max raises to 1.
    /// </summary>
    public int Parallel { get; init; } = Math.Max(1, Environment.ProcessorCount / 2);

    /// <summary>
    /// No arguments give the defaults, and a repeated option keeps its last value. A name without a
    /// value gives null: in "--games 10 --levels" the first pair is read, but at i = 2 there is no
    /// argument 3.
    /// </summary>
    public static Options? Read(string[] arguments)
    {
        Options? options = new();
        for (var i = 0; i < arguments.Length && options is not null; i += 2)
            options = i + 1 < arguments.Length ? options.With(arguments[i], arguments[i + 1]) : null;

        return options;
    }

    Options? With(string option, string value)
    {
        // Options whose values are words must come before the number check below, which would
        // refuse them. One unknown name refuses the whole list.
        if (option == "--strategies")
            return value.Split(',').Select(Strategy.Named).ToArray() is var strategies && strategies.All(static strategy => strategy is not null) ? this with { Strategies = strategies! } : null;

        // Sets both flags at once, so a later "--elements" fully replaces an earlier one: "on"
        // gives true and false, "off" false and false, "both" true and true.
        if (option == "--elements")
            return value is "on" or "off" or "both" ? this with { HasElements = value != "off", ComparesElements = value == "both" } : null;

        if (option == "--each-level")
            return value is "on" or "off" ? this with { ShowsEachLevel = value == "on" } : null;

        // Zero is refused like text, negative numbers and those too large for an int. So 0 in
        // SoakTest or HastyActions can only mean that the option wasn't given.
        if (!int.TryParse(value, out var number) || number < 1)
            return null;

        return option switch
        {
            "--soak" => this with { SoakTest = number },
            "--hasty" => this with { HastyActions = number },
            "--dda-version" => this with { DDAVersion = number },
            "--games" => this with { Games = number },
            "--levels" => this with { Levels = number },
            "--seed" => this with { Seed = number },
            "--parallel" => this with { Parallel = number },
            _ => null,
        };
    }
}
