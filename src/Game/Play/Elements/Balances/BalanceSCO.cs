namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rows of one element's balance, at most one per stage.</summary>
public sealed class BalanceSCO<TRow> where TRow : StageBalance
{
    public List<TRow> BalanceList = [];

    public TRow? GetBalance(int stage) => BalanceList.FindLast(row => row.Stage == stage);

    /// <summary>Past the last row the stages repeat as the checkpoints do. A stage without a row gets the last row.</summary>
    public TRow? GetLoopedBalance(int stage)
    {
        var rows = BalanceList.Count;
        var beforeLoop = BalancesController.Instance.GameplayLevelUpBalance.LoopStartPointForStagesIndex + 1;
        if (stage > rows && rows > beforeLoop)
            stage = beforeLoop + 1 + (stage - rows - 1) % (rows - beforeLoop);

        return GetBalance(stage) ?? BalanceList.LastOrDefault();
    }

    /// <summary>Replaces the rows of the same stages and appends the others.</summary>
    public void Merge(IEnumerable<TRow?> rows)
    {
        foreach (var row in rows.OfType<TRow>())
        {
            var index = BalanceList.FindIndex(known => known.Stage == row.Stage);
            if (index < 0)
                BalanceList.Add(row);
            else
                BalanceList[index] = row;
        }
    }

    /// <summary>One line for each row that can't be used.</summary>
    public static IEnumerable<string> FaultsOf(IReadOnlyList<TRow?>? rows, bool allowsRepeatedStages = false)
    {
        if (rows is not { Count: > 0 })
        {
            yield return "there are no rows";
            yield break;
        }

        var stages = new HashSet<int>();
        foreach (var (i, row) in rows.Index())
        {
            if (row is null || row.Stage < 1 || !row.IsValid())
                yield return $"row {i + 1} (stage {row?.Stage}) has an invalid value";
            else if (!stages.Add(row.Stage) && !allowsRepeatedStages)
                yield return $"row {i + 1} repeats stage {row.Stage}";
        }
    }
}
