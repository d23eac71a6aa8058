namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Telling of events, and listening to them for as long as a component is active. Each kind of event has one bus, so its name is
/// enough: <c>EventTypes.LEVEL_UP.Raise(step)</c>
/// </summary>
public static class EventExtensions
{
    /// <summary>Tells everyone who listens. Without a bus, as while the game closes, nobody does.</summary>
    public static void Raise<TEvent>(this TEvent type, object? parameter = null) where TEvent : struct, Enum =>
        The<EventBus<TEvent>>()?.Raise(parameter, type);

    /// <summary>Hears an event from now on until the component goes inactive: a line of its <c>WhenActive</c>.</summary>
    public static void Listen<TEvent>(this Component component, TEvent type, Action<object?> listener) where TEvent : struct, Enum
    {
        if (The<EventBus<TEvent>>() is not { } bus)
            return;

        bus.Subscribe(type, listener);
        component.OnceInactive(() => bus.UnSubscribe(type, listener));
    }

    /// <summary>Hears several events in the same way.</summary>
    public static void Listen<TEvent>(this Component component, IEnumerable<TEvent> types, Action<object?> listener) where TEvent : struct, Enum
    {
        foreach (var type in types)
            component.Listen(type, listener);
    }
}
