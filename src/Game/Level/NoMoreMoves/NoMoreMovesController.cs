namespace Quenmarsh.Vellacor.Endless;

/// <summary>Knows when the player can do nothing any more. Nobody looks for that yet.</summary>
public sealed class NoMoreMovesController : Component
{
    public static NoMoreMovesController? Instance => The<NoMoreMovesController>();

    /// <summary>The player is just being told.</summary>
    public bool noMoreMovesPanelOpened => false;

    public bool CheckNMMConditions() => false;
}
