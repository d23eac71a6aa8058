using Quenmarsh.Tooltip;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A bubble that lists what a chest or a rank pays: <c>RewardTooltip.Toggle(chest, rewards);</c></summary>
public sealed class RewardTooltip : BaseGridTooltipUI<ItemReward, RewardTooltip.Cell>
{
    const int MaxPerRow = 4;

    protected override IReadOnlyList<int> MaxItems => [MaxPerRow, MaxPerRow, MaxPerRow];

    /// <summary>Opens the bubble at an object, or closes it if it is open. Packs that aren't visible yet are left out.</summary>
    public static void Toggle(SceneObject at, IEnumerable<ItemReward> rewards) =>
        (at.Get<RewardTooltip>() ?? at.Add<RewardTooltip>()).ToggleTooltip([.. rewards.Where(static reward => reward.IsVisible)]);

    /// <summary>As few rows as possible, evenly filled.</summary>
    protected override int[] GetLayoutConfiguration(int itemCount)
    {
        var rows = (itemCount + MaxPerRow - 1) / MaxPerRow;
        return [.. Enumerable.Range(0, rows).Select(row => (itemCount + rows - 1 - row) / rows)];
    }

    protected override void SetupItem(Cell cell, ItemReward item) => cell.Show(item);

    /// <summary>One reward: its icon over its amount.</summary>
    public sealed class Cell : Component
    {
        const float Width = 120;

        RewardTile tile = null!;
        CollectionPackInfoUI packInfo = null!;

        public void Show(ItemReward reward)
        {
            (tile.Sign, tile.Amount) = (reward.Icon, reward.AmountText);
            packInfo.SyncAmountText(reward.Item);
        }

        protected override void BuildLook()
        {
            tile = Kit.RewardPane(Object, Icon.Gift, "", Width);
            Object.Transform.Size = tile.Object.Transform.Size;
            packInfo = Object.AddChild("Pack").CentredAt(Width - 22, 12).Add<CollectionPackInfoUI>();
        }
    }
}
