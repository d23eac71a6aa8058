namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Which account owns the progress on this device. The fields are written in this order.</summary>
public sealed class AccountBinding
{
    public const int CurrentVersion = 1;
    public const string Ready = "ready";
    public const string Pending = "pending";
    public const string SignedOut = "signed-out";
    public const string Deleting = "deleting";

    public int Version = CurrentVersion;
    public string? OwnerUserId;

    /// <summary>During a change of account, the new one.</summary>
    public string? TargetUserId;

    public string? ArchiveId;
    public string? ArchiveHash;

    /// <summary>The run of the program that prepared the change of account.</summary>
    public string? LaunchId;

    /// <summary>Whether the old owner was more than a guest.</summary>
    public bool? SourceWasLinked;

    public string Phase = Ready;
    public string? DeletionOperationId;
    public string? DeletionSecret;

    /// <summary>There is no owner since a deletion or a release.</summary>
    public bool GuestReset;

    public bool RemoteDeletionObserved;

    /// <summary>Also set for a deletion that began on this device.</summary>
    public bool RemoteDeletionCleanupStarted;

    public string? RestoredSourceOwner;
    public string? RestoredSourceGeneration;
    public string? RestoredSourceHash;
    public string? RestoredGeneration;

    /// <summary>A restore must run before this owner's progress may be uploaded.</summary>
    public bool? CloudRestorePending;
}
