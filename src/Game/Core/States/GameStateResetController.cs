namespace Quenmarsh.Vellacor.Endless;

/// <summary>Forgets all game states when its scene starts.</summary>
public sealed class GameStateResetController : Component
{
    protected override void WhenStarted() => Runtime.Current.Part<GameStateData>().ResetStates();
}
