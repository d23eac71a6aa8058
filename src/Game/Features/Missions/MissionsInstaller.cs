using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the missions to the level scene.</summary>
[StandIn("missions")]
public static class MissionsInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<MissionCenterSaveController>();
        scene.Add<MissionHandler>();
        scene.Add<MissionNotificationManager>();
        RegisterForcedOffer(scene, ForcedOffer.MissionCenter, MissionVariant.Center);
        RegisterForcedOffer(scene, ForcedOffer.MissionPursuit, MissionVariant.Pursuit);
    }

    static void RegisterForcedOffer(Scene scene, ForcedOffer offer, MissionVariant variant) =>
        LiveopsSettingsPanel.Register<MissionsManager>(scene, offer, missions => missions.ForceOfferMissionsFromDevelopmentSettings(variant));
}
