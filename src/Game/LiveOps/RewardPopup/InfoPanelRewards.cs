/*
 * Shows a tooltip whose height follows the number of rewards. Setup opens the panel at its target,
 * replaces the grid's cells, derives columns and rows from the width, and sizes the panel to
 * match. UpdateLayout then places the cells with the same columnCap that Setup used for counting,
 * so the two must stay in step.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>An info tooltip with a grid of rewards. Only the gallery opens it; features use <see cref="RewardTooltip"/>.</summary>
public sealed class InfoPanelRewards : InfoPanelBase
{
    const float DefaultMaxWidth = 400;
    const float PanelHeightExtra = 130;
    const float SidePadding = 20;

    FlexLayout grid = null!;
    int columnCap;

    public void Setup(
        IReadOnlyList<InfoPanelRewardItemData>? rewards, ArrowPosition position, IPlaced target, float distance = DefaultDistance,
        float maxWidth = DefaultMaxWidth, int maxItemsPerRow = 0) =>
        Setup(rewards, position, target, OffsetFor(position, distance), maxWidth, maxItemsPerRow);

    /// <param name="maxItemsPerRow">0 for as many as fit.</param>
    public void Setup(
        IReadOnlyList<InfoPanelRewardItemData>? rewards, ArrowPosition position, IPlaced target, Vector2 distanceOffset,
        float maxWidth = DefaultMaxWidth, int maxItemsPerRow = 0)
    {
        Show(position, target, distanceOffset);
        // Stored in a field because UpdateLayout needs it again; a negative cap counts as 0, no
        // cap.
        columnCap = Math.Max(0, maxItemsPerRow);
        // Loops over a copy, so that destroying a cell can't disturb the enumeration.
        foreach (var item in grid.Object.Children.ToArray())
            item.Destroy();

        foreach (var reward in rewards ?? [])
            grid.Object.AddChild("Reward").Add<InfoPanelRewardPrefab>().Setup(reward.RewardSprite, reward.RewardText, reward.GameItemType);

        var width = Math.Max(maxWidth, MinPanelSize);
        // The padding on both sides is taken off because BuildLook insets the grid by the same
        // amount.
        var columns = grid.GetColumnCountForWidth(width - 2 * SidePadding, columnCap);
        // Rounds up: 5 rewards in 3 columns give (5 + 2) / 3 = 2 rows, so a height of 2 * 150 +
        // 130 = 430. A null or empty list still gets the height of one row.
        var rows = Math.Max(1, ((rewards?.Count ?? 0) + columns - 1) / columns);
        Object.Transform.Size = new Vector2(width, grid.ChildHeight * rows + PanelHeightExtra);
        UpdateLayout();
    }

    protected override void UpdateLayout()
    {
        base.UpdateLayout();
        grid.LayoutChildren(columnCap);
    }

    protected override void BuildLook()
    {
        base.BuildLook();
        var area = Object.AddChild("Rewards");
        area.Transform.Fill(SidePadding);
        grid = area.Add<FlexLayout>(static layout =>
        {
            (layout.ChildWidth, layout.ChildHeight) = (InfoPanelRewardPrefab.Width, InfoPanelRewardPrefab.Height);
            layout.PlusSprite = new GlyphArt(Glyph.Plus, 30, Palette.Glow);
            layout.ExtraHorizontalSpaceWithPlus = 24;
        });
    }
}

/// <summary>One item of a reward tooltip.</summary>
public readonly record struct InfoPanelRewardItemData(Sign? RewardSprite, Phrase RewardText, ItemName GameItemType)
{
    /// <summary>A reward with its usual icon and amount text.</summary>
    public static InfoPanelRewardItemData Of(RewardChestWithAnimation.RewardChestRewardStruct reward) =>
        new(RewardChestAsset.GetRewardSprite(reward.ItemName), reward.AmountText, reward.ItemName);
}
