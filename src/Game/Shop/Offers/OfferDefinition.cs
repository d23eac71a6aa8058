using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The texts and packs of one <see cref="OfferPopup"/>.</summary>
/// <param name="Location">The popup's name in analytics.</param>
/// <param name="Packs">One, or two of which the player buys one.</param>
public sealed record OfferDefinition(string Location, string TitleKey, string TextKey, SKColor Ribbon, params OfferPack[] Packs)
{
    public static readonly OfferDefinition Newbie = new(
        "newbie_offer", "Product_NewbiePack", "Shop_NewbieText", Palette.Orange,
        new OfferPack(IAPProductType.newbie_offer_v2, Palette.Blue,
            static hero => OfferPack.AddTreasure(hero, new IconArt(Icon.Gift, 320), new IconArt(Icon.Balloon, 220), 2)));

    public static readonly OfferDefinition NoAds = new(
        "remove_ads", "Product_NoAds", "Shop_NoAdsText", Palette.Red,
        new OfferPack(IAPProductType.noadsv2, Palette.Blue, static hero => Kit.Picture(hero, new NoAdsArt(380))));

    public static readonly OfferDefinition RareDeal = HotDeal(IAPProductType.hotdeal2_pack1, "Product_RareDeal", Palette.Teal, ChestTier.Silver, 1);
    public static readonly OfferDefinition EpicDeal = HotDeal(IAPProductType.hotdeal2_pack2, "Product_EpicDeal", Palette.Purple, ChestTier.Gold, 2);
    public static readonly OfferDefinition MythicDeal = HotDeal(IAPProductType.hotdeal2_pack3, "Product_MythicDeal", Palette.Pink, ChestTier.Royal, 3);

    /// <summary>The kind of time window in which it is offered, for analytics. Empty for most offers.</summary>
    public string Window { get; init; } = "";

    public bool Sells(IAPProductType product) => Array.Exists(Packs, pack => pack.Product == product);

    static OfferDefinition HotDeal(IAPProductType product, string titleKey, SKColor color, ChestTier chest, int stacks) => new(
        "hot_deal", titleKey, "Shop_HotDealText", Palette.Red,
        new OfferPack(product, color, hero => OfferPack.AddTreasure(hero, new ChestArt(330, chest, true), new IconArt(Icon.Flame, 220), stacks)));
}
