namespace Quenmarsh.Vellacor.Endless;

/// <summary>Coins of the value below the newest count a little, as the next coin will be made of them; but they never fill the bar alone.</summary>
public sealed class CheckPointBarCalculationsNewest : CheckPointBarCalculationsNew
{
    const float PrevVudoWeightMin = 0.06f;
    const float PrevVudoWeightMax = 0.18f;
    const float PrevVudoMaxFill = 0.9f;
    const int MostCoins = 10;

    LevelUpActivationSCO? diffRangeBalance;
    float minRealDiff = 1;
    float maxRealDiff = 1;

    protected override float ShareOf(CheckpointDistance way)
    {
        var below = Math.Min(BoardVudoCounter.GetBoardVudoCount(way.LastOpenedVudoNumber - 1), MostCoins);
        var share = way.ShareWith(Math.Min(way.VudoCount, MostCoins) + below * WeightFor(way.Span));
        return share > PrevVudoMaxFill && way.Share < PrevVudoMaxFill ? PrevVudoMaxFill : share;
    }

    /// <summary>The longer the level, the less they count.</summary>
    float WeightFor(int span)
    {
        FindRange();
        var length = minRealDiff == maxRealDiff ? 0 : Math.Clamp((Math.Max(span, 1) - minRealDiff) / (maxRealDiff - minRealDiff), 0, 1);
        return float.Lerp(PrevVudoWeightMax, PrevVudoWeightMin, length);
    }

    /// <summary>The shortest and the longest level of the way.</summary>
    void FindRange()
    {
        var balance = BalancesController.Instance.GameplayLevelUpBalance;
        if (balance == diffRangeBalance)
            return;

        diffRangeBalance = balance;
        var points = balance.GetFlatListRealPoints();
        var lengths = points.Zip(points.Skip(1), static (from, to) => new CheckpointDistance(to, from, 0, 0).Span).Where(static length => length > 0).ToList();
        (minRealDiff, maxRealDiff) = lengths.Count > 0 ? (lengths.Min(), lengths.Max()) : (1, 1);
    }
}
