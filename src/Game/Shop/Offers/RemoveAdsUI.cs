/*
 * Supplies the shared offer popup with the no-ads definition and its sale check; once that check
 * turns false, the popup closes itself.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The popup that sells no-ads.</summary>
public sealed class RemoveAdsUI : OfferPopup
{
    public static RemoveAdsUI? Instance => The<RemoveAdsUI>();

    protected override OfferDefinition Offer => OfferDefinition.NoAds;

    protected override bool IsOnOffer => ShopOfferController.IsNoAdsOnSale;
}
