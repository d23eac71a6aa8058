namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The cloud copy of an account's progress. No call fails: every failure becomes a status with an error code.</summary>
public interface ICloudProgressStore
{
    /// <param name="ddaVersion">The difficulty version of this device, which the copy must have been made under.</param>
    Task<CloudReadResult> ReadAsync(AccountSession session, int ddaVersion, int checkpointBucket);

    /// <summary>Stores the snapshot as the revision after the expected one. If the cloud holds another revision, that is a conflict.</summary>
    Task<CloudWriteResult> UploadAsync(AccountSession session, ProgressSnapshot snapshot, long expectedRevision);
}
