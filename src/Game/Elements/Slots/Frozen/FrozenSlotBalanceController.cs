/*
 * Supplies the frozen-slot balance by stage: the base class receives its names and required fields
 * from here, and GetBalance asks the base's table for the row, which may be null.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the frozen-slot balance of each element stage.</summary>
public sealed class FrozenSlotBalanceController()
    : ElementBalanceController<FrozenSlotBalance>("FrozenSlotBalance", "FrozenSlotBalances", "frozen-slots")
{
    public static FrozenSlotBalanceController Instance => Runtime.Current.Part<FrozenSlotBalanceController>();

    protected override string[] RequiredFields => ["Stage", "PlaceFrozenSlot", "MergeCount"];

    public FrozenSlotBalance? GetBalance(int stage) => BalanceSCO.GetBalance(stage);
}
