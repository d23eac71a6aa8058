/*
 * Holds the saved state of one slot in public fields, which the accessors at the end read or write
 * directly, without checks or side effects. Copy builds a separate slot in two steps: it sets the
 * kind, prices, rent time and move counts itself, then hands the source to SetElements, SetCoins
 * and AddSlotWoodList. The kind, rent state, shutter, prices and rent time have setters next to
 * their getters. The frozen, glass, coloured, wooden and rope values have only getters there.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A slot as it is saved: its kind and prices, the coins on it, and the elements it carries.</summary>
public sealed partial class SlotVirtual : BaseData
{
    /// <summary>
    /// Equals the starting value of ColoredSlotCurrentVudoIndex. Zero can't serve as the mark for
    /// no choice, since it is a possible index.
    /// </summary>
    public const int UnassignedColoredSlotVudoIndex = -1;
    public const int UnassignedRopeSlotVudoIndex = -1;

    public SlotType slotType = SlotType.SlotInactive;
    public RentableSlotState rentableSlotState;
    public bool HasShutter;
    public ShutterState shutterState;
    public bool HasFrozenSlot;
    public int FrozenSlotInitialMergeCount;
    public int FrozenSlotRemainingMergeCount;
    public string GlassBlockerId = "";
    /// <summary>
    /// Starts at -1 because 0 could be the index of a real slot.
    /// </summary>
    public int GlassBlockerLinkedSlotIndex = -1;
    public int GlassBlockerBlockedVudoCount;
    public int GlassBlockerVisualSectionCount;
    public bool HasColoredSlot;
    public ColoredSlotColorSource ColoredSlotColorSource;
    /// <summary>
    /// Starts at 0, not at -1 like the current index below, so comparing it with the unassigned
    /// constant doesn't reveal a value that was never set.
    /// </summary>
    public int ColoredSlotSpecificVudoIndex;
    public ColoredSlotColorUpdateTrigger ColoredSlotUpdateTrigger;
    public int ColoredSlotCurrentVudoIndex = -1;
    public bool HasWoodenSlot;
    public int WoodenSlotInitialDurability;
    public int WoodenSlotRemainingDurability;
    public bool HasRopeSlot;
    public RopeSlotColorSource RopeSlotColorSource;
    /// <summary>
    /// Also starts at 0, whereas the required index below starts at the unassigned value.
    /// </summary>
    public int RopeSlotSpecificVudoIndex;
    public int RopeSlotRequiredVudoIndex = -1;
    public int RopeSlotStartingCount;
    public int RopeSlotRemainingCount;
    public float SlotOpenPrice;
    public float SlotCurrentPrice;
    /// <summary>
    /// The next four lists have their counterparts in SlotVudoInfo, where the ids are spelled
    /// GUUIDList.
    /// </summary>
    public List<int> PlacedVudoIndexes = [];
    public List<VudoUsageType> VudoUsageTypes = [];
    public List<string> GUIDList = [];
    public List<ShutterState> VudoShutterStates = [];
    public List<SlotWoodData> SlotWoodList = [];
    public List<int> BombVudoMoveCounts = [];
    public List<int> IcedVudoMoveCounts = [];
    public List<int> IcedVudoInitialMoveCounts = [];
    /// <summary>
    /// A new slot starts with 60, not 0. Copy takes over the time that is left, so copying doesn't
    /// start the period again.
    /// </summary>
    public float RentRemainingTimeToClose = 60;

    /// <summary>A deep copy.</summary>
    public SlotVirtual Copy()
    {
        // Each spread makes a new list, so adding or removing a count in the copy leaves the
        // source alone. A null list becomes an empty one: [3, 1] arrives as [3, 1], null as [].
        var copy = new SlotVirtual
        {
            slotType = slotType,
            rentableSlotState = rentableSlotState,
            SlotOpenPrice = SlotOpenPrice,
            SlotCurrentPrice = SlotCurrentPrice,
            RentRemainingTimeToClose = RentRemainingTimeToClose,
            BombVudoMoveCounts = [.. BombVudoMoveCounts ?? []],
            IcedVudoMoveCounts = [.. IcedVudoMoveCounts ?? []],
            IcedVudoInitialMoveCounts = [.. IcedVudoInitialMoveCounts ?? []],
        };
        // A field added to this class must be set in the initializer above or by one of the calls
        // from here on. Otherwise the copy silently keeps the default, such as -1 for an index.
        copy.SetElements(this);
        copy.SetCoins(this);
        // A null list is passed on as an empty one, so a source without wood needs no special
        // case.
        copy.AddSlotWoodList(SlotWoodList ?? []);
        return copy;
    }

    public SlotType GetSlotType() => slotType;
    public void SetSlotType(SlotType value) => slotType = value;
    public RentableSlotState GetRentableSlotState() => rentableSlotState;
    public void SetRentableSlotState(RentableSlotState value) => rentableSlotState = value;
    public bool GetHasShutter() => HasShutter;
    public void SetHasShutter(bool value) => HasShutter = value;
    public ShutterState GetShutterState() => shutterState;
    public void SetShutterState(ShutterState value) => shutterState = value;
    public float GetSlotOpenPrice() => SlotOpenPrice;
    public void SetSlotOpenPrice(float value) => SlotOpenPrice = value;
    public float GetSlotCurrentPrice() => SlotCurrentPrice;
    public void SetSlotCurrentPrice(float value) => SlotCurrentPrice = value;
    public float GetRentRemainingTimeToClose() => RentRemainingTimeToClose;
    public void SetRentRemainingTimeToClose(float value) => RentRemainingTimeToClose = value;
    public bool GetHasFrozenSlot() => HasFrozenSlot;
    public int GetFrozenSlotInitialMergeCount() => FrozenSlotInitialMergeCount;
    public int GetFrozenSlotRemainingMergeCount() => FrozenSlotRemainingMergeCount;
    public string GetGlassBlockerId() => GlassBlockerId;
    public bool GetHasColoredSlot() => HasColoredSlot;
    public ColoredSlotColorSource GetColoredSlotColorSource() => ColoredSlotColorSource;
    public int GetColoredSlotSpecificVudoIndex() => ColoredSlotSpecificVudoIndex;
    public ColoredSlotColorUpdateTrigger GetColoredSlotUpdateTrigger() => ColoredSlotUpdateTrigger;
    public bool GetHasWoodenSlot() => HasWoodenSlot;
    public int GetWoodenSlotInitialDurability() => WoodenSlotInitialDurability;
    public int GetWoodenSlotRemainingDurability() => WoodenSlotRemainingDurability;
    public bool GetHasRopeSlot() => HasRopeSlot;
    public RopeSlotColorSource GetRopeSlotColorSource() => RopeSlotColorSource;
    public int GetRopeSlotSpecificVudoIndex() => RopeSlotSpecificVudoIndex;
    public int GetRopeSlotStartingCount() => RopeSlotStartingCount;
    public int GetRopeSlotRemainingCount() => RopeSlotRemainingCount;
}
