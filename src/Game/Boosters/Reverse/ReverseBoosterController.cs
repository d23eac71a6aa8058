/*
 * Ties what BoosterController shares to the REVERSE type, and gives access to the instance.
 */
namespace Quenmarsh.Vellacor.Endless;

public sealed class ReverseBoosterController : BoosterController
{
    public static ReverseBoosterController? Instance => The<ReverseBoosterController>();

    public override BoosterTypes BoosterType => BoosterTypes.REVERSE;
}
