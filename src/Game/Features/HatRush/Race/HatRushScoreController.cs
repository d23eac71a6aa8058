using Scripts.HatRush.HatRushLeague;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>
/// Moves the opponents and ranks the racers. Their hats follow from the elapsed share of the race, so one update after a long absence
/// gives the same standings as many small ones.
/// </summary>
public static class HatRushScoreController
{
    const float MaxNoiseHats = 2;
    const float LastPlaceShare = 0.1f;

    public static int CalculatePlayerNewScore(int multiplierValue, int currentScore) =>
        currentScore + multiplierValue * HatRushController.Setup.AddScorePerCompleteCheckpoint;

    /// <summary>Below 0 before the start and above 1 after the end. A race without length counts as over.</summary>
    public static float GetPercentOfRace() => HatRushTimeController.GetRaceDuration() is { Ticks: > 0 } duration
        ? (float)(1 - HatRushTimeController.RemainingTimeToFinish() / duration)
        : 1;

    /// <returns>The opponents in their previous order, then the player.</returns>
    public static List<HatRushGamerData> CalculateOpponentsDeterministic(List<HatRushGamerData> racers)
    {
        var league = HatRushTables.Current.Leagues.GetCurrentLeague();
        var pivot = MathF.Round(league.pivotTarget * HatRushController.Setup.HatRushDifficultyMultiplier);
        var progress = Math.Clamp(GetPercentOfRace(), 0, 1);
        var player = racers.First(HatRushGamerData.IsPlayer);

        // Equal opponents keep their order. All start equal, so sorting them by name would make the final standings alphabetical.
        var opponents = racers.Where(racer => racer != player).OrderByDescending(static racer => racer.Score).ToList();
        foreach (var (place, opponent) in opponents.Index())
        {
            var hats = Chance.Range(-MaxNoiseHats, MaxNoiseHats) + progress * ShareOfPivot(league, place, opponents.Count) * pivot;
            if (MathF.Round(hats) > opponent.Score)
                opponent.Score = MathF.Round(hats);
        }

        return [.. opponents, player];
    }

    /// <summary>Sorts by hats and numbers the ranks. The player wins ties.</summary>
    public static List<HatRushGamerData> ReOrderGamerDatas(List<HatRushGamerData> racers)
    {
        var ranked = racers.OrderByDescending(static racer => racer.Score).ThenByDescending(HatRushGamerData.IsPlayer).ToList();
        foreach (var (index, racer) in ranked.Index())
            racer.Rank = index + 1;

        return ranked;
    }

    /// <summary>Places below the league's list slide from its last percent to a tenth of the pivot.</summary>
    static float ShareOfPivot(HatRushLeague league, int place, int opponentCount)
    {
        if (place < league.mainTargets.Count)
            return league.mainTargets[place].percent / 100f;

        var slideStart = 2f / (opponentCount - 1);
        var slide = Math.Clamp(((float)place / (opponentCount - 1) - slideStart) / (1 - slideStart), 0, 1);
        return float.Lerp(league.mainTargets[^1].percent / 100f, LastPlaceShare, slide);
    }
}
