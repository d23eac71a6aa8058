namespace Quenmarsh.Vellacor.Endless;

/// <summary>The mission center's save. No player has joined yet.</summary>
[StandIn("mission center")]
public static class MissionCenterSaveController
{
    public static int GetPassedDaysSinceStart() => 0;
}
