namespace Quenmarsh.Vellacor.Endless.CloudSave;

public enum CloudReadStatus { Unavailable, Missing, Incompatible, Found }

/// <summary>An answer of <see cref="ICloudProgressStore.ReadAsync"/>.</summary>
public sealed class CloudReadResult
{
    public CloudReadResult(
        CloudReadStatus status, ProgressSnapshot? snapshot = null, DateTime? committedAtUtc = null, ProgressSnapshot? migrationSource = null,
        string? errorCode = null)
    {
        (Status, Snapshot, MigrationSource) = (status, snapshot, migrationSource);
        CommittedAtUtc = status == CloudReadStatus.Found || migrationSource is not null ? committedAtUtc : null;
        ErrorCode = status is CloudReadStatus.Unavailable or CloudReadStatus.Incompatible ? errorCode : null;
    }

    public CloudReadStatus Status { get; }

    /// <summary>Only with <see cref="CloudReadStatus.Found"/>.</summary>
    public ProgressSnapshot? Snapshot { get; }

    /// <summary>
    /// A complete snapshot of this account from a device with another difficulty version or checkpoint bucket. Only with
    /// <see cref="CloudReadStatus.Incompatible"/>.
    /// </summary>
    public ProgressSnapshot? MigrationSource { get; }

    public DateTime? CommittedAtUtc { get; }

    /// <summary>See <see cref="SaveSyncError"/>.</summary>
    public string? ErrorCode { get; }

    /// <summary>
    /// The revision of a copy that is damaged; 0 for a sound one. The snapshot is that of the copy before then, if there is one, with this
    /// revision, so whoever goes on with it replaces the damaged copy.
    /// </summary>
    public long DamagedRevision { get; init; }

    public static CloudReadResult Missing() => new(CloudReadStatus.Missing);

    public static CloudReadResult Unavailable(string? errorCode) => new(CloudReadStatus.Unavailable, errorCode: errorCode);

    /// <summary>Judges what was found for a user and the device's difficulty version and bucket.</summary>
    public static CloudReadResult FromSnapshot(
        ProgressSnapshot? snapshot, string userId, int ddaVersion, int checkpointBucket, DateTime? committedAtUtc, string? errorCode) =>
        snapshot?.IsCompleteFor(userId) != true ? new(CloudReadStatus.Incompatible, errorCode: errorCode)
        : snapshot.IsCompatible(userId, ddaVersion, checkpointBucket) ? new(CloudReadStatus.Found, snapshot, committedAtUtc)
        : new(CloudReadStatus.Incompatible, null, committedAtUtc, snapshot, errorCode);
}
