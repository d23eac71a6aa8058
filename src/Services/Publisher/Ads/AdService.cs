using AdditionalData = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace VrelStudios;

/// <summary>Loads the ad units through the mediation service and picks the one to show.</summary>
abstract class AdService
{
    public abstract bool IsInterstitialReady { get; }

    public abstract bool IsRewardedReady { get; }

    public abstract bool IsBannerReady { get; }

    public abstract bool TryShowInterstitial(string placement, Action? onClosed, AdditionalData? additionalData);

    public abstract bool TryShowRewarded(string placement, Action? onRewarded, Action? onClosed, Reward? reward, AdditionalData? additionalData);

    public abstract bool ShowBanner();

    public abstract void HideBanner();
}
