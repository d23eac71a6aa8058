/*
 * Shows the no-ads button while no-ads is on sale and the tutorial is over, and checks again
 * whenever the offer type changes. A tap only raises an event, and its listeners decide what
 * opens.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The home page's no-ads button, shown while no-ads is on sale.</summary>
public sealed class MainPageNoAdsUIController : HomeEventButton
{
    public NoAdsClickType noAdsClickType = NoAdsClickType.OfferNoAds;

    public static MainPageNoAdsUIController? Instance => The<MainPageNoAdsUIController>();

    /// <summary>
    /// Sets the state just for now: the next Refresh replaces it with its own conditions.
    /// </summary>
    public void ActivationNoAdsButton(bool value)
    {
        if (value)
            ShowRunning();
        else
            ShowHidden();
    }

    public override void Refresh() => ActivationNoAdsButton(ShopOfferController.IsNoAdsOnSale && ShopOfferController.IsTutorialOver);

    protected override void BuildLook() => AddButton(ProductRewardTiles.IconOf(IAPRewardType.NoAds), Palette.Purple);

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen(EventTypes.NOAdsOfferTypeChanged, Refresh);
    }

    protected override void OnTapped() => EventTypes.NoAdsButtonClicked.Raise();
}

public enum NoAdsClickType { OfferNoAds, OpenShop }
