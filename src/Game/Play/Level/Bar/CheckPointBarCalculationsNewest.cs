namespace Quenmarsh.Vellacor.Endless;

/// <summary>Also counts coins one value below the newest, with a small weight. They never fill the bar on their own.</summary>
public sealed class CheckPointBarCalculationsNewest : CheckPointBarCalculationsNew
{
    const float PrevVudoWeightMin = 0.06f;
    const float PrevVudoWeightMax = 0.18f;
    const float PrevVudoMaxFill = 0.9f;

    LevelUpActivationSCO? diffRangeBalance;
    float minRealDiff = 1;
    float maxRealDiff = 1;

    protected override float ShareOf(CheckpointDistance distance)
    {
        var below = Math.Min(BoardVudoCounter.GetBoardVudoCount(distance.LastOpenedVudoNumber - 1), SlotPlan.Places);
        var share = distance.ShareWith(Math.Min(distance.VudoCount, SlotPlan.Places) + below * WeightFor(distance.Span));
        return share > PrevVudoMaxFill && distance.Share < PrevVudoMaxFill ? PrevVudoMaxFill : share;
    }

    /// <summary>The longer the level, the less they count.</summary>
    float WeightFor(int span)
    {
        FindRange();
        var length = minRealDiff == maxRealDiff ? 0 : Math.Clamp((Math.Max(span, 1) - minRealDiff) / (maxRealDiff - minRealDiff), 0, 1);
        return float.Lerp(PrevVudoWeightMax, PrevVudoWeightMin, length);
    }

    /// <summary>Finds the shortest and the longest level of the progression.</summary>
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
