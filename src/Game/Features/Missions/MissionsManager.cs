using MissionCenter.Controllers;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Starts and ends the mission events. It is in no scene yet.</summary>
[StandIn("missions")]
public sealed class MissionsManager : Component
{
    public static MissionsManager? Instance => The<MissionsManager>();

    /// <summary>The player has reached the missions' unlock level.</summary>
    public bool IsLevelReached => false;

    public void ForceOfferMissionsFromDevelopmentSettings(MissionVariant variant) =>
        DeveloperLog.Skipped($"Mission {variant} force offer skipped. It has no popup yet.");
}
