/*
 * Holds one set of full-screen units for interstitials, one for rewarded ads and a single banner
 * unit, all on the same mediation object. The constructor builds the sets, starts loading the
 * banner and subscribes to the mediation's events, which Report passes on to analytics. The
 * full-screen show methods log and report the attempt, then return the answer of their set.
 */
using Services;
using AdditionalData = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace VrelStudios;

/// <summary>Keeps the ad units loaded through the mediation service and shows them.</summary>
sealed class AdService
{
    readonly IAdMediation mediation;
    readonly string bannerUnit;

    public AdService(IAdMediation mediation, VrelAdsSettings settings)
    {
        (this.mediation, bannerUnit) = (mediation, settings.bannerAdUnitId);
        // With tuning off, both sets get an empty text in place of the tuning unit's id; the
        // standard ids are passed either way.
        var tunesBids = settings.enableBidTuning;
        Interstitial = new(mediation, AdFormat.Interstitial, settings.StandardInterstitialAdUnit, tunesBids ? settings.BidTuningInterstitialAdUnit : "");
        Rewarded = new(mediation, AdFormat.Rewarded, settings.StandardRewardedAdUnit, tunesBids ? settings.BidTuningRewardedAdUnit : "");
        mediation.Load(AdFormat.Banner, bannerUnit);
        // These handlers are never removed, so a second service on the same mediation object would
        // report each event twice.
        mediation.Rewarded.Loaded += static (_, ad) => Report(VrelAds.RewardVideoLoadEvent, AdType.RV, ad);
        mediation.Rewarded.Hidden += static (_, ad) => Report(VrelAds.RewardVideoEndEvent, AdType.RV, ad);
        mediation.Interstitial.RevenuePaid += static (_, ad) => Report(VrelAds.InterstitialRevenuePaidEvent, AdType.Interstitial, ad);
    }

    public FullScreenAdUnits Interstitial { get; }

    public FullScreenAdUnits Rewarded { get; }

    public bool IsBannerReady => mediation.IsLoaded(bannerUnit);

    public bool TryShowInterstitial(string placement, Action? onClosed, AdditionalData? additionalData)
    {
        VrelLog.Log($"[VAD][AdService] TryShowInterstitial called - Placement: {placement}");
        // Sent before the ad is tried, so attempts that show nothing are counted too.
        VrelAnalytics.SendAd("interstitial_try_show", AdType.Interstitial, new() { Placement = placement }, additionalData);
        return Interstitial.TryShow(placement, onRewarded: null, onClosed);
    }

    public bool TryShowRewarded(string placement, Action? onRewarded, Action? onClosed, Reward? reward, AdditionalData? additionalData)
    {
        VrelLog.Log($"[VAD][AdService] TryShowRewarded called - Placement: {placement}");
        // The reward goes only to analytics here; the caller gives it out in onRewarded.
        VrelAnalytics.SendAd("reward_video_try_show", AdType.RV, new() { Placement = placement }, additionalData, reward);
        return Rewarded.TryShow(placement, onRewarded, onClosed);
    }

    public bool ShowBanner()
    {
        if (IsBannerReady)
            return mediation.ShowBanner(bannerUnit);

        VrelLog.LogWarning("[VAD][AdService] Banner ad is not ready.");
        return false;
    }

    public void HideBanner() => mediation.HideBanner();

    /// <summary>
    /// The additional data is asked for anew at each event, by the event's name, and is null
    /// without a provider.
    /// </summary>
    static void Report(string eventName, AdType type, AdInfo ad) =>
        VrelAnalytics.SendAd(eventName, type, new() { Network = ad.NetworkName, Placement = ad.Placement }, VrelAds.AdditionalDataProvider?.Invoke(eventName));
}
