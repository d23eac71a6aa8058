/*
 * Shows and hides the banner and keeps a show request alive until it can be met. ShowBanner sets
 * pendingShow when the SDK refuses, OnLoaded then starts a short routine that tries again, and
 * hiding or deactivating the unit cancels both.
 */
using VrelStudios;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The banner unit. A show requested before a banner has loaded stays pending until one has.</summary>
public sealed class Banner : AdUnit
{
    bool pendingShow;
    Sequence? pendingShowRoutine;

    protected override AdCallbacks Callbacks => IAdMediation.Current.Banner;

    public void ShowBanner() => pendingShow = !VrelAds.ShowBanner();

    public void HideBanner()
    {
        // Cancelling comes first, or a later load could bring the hidden banner back.
        CancelPendingBannerShow();
        VrelAds.HideBanner();
    }

    public void CancelPendingBannerShow()
    {
        pendingShow = false;
        pendingShowRoutine?.Stop();
    }

    protected override (string?, string?) ReadIds(VrelAdsSettings settings) => (settings.bannerAdUnitId, null);

    protected override void WhenInactive() => CancelPendingBannerShow();

    protected override void OnLoaded(AdInfo ad)
    {
        // A second load while the routine runs doesn't start another.
        if (pendingShow && pendingShowRoutine is not { IsRunning: true })
            pendingShowRoutine = StartSequence(ShowPendingBanner());

        AdsLog.Success("Banner ad loaded");
    }

    protected override void OnLoadFailed(string adUnitId, AdError error) => AdsLog.Failure($"Banner ad failed to load with error code: {error}");

    protected override void OnClicked(AdInfo ad) => AdsLog.Success("Banner ad clicked");

    protected override void OnRevenuePaid(string adUnitId, AdInfo ad) => OnMainThread("Vellacor.OnBannerAdRevenuePaidEvent", () =>
    {
        AdsLog.Success("Banner ad revenue paid");
        AdsReports.SendRevenue(TelemetryAdKind.Banner, "Banner", adUnitId, ad);
    });

    IEnumerator<Wait> ShowPendingBanner()
    {
        yield return Wait.NextFrame;
        // A frame has passed, so the request and the banner are checked again. If the banner isn't
        // ready, the request waits for the next load; if CanShowBanner says no, it is dropped.
        if (pendingShow && VrelAds.IsBannerReady)
            pendingShow = Manager.CanShowBanner() && !VrelAds.ShowBanner();
    }
}
