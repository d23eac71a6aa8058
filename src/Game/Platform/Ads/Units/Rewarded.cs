/*
 * Shows rewarded ads, counts the rewards and reports each stage to the event bus, the manager's
 * listeners and telemetry. TryShowRewardedAd captures the mission target and installs a fresh
 * RewardReceipt before it asks the SDK to show. The callbacks that follow share this receipt: a
 * display failure or a first reward marks it, and OnRewardReceived ignores whatever comes after.
 * The revenue report takes its reward type from the receipt too.
 */
using VrelStudios;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The rewarded unit. A reward counts at most once per shown ad, and never after a display failure.</summary>
public sealed class Rewarded : AdUnit
{
    const string UnknownRewardType = "Unknown";

    /// <summary>
    /// It starts with a placeholder, so callbacks that arrive before the first show have a receipt
    /// to work with.
    /// </summary>
    RewardReceipt receipt = new(UnknownRewardType);
    MissionTargetSnapshot watchMissionTarget;

    protected override AdCallbacks Callbacks => IAdMediation.Current.Rewarded;

    static int RewardedCount => GlobalVariables.GameData?.Player?.RV_Count ?? 0;

    public bool TryShowRewardedAd(string placementName, MProductData? productData, AdsRewardType? rewardType)
    {
        if (!IsListening)
            return false;

        // The target must be captured first, because both the payload and the START event below
        // include it.
        watchMissionTarget = MissionVudoProgress.CaptureForAction();
        var payload = AdsReports.CreatePublisherPayload();
        MissionVudoProgress.AppendVrelGroup(payload, watchMissionTarget);
        var reward = AdsReports.CreatePublisherReward(productData, placementName);
        var start = Describe(RewardedEventTypes.START, null) with { Placement = placementName, Network = AdsLoadedNetworkContext.RewardedNetwork };
        // The caller's type wins, then the controller's current one, then Unknown.
        var typeName = (rewardType ?? AdsController.Instance?.RewardType)?.ToString() ?? UnknownRewardType;
        if (!TryShowWithRewardContext(Show, typeName))
            return false;

        EventManager.Instance?.SendRewardedEventTelemetry(start.RewardedEventType, start);
        return true;

        bool Show() =>
            VrelAdsMissionProgressContext.TryShow(isRewarded: true, payload, () => VrelAds.TryShowRewarded(placementName, null, null, reward, payload));
    }

    protected override (string?, string?) ReadIds(VrelAdsSettings settings) => (settings.StandardRewardedAdUnit, settings.BidTuningRewardedAdUnit);

    protected override void OnLoaded(AdInfo ad)
    {
        Log.Info("Rewarded ad loaded");
        Manager.OnRewardedLoaded?.Invoke();
        Raise(RewardedEventTypes.LOAD, ad);
    }

    protected override void OnLoadFailed(string adUnitId, AdError error)
    {
        AdsLog.Failure($"Rewarded ad failed to load with error code: {error}");
        var failure = Describe(RewardedEventTypes.FAIL_TO_LOAD, null) with { MediationErrorCode = (int)error, AdUnitId = adUnitId };
        // Failures of the bid tuning unit go to telemetry only; the manager's listeners and the
        // bus get those of the standard unit.
        if (!IsStandard(adUnitId))
        {
            EventManager.Instance?.SendRewardedEventVrel(failure.RewardedEventType, failure);
            return;
        }

        Manager.OnRewardedLoadFailed?.Invoke();
        EventTypes.REWARDED.Raise(failure);
    }

    protected override void OnDisplayFailed(string adUnitId, AdError error, AdInfo? ad)
    {
        // Set before the listeners run, so that a reward callback arriving from now on is refused.
        receipt.Failed = true;
        AdsLog.Failure($"Rewarded ad failed to display with error code: {error}");
        Manager.OnRewardedDisplayFailed?.Invoke();
        EventTypes.REWARDED.Raise(Describe(RewardedEventTypes.FAIL, ad) with { MediationErrorCode = (int)error, AdUnitId = adUnitId });
    }

    protected override void OnDisplayed(AdInfo ad) => Announce("Rewarded ad displayed", Manager.OnRewardedDisplayed, RewardedEventTypes.SHOW, ad);

    protected override void OnClicked(AdInfo ad) => Announce("Rewarded ad clicked", Manager.OnRewardedClicked, RewardedEventTypes.CLICK, ad);

    protected override void OnHidden(AdInfo ad) => Announce("Rewarded ad dismissed", Manager.OnRewardedDismissed, RewardedEventTypes.END, ad);

    protected override void OnRewardReceived(AdInfo ad)
    {
        if (receipt.Received || receipt.Failed)
            return;

        // Marked before anything is raised, so a repeated callback, even one from inside a
        // listener, can't count twice.
        receipt.Received = true;
        // The count goes up before COLLECT is raised: with 7 stored, COLLECT carries 8. Without
        // player data only the session count changes.
        GlobalVariables.GameData?.Player?.RV_Count += 1;
        GlobalVariables.SessionRVCount++;
        Raise(RewardedEventTypes.COLLECT, ad);
        Log.Info("Rewarded ad received reward");
        Manager.OnRewardedReceivedReward?.Invoke();
    }

    protected override void OnRevenuePaid(string adUnitId, AdInfo ad)
    {
        // Read now rather than in the queued action, since another show may have replaced the
        // receipt by the time that runs.
        var rewardType = receipt.RewardType;
        OnMainThread("Vellacor.OnRewardedAdRevenuePaidEvent", () =>
        {
            AdsLog.Success("Rewarded ad revenue paid");
            // Both totals are the stored counts plus one, so 7 stored rewards are reported as 8.
            // The PAID event below carries the stored 7.
            AdsReports.SendRevenue(TelemetryAdKind.Rewarded, rewardType, adUnitId, ad,
                ("TotalRVCount", RewardedCount + 1), ("SessionRVCount", GlobalVariables.SessionRVCount + 1));
            EventTypes.REWARDED.Raise(Describe(RewardedEventTypes.PAID, ad) with { Revenue = (float)ad.Revenue });
        });
    }

    /// <summary>A show that doesn't start leaves the previous receipt in place.</summary>
    bool TryShowWithRewardContext(Func<bool> show, string rewardType)
    {
        var previous = receipt;
        // The new receipt goes in before the show call, so callbacks that fire during the call
        // already mark the right one.
        var installed = receipt = new RewardReceipt(rewardType);
        var isShown = false;
        try
        {
            return isShown = show();
        }
        finally
        {
            // This also runs when the show throws. The old receipt comes back only if no ad
            // started, no reward came in meanwhile and no nested show has installed a receipt of
            // its own.
            if (!isShown && !installed.Received && receipt == installed)
                receipt = previous;
        }
    }

    void Announce(string logLine, Action? listeners, RewardedEventTypes type, AdInfo ad)
    {
        Log.Info(logLine);
        // The manager's listeners run before the bus event, so their changes are already made when
        // bus subscribers react.
        listeners?.Invoke();
        Raise(type, ad);
    }

    void Raise(RewardedEventTypes type, AdInfo ad) => EventTypes.REWARDED.Raise(Describe(type, ad));

    /// <summary>
    /// Load events carry no mission target, because a load doesn't belong to a particular show. The
    /// other types carry the target of the latest show attempt.
    /// </summary>
    RewardedEventParameters Describe(RewardedEventTypes type, AdInfo? ad) => new(type, Level, ad?.Placement ?? "", ad?.NetworkName ?? "", RewardedCount)
    {
        MissionTarget = type is RewardedEventTypes.LOAD or RewardedEventTypes.FAIL_TO_LOAD ? null : watchMissionTarget,
    };

    /// <summary>Stands for one rewarded show.</summary>
    sealed class RewardReceipt(string rewardType)
    {
        public readonly string RewardType = rewardType;
        public bool Received;
        public bool Failed;
    }
}
