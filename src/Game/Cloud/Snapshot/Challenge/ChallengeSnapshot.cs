namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The challenge levels in a snapshot.</summary>
public sealed class ChallengeSnapshot
{
    public const string OwnerId = "challenge";

    public int Version;
    public string? OwnerUserId;
    public string? GenerationId;

    /// <summary>See <see cref="ChallengeSnapshotCatalog.Hash"/>.</summary>
    public string? CatalogHash;

    public string? PurchasePayloadSha256;

    /// <summary>The level of each row.</summary>
    public string[]? LevelIds;

    public ChallengeGameData? Data;
}

/// <summary>The gold rush in a snapshot.</summary>
public sealed class DrillSnapshot
{
    public const string OwnerId = "drill";

    public int Version;
    public string? OwnerUserId;
    public string? GenerationId;

    /// <summary>Where the device kept the record: one of the constants of <see cref="DrillSource"/>.</summary>
    public string? Source;

    public string? ChallengePayloadSha256;
    public string? PurchasePayloadSha256;
    public DrillOfferSaveData? Data;

    /// <summary>The receipts of the milestones that were paid.</summary>
    public List<DrillMilestoneClaim>? Claims;
}

static class DrillSource
{
    public const string File = "canonical";
    public const string Preference = "legacy-json";
    public const string MainSave = "legacy-root";
    public const string Missing = "missing";
}

/// <summary>What a capture has read from the device. Each state is present exactly if its value is there.</summary>
public sealed record ChallengeDrillSource
{
    public string? GenerationId { get; init; }

    /// <summary>The main save that the values were read with.</summary>
    public long RootSaveRevision { get; init; }

    public SnapshotSectionState ChallengeState { get; init; }

    public ChallengeGameData? Challenge { get; init; }

    public SnapshotSectionState DrillState { get; init; }

    public DrillOfferSaveData? Drill { get; init; }

    public SnapshotSectionState LegacyDrillState { get; init; }

    /// <summary>The gold rush as older versions stored it, in the preferences.</summary>
    public string? LegacyDrillJson { get; init; }
}

/// <summary>The files to write; null for none. The older record of the gold rush is always deleted.</summary>
public sealed record ChallengeDrillRestore(ChallengeGameData? Challenge, DrillOfferSaveData? Drill);
