/*
 * Ties what BoosterController shares to the HAMMER type, and gives access to the instance.
 */
namespace Quenmarsh.Vellacor.Endless;

public sealed class HammerBoosterController : BoosterController
{
    public static HammerBoosterController? Instance => The<HammerBoosterController>();

    public override BoosterTypes BoosterType => BoosterTypes.HAMMER;
}
