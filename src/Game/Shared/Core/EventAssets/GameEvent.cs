namespace Quenmarsh.Core.EventBasedSystem;

/// <summary>
/// An event that listeners register with directly, without a bus. A listener added or removed during a raise is called once after all
/// others, and the change applies from the next raise.
/// </summary>
public sealed class GameEvent
{
    readonly List<Action> before = [];
    readonly List<Action> normal = [];
    readonly List<Action> after = [];
    readonly Queue<Action> deferredCalls = new();
    readonly Queue<Action> changes = new();
    bool isRaising;

    public void Invoke()
    {
        isRaising = true;
        try
        {
            Call(before);
            Call(normal);
            Call(after);
        }
        finally
        {
            isRaising = false;
        }

        while (deferredCalls.TryDequeue(out var response))
        {
            // The listener may have been removed because its component was destroyed.
            if (response.Target is not Component owner || owner.Exists())
                response();
        }

        while (changes.TryDequeue(out var change))
            change();
    }

    /// <summary>Defers registrations as a raise does, until the next raise after <see cref="UnlockProgress"/>.</summary>
    public void LockProgress() => isRaising = true;

    public void UnlockProgress() => isRaising = false;

    public void RegisterPreEventListener(Action response) => Change(response, () => before.Add(response));

    public void RegisterListener(Action response) => Change(response, () => normal.Add(response));

    public void RegisterPostEventListener(Action response) => Change(response, () => after.Add(response));

    public void UnregisterPreEventListener(Action response) => Change(response, () => before.Remove(response));

    public void UnregisterListener(Action response) => Change(response, () => normal.Remove(response));

    public void UnregisterPostEventListener(Action response) => Change(response, () => after.Remove(response));

    /// <summary>Iterates over a copy, because a listener may raise the event again and change the lists.</summary>
    static void Call(List<Action> group)
    {
        foreach (var response in group.ToArray())
            response();
    }

    void Change(Action response, Action change)
    {
        if (!isRaising)
        {
            change();
            return;
        }

        changes.Enqueue(change);
        deferredCalls.Enqueue(response);
    }
}
