/*
 * Puts the native Google and Apple sign-ins and the account service behind calls that mostly
 * answer with a status instead of an exception. A link or sign-in takes two steps: Acquire gets a
 * credential from the provider, then Link or SignIn hands it to the service through Try, which
 * turns what is thrown into a result. The deletion methods return an authorization or null
 * instead, throw when the player cancels, and check the session again after each wait. No user is
 * cached here; the service is asked each time.
 */
namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Turns the users, credentials and errors of the account service into what the accounts work with.</summary>
/// <param name="isCurrentSession">Whether the account that asked is still in use.</param>
public sealed class CloudAccountAuth(ICloudAuthentication service, Func<AccountSession, bool> isCurrentSession) : IAccountAuth, IAccountDeletionAuth
{
    /// <summary>How the game is known to Apple.</summary>
    const string PackageIdentifier = "com.quenmarsh.vellacor";

    readonly GoogleSignInProvider google = new(isCurrentSession);
    readonly AppleSignInProvider apple = new(isCurrentSession);

    public event Action? IdentityChanged
    {
        add => service.StateChanged += value;
        remove => service.StateChanged -= value;
    }

    public AccountIdentity? Identity => service.CurrentUser is { } user
        ? new(user.Id, user.IsAnonymous ? null : user.Identities.Select(static identity => identity.ProviderId))
        : null;

    /// <summary>
    /// Whoever is signed in is kept, linked or not; an anonymous user is created only if there is
    /// none.
    /// </summary>
    public Task<AccountAuthResult> EnsureGuest() => Try("guest", null, async () => service.CurrentUser ?? await service.SignInAnonymouslyAsync());

    /// <summary>
    /// Runs outside Try, so an exception of the native sign-in reaches the caller. The caller owns
    /// the returned credential and has to dispose of it.
    /// </summary>
    public async Task<AccountAuthResult> Acquire(string providerId, AccountSession session, CancellationToken cancellation)
    {
        // With other providers turned away here, whatever isn't Google below must be Apple.
        if (providerId is not (CloudProviders.Google or CloudProviders.Apple))
            return new(AccountAuthStatus.Error);

        var isGoogle = providerId == CloudProviders.Google;
        var signIn = isGoogle ? google.AcquireCredentialAsync(session, cancellation) : apple.AcquireCredentialAsync(session, cancellation);
        var result = await signIn;
        if (result is { Status: SignInStatus.Success, Value: { } value })
            return new(AccountAuthStatus.Success, Credential: new NativeCredential(value, result.Authorization));

        if (isGoogle)
            CustomLogger.Log($"Cloud account auth google_native failed: {result.Status}", CustomLogger.Color.Yellow);

        // A success that came without a value also ends here, as Error. The code is the name of
        // the sign-in status, unlike in Failure, where it is made from the exception.
        return new(result.Status == SignInStatus.Cancelled ? AccountAuthStatus.Cancelled : AccountAuthStatus.Error, ErrorCode: $"{result.Status}");
    }

    /// <summary>
    /// ValueOf runs inside the step, so a disposed credential gives an Error result rather than an
    /// exception. The same holds for SignIn, which needs no current user.
    /// </summary>
    public Task<AccountAuthResult> Link(IAccountCredential credential) => service.CurrentUser is null
        ? Task.FromResult(new AccountAuthResult(AccountAuthStatus.OwnershipProofRequired))
        : Try("link", credential.ProviderId, () => service.LinkAsync(ValueOf(credential)));

    public Task<AccountAuthResult> SignIn(IAccountCredential credential) =>
        Try("signin", credential.ProviderId, () => service.SignInAsync(ValueOf(credential)));

    public Task<AccountAuthResult> Reload() => service.CurrentUser is null
        ? Task.FromResult(new AccountAuthResult(AccountAuthStatus.Unavailable))
        : Try("reload", null, service.ReloadAsync);

    public void SignOut() => service.SignOut();

    public async Task<AccountDeletionAuthorization?> AuthorizeGuestDeletionAsync(AccountSession session, CancellationToken cancellation)
    {
        cancellation.ThrowIfCancellationRequested();
        if (!IsUserOf(session) || service.CurrentUser is not { IsAnonymous: true })
            return null;

        var token = await service.GetIdTokenAsync(forceRefresh: true);
        // The user or the session may have changed during the wait, so the checks from before it
        // are repeated; otherwise the token of one user could be paired with the ID of another.
        cancellation.ThrowIfCancellationRequested();
        return IsUserOf(session) && service.CurrentUser is { IsAnonymous: true } && !string.IsNullOrWhiteSpace(token) ? new(session.UserId, token) : null;
    }

    public async Task<AccountDeletionAuthorization?> ReauthenticateDeletionAsync(string providerId, AccountSession session, CancellationToken cancellation)
    {
        if (!IsUserOf(session))
            return null;

        var acquired = await Acquire(providerId, session, cancellation);
        // Disposed on each way out, the cancellation below included, so neither the credential nor
        // the Apple grant outlives this call.
        using var credential = acquired.Credential as NativeCredential;
        if (acquired.Status == AccountAuthStatus.Cancelled)
            throw new OperationCanceledException("The player has cancelled the sign-in.");

        cancellation.ThrowIfCancellationRequested();
        if (credential is null || !IsUserOf(session))
            return null;

        await service.ReauthenticateAsync(ValueOf(credential));
        cancellation.ThrowIfCancellationRequested();
        if (!IsUserOf(session))
            return null;

        // Fetched only after the reauthentication and with a forced refresh, so a token cached
        // before it isn't used.
        var token = await service.GetIdTokenAsync(forceRefresh: true);
        cancellation.ThrowIfCancellationRequested();
        if (!IsUserOf(session) || string.IsNullOrWhiteSpace(token))
            return null;

        if (providerId != CloudProviders.Apple)
            return new(session.UserId, token);

        // The order matters: a grant that isn't linked to the user is turned down before
        // TryConsume is called on it. Without a code the result is null, even though the token was
        // obtained.
        return credential.AppleAuthorization is { } grant && grant.IsLinkedTo(service.CurrentUser!) && grant.TryConsume(session) is { } code
            ? new(session.UserId, token, code, PackageIdentifier)
            : null;
    }

    /// <summary>
    /// Asks only that the session is current, not that its user is signed in to the service. The
    /// authorization therefore carries an Apple code but no token.
    /// </summary>
    public async Task<AccountDeletionAuthorization?> AcquireAppleDeletionAsync(AccountSession session, CancellationToken cancellation)
    {
        if (!isCurrentSession(session))
            return null;

        var result = await apple.AcquireCredentialAsync(session, cancellation);
        if (result.Status == SignInStatus.Cancelled)
            throw new OperationCanceledException("The player has cancelled the sign-in.");

        cancellation.ThrowIfCancellationRequested();
        return result.Status == SignInStatus.Success && isCurrentSession(session) && result.Authorization?.TryConsume(session) is { } code
            ? new(session.UserId, null, code, PackageIdentifier)
            : null;
    }

    static CloudCredential ValueOf(IAccountCredential credential) =>
        (credential as NativeCredential)?.Value ?? throw new InvalidOperationException("The credential is not one of this service, or was disposed.");

    /// <summary>
    /// The step is also started inside the try, so what it throws before its first await becomes a
    /// result too.
    /// </summary>
    static async Task<AccountAuthResult> Try(string action, string? providerId, Func<Task<CloudUser>> step)
    {
        try
        {
            return new(AccountAuthStatus.Success, (await step()).Id);
        }
        catch (Exception error)
        {
            return Failure(error, providerId, action);
        }
    }

    static AccountAuthResult Failure(Exception error, string? providerId, string action)
    {
        // An aggregate is judged by its first inner exception: one that wraps a TimeoutException
        // gives Unavailable, not Error. An empty aggregate stands for itself.
        var cause = (error as AggregateException)?.Flatten().InnerExceptions.FirstOrDefault() ?? error;
        var refusal = cause as CloudAuthException;
        var detail = refusal is null ? cause.GetType().Name : $"{refusal.Error} ({(int)refusal.Error})";
        CustomLogger.Log($"Cloud account auth {action} failed: {detail}", CustomLogger.Color.Yellow);

        var status = cause switch
        {
            OperationCanceledException => AccountAuthStatus.Cancelled,
            TimeoutException => AccountAuthStatus.Unavailable,
            _ => StatusOf(refusal?.Error ?? CloudAuthError.None),
        };
        // Lets the caller go on to sign in to the account that already has this identity, without
        // asking the provider again. Guest and reload pass no provider ID and so never get a
        // credential.
        var existing = status == AccountAuthStatus.CredentialInUse && providerId is not null ? refusal?.UpdatedCredential : null;
        return new(status, Credential: existing is null ? null : new NativeCredential(existing), ErrorCode: SaveSyncError.FromException(cause));
    }

    /// <summary>
    /// Only CredentialAlreadyInUse leads to CredentialInUse, the status for which Failure looks for
    /// an updated credential. Codes not named here, and exceptions that aren't from the service,
    /// end as Error.
    /// </summary>
    static AccountAuthStatus StatusOf(CloudAuthError error) => error switch
    {
        CloudAuthError.AccountExistsWithDifferentCredentials or CloudAuthError.EmailAlreadyInUse or CloudAuthError.ProviderAlreadyLinked =>
            AccountAuthStatus.OwnershipProofRequired,
        CloudAuthError.RequiresRecentLogin or CloudAuthError.InvalidUserToken or CloudAuthError.UserTokenExpired => AccountAuthStatus.RequiresRecentLogin,
        CloudAuthError.NetworkRequestFailed => AccountAuthStatus.Unavailable,
        CloudAuthError.CredentialAlreadyInUse => AccountAuthStatus.CredentialInUse,
        _ => AccountAuthStatus.Error,
    };

    bool IsUserOf(AccountSession session) => service.CurrentUser?.Id == session.UserId && isCurrentSession(session);

    /// <summary>Forgets the proof once it was used.</summary>
    sealed class NativeCredential(CloudCredential value, AppleAuthorizationGrant? authorization = null) : IAccountCredential
    {
        /// <summary>
        /// Copied at construction, so it can still be read after Dispose, while Value is null and
        /// makes ValueOf throw.
        /// </summary>
        public string ProviderId { get; } = value.ProviderId;

        public CloudCredential? Value { get; private set; } = value;

        public AppleAuthorizationGrant? AppleAuthorization { get; private set; } = authorization;

        public void Dispose() => (Value, AppleAuthorization) = (null, null);
    }
}
