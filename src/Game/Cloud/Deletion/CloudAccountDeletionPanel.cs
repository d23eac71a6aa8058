namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks before an account is deleted.</summary>
[StandIn("cloud")]
public static class CloudAccountDeletionPanel
{
    /// <summary>The settings have no button for it otherwise.</summary>
    public static bool IsAvailable => false;

    public static void Open(bool resume) => Log.Warning($"Account deletion is not available (resume: {resume}).");
}
