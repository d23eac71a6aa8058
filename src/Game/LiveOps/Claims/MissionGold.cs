namespace Quenmarsh.Vellacor.Endless;

/// <summary>Credits a claim's gold to the gold mission exactly once. A claim stores the two captured values when it is prepared.</summary>
public static class MissionGold
{
    public static string? CaptureEventId() => MissionCenterSaveController.Instance?.EventId;

    public static List<int> CaptureTargets() => MissionHandler.Instance?.CaptureRewardGoldTargets() ?? [];

    /// <summary>Does nothing if the claim was prepared outside the current mission event.</summary>
    public static void Apply(string deliveryId, int gold, string? eventId, List<int> targets)
    {
        if (targets.Count == 0 || MissionCenterSaveController.Instance is not { } missions || missions.EventId != eventId)
            return;

        var previous = missions.GetMissionProgress(MissionType.GoldEarn);
        if (missions.TryAddRewardGoldProgress(deliveryId, gold, targets))
            MissionHandler.Instance?.RefreshRewardGoldProgress(previous);
    }
}
