/*
 * Offers the game its static entry points for ads and starts the service behind them. Initialize
 * restores the cached remote config, then starts the mediation service, whose Initialized event
 * creates the AdService. Until then the readiness properties answer false, and shows end in
 * ServiceForShow, which logs the reason and runs the closing callback. The service and the data
 * provider live in the current Runtime's State part, not in static fields.
 */
using Services;
using AdditionalData = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace VrelStudios;

/// <summary>Shows interstitial, rewarded and banner ads. A show that can't start answers false and calls <c>onClosed</c>.</summary>
public static class VrelAds
{
    public const string RewardVideoLoadEvent = "reward_video_load";
    public const string RewardVideoEndEvent = "reward_video_end";
    public const string InterstitialRevenuePaidEvent = "interstitial_revenue_paid";

    /// <summary>Gives the additional data of the ad events that the SDK sends by itself, by event name.</summary>
    public static Func<string, AdditionalData?>? AdditionalDataProvider
    {
        get => Runtime.Current.Part<State>().AdditionalDataProvider;
        set => Runtime.Current.Part<State>().AdditionalDataProvider = value;
    }

    public static bool IsInterstitialReady => Service?.Interstitial.IsReady ?? false;

    public static bool IsRewardedReady => Service?.Rewarded.IsReady ?? false;

    public static bool IsBannerReady => Service?.IsBannerReady ?? false;

    static VrelAdsSettings Settings => VrelSettingsService.GetSettings<VrelAdsSettings>();

    /// <summary>Null until the mediation service has started.</summary>
    static AdService? Service => Runtime.Current.Part<State>().Service;

    /// <summary>
    /// The false at the end covers a missing service, for which ServiceForShow has already run
    /// onClosed. Otherwise the callback is handed to the service, so it must not be called here as
    /// well.
    /// </summary>
    public static bool TryShowInterstitial(string placement, Action? onClosed = null, AdditionalData? additionalData = null) =>
        ServiceForShow(onClosed)?.TryShowInterstitial(placement, onClosed, additionalData) ?? false;

    /// <param name="reward">Reported with the ad's events.</param>
    public static bool TryShowRewarded(
        string placement, Action? onRewarded = null, Action? onClosed = null, Reward? reward = null, AdditionalData? additionalData = null) =>
        ServiceForShow(onClosed)?.TryShowRewarded(placement, onRewarded, onClosed, reward, additionalData) ?? false;

    public static bool ShowBanner() => ServiceForShow(null)?.ShowBanner() ?? false;

    /// <summary>
    /// Without a service this does nothing and logs nothing, unlike the show methods.
    /// </summary>
    public static void HideBanner() => Service?.HideBanner();

    internal static void Initialize()
    {
        // Comes before the service exists, so its ad units find the cached coefficients. It also
        // runs when ads are disabled.
        VrelAdsRemoteConfigHandler.LoadCache();
        if (!Settings.enableVrelAds)
            return;

        var mediation = IAdMediation.Current;
        // Attached before the check and the start, so the event can't be missed. A mediation
        // service that is already initialized is handled by the direct call.
        mediation.Initialized += StartService;
        if (mediation.IsInitialized)
            StartService();
        else
            mediation.Initialize();
    }

    /// <summary>
    /// Keeps the first service if the event comes again; a second one would attach its handlers and
    /// request its ads a second time.
    /// </summary>
    static void StartService() => Runtime.Current.Part<State>().Service ??= new AdService(IAdMediation.Current, Settings);

    static AdService? ServiceForShow(Action? onClosed)
    {
        if (!Settings.enableVrelAds)
            VrelLog.LogWarning("[VAD] Vrel Ads is not enabled.");
        else if (Service is null)
            VrelLog.LogWarning("[VAD] Vrel Ads is still initializing. Ad request ignored.");
        else
            return Service;

        VrelLog.Guard(onClosed, "[VAD] onClosed failed");
        return null;
    }

    sealed class State
    {
        public AdService? Service { get; set; }

        public Func<string, AdditionalData?>? AdditionalDataProvider { get; set; }
    }
}
