/*
 * Connects a component to the GameStateManager from its start until it is destroyed. Each state
 * change first calls OnStateChangeCallback, whatever the state, and then Dispatch picks the
 * callback of that state. Both run synchronously inside ChangeState, before the main bus event.
 * Overrides of WhenStarted or WhenDestroyed must call the base method, or the component doesn't
 * subscribe or stays subscribed.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.GameStatesFactory;

/// <summary>Base class of components that react to game states by overriding the matching callback.</summary>
public abstract class GameStateDependency : Component
{
    GameStateManager? manager;

    protected override void WhenStarted()
    {
        // Kept so that WhenDestroyed unsubscribes from this same manager. If there is none yet,
        // the component gets no callbacks, as nothing here tries again.
        manager = GameStateManager.Instance;
        if (manager is null)
            return;

        manager.OnGameStateChange += OnStateChangeCallback;
        manager.OnGameStateEntered += Dispatch;
    }

    protected override void WhenDestroyed()
    {
        if (manager is null)
            return;

        manager.OnGameStateChange -= OnStateChangeCallback;
        manager.OnGameStateEntered -= Dispatch;
    }

    protected virtual void OnStateChangeCallback(GameStates state) { }

    protected virtual void OnStateChangeMainMenuCallback() { }

    protected virtual void OnStateChangePlayingCallback() { }

    protected virtual void OnStateChangeLevelCompleteCallback() { }

    protected virtual void OnStateChangeLevelFailCallback() { }

    protected virtual void OnStateChangePauseCallback() { }

    protected virtual void OnStateChangeSettingsCallback() { }

    protected virtual void OnStateChangeTutorial() { }

    protected virtual void OnStateChangeTableChanging() { }

    void Dispatch(GameStates state)
    {
        // CHALLENGE_MODE and UI_SHOWING have no callback of their own and reach only
        // OnStateChangeCallback.
        Action? callback = state switch
        {
            GameStates.MAIN_MENU => OnStateChangeMainMenuCallback,
            GameStates.PLAYING => OnStateChangePlayingCallback,
            GameStates.LEVEL_COMPLETE => OnStateChangeLevelCompleteCallback,
            GameStates.LEVEL_FAIL => OnStateChangeLevelFailCallback,
            GameStates.PAUSE => OnStateChangePauseCallback,
            GameStates.SETTINGS => OnStateChangeSettingsCallback,
            GameStates.TUTORIAL => OnStateChangeTutorial,
            GameStates.TABLE_CHANGING => OnStateChangeTableChanging,
            _ => null,
        };
        callback?.Invoke();
    }
}
