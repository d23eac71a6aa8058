/*
 * Checks how CloudAccountAuth turns sign-in sheet answers and service errors into results. Acquire
 * opens the sheet, the test answers it by hand through the nested Sheet, and Finish advances the
 * game until the task is done. The resulting credential can then be used to link. FakeCloudUsers
 * supplies the user and the errors, and isCurrent decides whether the session that asked is still
 * valid.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud.Accounts;

public sealed class SignInTests : IDisposable
{
    /// <summary>
    /// The user id and the number together identify a session: the same guest with number 2 is
    /// treated as another one.
    /// </summary>
    static readonly AccountSession session = new("guest", 1);

    readonly HeadlessGame game = Stage.Play();
    readonly FakeCloudUsers users = new();
    readonly Sheet sheet = new();
    readonly CloudAccountAuth auth;
    bool isCurrent = true;

    public SignInTests()
    {
        ISignInSheet.Current = sheet;
        // The function reads the field each time it is asked, so a test can make the session
        // outdated while the sheet is open.
        auth = new(users, _ => isCurrent);
    }

    /// <summary>
    /// Service errors keep their own code in lower case with hyphens, while other exceptions get a
    /// general one. The aggregate case shows that the inner exception decides, here Timeout.
    /// </summary>
    public static TheoryData<Exception, AccountAuthStatus, string> Failures => new()
    {
        { Refusal(CloudAuthError.NetworkRequestFailed), AccountAuthStatus.Unavailable, "network-request-failed" },
        { Refusal(CloudAuthError.ProviderAlreadyLinked), AccountAuthStatus.OwnershipProofRequired, "provider-already-linked" },
        { Refusal(CloudAuthError.UserTokenExpired), AccountAuthStatus.RequiresRecentLogin, "user-token-expired" },
        { Refusal(CloudAuthError.CredentialAlreadyInUse), AccountAuthStatus.CredentialInUse, "credential-already-in-use" },
        { new AggregateException(new TimeoutException()), AccountAuthStatus.Unavailable, "Timeout" },
        { new OperationCanceledException(), AccountAuthStatus.Cancelled, "Cancelled" },
        { new IOException(), AccountAuthStatus.Error, "StorageIOError" },
    };

    public void Dispose() => game.Dispose();

    [Theory, MemberData(nameof(Failures))]
    public void Failures_of_the_service_become_statuses(Exception error, AccountAuthStatus status, string code)
    {
        // An anonymous user has no providers in the account's view, even when the service lists
        // one.
        users.CurrentUser = new("guest", IsAnonymous: true, [new(CloudProviders.Google, "ignored")]);
        Assert.Empty(auth.Identity!.Providers);
        // Acquire opens the sheet before it returns its task, so the sheet can be answered on the
        // next line. The error is set only after the credential is there, so that Link is what
        // fails.
        var acquiring = auth.Acquire(CloudProviders.Google, session, CancellationToken.None);
        sheet.Answer(SignInStatus.Success, "ada");
        var credential = Finish(acquiring).Credential!;

        users.Error = error;
        var result = Finish(auth.Link(credential));
        Assert.Equal((status, code), (result.Status, result.ErrorCode));
        // Only an identity that belongs to another account returns a credential, with which the
        // caller can go on to sign in instead.
        Assert.Equal(status == AccountAuthStatus.CredentialInUse, result.Credential is not null);
    }

    /// <summary>
    /// A blank token counts as an error despite the successful status, and a good token is refused
    /// if the session changed meanwhile. A credential is present exactly when there is no error
    /// code.
    /// </summary>
    [Theory]
    [InlineData(SignInStatus.Success, "token", true, null)]
    [InlineData(SignInStatus.Success, " ", true, "Error")]
    [InlineData(SignInStatus.Success, "token", false, "SessionChanged")]
    [InlineData(SignInStatus.NoCredential, null, true, "NoCredential")]
    public void Answer_counts_only_with_a_token_and_for_the_account_that_asked(SignInStatus answer, string? token, bool staysCurrent, string? code)
    {
        var acquiring = auth.Acquire(CloudProviders.Google, session, CancellationToken.None);
        // Changed between the request and the answer, which shows that the session is checked
        // again after the sheet replies.
        isCurrent = staysCurrent;
        sheet.Answer(answer, token);
        var result = Finish(acquiring);
        Assert.Equal((code, code is null), (result.ErrorCode, result.Credential is not null));
    }

    [Fact]
    public void Cancelled_sheet_is_closed_and_must_answer_before_the_next_one_opens()
    {
        using var cancellation = new CancellationTokenSource();
        var first = auth.Acquire(CloudProviders.Google, session, cancellation.Token);
        cancellation.Cancel();
        // The task ends without waiting for the sheet, but the sheet still owes its answer, so a
        // second request is told Busy.
        Assert.Equal(AccountAuthStatus.Cancelled, Finish(first).Status);
        Assert.True(sheet.IsCancelled);
        Assert.Equal("Busy", Finish(auth.Acquire(CloudProviders.Google, session, CancellationToken.None)).ErrorCode);

        // The late answer frees the sheet and does not reach the next request, which gets its own
        // answer.
        sheet.Answer(SignInStatus.Cancelled);
        var next = auth.Acquire(CloudProviders.Google, session, CancellationToken.None);
        sheet.Answer(SignInStatus.Success, "token");
        Assert.Equal(AccountAuthStatus.Success, Finish(next).Status);
    }

    [Fact]
    public void Apple_identities_are_unavailable_and_their_codes_can_be_used_once()
    {
        Assert.Equal("Unavailable", Finish(auth.Acquire(CloudProviders.Apple, session, CancellationToken.None)).ErrorCode);

        var grant = new AppleAuthorizationGrant(session, "apple user", "code");
        // A request from the wrong session gets nothing and does not use up the code; the right
        // session then gets it once.
        Assert.Null(grant.TryConsume(new("guest", 2)));
        Assert.Equal("code", grant.TryConsume(session));
        Assert.Null(grant.TryConsume(session));
    }

    /// <summary>
    /// Only the refusal for a credential in use carries a credential, as the tests expect Link to
    /// pass one on in that case alone.
    /// </summary>
    static CloudAuthException Refusal(CloudAuthError error) =>
        new(error, "refused", error == CloudAuthError.CredentialAlreadyInUse ? new(CloudProviders.Google, "ada") : null);

    T Finish<T>(Task<T> action)
    {
        Assert.True(game.AdvanceUntil(() => action.IsCompleted), "The action never ends.");
        return action.GetAwaiter().GetResult();
    }

    sealed class Sheet : ISignInSheet
    {
        string? requestId;
        Action<SignInReply>? completed;

        public bool IsCancelled { get; private set; }

        public void Begin(string requestId, Action<SignInReply> completed) => (this.requestId, this.completed) = (requestId, completed);

        /// <summary>
        /// True only if the request being cancelled is the one that was begun last.
        /// </summary>
        public void Cancel(string requestId) => IsCancelled = requestId == this.requestId;

        /// <summary>
        /// Needs an earlier Begin, whose request id it sends back with the answer.
        /// </summary>
        public void Answer(SignInStatus status, string? token = null) => completed!(new(requestId!, status, token));
    }
}
