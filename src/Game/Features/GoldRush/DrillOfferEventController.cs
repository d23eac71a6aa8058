namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold-rush offer's values in analytics events; those of a player without an offer for now.</summary>
[StandIn("gold rush")]
public static class DrillOfferEventController
{
    public static string GetGlobalFixedSegment(DrillOfferController controller) => "unknown";

    public static string GetGlobalFixedTriggerSource(DrillOfferController controller) => "unknown";

    public static void SendPurchased(DrillOfferController controller, DrillOfferOpenSource source, StoreProduct product) { }

    public static int GetGlobalFixedOfferTime(DrillOfferController controller) => 0;
}
