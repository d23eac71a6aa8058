namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Keeps the player's progress backed up to the cloud.</summary>
[StandIn("cloud")]
public static class CloudBackupRuntime
{
    /// <summary>What the player is told.</summary>
    public static CloudSaveState State => CloudSaveState.Unlinked;

    /// <summary>Tries a failed backup again. False if that isn't possible now.</summary>
    public static bool RetryNow() => false;

    /// <summary>Fixes which data a backup holds, once the configuration is known.</summary>
    public static void FreezeCatalog() { }

    /// <summary>Makes a capture that is already requested due at once.</summary>
    public static void RequestLiveOpsBackup() { }

    public static void RequestPurchaseBackup() { }

    /// <summary>Stops all backups until <see cref="ResumeAfterRestore"/>.</summary>
    public static void SuspendForRestore() { }

    public static void ResumeAfterRestore() { }

    /// <summary>Backs up a delivered purchase.</summary>
    public static void RequestPurchaseBackup(GameData root, string deliveryId) { }
}
