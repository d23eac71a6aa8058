using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless.HatRush;
using Scripts.HatRush.HatRushLeague;

namespace Player;

/// <summary>
/// Measures where a player who plays half an hour a day finishes a two-day hat rush. It cuts played games into races and enters their
/// wins and stuck boards into the real race, once per league.
/// </summary>
static class HatRushRaces
{
    const float RaceSeconds = 2 * 30 * 60;

    /// <summary>The reward panel and the home page, which a level's own time leaves out.</summary>
    const float SecondsBetweenLevels = 20;

    /// <summary>A game yields a race from every fifth level on.</summary>
    const int LevelsBetweenRaces = 5;

    public static void Report(Options options)
    {
        using var game = new PreparedSave().Start(VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] });
        game.Advance(1);
        foreach (var strategy in options.Strategies)
        {
            var races = WorkerProcesses.PlayAll(strategy, options).SelectMany(RacesOf).ToList();
            Console.WriteLine($"\n{strategy.Name}, {races.Count} races of {options.Games} games");
            if (races.Count == 0)
            {
                Console.WriteLine($"Races start at level {HatRushController.Setup.ActivationCheckPoint}; play more levels.");
                continue;
            }

            Console.WriteLine($"{races.Average(static race => race.Count):0.0} levels per race. Quartiles:");
            Console.WriteLine("league    when stuck  hats         place");
            foreach (var league in Enum.GetValues<HatRushLeagueDifficulty>())
            {
                WriteRow(league, races, givesUp: true);
                WriteRow(league, races, givesUp: false);
            }
        }
    }

    static void WriteRow(HatRushLeagueDifficulty league, List<List<LevelRecord>> races, bool givesUp)
    {
        HatRushTables.Current.Leagues.SavedLeague = league;
        var results = races.ConvertAll(race => Play(race, givesUp));
        Console.WriteLine(
            $"{league,-10}{(givesUp ? "gives up" : "plays on"),-12}{Quartiles(results.Select(static result => result.Hats)),-13}"
            + Quartiles(results.Select(static result => result.Rank)));
    }

    /// <summary>A race that passes the last level goes on with the first; dropping it would leave out the fast ones.</summary>
    static IEnumerable<List<LevelRecord>> RacesOf(GameRecord game)
    {
        var levels = game.Levels.FindAll(static level => level.IsDone && level.Level >= HatRushController.Setup.ActivationCheckPoint);
        for (var first = 0; first < levels.Count; first += LevelsBetweenRaces)
        {
            var seconds = 0f;
            var endless = Enumerable.Range(first, int.MaxValue - first).Select(index => levels[index % levels.Count]);
            yield return [.. endless.TakeWhile(level => (seconds += level.Seconds + SecondsBetweenLevels) <= RaceSeconds)];
        }
    }

    static (int Hats, int Rank) Play(List<LevelRecord> levels, bool givesUp)
    {
        var race = HatRushController.Instance!;
        race.ChangeSession(false);
        SaveLoadController.Delete(SaveLoadController.DataTypes.HATRUSH_RANK);
        if (!race.StartHatRush((int)RaceSeconds))
            throw new InvalidOperationException("The race didn't start.");

        foreach (var level in levels)
        {
            if (givesUp && level.StuckCount > 0)
                race.OnLevelFailed();

            race.ScoreWin();
        }

        Time.WallClockOffset += TimeSpan.FromSeconds(RaceSeconds);
        race.SettleFinalStandings();
        return (race.GetScoreValue(), race.GetPlayerRankValue());
    }

    static string Quartiles(IEnumerable<int> values)
    {
        var sorted = values.Order().ToList();
        return $"{sorted[sorted.Count / 4]}/{sorted[sorted.Count / 2]}/{sorted[3 * sorted.Count / 4]}";
    }
}
