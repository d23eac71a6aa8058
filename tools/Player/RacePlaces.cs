using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Player;

/// <summary>
/// Measures where a player finishes in each stage of the races who plays for some time from its start and then closes the game. It enters
/// the levels of played games into the real races, in their first league.
/// </summary>
static class RacePlaces
{
    /// <summary>The reward panel and the home page, which a level's own time leaves out.</summary>
    const float SecondsBetweenLevels = 20;

    const int SecondsPerMinute = 60;
    const int CarRaceLevel = 10;
    const int SimulatorTickSeconds = 30;

    /// <summary>A game yields a race from every third level on.</summary>
    const int LevelsBetweenRaces = 3;

    static readonly int[] minutesPlayed = [20, 40, 60];

    public static void Report(Options options)
    {
        foreach (var strategy in options.Strategies)
        {
            var records = WorkerProcesses.PlayAll(strategy, options).ToList();
            CarRacePlaces.Report([.. records.SelectMany(static record => StartsOf(record, CarRaceLevel))]);

            // The car races ran in games of their own, and there is one at a time.
            using var game = new PreparedSave(Level: 45, Time: "Monday 10:00") { InLevel = true }
                .Start(VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] });
            game.Advance(2);
            RaceManagerBase[] races = [SpaceRaceManager.Instance!, IslandRaceManager.Instance!, BigRaceManager.Instance!];
            var firstLevel = races.Min(static race => race.GetRaceFirstStartTarget());
            var starts = records.SelectMany(record => StartsOf(record, firstLevel)).ToList();
            Console.WriteLine($"\n{strategy.Name}, {starts.Count} starts of {options.Games} games");
            if (starts.Count == 0)
            {
                Console.WriteLine($"Races start at level {firstLevel}; play more levels.");
                continue;
            }

            Console.WriteLine("race         stage  plays   won   places 1 to 5 in %");
            foreach (var race in races)
                WriteRace(game, race, starts);
        }
    }

    static void WriteRace(HeadlessGame game, RaceManagerBase race, List<List<float>> starts)
    {
        var stages = race.DefaultSetup.GetStages(0);
        foreach (var (index, stage) in stages.Index())
        {
            race.SetDebugOverrides([BuiltInSetups.Clone(stage)]);
            foreach (var minutes in minutesPlayed)
            {
                var places = starts.ConvertAll(levels => Play(game, race, levels, minutes * SecondsPerMinute));
                var shares = Enumerable.Range(1, stage.OpponentCount + 1).Select(place => $"{Share(places, place),4:0}");
                Console.WriteLine($"{race.DisplayName,-12} {index + 1,5} {minutes,5}m {Share(places, 1),5:0}%  {string.Concat(shares)}");
            }
        }

        race.SetDebugOverrides(null);
    }

    static double Share(List<int> places, int place) => 100.0 * places.Count(found => found == place) / places.Count;

    /// <summary>The seconds that each level takes, from some level on. A game that ends too early goes on with its first levels.</summary>
    static IEnumerable<List<float>> StartsOf(GameRecord record, int firstLevel)
    {
        var seconds = record.Levels.FindAll(level => level.IsDone && level.Level >= firstLevel)
            .ConvertAll(static level => level.Seconds + SecondsBetweenLevels);
        for (var first = 0; first < seconds.Count; first += LevelsBetweenRaces)
            yield return [.. seconds[first..], .. seconds[..first]];
    }

    /// <returns>The player's place.</returns>
    static int Play(HeadlessGame game, RaceManagerBase race, List<float> levels, int seconds)
    {
        race.StartRace();
        var left = (float)seconds;
        for (var level = 0; left > 0 && race.Engine!.CurrentState == RaceEngineState.Active; level++)
        {
            var length = levels[level % levels.Count];
            for (var passed = 0f; passed < Math.Min(left, length); passed += SimulatorTickSeconds)
            {
                game.Host.Utc += TimeSpan.FromSeconds(Math.Min(SimulatorTickSeconds, Math.Min(left, length) - passed));
                race.ForceSimulatorTick();
                race.Engine.Tick();
            }

            if (left >= length)
                race.Engine.AddPlayerScore(1);

            left -= length;
        }

        if (race.Engine!.CurrentState == RaceEngineState.Active)
            game.Minimise(race.Engine.GetStageRemainingTime().TotalSeconds + 1);

        var place = race.LastOrder;
        race.Engine.ForceFinalize();
        if (race.Engine.CurrentState == RaceEngineState.Cooldown)
            race.Engine.ResetCooldown();

        return place;
    }
}
