/*
 * Plain data for how one slot starts: its type and price, then optional shutter, frozen, colored
 * and wooden states, each with a Has flag beside its parameters. Merge count and durability start
 * at 1, and both lists may be null.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The initial state of one slot of a table.</summary>
public sealed class SlotScriptable
{
    public SlotType slotType;
    public float SlotOpenPrice;
    public bool HasShutter;
    public bool AutomaticallyChooseShutterSlot;
    public ShutterState InitialShutterState;
    public bool HasFrozenSlot;
    public bool AutomaticallyChooseFrozenSlot;
    public int FrozenSlotMergeCount = 1;
    public bool HasColoredSlot;
    public ColoredSlotColorSource ColoredSlotColorSource;
    public int ColoredSlotSpecificVudoIndex;
    public ColoredSlotColorUpdateTrigger ColoredSlotUpdateTrigger;
    public bool HasWoodenSlot;
    public int WoodenSlotDurability = 1;
    public List<PlacedCoinsOnSlot>? PlacedCoinsOnSlot;
    public List<SlotWoodData>? SlotWoodList;
}
