namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks before an account is deleted.</summary>
[StandIn("cloud")]
public static class CloudAccountDeletionPanel
{
    public static void Open(bool resume) => Log.Warning($"Account deletion is not available (resume: {resume}).");
}
