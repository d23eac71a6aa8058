/*
 * Builds the ads part of a level scene. The long-lived components are added only when no
 * AdsManager exists, while the caps, controllers, panels and debug buttons are added anew at each
 * call. AdsManager follows the new cap event manager by subscribing again when a scene loads.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.RVCap;
using Quenmarsh.Vellacor.Endless.Segmentation;
using Quenmarsh.Vellacor.Growth;

namespace Quenmarsh.Vellacor;

/// <summary>Adds ads, their daily caps and the player segments to the level scene.</summary>
public static class AdsInstaller
{
    public static void Install(Scene scene)
    {
        // These three survive scene loads.
        if (AdsManager.Instance is null)
        {
            // AdsManager stands for all three in the check above, so they must be added together;
            // adding them at each call would leave duplicates beside the surviving ones.
            scene.Add<AdsManager>();
            scene.Add<CloudUserPropertyController>();
            scene.Add<WhoAmIController>();
        }

        InstallCaps(scene);
        scene.Add<AdsController>();
        scene.Add<BannerScheduler>();
        scene.Add<CampaignAdSetRuntimeObserver>();
        scene.Add<NoInternetBlockingController>();
        scene.AddPanel<BeforeInterstitialShowPanel>();
        scene.AddPanel<NoInternetBlockingPopup>();
        scene.Add<VudoOfferController>();

        scene.AddPanel<AdsRVCapDetailsPanel>();
        // The buttons look up their targets when pressed, so one whose instance is missing does
        // nothing.
        scene.DebugSection("Ads")
            .Button("Ads RVCap Details", static () => AdsRVCapDetailsPanel.Instance?.Open())
            .Button("Mediation debugger", static () => AdsManager.Instance?.MediationDebugger())
            .Button("Export ad sets", static () => GlobalVariables.RemoteConfigRecord.RuntimeAdSettingsProfile?.SaveAdSetConfigsJsonToFile());
    }

    static void InstallCaps(Scene scene)
    {
        // The event manager through which AdsManager hears RVCAP_ADAPTED; it belongs to this
        // scene's set and not to the surviving components.
        scene.Add<GameEventManagerRVCap>();
        scene.Add<RVCapControllerForShuffle>();
        scene.Add<RVCapControllerForHammer>();
        scene.Add<RVCapControllerForFreeMove>();
        scene.Add<RVCapControllerForUndo>();
        scene.Add<RVCapControllerForReverse>();
        scene.Add<RVCapControllerForRent>();
        scene.Add<RVCapControllerForRevive>();
        scene.Add<RVCapControllerForHeart>();
        scene.Add<RVCapControllerForVudoOffer>();
        scene.Add<RVCapControllerForLevelCompleteReward>();
        scene.Add<RVCapContollerForSpin>();
        scene.Add<RVCapAdaptiveController>();
    }
}
