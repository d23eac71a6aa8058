/*
 * Carries the user ID and the optional credentials that CloudAccountDeletion sends with a request;
 * Dispose clears only the token and the authorization code, so UserId and AppleClientId can still
 * be read afterwards.
 */
namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Proves that the account's owner wants it deleted.</summary>
public sealed class AccountDeletionAuthorization(
    string userId, string? cloudIdToken, string? appleAuthorizationCode = null, string? appleClientId = null) : IDisposable
{
    public string UserId { get; } = userId;

    public string? CloudIdToken { get; set; } = cloudIdToken;

    public string? AppleAuthorizationCode { get; set; } = appleAuthorizationCode;

    public string? AppleClientId { get; } = appleClientId;

    /// <summary>Forgets the secrets.</summary>
    public void Dispose() => CloudIdToken = AppleAuthorizationCode = null;
}
