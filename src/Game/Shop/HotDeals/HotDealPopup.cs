/*
 * Ties each hot-deal popup to one offer definition, while the controller decides whether that
 * offer is on and for how long. The abstract class holds what the variants share, and each variant
 * supplies its instance and its offer.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The popup of one hot-deal variant.</summary>
public abstract class HotDealPopup : OfferPopup
{
    /// <summary>
    /// Without a current deal this is false, so a purchase or the end of the window also ends the
    /// offer.
    /// </summary>
    protected override bool IsOnOffer => HotDealController.CurrentDeal == Offer;

    protected override TimeSpan? TimeLeft => HotDealController.TimeLeft;

    protected override void BuildLook()
    {
        base.BuildLook();
        // Hero exists only after the base look is built. Its art and the offer's ribbon colour
        // become the default profile.
        Object.Add<HotDealsThemeChanger>(changer => changer.SetUp(Hero, Popup!.Ribbon, new HotDealsThemeProfile(Hero.Art!, Offer.Ribbon)));
    }
}

/// <summary>The rare deal.</summary>
public sealed class HotDeal1Pack1UI : HotDealPopup
{
    public static HotDeal1Pack1UI? Instance => The<HotDeal1Pack1UI>();

    protected override OfferDefinition Offer => OfferDefinition.RareDeal;
}

/// <summary>The epic deal.</summary>
public sealed class HotDeal1Pack2UI : HotDealPopup
{
    public static HotDeal1Pack2UI? Instance => The<HotDeal1Pack2UI>();

    protected override OfferDefinition Offer => OfferDefinition.EpicDeal;
}

/// <summary>The mythic deal.</summary>
public sealed class HotDeal1Pack3UI : HotDealPopup
{
    public static HotDeal1Pack3UI? Instance => The<HotDeal1Pack3UI>();

    protected override OfferDefinition Offer => OfferDefinition.MythicDeal;
}
