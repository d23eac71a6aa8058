namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The service that deletes accounts.</summary>
public interface IAccountDeletionBackend
{
    Task<AccountDeletionBackendStatus> BeginAsync(AccountDeletionRequest request, AccountDeletionAuthorization? authorization);

    /// <summary>Asks for the state of a deletion that began earlier.</summary>
    Task<AccountDeletionBackendStatus> ResumeAsync(AccountDeletionRequest request, AccountDeletionAuthorization? authorization);
}

public enum AccountDeletionBackendStatus { Pending, AppleRequired, Complete, NotFound }
