namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold-rush offer. It is in no scene yet.</summary>
[StandIn("gold rush")]
public sealed partial class DrillOfferController : Component
{
    public static DrillOfferController? Instance => The<DrillOfferController>();

    public bool IsFeatureEnabled => false;

    public bool HasLoadedSaveData => false;

    public bool HasStartedOrShownOffer => false;

    public string GetCurrentOfferId() => "";

    public bool CanQueueMainPopupForSessionStart() => false;

    public bool TryQueueMainPopupForSessionStart() => false;

    public void ForceOfferDrillOfferFromDevelopmentSettings() => DeveloperLog.Skipped("Drill Offer force offer skipped. It has no popup yet.");
}
