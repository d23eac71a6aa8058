namespace Services;

/// <summary>A refusal of the account service.</summary>
/// <param name="updatedCredential">If the identity belongs to another user, a credential that can sign in as that user.</param>
public sealed class CloudAuthException(CloudAuthError error, string message, CloudCredential? updatedCredential = null) : Exception(message)
{
    public CloudAuthError Error { get; } = error;

    public CloudCredential? UpdatedCredential { get; } = updatedCredential;
}

/// <summary>The numbers appear in logs.</summary>
public enum CloudAuthError
{
    None = 0,
    Failure = 1,
    InvalidCredential = 4,
    UserDisabled = 5,
    AccountExistsWithDifferentCredentials = 6,
    OperationNotAllowed = 7,
    EmailAlreadyInUse = 8,
    RequiresRecentLogin = 9,
    CredentialAlreadyInUse = 10,
    InvalidEmail = 11,
    WrongPassword = 12,
    UserNotFound = 14,
    ProviderAlreadyLinked = 15,
    NoSuchProvider = 16,
    InvalidUserToken = 17,
    UserTokenExpired = 18,
    NetworkRequestFailed = 19,
    WeakPassword = 23,
}
