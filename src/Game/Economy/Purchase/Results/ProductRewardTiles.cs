/*
 * Turns reward data into tiles, panes and gold rows. AddTile and AddPane look up the icon and text
 * by reward type and pass the result through FitText; only AddTile also picks a colour, as panes
 * are translucent.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Builds the tiles that show a product's rewards on cards and popups.</summary>
static class ProductRewardTiles
{
    public static RewardTile AddTile(SceneObject parent, IAPRewardDisplayData reward, float width) =>
        FitText(Kit.RewardTile(parent, IconOf(reward.RewardType), TextOf(reward), ColorOf(reward.RewardType), width), reward);

    /// <summary>A translucent tile for coloured cards.</summary>
    public static RewardTile AddPane(SceneObject parent, IAPRewardDisplayData reward, float width) =>
        FitText(Kit.RewardPane(parent, IconOf(reward.RewardType), TextOf(reward), width), reward);

    /// <summary>A gold icon and an amount in a row.</summary>
    /// <param name="background">The colour behind it, for the outline.</param>
    public static SceneObject AddGold(SceneObject parent, Phrase amount, float textSize, SKColor background)
    {
        // The icon is slightly larger than the text: a text size of 100 gives a coin of 107.
        var row = Kit.Row(parent, 8);
        Kit.Picture(row, new IconArt(Icon.Coin, 1.07f * textSize));
        Kit.Heading(row, amount, textSize, background);
        return row;
    }

    /// <summary>
    /// Types without an arm of their own get the wand, so a new reward type needs an arm here to be
    /// told apart.
    /// </summary>
    public static Sign IconOf(IAPRewardType type) => type switch
    {
        IAPRewardType.Coins => Icon.Coin,
        IAPRewardType.Heart => new Sign(static (size, _) => new EndlessHeartArt(size)),
        IAPRewardType.NoAds => new Sign(static (size, _) => new NoAdsArt(size)),
        IAPRewardType.ShuffleBooster => new Sign(static (size, _) => GlyphArt.Booster(Glyph.Shuffle, 0.9f * size)),
        IAPRewardType.HammerBooster => Icon.Hammer,
        _ => Icon.Wand,
    };

    /// <summary>
    /// Only the no-ads tile wraps, because its text is a translated phrase and not an amount.
    /// </summary>
    static RewardTile FitText(RewardTile tile, IAPRewardDisplayData reward)
    {
        if (reward.RewardType == IAPRewardType.NoAds)
            tile.WrapText();

        return tile;
    }

    /// <summary>
    /// Gold is formatted from the number itself; types not listed rely on the display text that
    /// came with the reward.
    /// </summary>
    static Phrase TextOf(IAPRewardDisplayData reward) => reward.RewardType switch
    {
        IAPRewardType.Coins => Kit.Amount(reward.Amount),
        IAPRewardType.NoAds => Texts.Get("Product_NoAds"),
        _ => reward.DisplayText,
    };

    static SKColor ColorOf(IAPRewardType type) => type switch
    {
        IAPRewardType.Coins => TileArt.Gold,
        IAPRewardType.Heart => TileArt.Rose,
        IAPRewardType.NoAds => TileArt.Lilac,
        _ => TileArt.Sky,
    };
}
