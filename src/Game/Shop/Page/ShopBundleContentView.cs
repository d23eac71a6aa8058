/*
 * Turns a product and its shelf data into a card under a parent that the caller supplies, and
 * keeps no state between calls. Both public methods read the amounts from ProductContents, lay out
 * art and text at fixed positions, and end with the buy button. Bundles split into two layouts,
 * one for gold with extras and one for no-ads, while gold packs share a single layout whose
 * picture depends on rank.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Builds the cards of the shop. They show the rows of the product's processor, so what is shown is what is granted.</summary>
static class ShopBundleContentView
{
    const float CardWidth = 1016;
    const float CardHeight = 390;
    const float HeroX = 200;
    const float ContentLeft = 404;
    const float ContentWidth = 580;
    const float PaneGap = 14;
    const float MaxPaneWidth = 134;

    public static readonly Vector2 GoldPackSize = new(322, 394);

    /// <summary>
    /// The colour string must parse, or SKColor.Parse throws; ShopShelf checks it when the shelf is
    /// read. The seal comes last, after the contents and the buy button.
    /// </summary>
    public static void AddBundle(SceneObject parent, ShelfBundle bundle, IAPProductType product)
    {
        var color = SKColor.Parse(bundle.Color);
        var contents = new ProductContents(product);
        var card = Kit.Picture(parent, new OfferArt(CardWidth, CardHeight, color)).Object;
        Kit.Heading(card, contents.Title, on: color).Aligned(TextAlign.Left).At(ContentLeft, 58, 440).Case = LetterCase.Upper;
        // The amount of gold alone picks the layout. A product without gold gets the no-ads
        // picture and text, and the bundle's chest and gold stacks are then ignored.
        if (contents.Gold > 0)
            AddContents(card, bundle, contents, color);
        else
            AddNoAdsContents(card);

        IAPUIItem.Add(card, product, 330, 96).At(654, 272);
        if (bundle.OnceOnly)
            AddSeal(card, Texts.Get("Shop_OnceOnly"));
    }

    /// <param name="rank">From 0; higher packs get a richer picture.</param>
    public static void AddGoldPack(SceneObject parent, IAPProductType product, int rank)
    {
        // Ranks 0 to 2 show one to three coin stacks, rank 3 a sack, rank 4 a wooden chest, and
        // rank 5 and above the royal chest, so a longer shelf needs no new case.
        var card = Kit.Picture(parent, new ShopItemArt(GoldPackSize.X, 386)).Object;
        Art picture = rank switch
        {
            < 3 => new CoinPileArt(210, rank + 1),
            3 => new IconArt(Icon.CoinSack, 190),
            4 => new ChestArt(190, ChestTier.Wood, true),
            _ => new ChestArt(190, ChestTier.Royal, true),
        };
        Kit.Picture(card, picture).CentredAt(161, rank > 3 ? 130 : 116);
        Kit.Number(card, Kit.Amount(new ProductContents(product).Gold), 54, on: Palette.Ink).At(161, 244, 290);
        IAPUIItem.Add(card, product, 274, 82).At(24, 282);
    }

    static void AddContents(SceneObject card, ShelfBundle bundle, ProductContents contents, SKColor color)
    {
        Kit.Picture(card, new ChestArt(270, bundle.Chest, true)).CentredAt(HeroX, 195);
        if (bundle.GoldStacks > 0)
        {
            Kit.Picture(card, new CoinPileArt(130, bundle.GoldStacks)).CentredAt(HeroX - 124, 250);
            Kit.Picture(card, new CoinPileArt(130, bundle.GoldStacks)).CentredAt(HeroX + 124, 250);
        }

        ProductRewardTiles.AddGold(card, Kit.Amount(contents.Gold), 58, color).CentredAt(HeroX, 334);
        // Splits the row so that the panes and the gaps between them fill the content width, up to
        // the largest pane width. Five extras give (580 + 14) / 5 - 14 = 104.8, drawn as 104 wide
        // but placed 118.8 apart, so the last one ends at about 983, inside the limit of 984. One
        // to four extras stop at 134 and leave the rest of the row free.
        var width = Math.Min(MaxPaneWidth, (ContentWidth + PaneGap) / Math.Max(1, contents.Extras.Count) - PaneGap);
        foreach (var (i, reward) in contents.Extras.Index())
            ProductRewardTiles.AddPane(card, reward, MathF.Floor(width)).At(ContentLeft + i * (width + PaneGap), 106);
    }

    static void AddNoAdsContents(SceneObject card)
    {
        Kit.Picture(card, new NoAdsArt(290)).CentredAt(HeroX, 195);
        Kit.Sentence(card, Texts.Get("Shop_NoAdsText"), 34, SKColors.White).Aligned(TextAlign.Left).At(ContentLeft, 100, ContentWidth, 160);
    }

    static void AddSeal(SceneObject card, Phrase text)
    {
        var art = new BurstArt(78, Palette.Red);
        var seal = Kit.Picture(card, art).CentredAt(936, 24);
        // The label is added to the seal and not to the card, so that it belongs to the tilted
        // picture. Its side margins narrow the room in which the text wraps.
        seal.Object.Transform.Angles = new Vector3(0, 0, 8);
        var label = Kit.Number(seal, text);
        (label.Style, label.Wraps, label.Case) = (art.Text with { Size = 36 }, true, LetterCase.Upper);
        label.Margins = new Vector4(24, 0, 24, 0);
    }
}
