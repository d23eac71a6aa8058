namespace Quenmarsh.Tooltip;

/// <summary>
/// A tooltip that shows items in rows, with a plus sign between neighbours. The cells are built once; opening only fills and toggles
/// them.
/// </summary>
/// <typeparam name="TCell">Displays one item and sets its own size.</typeparam>
public abstract partial class BaseGridTooltipUI<TItem, TCell> : BaseTooltip where TCell : Component, new()
{
    public void ToggleTooltip(IReadOnlyList<TItem>? items)
    {
        if (IsOpen)
            CloseTooltip();
        else
            OpenTooltip(items);
    }

    /// <summary>Stays closed for an empty list.</summary>
    public void OpenTooltip(IReadOnlyList<TItem>? items)
    {
        if (items is null or { Count: 0 })
            return;

        PopulateGrid(items);
        OpenTooltipBase();
    }

    /// <summary>The number of items in each row, from the top.</summary>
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
