namespace Quenmarsh.Core.EventBasedSystem;

/// <summary>An event with one value. Listeners are called in reverse order of registration.</summary>
public sealed class BaseGameEvent<T>
{
    readonly List<Action<T>> listeners = [];

    public void Invoke(T value)
    {
        foreach (var listener in Enumerable.Reverse(listeners).ToArray())
            listener(value);
    }

    public void RegisterListener(Action<T> listener) => listeners.Add(listener);

    public void UnregisterListener(Action<T> listener) => listeners.Remove(listener);
}
