/*
 * Carries a stage's coloured-slot rules and rejects the whole list if it is empty or one rule is
 * null, has an undefined enum value or lacks a needed index.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The coloured slots of a stage, one rule per slot.</summary>
public sealed class ColoredSlotBalance : StageBalance
{
    public List<ColoredSlotRule> SlotRules = [];

    public override bool IsValid() => SlotRules is { Count: > 0 } && SlotRules.TrueForAll(IsValid);

    /// <summary>
    /// A negative SpecificVudoIndex fails only with SpecificVudoGroup; with another source it is
    /// not checked.
    /// </summary>
    static bool IsValid(ColoredSlotRule? rule) =>
        rule is not null && Enum.IsDefined(rule.ColorSource) && Enum.IsDefined(rule.UpdateTrigger)
        && (rule.ColorSource != ColoredSlotColorSource.SpecificVudoGroup || rule.SpecificVudoIndex >= 0);
}
