namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>Knows whether the player is in the program, and waits by that.</summary>
public sealed class AppForegroundTracker : IDisposable
{
    static readonly TimeSpan pollInterval = TimeSpan.FromMilliseconds(250);

    public AppForegroundTracker()
    {
        VrelApplicationHandle.OnAppPause += HandleAppPause;
        VrelApplicationHandle.OnAppFocus += UpdateForegroundState;
    }

    public event Action? OnForegrounded;

    public bool IsForegrounded { get; private set; } = true;

    /// <summary>Whether the task ends within a time that only counts while the player is in the program. It isn't cancelled otherwise.</summary>
    public async Task<bool> WaitAsync(Task task, int timeoutMs, CancellationToken cancellation)
    {
        for (var elapsed = TimeSpan.Zero; elapsed.TotalMilliseconds < timeoutMs && !task.IsCompleted;)
        {
            await Task.Delay(pollInterval, Time.Provider, cancellation);
            if (IsForegrounded)
                elapsed += pollInterval;
        }

        return task.IsCompleted;
    }

    public void Dispose()
    {
        VrelApplicationHandle.OnAppPause -= HandleAppPause;
        VrelApplicationHandle.OnAppFocus -= UpdateForegroundState;
    }

    void HandleAppPause(bool paused) => UpdateForegroundState(!paused);

    void UpdateForegroundState(bool isForegrounded)
    {
        var before = IsForegrounded;
        IsForegrounded = isForegrounded;
        if (isForegrounded && !before)
            OnForegrounded?.Invoke();
    }
}
