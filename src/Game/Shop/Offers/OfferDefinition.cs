using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The product, texts and look of one <see cref="OfferPopup"/>.</summary>
/// <param name="Location">The popup's name in analytics.</param>
/// <param name="Illustrate">Adds the pictures to an object of the hero's size.</param>
public sealed record OfferDefinition(
    IAPProductType Product, string Location, string TitleKey, string TextKey, SKColor Color, SKColor Ribbon, Action<SceneObject> Illustrate)
{
    public const float HeroWidth = 812;
    public const float HeroHeight = 480;

    public static readonly OfferDefinition Newbie = new(
        IAPProductType.newbie_offer_v2, "newbie_offer", "Product_NewbiePack", "Shop_NewbieText", Palette.Blue, Palette.Orange,
        static hero => AddTreasure(hero, new IconArt(Icon.Gift, 320), Icon.Balloon, 2));

    public static readonly OfferDefinition NoAds = new(
        IAPProductType.noadsv2, "remove_ads", "Product_NoAds", "Shop_NoAdsText", Palette.Blue, Palette.Red,
        static hero => Kit.Picture(hero, new NoAdsArt(380)));

    public static readonly OfferDefinition RareDeal = HotDeal(IAPProductType.hotdeal2_pack1, "Product_RareDeal", Palette.Teal, ChestTier.Silver, 1);
    public static readonly OfferDefinition EpicDeal = HotDeal(IAPProductType.hotdeal2_pack2, "Product_EpicDeal", Palette.Purple, ChestTier.Gold, 2);
    public static readonly OfferDefinition MythicDeal = HotDeal(IAPProductType.hotdeal2_pack3, "Product_MythicDeal", Palette.Pink, ChestTier.Royal, 3);

    public SunburstArt Background => new(HeroWidth, HeroHeight, Color);

    static OfferDefinition HotDeal(IAPProductType product, string titleKey, SKColor color, ChestTier chest, int stacks) => new(
        product, "hot_deal", titleKey, "Shop_HotDealText", color, Palette.Red,
        hero => AddTreasure(hero, new ChestArt(330, chest, true), Icon.Flame, stacks));

    /// <summary>A centrepiece between two stacks of gold, with an icon behind each.</summary>
    static void AddTreasure(SceneObject hero, Art centre, Icon decoration, int stacks)
    {
        foreach (var side in (float[])[-1, 1])
        {
            Kit.Picture(hero, new IconArt(decoration, 220)).CentredAt(HeroWidth / 2 + 180 * side, 200).Object.Transform.Angles = new(0, 0, -18 * side);
            Kit.Picture(hero, new CoinPileArt(210, stacks)).CentredAt(HeroWidth / 2 + 240 * side, 310);
        }

        Kit.Picture(hero, centre).CentredAt(HeroWidth / 2, 225);
    }
}
