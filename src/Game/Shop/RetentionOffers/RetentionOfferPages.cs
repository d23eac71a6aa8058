/*
 * Defines the retention offers and maps their packs to products and back. Products and
 * RetentionOfferContentId run in the same order, so one is found from the other by adding or
 * subtracting the first product. Single, Retention and Upsell build the definitions, the last two
 * from a spend segment that also selects the colours and art. The definitions are created once,
 * and the controller uses these same objects as keys for its popups.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The offers for new players, for players who come back, and for those who have bought before: by what they spend, one pack, or a
/// choice of two.
/// </summary>
public static class RetentionOfferPages
{
    /// <summary>
    /// The product of the enum's first member. The others must follow it without gaps, in the
    /// enum's order.
    /// </summary>
    const IAPProductType FirstProduct = IAPProductType.retention_offer_welcome;

    /// <summary>What a segment's pages look like.</summary>
    static readonly (SKColor Color, ChestTier Chest, Icon Decoration, int Stacks)[] looks =
    [
        (Palette.Blue, ChestTier.Wood, Icon.Star, 1),
        (Palette.Teal, ChestTier.Silver, Icon.Star, 2),
        (Palette.Purple, ChestTier.Gold, Icon.Gem, 2),
        (Palette.Pink, ChestTier.Royal, Icon.Gem, 3),
        (SKColor.Parse("#5A54E0"), ChestTier.Royal, Icon.ShiningStar, 3),
    ];

    /// <summary>
    /// Static fields are set in the order they are written, so Welcome, Return and the looks must
    /// stay above All, which reads them while it is built.
    /// </summary>
    public static readonly OfferDefinition Welcome = Single(
        RetentionOfferContentId.Welcome, "Welcome", "Product_WelcomeDeal", "Shop_WelcomeDealText", Palette.Purple,
        static hero => OfferPack.AddTreasure(hero, new IconArt(Icon.Gift, 320), new IconArt("party-popper", 220), 2));

    public static readonly OfferDefinition Return = Single(
        RetentionOfferContentId.Return, "Return", "Product_SpecialDeal", "Shop_ReturnDealText", Palette.Teal,
        static hero => OfferPack.AddTreasure(hero, new IconArt(Icon.Gift, 320), new IconArt(Icon.Heart, 200), 1));

    /// <summary>By name.</summary>
    public static readonly (string Name, OfferDefinition Offer)[] All =
    [
        ("Welcome", Welcome),
        .. Enum.GetValues<RetentionOfferSpendSegment>().Select(static segment => ($"Retention, {segment}", Retention(segment))),
        .. Enum.GetValues<RetentionOfferSpendSegment>().Select(static segment => ($"Upsell, {segment}", Upsell(segment))),
        ("Return", Return),
    ];

    /// <summary>
    /// Evaluated anew at each enumeration, so it follows later purchases. It is empty while there
    /// is no IAPManager.
    /// </summary>
    public static IEnumerable<RetentionOfferContentId> Bought =>
        Enum.GetValues<RetentionOfferContentId>().Where(static content => IAPManager.Instance?.HasPurchased(ProductOf(content)) == true);

    /// <summary>
    /// The reverse of ProductOf: the first product gives Welcome, the next RetentionMinnows. A
    /// product from outside the range doesn't throw but gives a number without a name, so pass only
    /// products of these offers.
    /// </summary>
    public static RetentionOfferContentId ContentOf(IAPProductType product) => (RetentionOfferContentId)(product - FirstProduct);

    /// <summary>False once a pack is owned that can be bought only once.</summary>
    public static bool IsOnSale(OfferDefinition offer) => !Array.Exists(offer.Packs, static pack => IAPManager.Instance?.IsOwned(pack.Product) == true);

    static IAPProductType ProductOf(RetentionOfferContentId content) => FirstProduct + (int)content;

    /// <summary>
    /// Builds an offer of one pack, whose colour and picture come from the caller.
    /// </summary>
    static OfferDefinition Single(
        RetentionOfferContentId content, string window, string titleKey, string textKey, SKColor color, Action<SceneObject> illustrate) =>
        new("retention_offer", titleKey, textKey, Palette.Red, new OfferPack(ProductOf(content), color, illustrate)) { Window = window };

    /// <summary>
    /// The segment's number serves both as the index into the looks and as the step from
    /// RetentionMinnows. Segment 2 takes the purple look and RetentionDolphins. A segment without a
    /// row in the looks would throw while the class is being initialised.
    /// </summary>
    static OfferDefinition Retention(RetentionOfferSpendSegment segment)
    {
        var (color, chest, decoration, stacks) = looks[(int)segment];
        return Single(
            RetentionOfferContentId.RetentionMinnows + (int)segment, "Retention", "Product_SpecialDeal", "Shop_SpecialDealText", color,
            hero => OfferPack.AddTreasure(hero, new ChestArt(330, chest, true), new IconArt(decoration, 200), stacks));
    }

    static OfferDefinition Upsell(RetentionOfferSpendSegment segment)
    {
        var (color, chest, _, stacks) = looks[(int)segment];
        // Each segment has two neighbouring packs, hence the step of two. Segment 1 gives
        // UpsellMinnows1 + 2, which is UpsellSalmons1, and first + 1 below is then UpsellSalmons2.
        // Reordering the enum would pair the wrong packs.
        var first = ProductOf(RetentionOfferContentId.UpsellMinnows1 + 2 * (int)segment);
        return new(
            "retention_offer", "Product_SpecialDeal", "Shop_ChooseDealText", Palette.Red,
            new OfferPack(first, color, hero => OfferPack.AddFallingGold(hero, stacks)),
            new OfferPack(first + 1, color, hero => Kit.Picture(hero, new ChestArt(300, chest, true)).CentredAt(198, 205))) { Window = "Upsell" };
    }
}
