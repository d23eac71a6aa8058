/*
 * Serves the wooden-cover row of a stage and fills in the active flag where the served data leaves
 * it out.
 */
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the wooden-cover balance of each element stage.</summary>
public sealed class WoodenSlotBalanceController()
    : ElementBalanceController<WoodenSlotBalance>("WoodenSlotBalance", "WoodenSlotBalances", "wooden-slots")
{
    public static WoodenSlotBalanceController Instance => Runtime.Current.Part<WoodenSlotBalanceController>();

    protected override string[] RequiredFields => ["Stage", "SlotRules"];

    public WoodenSlotBalance? GetBalance(int stage) => BalanceSCO.GetBalance(stage);

    protected override bool CompleteRow(WoodenSlotBalance row, JObject served)
    {
        // The field starts as true, and an active row without rules is invalid, so a missing flag
        // is taken from the rule count.
        if (!HasValue(served, "IsActive"))
            row.IsActive = row.SlotRules.Count > 0;

        return HasRulesWith(served, "Durability");
    }
}
