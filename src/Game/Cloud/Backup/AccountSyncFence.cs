namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The gate that all cloud work of an account passes. An account change blocks it, waits for the work that still runs, and moves the
/// epoch, by which older work notices that its result is no longer wanted. All members can be called from any thread.
/// </summary>
/// <param name="clock">Measures how long a wait may take; the device's own by default.</param>
public sealed class AccountSyncFence(TimeProvider? clock = null)
{
    static AccountSyncFence? shared;

    readonly Lock gate = new();
    long epoch;
    bool blocked;
    int active;
    Func<string?, bool>? ownerCheck;
    TaskCompletionSource? idle;

    public static AccountSyncFence Shared => LazyInitializer.EnsureInitialized(ref shared, static () => new(Time.Provider));

    public long Epoch
    {
        get
        {
            lock (gate)
                return epoch;
        }
    }

    public bool IsBlocked
    {
        get
        {
            lock (gate)
                return blocked;
        }
    }

    public void Block()
    {
        lock (gate)
            (blocked, epoch) = (true, epoch + 1);
    }

    public void Resume()
    {
        lock (gate)
            (blocked, epoch) = (false, epoch + 1);
    }

    /// <summary>Makes all earlier work outdated.</summary>
    public void Invalidate()
    {
        lock (gate)
            epoch++;
    }

    /// <param name="check">Whether a user may use the cloud now. It is called inside the lock, so it must not wait for anything.</param>
    public void SetOwnerCheck(Func<string?, bool>? check)
    {
        lock (gate)
            (ownerCheck, epoch) = (check, epoch + 1);
    }

    public bool CanUse(string? uid)
    {
        lock (gate)
            return !blocked && OwnerCheckAccepts(uid);
    }

    public bool IsCurrent(string? uid, long capturedEpoch)
    {
        lock (gate)
            return capturedEpoch == epoch && CanUse(uid);
    }

    /// <summary>True only while no account owns the progress on this device, and the user may use the cloud.</summary>
    public bool CanUseLegacyStorage(string? uid)
    {
        lock (gate)
            return CanUse(uid) && CanUse(null);
    }

    /// <summary>Opens a blocked fence, unless work still runs, something has changed since, or the user isn't accepted.</summary>
    public bool TryResumeWhenIdle(string? uid, long capturedEpoch)
    {
        lock (gate)
        {
            if (!blocked || active > 0 || epoch != capturedEpoch || !OwnerCheckAccepts(uid))
                return false;

            (blocked, epoch) = (false, epoch + 1);
            return true;
        }
    }

    /// <summary>Completes when no work runs.</summary>
    public Task WhenIdle()
    {
        lock (gate)
            return active == 0 ? Task.CompletedTask : idle!.Task;
    }

    /// <exception cref="TimeoutException">Work still runs after that time.</exception>
    public async Task WhenIdle(TimeSpan timeout, CancellationToken cancellation)
    {
        cancellation.ThrowIfCancellationRequested();
        try
        {
            await WhenIdle().WaitAsync(timeout, clock ?? TimeProvider.System, cancellation);
        }
        catch (TimeoutException)
        {
            throw new TimeoutException("Account synchronization is still offline or busy.");
        }
    }

    /// <summary>Runs cloud work of a user.</summary>
    /// <exception cref="OperationCanceledException">The fence is blocked, or the user isn't accepted.</exception>
    public async Task<T> Run<T>(string? uid, Func<Task<T>> operation)
    {
        ArgumentNullException.ThrowIfNull(operation);
        lock (gate)
        {
            if (!CanUse(uid))
                throw new OperationCanceledException("Account synchronization is paused.");

            Enter();
        }

        try
        {
            return await operation();
        }
        finally
        {
            Leave();
        }
    }

    /// <inheritdoc cref="Run{T}"/>
    public Task Run(string? uid, Func<Task> operation)
    {
        return Run<bool>(uid, operation is null ? null! : RunAndAnswer);

        async Task<bool> RunAndAnswer()
        {
            await operation!();
            return true;
        }
    }

    /// <summary>Runs cloud work of the restore that has blocked the fence.</summary>
    /// <param name="current">Whether that restore still goes on.</param>
    /// <exception cref="OperationCanceledException">It doesn't, or the epoch has moved.</exception>
    public async Task<T> RunDuringRestore<T>(string uid, long capturedEpoch, Func<bool> current, Func<Task<T>> operation)
    {
        if (string.IsNullOrWhiteSpace(uid) || current is null || operation is null)
            throw new ArgumentException("Restore identity is required.");

        const string Changed = "Restore startup changed.";
        Require(current(), Changed);
        lock (gate)
        {
            Require(IsBlockedAt(capturedEpoch), Changed);
            Enter();
        }

        try
        {
            var result = await operation();
            Require(current() && IsBlockedAt(capturedEpoch), "Restore response is stale.");
            return result;
        }
        finally
        {
            Leave();
        }
    }

    static void Require(bool condition, string message)
    {
        if (!condition)
            throw new OperationCanceledException(message);
    }

    bool IsBlockedAt(long capturedEpoch)
    {
        lock (gate)
            return blocked && epoch == capturedEpoch;
    }

    void Enter()
    {
        if (active++ == 0)
            idle = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }

    void Leave()
    {
        lock (gate)
        {
            if (--active == 0)
                idle!.SetResult();
        }
    }

    bool OwnerCheckAccepts(string? uid)
    {
        try
        {
            return ownerCheck?.Invoke(uid) ?? true;
        }
        catch (Exception error)
        {
            Log.Error("The check of the cloud account failed", error);
            return false;
        }
    }
}
