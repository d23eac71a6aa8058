namespace Quenmarsh.Vellacor.Endless;

/// <summary>A panel opened or closed.</summary>
/// <param name="ClassName">The panel's class name.</param>
public sealed record UIActivationEventParameters(string ClassName, UIActivation UIActivation, bool IsFullScreen)
{
    /// <summary>The game's state at that moment.</summary>
    public GameStates GameState { get; } = GameStateManager.Instance?.GetCurrentGameState() ?? GameStates.MAIN_MENU;
}

public enum UIActivation { None, Opened, Closed }
