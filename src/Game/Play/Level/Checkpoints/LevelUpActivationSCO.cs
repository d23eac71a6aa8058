using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The checkpoints of all levels, by coin value. A checkpoint that completes a level is called real.</summary>
public sealed partial class LevelUpActivationSCO
{
    int loopStartVudoNumber = DdaTableSchedule.SawHardLoopStart;
    EndlessProgression? all;
    EndlessProgression? real;

    /// <summary>Ascending by value. Changes have no effect after the first query.</summary>
    public List<LevelUpPoints> LevelUpPointsList = [];

    public int LoopStartPointForStagesIndex => All.LoopStart;

    public int LoopStartPointForRealStagesIndex => Real.LoopStart;

    internal EndlessProgression All => all ??= ProgressionFrom(loopStartVudoNumber);

    EndlessProgression Real => real ??= Progression(loopStartVudoNumber, static point => point.IsRealCheckPoint);

    /// <summary>Lets the loop start with the first level that ends on this value.</summary>
    public void Execute(int loopStartVudoNumber)
    {
        this.loopStartVudoNumber = loopStartVudoNumber;
        all = real = null;
    }

    /// <summary>All checkpoints, as if the loop started here.</summary>
    public EndlessProgression ProgressionFrom(int loopStartVudoNumber) => Progression(loopStartVudoNumber, static _ => true);

    /// <summary>The checkpoint at a zero-based index; null for a negative index.</summary>
    public CheckPointInfo? GetLevelUpPoint(int index) => All.At(index);

    /// <summary>The level-completing checkpoint at a zero-based index; null for a negative index.</summary>
    public CheckPointInfo? GetRealLevelUpPoint(int index) => Real.At(index);

    public IReadOnlyList<CheckPointInfo> GetFlatList() => All.Points;

    /// <summary>All checkpoints, numbered from 1.</summary>
    public List<(CheckPointInfo Point, int StageOrder)> GetFlatListForConverter() => [.. All.Points.Select(static (point, index) => (point, index + 1))];

    public IReadOnlyList<CheckPointInfo> GetFlatListRealPoints() => Real.Points;

    public int GetLastItemIndexInRealPointsList() => Real.Points.Count - 1;

    /// <summary>The checkpoint of a stage, from 1; stages beyond the list get its last one.</summary>
    public CheckPointInfo GetSpesificStageItem(int stage) => All.Points[Math.Min(All.Points.Count, stage) - 1];

    /// <summary>The level number of a player who has just reached this checkpoint.</summary>
    public int GetRealCheckPointNumberWithSubCheckPointData(CheckPointInfo reached) => Real.Points.Index().First(point => point.Item == reached).Index + 2;

    public static IEnumerable<string> FindErrors(LevelUpActivationSCO balance) => FindErrors(balance, DdaTableSchedule.SawHardLoopStart);

    /// <summary>Validates that the list is ordered and can loop.</summary>
    public static IEnumerable<string> FindErrors(LevelUpActivationSCO balance, int loopStartVudoNumber)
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

        if (!balance.LevelUpPointsList.Exists(value => value.VudoNumber == loopStartVudoNumber && value.PointsList.Exists(static point => point.IsRealCheckPoint)))
            yield return $"LevelUpPointsList: no level ends at {loopStartVudoNumber}, where the loop starts";

        if (before != EndOfLoop(loopStartVudoNumber) - 1)
            yield return $"LevelUpPointsList: it ends at {before} instead of {EndOfLoop(loopStartVudoNumber) - 1}";
    }

    static int EndOfLoop(int loopStartVudoNumber) => loopStartVudoNumber + EndlessProgression.ValuesPerTable;

    /// <summary>The loop is one table long; entries beyond it are ignored.</summary>
    EndlessProgression Progression(int loopStartVudoNumber, Func<CheckPointInfo, bool> belongs)
    {
        var points = (from value in LevelUpPointsList
                      where value.VudoNumber < EndOfLoop(loopStartVudoNumber)
                      from point in value.PointsList
                      let checkpoint = new CheckPointInfo(value.VudoNumber, point.PointNumber, point.IsRealCheckPoint)
                      where belongs(checkpoint)
                      select checkpoint).ToList();
        return new EndlessProgression(points, points.FindIndex(point => point.IsRealCheckPoint && point.VudoNumber == loopStartVudoNumber));
    }
}
