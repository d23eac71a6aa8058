/*
 * Wires the season pass into a scene: first the components that hold its state, then rewards,
 * screens and the offer, and last the entries in shared places such as the home page, shop and
 * settings panel. The order matters, because components look each other up through static
 * instances and several listen to the same level event. Debug buttons are added at the end.
 */
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the season pass to the level scene.</summary>
public static class SeasonPassInstaller
{
    const string SessionStartLocation = "HomePage";
    const int ButtonOrder = 1;
    const int FewKeys = 5;
    const int ManyKeys = 100;

    public static void Install(Scene scene)
    {
        scene.Add<SeasonPassEventManager>();
        scene.Add<SeasonPassSaveManager>();
        scene.Add<SeasonPassController>();
        scene.Add<SeasonPassTimeController>();
        // CheckActivation reads the save, the controller and the time controller, so those are
        // added before it. The offer controller comes later, as it must hear of a completed level
        // after the manager may have activated the pass.
        scene.Add<SeasonPassManager>();
        SeasonPassEventAdapter.Install(scene);
        EventFunctions.AddFields(
            SeasonPassAnalytics.GetFixedParameters, order: 10, static config => config is { SeasonPassSetup.isActive: true },
            "Error in SeasonPass AddFixedEvents: ");
        // Recovery has no value until this assignment, and TryClaimSteps writes to it on every
        // claim.
        scene.Add<SeasonPassRewardController>().Recovery = ClaimRecovery.Install(scene, SeasonPassClaimPersistence.RecoverPending);
        SeasonPassUiController.Install(scene);
        SeasonPassOfferController.Install(scene);

        scene.AddPanel<SeasonPassOfferCanvas>();
        scene.AddPanel<SeasonPassMainCanvas>();
        scene.AddPanel<SeasonPassBuyCanvas>();
        scene.AddPanel<SeasonPassCompleteCanvas>();
        scene.AddPanel<SeasonPassBonusBankRewardCanvas>();
        HomePage.AddButton<SeasonPassHomepageButton>(HomePlace.Right, ButtonOrder);
        scene.AddWarningPage<SeasonPassWarning>(NMMSections.SeasonPass);
        scene.AddStuckOffer<SeasonPassLifesaverOffer>();
        ShopController.Instance?.AddEntry<SeasonPassPack>();
        // The first function only asks whether the golden pass page can be queued, the second
        // queues it. Comparing with true turns a missing UI controller into a no.
        SessionStartOfferPool.Register(
            SessionStartOfferType.SeasonPass,
            static () => SeasonPassManager.IsScheduled && SeasonPassUiController.Instance?.CanQueueGoldenPassBuyForSessionStart() == true,
            static () => SeasonPassUiController.Instance?.TryQueueGoldenPassBuyForSessionStart(SessionStartLocation) == true);
        LiveopsSettingsPanel.Register<SeasonPassManager>(
            scene, new("Season Pass", 12) { IsActive = static config => config.SeasonPassSetup?.isActive }, SeasonPassForcedOffer.Force);
        AddDebugSection(scene);
    }

    static void AddDebugSection(Scene scene)
    {
        // The key labels are plain text, so a change to FewKeys or ManyKeys needs a new label too.
        var section = scene.DebugSection("Season pass")
            .Info(SeasonPassDebug.Describe)
            .Button("Start a season", SeasonPassDebug.Start)
            .Button("Activate", SeasonPassDebug.ForceActivate)
            .Button("5 keys", static () => SeasonPassDebug.AddKeys(FewKeys))
            .Button("100 keys", static () => SeasonPassDebug.AddKeys(ManyKeys))
            .Button("End in 10 seconds", SeasonPassDebug.EndSoon)
            .Button("Take the golden pass away", SeasonPassDebug.SetVipFalse);
        // Each pass of the loop has its own state variable, so each button keeps the state in its
        // label.
        foreach (var state in (SeasonPassState[])[SeasonPassState.Disable, SeasonPassState.Offered, SeasonPassState.Started, SeasonPassState.Completed])
            section.Button($"State: {state}", () => SeasonPassDebug.UpdateState(state));
    }
}
