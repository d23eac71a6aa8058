using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Player;

/// <summary>
/// Measures where a player who plays half an hour a day finishes a combo rush from Friday to Monday. It cuts played games into weekends
/// and enters their combos, wins and stuck boards into the real race, once per scenario.
/// </summary>
static class ComboRushRaces
{
    const int Days = 3;
    const float SecondsPerDay = 30 * 60;

    /// <summary>The reward panel and the home page, which a level's own time leaves out.</summary>
    const float SecondsBetweenLevels = 20;

    /// <summary>A game yields a weekend from every fifth level on.</summary>
    const int LevelsBetweenRaces = 5;

    /// <summary>How often the rivals move on while the player is away, as any visit home makes them.</summary>
    const int VisitsPerDay = 3;

    const int Scenarios = 5;

    public static void Report(Options options)
    {
        using var game = (new PreparedSave(45) { Time = "Friday 12:00" }).Start(VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] });
        game.Advance(1);
        foreach (var strategy in options.Strategies)
        {
            var weekends = WorkerProcesses.PlayAll(strategy, options).SelectMany(WeekendsOf).ToList();
            Console.WriteLine($"\n{strategy.Name}, {weekends.Count} weekends of {options.Games} games");
            if (weekends.Count == 0)
            {
                Console.WriteLine($"The event starts at level {MergeComboController.MergeComboActivationLevel}; play more levels.");
                continue;
            }

            Console.WriteLine("Quartiles:\nscenario    points               cups        place");
            for (var scenario = 0; scenario < Scenarios; scenario++)
            {
                var results = weekends.ConvertAll(weekend => Play(weekend, scenario));
                MergeComboLoopIndex = scenario;
                Console.WriteLine(
                    $"{MergeComboSettingsProvider.GetSettings().GetScenarioName(),-12}{Quartiles(results.Select(static result => result.Points)),-21}"
                    + $"{Quartiles(results.Select(static result => result.Cups)),-12}{Quartiles(results.Select(static result => result.Place))}");
            }
        }

        var idle = Enumerable.Range(0, 50).Select(static _ => Play([[], [], []], scenario: 2).Place).ToList();
        Console.WriteLine($"\nWithout playing: places {idle.Min()} to {idle.Max()}");
    }

    static IEnumerable<List<List<LevelRecord>>> WeekendsOf(GameRecord game)
    {
        var levels = game.Levels.FindAll(static level => level.IsDone && level.Level >= MergeComboController.MergeComboActivationLevel);
        for (var first = 0; first < levels.Count; first += LevelsBetweenRaces)
        {
            var next = first;
            yield return [.. Enumerable.Range(0, Days).Select(_ => DayOf(levels, ref next))];
        }
    }

    /// <summary>A day that passes the last level goes on with the first.</summary>
    static List<LevelRecord> DayOf(List<LevelRecord> levels, ref int next)
    {
        var day = new List<LevelRecord>();
        for (var seconds = 0f; ; next++)
        {
            var level = levels[next % levels.Count];
            if ((seconds += level.Seconds + SecondsBetweenLevels) > SecondsPerDay)
                return day;

            day.Add(level);
        }
    }

    static (int Points, int Cups, int Place) Play(List<List<LevelRecord>> weekend, int scenario)
    {
        var race = MergeComboRaceController.Instance!;
        MergeComboLoopIndex = scenario;
        MergeComboOfferController.Instance!.BeginCycle();
        MergeComboTargetTimer = CloudEventClock.Now.AddDays(Days);
        foreach (var day in weekend)
        {
            foreach (var level in day)
            {
                if (level.StuckCount > 0)
                    MergeComboPointsController.Instance!.ResetMultiplier();

                foreach (var slots in level.Combos)
                    MergeComboPointsController.Score(slots);

                MergeComboPointsController.StepUp();
                Pass(level.Seconds + SecondsBetweenLevels);
                MergeComboHomePageLastUpdateLevel = 0;
                MergeComboProgress.Instance!.CollectWon();
            }

            for (var visit = 0; visit < VisitsPerDay; visit++)
                Pass((24 * 3600 - SecondsPerDay) / VisitsPerDay);
        }

        return (MergeComboTotalPointsInMenu, race.PlayerScore, race.PlayerNumber + 1);
    }

    static void Pass(float seconds)
    {
        Time.WallClockOffset += TimeSpan.FromSeconds(seconds);
        MergeComboRaceController.Instance!.UpdateRivalRacers();
    }

    static string Quartiles(IEnumerable<int> values)
    {
        var sorted = values.Order().ToList();
        return $"{sorted[sorted.Count / 4]}/{sorted[sorted.Count / 2]}/{sorted[3 * sorted.Count / 4]}";
    }
}
