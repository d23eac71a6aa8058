namespace Quenmarsh.Vellacor.Endless;

/// <summary>The way through all levels: on each coin value lie some checkpoints, and those that complete a level are called real.</summary>
public sealed class LevelUpActivationSCO
{
    /// <summary>With this value the last table of the list begins, and the loop.</summary>
    const int LoopStartVudoNumber = 34;

    EndlessWay? all;
    EndlessWay? real;

    /// <summary>By value, ascending. Changes count until the way is asked for the first time.</summary>
    public List<LevelUpPoints> LevelUpPointsList = [];

    public int LoopStartPointForStagesIndex => All.LoopStart;

    public int LoopStartPointForRealStagesIndex => Real.LoopStart;

    EndlessWay All => all ??= Way(static _ => true);

    EndlessWay Real => real ??= Way(static point => point.IsRealCheckPoint);

    /// <summary>The checkpoint at a place of the way, from 0; null before its start.</summary>
    public CheckPointInfo? GetLevelUpPoint(int index) => All.At(index);

    /// <summary>The same, counting only those that complete a level.</summary>
    public CheckPointInfo? GetRealLevelUpPoint(int index) => Real.At(index);

    public IReadOnlyList<CheckPointInfo> GetFlatList() => All.Points;

    public IReadOnlyList<CheckPointInfo> GetFlatListRealPoints() => Real.Points;

    public int GetLastItemIndexInRealPointsList() => Real.Points.Count - 1;

    /// <summary>The checkpoint of a stage, from 1; stages beyond the list get its last one.</summary>
    public CheckPointInfo GetSpesificStageItem(int stage) => All.Points[Math.Min(All.Points.Count, stage) - 1];

    /// <summary>The level that a player is at who has just reached this checkpoint.</summary>
    public int GetRealCheckPointNumberWithSubCheckPointData(CheckPointInfo reached) => Real.Points.Index().First(point => point.Item == reached).Index + 2;

    /// <summary>What a list must keep to, so that the way has no end.</summary>
    public static IEnumerable<string> FaultsOf(LevelUpActivationSCO balance)
    {
        var before = 3;
        foreach (var (i, value) in balance.LevelUpPointsList.Index())
        {
            var field = $"LevelUpPointsList[{i}]";
            if (value.VudoNumber <= before)
                yield return $"{field}.VudoNumber: {value.VudoNumber} doesn't come after {before}";

            before = value.VudoNumber;
            if (value.PointsList.Count == 0)
                yield return $"{field}.PointsList: it is empty";

            var coinsBefore = 0;
            foreach (var (k, point) in value.PointsList.Index())
            {
                if (point.PointNumber <= coinsBefore || point.PointNumber > SlotPlan.Places)
                    yield return $"{field}.PointsList[{k}].PointNumber: {point.PointNumber} isn't between {coinsBefore + 1} and {SlotPlan.Places}";

                coinsBefore = point.PointNumber;
            }
        }

        if (!balance.LevelUpPointsList.Exists(static value => value.VudoNumber == LoopStartVudoNumber && value.PointsList.Exists(static point => point.IsRealCheckPoint)))
            yield return $"LevelUpPointsList: no level ends at {LoopStartVudoNumber}, where the loop starts";

        if (before != LoopStartVudoNumber + EndlessWay.ValuesOfATable - 1)
            yield return $"LevelUpPointsList: it ends at {before} instead of {LoopStartVudoNumber + EndlessWay.ValuesOfATable - 1}";
    }

    EndlessWay Way(Func<CheckPointInfo, bool> belongs)
    {
        var points = (from value in LevelUpPointsList
                      from point in value.PointsList
                      let checkpoint = new CheckPointInfo(value.VudoNumber, point.PointNumber, point.IsRealCheckPoint)
                      where belongs(checkpoint)
                      select checkpoint).ToList();
        return new EndlessWay(points, points.FindIndex(static point => point is { IsRealCheckPoint: true, VudoNumber: LoopStartVudoNumber }));
    }
}
