/*
 * Simulates car races with recorded level times and prints how often the player takes each place.
 * Every inner list in starts holds one player's level lengths in seconds. Report runs them all for
 * each race number and playing time in a single game, whose clock Play moves on so that the rivals
 * advance; PlaceOf then asks the race for the player's rank.
 */
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;

namespace Player;

/// <summary>Like <see cref="RacePlaces"/>, for the car race, whose rivals follow the player more closely in the first two races.</summary>
static class CarRacePlaces
{
    const int SecondsPerMinute = 60;
    const int RivalUpdateSeconds = 11;

    /// <summary>Odd levels end with this many coins of the newest value, even ones with the first coin of the next value.</summary>
    const int CoinsPerLevel = 7;

    static readonly int[] minutesPlayed = [20, 40, 75];
    static readonly int[] raceNumbers = [1, 2, 3, 4];
    static readonly int[] startLevels = [10, 11];

    /// <summary>
    /// Without starts nothing runs, as the averages and shares need at least one result.
    /// </summary>
    public static void Report(List<List<float>> starts)
    {
        foreach (var level in starts.Count > 0 ? startLevels : [])
            Report(starts, level);
    }

    static void Report(List<List<float>> starts, int startLevel)
    {
        using var game = new PreparedSave(startLevel, "Monday 10:00").Start(VellacorGame.Definition with { Scenes = [VellacorGame.Definition.Scenes[^1]] });
        game.Advance(2);
        Console.WriteLine($"\n{starts.Count} starts, the first at level {startLevel}\ncar race      plays  levels  places 1 to 5 in %  reached the target");
        foreach (var number in raceNumbers)
        {
            foreach (var minutes in minutesPlayed)
            {
                var results = starts.ConvertAll(levels => Play(game, number, levels, minutes * SecondsPerMinute));
                var shares = Enumerable.Range(1, 5).Select(place => $"{Share(results, result => result.Place == place),4:0}");
                Console.WriteLine(
                    $"{number,12} {minutes,5}m {results.Average(static result => result.Levels),7:0.0} {string.Concat(shares)}"
                    + $"  {Share(results, static result => result.Levels >= RaceManager.RaceLength),4:0}%");
            }
        }
    }

    static double Share(List<(int Place, int Levels)> results, Func<(int Place, int Levels), bool> isCounted) =>
        100.0 * results.Count(isCounted) / results.Count;

    /// <summary>
    /// Resets the race's stored state before StartRace, because all plays share one game and the
    /// last one has left its own behind. Returns the place and the levels won.
    /// </summary>
    static (int Place, int Levels) Play(HeadlessGame game, int raceNumber, List<float> levels, int seconds)
    {
        var race = RaceManager.Instance!;
        Preferences.SetFlag("Race_Active", false);
        Preferences.SetFlag("new_race_reward_can_be_claimable", false);
        Preferences.SetInt("RacePlayCount", raceNumber - 1);
        Preferences.SetInt("Race_LevelIndex", raceNumber - 1);
        race.StartRace();

        var (won, left, place, share) = (0, (float)seconds, 0, 0f);
        while (left > 0 && won < RaceManager.RaceLength)
        {
            // Starts over with the first level once the list is used up.
            var length = levels[won % levels.Count];
            // The clock moves in whole steps, and share is taken from the start of a step: a level
            // of 30 seconds takes three, with shares 0, 0.37 and 0.73. It therefore stays below 1.
            for (var passed = 0f; passed < Math.Min(left, length); passed += RivalUpdateSeconds)
            {
                game.Host.Pass(RivalUpdateSeconds);
                share = passed / length;
                place = PlaceOf(race, won, share);
                if (Time.LocalNow >= race.EndDate)
                    return (place, won);
            }

            // A level counts only if it ends within the playing time. Otherwise won and share stay
            // as they are, and the started level still adds coins to the final place.
            left -= length;
            if (left >= 0)
                (won, share) = (won + 1, 0);
        }

        // Lets the rivals go on until the race ends, since a player who has stopped short of the
        // target can still be overtaken.
        if (won < RaceManager.RaceLength)
            game.Host.Pass((race.EndDate - Time.LocalNow).TotalSeconds);

        return (PlaceOf(race, won, share), won);
    }

    /// <summary>
    /// Turns progress into a stage plus tenths for coins. Half way through a level, an odd stage
    /// has 1 + 3 = 4 coins and adds 0.3, an even one 7 + 3 = 10 and adds 0.9. The cap of 10 keeps
    /// the sum below the next stage.
    /// </summary>
    static int PlaceOf(RaceManager race, int won, float share)
    {
        var stage = (int)race.StartVudo + won;
        var coins = Math.Min(10, (stage % 2 == 1 ? 1 : CoinsPerLevel) + (int)(share * (CoinsPerLevel - 1)));
        return new PlayersDataCreator(race, stage, stage + 0.1f * (coins - 1)).GetPlayersData()[RaceCurrentData.PlayerRacer].Order;
    }
}
