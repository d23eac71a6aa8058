using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the frozen-slot balance of each element stage.</summary>
public sealed class FrozenSlotBalanceController()
    : ElementBalanceController<FrozenSlotBalance>("FrozenSlotBalance", "FrozenSlotBalances", "frozen-slots")
{
    public static FrozenSlotBalanceController Instance => Runtime.Current.Part<FrozenSlotBalanceController>();

    protected override string[] RequiredFields => ["Stage"];

    public FrozenSlotBalance? GetBalance(int stage) => BalanceSCO.GetBalance(stage);

    /// <summary>A row without a frozen slot may leave out the other members.</summary>
    protected override bool CompleteRow(FrozenSlotBalance row, JObject served) => ValueMentions(served, "PlaceFrozenSlot", "MergeCount");
}
