/*
 * Translates the hub's events into the publisher SDK's own calls and argument types. The ad
 * methods build one AdEventArgs and choose the SDK call by the kind of event; failures first pass
 * through AddAdFailureData, which adds details to the parameters and works out the reason. The
 * mission and booster methods forward records that the caller has already built.
 */
using VrelStudios;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sends the hub's events to the publisher SDK as its typed records.</summary>
public sealed partial class VrelCustomEvent
{
    const int NoFillCode = 204;
    const int InvalidRequestCode = -5603;
    const int OfflineCode = -1009;

    public void AbCohort(string experimentName, string experimentCohort) => VrelAnalytics.AbCohort(experimentName, experimentCohort);

    /// <summary>The publisher SDK takes no custom events, so they end here.</summary>
    public void SendCustomEvent(string eventName, EventData parameters) { }

    public void SendBoosterUsedEvent(PowerUpUsedEventArgs eventArgs, EventData parameters) => VrelAnalytics.PowerUpUsed(eventArgs, parameters);

    /// <summary>
    /// Every opening is reported under the one fixed name "shop".
    /// </summary>
    public void ShopOpened(EventData parameters) => VrelAnalytics.ShopEntered("shop", null, null, parameters);

    /// <summary>
    /// A null interaction sends nothing. The type is passed on even when blank, whereas the
    /// telemetry sender leaves a blank one out.
    /// </summary>
    public void SendMonetizationUIInteraction(MonetizationUIInteractionEventParameters? interaction, EventData parameters)
    {
        if (interaction is null)
            return;

        var args = new UiInteractionEventArgs
        {
            UiAction = interaction.UIAction,
            UiName = interaction.UIName,
            UiLocation = interaction.UILocation,
            UiType = interaction.UIType,
        };
        VrelAnalytics.UiInteraction(args, parameters);
    }

    public void SendInterstitialEvent(InterstitialEventTypes kind, InterstitialEventParameters ad, EventData parameters)
    {
        var args = new AdEventArgs { Network = ad.Network, Level = ad.Level, Placement = ad.Placement };
        // Only these kinds have a call here; LOAD, START and END match no case and send nothing.
        switch (kind)
        {
            case InterstitialEventTypes.SHOW:
                VrelAnalytics.InterstitialShow(args, parameters);
                break;
            case InterstitialEventTypes.CLICK:
                VrelAnalytics.InterstitialClick(args, parameters);
                break;
            case InterstitialEventTypes.FAILED_TO_LOAD:
                // The helper runs while the arguments are evaluated, so the parameters already
                // hold the error code and ad unit when the SDK receives them.
                VrelAnalytics.InterstitialLoadFail(AddAdFailureData(args, ad.MediationErrorCode, ad.AdUnitId, parameters), parameters);
                break;
            case InterstitialEventTypes.FAILED_TO_DISPLAY:
                VrelAnalytics.InterstitialShowFail(AddAdFailureData(args, ad.MediationErrorCode, ad.AdUnitId, parameters), parameters);
                break;
        }
    }

    public void SendRewardedEvent(RewardedEventTypes kind, RewardedEventParameters ad, EventData parameters)
    {
        var args = new AdEventArgs { Network = ad.Network, Level = ad.Level, Placement = ad.Placement };
        // LOAD, START, END and COLLECT match no case, so a collected reward isn't reported from
        // here.
        switch (kind)
        {
            case RewardedEventTypes.SHOW:
                VrelAnalytics.RewardVideoShow(args, parameters);
                break;
            case RewardedEventTypes.CLICK:
                VrelAnalytics.RewardVideoClick(args, parameters);
                break;
            // FAIL is a failure to show and FAIL_TO_LOAD a failure to load; each has its own SDK
            // call but the same failure data.
            case RewardedEventTypes.FAIL:
                VrelAnalytics.RewardVideoShowFail(AddAdFailureData(args, ad.MediationErrorCode, ad.AdUnitId, parameters), parameters);
                break;
            case RewardedEventTypes.FAIL_TO_LOAD:
                VrelAnalytics.RewardVideoLoadFail(AddAdFailureData(args, ad.MediationErrorCode, ad.AdUnitId, parameters), parameters);
                break;
        }
    }

    public void SendStartProgressionEvent(EventData parameters, MissionEventArgs mission) => VrelAnalytics.MissionStarted(mission, parameters);

    public void SendCompleteProgressionEvent(EventData parameters, MissionCompletedEventArgs mission) => VrelAnalytics.MissionCompleted(mission, parameters);

    public void SendFailProgressionEvent(EventData parameters, MissionFailedEventArgs mission) => VrelAnalytics.MissionFailed(mission, parameters);

    /// <summary>
    /// The level number isn't passed on; what the SDK learns about the level comes from the mission
    /// record and the parameters.
    /// </summary>
    public void SendAbandonedEvent(int level, EventData parameters, MissionEventArgs mission) => VrelAnalytics.MissionAbandoned(mission, parameters);

    public void SendLevelStepEvent(EventData parameters, MissionStepEventArgs step) => VrelAnalytics.MissionStep(step, parameters);

    /// <summary>Adds the error code and ad unit to the parameters, and returns the failure record.</summary>
    static AdFailEventArgs AddAdFailureData(AdEventArgs ad, int? errorCode, string? adUnitId, EventData parameters)
    {
        // A missing code adds no key, while a code of 0 is still written.
        if (errorCode is { } code)
            parameters["mediation_error_code"] = code;
        if (!string.IsNullOrEmpty(adUnitId))
            parameters["ad_unit_id"] = adUnitId;

        // The failure calls take their own record type, so the three ad fields are carried over by
        // hand. A field added to AdEventArgs above would have to be added here too.
        return new AdFailEventArgs { Network = ad.Network, Level = ad.Level, Placement = ad.Placement, Reason = GetAdErrorType(errorCode) };
    }

    /// <summary>
    /// Codes are matched exactly: 204 gives NoFill, while null or an unlisted code such as 500
    /// gives Unknown. The raw code isn't lost, as AddAdFailureData also puts it in the parameters.
    /// </summary>
    static AdErrorType GetAdErrorType(int? errorCode) => errorCode switch
    {
        NoFillCode => AdErrorType.NoFill,
        InvalidRequestCode => AdErrorType.InvalidRequest,
        OfflineCode => AdErrorType.Offline,
        _ => AdErrorType.Unknown,
    };
}
