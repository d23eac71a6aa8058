using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The player's whole progress in portable form: one section for each owner in <see cref="PortableSaveOwners"/>.</summary>
/// <remarks>Fields are written in this order. An absent text is written as null; hashes over a snapshot rely on it.</remarks>
public sealed class ProgressSnapshot
{
    public const int CurrentSchemaVersion = 1;

    /// <summary>Only the sections that <see cref="PortableSaveOwners.SelectedCloudOwner"/> names.</summary>
    public const int SelectedScopeSchemaVersion = 2;

    /// <summary>As <see cref="SelectedScopeSchemaVersion"/>, reduced to level, gold and what was paid for.</summary>
    public const int PaidScopeSchemaVersion = 3;

    public int SchemaVersion;
    public string? OwnerUserId;
    public string? GenerationId;
    public string? SourceBuild;
    public int SourceDdaVersion = -1;
    public int SourceCheckpointBucket = -1;
    public long CloudRevision;
    public long CapturedAtUtcTicks;
    public string? SourceCatalogJson;
    public SnapshotSection[]? Sections = [];

    /// <summary>A snapshot with a missing section for every owner.</summary>
    public static ProgressSnapshot Create(string userId, string generationId) => new()
    {
        SchemaVersion = CurrentSchemaVersion,
        OwnerUserId = userId,
        GenerationId = generationId,
        Sections = [.. PortableSaveOwners.RequiredIds.Select(id => SnapshotSection.Missing(id, generationId))],
    };

    /// <exception cref="InvalidDataException">The text is no snapshot.</exception>
    public static ProgressSnapshot Read(string json)
    {
        try
        {
            return Json.Read<ProgressSnapshot>(json) ?? throw new InvalidDataException("The progress snapshot is empty.");
        }
        catch (JsonException error)
        {
            throw new InvalidDataException("The progress snapshot is malformed.", error);
        }
    }

    public string Write() => Json.Write(this);

    /// <summary>The first section of the owner; null if there is none.</summary>
    public SnapshotSection? Find(string ownerId) => Sections?.FirstOrDefault(section => section?.OwnerId == ownerId);

    /// <summary>Puts the section in the place of its owner's.</summary>
    public void Put(SnapshotSection section)
    {
        var index = Array.FindIndex(Sections ?? [], known => known?.OwnerId == section.OwnerId);
        if (index < 0)
            throw new InvalidOperationException($"The snapshot has no place for the section '{section.OwnerId}'.");

        Sections![index] = section;
    }

    /// <summary>True if the snapshot is a complete one of this account, whatever device made it.</summary>
    public bool IsCompleteFor(string? userId) => IsCompatible(userId, SourceDdaVersion, SourceCheckpointBucket);

    /// <summary>True if the snapshot is a complete one of this account and fits the difficulty version and bucket of this device.</summary>
    public bool IsCompatible(string? userId, int ddaVersion, int checkpointBucket) =>
        SchemaVersion is >= CurrentSchemaVersion and <= PaidScopeSchemaVersion
        && !string.IsNullOrWhiteSpace(OwnerUserId)
        && OwnerUserId == userId
        && !string.IsNullOrWhiteSpace(GenerationId)
        && !string.IsNullOrWhiteSpace(SourceBuild)
        && SourceDdaVersion >= 0
        && SourceDdaVersion == ddaVersion
        && SourceCheckpointBucket >= 0
        && SourceCheckpointBucket == checkpointBucket
        && CloudRevision >= 0
        && CapturedAtUtcTicks >= 1
        && CapturedAtUtcTicks <= DateTime.MaxValue.Ticks
        && Sections?.Length == PortableSaveOwners.RequiredIds.Length
        && Array.TrueForAll(Sections, IsValid)
        && Sections.DistinctBy(static section => section.OwnerId).Count() == Sections.Length;

    bool IsValid(SnapshotSection? section) =>
        section is not null
        && PortableSaveOwners.Contains(section.OwnerId)
        && section.GenerationId == GenerationId
        && section.HasValidPayload()
        && (section.State == SnapshotSectionState.Present
            ? SchemaVersion == CurrentSchemaVersion || PortableSaveOwners.SelectedCloudOwner(section.OwnerId)
            : section.OwnerId != "campaign");
}
