/*
 * Gives each kind of special coin a table of its own with deal odds and group sizes, looked up by
 * checkpoint stage. The lookup sits in the base class; the sealed classes add only a type and an
 * accessor, so that each kind can be found as a separate component.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the balance of one kind of special coin, stage by stage.</summary>
[StandIn("elements")]
public abstract class VudoBalanceController : Component
{
    public StageTable<VudoBalance>? BalanceSCO;

    /// <summary>
    /// Null without a table or with an empty one; a stage that has no row gets the last row.
    /// </summary>
    public VudoBalance? GetVudoBalance(int checkpointStage) => BalanceSCO?.At(checkpointStage);
}

public sealed class HiddenVudoBalanceController : VudoBalanceController
{
    public static HiddenVudoBalanceController? Instance => The<HiddenVudoBalanceController>();
}

public sealed class RainbowVudoBalanceController : VudoBalanceController
{
    public static RainbowVudoBalanceController? Instance => The<RainbowVudoBalanceController>();
}

public sealed class IcedVudoBalanceController : VudoBalanceController
{
    public static IcedVudoBalanceController? Instance => The<IcedVudoBalanceController>();
}

public sealed class StickedVudoBalanceController : VudoBalanceController
{
    public static StickedVudoBalanceController? Instance => The<StickedVudoBalanceController>();
}
