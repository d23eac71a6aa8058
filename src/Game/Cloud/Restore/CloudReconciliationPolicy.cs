namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Decides how a device and the cloud come together after another device has written.</summary>
[StandIn("cloud")]
public static class CloudReconciliationPolicy
{
    /// <summary>True if the progress on this device may replace the cloud's: it is further on, and the cloud holds nothing that it lacks.</summary>
    /// <param name="record">This device's journal.</param>
    /// <param name="catalog">This release's content.</param>
    public static bool CanRebaseUpload(BackupRecord record, ProgressSnapshot local, ProgressSnapshot cloud, BackupCatalog catalog) => false;
}
