/*
 * Remembers which network filled the latest standard ad of each format. Initialize runs as a start
 * hook and subscribes to the three Loaded callbacks, which update the properties. Interstitial and
 * Rewarded read them for their START events, where no ad info is at hand yet.
 */
using Quenmarsh.Vellacor.Endless.Ads;
using VrelStudios;

[assembly: StartHook(typeof(AdsLoadedNetworkContext), nameof(AdsLoadedNetworkContext.Initialize), StartMoment.BeforeFirstScene)]

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The network of the last loaded ad of each format. It listens from the start, as ads can load before the level scene does.</summary>
public static class AdsLoadedNetworkContext
{
    const string Unknown = "unknown";

    public static string RewardedNetwork { get; private set; } = Unknown;

    public static string InterstitialNetwork { get; private set; } = Unknown;

    public static string BannerNetwork { get; private set; } = Unknown;

    static VrelAdsSettings Settings => VrelSettingsService.GetSettings<VrelAdsSettings>();

    public static void Initialize()
    {
        var mediation = IAdMediation.Current;
        // Loads of other ad units, such as the bid tuning one, write the old value back.
        mediation.Rewarded.Loaded += static (id, ad) => RewardedNetwork = Is(id, Settings.StandardRewardedAdUnit) ? ad.NetworkName : RewardedNetwork;
        mediation.Banner.Loaded += static (id, ad) => BannerNetwork = Is(id, Settings.bannerAdUnitId) ? ad.NetworkName : BannerNetwork;
        mediation.Interstitial.Loaded += static (id, ad) =>
            InterstitialNetwork = Is(id, Settings.StandardInterstitialAdUnit) ? ad.NetworkName : InterstitialNetwork;
    }

    /// <summary>
    /// Without the empty check, an empty id would match a unit that has no id configured.
    /// </summary>
    static bool Is(string adUnitId, string standardId) => !string.IsNullOrEmpty(adUnitId) && adUnitId == standardId;
}
