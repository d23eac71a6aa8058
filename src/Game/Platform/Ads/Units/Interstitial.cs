/*
 * Shows interstitials and reports each stage of their life to the event bus, the manager's
 * listeners and telemetry. TryShowInterstitial starts a show, and the mediation callbacks that
 * AdUnit has filtered by id drive the rest. OnHidden and OnDisplayFailed are the two ways out, and
 * both let a waiting restart or quit continue. The player's and the session's counts go up in
 * OnHidden only.
 */
using VrelStudios;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The interstitial unit. When its ad ends or fails, a restart or quit that waited for it goes ahead.</summary>
public sealed class Interstitial : AdUnit
{
    protected override AdCallbacks Callbacks => IAdMediation.Current.Interstitial;

    static int InterCount => GlobalVariables.GameData?.Player?.Inter_Count ?? 0;

    public bool TryShowInterstitial(string placementName)
    {
        var payload = AdsReports.CreatePublisherPayload();
        // No ad info exists before the show, so the placement comes from the caller and the
        // network from the last standard load.
        var start = Describe(InterstitialEventTypes.START, null) with { Placement = placementName, Network = AdsLoadedNetworkContext.InterstitialNetwork };
        // Without an ad unit id the Hidden callback would be ignored, and a restart or quit
        // waiting for it would be stuck, so the show is refused.
        if (!IsListening
            || !VrelAdsMissionProgressContext.TryShow(isRewarded: false, payload, () => VrelAds.TryShowInterstitial(placementName, null, payload)))
        {
            return false;
        }

        EventManager.Instance?.SendInterstitialEventTelemetry(start.InterstitalEventType, start);
        return true;
    }

    protected override (string?, string?) ReadIds(VrelAdsSettings settings) => (settings.StandardInterstitialAdUnit, settings.BidTuningInterstitialAdUnit);

    protected override void OnLoaded(AdInfo ad)
    {
        Log.Info("Interstitial loaded");
        Manager.OnInterstitialLoaded?.Invoke();
        Raise(InterstitialEventTypes.LOAD, ad);
    }

    protected override void OnDisplayed(AdInfo ad)
    {
        AdsController.Instance?.OnInterstitialDisplayed(ad.Placement);
        Raise(InterstitialEventTypes.SHOW, ad);
    }

    protected override void OnClicked(AdInfo ad) => Raise(InterstitialEventTypes.CLICK, ad);

    protected override void OnLoadFailed(string adUnitId, AdError error)
    {
        AdsLog.Failure($"Interstitial failed to load with error code: {error}");
        var failure = DescribeFailure(InterstitialEventTypes.FAILED_TO_LOAD, adUnitId, error, null);
        // A bid tuning unit's failure goes to one telemetry call only. The bus and the manager's
        // listeners hear about the standard unit alone.
        if (!IsStandard(adUnitId))
        {
            EventManager.Instance?.SendInterstitialEventVrel(failure.InterstitalEventType, failure);
            return;
        }

        EventTypes.INTERSTITIAL.Raise(failure);
        Manager.OnInterstitialLoadFailed?.Invoke();
    }

    protected override void OnDisplayFailed(string adUnitId, AdError error, AdInfo? ad)
    {
        AdsLog.Failure($"Interstitial failed to display with error code: {error}");
        ContinueRestartOrQuit();
        EventTypes.INTERSTITIAL.Raise(DescribeFailure(InterstitialEventTypes.FAILED_TO_DISPLAY, adUnitId, error, ad));
        Manager.OnInterstitialDisplayFailed?.Invoke();
    }

    protected override void OnHidden(AdInfo ad)
    {
        // The counts go up before END is raised: with 4 ads stored, SHOW carries 4 and END carries
        // 5.
        GlobalVariables.GameData?.Player?.Inter_Count += 1;
        GlobalVariables.SessionInterCount++;
        Raise(InterstitialEventTypes.END, ad);
        Log.Info("Interstitial dismissed");
        Manager.OnInterstitialDismissed?.Invoke();
        // This comes last, after the counts and the listeners are done with the ad.
        ContinueRestartOrQuit();
    }

    protected override void OnRevenuePaid(string adUnitId, AdInfo ad) => OnMainThread("Vellacor.OnInterstitialRevenuePaidEvent", () =>
    {
        AdsLog.Success("Interstitial ad revenue paid");
        // Restart and return-home ads are reported under their own placement, all others under the
        // controller's current location, or None without a controller.
        var location = ad.Placement is nameof(AdsInterstitialLocation.RESTART) or nameof(AdsInterstitialLocation.RETURNHOMEPAGE)
            ? ad.Placement
            : (AdsController.Instance?.InterLocation ?? AdsInterstitialLocation.None).ToString();
        // The totals are the stored counts plus one, as those go up only in OnHidden: with 4
        // stored, 5 is reported here, while the PAID event below carries the stored 4.
        AdsReports.SendRevenue(TelemetryAdKind.Interstitial, location, adUnitId, ad,
            ("TotalInterCount", InterCount + 1), ("SessionInterCount", GlobalVariables.SessionInterCount + 1));
        EventTypes.INTERSTITIAL.Raise(Describe(InterstitialEventTypes.PAID, ad) with { Revenue = (float)ad.Revenue });
    });

    static void ContinueRestartOrQuit()
    {
        RestartController.Instance?.RestartWithInterstitial();
        RestartController.Instance?.QuitWithInterstitial();
    }

    static void Raise(InterstitialEventTypes type, AdInfo ad) => EventTypes.INTERSTITIAL.Raise(Describe(type, ad));

    /// <summary>
    /// START and load failures pass no ad, which leaves placement and network empty rather than
    /// null.
    /// </summary>
    static InterstitialEventParameters Describe(InterstitialEventTypes type, AdInfo? ad) =>
        new(type, Level, ad?.Placement ?? "", ad?.NetworkName ?? "", InterCount);

    static InterstitialEventParameters DescribeFailure(InterstitialEventTypes type, string adUnitId, AdError error, AdInfo? ad) =>
        Describe(type, ad) with { ErrorCode = error.ToString(), MediationErrorCode = (int)error, AdUnitId = adUnitId };
}
