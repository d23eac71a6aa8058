namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Raises events and listens to them without naming the bus, which follows from the event's enumeration:
/// <c>EventTypes.LEVEL_UP.Raise(step)</c>. Call <c>Listen</c> in <c>WhenActive</c>; it unsubscribes when the component becomes inactive.
/// </summary>
public static class EventExtensions
{
    /// <summary>Does nothing without a bus, as while the game quits.</summary>
    public static void Raise<TEvent>(this TEvent type, object? parameter = null) where TEvent : struct, Enum =>
        The<EventBus<TEvent>>()?.Raise(parameter, type);

    /// <summary>Listens to an event whose payload isn't needed.</summary>
    public static void Listen(this Component component, Enum type, Action listener) => component.Listen(type, _ => listener());

    /// <summary>
    /// Listens to an event with a required payload: <c>this.Listen&lt;LevelUpEParams&gt;(EventTypes.LEVEL_UP, OnLevelUp)</c>.
    /// A missing or wrong payload is logged as an error, and the listener is skipped.
    /// </summary>
    public static void Listen<TPayload>(this Component component, Enum type, Action<TPayload> listener) =>
        component.Listen(type, parameter =>
        {
            if (parameter is TPayload payload)
                listener(payload);
            else
                Log.Error($"{component.GetType().Name} expected {typeof(TPayload).Name} with {type}, but got {Describe(parameter)}");
        });

    /// <summary>Listens to an event whose payload is optional or of several types.</summary>
    public static void Listen(this Component component, Enum type, Action<object?> listener)
    {
        if (The(typeof(EventBus<>).MakeGenericType(type.GetType())) is not IGameEventManager bus)
        {
            Log.Warning($"{component.GetType().Name} can't listen to {type}: the scene has no bus for {type.GetType().Name}");
            return;
        }

        bus.Subscribe(type, listener);
        component.OnceInactive(() => bus.UnSubscribe(type, listener));
    }

    public static void Listen<TEvent>(this Component component, IEnumerable<TEvent> types, Action listener) where TEvent : struct, Enum =>
        component.Listen(types, _ => listener());

    public static void Listen<TEvent>(this Component component, IEnumerable<TEvent> types, Action<object?> listener) where TEvent : struct, Enum
    {
        foreach (var type in types)
            component.Listen(type, listener);
    }

    static string Describe(object? parameter) => parameter?.GetType().Name ?? "no payload";
}
