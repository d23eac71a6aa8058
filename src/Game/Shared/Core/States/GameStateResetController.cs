namespace Quenmarsh.Vellacor.Endless;

/// <summary>Resets the game state and its history when its scene starts.</summary>
public sealed class GameStateResetController : Component
{
    protected override void WhenStarted() => Runtime.Current.Part<GameStateData>().ResetStates();
}
