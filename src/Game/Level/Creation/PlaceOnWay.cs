namespace Quenmarsh.Vellacor.Endless;

/// <summary>Where a level lies on the way: after which checkpoint, and on which table.</summary>
/// <param name="RealStage">The number of the level.</param>
/// <param name="Completed">The checkpoint that ended the level before.</param>
/// <param name="LastReachedTarget">The coin value with which the table before ended; 0 on the first one.</param>
/// <param name="SubStage">The next checkpoint, from 1.</param>
/// <param name="TableStartRealStage">The level with which the table began.</param>
public sealed record PlaceOnWay(
    int RealStage, CheckPointInfo Completed, int Table, int LastReachedTarget, int SubStage, int TableStartRealStage, int TableStartSubStage)
{
    const int LastTable = 1000;

    static LevelUpActivationSCO Way => BalancesController.Instance.GameplayLevelUpBalance;

    /// <summary>Null when there is no such level.</summary>
    public static PlaceOnWay? Find(int realStage)
    {
        if ((realStage > 1 ? Way.GetRealLevelUpPoint(realStage - 2) : CheckpointDistance.Start) is not { } completed || Way.GetRealLevelUpPoint(realStage - 1) is null)
            return null;

        var table = 1;
        var tableEnd = new CheckPointInfo(0, 0, true);
        for (; table < LastTable && CheckRemoteLevelData.GetTargets(table) is [.., var last]; table++)
        {
            var end = new CheckPointInfo(tableEnd.VudoNumber + last.targetNumberValue, Math.Max(1, last.requiredItemCountForTargetReach), true);
            if (!IsCheckPointCompleted(end, completed))
                break;

            tableEnd = end;
        }

        return new PlaceOnWay(
            realStage, completed, table, tableEnd.VudoNumber,
            realStage > 1 ? CountStages(Way.GetLevelUpPoint, completed) : 1,
            table > 1 ? Math.Min(realStage, CountStages(Way.GetRealLevelUpPoint, tableEnd)) : 1,
            table > 1 ? CountStages(Way.GetLevelUpPoint, tableEnd) : 1);
    }

    /// <summary>The table's targets with their true values. Those that lie behind are reached.</summary>
    public List<Target> CalculateTargetValues(List<Target> targets)
    {
        var calculated = NextTableTransition.SetCalculatedTargetList(targets, LastReachedTarget);
        foreach (var target in calculated)
        {
            target.isTargetReached = IsCheckPointCompleted(new(target.targetNumberValue, target.requiredItemCountForTargetReach, true), Completed);
            if (target.isTargetReached)
                target.ResetRemainingItemCount();
            else if (target.targetNumberValue == Completed.VudoNumber)
                target.countForTargetReach = Completed.PointNumber;
        }

        return calculated;
    }

    static bool IsCheckPointCompleted(CheckPointInfo checkPoint, CheckPointInfo done) =>
        checkPoint.VudoNumber < done.VudoNumber || (checkPoint.VudoNumber == done.VudoNumber && checkPoint.PointNumber <= done.PointNumber);

    /// <summary>The place, from 1, of the first checkpoint that isn't completed.</summary>
    static int CountStages(Func<int, CheckPointInfo?> pointAt, CheckPointInfo done)
    {
        var stage = 1;
        while (pointAt(stage - 1) is { } point && IsCheckPointCompleted(point, done))
            stage++;

        return stage;
    }
}
