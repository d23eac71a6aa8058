/*
 * Lists the ads screens for the gallery, each as a name, a prepared save inside a level and an
 * action that opens the screen through its live instance.
 */
namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The ads screens in the gallery.</summary>
public sealed class AdsExhibits : IExhibits
{
    static PreparedSave Player => new(12) { InLevel = true };

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("ad-card", Player, static () => AdsController.Instance?.ShowRewardedVideo("Gallery", null, null)),
        Exhibit.InGame("ad-break", Player, static () => BeforeInterstitialShowPanel.Instance?.ShowOffer()),
        Exhibit.InGame("no-internet", Player, static () => NoInternetBlockingPopup.Instance?.ShowBlockingPopup()),
        Exhibit.InGame("ads-debug", Player, static () => AdsRVCapDetailsPanel.Instance?.Open(AdsRVCapDetailsPanel.CampaignTabIndex)),
        Exhibit.InGame("coin-offer", Player, ShowOfferAndBanner),
    ];

    /// <summary>
    /// Puts an offer on the second slot and switches the banner on from level 1, because the
    /// display policy reads activation level 0 as no banner.
    /// </summary>
    static void ShowOfferAndBanner()
    {
        var slot = TableManager.CurrentSlots!.SlotSystems[1];
        OfferVudo.Offer(slot, GlobalVariables.CurrentLevelData.LastOpenedVudoNumber - 1, 3, slot.SlotOpened);
        (AdsSetupRemote.Live!.IsBannerActive, AdsSetupRemote.Live.BannerActivationLevel) = (true, 1);
    }
}
