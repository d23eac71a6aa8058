namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What a capture has read from the device. Each state is present exactly if its value is there.</summary>
public sealed record SeasonHeartSource
{
    public string? GenerationId { get; init; }

    /// <summary>The main save that the values were read with.</summary>
    public long RootSaveRevision { get; init; }

    public DateTimeOffset Clock { get; init; }

    public SnapshotSectionState SeasonState { get; init; }

    public string? SeasonJson { get; init; }

    public SnapshotSectionState LegacyPacksState { get; init; }

    public string? LegacyPacksJson { get; init; }

    public SnapshotSectionState HeartState { get; init; }

    public HeartLocalData? Hearts { get; init; }
}

/// <summary>The hearts as the preferences hold them, with local times.</summary>
public sealed record HeartLocalData
{
    public int Amount { get; init; }

    public int MaxAmount { get; init; }

    public float RefillRemainingSeconds { get; init; }

    public bool HasFreeHeartGiven { get; init; }

    public bool IsEndlessActive { get; init; }

    public string? LastRecordTime { get; init; }

    public string? EndlessEndTime { get; init; }

    /// <summary>Null unless a restore has written it.</summary>
    public string? UtcStateJson { get; init; }

    /// <summary>The receipts of purchased hearts; null without any.</summary>
    public string? NativeDeliveriesJson { get; init; }
}

/// <summary>What a restore writes into the preferences. Null deletes.</summary>
public sealed record SeasonHeartRestorePreferences(string? SeasonJson, string? LegacyPacksJson, HeartLocalData? Hearts);
