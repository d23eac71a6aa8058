using System.Collections.Concurrent;

namespace VrelStudios;

/// <summary>Runs actions from any thread on the main thread, in the next frame.</summary>
public static class MainThreadDispatcher
{
    // Static because other threads can't reach the runtime's parts; each run clears it.
    [KeepOnRestart]
    static readonly ConcurrentQueue<Action> queue = new();

    public static void ExecuteInMainThread(Action action) => queue.Enqueue(action);

    internal static void Clear() => queue.Clear();

    internal static void RunQueued()
    {
        for (var left = queue.Count; left > 0 && queue.TryDequeue(out var action); left--)
            VrelLog.Guard(action, "[MainThreadDispatcher]: Queued action threw an exception");
    }
}
