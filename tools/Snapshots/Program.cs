using System.Diagnostics;
using Game.Tests;

const string Help = """
    Damages the progress of twenty prepared players and makes all hashes anew. Each text must be refused with a reason, or give a game
    that plays.

        --count 2000                      texts
        --seed 1
        --changes 8                       accepted changes that go into each game which is started and played
    """;
const int LongestStepSeconds = 120;

var options = new Dictionary<string, int> { ["--count"] = 2000, ["--seed"] = 1, ["--changes"] = 8 };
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
using var watchdog = new Timer(_ =>
{
    if (Stopwatch.GetElapsedTime(damage.CurrentSince).TotalSeconds > LongestStepSeconds)
        Environment.FailFast($"This never ends: {damage.Current}");
}, null, 1000, 1000);

var players = Environment.GetEnvironmentVariable("P") is { } only ? [.. ProgressPlayers.All.Where(p => only.Split(',').Contains(p.Name))] : ProgressPlayers.All;
for (var i = 0; i < players.Count; i++)
{
    using var folder = ProgressFolder.Play(players[i]);
    damage.Damage(players[i].Name, folder, folder.Export(), options["--count"] * (i + 1) / players.Count - options["--count"] * i / players.Count);
    Console.WriteLine($"{Stopwatch.GetElapsedTime(started):hh\\:mm\\:ss} {players[i].Name}: {damage.Texts} texts, {damage.Refused} refused, {damage.Games} games played, {damage.Faults} faults");
}

foreach (var (reason, times) in damage.Reasons.OrderByDescending(static reason => reason.Value).Take(40))
    Console.WriteLine($"{times,7} {reason}");

return damage.Faults == 0 ? 0 : 1;
