namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Rows that apply stage by stage; of two rows for one stage the later one counts. Beyond the last row those of the loop come again,
/// as the checkpoints do.
/// </summary>
public sealed class StageTable<TRow>(IReadOnlyList<TRow> rows, Func<TRow, int> stageOf) where TRow : class
{
    readonly Dictionary<int, TRow> rowByStage = rows.GroupBy(stageOf).ToDictionary(stage => stage.Key, stage => stage.Last());

    /// <summary>The row of a stage; the last one for a stage that has none.</summary>
    public TRow? At(int stage) => rowByStage.GetValueOrDefault(RowStageOf(stage)) ?? rows.LastOrDefault();

    int RowStageOf(int stage)
    {
        var beforeLoop = BalancesController.Instance.GameplayLevelUpBalance.LoopStartPointForStagesIndex + 1;
        var inLoop = rowByStage.Count - beforeLoop;
        return stage <= rowByStage.Count || inLoop <= 0 ? stage : beforeLoop + 1 + (stage - rowByStage.Count - 1) % inLoop;
    }
}
