/*
 * Tests that deleting an account is either carried through once or gives the game back. The nested
 * Deletion plays both the backend and the boundary to the game: a request takes the next of its
 * Answers, and its hooks let a test step in during the pause, the request or the local clean-up. A
 * deletion that reached the backend without a final answer stays pending and is taken up by
 * Resume. One that fails before that leaves nothing pending.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;
using Answer = Quenmarsh.Vellacor.Endless.CloudSave.AccountDeletionBackendStatus;
using Status = Quenmarsh.Vellacor.Endless.CloudSave.AccountDeletionStatus;

namespace Game.Tests.Cloud.Accounts;

public sealed class AccountDeletionTests : IDisposable
{
    readonly AccountDevice device = new();
    readonly Deletion deletion = new();

    /// <summary>
    /// xUnit creates an instance for each test, so each one starts with its own linked account
    /// whose restore is done.
    /// </summary>
    public AccountDeletionTests()
    {
        device.Link();
        Assert.True(device.Restore(device.Store.ReadArchive()));
    }

    public void Dispose() => device.Dispose();

    [Fact]
    public void Account_is_deleted_once_whatever_interrupts_it()
    {
        // The null answer becomes a timeout, which leaves open whether the backend has begun. So
        // the deletion stays pending, with the game paused and the fence blocked.
        deletion.Answers = [null];
        Assert.Equal(Status.Pending, Delete());
        Assert.True(device.Accounts.HasPendingDeletion && deletion.IsPaused && device.Fence.IsBlocked);

        device.Start();
        // The backend doesn't know the operation, and beginning it takes a token, so the player
        // has to sign in again.
        deletion.Answers = [Answer.NotFound];
        Assert.Equal(Status.ReauthenticationRequired, Resume());

        deletion.Answers = [Answer.NotFound, Answer.Pending];
        Assert.Equal(Status.Pending, Delete());

        deletion.Answers = [Answer.Complete];
        // The account is gone but the local clean-up fails, so the deletion stays pending and the
        // next Resume gets to clean again.
        deletion.Cleaning = static () => throw new IOException("The disk is full.");
        Assert.Equal(Status.Pending, Resume());

        deletion.Answers = [Answer.Complete];
        deletion.Cleaning = static () => { };
        Assert.Equal(Status.Completed, Resume());
        Assert.True(deletion.WantsRestart);
        // The requests all carried the same user, id and secret, so the repeats count as one
        // operation.
        Assert.Single(deletion.Operations.Distinct());
        Assert.Equal((null, true, null), (device.Owner, device.Store.Binding.GuestReset, device.Service.Identity));
        Assert.Equal(Status.Error, Resume());
    }

    [Fact]
    public void Deletion_that_never_began_gives_the_game_back()
    {
        device.Service.FailingCall = 4;
        Assert.Equal(Status.Unavailable, Delete());
        Assert.False(deletion.IsPaused || device.Fence.IsBlocked || device.Accounts.HasPendingDeletion);
        // The backend was not asked, so the deletion can be dropped instead of staying pending.
        Assert.Empty(deletion.Operations);

        using var cancellation = new CancellationTokenSource();
        // Cancels from within the pause, when the game is already held but the deletion isn't
        // pending yet.
        deletion.Pausing = cancellation.Cancel;
        Assert.Equal(Status.Cancelled, device.Finish(device.Accounts.Delete(deletion, deletion, consent: true, cancellation.Token)));
        Assert.False(deletion.IsPaused || device.Fence.IsBlocked);
        Assert.True(device.Accounts.CanSync(device.Accounts.Session));
    }

    [Fact]
    public void Deletion_that_a_full_disk_does_not_record_gives_the_game_back()
    {
        var isFull = false;
        using var full = new AccountDevice(_ => new FailingFiles { IsFull = () => isFull });
        full.Link();
        Assert.True(full.Restore(full.Store.ReadArchive()));
        // The disk fills up during the pause, after the setup and before the deletion is recorded.
        deletion.Pausing = () => isFull = true;
        Assert.Equal(Status.Unavailable, Delete(full));
        Assert.False(deletion.IsPaused || full.Fence.IsBlocked || full.Accounts.HasPendingDeletion);

        // With space again the same device completes the deletion, so the failed try left nothing
        // in its way.
        deletion.Pausing = () => isFull = false;
        deletion.Answers = [Answer.Complete];
        Assert.Equal(Status.Completed, Delete(full));
    }

    /// <summary>The file of the binding then still has the sign-out that didn't happen.</summary>
    [Fact]
    public void Deletion_on_a_disk_that_was_full_during_a_sign_out_gives_the_game_back()
    {
        // The number for a full disk differs by platform. The hexadecimal one is above the largest
        // int, so its cast has to be unchecked.
        var error = new IOException("The disk is full.", OperatingSystem.IsWindows() ? unchecked((int)0x80070070) : 28);
        for (var call = 1; ; call++)
        {
            var (calls, isArmed) = (0, false);
            // With >= the disk stays full from the chosen call on, so the deletion after the
            // sign-out meets it too.
            using var full = new AccountDevice(_ => new FailingFiles(error: error) { IsFull = () => isArmed && ++calls >= call });
            full.Link();
            Assert.True(full.Restore(full.Store.ReadArchive()));
            isArmed = true;
            full.SignOut();
            // The sign-out made fewer file calls than that, so none failed and all have had their
            // turn.
            if (calls < call)
                break;

            // The tuple is evaluated from left to right, so the pause is read after the sign-out
            // and before the deletion.
            Assert.Equal((false, Status.Unavailable), (full.Game.IsPaused, Delete(full)));
            Assert.False(deletion.IsPaused || full.Accounts.HasPendingDeletion, $"The game stays frozen if the disk is full from file call {call} on.");
            full.Start();
            Assert.True(full.Accounts.CancelRestoreOnStartup());
        }
    }

    [Theory]
    [InlineData(null, Status.Completed)]
    [InlineData("somebody", Status.SessionChanged)]
    public void Service_may_sign_the_deleted_user_out_but_nobody_else_in(string? next, Status expected)
    {
        deletion.Answers = [Answer.Complete];
        // The user changes while the backend is being asked. Nobody signed in is fine after a
        // deletion, but with somebody else there it stays pending despite the Complete.
        deletion.Asked = () => device.Service.Become(next);
        Assert.Equal(expected, Delete());
        Assert.Equal(expected != Status.Completed, device.Accounts.HasPendingDeletion);
    }

    Status Delete() => Delete(device);

    Status Delete(AccountDevice other) => other.Finish(other.Accounts.Delete(deletion, deletion, consent: true, CancellationToken.None));

    Status Resume() => device.Finish(device.Accounts.ResumeDeletion(deletion, deletion));

    sealed class Deletion : IAccountDeletionBackend, IAccountDeletionBoundary
    {
        /// <summary>The coming ones; null fails.</summary>
        public List<Answer?> Answers { get; set; } = [];

        public List<(string User, string Id, string Secret)> Operations { get; } = [];

        public Action Asked { get; set; } = static () => { };

        public Action Pausing { get; set; } = static () => { };

        public Action Cleaning { get; set; } = static () => { };

        public bool IsPaused { get; private set; }

        public bool WantsRestart { get; private set; }

        public Task<Answer> BeginAsync(AccountDeletionRequest request, AccountDeletionAuthorization? authorization)
        {
            // Only beginning insists on a token; a resumed deletion may come without one.
            Assert.Equal("token", authorization?.CloudIdToken);
            return Take(request);
        }

        public Task<Answer> ResumeAsync(AccountDeletionRequest request, AccountDeletionAuthorization? authorization) => Take(request);

        public Task PauseAsync(AccountSession session, CancellationToken cancellation)
        {
            // Set before the hook runs, so a test that steps in there meets a game that is already
            // paused.
            IsPaused = true;
            Pausing();
            return Task.CompletedTask;
        }

        public void ResumeLocalProgress() => IsPaused = false;

        public Task CleanLocalAsync(string deletedUserId)
        {
            Cleaning();
            return Task.CompletedTask;
        }

        public void RequireRestart() => WantsRestart = true;

        /// <summary>
        /// Notes the request before the hook and the answer, so one that fails is in Operations
        /// too. Each answer is used up, and a test has to supply as many as there are requests.
        /// </summary>
        Task<Answer> Take(AccountDeletionRequest request)
        {
            Operations.Add((request.UserId, request.OperationId, request.Secret));
            Asked();
            var answer = Answers[0];
            Answers.RemoveAt(0);
            return answer is { } status ? Task.FromResult(status) : Task.FromException<Answer>(new TimeoutException());
        }
    }
}
