namespace Quenmarsh.Core.EventBasedSystem;

/// <summary>
/// One event that things are wired to directly, without a bus. Who is added or removed while it is raised is called once more after
/// all others, and stands in its place from the next time on.
/// </summary>
public sealed class GameEvent
{
    readonly List<Action> before = [];
    readonly List<Action> normal = [];
    readonly List<Action> after = [];
    readonly Queue<Action> calledOnceMore = new();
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

        while (calledOnceMore.TryDequeue(out var response))
        {
            // It may have left because it was destroyed.
            if (response.Target is not Component owner || owner.Exists())
                response();
        }

        while (changes.TryDequeue(out var change))
            change();
    }

    public void RegisterPreEventListener(Action response) => Change(response, () => before.Add(response));

    public void RegisterListener(Action response) => Change(response, () => normal.Add(response));

    public void RegisterPostEventListener(Action response) => Change(response, () => after.Add(response));

    public void UnregisterPreEventListener(Action response) => Change(response, () => before.Remove(response));

    public void UnregisterListener(Action response) => Change(response, () => normal.Remove(response));

    public void UnregisterPostEventListener(Action response) => Change(response, () => after.Remove(response));

    /// <summary>A response may raise the event again, which changes the groups: each is walked as it stood.</summary>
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
        calledOnceMore.Enqueue(response);
    }
}
