namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts progress for the running missions.</summary>
[StandIn("missions")]
public sealed class MissionHandler : Component
{
    public static MissionHandler? Instance => The<MissionHandler>();

    public void Progress(MissionType type, int value) { }

    /// <summary>Counts at most once for each pair of ids.</summary>
    public void ProgressOnce(MissionType type, string sourceId, string eventId, int value) { }

    public void ProgressAbsolute(MissionType type, int absoluteValue, bool force) { }

    /// <summary>The gold mission's targets, to be stored in a claim; empty while none runs.</summary>
    public List<int> CaptureRewardGoldTargets() => [];

    public void RefreshRewardGoldProgress(int previous) { }

    public int GetCompletedStagesCount() => 0;

    public int MissionCompletedCount() => 0;
}
