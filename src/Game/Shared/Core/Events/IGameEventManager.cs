namespace Quenmarsh.Vellacor.Endless;

/// <summary>The operations common to all event buses.</summary>
public interface IGameEventManager
{
    void InitializeEventsList();

    void Subscribe(Enum type, Action<object?> listener);

    void UnSubscribe(Enum type, Action<object?> listener);

    void RemoveAllListeners();
}
