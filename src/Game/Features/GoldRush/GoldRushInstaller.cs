/*
 * Connects the gold rush to a level scene: its controller, win counting, debug section, popup,
 * warning page, stuck offer, home and shop buttons, session-start offer and live-ops settings. The
 * controller is installed first, and the callbacks registered later reach it through its Instance.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the gold rush to the level scene.</summary>
public static class GoldRushInstaller
{
    public static void Install(Scene scene)
    {
        DrillOfferController.Install(scene);
        DrillOfferController.CountWonLevels();
        GoldRushDebugSection.Install(scene);
        scene.AddPanel<DrillOfferMainPopupController>();
        scene.AddWarningPage<DrillOfferSubSectionUIController>(NMMSections.DrillOffer);
        scene.AddStuckOffer<DrillOfferParentOfferSwitcher>();
        HomePage.AddButton<HomePageDrillOfferUIController>(HomePlace.Shelf, order: 2);
        // With no shop controller at this moment the entry is skipped, and nothing here tries
        // again.
        ShopController.Instance?.AddEntry<ShopDrillOfferEntryController>();
        // Comparing with true turns a missing controller into a plain no.
        SessionStartOfferPool.Register(
            SessionStartOfferType.GoldRush,
            static () => DrillOfferController.Instance?.Turns.CanQueueMainPopupForSessionStart() == true,
            static () => DrillOfferController.Instance?.Turns.TryQueueMainPopupForSessionStart() == true);
        LiveopsSettingsPanel.Register<DrillOfferController>(
            scene, new("Drill Offer", 8) { IsActive = static config => config.DrillOfferSetup?.drill_offer_enabled },
            static offer => offer.ForceOfferDrillOfferFromDevelopmentSettings());
    }
}
