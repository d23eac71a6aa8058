using Document = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The account's documents in the cloud's database. A call ends within a time limit, and never acts for an account that isn't signed in
/// or whose synchronisation is stopped.
/// </summary>
public sealed class CloudProgressDocuments : IProgressDocuments
{
    const string Collection = "Vellacor_Progress";

    static readonly TimeSpan requestTimeout = TimeSpan.FromSeconds(15);

    readonly string collection;
    readonly AccountSession? restoreSession;
    readonly Func<AccountSession, bool>? startupCurrent;

    /// <param name="isSandbox">Uses documents apart from the players'.</param>
    /// <param name="restoreSession">Serves only the restore that has blocked the fence for this session. Needs the next parameter too.</param>
    /// <param name="startupCurrent">Whether that restore still goes on.</param>
    public CloudProgressDocuments(bool isSandbox = false, AccountSession? restoreSession = null, Func<AccountSession, bool>? startupCurrent = null)
    {
        if (restoreSession is null != startupCurrent is null)
            throw new ArgumentException("Incomplete restore read boundary.");

        collection = isSandbox ? $"{Collection}_Sandbox" : Collection;
        (this.restoreSession, this.startupCurrent) = (restoreSession, startupCurrent);
    }

    public async Task<Document?> Read(string uid, string path)
    {
        var answer = await Run(uid, () => ICloudDatabase.Current.GetAsync(PathOf(uid, path)));
        return Acknowledged(answer);
    }

    public Task Write(string uid, string path, Document data) => Run(uid, async () =>
    {
        await ICloudDatabase.Current.SetAsync(PathOf(uid, path), data);
        return true;
    });

    public Task Delete(string uid, string path) => Run(uid, async () =>
    {
        await ICloudDatabase.Current.DeleteAsync(PathOf(uid, path));
        return true;
    });

    public Task<T> Transaction<T>(string uid, Func<IProgressTransaction, Task<T>> action) =>
        Run(uid, () => ICloudDatabase.Current.RunTransactionAsync(async transaction =>
        {
            EnsureIdentity(uid);
            var result = await action(new ProgressTransaction(this, uid, transaction));
            EnsureIdentity(uid);
            return result;
        }));

    static Document? Acknowledged(CloudDocument answer) =>
        answer.IsAcknowledged ? answer.Fields : throw new IOException("Progress save server acknowledgement unavailable.");

    /// <summary>An operation that takes too long goes on, and the fence counts it as running until it ends.</summary>
    static async Task<T> WithTimeout<T>(Task<T> operation)
    {
        try
        {
            return await operation.WaitAsync(requestTimeout, Time.Provider);
        }
        catch (TimeoutException) when (!operation.IsCompleted)
        {
            // Nobody waits for its failure any more, so it must not be reported as unobserved.
            _ = operation.ContinueWith(
                static late => late.Exception, CancellationToken.None, TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously,
                TaskScheduler.Default);
            throw new TimeoutException("Progress save request timed out.");
        }
    }

    string PathOf(string uid, string path) => path is "" ? $"{collection}/{uid}" : $"{collection}/{uid}/{path}";

    async Task<T> Run<T>(string uid, Func<Task<T>> operation)
    {
        EnsureIdentity(uid);
        var fence = AccountSyncFence.Shared;
        var running = restoreSession is null
            ? fence.Run(uid, operation)
            : fence.RunDuringRestore(uid, restoreSession.OperationEpoch, () => IsRestoreCurrent(uid), operation);
        var result = await WithTimeout(running);
        EnsureIdentity(uid);
        return result;
    }

    void EnsureIdentity(string uid)
    {
        if (ICloudAuthentication.Current.CurrentUser?.Id != uid || !(restoreSession is null ? AccountSyncFence.Shared.CanUse(uid) : IsRestoreCurrent(uid)))
            throw new OperationCanceledException("Progress save Cloud identity changed.");
    }

    /// <summary>A backup needs the fence open; a restore needs it closed by itself.</summary>
    bool IsRestoreCurrent(string uid) =>
        restoreSession is { } session && session.UserId == uid && startupCurrent!(session)
        && AccountSyncFence.Shared.IsBlocked && AccountSyncFence.Shared.Epoch == session.OperationEpoch;

    sealed class ProgressTransaction(CloudProgressDocuments owner, string uid, ICloudTransaction transaction) : IProgressTransaction
    {
        public async Task<Document?> Read(string path)
        {
            owner.EnsureIdentity(uid);
            var answer = await transaction.GetAsync(owner.PathOf(uid, path));
            owner.EnsureIdentity(uid);
            return Acknowledged(answer);
        }

        public void Write(string path, Document data)
        {
            owner.EnsureIdentity(uid);
            transaction.Set(owner.PathOf(uid, path), data);
        }
    }
}
