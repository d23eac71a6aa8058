/*
 * Simulates the account service and the game's side of an account change, so that tests can break
 * an account action at a chosen point. The service methods that coordinators await, and SignOut,
 * first pass through Call, which counts them and triggers the failure or accident when the count
 * reaches FailingCall. Only after that do they change the identity, whose setter tells the
 * listeners. FakeProgress stands for the game: it hands out fixed snapshots and records whether it
 * was paused, asked to restart or given a restored generation.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud.Accounts;

/// <summary>An account service in memory, which can refuse, fail, hang or lose the user at one of its calls.</summary>
sealed class FakeAccounts : IAccountAuth, IAccountDeletionAuth
{
    /// <summary>
    /// Maps a provider id to the user who owns it, so there is one identity for each provider. It
    /// survives a sign-out, which lets the same user sign in again.
    /// </summary>
    readonly Dictionary<string, string> userOfIdentity = [];
    int guests;
    /// <summary>
    /// Counts over the whole life of the service and is not reset by a restart of the device.
    /// </summary>
    int calls;
    AccountIdentity? identity;

    public event Action? IdentityChanged;

    public AccountIdentity? Identity
    {
        get => identity;
        // Listeners are told after the field has changed, and also when the same identity is set
        // again.
        private set
        {
            identity = value;
            IdentityChanged?.Invoke();
        }
    }

    /// <summary>The call that goes wrong; 0 for none.</summary>
    public int FailingCall { get; set; }

    /// <summary>What happens at that call, in place of an exception.</summary>
    public Action<FakeAccounts>? Accident { get; set; }

    /// <summary>
    /// Stays true from the failing call on: with FailingCall 3 it is false after two calls and true
    /// after three or more. It remains false if the action under test ends before reaching that
    /// call.
    /// </summary>
    public bool HasFailed => FailingCall > 0 && calls >= FailingCall;

    /// <summary>Answers of the sign-in wait for this.</summary>
    public Task Answer { get; set; } = Task.CompletedTask;

    public void Become(string? userId, params string[] providers) => Identity = userId is null ? null : new(userId, providers);

    /// <summary>The identity has an account already.</summary>
    public void Register(string userId) => userOfIdentity[CloudProviders.Google] = userId;

    /// <summary>
    /// Keeps a user who is already signed in, otherwise makes guest1, guest2 and so on, so a new
    /// guest never repeats an earlier guest's id.
    /// </summary>
    public async Task<AccountAuthResult> EnsureGuest()
    {
        await Call();
        if (Identity is null)
            Become($"guest{++guests}");

        return new(AccountAuthStatus.Success, Identity!.UserId);
    }

    public async Task<AccountAuthResult> Acquire(string providerId, AccountSession session, CancellationToken cancellation)
    {
        await Call();
        return new(AccountAuthStatus.Success, Credential: new Credential(providerId));
    }

    /// <summary>
    /// A refusal leaves the current user as it was. On success the user keeps the id and only gains
    /// the provider, unlike SignIn, which changes to the owner of the identity.
    /// </summary>
    public async Task<AccountAuthResult> Link(IAccountCredential credential)
    {
        await Call();
        if (userOfIdentity.ContainsKey(credential.ProviderId))
            return new(AccountAuthStatus.CredentialInUse, ErrorCode: "credential-already-in-use");

        userOfIdentity[credential.ProviderId] = Identity!.UserId!;
        Become(Identity.UserId, credential.ProviderId);
        return new(AccountAuthStatus.Success, Identity.UserId);
    }

    /// <summary>
    /// The count and any accident come before the wait for Answer, so a test can hold the sign-in
    /// open after the call was made. The identity must have been registered or linked before, or
    /// the lookup throws.
    /// </summary>
    public async Task<AccountAuthResult> SignIn(IAccountCredential credential)
    {
        await Call();
        await Answer;
        Become(userOfIdentity[credential.ProviderId], credential.ProviderId);
        return new(AccountAuthStatus.Success, Identity!.UserId);
    }

    public async Task<AccountAuthResult> Reload()
    {
        await Call();
        return new(AccountAuthStatus.Success, Identity?.UserId);
    }

    public void SignOut()
    {
        // Has no task to return, so a failed call shows only in that the user stays signed in.
        // Call finishes at once, which makes the check of IsFaulted valid here.
        if (!Call().IsFaulted)
            Become(null);
    }

    public Task<AccountDeletionAuthorization?> AuthorizeGuestDeletionAsync(AccountSession session, CancellationToken cancellation) => Prove(session);

    public Task<AccountDeletionAuthorization?> AcquireAppleDeletionAsync(AccountSession session, CancellationToken cancellation) => Prove(session);

    public Task<AccountDeletionAuthorization?> ReauthenticateDeletionAsync(string providerId, AccountSession session, CancellationToken cancellation) =>
        Prove(session);

    async Task<AccountDeletionAuthorization?> Prove(AccountSession session)
    {
        await Call();
        return new(session.UserId, "token");
    }

    /// <summary>
    /// With FailingCall 2, the first call succeeds, the second fails or runs the accident, and the
    /// third succeeds again. With 0 none fails, because the count is already 1 at the first
    /// comparison.
    /// </summary>
    Task Call()
    {
        if (++calls != FailingCall)
            return Task.CompletedTask;

        if (Accident is null)
            return Task.FromException(new IOException("The service is gone."));

        // The call itself still succeeds, so the method that made it goes on with whatever state
        // the accident left.
        Accident(this);
        return Task.CompletedTask;
    }

    sealed record Credential(string ProviderId) : IAccountCredential
    {
        public void Dispose() { }
    }
}

/// <summary>The game as a change of account sees it.</summary>
sealed class FakeProgress : IAccountProgressBoundary, IAccountStartupBoundary
{
    public bool IsPaused { get; private set; }

    public bool WantsRestart { get; private set; }

    /// <summary>The restore that runs now.</summary>
    public string? StartupId { get; set; }

    public (string User, string Generation)? Installed { get; set; }

    /// <summary>
    /// The generation and the content depend only on the arguments and the time is fixed, so two
    /// snapshots of the same user and level are equal in content, while another level gives another
    /// generation.
    /// </summary>
    public static ProgressSnapshot Snapshot(string userId, int level = 3)
    {
        var snapshot = ProgressSnapshot.Create(userId, $"capture of level {level}");
        (snapshot.SourceBuild, snapshot.SourceDdaVersion, snapshot.SourceCheckpointBucket, snapshot.CapturedAtUtcTicks) = ("1.0", 3, 1, 1);
        snapshot.Put(SnapshotSection.Present("campaign", snapshot.GenerationId!, $"{{\"Level\":{level}}}"));
        return snapshot;
    }

    public Task<ProgressSnapshot?> PauseAndCaptureAsync(AccountSession session, CancellationToken cancellation)
    {
        // Pauses before looking at the cancellation, so a cancelled capture leaves the game paused
        // until ResumeLocalProgress is called.
        IsPaused = true;
        cancellation.ThrowIfCancellationRequested();
        return Task.FromResult<ProgressSnapshot?>(Snapshot(session.UserId));
    }

    public void ResumeLocalProgress() => IsPaused = false;

    public void RequireRestart() => WantsRestart = true;

    public void RestartWhenPossible() => WantsRestart = true;

    /// <summary>
    /// User and generation must both match; before anything is installed the comparison is false.
    /// </summary>
    public bool IsRestoredOnStartup(string userId, string generationId) => Installed == (userId, generationId);

    public bool IsStartupReady(string startupId, AccountSession session) => startupId == StartupId;
}
