/*
 * Plays each chosen player into a folder, exports the progress and lets one shared DamagedProgress
 * damage that text many times. Its counters run on over all players and decide the exit code: 0
 * without faults, 1 with some, while bad arguments give 2. A timer watches the step in progress
 * meanwhile.
 */
using System.Diagnostics;
using Game.Tests;

const string Help = """
    Damages the progress of prepared players and computes all hashes again. Each text must be refused with a reason, or give a game that plays:
    every page of the home page opens, some moves are played, and the progress can be exported again.

        --count 2000                      texts
        --seed 1
        --players 20                      that many of the twenty
        --changes 20                      accepted changes that go into one game
    """;
const int LongestStepSeconds = 120;
const int ListedReasons = 40;

var options = new Dictionary<string, int> { ["--count"] = 2000, ["--seed"] = 1, ["--players"] = ProgressPlayers.All.Count, ["--changes"] = 20 };
// An odd argument count leaves a last chunk of one element, which fails the pattern and prints the
// help.
foreach (var pair in args.Chunk(2))
{
    if (pair is not [var name, var text] || !options.ContainsKey(name) || !int.TryParse(text, out var value) || value < 1)
    {
        Console.Error.WriteLine(Help);
        return 2;
    }

    options[name] = value;
}

var started = Stopwatch.GetTimestamp();
var damage = new DamagedProgress(options["--seed"], options["--changes"], Console.WriteLine);
// A step that hangs never returns to the loop below, so the timer has to end the whole process
// from another thread.
using var watchdog = new Timer(_ =>
{
    if (Stopwatch.GetElapsedTime(damage.CurrentSince).TotalSeconds > LongestStepSeconds)
        Environment.FailFast($"This never ends: {damage.Current}");
}, null, 1000, 1000);

ProgressPlayer[] players = [.. ProgressPlayers.All];
new Random(options["--seed"]).Shuffle(players);
players = players[..Math.Min(players.Length, options["--players"])];
foreach (var (index, player) in players.Index())
{
    using var folder = ProgressFolder.Play(player);
    // Subtracting the texts done so far from a running goal spreads the rounding: 2000 texts for 3
    // players have the goals 666, 1333 and 2000.
    damage.Damage(player.Name, folder, folder.Export(), options["--count"] * (index + 1) / players.Length - damage.Texts);
    Console.WriteLine($"{Stopwatch.GetElapsedTime(started):hh\\:mm\\:ss} {player.Name}: {damage.Texts} texts, {damage.Refused} refused, {damage.Games} games played, {damage.Faults} faults");
}

Console.WriteLine();
foreach (var (reason, times) in damage.Reasons.OrderByDescending(static reason => reason.Value).Take(ListedReasons))
    Console.WriteLine($"{times,7} {reason}");

return damage.Faults == 0 ? 0 : 1;
