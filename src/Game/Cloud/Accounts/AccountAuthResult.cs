namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <param name="UserId">Set on success.</param>
/// <param name="ErrorCode">See <see cref="SaveSyncError"/>.</param>
public sealed record AccountAuthResult(
    AccountAuthStatus Status, string? UserId = null, IAccountCredential? Credential = null, string? ErrorCode = null);

public enum AccountAuthStatus
{
    Success,

    /// <summary>The identity belongs to another account.</summary>
    CredentialInUse,

    RequiresRecentLogin,

    /// <summary>The player must sign in with the identity to prove that it is theirs.</summary>
    OwnershipProofRequired,

    Cancelled,
    Unavailable,
    Error,
}
