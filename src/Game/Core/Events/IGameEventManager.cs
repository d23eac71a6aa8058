namespace Quenmarsh.Vellacor.Endless;

/// <summary>What all buses have in common.</summary>
public interface IGameEventManager
{
    void InitializeEventsList();

    void Subscribe(Enum type, Action<object?> listener);

    void UnSubscribe(Enum type, Action<object?> listener);

    void RemoveAllListeners();
}
