namespace Quenmarsh.Vellacor.Endless;

/// <summary>Restores progress from the cloud at start-up.</summary>
[StandIn("cloud")]
public static class CloudRestoreRuntime
{
    public static bool IsBusy => false;

    public static bool BlocksGameplay => false;

    /// <summary>The key of a message for the account page, once; null for none.</summary>
    public static string? ConsumeRecoveryMessage() => null;

    /// <summary>Called once the cloud services can be used.</summary>
    public static void CloudReady() { }

    /// <summary>Restores at once after a local recovery. It never does: only a sign-in restores progress.</summary>
    public static bool RestartForLocalRecovery() => false;

    /// <summary>Settles a conflict between progress that a sign-in has brought here and a newer cloud copy.</summary>
    public static Task RestoreAccountImportAsync(CloudSave.AccountSession session, CloudSave.ProgressSnapshot cloud) => Task.CompletedTask;

    /// <summary>Runs the start-up restore. There is never one to run yet.</summary>
    /// <param name="completed">Told whether the restore ran to its end.</param>
    public static IEnumerator<Wait> BeforeGameScene(Action<bool> completed)
    {
        completed(true);
        yield break;
    }
}
