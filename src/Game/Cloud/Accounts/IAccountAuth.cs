namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The authentication service as the accounts see it. Expected failures are statuses.</summary>
public interface IAccountAuth
{
    /// <summary>Null while nobody is signed in.</summary>
    AccountIdentity? Identity { get; }

    /// <summary>Can be raised on any thread.</summary>
    event Action? IdentityChanged;

    /// <summary>Signs in a new guest if nobody is signed in.</summary>
    Task<AccountAuthResult> EnsureGuest();

    /// <summary>Lets the player prove an identity. The caller disposes the credential.</summary>
    Task<AccountAuthResult> Acquire(string providerId, AccountSession session, CancellationToken cancellation);

    Task<AccountAuthResult> Link(IAccountCredential credential);

    Task<AccountAuthResult> SignIn(IAccountCredential credential);

    Task<AccountAuthResult> Reload();

    void SignOut();
}

/// <summary>Obtains the proofs for a deletion; null if the account has changed meanwhile.</summary>
public interface IAccountDeletionAuth
{
    Task<AccountDeletionAuthorization?> AuthorizeGuestDeletionAsync(AccountSession session, CancellationToken cancellation);

    Task<AccountDeletionAuthorization?> AcquireAppleDeletionAsync(AccountSession session, CancellationToken cancellation);

    Task<AccountDeletionAuthorization?> ReauthenticateDeletionAsync(string providerId, AccountSession session, CancellationToken cancellation);
}

public interface IAccountCredential : IDisposable
{
    string ProviderId { get; }
}
