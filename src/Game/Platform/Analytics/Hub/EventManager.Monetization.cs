using static Quenmarsh.Vellacor.Endless.AnalyticsGuard;
using static Quenmarsh.Vellacor.Endless.EventQueue;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Ads, shop visits and interactions with monetization screens.</summary>
partial class EventManager
{
    public void SendRewardedEventVrel(RewardedEventTypes eventType, RewardedEventParameters rewardedParam) => Run(() =>
    {
        if (eventType == RewardedEventTypes.COLLECT)
            return;

        var block = WithObjective(PublisherBlock(), rewardedParam.MissionTarget ?? MissionVudoProgress.CaptureForAction());
        SendVrelAd("Rewarded", eventType == RewardedEventTypes.SHOW, () =>
        {
            vrelCustomEvent.SendRewardedEvent(eventType, rewardedParam, block);
            Echo(DebugLogTypes.AdsVrelOnly, "VREL=Rewarded", $"{eventType}", block);
        });
    });

    public void SendRewardedEventTelemetry(RewardedEventTypes eventType, RewardedEventParameters rewardedParam) => Run(() =>
    {
        var block = FixedBlock();
        Enqueue(EventToolTypes.telemetry, () =>
        {
            telemetryCustomEvent.SendRewardedEvent(eventType, rewardedParam, block);
            Echo(DebugLogTypes.AdsTelemetryOnly, "TELEMETRY=Rewarded", $"{eventType}", block);
        });
    });

    public void SendInterstitialEventVrel(InterstitialEventTypes eventType, InterstitialEventParameters interParam) => Run(() =>
    {
        var block = PublisherBlock();
        SendVrelAd("Interstitial", eventType == InterstitialEventTypes.SHOW, () =>
        {
            vrelCustomEvent.SendInterstitialEvent(eventType, interParam, block);
            Echo(DebugLogTypes.AdsVrelOnly, "VREL=Interstitial", $"{eventType}", block);
        });
    });

    public void SendInterstitialEventTelemetry(InterstitialEventTypes eventType, InterstitialEventParameters interParam) => Run(() =>
    {
        var block = FixedBlock();
        Enqueue(EventToolTypes.telemetry, () =>
        {
            telemetryCustomEvent.SendInterstitialEvent(eventType, interParam, block);
            Echo(DebugLogTypes.AdsTelemetryOnly, "TELEMETRY=Interstitial", $"{eventType}", block);
        });
    });

    public void ShopOpened() => Run(() =>
    {
        var signedIn = SaveSyncAnalytics.IsSignedIn;
        Enqueue(EventToolTypes.vrel, () =>
        {
            var block = PublisherBlock();
            block["IsSignedIn"] = signedIn;
            vrelCustomEvent.ShopOpened(block);
            Echo(DebugLogTypes.All, "VREL=ShopOpened", "shop", block);
        });
    });

    public void SendMonetizationUIInteraction(MonetizationUIInteractionEventParameters? eventParameters) => Run(() =>
    {
        if (eventParameters is not { } interaction)
            return;

        var publisherBlock = MergeMonetizationUIAdditionalData(PublisherBlock(), interaction.AdditionalData);
        RetentionOfferAnalytics.AddVrelWindow(publisherBlock, interaction.VrelOfferWindow);
        Enqueue(EventToolTypes.vrel, () =>
        {
            vrelCustomEvent.SendMonetizationUIInteraction(interaction, publisherBlock);
            if (Echoes(DebugLogTypes.UIMonetization))
                ListenAllEventLogs("VREL=MonetizationUI", interaction.UIName, CreateMonetizationUIInteractionLogData(publisherBlock, interaction));
        });

        var fixedBlock = MergeMonetizationUIAdditionalData(FixedBlock(), interaction.AdditionalData);
        Enqueue(EventToolTypes.telemetry, () =>
        {
            telemetryCustomEvent.SendMonetizationUIInteraction(interaction, fixedBlock);
            Echo(DebugLogTypes.UIMonetization, "TELEMETRY=MonetizationUI", interaction.UIName, fixedBlock);
        });
    });

    /// <summary>Keys that the block already holds keep their value.</summary>
    static EventData MergeMonetizationUIAdditionalData(EventData baseData, EventData? extraData)
    {
        foreach (var (key, value) in extraData ?? [])
            baseData.TryAdd(key, value);

        return baseData;
    }

    static EventData CreateMonetizationUIInteractionLogData(EventData additionalData, MonetizationUIInteractionEventParameters eventParameters) =>
        TelemetryCustomEvent.SetInteractionKeys(new EventData(additionalData), eventParameters);

    /// <summary>A show is sent within the call when possible, because the ad may keep frames from running.</summary>
    static void SendVrelAd(string adKind, bool isShow, Action send)
    {
        if (!isShow || !CanDispatchNow(EventToolTypes.vrel))
            Enqueue(EventToolTypes.vrel, send);
        else if (TryRun(send) is { } error)
            CustomLogger.Log($"[AdsAnalytics] {adKind} SHOW failed. Exception={error.GetType().Name}", CustomLogger.Color.Red);
    }
}
