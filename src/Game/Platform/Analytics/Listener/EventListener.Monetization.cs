/*
 * Reports ads, successful purchases, the manually opened shop and interactions with monetization
 * screens. Ads take two paths: an ad shown or a reward received becomes one AdWatch_ES event with
 * campaign context, while the stage events go through OnInterstitial and OnRewarded to the
 * separate services.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Ads, purchases, the shop and monetization screens.</summary>
partial class EventListener
{
    void ListenToMonetization()
    {
        Report<InterstitialShowedEventParameters>(EventTypes.INTERSTITIAL_SHOWED, static ad =>
            SendAdWatch(new() { ["InterType"] = ad.InterLocation, ["Inter_Count"] = ad.InterCount, ["Type"] = "InterstitialShowed" }));
        Report<RewardedAdReceivedEventParameters>(EventTypes.REWARDED_AD_RECEIVED, static ad =>
            SendAdWatch(new() { ["RewardedType"] = ad.RewardedType, ["RV_Count"] = ad.RewardedCount, ["Type"] = "RewardedReceived" }));
        Report<InterstitialEventParameters>(EventTypes.INTERSTITIAL, OnInterstitial);
        Report<RewardedEventParameters>(EventTypes.REWARDED, OnRewarded);
        Report<IAPPurchaseEventParameters>(IAPResultType.PURCHASE_SUCCEED, static purchase => IAPPurchaseAnalytics.TryTrackNative(purchase));
        Report(EventTypes.SHOP_OPENED_MANUALLY, static () => Hub.ShopOpened());

        // Asking for this bus creates it.
        if (MonetizationUIEventManager.Instance is not null)
        {
            // Registered only if the bus exists. Otherwise the other monetization reports work,
            // but interactions go unreported.
            Report<MonetizationUIInteractionEventParameters>(
                MonetizationUIEventTypes.UIInteractionTracked, static interaction => Hub.SendMonetizationUIInteraction(interaction));
        }
    }

    /// <summary>
    /// Puts the campaign context and the ad's own values into one dictionary, so the callers pass
    /// only what is special to their ad.
    /// </summary>
    static void SendAdWatch(EventData parameters) =>
        Send("AdWatch_ES", DailyEventManager.MergeDictionaries([Blocks.AddCampaignAdSetContext(null), parameters]));

    static void OnInterstitial(InterstitialEventParameters ad)
    {
        // One ad raises this event at several stages. Only END is counted as watched, so that an
        // ad isn't counted more than once, while the two calls below pass on whatever stage
        // arrives.
        if (ad.InterstitalEventType == InterstitialEventTypes.END)
            Hub.SendCustomEventsForAttributionAndCloud("watch_interstitial", ad.InterCount);

        Hub.SendInterstitialEventVrel(ad.InterstitalEventType, ad);
        Hub.SendInterstitialEventTelemetry(ad.InterstitalEventType, ad);
    }

    static void OnRewarded(RewardedEventParameters ad)
    {
        // The watch counts when the reward is collected, not when the ad opens or closes. The
        // other stages reach only the two calls below.
        if (ad.RewardedEventType == RewardedEventTypes.COLLECT)
            Hub.SendCustomEventsForAttributionAndCloud("watch_rewarded", ad.RewardedCount);

        Hub.SendRewardedEventVrel(ad.RewardedEventType, ad);
        Hub.SendRewardedEventTelemetry(ad.RewardedEventType, ad);
    }
}
