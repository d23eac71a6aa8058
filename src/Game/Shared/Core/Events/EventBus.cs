namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A bus for one enumeration of events. A raise calls the listeners synchronously in subscription order, iterating over a snapshot of
/// the list. A listener's exception ends the raise and reaches the caller.
/// </summary>
public abstract class EventBus<TEvent> : Component, IGameEventManager where TEvent : struct, Enum
{
    readonly Dictionary<TEvent, Listeners> events = [];
    bool isEventsListInitialized;

    public void InitializeEventsList()
    {
        if (isEventsListInitialized)
            return;

        foreach (var type in Enum.GetValues<TEvent>())
            events[type] = new Listeners();

        isEventsListInitialized = true;
    }

    /// <summary>A listener that subscribes several times is called several times.</summary>
    public void Subscribe(TEvent type, Action<object?> listener)
    {
        InitializeEventsList();
        if (!events.TryGetValue(type, out var listeners))
            events[type] = listeners = new Listeners();

        listeners.Add(listener);
    }

    public void UnSubscribe(TEvent type, Action<object?> listener)
    {
        if (events.TryGetValue(type, out var listeners))
            listeners.Remove(listener);
    }

    public virtual void Raise(object? parameter, TEvent type)
    {
        InitializeEventsList();
        if (!events.TryGetValue(type, out var listeners))
            return;

        foreach (var listener in listeners.Snapshot)
            listener(parameter);
    }

    public void RemoveAllListeners()
    {
        foreach (var listeners in events.Values)
            listeners.Clear();
    }

    void IGameEventManager.Subscribe(Enum type, Action<object?> listener) => Subscribe((TEvent)type, listener);

    void IGameEventManager.UnSubscribe(Enum type, Action<object?> listener) => UnSubscribe((TEvent)type, listener);

    protected override void WhenCreated() => InitializeEventsList();

    protected override void WhenDestroyed() => RemoveAllListeners();

    /// <summary>A listener list with a cached snapshot, so that changes don't affect a raise in progress.</summary>
    sealed class Listeners
    {
        readonly List<Action<object?>> members = [];
        Action<object?>[]? snapshot;

        public Action<object?>[] Snapshot => snapshot ??= [.. members];

        public void Add(Action<object?> listener)
        {
            members.Add(listener);
            snapshot = null;
        }

        public void Remove(Action<object?> listener)
        {
            if (members.RemoveAll(member => member == listener) > 0)
                snapshot = null;
        }

        public void Clear()
        {
            members.Clear();
            snapshot = null;
        }
    }
}
