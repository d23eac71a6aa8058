/*
 * Takes a user through sign-in, merge and push, in that order. EnsureAuthenticatedAndSynced runs
 * the first two behind one shared task, and SaveToCloud passes through it before it pushes. The
 * target ties the work to one user and one epoch of the account fence. Because the account can
 * change during any wait, results are checked against the epoch or the target before they change
 * the state. CloudPullMerger and CloudPusher do the work on the shared LocalStorage, and
 * SyncStateMachine tells the listeners.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>
/// Signs in on demand, merges the user's cloud copy once, and pushes each save. It never pushes over a copy that it couldn't read.
/// </summary>
public sealed class CloudSyncManager : IDisposable
{
    readonly string collection;
    readonly LocalStorage local;
    readonly CancellationTokenSource lifetime = new();
    readonly SyncStateMachine states = new();
    readonly CloudPusher pusher;
    readonly CloudStoreAuthenticator authenticator;

    SyncTarget? target;

    /// <summary>The merge that runs, or the last one that succeeded.</summary>
    Task<bool>? syncing;

    bool hasPulled;
    bool isDisposed;

    public CloudSyncManager(string collection, LocalStorage local, AppForegroundTracker foreground, int authenticationTimeoutSeconds)
    {
        (this.collection, this.local) = (collection, local);
        pusher = new(local, lifetime.Token);
        authenticator = new(foreground, lifetime.Token, ToTimeoutMs(authenticationTimeoutSeconds));
    }

    public event Action<SyncState>? OnSyncStateChanged { add => states.OnStateChanged += value; remove => states.OnStateChanged -= value; }

    public SyncState CurrentState => states.CurrentState;

    public bool IsAuthenticated => target is not null;

    bool IsTargetCurrent => !isDisposed && target is { IsCurrent: true };

    /// <summary>Calls at the same time share one sign-in and one merge.</summary>
    public async Task<bool> EnsureAuthenticatedAndSynced()
    {
        if (isDisposed || !AccountSyncFence.Shared.CanUseLegacyStorage(VrelAuthManager.CurrentUserId))
            return false;

        // The three belong to one user and are reset together: a leftover syncing would answer
        // with the previous user's success, and a leftover hasPulled would report the new user as
        // merged too early.
        if (target is { IsCurrent: false })
            (target, hasPulled, syncing) = (null, false, null);

        if (target is not null && hasPulled)
            return true;

        // A second caller finds the running task here and awaits it instead of signing in again.
        var task = syncing ??= RunAuthenticateAndSync(AccountSyncFence.Shared.Epoch);
        if (await task)
            return true;

        // Another caller may have started a new attempt by now, so only the task that failed is
        // cleared. The next call can then try again.
        if (syncing == task)
            syncing = null;

        return false;
    }

    /// <summary>True if the local data have reached the cloud.</summary>
    public async Task<bool> SaveToCloud()
    {
        // Keeps a save that was requested under one account from being pushed for another one that
        // signs in during the wait.
        var epoch = AccountSyncFence.Shared.Epoch;
        // Right after a first merge the data have just been pushed; if they are unchanged,
        // CloudPusher answers true without a second write.
        if (!await EnsureAuthenticatedAndSynced() || AccountSyncFence.Shared.Epoch != epoch || !await PushLocalToCloud())
            return false;

        states.SetState(SyncState.Synced);
        return true;
    }

    public async Task<bool> PullAndMerge()
    {
        if (!IsTargetCurrent || !await CloudPullMerger.PullAndMergeAsync(target!, local))
            return false;

        // Set before the push, because the merge holds even if the push fails. The next
        // SaveToCloud then only has to push.
        hasPulled = true;
        return await PushLocalToCloud();
    }

    public async Task<bool> PushLocalToCloud() => IsTargetCurrent && await pusher.PushAsync(target!);

    /// <summary>The cloud copy of the user who is signed in, who may be another one than this manager's.</summary>
    public async Task<(LoadOutcome Outcome, SaveDataContainer? Data)> LoadRemoteDataWithOutcome(string userId) =>
        target is null ? (LoadOutcome.Failed, null) : await target.Repository.LoadWithOutcomeAsync(userId);

    public void RetryIfFailed()
    {
        if (isDisposed || CurrentState != SyncState.Failed)
            return;

        StorageLog.Info("Retrying sync after previous failure.");
        _ = SaveToCloud();
    }

    public void Dispose()
    {
        if (isDisposed)
            return;

        // Set before the cancellation, which can resume waiting code at once; that code checks
        // this flag.
        isDisposed = true;
        lifetime.Cancel();
        lifetime.Dispose();
    }

    /// <summary>
    /// Multiplies as long, so that 3000000 seconds give 3000000000 ms and are cut to 2147483647
    /// instead of overflowing. Negative seconds give 0.
    /// </summary>
    internal static int ToTimeoutMs(int seconds) => (int)Math.Clamp(seconds * 1000L, 0, int.MaxValue);

    async Task<bool> RunAuthenticateAndSync(long epoch)
    {
        try
        {
            if (!await AuthenticateAsync(epoch) || isDisposed)
                return false;

            states.SetState(SyncState.Syncing);
            var isSynced = await PullAndMerge();
            // After an account change or Dispose this result no longer counts, so the state is
            // left alone.
            if (AccountSyncFence.Shared.Epoch != epoch || !IsTargetCurrent)
                return false;

            states.SetState(isSynced ? SyncState.Synced : SyncState.Failed);
            if (isSynced)
                StorageLog.Info("Sync complete.");
            else
                StorageLog.Warn("Sync failed: data did not reach the cloud. Local data is safe.");

            return isSynced;
        }
        catch (Exception error)
        {
            if (IsUndisturbed(epoch))
            {
                states.SetState(SyncState.Failed);
                StorageLog.Warn($"Sync failed: {error.Message}. Local data is safe.");
            }

            return false;
        }
    }

    async Task<bool> AuthenticateAsync(long epoch)
    {
        // A failed merge leaves the target in place, so a retry for the same user goes straight to
        // the pull.
        if (IsTargetCurrent)
            return true;

        states.SetState(SyncState.Authenticating);
        var userId = await authenticator.AuthenticateAsync();
        if (!IsUndisturbed(epoch))
            return false;

        // A target for anyone but the current user would not count as current, so the attempt
        // fails here.
        if (userId is null || userId != VrelAuthManager.CurrentUserId)
        {
            states.SetState(SyncState.Failed);
            return false;
        }

        target = new(new(collection, lifetime.Token), userId, epoch);
        RemoteStorageAnalytics.SetCloudUid(userId);
        return true;
    }

    static bool IsUndisturbed(long epoch) => AccountSyncFence.Shared.Epoch == epoch && !AccountSyncFence.Shared.IsBlocked;
}
