/*
 * Carries the settings from which WoodenSlotStageController takes a stage's cover rules and
 * placement mode.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The wooden covers of a stage, one rule per slot.</summary>
public sealed class WoodenSlotBalance : StageBalance
{
    public bool IsActive = true;
    public WoodenSlotPlacementMode PlacementMode;
    public List<WoodenSlotRule> SlotRules = [];

    /// <summary>
    /// An inactive row may have an empty rule list; an active one needs at least one rule.
    /// </summary>
    public override bool IsValid() =>
        Enum.IsDefined(PlacementMode) && SlotRules is not null && SlotRules.TrueForAll(static rule => rule is { Durability: > 0 })
        && (!IsActive || SlotRules.Count > 0);
}

/// <summary>
/// WoodenSlotPlacement casts these to SlotPlacement.Mode by number, so reordering them changes
/// which placement is used.
/// </summary>
public enum WoodenSlotPlacementMode : byte { Random, HighestTopVudo, OneBelowHighest }
