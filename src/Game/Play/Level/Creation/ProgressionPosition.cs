using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The position of a level in the progression: its checkpoint and its table.</summary>
/// <param name="RealStage">The number of the level.</param>
/// <param name="Completed">The checkpoint that ended the level before.</param>
/// <param name="LastReachedTarget">The coin value with which the table before ended; 0 on the first one.</param>
/// <param name="SubStage">The next checkpoint, from 1.</param>
/// <param name="TableStartRealStage">The level with which the table began.</param>
public sealed record ProgressionPosition(
    int RealStage, CheckPointInfo Completed, int Table, int LastReachedTarget, int SubStage, int TableStartRealStage, int TableStartSubStage)
{
    const int LastTable = 1000;

    static LevelUpActivationSCO Progression => BalancesController.Instance.GameplayLevelUpBalance;

    /// <summary>Null when there is no such level.</summary>
    public static ProgressionPosition? Find(int realStage)
    {
        if ((realStage > 1 ? Progression.GetRealLevelUpPoint(realStage - 2) : CheckpointDistance.Start) is not { } completed || Progression.GetRealLevelUpPoint(realStage - 1) is null)
            return null;

        var table = 1;
        var tableEnd = new CheckPointInfo(0, 0, true);
        for (; table < LastTable && CheckRemoteLevelData.GetTargets(table) is [.., var last]; table++)
        {
            var end = new CheckPointInfo(tableEnd.VudoNumber + last.targetNumberValue, Math.Max(1, last.requiredItemCountForTargetReach), true);
            if (!end.IsReachedBy(completed.VudoNumber, completed.PointNumber))
                break;

            tableEnd = end;
        }

        return After(completed) is { } next && After(tableEnd) is { } start
            ? new ProgressionPosition(
                realStage, completed, table, tableEnd.VudoNumber, next.CheckPointStage,
                Math.Min(realStage, start.RealCheckPointIndex + 1), start.CheckPointStage)
            : null;
    }

    /// <summary>The table's targets with absolute values; those already passed are marked as reached.</summary>
    public List<Target> CalculateTargetValues(List<Target> targets)
    {
        var calculated = NextTableTransition.SetCalculatedTargetList(targets, LastReachedTarget);
        foreach (var target in calculated)
        {
            target.isTargetReached = new CheckPointInfo(target.targetNumberValue, target.requiredItemCountForTargetReach, true)
                .IsReachedBy(Completed.VudoNumber, Completed.PointNumber);
            if (target.isTargetReached)
                target.ResetRemainingItemCount();
            else if (target.targetNumberValue == Completed.VudoNumber)
                target.countForTargetReach = Completed.PointNumber;
        }

        return calculated;
    }

    static CheckPointCursor? After(CheckPointInfo completed) => CheckPointCursor.Of(Progression.All, completed.VudoNumber, completed.PointNumber);
}
