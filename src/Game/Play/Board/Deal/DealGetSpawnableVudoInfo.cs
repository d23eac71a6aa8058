namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which coin values a deal brings: those in play in turn, from the lowest on.</summary>
public static class DealGetSpawnableVudoInfo
{
    const int LimitedAges = 3;

    static GameDataContainer Catalogue => GameDataContainer.Instance;

    /// <param name="index">Place of the slot in the deal, from 0.</param>
    /// <param name="withDifficulty">Applies the difficulty engine's limits on the newest values.</param>
    public static VudoInfo CalculateAndGetSpawnableVudoInfo(int index, bool withDifficulty)
    {
        var pool = Catalogue.GetNotClosedOpenedCoins();
        for (var age = 0; age < LimitedAges; age++)
        {
            var limit = withDifficulty ? DealLimits.OfDifficulty(age) : null;
            if ((limit ?? (DealLimits.AreLimitsOn ? DealLimits.OfLevel(age) : null)) == 0)
                pool.RemoveAll(value => DealLimits.AgeOf(value.vudoIndex) == age);
        }

        pool.RemoveRange(0, TrimmedOf(pool));
        if (pool.Count == 0)
            return Catalogue.GetNotClosedOpenedFirstVudo();

        var picked = pool[index % pool.Count];
        while (withDifficulty && pool.Count > 1 && DealController.Instance?.Limits.IsUsedUp(DealLimits.AgeOf(picked.vudoIndex)) == true)
        {
            pool.Remove(picked);
            picked = pool[index % pool.Count];
        }

        return picked;
    }

    /// <summary>The lowest values that deals no longer bring, ascending.</summary>
    public static List<int> GetLowestDealVudoTypeTrimmedIndexes()
    {
        var pool = Catalogue.GetNotClosedOpenedCoins();
        return [.. pool.Take(TrimmedOf(pool)).Select(static value => value.vudoIndex)];
    }

    /// <summary>One value always stays.</summary>
    static int TrimmedOf(List<VudoInfo> pool) =>
        DDAController.ActiveConfig is { TotalLowestVudoTypeTrimCount: > 0 and var count }
            ? Math.Clamp(count, 0, Math.Max(0, pool.Count - 1))
            : 0;
}
