/*
 * Builds the gold rush's analytics events and works out the segment, trigger source and offer time
 * that describe it. The senders for an offer, a purchase, a full milestone and an expiry add their
 * own values and end in Send, which drops the event or lays it over the fixed block. Nothing is
 * stored here between calls: the values are read from the controller at that moment, so a sender
 * must run while the controller still holds the cycle, tier and popup that the event is about.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports the gold rush to analytics, and supplies its values in the fixed block of all events.</summary>
public static class DrillOfferEventController
{
    public const string EventName = "GoldRush_ES";
    public const string UnknownValue = "unknown";

    const string HomeButtonTriggerSource = "home_button";
    const string StoreBannerTriggerSource = "store_banner";
    const string LossWindowTriggerSource = "loss_window";

    /// <summary>By <see cref="DrillOfferTier"/>.</summary>
    static readonly string[] segments = ["minnow", "dolphin", "mega_dolphin", "little_whale", "whale"];

    public static string GetGlobalFixedSegment(DrillOfferController controller) => ResolveSegment(controller);

    /// <summary>
    /// Passes Unknown because an event from elsewhere has no opening of its own, which leaves the
    /// answer to the controller's state.
    /// </summary>
    public static string GetGlobalFixedTriggerSource(DrillOfferController controller) => ResolveTriggerSource(controller, DrillOfferOpenSource.Unknown);

    public static int GetGlobalFixedOfferTime(DrillOfferController controller) => controller.GetCurrentOfferTime();

    public static string GetAnalyticsTriggerSource(DrillOfferOpenSource source) => source switch
    {
        DrillOfferOpenSource.Button or DrillOfferOpenSource.HomePage or DrillOfferOpenSource.AutoQueue => HomeButtonTriggerSource,
        DrillOfferOpenSource.Shop => StoreBannerTriggerSource,
        DrillOfferOpenSource.NoMoreMoves or DrillOfferOpenSource.LastChance => LossWindowTriggerSource,
        _ => UnknownValue,
    };

    /// <summary>The source of an event, or else of the open popup, a running purchase or the last opening.</summary>
    public static string ResolveTriggerSource(DrillOfferController controller, DrillOfferOpenSource source)
    {
        // The order is the priority. If the source and the popup's source are both unknown and a
        // no-more-moves purchase is pending without a shop one, the first three entries are
        // unknown and the fourth gives loss_window.
        string[] triggers =
        [
            GetAnalyticsTriggerSource(source),
            GetAnalyticsTriggerSource(controller.CurrentPopupOpenSource),
            controller.IsPendingShopDirectPurchaseContext ? StoreBannerTriggerSource : UnknownValue,
            controller.IsPendingNmmPurchaseContext ? LossWindowTriggerSource : UnknownValue,
        ];
        // Find returns null when no entry is known, and only then does the last opening count; a
        // blank one is reported as unknown.
        return Array.Find(triggers, static trigger => trigger != UnknownValue)
            ?? (string.IsNullOrWhiteSpace(controller.GetLastTriggerSource()) ? UnknownValue : controller.GetLastTriggerSource());
    }

    /// <summary>The configured segment name in the form that reports use, or the tier's if it is an unknown one.</summary>
    public static string ResolveSegment(DrillOfferController controller)
    {
        static string Letters(string name) => string.Concat(name.Where(static letter => letter is not ('_' or '-' or ' '))).ToLowerInvariant();

        // Case and separators don't matter: "Mega Dolphin" and "mega-dolphin" both become
        // megadolphin and so match mega_dolphin.
        var name = Letters(controller.Track.GetCurrentTierSegmentName().Trim());
        // The fallback uses the tier's number as index, so the segments must stay in the order of
        // the enum: MegaDolphin is 2 and reads mega_dolphin.
        return Array.Find(segments, segment => Letters(segment) == name) ?? segments[(int)controller.Track.GetCurrentTier()];
    }

    public static void SendOffered(DrillOfferController controller, DrillOfferOpenSource source) => Send(controller, source, "Offered", []);

    /// <summary>
    /// The invariant culture keeps the decimal point, as in 4.99, on devices whose language writes
    /// a comma.
    /// </summary>
    public static void SendPurchased(DrillOfferController controller, DrillOfferOpenSource source, StoreProduct product) =>
        Send(controller, source, "Purchased", [new("Price", controller.GetCurrentTierUsdPriceValue().ToString("0.00", CultureInfo.InvariantCulture)), .. Collected(controller)]);

    /// <summary>
    /// Takes an index that counts from zero but reports it from one, so index 0 is sent as
    /// milestone 1.
    /// </summary>
    public static void SendMilestoneCompleted(DrillOfferController controller, int milestoneIndex) =>
        Send(controller, DrillOfferOpenSource.Unknown, "MilestoneCompleted",
        [
            new("MilestoneIndex", milestoneIndex + 1),
            new("MilestoneTarget", controller.Track.GetMilestoneTarget(milestoneIndex)),
            new("GoldReward", controller.Track.GetMilestoneReward(milestoneIndex)),
            Purchased(controller),
        ]);

    public static void SendExpired(DrillOfferController controller) =>
        Send(controller, DrillOfferOpenSource.Unknown, "Expired", [.. Collected(controller), Purchased(controller)]);

    static KeyValuePair<string, object> Purchased(DrillOfferController controller) =>
        new("Purchased", controller.WasPurchasedInActiveCycle ? "true" : "false");

    /// <summary>Full milestones count whether or not they were claimed.</summary>
    static IEnumerable<KeyValuePair<string, object>> Collected(DrillOfferController controller)
    {
        var completed = Enumerable.Range(0, controller.Track.MilestoneCount).Where(controller.Track.IsMilestoneCompleted).ToList();
        var gold = completed.Sum(controller.Track.GetMilestoneReward);
        var total = controller.Track.GetCurrentTierTotalRewardCoins();
        // The cast avoids integer division, which would give 0 for any part of the total. 760 gold
        // of 10,000 is 7.6 and becomes 8; a total below 1 gives 0 instead of a division by zero.
        var share = total < 1 ? 0 : Math.Clamp((int)MathF.Round((float)gold / total * 100), 0, 100);
        return [new("RewardCollectedCount", completed.Count), new("RewardCollectedPct", share), new("TotalGoldEarned", gold)];
    }

    static void Send(DrillOfferController controller, DrillOfferOpenSource source, string type, IEnumerable<KeyValuePair<string, object>> values)
    {
        if (EventFunctions.Instance is not { } functions || EventManager.Instance is not { } analytics || !controller.IsFeatureEnabled)
            return;

        // Must come before the check below, so that an offer without an id can get one before its
        // event is dropped.
        controller.EnsureAnalyticsOfferIdAssigned();
        if (string.IsNullOrWhiteSpace(controller.GetCurrentOfferId()))
            return;

        var data = functions.AddFixedEvents([]);
        data["TriggerSource"] = ResolveTriggerSource(controller, source);
        data["Type"] = type;
        foreach (var (name, value) in values)
            data[name] = value;

        analytics.SendCustomEvent(EventName, data, sendVrel: false);
    }
}
