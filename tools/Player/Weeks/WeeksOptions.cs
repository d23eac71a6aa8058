/*
 * Turns the command line into an immutable set of options and holds the help text that explains
 * them. Read starts from the defaults and hands each pair of name and value to With, which returns
 * a changed copy, or null for a pair that it does not accept. The derived properties IsLong and
 * Seeds follow from the stored values, so they also hold for a copy made by a with expression.
 * WeeksCommand, WeeksPlay, Visitor and WatchedGame only read the result.
 */
namespace Player;

/// <summary>Command-line options of the "weeks" and "monkey" commands.</summary>
sealed record WeeksOptions
{
    /// <summary>
    /// The defaults, such as 14 days, are typed into this text and not taken from the properties
    /// below, so a change to an initialiser has to be repeated here.
    /// </summary>
    public const string Help = """
        "weeks" plays a fresh installation for 40 minutes a day, through every screen. It reports when each feature was met and where
        the gold came from, and fails on a logged error, a dead end, a reward that differs from what was shown, or an event that takes
        something back, as after a wrong clock or a flight. From 28 days on it must meet every feature and each variant of the calendar,
        and little may stand between two levels:

            --days 14
            --seed 1                          of the first game
            --games 1                         the first days of four games in a row are two months apart
            --parallel 1                      games at the same time
            --buys on                         off: the player buys nothing in the store
            --ads 40                          the percentage of rewarded ads that the player takes
            --mishaps 1                       multiplies how often the player gives up and the program is killed
            --clock wrong                     right: no wrong clocks and no flights
            --pace mixed                      fast: the player always goes straight on to the next level, and taps PLAY at once
            --trace on                        prints every tap outside the board
            --pictures FOLDER                 saves the screen at each fault
            --saves FOLDER                    keeps a copy of the data folder from the end of each day

        "monkey" taps at random on late saves, moves the clock, lets the disk refuse, and kills the program. It takes --seed, --games,
        --trace, --pictures and

            --taps 2000                       per game
            --after 12                        days of ordinary play before, so that the events are under way
            --saves FOLDER                    begins with what "weeks" kept there, another day for each seed

        "devices" plays two devices that share a cloud folder, in turn and at once, with purchases, changes of account, kills, a cloud that
        refuses and gets lost, and a deleted account. It fails if a level or anything else gets lost or is paid twice. At the same time it plays
        short random stories on two devices, and prints the shortest one for each fault. It takes --days, --seed, --games, --mishaps, --trace,
        --pictures and

            --minutes 12                      per day and device
            --stories 2000
            --parallel 1                      stories at the same time

        "stories" plays only these, and takes --stories, --parallel and --seed. --trace on prints what the player has after each step, of one
        story for each of --games. "story" repeats one that was printed:

            story "40, 50: A BuysGold, A SignsIn, B Wins, B SignsIn"
        """;

    public int Days { get; init; } = 14;

    /// <summary>
    /// Must be at least 1, because WeeksPlay.FirstDayOf subtracts 1 before it takes the remainder,
    /// and a seed of 0 would give the index -1.
    /// </summary>
    public int Seed { get; init; } = 1;

    public int Games { get; init; } = 1;

    public int Parallel { get; init; } = 1;

    public int Taps { get; init; } = 2000;

    public int Minutes { get; init; } = 12;

    public int Stories { get; init; } = 2000;

    /// <summary>
    /// Stays 0 unless --after is given, since With accepts only positive numbers for it.
    /// </summary>
    public int LeadInDays { get; init; }

    public int AdPercent { get; init; } = 40;

    /// <summary>
    /// A factor for the chances in WatchedGame.RollMishap: with 10, a chance of 1 in 300 becomes 1
    /// in 30. With refuses 0, so the command line cannot switch mishaps off this way.
    /// </summary>
    public int Mishaps { get; init; } = 1;

    public bool Buys { get; init; } = true;

    public bool HasWrongClocks { get; init; } = true;

    /// <summary>Such a player sees only what comes by itself, and what keeps them from leaving the home page.</summary>
    public bool IsFast { get; init; }

    /// <summary>
    /// Also prints logged warnings, which otherwise pass in silence.
    /// </summary>
    public bool Traces { get; init; }

    public string? PictureFolder { get; init; }

    public string? SaveFolder { get; init; }

    /// <summary>Long enough to meet every feature and what returns each week.</summary>
    public bool IsLong => Days >= 28;

    /// <summary>
    /// Consecutive numbers: seed 3 with 2 games gives 3 and 4.
    /// </summary>
    public IEnumerable<int> Seeds => Enumerable.Range(Seed, Games);

    /// <summary>
    /// Returns null if any pair is refused, and the defaults if there are no arguments. An odd
    /// number of arguments leaves a last chunk of one element, which does not match the pattern and
    /// gives null as well. Once null, the result stays null through the remaining pairs; if an
    /// option is repeated, the last value wins.
    /// </summary>
    public static WeeksOptions? Read(string[] arguments)
    {
        WeeksOptions? options = new();
        foreach (var pair in arguments.Chunk(2))
            options = pair is [var option, var value] ? options?.With(option, value) : null;

        return options;
    }

    /// <summary>
    /// A value that is not a number, or is too large for an int, becomes -1, which no numeric case
    /// accepts; so "--days x" and "--days 0" both end in null, while "--ads 0" is allowed. The
    /// cases with text ignore the number and test the value itself. Names and words must match in
    /// case.
    /// </summary>
    WeeksOptions? With(string option, string value) => (option, int.TryParse(value, out var number) ? number : -1) switch
    {
        ("--days", > 0) => this with { Days = number },
        ("--seed", > 0) => this with { Seed = number },
        ("--games", > 0) => this with { Games = number },
        ("--parallel", > 0) => this with { Parallel = number },
        ("--after", > 0) => this with { LeadInDays = number },
        ("--stories", > 0) => this with { Stories = number },
        ("--taps", > 0) => this with { Taps = number },
        ("--minutes", > 0) => this with { Minutes = number },
        ("--mishaps", > 0) => this with { Mishaps = number },
        ("--ads", >= 0 and <= 100) => this with { AdPercent = number },
        ("--buys", _) when value is "on" or "off" => this with { Buys = value == "on" },
        ("--clock", _) when value is "right" or "wrong" => this with { HasWrongClocks = value == "wrong" },
        ("--pace", _) when value is "mixed" or "fast" => this with { IsFast = value == "fast" },
        ("--trace", _) when value is "on" or "off" => this with { Traces = value == "on" },
        ("--pictures", _) => this with { PictureFolder = value },
        ("--saves", _) => this with { SaveFolder = value },
        _ => null,
    };
}
