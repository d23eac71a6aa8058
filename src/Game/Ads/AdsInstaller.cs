/*
 * Puts the ad controller and the daily cap counters into the scene as components, so that lookups
 * such as AdsController.Instance find them.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.RVCap;

namespace Quenmarsh.Vellacor;

/// <summary>Adds ads and their daily caps to the level scene.</summary>
public static class AdsInstaller
{
    public static void Install(Scene scene)
    {
        // Without it a click on a rewarded button shows no ad and runs neither callback, as
        // Instance is null.
        scene.Add<AdsController>();
        InstallCaps(scene);
    }

    static void InstallCaps(Scene scene)
    {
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
        // CheckPointRewardMultiplierRewardedButton.CanShowByRVCap needs this one: a null Instance
        // makes it false, as if today's films were used up.
        scene.Add<RVCapControllerForLevelCompleteReward>();
        scene.Add<RVCapContollerForSpin>();
        scene.Add<RVCapAdaptiveController>();
    }
}
