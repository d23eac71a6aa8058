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
        var pool = GetDealtValues(withDifficulty);
        var picked = pool[index % pool.Count];
        while (withDifficulty && pool.Count > 1 && DealController.Instance?.Limits.IsUsedUp(DealLimits.AgeOf(picked.vudoIndex)) == true)
        {
            pool.Remove(picked);
            picked = pool[index % pool.Count];
        }

        return picked;
    }

    /// <summary>
    /// The lowest values that deals no longer bring, ascending. Their coins are taken off the table. When the newest values are excluded too,
    /// deals go on with a value that would otherwise be trimmed, so its coins stay.
    /// </summary>
    public static List<int> GetLowestDealVudoTypeTrimmedIndexes()
    {
        var pool = Catalogue.GetNotClosedOpenedCoins();
        var dealt = GetDealtValues(withDifficulty: true).ConvertAll(static value => value.vudoIndex);
        return [.. pool.Take(TrimmedOf(pool)).Select(static value => value.vudoIndex).Except(dealt)];
    }

    /// <summary>At least one.</summary>
    static List<VudoInfo> GetDealtValues(bool withDifficulty)
    {
        var pool = Catalogue.GetNotClosedOpenedCoins();
        for (var age = 0; age < LimitedAges; age++)
        {
            var limit = withDifficulty ? DealLimits.OfDifficulty(age) : null;
            if ((limit ?? (DealLimits.AreLimitsOn ? DealLimits.OfLevel(age) : null)) == 0)
                pool.RemoveAll(value => DealLimits.AgeOf(value.vudoIndex) == age);
        }

        pool.RemoveRange(0, TrimmedOf(pool));
        return pool.Count > 0 ? pool : [Catalogue.GetNotClosedOpenedFirstVudo()];
    }

    /// <summary>One value always stays.</summary>
    static int TrimmedOf(List<VudoInfo> pool) =>
        DDAController.ActiveConfig is { TotalLowestVudoTypeTrimCount: > 0 and var count }
            ? Math.Clamp(count, 0, Math.Max(0, pool.Count - 1))
            : 0;
}
