/*
 * Holds the values of the slot's six elements in one record and offers the setters for them. Each
 * setter combines the wanted element with its switch in InGameElementsActivation, stores the
 * result in elements and redraws the visual from it; shutter and frost also raise an event if
 * their state changed. SetElements runs them all when a saved slot is taken over. The setters
 * don't write to the level's record themselves, so a change that must last needs
 * CopyElementsToLevelRecord or a save of the slot afterwards.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The elements that sit on the slot itself: shutter, frost, glass, colour, wood and ropes.</summary>
partial class SlotSystem
{
    /// <summary>Stored as a saved record so that its setters validate the values.</summary>
    readonly SlotVirtual elements = new();

    public bool GetHasShutter() => elements.HasShutter;
    public ShutterState GetShutterState() => elements.shutterState;

    public bool GetHasFrozenSlot() => elements.HasFrozenSlot;
    /// <summary>
    /// Tests the switch again, although SetFrozenSlot applies it on storing, so frost stops
    /// counting as soon as the switch goes off. GetHasFrozenSlot reads the stored flag alone.
    /// </summary>
    public bool GetIsFrozen() => InGameElementsActivation.IsFrozenSlotActive && elements.GetIsFrozen();
    public int GetFrozenSlotInitialMergeCount() => elements.FrozenSlotInitialMergeCount;
    public int GetFrozenSlotRemainingMergeCount() => elements.FrozenSlotRemainingMergeCount;

    public bool GetHasGlassBlocker() => elements.GetHasGlassBlocker();
    public string GetGlassBlockerId() => elements.GlassBlockerId;
    public int GetGlassBlockerLinkedSlotIndex() => elements.GlassBlockerLinkedSlotIndex;
    public int GetGlassBlockerBlockedVudoCount() => elements.GlassBlockerBlockedVudoCount;
    public int GetGlassBlockerVisualSectionCount() => elements.GetGlassBlockerVisualSectionCount();

    /// <summary>The coins in front of the glass, which the player can still move.</summary>
    public int GetGlassBlockerFrontVudoCount() =>
        Math.Max(0, ((CurrentActiveSlot as IPointsInSlot)?.GetFullSlotPlacePointsCount() ?? 0) - elements.GetGlassBlockerBlockedVudoCount());

    public bool GetHasColoredSlot() => elements.HasColoredSlot;
    public ColoredSlotColorSource GetColoredSlotColorSource() => elements.ColoredSlotColorSource;
    public int GetColoredSlotSpecificVudoIndex() => elements.ColoredSlotSpecificVudoIndex;
    public ColoredSlotColorUpdateTrigger GetColoredSlotUpdateTrigger() => elements.ColoredSlotUpdateTrigger;
    public int GetColoredSlotCurrentVudoIndex() => elements.GetColoredSlotCurrentVudoIndex();

    public bool GetHasWoodenSlot() => elements.HasWoodenSlot;
    /// <summary>
    /// True only with the switch on and wood still active in the record; GetHasWoodenSlot ignores
    /// the switch.
    /// </summary>
    public bool GetHasActiveWoodenSlot() => InGameElementsActivation.IsWoodenSlotActive && elements.GetHasActiveWoodenSlot();
    public int GetWoodenSlotInitialDurability() => elements.WoodenSlotInitialDurability;
    public int GetWoodenSlotRemainingDurability() => elements.WoodenSlotRemainingDurability;

    public bool GetHasRopeSlot() => elements.HasRopeSlot;
    public bool GetHasActiveRopeSlot() => InGameElementsActivation.IsRopeSlotActive && elements.GetHasActiveRopeSlot();
    public RopeSlotType GetRopeSlotType() => elements.GetRopeSlotType();
    public RopeSlotColorSource GetRopeSlotColorSource() => elements.RopeSlotColorSource;
    public int GetRopeSlotSpecificVudoIndex() => elements.RopeSlotSpecificVudoIndex;
    public int GetRopeSlotRequiredVudoIndex() => elements.GetRopeSlotRequiredVudoIndex();
    public int GetRopeSlotStartingCount() => elements.RopeSlotStartingCount;
    public int GetRopeSlotRemainingCount() => elements.RopeSlotRemainingCount;

    /// <summary>The shutter came, went, opened or closed.</summary>
    public event Action? ShutterStateChanged;

    /// <summary>The slot froze or thawed.</summary>
    public event Action? FrozenStateChanged;

    /// <summary>Takes over all elements of a saved slot, without animation. Elements that are switched off are dropped.</summary>
    public void SetElements(SlotVirtual saved)
    {
        // All six elements are set, even those that the saved slot lacks, so nothing is left over
        // from what the slot carried before.
        SetShutter(saved.HasShutter, saved.shutterState, animate: false);
        SetFrozenSlot(saved.HasFrozenSlot, saved.FrozenSlotInitialMergeCount, saved.FrozenSlotRemainingMergeCount);
        SetGlassBlocker(
            saved.GlassBlockerId, saved.GlassBlockerLinkedSlotIndex, saved.GlassBlockerBlockedVudoCount,
            saved.GetGlassBlockerVisualSectionCount(), playRemoval: false);
        RestoreColoredSlotState(saved);
        SetWoodenSlot(saved.HasWoodenSlot, saved.WoodenSlotInitialDurability, saved.WoodenSlotRemainingDurability);
        SetRopeSlot(
            saved.HasRopeSlot, saved.RopeSlotColorSource, saved.RopeSlotSpecificVudoIndex,
            saved.RopeSlotRequiredVudoIndex, saved.RopeSlotStartingCount, saved.RopeSlotRemainingCount);
    }

    /// <summary>
    /// Touches the colour alone, so the end of a level can also pass a blank record here without
    /// losing the other elements.
    /// </summary>
    public void RestoreColoredSlotState(SlotVirtual saved) => SetColoredSlot(
        saved.HasColoredSlot, saved.ColoredSlotColorSource, saved.ColoredSlotSpecificVudoIndex,
        saved.ColoredSlotUpdateTrigger, saved.ColoredSlotCurrentVudoIndex);

    public void SetShutter(bool hasShutter, ShutterState state, bool animate)
    {
        // Compared after the switch is applied: with shutters off, asking for one on a slot that
        // has none stores no shutter and Open, the same as before, and raises nothing.
        var before = (elements.HasShutter, elements.shutterState);
        elements.HasShutter = hasShutter && InGameElementsActivation.IsShutterSlotActive;
        // Without a shutter the state falls back to Open, so code that reads only the state
        // doesn't take the slot for shut.
        elements.shutterState = elements.HasShutter ? state : ShutterState.Open;
        RefreshShutterVisual(animate);
        if (before != (elements.HasShutter, elements.shutterState))
            ShutterStateChanged?.Invoke();
    }

    public void SetFrozenSlot(bool hasFrozenSlot, int initialMergeCount, int remainingMergeCount)
    {
        // Read before the values change, as the event is only for freezing or thawing: going from
        // 3 merges left to 2 redraws the visual but raises nothing.
        var wasFrozen = GetIsFrozen();
        elements.SetFrozenSlot(hasFrozenSlot && InGameElementsActivation.IsFrozenSlotActive, initialMergeCount, remainingMergeCount);
        RefreshFrozenSlotVisual(animate: false);
        if (GetIsFrozen() != wasFrozen)
            FrozenStateChanged?.Invoke();
    }

    /// <param name="visualSectionCount">Negative: one section per blocked coin.</param>
    public void SetGlassBlocker(string? blockerId, int linkedSlotIndex, int blockedVudoCount, int visualSectionCount, bool playRemoval)
    {
        // With the switch off, glass that the slot already had is cleared, not kept.
        if (InGameElementsActivation.IsGlassBlockerActive)
            elements.SetGlassBlocker(blockerId, linkedSlotIndex, blockedVudoCount, visualSectionCount);
        else
            elements.ClearGlassBlocker();

        // Draws the linked slot's half too if both slots now carry the pane. When a pair is loaded
        // one after the other, the first therefore shows nothing yet, and the second brings up
        // both halves.
        RefreshGlassBlockerVisual(playRemoval);
    }

    /// <summary>Frees covered places; the pane keeps its size.</summary>
    public void SetGlassBlockerBlockedVudoCount(int count) =>
        SetGlassBlocker(GetGlassBlockerId(), GetGlassBlockerLinkedSlotIndex(), count, GetGlassBlockerVisualSectionCount(), playRemoval: false);

    /// <summary>
    /// Clears this slot's side only; the linked slot keeps its own values until it gets its own
    /// call.
    /// </summary>
    public void ClearGlassBlocker(bool playRemoval) => SetGlassBlocker("", -1, 0, -1, playRemoval);

    public void SetColoredSlot(
        bool hasColoredSlot,
        ColoredSlotColorSource colorSource,
        int specificVudoIndex,
        ColoredSlotColorUpdateTrigger updateTrigger,
        int currentVudoIndex)
    {
        elements.SetColoredSlot(
            hasColoredSlot && InGameElementsActivation.IsColoredSlotActive, colorSource, specificVudoIndex, updateTrigger, currentVudoIndex);
        RefreshColoredSlotVisual();
    }

    /// <summary>
    /// Redraws without animation, as loading needs; DamageWoodenSlot stores its hits in elements
    /// directly to show them animated.
    /// </summary>
    public void SetWoodenSlot(bool hasWoodenSlot, int initialDurability, int remainingDurability)
    {
        elements.SetWoodenSlot(hasWoodenSlot && InGameElementsActivation.IsWoodenSlotActive, initialDurability, remainingDurability);
        RefreshWoodenSlotVisual(animate: false);
    }

    public void ClearWoodenSlot() => SetWoodenSlot(false, 0, 0);

    /// <summary>
    /// Expects the required index already chosen; SetRopeSlotFromColorRule works it out first.
    /// </summary>
    public void SetRopeSlot(
        bool hasRopeSlot,
        RopeSlotColorSource colorSource,
        int specificVudoIndex,
        int requiredVudoIndex,
        int startingCount,
        int remainingCount)
    {
        elements.SetRopeSlot(
            hasRopeSlot && InGameElementsActivation.IsRopeSlotActive,
            colorSource, specificVudoIndex, requiredVudoIndex, startingCount, remainingCount);
        RefreshRopeSlotVisual(animate: false);
    }

    /// <summary>Sets a rope whose required value the colour source chooses.</summary>
    public void SetRopeSlotFromColorRule(
        RopeSlotColorSource colorSource,
        int specificVudoIndex,
        int savedVudoIndex,
        int slotIndex,
        IEnumerable<VudoInfo>? vudoInfos,
        int startingCount,
        int remainingCount)
    {
        var required = RopeSlotColorSelection.SelectInitialColor(colorSource, specificVudoIndex, savedVudoIndex, slotIndex, vudoInfos);
        // A negative index means that the rule gave no value, and then no rope is set; 0 is a
        // valid index and gives one.
        SetRopeSlot(required >= 0, colorSource, specificVudoIndex, required, startingCount, remainingCount);
    }

    /// <summary>
    /// The false flag is what removes the rope; -1 fits the rule that a required index is negative
    /// when there is none.
    /// </summary>
    public void ClearRopeSlot() => SetRopeSlot(false, RopeSlotColorSource.ActiveVudoGroup, 0, -1, 0, 0);
}
