/*
 * Splits the active children into rows by the object's width and places each row around the
 * centre. This runs on activation and whenever LayoutChildren is called. Plus signs are children
 * too, recognised by their name prefix, and each run replaces them.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Arranges its children in equal cells, each row centred on its own, optionally with a plus sign between neighbours.</summary>
public sealed class FlexLayout : Component
{
    const string PlusSeparatorNamePrefix = "FlexLayoutPlus_";

    public float ChildWidth { get; set; } = 100;

    public float ChildHeight { get; set; } = 100;

    public float SpaceWidth { get; set; } = 10;

    public float SpaceHeight { get; set; } = 10;

    /// <summary>If set, it is shown at its own size between the neighbours of a row.</summary>
    public Art? PlusSprite { get; set; }

    public float ExtraHorizontalSpaceWithPlus { get; set; } = 12;

    public float GetEffectiveHorizontalSpacing() => SpaceWidth + (PlusSprite is null ? 0 : Math.Max(0, ExtraHorizontalSpaceWithPlus));

    /// <param name="maxItemsPerRow">0 for no cap.</param>
    public int GetColumnCountForWidth(float parentWidth, int maxItemsPerRow = 0)
    {
        var spacing = GetEffectiveHorizontalSpacing();
        // A row of n cells has n - 1 gaps, so one gap is added to the width: 450 with cells of 100
        // and gaps of 10 gives 460 / 110, so 4 columns. At least one column is returned, as Chunk
        // needs a positive size.
        var columns = parentWidth <= 0 || ChildWidth + spacing <= 0 ? 1 : Math.Max(1, (int)((parentWidth + spacing) / (ChildWidth + spacing)));
        return maxItemsPerRow >= 1 ? Math.Min(columns, maxItemsPerRow) : columns;
    }

    public void LayoutChildren(int maxItemsPerRow = 0)
    {
        // Copied to an array first, as destroying a child can change the list being read.
        foreach (var separator in Object.Children.Where(static child => child.Name.StartsWith(PlusSeparatorNamePrefix, StringComparison.Ordinal)).ToArray())
            separator.Destroy();

        // The list is complete before LayoutRow adds plus signs to the same children.
        var rows = Object.Children.Where(static child => child.ActiveSelf).Chunk(GetColumnCountForWidth(Object.Transform.Width, maxItemsPerRow)).ToList();
        // The first row is highest: three rows 110 apart lie at 110, 0 and -110.
        foreach (var (index, row) in rows.Index())
            LayoutRow(row, index, ((rows.Count - 1) / 2f - index) * (ChildHeight + SpaceHeight));
    }

    protected override void WhenActive() => LayoutChildren();

    void LayoutRow(SceneObject[] items, int rowIndex, float y)
    {
        var step = ChildWidth + GetEffectiveHorizontalSpacing();
        foreach (var (column, item) in items.Index())
        {
            // Centres by the row's own count: with a step of 110, three items lie at -110, 0 and
            // 110, two at -55 and 55.
            var position = new Vector2((column - (items.Length - 1) / 2f) * step, y);
            item.Transform.SetAnchor(0.5f, 0.5f);
            item.Transform.Pivot = new Vector2(0.5f);
            item.Transform.Size = new Vector2(ChildWidth, ChildHeight);
            item.Transform.AnchoredPosition = position;
            if (PlusSprite is null || column == items.Length - 1)
                continue;

            var plus = Kit.Picture(this, PlusSprite).Object;
            plus.Name = $"{PlusSeparatorNamePrefix}{rowIndex}_{column}";
            // Half a step from a cell's centre is the middle of the gap, as the cells are equally
            // wide.
            plus.Transform.AnchoredPosition = position + new Vector2(step / 2, 0);
        }
    }
}
