namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What the cloud account allows.</summary>
public static class CloudBuildEnvironment
{
    /// <summary>Only signing in restores progress; a normal start never does.</summary>
    public const bool RestoreOnlyAfterAccountLink = true;

    public const CloudSaveMode SaveMode = CloudSaveMode.LevelCoinsAndPurchases;

    /// <summary>False during an account deletion or a local recovery: what is bought then could be lost.</summary>
    public static bool StorePaymentsAllowed => !CloudAccountService.IsDeletionRestricted && !CloudAccountService.IsLocalRecovery;
}
