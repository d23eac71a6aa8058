using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What a restore has to write besides the main save.</summary>
public sealed class EventSnapshotRestore
{
    public List<EventStorageValue> Values = [];
    public List<EventDateAnchor> Dates = [];
    public LeaderboardSaveData? Leaderboard;

    /// <summary>The clock of the device that the snapshot comes from.</summary>
    public int SourceUtcOffsetMinutes;

    public long SourceClockUtcTicks;

    /// <summary>The rewards that are still to be paid or reviewed.</summary>
    public List<string> RequiredRecovery = [];
}
