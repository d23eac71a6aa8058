using Quenmarsh.Collection;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The card collection in a snapshot.</summary>
public sealed class CollectionSnapshot
{
    public const string OwnerId = "collection";

    public int Version;
    public string? OwnerUserId;
    public string? GenerationId;

    /// <summary>Null if the device has no album.</summary>
    public CollectionSaveData? Data;

    public List<CollectionClaim>? Claims;
}

/// <summary>The rolling offer in a snapshot.</summary>
public sealed class RollingSnapshot
{
    public const string OwnerId = "rolling-offer";

    public int Version;
    public string? OwnerUserId;
    public string? GenerationId;
    public string? CollectionPayloadSha256;
    public string? PurchasePayloadSha256;

    /// <summary>Only the members that belong to the rolling offer.</summary>
    public PlayerData? Player;
}

/// <summary>What a capture has read from the device.</summary>
public sealed record CollectionSnapshotSource
{
    public SnapshotSectionState State { get; init; }

    /// <summary>The stored album; null without one.</summary>
    public string? Json { get; init; }

    public string? GenerationId { get; init; }

    /// <summary>The main save that the album was read with.</summary>
    public long RootSaveRevision { get; init; }
}
