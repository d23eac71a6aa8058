/*
 * Gates banner, interstitial and rewarded ads behind the mediation flag and the display policy,
 * then passes each request to the component for its kind. Those components are created with the
 * object and initialized at the start, and results come back to the game through the callback
 * properties. The object outlives scenes but the cap event manager doesn't, so the subscription to
 * adapted caps is renewed at each scene load.
 */
using Quenmarsh.Vellacor.Endless.RVCap;
using VrelStudios;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The game's only way to ads: every readiness check and show passes its display policy. It survives scene loads.</summary>
public sealed class AdsManager : Component
{
    public const string BannerPlacement = "BANNER";

    /// <summary>
    /// The three units are empty until BuildLook fills them, which must happen before
    /// InitAdMediation.
    /// </summary>
    Banner banner = null!;
    Interstitial interstitial = null!;
    Rewarded rewarded = null!;

    public enum AdsTypes : byte { BANNER, INTERSTITIAL, REWARD }

    public static AdsManager? Instance => The<AdsManager>();

    /// <summary>True if a rewarded ad can be shown now.</summary>
    public static bool IsRewardedReady => Instance?.IsAdsReady(AdsTypes.REWARD) == true;

    /// <summary>
    /// These are plain delegates, not events: subscribers must use += and -=, since an assignment
    /// would drop the handlers of others.
    /// </summary>
    public Action? OnInterstitialLoaded { get; set; }
    public Action? OnInterstitialDismissed { get; set; }
    public Action? OnInterstitialDisplayFailed { get; set; }
    public Action? OnInterstitialLoadFailed { get; set; }
    public Action? OnRewardedLoaded { get; set; }
    public Action? OnRewardedLoadFailed { get; set; }
    public Action? OnRewardedDisplayed { get; set; }
    public Action? OnRewardedDisplayFailed { get; set; }
    public Action? OnRewardedClicked { get; set; }
    public Action? OnRewardedReceivedReward { get; set; }
    public Action? OnRewardedDismissed { get; set; }

    /// <summary>
    /// Not the flag that InitAdMediation sets: that one guards callback registration, this one
    /// holds back checks and shows.
    /// </summary>
    static bool IsInitialized => GlobalVariables.IsAdMediationInitialized;

    /// <summary>
    /// Interstitials are checked here with isShowCall false, so an open screen that blocks them
    /// makes them unready. TryShowInterstitialAd passes true and ignores such screens.
    /// </summary>
    public bool IsAdsReady(AdsTypes type) => IsInitialized && type switch
    {
        AdsTypes.BANNER => CanShowBanner() && banner.IsListening && VrelAds.IsBannerReady,
        AdsTypes.INTERSTITIAL => interstitial.IsListening && VrelAds.IsInterstitialReady && CanShowInterstitial(isShowCall: false),
        AdsTypes.REWARD => CanShowRewarded() && rewarded.IsListening && VrelAds.IsRewardedReady,
        _ => false,
    };

    /// <summary>
    /// Drops the result of the attempt; callers who must know whether an ad started use the Try
    /// methods. A banner ignores the placement name.
    /// </summary>
    public void ShowAds(AdsTypes type, string placementName = BannerPlacement, MProductData? productData = null)
    {
        if (type == AdsTypes.REWARD)
            TryShowRewardedAd(placementName, productData);
        else if (type == AdsTypes.INTERSTITIAL)
            TryShowInterstitialAd(placementName);
        else if (IsInitialized && CanShowBanner())
            banner.ShowBanner();
    }

    public bool TryShowInterstitialAd(string placementName) =>
        IsInitialized && CanShowInterstitial(isShowCall: true) && interstitial.TryShowInterstitial(placementName);

    public bool TryShowRewardedAd(string placementName, MProductData? productData) =>
        TryShowRewardedAdWithType(placementName, AdsController.Instance?.RewardType, productData);

    public bool TryShowRewardedAdWithType(string placementName, AdsRewardType? rewardType, MProductData? productData) =>
        IsInitialized && CanShowRewarded() && rewarded.TryShowRewardedAd(placementName, productData, rewardType);

    public void HideBanner()
    {
        if (IsInitialized)
            banner.HideBanner();
    }

    public bool CanShowBanner() => AdsDisplayPolicy.CanShowBanner();

    public bool CanShowBannerForSafeArea() => AdsDisplayPolicy.CanShowBannerForSafeArea();

    public bool CanShowInterstitial(bool isShowCall) => AdsDisplayPolicy.CanShowInterstitial(isShowCall);

    public bool CanShowRewarded() => AdsDisplayPolicy.CanShowRewarded();

    public void MediationDebugger() => IAdMediation.Current.ShowDebugger();

    public void ResetSupportDeskFlag() => GlobalVariables.IsSupportDeskActive = false;

    /// <summary>Registers the ad units' callbacks, once per run, and lets queued analytics events flow.</summary>
    public void InitAdMediation()
    {
        AdsLog.Success("---AllAdsInitialized Normal");
        // The guard is global, so a repeated call doesn't register the callbacks twice.
        if (!GlobalVariables.IsAllAdsInitialized)
        {
            banner.Initialize();
            interstitial.Initialize();
            rewarded.Initialize();
            GlobalVariables.IsAllAdsInitialized = true;
        }

        // Outside the guard, so a later call still marks an event queue that didn't exist at the
        // first one.
        AdsReports.MarkAnalyticsReady();
    }

    protected override void BuildLook()
    {
        banner = Object.Add<Banner>();
        interstitial = Object.Add<Interstitial>();
        rewarded = Object.Add<Rewarded>();
        Object.Add<PlaceholderAds>();
    }

    protected override void WhenCreated()
    {
        Object.Survive();
        RebindRVCapEventManager();
    }

    protected override void WhenStarted() => InitAdMediation();

    protected override void WhenSceneLoaded(Scene scene) => RebindRVCapEventManager();

    protected override void WhenDestroyed() => GameEventManagerRVCap.Instance?.UnSubscribe(RVCapEventTypes.RVCAP_ADAPTED, OnRVCapAdapted);

    void RebindRVCapEventManager()
    {
        // Unsubscribing first keeps a single handler when the manager is still the same one.
        GameEventManagerRVCap.Instance?.UnSubscribe(RVCapEventTypes.RVCAP_ADAPTED, OnRVCapAdapted);
        GameEventManagerRVCap.Instance?.Subscribe(RVCapEventTypes.RVCAP_ADAPTED, OnRVCapAdapted);
    }

    void OnRVCapAdapted(object? parameter)
    {
        if (AdsSetupRemote.Live is not { } setup)
            return;

        // Switching on is only a request: ShowAds asks the policy again, so a player below the
        // activation level gets no banner from it.
        if (!setup.IsBannerActive)
            HideBanner();
        else
            ShowAds(AdsTypes.BANNER);
    }
}
