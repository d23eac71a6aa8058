/*
 * Lays out rewards in up to three centred-looking rows by giving the base tooltip a cell count per
 * row and filling each cell through CollectionRewardItem.Setup.
 */
using Quenmarsh.Tooltip;

namespace Quenmarsh.Collection;

/// <summary>A bubble that lists the rewards of a chest or of the grand prize.</summary>
public sealed class CollectionRewardTooltip : BaseGridTooltipUI<CollectionReward, CollectionRewardItem>
{
    const int MaxPerRow = 3;

    protected override IReadOnlyList<int> MaxItems => [MaxPerRow, MaxPerRow, MaxPerRow];

    /// <summary>
    /// Rows fill from the top, so 5 gives 3, 2, 0 and 8 gives 3, 3, 2. The special cases avoid a
    /// lone last cell, as 3, 1 for four or 3, 3, 1 for seven. Counts above 9 still give 3, 3, 3.
    /// </summary>
    protected override int[] GetLayoutConfiguration(int itemCount) => itemCount switch
    {
        3 => [2, 1, 0],
        4 => [2, 2, 0],
        7 => [3, 2, 2],
        _ => [.. Enumerable.Range(0, MaxItems.Count).Select(row => Math.Clamp(itemCount - row * MaxPerRow, 0, MaxPerRow))],
    };

    protected override void SetupItem(CollectionRewardItem cell, CollectionReward item) => cell.Setup(item);
}
