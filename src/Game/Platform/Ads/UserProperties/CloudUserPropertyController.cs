/*
 * Keeps three player classes in preferences and reports them to analytics as they are worked out.
 * Ad revenue reaches SetCPMSegment through the calculator, purchases go through SpenderSegmenter,
 * and attribution goes through CampaignSegmenter; all three end in Publish. Publish stores the
 * value first, then sends the cached classes together and sets the user property. The component
 * outlives scenes, so it renews its event bus subscriptions at each scene load and drops them when
 * destroyed.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Classifies the player by campaign, spend and ad value, caches each class and publishes it to analytics.</summary>
public sealed class CloudUserPropertyController : Component
{
    const string Tag = "[CloudUserPropertyController]";
    const string CachePrefix = "CloudUserProperty";
    const string CampaignKey = "CampaignStatus";
    const string SpenderKey = "SpenderStatus";
    const string CpmKey = "CPMStatus";

    /// <summary>
    /// Keys whose cached values travel with each signal; one with nothing cached is left out of the
    /// payload.
    /// </summary>
    static readonly string[] signalKeys = [CampaignKey, SpenderKey, CpmKey, "TrackerToken"];

    CPMCalculator? calculator;

    public static CloudUserPropertyController? Instance => The<CloudUserPropertyController>();

    static EventData SignedIn => new() { ["IsSignedIn"] = SaveSyncAnalytics.IsSignedIn };

    public void SetCPMSegment(string segment)
    {
        // Unlike the spender and campaign paths, an unchanged CPM segment is not sent again.
        if (segment != Cached(CpmKey))
            Publish(CpmKey, segment, nameof(SetCPMSegment));
    }

    protected override void WhenCreated()
    {
        Object.Survive();
        calculator = new CPMCalculator(SetCPMSegment);
        IAdMediation.Current.Interstitial.RevenuePaid += OnInterstitialRevenuePaid;
        Subscribe();
    }

    protected override void WhenStarted()
    {
        // Fills an empty cache from the saved campaign without publishing. If attribution later
        // gives the same status, PublishCampaign sees no change and sends no change event.
        if (Cached(CampaignKey) == "" && GlobalVariables.GameData?.Player?.Campaign is { } campaign && !string.IsNullOrWhiteSpace(campaign))
            SetCampaignSegmentCacheIfNeeded(CampaignSegmenter.GetCampaignStatus(campaign).ToString());
    }

    /// <summary>The buses live in the scene, so each new one needs the listeners again.</summary>
    protected override void WhenSceneLoaded(Scene scene) => Subscribe();

    protected override void WhenDestroyed()
    {
        IAdMediation.Current.Interstitial.RevenuePaid -= OnInterstitialRevenuePaid;
        Unsubscribe();
    }

    void Subscribe()
    {
        // Removing the handlers first keeps a bus that already has them from calling them twice.
        Unsubscribe();
        GameEventManager.Instance?.Subscribe(EventTypes.AttributionCampaignReaded, OnAttributionCampaignReaded);
        ShopEventManager.Instance?.Subscribe(IAPResultType.PURCHASE_SUCCEED, OnPurchaseSucceed);
    }

    void Unsubscribe()
    {
        GameEventManager.Instance?.UnSubscribe(EventTypes.AttributionCampaignReaded, OnAttributionCampaignReaded);
        ShopEventManager.Instance?.UnSubscribe(IAPResultType.PURCHASE_SUCCEED, OnPurchaseSucceed);
    }

    void OnInterstitialRevenuePaid(string adUnitId, AdInfo ad)
    {
        // Imprecise revenue is logged and dropped, so it doesn't count towards the calculator's
        // five ads.
        if (ad.RevenuePrecision != "exact")
        {
            AdsLog.Warning($"[CPMCalculator] Revenue received with imprecise value: {ad.Revenue} USD, Precision: {ad.RevenuePrecision}");
            return;
        }

        calculator?.AddAdRevenue(ad.Revenue);
        AdsLog.Success($"[CPMCalculator] Revenue received: {ad.Revenue} USD, Precision: {ad.RevenuePrecision}");
    }

    static void OnPurchaseSucceed(object? parameter)
    {
        // The class comes from the running total, not from this purchase: a total of 60 gives
        // "Grand Dolphin". It is published even if it is the same as before.
        if (IAPPurchaseTracking.Instance is { } purchases)
            Publish(SpenderKey, SpenderSegmenter.GetSegment(purchases.TotalPrice), nameof(OnPurchaseSucceed));
    }

    static void OnAttributionCampaignReaded(object? parameter)
    {
        try
        {
            // A parameter of another type, or one without a campaign, becomes "", which is
            // classified as Empty and still published.
            PublishCampaign((parameter as AttributionData)?.Campaign ?? "");
        }
        catch (Exception error)
        {
            AdsLog.Failure($"{Tag} The attribution could not be handled: {error.Message}");
        }
    }

    static void PublishCampaign(string campaign)
    {
        AdsLog.Success($"{Tag} Attribution campaign: {campaign}");
        var status = CampaignSegmenter.GetCampaignStatus(campaign);
        var name = status.ToString();
        // Must run before the cache is written, as it compares with the old status; afterwards the
        // two would be equal and no change would be found. With nothing cached and "Others" coming
        // in, the event reports "None" to "Others" as an InitialAssignment.
        var change = name == Cached(CampaignKey) ? null : DescribeChange(Cached(CampaignKey), name, campaign);
        SetCampaignSegmentCacheIfNeeded(name);
        Publish(CampaignKey, name, nameof(OnAttributionCampaignReaded));

        // An AdRoas family becomes "AdRoas_User", while a status such as Others, which has no
        // family, becomes "NonRoas_User". The property is set each time, but the events below need
        // a changed status.
        var family = CampaignSegmenter.GetRoasFamily(status) is not CampaignRoasFamily.None and var roas ? $"{roas}_User" : "NonRoas_User";
        SetUserProperty("RoasStatus", family);
        if (change is null)
            return;

        LogRoasEvent(family);
        AdsReports.Send("CampaignStatusChanged_ES", change);
    }

    static EventData DescribeChange(string previous, string status, string campaign) => AdsReports.WithFixedFields(new()
    {
        ["PreviousCampaignStatus"] = previous == "" ? "None" : previous,
        ["NewCampaignStatus"] = status,
        ["ChangeType"] = previous == "" ? "InitialAssignment" : "Reassignment",
        ["RawCampaign"] = campaign,
        ["Source"] = "Attribution",
    });

    static void SetCampaignSegmentCacheIfNeeded(string status)
    {
        var cached = Cached(CampaignKey);
        Preferences.SetText(CachePrefix + CampaignKey, status);
        if (cached == status)
            AdsLog.Warning($"{Tag} CampaignStatus cache unchanged | cached={cached} | incoming={status}");
        else
            AdsLog.Success($"{Tag} CampaignStatus cache updated | previous={cached} | current={status}");
    }

    /// <summary>Caches one class, sends it together with the other cached ones, and sets its user property.</summary>
    static void Publish(string key, string value, string source)
    {
        // Stored before the payload is built, because the loop below reads the new value back from
        // the cache.
        Preferences.SetText(CachePrefix + key, value);
        var signals = AdsReports.WithFixedFields([]);
        foreach (var signal in signalKeys.Where(static signal => Cached(signal) != ""))
            signals[signal] = Cached(signal);

        AdsLog.Success($"{Tag} Signals_ES gönderiliyor | source={source} | payload={key}:{value}"
            + $" | CampaignStatus={Cached(CampaignKey)} | SpenderStatus={Cached(SpenderKey)} | CPMStatus={Cached(CpmKey)}");
        // The first event gets its own EventData, so the two sends don't share one object.
        AdsReports.Send("GamePlay_ES", new EventData(signals));
        AdsReports.Send("Signals_ES", signals);
        SetUserProperty(key, value);
    }

    static void SetUserProperty(string name, string value)
    {
        if (string.IsNullOrWhiteSpace(value))
            return;

        ICloudAnalytics.Current.SetUserProperty(name, value);
        AdsLog.Success($"{Tag} User property set | {name}={value}");
        ICloudAnalytics.Current.LogEvent("debug_ping", SignedIn);
    }

    static void LogRoasEvent(string eventName)
    {
        // A failure here is reported as an event instead of thrown, so PublishCampaign still goes
        // on to send the status change.
        try
        {
            if (GlobalVariables.CloudServicesInitialized)
                ICloudAnalytics.Current.LogEvent(eventName, SignedIn);
        }
        catch (Exception error)
        {
            AdsReports.Send("Error_ES",
                AdsReports.WithFixedFields(new() { ["Message"] = error.Message, ["Type"] = "CloudAnalytics", ["EventName"] = eventName }));
        }
    }

    static string Cached(string key) => Preferences.GetText(CachePrefix + key);
}
