/*
 * Ties what BoosterController shares to the UNDO type, and gives access to the instance.
 */
namespace Quenmarsh.Vellacor.Endless;

public sealed class UndoBoosterController : BoosterController
{
    public static UndoBoosterController? Instance => The<UndoBoosterController>();

    public override BoosterTypes BoosterType => BoosterTypes.UNDO;
}
