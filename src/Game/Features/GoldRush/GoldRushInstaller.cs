using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the gold rush to the level scene.</summary>
[StandIn("gold rush")]
public static class GoldRushInstaller
{
    public static void Install(Scene scene)
    {
        scene.AddWarningPage<DrillOfferSubSectionUIController>(NMMSections.DrillOffer);
        scene.AddStuckOffer<DrillOfferParentOfferSwitcher>();
        ShopController.Instance?.AddEntry<ShopDrillOfferEntryController>();
        SessionStartOfferPool.Register(
            SessionStartOfferType.GoldRush,
            static () => GlobalVariables.RemoteConfigRecord.DrillOfferSetup is { drill_offer_enabled: true }
                && DrillOfferController.Instance?.CanQueueMainPopupForSessionStart() == true,
            static () => DrillOfferController.Instance?.TryQueueMainPopupForSessionStart() == true);
        LiveopsSettingsPanel.Register<DrillOfferController>(
            scene, ForcedOffer.DrillOffer, static offer => offer.ForceOfferDrillOfferFromDevelopmentSettings());
    }
}
