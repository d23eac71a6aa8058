/*
 * Holds the sync state: CurrentState changes at once, while listeners hear of it later on the main
 * thread.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace VrelStudios.Ruvar.RemoteStorage;

public enum SyncState { LocalOnly, Authenticating, Syncing, Synced, Failed }

/// <summary>Reports each change in the next frame, unless the account has changed by then.</summary>
public sealed class SyncStateMachine
{
    public event Action<SyncState>? OnStateChanged;

    public SyncState CurrentState { get; private set; }

    public void SetState(SyncState newState)
    {
        if (newState == CurrentState)
            return;

        StorageLog.Info($"State: {CurrentState} -> {newState}");
        CurrentState = newState;
        var epoch = AccountSyncFence.Shared.Epoch;
        // Passes on the captured newState, not CurrentState, so Syncing followed at once by Failed
        // still gives two different events.
        MainThreadDispatcher.ExecuteInMainThread(() =>
        {
            if (AccountSyncFence.Shared.Epoch == epoch)
                OnStateChanged?.Invoke(newState);
        });
    }
}
