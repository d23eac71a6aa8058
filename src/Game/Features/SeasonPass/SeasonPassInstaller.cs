using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the season pass to the level scene.</summary>
[StandIn("season pass")]
public static class SeasonPassInstaller
{
    const string SessionStartLocation = "HomePage";

    public static void Install(Scene scene)
    {
        scene.Add<SeasonPassEventManager>();
        scene.Add<SeasonPassSaveManager>();
        scene.Add<SeasonPassController>();
        scene.Add<SeasonPassTimeController>();
        scene.Add<SeasonPassManager>();
        scene.Add<SeasonPassEventAdapter>();
        scene.Add<SeasonPassRewardController>().Recovery = ClaimRecovery.Install(scene, SeasonPassClaimPersistence.RecoverPending);

        scene.AddWarningPage<SeasonPassWarning>(NMMSections.SeasonPass);
        scene.AddStuckOffer<SeasonPassLifesaverOffer>();
        ShopController.Instance?.AddEntry<SeasonPassPack>();
        SessionStartOfferPool.Register(
            SessionStartOfferType.SeasonPass,
            static () => GlobalVariables.RemoteConfigRecord.SeasonPassSetup is { isActive: true }
                && SeasonPassManager.IsScheduled
                && SeasonPassUiController.Instance?.CanQueueGoldenPassBuyForSessionStart() == true,
            static () => SeasonPassUiController.Instance?.TryQueueGoldenPassBuyForSessionStart(SessionStartLocation) == true);
        LiveopsSettingsPanel.Register<SeasonPassManager>(scene, ForcedOffer.SeasonPass, SeasonPassForcedOffer.Force);
    }
}
