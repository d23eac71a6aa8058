/*
 * Ties a listener's registration to the active time of its component, by queueing the matching
 * removal with OnceInactive as soon as it has been added.
 */
namespace Quenmarsh.Core.EventBasedSystem;

/// <summary>Registers responses with events for as long as a component is active. Call these in <c>WhenActive</c>.</summary>
public static class GameEventListeners
{
    public static void Listen(this Component owner, GameEvent gameEvent, Action? response = null, Action? pre = null, Action? post = null)
    {
        Register(pre, gameEvent.RegisterPreEventListener, gameEvent.UnregisterPreEventListener);
        Register(response, gameEvent.RegisterListener, gameEvent.UnregisterListener);
        Register(post, gameEvent.RegisterPostEventListener, gameEvent.UnregisterPostEventListener);

        // Skips a phase without a response. The same delegate goes to add and remove, because the
        // event finds a listener by delegate equality.
        void Register(Action? action, Action<Action> add, Action<Action> remove)
        {
            if (action is null)
                return;

            add(action);
            owner.OnceInactive(() => remove(action));
        }
    }

    public static void Listen<T>(this Component owner, BaseGameEvent<T> gameEvent, Action<T> response)
    {
        // The removal runs once, so a component that becomes active again has to call Listen
        // again.
        gameEvent.RegisterListener(response);
        owner.OnceInactive(() => gameEvent.UnregisterListener(response));
    }
}
