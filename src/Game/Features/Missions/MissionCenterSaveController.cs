namespace Quenmarsh.Vellacor.Endless;

/// <summary>Stores the missions' progress.</summary>
[StandIn("missions")]
public sealed class MissionCenterSaveController : Component
{
    public static MissionCenterSaveController? Instance => The<MissionCenterSaveController>();

    /// <summary>The identity of the mission event that the player has joined; null outside of one.</summary>
    public string? EventId => null;

    public int GetMissionProgress(MissionType type) => 0;

    /// <summary>Adds to the gold mission once per delivery id. Returns true if it did.</summary>
    public bool TryAddRewardGoldProgress(string deliveryId, int value, List<int> targets) => false;

    public int GetPassedDaysSinceStart() => 0;
}
