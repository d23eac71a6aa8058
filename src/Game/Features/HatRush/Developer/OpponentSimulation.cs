/*
 * Plays out a whole race in memory and exports it, leaving the saved race alone. In each round the
 * player moves first, then the opponents react to the player's new score, and both are stored as a
 * Round. SimulateTestRace runs this with the loaded settings and writes the rounds out as JSON and
 * as a tab-separated table. Outcomes are drawn at random, so two runs differ.
 */
using Quenmarsh.Vellacor.Endless.HatRush;

namespace Scripts.HatRush.HatRushSimulation;

/// <summary>A developer's experiment with opponents that play level by level and are pulled towards the player's score.</summary>
public static class OpponentSimulation
{
    const int TestRounds = 100;
    const float PlayerFailChance = 0.15f;

    /// <summary>Writes the rounds to the data folder, and copies them to the clipboard as a table.</summary>
    public static void SimulateTestRace()
    {
        var rounds = Run(HatRushTables.Current.Simulation, TestRounds, HatRushController.OpponentCount);
        var file = Path.Combine(Runtime.Current.Host.DataFolder, $"sim_{Time.LocalNow:HH_mm_ss}.json");
        File.WriteAllText(file, Json.Write(rounds));
        Log.Info($"Simulation Complete! Player Rank: {rounds[^1].PlayerRank}. File: {file}");
        Runtime.Current.Host.Clipboard = ToTable(rounds);
    }

    public static List<Round> Run(SimulationConfig config, int roundCount, int opponentCount)
    {
        var (player, opponents) = (new Racer(), new Racer[opponentCount]);
        var firstPull = config.rubberBandStrength * config.rubberBandMultiplier;
        List<Round> rounds = [];
        for (var number = 1; number <= roundCount; number++)
        {
            // A failed round ends the player's series but still pays the lowest step, 1 hat; an
            // opponent whose series breaks gets nothing.
            player = Chance.Value < PlayerFailChance ? new Racer(player.Score + HatRushController.HatRushMultiplierValues[0], 0) : Win(player);
            // Moves evenly from firstPull to the plain strength, which the last round reaches;
            // round 1 of 100 is already 1% along.
            var pull = float.Lerp(firstPull, config.rubberBandStrength, (float)number / roundCount);
            opponents = Array.ConvertAll(opponents, opponent =>
            {
                var gap = Math.Clamp((player.Score - opponent.Score) / config.catchUpThreshold, config.catchUpMin, config.catchUpMax);
                // The gap shifts the chance of a broken series: a base of 0.3, a pull of 0.2 and a
                // gap of 0.5 leave 0.2, while a gap of -0.5 makes it 0.4.
                return Chance.Value < config.baseSeriesResetChance - pull * gap ? opponent with { Series = 0 } : Win(opponent);
            });
            // Only higher scores count, so ties go to the player: 20 hats against 30, 20 and 10 is
            // rank 2.
            rounds.Add(new Round(number, player, 1 + opponents.Count(opponent => opponent.Score > player.Score), opponents));
            Log.Info($"Round {number}: player {player}, rank {rounds[^1].PlayerRank}, opponents {string.Join(' ', opponents)}");
        }

        return rounds;
    }

    static Racer Win(Racer racer)
    {
        var steps = HatRushController.HatRushMultiplierValues;
        // Series 0 to 4 earn 1, 2, 4, 6 and 10 hats and longer ones stay at 10, so five wins from
        // zero make 23.
        return new Racer(racer.Score + steps[Math.Min(racer.Series, steps.Length - 1)], racer.Series + 1);
    }

    /// <summary>
    /// The header takes its opponent columns from the first round, so there must be at least one
    /// round, and each needs the same opponents in the same order.
    /// </summary>
    static string ToTable(List<Round> rounds)
    {
        var header = "Round\tPlayerScore\tPlayerSeries\tPlayerRank"
            + string.Concat(rounds[0].Opponents.Select(static (_, index) => $"\tOpp_{index + 1}_Score\tOpp_{index + 1}_Ser"));
        var rows = rounds.Select(static round => $"{round.Number}\t{round.Player.Score}\t{round.Player.Series}\t{round.PlayerRank}"
            + string.Concat(round.Opponents.Select(static opponent => $"\t{opponent.Score}\t{opponent.Series}")));
        return string.Join('\n', rows.Prepend(header));
    }

    public record struct Racer(int Score, int Series)
    {
        public int Score = Score;
        public int Series = Series;

        public override readonly string ToString() => $"{Score}[{Series}]";
    }

    public sealed class Round(int number, Racer player, int playerRank, Racer[] opponents)
    {
        public int Number = number;
        public Racer Player = player;
        public int PlayerRank = playerRank;
        public List<Racer> Opponents = [.. opponents];
    }
}
