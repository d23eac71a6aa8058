/*
 * Gives access to the rope row of each stage and, through CompleteRow, derives values that the
 * served JSON leaves out.
 */
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the rope balance of each element stage.</summary>
public sealed class RopeSlotBalanceController() : ElementBalanceController<RopeSlotBalance>("RopeSlotBalance", "RopeSlotBalances", "rope-slots")
{
    public static RopeSlotBalanceController Instance => Runtime.Current.Part<RopeSlotBalanceController>();

    protected override string[] RequiredFields => ["Stage", "SlotRules"];

    public RopeSlotBalance? GetBalance(int stage) => BalanceSCO.GetBalance(stage);

    protected override bool CompleteRow(RopeSlotBalance row, JObject served)
    {
        if (!HasRulesWith(served, "StartingCount"))
            return false;

        // The field defaults to true, and an active row without rules is invalid, so a row that
        // doesn't say takes its state from whether it has a rule.
        if (!HasValue(served, "IsActive"))
            row.IsActive = row.SlotRules.Count > 0;

        // Pairs each rule with its JSON by position, so SlotRules must still be in served order
        // here.
        foreach (var (rule, servedRule) in row.SlotRules.Zip(served["SlotRules"]!))
        {
            // Without a selection mode, the colour source decides whether the rule uses its fixed
            // value.
            if (!HasValue(servedRule, "ColorSelectionMode"))
                rule.UseLegacySpecificVudo = rule.ColorSource == RopeSlotColorSource.SpecificVudoGroup;
        }

        return true;
    }
}
