/*
 * Puts the missions into a scene: first the save and the counting, then the trackers, banners and
 * manager that work with them, and at the end the pages, home buttons and developer tools. Both
 * variants share one manager and get a page, a button and a forced offer each.
 */
using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the missions to the level scene.</summary>
public static class MissionsInstaller
{
    /// <summary>
    /// Both buttons can share one place, because the save holds a single event version at a time.
    /// </summary>
    const int ButtonOrder = 1;

    public static void Install(Scene scene)
    {
        scene.Add<MissionCenterSaveController>();
        scene.Add<MissionHandler>();
        EventFunctions.AddFields(MissionsEventController.AddFixedFields, order: 2);
        MissionTrackers.Install(scene);
        MissionNotificationManager.Install(scene);
        MissionsManager.Install(scene);

        scene.AddPanel<MissionCenterPopup>();
        scene.AddPanel<MissionPursuitPopup>();
        HomePage.AddButton<HomePageMissionCenterButton>(HomePlace.Left, ButtonOrder);
        HomePage.AddButton<HomePageMissionPursuitButton>(HomePlace.Left, ButtonOrder);
        scene.AddPanel<MissionButtonPointer>();

        RegisterForcedOffer(
            scene, new("Mission Center", 5) { IsActive = static config => config.MissionCenterSetupData?.IsActive }, MissionVariant.Center);
        RegisterForcedOffer(
            scene, new("Mission Pursuit", 6) { IsActive = static config => config.MissionPursuitSetupData?.IsActive }, MissionVariant.Pursuit);
        MissionCenterTestController.AddDebugSection(scene);
    }

    /// <summary>
    /// The offer's action only passes the variant on; the manager decides whether the event may
    /// start.
    /// </summary>
    static void RegisterForcedOffer(Scene scene, ForcedOffer offer, MissionVariant variant) =>
        LiveopsSettingsPanel.Register<MissionsManager>(scene, offer, missions => missions.ForceOfferMissionsFromDevelopmentSettings(variant));
}
