/*
 * Lays out the plaque: badge, heading and progress on the left, the chest with the prize tiles on
 * the right. BuildLook creates the parts once with little or no content, and RefreshProgress in
 * the other half of the class fills them and chooses which are visible. ShowItemIcons is the
 * exception, as it makes its pictures anew at each refresh.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Collection;

partial class CollectionGrandPrizeUI
{
    const int MaxItemIcons = 3;
    const float ItemTileWidth = 194;
    const float ItemIconStep = 58;

    Picture plaque;
    CollectionPremiumBadgeUI badge;
    Label hintText;
    Label prize1Text;
    Label prize2Text;
    SceneObject completedObject;
    SceneObject goldTile;
    SceneObject itemTile;
    SceneObject itemIcons;

    public ProgressBar Progress { get; private set; }

    protected override void BuildLook()
    {
        plaque = Picture.Add(Object, new PlaqueArt(Palette.Teal), "Plaque");
        badge = CollectionPremiumBadgeUI.Add(this, PremiumBadgeTier.Small).CentredAt(124, 88);
        badge.OnTap(static () => CollectionEventTypes.PREMIUM_BADGE_DETAIL_OPENED.Raise());
        var heading = Kit.Number(this, Texts.Get("Collection_GrandPrize"), 50, Palette.DeepVelvet).Upper().At(416, 52, 330);
        heading.Style = heading.Style with { Color = Palette.Glow, LowerColor = Palette.Gold };
        AlbumKit.Hint(this, TooltipText).At(590, 24);
        hintText = Kit.Sentence(this, size: 31, color: SKColors.White).At(454, 106, 440);
        hintText.Wraps = false;
        Progress = Kit.BackdropBar(this, 410, height: 52).At(250, 134);
        // The chip lies over the bar's place, and RefreshProgress shows one of the two.
        completedObject = AlbumKit.CompleteChip(this, 410).At(250, 136);

        AlbumKit.GrandPrizeChest(this, 176).CentredAt(848, 36);
        goldTile = Kit.Picture(this, new TileArt(112, 92, TileArt.Gold)).At(688, 92);
        Kit.Picture(goldTile, new IconArt(Icon.Coin, 70)).CentredAt(56, 34);
        prize1Text = Kit.Number(goldTile, size: 34, on: Palette.Ink).At(56, 73, 108);
        // The gold tile ends at 688 + 112 = 800, so this one starts 10 further on. It keeps its
        // place when the gold tile is hidden.
        itemTile = Kit.Picture(this, new TileArt(ItemTileWidth, 92, TileArt.Sky)).At(810, 92);
        itemIcons = itemTile.AddLayer("Icons");
        prize2Text = Kit.Number(itemTile, size: 34, on: Palette.Ink).At(ItemTileWidth / 2, 74, 180);
    }

    void ShowItemIcons(List<ItemName> items)
    {
        itemIcons.DestroyChildren();
        // Items past the third get no icon.
        var count = Math.Min(MaxItemIcons, items.Count);
        for (var i = 0; i < count; i++)
        {
            var art = new ItemReward(items[i], 1).Icon.At(ItemIconStep, SKColors.White);
            // The row is centred on the tile's middle, 97: three icons stand at 39, 97 and 155,
            // two at 68 and 126. The 2f matters, since whole-number division would push an even
            // row half a step to the right.
            Kit.Picture(itemIcons, art).CentredAt(ItemTileWidth / 2 + ItemIconStep * (i - (count - 1) / 2f), 35);
        }
    }
}
