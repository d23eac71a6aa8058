namespace Quenmarsh.Vellacor.Endless.CloudSave;

public enum CloudWriteStatus { Unavailable, Incompatible, Conflict, Saved, SessionChanged }

/// <summary>An answer of <see cref="ICloudProgressStore.UploadAsync"/>.</summary>
public sealed class CloudWriteResult(
    CloudWriteStatus status, long revision = 0, bool cleanupPending = false, DateTime? committedAtUtc = null, string? errorCode = null)
{
    public CloudWriteStatus Status { get; } = status;

    /// <summary>What the cloud holds now; 0 unless the snapshot was saved.</summary>
    public long Revision { get; } = revision;

    /// <summary>The replaced copy couldn't be removed yet.</summary>
    public bool CleanupPending { get; } = cleanupPending;

    public DateTime? CommittedAtUtc { get; } = status == CloudWriteStatus.Saved ? committedAtUtc : null;

    /// <summary>See <see cref="SaveSyncError"/>.</summary>
    public string? ErrorCode { get; } = status == CloudWriteStatus.Saved ? null : errorCode;
}
