namespace Quenmarsh.Vellacor.Endless;

/// <summary>Links and deletes the player's cloud account.</summary>
[StandIn("cloud account")]
public static class CloudAccountService
{
    public static bool HasPendingDeletionOnStartup => false;

    /// <summary>Keeps the save local until its cloud source is available again.</summary>
    public static void EnterLocalRecovery(bool ownerUncertain) { }
}
