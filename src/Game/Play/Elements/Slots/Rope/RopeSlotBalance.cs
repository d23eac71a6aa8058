/*
 * Holds the rope rule of one stage and checks that its numbers and enum values are in range.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rope of a stage: at most one rule.</summary>
public sealed class RopeSlotBalance : StageBalance
{
    public bool IsActive = true;
    public List<RopeSlotRule> SlotRules = [];

    /// <summary>
    /// An active row needs exactly one rule. An inactive row may have none, but a rule that it does
    /// have must still be valid.
    /// </summary>
    public override bool IsValid() => SlotRules is { Count: <= 1 } && SlotRules.TrueForAll(IsValid) && (!IsActive || SlotRules.Count == 1);

    static bool IsValid(RopeSlotRule? rule) =>
        rule is { StartingCount: > 0 } && Enum.IsDefined(rule.Type) && Enum.IsDefined(rule.ColorSelectionMode)
        && Enum.IsDefined(rule.PlacementMode) && (!rule.UseLegacySpecificVudo || rule.SpecificVudoIndex >= 0);
}
