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
    }
}
