/*
 * Plays one seeded run per seed, in which random input alternates with a visitor that has to reach
 * a playable board again. Run adds up the faults of the seeds, and Play starts a game, waits until
 * it is loaded and then calls Act for each tap, with ReturnToBoard after every 150th. Choices
 * during play draw on the game's own random numbers, so an added or removed draw changes all that
 * follow. The visitor, the capture and the actions share one WatchedGame, which collects the
 * faults.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>
/// Taps, drags and types at random on a late save, moves the clock, lets the disk refuse, and ends the program. From time to time an ordinary
/// player takes over, and must find the way back to a playable board.
/// </summary>
sealed class Monkey
{
    const int LowestLevel = 25;
    const int HighestLevel = 130;
    const int MaxGold = 6000;
    const int StartDays = 45;
    const int TapsPerRound = 150;
    const int MaxStepsToBoard = 2000;
    const double WinChance = 0.7;

    /// <summary>The moved clock can leave months of unplayed days in the calendar.</summary>
    const int MaxChallengesInRow = 5;

    static readonly DateTime firstDay = new(2026, 12, 20, 0, 0, 0, DateTimeKind.Utc);
    static readonly float[] pauses = [0, 0, 0.1f, 0.3f, 0.6f, 1.2f];
    /// <summary>
    /// The negative hours must stay the last two entries, because the closing action picks from all
    /// but these.
    /// </summary>
    static readonly double[] clockHours = [0.6, 1.1, 5, 13, 25, 49, 24 * 7, 24 * 32, -1.1, -25];

    readonly WatchedGame game;
    readonly Visitor visitor;
    readonly HomeCapture capture;
    readonly HashSet<string> screens = [];
    /// <summary>
    /// Drawn by weight out of a total of 388, so tapping a button has a chance of 220 in 388.
    /// </summary>
    readonly (int Weight, Action Do)[] actions;

    Monkey(WatchedGame game, WeeksOptions options)
    {
        this.game = game;
        visitor = new Visitor(game, options);
        capture = new HomeCapture(game);
        visitor.Challenge.ExpectsWin = false;
        // Method groups such as visitor.Step bind their object here, so the visitor must be
        // created before this list.
        actions =
        [
            (220, TapButton),
            (60, () => game.Game.Tap(RandomPlace())),
            (60, visitor.Step),
            (12, () => game.Game.Drag(RandomPlace(), RandomPlace())),
            (16, PressBack),
            (4, () => game.Game.Type("Zoë <b>{0} 猫")),
            (6, MoveClock),
            (1, game.Kill),
            (2, game.Disk.Begin),
            (6, game.Disk.End),
            (1, () => game.Close(TimeSpan.FromHours(Pick(clockHours[..^2])))),
        ];
    }

    /// <returns>True if there was no fault.</returns>
    public static bool Run(WeeksOptions options) => options.Seeds.Sum(seed => Play(seed, options)) == 0;

    /// <summary>
    /// Level and events are read once the game is loaded and before the first action, which may
    /// already move the clock.
    /// </summary>
    static int Play(int seed, WeeksOptions options)
    {
        using var game = Start(seed, options);
        game.Game.AdvanceUntil(static () => WatchedGame.IsLoaded, atMost: 30);
        var level = PlayedGame.Level;
        var events = string.Join(", ", Enum.GetValues<LiveOpKey>().Where(static key => Cycle.Current(key) is not null));
        var monkey = new Monkey(game, options);
        for (var tap = 1; tap <= options.Taps; tap++)
        {
            monkey.Act();
            if (tap % TapsPerRound == 0)
                monkey.ReturnToBoard();
        }

        Console.WriteLine($"Seed {seed}: from level {level}, {options.Taps} taps on {monkey.screens.Count} screens, {monkey.capture.Count} captures, "
            + $"{game.FaultCount} faults; events at the start: {events}");
        return game.FaultCount;
    }

    /// <summary>
    /// A folder of kept days goes before lead-in days, and a prepared save is used only without
    /// either.
    /// </summary>
    static WatchedGame Start(int seed, WeeksOptions options) =>
        options.SaveFolder is { } folder ? KeptDay.Open(seed, options, folder)
        : options.LeadInDays > 0 ? WeeksPlay.Prepare(seed, options with { Days = options.LeadInDays })
        : StartOnLateSave(seed, options);

    static WatchedGame StartOnLateSave(int seed, WeeksOptions options)
    {
        // The same seed gives the same level (25 to 129), gold (0 to 5999) and starting time, as
        // long as these three draws keep their order.
        var random = new Random(seed);
        var save = PreparedSave.NewPlayer with { Level = random.Next(LowestLevel, HighestLevel), Gold = random.Next(MaxGold), SkipsTutorial = true };
        return new WatchedGame(seed, firstDay.AddDays(StartDays * random.NextDouble()), options, save);
    }

    T Pick<T>(IReadOnlyList<T> items) => items[game.Random.Next(items.Count)];

    Vector2 RandomPlace() => Screen.Size * new Vector2(game.Random.NextSingle(), game.Random.NextSingle());

    void Act()
    {
        var roll = game.Random.Next(actions.Sum(static action => action.Weight));
        visitor.ForgetScreens();
        // Subtracts weights until the roll falls below zero: 230 becomes 10 after the first action
        // and -50 after the second, which is done. The roll is below the total, so an action is
        // always found.
        Array.Find(actions, action => (roll -= action.Weight) < 0).Do();
        game.Game.Advance(Pick(pauses));
        OpenIfClosed();
        // Without a negative amount FirstOrDefault gives a default pair with amount 0, which
        // doesn't match the pattern.
        if (WatchedGame.IsLoaded && Holdings.Items.Zip(Holdings.Read()).FirstOrDefault(static held => held.Second < 0) is (var item, < 0))
            game.Fail($"{Holdings.NameOf(item)} is negative");
    }

    /// <summary>
    /// Runs after each random action and each step of the visitor, as either may have ended the
    /// program.
    /// </summary>
    void OpenIfClosed()
    {
        if (game.Game.Runtime.HasEnded)
            game.Close(TimeSpan.Zero);
    }

    void TapButton()
    {
        // Pick needs at least one item, so a screen without buttons ends the action here.
        if (Tappable.FindAll(game.Game) is not { Count: > 0 } buttons)
            return;

        var button = Pick(buttons);
        screens.Add(button.ScreenName);
        game.Tap(button);
    }

    void PressBack()
    {
        game.Trace("back");
        game.Game.Key(InputKey.Back);
    }

    /// <summary>Time passes while the window is minimised; only the system clock can go back.</summary>
    void MoveClock()
    {
        var hours = Pick(clockHours);
        game.Trace($"clock {hours:+0.#;-0.#} h");
        // Minimise is given seconds, so 5 hours become 18000.
        if (hours > 0 && game.Roll(0.5))
            game.Game.Minimise(3600 * hours);
        else
            game.Game.Host.Utc += TimeSpan.FromHours(hours);
    }

    /// <summary>Often wins the level afterwards, as random taps never would.</summary>
    void ReturnToBoard()
    {
        visitor.ForgetScreens();
        var (steps, lastChallenge) = (0, visitor.Challenge.Begun + MaxChallengesInRow);
        do
        {
            visitor.Choice.AvoidsChallenges = visitor.Challenge.Begun >= lastChallenge;
            visitor.Step();
            OpenIfClosed();
            // A refusing disk counts as being away from home. The capture then falls due again,
            // and the time of its refusals starts over.
            capture.Step(GameStateManager.IsAtHome && !game.Disk.IsRefusing);
        }
        while (!visitor.IsPlaying && !visitor.IsLost && ++steps < MaxStepsToBoard);

        visitor.Choice.AvoidsChallenges = false;
        // The count rises only after a step that neither reached the board nor lost, so success on
        // the 2000th step leaves it at 1999 and isn't reported.
        if (steps == MaxStepsToBoard)
            game.Fail("the board is never reached");

        if (!visitor.IsPlaying)
            game.Kill();
        else if (game.Board.IsIdle && game.Roll(WinChance))
            GameHackController.Instance?.OnClickLevelCompleteButton();
    }
}
