namespace Quenmarsh.Vellacor.Endless;

/// <summary>Links and deletes the player's cloud account.</summary>
[StandIn("cloud account")]
public static class CloudAccountService
{
    public static bool HasPendingDeletionOnStartup => false;
}
