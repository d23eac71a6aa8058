/*
 * Builds one row object per entry of MaxItems, whose cells PopulateGrid later fills and toggles by
 * index, so an item beyond these limits has no cell.
 */
using SkiaSharp;

namespace Quenmarsh.Tooltip;

partial class BaseGridTooltipUI<TItem, TCell>
{
    readonly List<TooltipRow> rows = [];

    /// <summary>The maximum number of cells in each row, from the top.</summary>
    protected virtual IReadOnlyList<int> MaxItems => [4, 4];

    protected override void BuildLook()
    {
        // Must run first: it creates the Bubble whose content holds the rows.
        base.BuildLook();
        foreach (var maxItems in MaxItems)
            rows.Add(AddRow(maxItems));
    }

    TooltipRow AddRow(int maxItems)
    {
        var row = new TooltipRow(Kit.Row(Bubble.Content, 10), [], []);
        for (var i = 0; i < maxItems; i++)
        {
            // Pluses[i] therefore stands between cells i and i + 1: 4 cells get 3.
            if (i > 0)
                row.Pluses.Add(Kit.Picture(row.Object, new GlyphArt(Glyph.Plus, 34, SKColors.White)));

            row.Cells.Add(row.Object.AddChild(typeof(TCell).Name).Add<TCell>());
        }

        return row;
    }

    sealed record TooltipRow(SceneObject Object, List<TCell> Cells, List<Picture> Pluses);
}
