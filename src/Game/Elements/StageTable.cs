namespace Quenmarsh.Vellacor.Endless;

/// <summary>Rows that apply stage by stage; of two rows for one stage the later one counts.</summary>
public sealed class StageTable<TRow>(IReadOnlyList<TRow> rows, Func<TRow, int> stageOf) where TRow : class
{
    readonly Dictionary<int, TRow> rowByStage = rows.GroupBy(stageOf).ToDictionary(stage => stage.Key, stage => stage.Last());

    /// <summary>The row of a stage. Stages beyond the table get its last row.</summary>
    public TRow? At(int stage) => rowByStage.GetValueOrDefault(stage) ?? rows.LastOrDefault();
}
