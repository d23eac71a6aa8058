namespace VrelStudios;

/// <summary>The ad units that the SDK asks the mediation service for.</summary>
public sealed class VrelAdsSettings : IVrelSettingsInfo
{
    public bool enableVrelAds = true;
    public bool enableBidTuning = true;
    public string StandardInterstitialAdUnit = "interstitial";
    public string StandardRewardedAdUnit = "rewarded";
    public string BidTuningInterstitialAdUnit = "interstitial_bid";
    public string BidTuningRewardedAdUnit = "rewarded_bid";
    public string bannerAdUnitId = "banner";
}
