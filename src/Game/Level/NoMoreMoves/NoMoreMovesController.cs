namespace Quenmarsh.Vellacor.Endless;

/// <summary>Knows when the player can do nothing any more. Nobody looks for that yet.</summary>
public sealed class NoMoreMovesController : Component
{
    public static NoMoreMovesController? Instance => The<NoMoreMovesController>();

    public bool CheckNMMConditions() => false;
}
