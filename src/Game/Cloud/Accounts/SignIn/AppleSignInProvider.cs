/*
 * Gets Apple credentials through an IAppleSignIn and can later revoke the access they gave.
 * AcquireCredentialAsync ties the request to a fresh nonce and attaches an AppleAuthorizationGrant
 * to a successful credential. RevokeTokenAsync spends the code in that grant, so it needs a
 * credential acquired earlier in the same session, and each credential is good for one attempt at
 * most. Without a native implementation, MissingAppleSignIn answers each request as unavailable.
 */
using System.Security.Cryptography;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Obtains a credential for an Apple identity, and revokes it. The desktop has no such sign-in, so it answers "unavailable".</summary>
sealed class AppleSignInProvider(Func<AccountSession, bool> isCurrentSession, IAppleSignIn? native = null)
{
    readonly SignInOperation operation = new(isCurrentSession);
    readonly IAppleSignIn native = native ?? new MissingAppleSignIn();
    bool isRevoking;

    public async Task<SignInCredential> AcquireCredentialAsync(AccountSession session, CancellationToken cancellation)
    {
        // The platform gets only the hash, while the raw value travels in the credential. Whoever
        // checks the token can hash the raw value and compare the two.
        var nonce = AppleSignInNonce.Create();
        // The reply has to return the request's id as its state and name an Apple user; otherwise
        // it counts as an error.
        var reply = await operation.Acquire(
            session,
            (id, completed) => native.Begin(id, nonce.Hashed, completed),
            native.Cancel,
            static reply => reply.State == reply.RequestId && !string.IsNullOrWhiteSpace(reply.AppleUserId) ? SignInStatus.Success : SignInStatus.Error,
            cancellation);
        var credential = SignInCredential.From(
            reply, session, operation, cancellation, token => new(CloudProviders.Apple, token) { Nonce = nonce.Raw });
        // The code may be missing even after a success; TryConsume then returns null and a
        // revocation is refused.
        return credential.Status == SignInStatus.Success
            ? credential with { Authorization = new(session, reply.AppleUserId!, reply.AuthorizationCode) }
            : credential;
    }

    /// <summary>Takes the game's access to the player's Apple identity back.</summary>
    public async Task<AppleRevocationStatus> RevokeTokenAsync(AccountSession session, SignInCredential credential, CloudUser? user, CancellationToken cancellation)
    {
        // The order of these checks matters. TryConsume uses the code up, so it comes last: a call
        // that ends as cancelled, busy or with a changed session leaves the code for another
        // attempt.
        if (credential is not { Status: SignInStatus.Success, Authorization: { } grant })
            return AppleRevocationStatus.InvalidAuthorization;

        if (cancellation.IsCancellationRequested)
            return AppleRevocationStatus.Cancelled;

        if (isRevoking)
            return AppleRevocationStatus.Busy;

        if (!operation.IsCurrent(session) || user?.Id != session.UserId)
            return AppleRevocationStatus.SessionChanged;

        if (!grant.IsLinkedTo(user) || grant.TryConsume(session) is not { } code)
            return AppleRevocationStatus.InvalidAuthorization;

        // From here on the code is spent, so trying again after a failure takes a new sign-in.
        isRevoking = true;
        try
        {
            return await native.RevokeAsync(code, grant.AppleUserId, session.UserId);
        }
        finally
        {
            isRevoking = false;
        }
    }

    sealed class MissingAppleSignIn : IAppleSignIn
    {
        /// <summary>
        /// Answers before it returns, which leaves Cancel nothing to stop.
        /// </summary>
        public void Begin(string requestId, string nonceHash, Action<SignInReply> completed) => completed(new(requestId, SignInStatus.Unavailable));

        public void Cancel(string requestId) { }

        public Task<AppleRevocationStatus> RevokeAsync(string authorizationCode, string appleUserId, string accountUserId) =>
            Task.FromResult(AppleRevocationStatus.Unavailable);
    }
}

/// <summary>The platform's sign-in with an Apple identity.</summary>
interface IAppleSignIn
{
    /// <param name="nonceHash">To be put into the token, which binds it to this request.</param>
    void Begin(string requestId, string nonceHash, Action<SignInReply> completed);

    void Cancel(string requestId);

    Task<AppleRevocationStatus> RevokeAsync(string authorizationCode, string appleUserId, string accountUserId);
}

enum AppleRevocationStatus { Revoked, Cancelled, Busy, SessionChanged, InvalidAuthorization, Unavailable, Unknown }

/// <summary>A number used once, and its hash.</summary>
sealed record AppleSignInNonce(string Raw)
{
    const int Length = 32;

    /// <summary>
    /// Computed once, when the record is constructed. A copy made by "with" and another Raw would
    /// keep the old hash, so make a new nonce through Create.
    /// </summary>
    public string Hashed { get; } = BackupJournal.Hash(Raw);

    /// <summary>
    /// The 32 random bytes become 43 characters that need no escaping in a URL.
    /// </summary>
    public static AppleSignInNonce Create() => new(System.Buffers.Text.Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(Length)));
}

/// <summary>The one-time code that came with an Apple sign-in.</summary>
public sealed class AppleAuthorizationGrant(AccountSession session, string appleUserId, string? code)
{
    /// <summary>
    /// Starts with the constructor's value and is emptied by TryConsume.
    /// </summary>
    string? code = code;

    public string AppleUserId { get; } = appleUserId;

    /// <summary>The code, the first time that its own session asks; null afterwards.</summary>
    public string? TryConsume(AccountSession asking)
    {
        // Checked before the code is touched, so a request from another session or epoch doesn't
        // use it up.
        if (!session.Matches(asking.UserId, asking.OperationEpoch) || string.IsNullOrWhiteSpace(AppleUserId))
            return null;

        // Reads and clears in one atomic step, so that of two simultaneous callers only one can
        // get the code.
        var taken = Interlocked.Exchange(ref code, null);
        return string.IsNullOrWhiteSpace(taken) ? null : taken;
    }

    /// <summary>
    /// Both the provider and the user have to match; an account linked to a different Apple
    /// identity doesn't pass.
    /// </summary>
    public bool IsLinkedTo(CloudUser user) => user.Identities.Any(identity => identity.ProviderId == CloudProviders.Apple && identity.UserId == AppleUserId);
}
