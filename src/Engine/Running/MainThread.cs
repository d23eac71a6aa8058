using System.Collections.Concurrent;

namespace Engine;

/// <summary>Resumes awaited work on the main thread in the next frame, even while game time is stopped.</summary>
sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> posted = new();

    SynchronizationContext? before;

    public void Enter()
    {
        if (Current == this)
            return;

        // A killed run never restored the previous context.
        before = Current is MainThread killed ? killed.before : Current;
        SetSynchronizationContext(this);
    }

    public void Leave()
    {
        if (Current == this)
            SetSynchronizationContext(before);
    }

    public override void Post(SendOrPostCallback d, object? state) => posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state) => d(state);

    public void RunPosted()
    {
        // What the work itself posts waits for the next frame.
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var work); left--)
        {
            try
            {
                work.Callback(work.State);
            }
            catch (Exception error)
            {
                Log.Error("Awaited work failed", error);
            }
        }
    }
}
