namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A bus of one family of events. A raise calls every listener at once, in the order in which they subscribed, with the same
/// parameter. It walks the list as it stood at its start; a listener's error ends the raise and reaches the raiser.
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

    /// <summary>The same listener may subscribe more than once and is then called as often.</summary>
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

    /// <summary>Kept as an array that is replaced at every change, so a running raise keeps the one it began with.</summary>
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
