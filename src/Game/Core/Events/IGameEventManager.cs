namespace Quenmarsh.Vellacor.Endless;

/// <summary>What all buses have in common.</summary>
public interface IGameEventManager
{
    void InitializeEventsList();

    void RemoveAllListeners();
}
