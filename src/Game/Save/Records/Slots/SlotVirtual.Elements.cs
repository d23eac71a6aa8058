/*
 * Manages the frozen, glass, coloured, wooden and rope elements of a slot, each kept in a few
 * fields that must agree with one another. The setters take a whole element at once and either
 * repair bad input or clear the element: counts of frozen and wooden slots are clamped, while an
 * unsound glass blocker or rope is dropped. The getters test the element's flag or id first and
 * return a neutral value if it is absent. SetElements sends another slot's values through the same
 * setters, so a copy is normalised as well.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The elements on the slot. Setters normalise their input, so a saved slot is always consistent.</summary>
partial class SlotVirtual
{
    /// <summary>Copies all elements of another slot.</summary>
    public void SetElements(SlotVirtual source)
    {
        HasShutter = source.HasShutter;
        shutterState = source.shutterState;
        // Goes through the setter instead of copying fields, so bad counts in the source are
        // corrected here. The shutter fields above are copied as they are.
        SetFrozenSlot(source.HasFrozenSlot, source.FrozenSlotInitialMergeCount, source.FrozenSlotRemainingMergeCount);
        SetGlassBlocker(
            source.GlassBlockerId, source.GlassBlockerLinkedSlotIndex,
            source.GlassBlockerBlockedVudoCount, source.GlassBlockerVisualSectionCount);
        SetColoredSlot(
            source.HasColoredSlot, source.ColoredSlotColorSource, source.ColoredSlotSpecificVudoIndex,
            source.ColoredSlotUpdateTrigger, source.ColoredSlotCurrentVudoIndex);
        SetWoodenSlot(source.HasWoodenSlot, source.WoodenSlotInitialDurability, source.WoodenSlotRemainingDurability);
        SetRopeSlot(
            source.HasRopeSlot, source.RopeSlotColorSource, source.RopeSlotSpecificVudoIndex,
            source.RopeSlotRequiredVudoIndex, source.RopeSlotStartingCount, source.RopeSlotRemainingCount);
    }

    /// <summary>
    /// The flag stays set when the count reaches 0, so HasFrozenSlot alone doesn't mean that the
    /// slot is still frozen.
    /// </summary>
    public bool GetIsFrozen() => HasFrozenSlot && FrozenSlotRemainingMergeCount > 0;

    public void SetFrozenSlot(bool hasFrozenSlot, int initialMergeCount, int remainingMergeCount)
    {
        HasFrozenSlot = hasFrozenSlot;
        // Must be set before the remaining count, which is clamped to it. For a frozen slot,
        // initial 0 and remaining 5 become 1 and 1; without one both become 0.
        FrozenSlotInitialMergeCount = hasFrozenSlot ? Math.Max(1, initialMergeCount) : 0;
        FrozenSlotRemainingMergeCount = Math.Clamp(remainingMergeCount, 0, FrozenSlotInitialMergeCount);
    }

    public bool GetHasGlassBlocker() => !string.IsNullOrEmpty(GlassBlockerId);

    public int GetGlassBlockerLinkedSlotIndex() => GetHasGlassBlocker() ? GlassBlockerLinkedSlotIndex : -1;

    /// <summary>
    /// With 5 coins and 3 blocked, GetGlassBlockerFrontVudoCount gives 2; with 2 coins it gives 0,
    /// not -1.
    /// </summary>
    public int GetGlassBlockerBlockedVudoCount() => GetHasGlassBlocker() ? GlassBlockerBlockedVudoCount : 0;

    public int GetGlassBlockerVisualSectionCount()
    {
        if (!GetHasGlassBlocker())
            return 0;

        // A stored count of 0 falls back to one section per blocked coin.
        return GlassBlockerVisualSectionCount > 0 ? GlassBlockerVisualSectionCount : GlassBlockerBlockedVudoCount;
    }

    /// <summary>The coins in front of the blocker, which the player can still move.</summary>
    public int GetGlassBlockerFrontVudoCount() =>
        Math.Max(0, (PlacedVudoIndexes?.Count ?? 0) - GetGlassBlockerBlockedVudoCount());

    /// <summary>Puts a glass blocker over the slot; with a negative section count it shows one section per blocked coin.</summary>
    public void SetGlassBlocker(string? blockerId, int linkedSlotIndex, int blockedVudoCount, int visualSectionCount)
    {
        var sections = visualSectionCount < 0 ? blockedVudoCount : visualSectionCount;
        // All conditions must hold or the blocker is removed. Blocked count 3 with sections -1
        // gives 3 sections, but blocked count 0 with -1 gives 0 sections and so no blocker.
        var isSound = !string.IsNullOrEmpty(blockerId) && linkedSlotIndex >= 0 && blockedVudoCount >= 0 && sections > 0;

        GlassBlockerId = isSound ? blockerId! : "";
        GlassBlockerLinkedSlotIndex = isSound ? linkedSlotIndex : -1;
        GlassBlockerBlockedVudoCount = isSound ? blockedVudoCount : 0;
        GlassBlockerVisualSectionCount = isSound ? sections : 0;
    }

    /// <summary>
    /// The linked index -1 fails the test in SetGlassBlocker, which then resets all four fields.
    /// </summary>
    public void ClearGlassBlocker() => SetGlassBlocker("", -1, 0, -1);

    public int GetColoredSlotCurrentVudoIndex() => HasColoredSlot ? ColoredSlotCurrentVudoIndex : UnassignedColoredSlotVudoIndex;

    /// <summary>
    /// Any negative index is stored as the unassigned value, and so is every index while the slot
    /// isn't coloured.
    /// </summary>
    public void SetColoredSlotCurrentVudoIndex(int vudoIndex) =>
        ColoredSlotCurrentVudoIndex = HasColoredSlot && vudoIndex >= 0 ? vudoIndex : UnassignedColoredSlotVudoIndex;

    public void SetColoredSlot(
        bool hasColoredSlot,
        ColoredSlotColorSource colorSource,
        int specificVudoIndex,
        ColoredSlotColorUpdateTrigger updateTrigger,
        int currentVudoIndex)
    {
        // An undefined colour source clears the element, whereas an undefined update trigger
        // further down only becomes None.
        if (!hasColoredSlot || !Enum.IsDefined(colorSource))
        {
            ClearColoredSlot();
            return;
        }

        // Must come before SetColoredSlotCurrentVudoIndex, which reads this flag and would
        // otherwise store the unassigned value.
        HasColoredSlot = true;
        ColoredSlotColorSource = colorSource;
        // The specific index counts only for SpecificVudoGroup; other sources store 0, so no stale
        // index remains.
        ColoredSlotSpecificVudoIndex =
            colorSource == ColoredSlotColorSource.SpecificVudoGroup ? Math.Max(0, specificVudoIndex) : 0;
        ColoredSlotUpdateTrigger = Enum.IsDefined(updateTrigger) ? updateTrigger : ColoredSlotColorUpdateTrigger.None;
        SetColoredSlotCurrentVudoIndex(currentVudoIndex);
    }

    public void ClearColoredSlot()
    {
        HasColoredSlot = false;
        ColoredSlotColorSource = ColoredSlotColorSource.ActiveVudoGroup;
        ColoredSlotSpecificVudoIndex = 0;
        ColoredSlotUpdateTrigger = ColoredSlotColorUpdateTrigger.None;
        ColoredSlotCurrentVudoIndex = UnassignedColoredSlotVudoIndex;
    }

    public bool GetHasActiveWoodenSlot() => HasWoodenSlot && WoodenSlotRemainingDurability > 0;

    public void SetWoodenSlot(bool hasWoodenSlot, int initialDurability, int remainingDurability)
    {
        HasWoodenSlot = hasWoodenSlot;
        // Follows the frozen slot's rule: initial 3 with remaining -2 becomes 3 and 0, a wooden
        // slot that is present but no longer active.
        WoodenSlotInitialDurability = hasWoodenSlot ? Math.Max(1, initialDurability) : 0;
        WoodenSlotRemainingDurability = Math.Clamp(remainingDurability, 0, WoodenSlotInitialDurability);
    }

    public void ClearWoodenSlot() => SetWoodenSlot(false, 0, 0);

    public bool GetHasActiveRopeSlot() => HasRopeSlot && RopeSlotRemainingCount > 0;

    /// <summary>
    /// Colored is also the answer when there is no rope, so check HasRopeSlot before relying on it.
    /// </summary>
    public RopeSlotType GetRopeSlotType() =>
        HasRopeSlot && RopeSlotColorSource == RopeSlotColorSource.None ? RopeSlotType.Normal : RopeSlotType.Colored;

    public int GetRopeSlotRequiredVudoIndex() => HasRopeSlot ? RopeSlotRequiredVudoIndex : UnassignedRopeSlotVudoIndex;

    public void SetRopeSlot(
        bool hasRopeSlot,
        RopeSlotColorSource colorSource,
        int specificVudoIndex,
        int requiredVudoIndex,
        int startingCount,
        int remainingCount)
    {
        // A rope without a colour source must have no required index, and one with a source must
        // have a real one, from 0 up.
        var isRequirementSound = colorSource == RopeSlotColorSource.None
            ? requiredVudoIndex == UnassignedRopeSlotVudoIndex
            : requiredVudoIndex >= 0;
        // Unlike frozen and wooden slots, a rope with nothing remaining is cleared, not kept with
        // a count of 0.
        if (!hasRopeSlot || !Enum.IsDefined(colorSource) || !isRequirementSound || startingCount < 1 || remainingCount < 1)
        {
            ClearRopeSlot();
            return;
        }

        HasRopeSlot = true;
        RopeSlotColorSource = colorSource;
        RopeSlotSpecificVudoIndex = colorSource == RopeSlotColorSource.SpecificVudoGroup ? Math.Max(0, specificVudoIndex) : 0;
        RopeSlotRequiredVudoIndex = requiredVudoIndex;
        RopeSlotStartingCount = startingCount;
        // Both counts are at least 1 by now, so only the upper end needs a limit: starting 3 and
        // remaining 5 gives 3.
        RopeSlotRemainingCount = Math.Min(remainingCount, startingCount);
    }

    public void ClearRopeSlot()
    {
        HasRopeSlot = false;
        RopeSlotColorSource = RopeSlotColorSource.ActiveVudoGroup;
        RopeSlotSpecificVudoIndex = 0;
        RopeSlotRequiredVudoIndex = UnassignedRopeSlotVudoIndex;
        RopeSlotStartingCount = 0;
        RopeSlotRemainingCount = 0;
    }
}
