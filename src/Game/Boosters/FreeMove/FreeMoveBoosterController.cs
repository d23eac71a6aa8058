/*
 * Ties what BoosterController shares to the FREE_MOVE type, and gives access to the instance.
 */
namespace Quenmarsh.Vellacor.Endless;

public sealed class FreeMoveBoosterController : BoosterController
{
    public static FreeMoveBoosterController? Instance => The<FreeMoveBoosterController>();

    public override BoosterTypes BoosterType => BoosterTypes.FREE_MOVE;
}
