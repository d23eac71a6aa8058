using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What a capture has read from the device's preferences.</summary>
public sealed class EventSnapshotSource
{
    public string? GenerationId;

    /// <summary>The main save that the preferences were read with.</summary>
    public long RootSaveRevision;

    public DateTimeOffset Clock;

    /// <summary>One entry for each key of the catalogue.</summary>
    public List<EventStorageValue> Values = [];

    public SnapshotSectionState LeaderboardState;
    public LeaderboardSaveData? Leaderboard;
}
