namespace Quenmarsh.Vellacor.Endless.CloudSave;

public sealed class CampaignBoard
{
    /// <summary>See <see cref="PlayerData.CurrentLevelKey"/>.</summary>
    public int Key;

    public LevelValuesVirtual Data = null!;

    /// <summary>The current target is the entry of the list itself, not a copy of it.</summary>
    public bool CurrentTargetSharesListEntry;
}

public sealed class CampaignChapter
{
    public int Key;
    public ChapterPerformance Data = null!;

    /// <summary>0 if there was none.</summary>
    public long LastAttemptUtcTicks;

    /// <summary>Sorted by key.</summary>
    public CampaignScore[] Scores = null!;
}

public sealed class CampaignScore
{
    public int Key;
    public DDALevelScoreCounters Data = null!;
}

/// <summary>The section of another owner, as it was when the campaign was captured.</summary>
public sealed class CampaignOwnerBinding
{
    public string? OwnerId;
    public SnapshotSectionState State;
    public string? PayloadSha256;
}

/// <summary>The preferences that travel with the campaign.</summary>
public sealed class CampaignPreferences
{
    public int MaxReachedVudoNumber;
    public float TotalPlaySeconds;
}

/// <summary>The preferences that a restore writes for the campaign.</summary>
public sealed record CampaignRestorePreferences
{
    /// <summary>Without a board, <see cref="LastTableIndex"/>, <see cref="LastOpedenVudoNumber"/> and <see cref="CurrentMoneyAmount"/> are deleted.</summary>
    public bool HasActiveBoard { get; init; }

    public int LastTableIndex { get; init; }

    /// <inheritdoc cref="NextTableTransition.SmallestVudoIndexKey"/>
    public int SmallestVudoIndex { get; init; }

    public int LastOpedenVudoNumber { get; init; }
    public int CurrentLevel { get; init; }
    public int MaxReachedVudoNumber { get; init; }
    public float CurrentMoneyAmount { get; init; }
    public float TotalPlaySeconds { get; init; }
}
