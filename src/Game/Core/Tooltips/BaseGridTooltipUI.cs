namespace Quenmarsh.Tooltip;

/// <summary>
/// Shows a list of things in rows, with a plus between neighbours. All cells are made once; opening only fills them and switches them
/// on and off.
/// </summary>
/// <typeparam name="TCell">Shows one thing, and brings its own size.</typeparam>
public abstract partial class BaseGridTooltipUI<TItem, TCell> : BaseTooltip where TCell : Component, new()
{
    public void ToggleTooltip(IReadOnlyList<TItem>? items)
    {
        if (IsOpen)
            CloseTooltip();
        else
            OpenTooltip(items);
    }

    /// <summary>Nothing to show: it stays closed.</summary>
    public void OpenTooltip(IReadOnlyList<TItem>? items)
    {
        if (items is null or { Count: 0 })
            return;

        PopulateGrid(items);
        OpenTooltipBase();
    }

    /// <summary>How many things stand in each row, from the top.</summary>
    protected abstract int[] GetLayoutConfiguration(int itemCount);

    protected abstract void SetupItem(TCell cell, TItem item);

    void PopulateGrid(IReadOnlyList<TItem> items)
    {
        var counts = GetLayoutConfiguration(items.Count);
        var next = 0;
        foreach (var (index, row) in rows.Index())
        {
            var count = index < counts.Length ? counts[index] : 0;
            row.Object.SetActive(count > 0);
            for (var i = 0; i < row.Cells.Count; i++)
            {
                row.Cells[i].Object.SetActive(i < count);
                if (i < row.Pluses.Count)
                    row.Pluses[i].Object.SetActive(i < count - 1);

                if (i < count && next < items.Count)
                    SetupItem(row.Cells[i], items[next++]);
            }
        }
    }
}
