using System.Security.Cryptography;
using System.Text;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The file that remembers what was captured for an account, and what the cloud has acknowledged. A change is on the disk before
/// <see cref="Record"/> shows it. A damaged file is set aside: the cloud's copy is then judged as one that this device doesn't know.
/// </summary>
public sealed partial class BackupJournal
{
    /// <summary>SHA-256 of the text as UTF-8, in lower-case hexadecimal digits.</summary>
    public static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>A copy with sections of its own.</summary>
    [return: NotNullIfNotNull(nameof(snapshot))]
    public static ProgressSnapshot? Copy(ProgressSnapshot? snapshot) => snapshot is null ? null : new()
    {
        SchemaVersion = snapshot.SchemaVersion,
        OwnerUserId = snapshot.OwnerUserId,
        GenerationId = snapshot.GenerationId,
        SourceBuild = snapshot.SourceBuild,
        SourceDdaVersion = snapshot.SourceDdaVersion,
        SourceCheckpointBucket = snapshot.SourceCheckpointBucket,
        CloudRevision = snapshot.CloudRevision,
        CapturedAtUtcTicks = snapshot.CapturedAtUtcTicks,
        SourceCatalogJson = snapshot.SourceCatalogJson,
        Sections = snapshot.Sections is { } sections ? Array.ConvertAll(sections, Copy) : null,
    };

    /// <summary>A deep copy that shares the analytics of its candidates, so that a failure is reported once.</summary>
    [return: NotNullIfNotNull(nameof(record))]
    public static BackupRecord? Copy(BackupRecord? record) => record is null ? null : new()
    {
        Version = record.Version,
        UserId = record.UserId,
        AcknowledgedGeneration = record.AcknowledgedGeneration,
        AcknowledgedHash = record.AcknowledgedHash,
        AcknowledgedRevision = record.AcknowledgedRevision,
        ExpectedRevision = record.ExpectedRevision,
        AcknowledgedAtUtcTicks = record.AcknowledgedAtUtcTicks,
        CleanHashVersion = record.CleanHashVersion,
        AcknowledgedCleanHash = record.AcknowledgedCleanHash,
        ImportUploadPending = record.ImportUploadPending,
        Attempt = Copy(record.Attempt),
        Pending = Copy(record.Pending),
    };

    /// <summary>A deep copy of a record's public fields.</summary>
    public static T Copy<T>(T value) where T : class => Json.Read<T>(Json.Write(value))!;

    static BackupCandidate? Copy(BackupCandidate? candidate) => candidate is null ? null : new()
    {
        Snapshot = Copy(candidate.Snapshot),
        ContentHash = candidate.ContentHash,
        OperationEpoch = candidate.OperationEpoch,
        Analytics = candidate.Analytics,
    };

    static SnapshotSection Copy(SnapshotSection? section) => section is null ? null! : new()
    {
        OwnerId = section.OwnerId,
        SchemaVersion = section.SchemaVersion,
        GenerationId = section.GenerationId,
        State = section.State,
        PayloadJson = section.PayloadJson,
        PayloadSha256 = section.PayloadSha256,
    };
}
