namespace Quenmarsh.Vellacor.Endless;

/// <summary>Links and deletes the player's cloud account.</summary>
[StandIn("cloud")]
public static class CloudAccountService
{
    public static bool HasPendingDeletionOnStartup => false;

    /// <summary>Keeps the save local until its cloud source is available again.</summary>
    public static void EnterLocalRecovery(bool ownerUncertain) { }

    public static bool IsLocalRecovery => false;

    /// <summary>The account that this installation belongs to; null without one.</summary>
    public static string? LocalOwnerUserId => null;

    public static bool CanCaptureRecoveredProgressAfterMissing(string userId) => false;

    public static void CompleteLocalRecovery() { }

    /// <summary>Ends the local recovery if the repaired save still has the same owner.</summary>
    public static void CompleteValidatedLocalRepair() { }
}
