namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The content of an account's backup journal. The fields are written in this order.</summary>
public sealed class BackupRecord
{
    public const int CurrentVersion = 1;

    public int Version = CurrentVersion;
    public string? UserId;
    public string? AcknowledgedGeneration;
    public string? AcknowledgedHash;

    /// <summary>0 while the cloud has acknowledged nothing.</summary>
    public long AcknowledgedRevision;

    /// <summary>The revision that the current attempt replaces.</summary>
    public long ExpectedRevision;

    public long AcknowledgedAtUtcTicks;

    /// <summary>1 if <see cref="AcknowledgedCleanHash"/> is set.</summary>
    public int CleanHashVersion;

    /// <summary>The content hash without what every session changes.</summary>
    public string? AcknowledgedCleanHash;

    /// <summary>Progress from a restore hasn't been uploaded yet.</summary>
    public bool ImportUploadPending;

    /// <summary>The capture that is being uploaded.</summary>
    public BackupCandidate? Attempt;

    /// <summary>The newest capture that waits for its upload.</summary>
    public BackupCandidate? Pending;
}

public sealed class BackupCandidate
{
    public ProgressSnapshot? Snapshot;
    public string? ContentHash;

    /// <summary>That of the <see cref="AccountSession"/> under which the capture was recorded.</summary>
    public long OperationEpoch;

    public BackupAnalytics? Analytics;
}

public sealed class BackupAnalytics
{
    /// <summary>Why the capture was made.</summary>
    public string? Detail;

    public bool FailureReported;
}
