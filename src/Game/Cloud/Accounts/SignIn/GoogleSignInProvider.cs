namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Obtains a credential for an account of the cloud folder from the sign-in sheet.</summary>
sealed class GoogleSignInProvider(Func<AccountSession, bool> isCurrentSession)
{
    readonly SignInOperation operation = new(isCurrentSession);

    public async Task<SignInCredential> AcquireCredentialAsync(AccountSession session, CancellationToken cancellation)
    {
        var sheet = ISignInSheet.Current;
        var reply = sheet is null
            ? new SignInReply("", SignInStatus.Unavailable)
            : await operation.Acquire(session, sheet.Begin, sheet.Cancel, static _ => SignInStatus.Success, cancellation);
        return SignInCredential.From(reply, session, operation, cancellation, token => new(CloudProviders.Google, token));
    }
}

/// <summary>The end of a sign-in.</summary>
/// <param name="Value">Only after a success.</param>
/// <param name="Authorization">Apple only.</param>
sealed record SignInCredential(SignInStatus Status, CloudCredential? Value = null, AppleAuthorizationGrant? Authorization = null)
{
    /// <summary>Checks once more that the session is current, as the answer may have waited for a frame.</summary>
    public static SignInCredential From(
        SignInReply reply, AccountSession session, SignInOperation operation, CancellationToken cancellation, Func<string, CloudCredential> make) =>
        reply.Status != SignInStatus.Success ? new(reply.Status)
        : cancellation.IsCancellationRequested ? new(SignInStatus.Cancelled)
        : !operation.IsCurrent(session) ? new(SignInStatus.SessionChanged)
        : new(SignInStatus.Success, make(reply.IdToken!));
}
