/*
 * Builds and sends the analytics events of the ads code. A report starts from its own fields or an
 * empty set, gains the fixed fields and then the ad set context, and leaves through Send. The
 * helpers do without missing services, so a report may carry fewer fields or not be sent.
 */
using Quenmarsh.Vellacor.Endless.Segmentation;
using VrelStudios;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The analytics calls that several parts of the ads code share.</summary>
static class AdsReports
{
    /// <summary>
    /// Fills the given data in place and returns the same object, so calls can be nested.
    /// </summary>
    public static EventData WithFixedFields(EventData data, CampaignAdSetAssignedEventContext? context = null)
    {
        EventFunctions.Instance?.AddFixedEvents(data, false, null, context);
        return data;
    }

    public static EventData WithAdSet(EventData data)
    {
        EventFunctions.Instance?.AddCampaignAdSetContext(data);
        return data;
    }

    public static void Send(string eventName, EventData data) => EventManager.Instance?.SendCustomEvent(eventName, data);

    /// <summary>Reports that an ad was wanted, or wanted and not ready.</summary>
    public static void SendWatch(string type, string countName, int count)
    {
        // The count is stored under the caller's name for it, so events of one name can carry
        // different count fields.
        var data = WithAdSet(WithFixedFields([]));
        (data[countName], data["Type"]) = (count, type);
        Send("AdWatch_ES", data);
    }

    public static void SendRevenue(TelemetryAdKind kind, string location, string adUnitId, AdInfo ad, params (string Name, int Value)[] counts)
    {
        // Revenue goes out twice, to telemetry and as a custom event.
        ITelemetry.Current.Ad(kind, ad.NetworkName, adUnitId, location, ad.Revenue);
        var data = new EventData
        {
            ["Revenue"] = ad.Revenue,
            ["NetworkName"] = ad.NetworkName,
            ["AdUnitIdentifier"] = ad.AdUnitIdentifier,
            ["Placement"] = ad.Placement,
            ["AdUnitId"] = adUnitId,
            ["Type"] = kind.ToString(),
            ["OfferType"] = location,
        };
        // Written after the fields above, so a count that shares one of their names replaces it.
        foreach (var (name, value) in counts)
            data[name] = value;

        Send("AdsMonetization_ES", WithAdSet(WithFixedFields(data)));
    }

    /// <summary>
    /// Gives an empty payload, not null, when there is no EventFunctions.
    /// </summary>
    public static EventData CreatePublisherPayload() => EventFunctions.Instance?.AddFixedEventsForVrel() ?? [];

    public static Reward? CreatePublisherReward(MProductData? productData, string placementName) =>
        VrelCustomEvent.CreateRewardAnalyticsData(productData, placementName);

    public static void MarkAnalyticsReady()
    {
        // Without a queue nothing is remembered, and the call must be repeated once there is one.
        if (EventQueue.Instance is { } queue)
            (queue.VrelInitialized, queue.MetricsInitialized, queue.CloudInitialized) = (true, true, true);
    }
}
