namespace Quenmarsh.Vellacor.Endless;

/// <summary>A row of reward tiles: <c>RewardRow.Add(parent).Show(rewards);</c> Packs that aren't visible yet are left out.</summary>
public sealed class RewardRow : Component
{
    const float SpacingShare = 0.12f;

    float tileWidth;
    bool isOnCard;

    /// <param name="onCard">Plain panes for a coloured card instead of pastel tiles.</param>
    public static RewardRow Add(SceneObject parent, float tileWidth = 170, bool onCard = false) =>
        Kit.Row(parent, SpacingShare * tileWidth).Add<RewardRow>(row => (row.tileWidth, row.isOnCard) = (tileWidth, onCard));

    public void Show(IEnumerable<ItemReward> rewards)
    {
        foreach (var old in Object.Children.ToList())
            old.Destroy();

        foreach (var reward in rewards.Where(static reward => reward.IsVisible))
        {
            if (isOnCard)
                Kit.RewardPane(Object, reward.Icon, reward.AmountText, tileWidth);
            else
                Kit.RewardTile(Object, reward.Icon, reward.AmountText, ColorOf(reward), tileWidth);
        }
    }

    static SkiaSharp.SKColor ColorOf(ItemReward reward) =>
        reward.IsHeart ? TileArt.Rose : reward.IsPack ? TileArt.Lilac : reward.Booster is null ? TileArt.Gold : TileArt.Sky;
}
