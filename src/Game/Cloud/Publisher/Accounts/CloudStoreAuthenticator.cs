using Quenmarsh.Vellacor.Endless.CloudSave;

namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>Finds the user whom the storage may work for, and signs one in if nobody is.</summary>
/// <param name="timeoutMs">Counts only while the player is in the program; 0 for the usual time.</param>
public sealed class CloudStoreAuthenticator(AppForegroundTracker foreground, CancellationToken cancellation, int timeoutMs)
{
    const int DEFAULT_AUTH_TIMEOUT_MS = 30_000;

    readonly int timeoutMs = timeoutMs < 1 ? DEFAULT_AUTH_TIMEOUT_MS : timeoutMs;

    /// <summary>Goes on after the time is over, so that the next call needn't start over.</summary>
    Task<string?>? ongoingSignIn;

    /// <summary>Null if the storage can't work now. It never fails.</summary>
    public async Task<string?> AuthenticateAsync()
    {
        try
        {
            cancellation.ThrowIfCancellationRequested();
            var fence = AccountSyncFence.Shared;
            var (cached, epoch) = (VrelAuthManager.CurrentUserId, fence.Epoch);
            if (!fence.CanUse(cached))
                return null;

            var userId = cached is null ? await SignIn() : await Reload(cached);
            cancellation.ThrowIfCancellationRequested();
            return userId is not null && userId == VrelAuthManager.CurrentUserId && fence.IsCurrent(userId, epoch) ? userId : null;
        }
        catch (Exception error)
        {
            StorageLog.Warn($"The storage can't sign in: {error.Message}");
            return null;
        }
    }

    /// <summary>Finds out whether the user still exists.</summary>
    async Task<string?> Reload(string userId)
    {
        var reload = AccountSyncFence.Shared.Run(userId, ICloudAuthentication.Current.ReloadAsync);
        return await EndsInTime(reload) ? (await reload).Id : null;
    }

    async Task<string?> SignIn()
    {
        var signIn = ongoingSignIn ??= VrelAuthManager.EnsureCurrentAccountAsync();
        if (!await EndsInTime(signIn))
            return null;

        ongoingSignIn = null;
        return await signIn;
    }

    Task<bool> EndsInTime(Task task)
    {
        // Nobody may be waiting any more when it fails.
        _ = task.ContinueWith(
            static failed => failed.Exception, CancellationToken.None, TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default);
        return foreground.WaitAsync(task, timeoutMs, cancellation);
    }
}
