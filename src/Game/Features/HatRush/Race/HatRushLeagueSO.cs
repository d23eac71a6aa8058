/*
 * Keeps the player's league in the preferences and finds its row in the table. After a race,
 * EvaluateLeague compares the player's rank with the thresholds of the current row and moves the
 * saved league by one step at most. FindErrors checks the table that the lookups depend on.
 */
namespace Scripts.HatRush.HatRushLeague;

/// <summary>The league table and the player's league, which decides how many hats the opponents collect.</summary>
public sealed class HatRushLeagueSO
{
    const string LeagueKey = "HatRushLeague";

    public HatRushLeagueDifficulty defaultLeague = HatRushLeagueDifficulty.Medium;
    public List<HatRushLeague> leagues = [];

    public HatRushLeagueDifficulty SavedLeague
    {
        // The default is returned as long as nothing is stored, and isn't written by reading.
        get => (HatRushLeagueDifficulty)Preferences.GetInt(LeagueKey, (int)defaultLeague);
        set => Preferences.SetInt(LeagueKey, Math.Clamp((int)value, (int)HatRushLeagueDifficulty.VeryEasy, (int)HatRushLeagueDifficulty.VeryHard));
    }

    public HatRushLeague GetCurrentLeague()
    {
        var saved = SavedLeague;
        if (leagues.Find(league => league.difficulty == saved) is { } current)
            return current;

        // The first row steps in without changing the saved league. FindErrors asks for at least
        // one row, which this relies on.
        Log.Error($"League not found for difficulty: {saved}");
        return leagues[0];
    }

    /// <summary>Promotes or relegates the player after a race.</summary>
    public void EvaluateLeague(int playerRank)
    {
        var league = GetCurrentLeague();
        // Both thresholds are inclusive: with 3 for promotion and 7 for relegation, rank 3 moves
        // up, ranks 4 to 7 stay, and rank 8 moves down.
        if (playerRank <= league.promotionTopRankThreshold)
            LeagueUp();
        else if (playerRank > league.relegationFailTopRankThreshold)
            LeagueDown();
    }

    /// <summary>
    /// The setter clamps the result, so stepping up from VeryHard gives 5, which is stored as 4
    /// again.
    /// </summary>
    public void LeagueUp() => SavedLeague++;

    public void LeagueDown() => SavedLeague--;

    public void ResetLeague() => SavedLeague = defaultLeague;

    public void LogIt()
    {
        var league = GetCurrentLeague();
        var targets = league.mainTargets.Select(static place => $"[Rank ≤ {place.target} → %{place.percent}]");
        Log.Info(
            $"League {league.difficulty}: pivot {league.pivotTarget}, promotion for the top {league.promotionTopRankThreshold}, "
            + $"relegation above rank {league.relegationFailTopRankThreshold}, targets {string.Join(' ', targets)}");
    }

    public IEnumerable<string> FindErrors()
    {
        if (leagues is not { Count: > 0 } || !leagues.Exists(league => league?.difficulty == defaultLeague))
            yield return "leagues must hold the default league";

        // Runs even after the error above, so the list may still be null here.
        foreach (var (index, league) in (leagues ?? []).Index())
        {
            if (league is not { pivotTarget: > 0, mainTargets.Count: > 0 } || !league.mainTargets.TrueForAll(static place => place is { percent: >= 0 }))
                yield return $"leagues[{index}] needs a pivot above 0 and at least one target, with no negative percent";
        }
    }
}

/// <summary>
/// The order is the ladder that LeagueUp and LeagueDown climb, and the position is the number
/// stored in the preferences. A member added in between would shift the leagues already saved.
/// </summary>
public enum HatRushLeagueDifficulty { VeryEasy, Easy, Medium, Hard, VeryHard }

public sealed class HatRushLeague
{
    public HatRushLeagueDifficulty difficulty;

    /// <summary>The hats that 100 percent stand for.</summary>
    public int pivotTarget;

    /// <summary>One entry per opponent from the top.</summary>
    public List<PercentByRank> mainTargets = [];
    public int promotionTopRankThreshold;
    public int relegationFailTopRankThreshold;
}

public sealed class PercentByRank
{
    public int percent;

    /// <summary>The rank, only for the log.</summary>
    public int target;
}
