/*
 * Subscribes the slot to table-wide events and lets its elements and special coins answer them.
 * Slots of other tables hear the same events, so the reactions run only while the slot's own table
 * is in play. On a merge, frost, colour, wood and ropes follow one order: change the values in
 * elements, redraw the visual, copy to the level's record, and only then, if a block is gone,
 * refresh which slots can merge.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>How the slot's elements and special coins react to merges, moves and targets.</summary>
partial class SlotSystem
{
    const float KeyAfterShuffleSeconds = 0.5f;
    const string BombCountdownTag = "Bomb countdown";

    /// <summary>False on a table that play has left, or that waits behind a challenge.</summary>
    bool IsInPlay => Table is { } table && table == TableManager.ShownSlots;

    /// <summary>Moves that have only just landed won't count the bombs down.</summary>
    public static void CancelBombCountdowns() => Tweens.KillTagged(BombCountdownTag);

    public void RefreshMergeableSlots() => Table?.RefreshMergeableSlots();

    /// <summary>Coins are never offered on a slot that carries an element.</summary>
    public void RemoveInvalidVudoOffer()
    {
        if (IsOfferActive && !SlotInGameElementCompatibility.IsFreeOfSlotElements(this))
            SlotOpened.DeleteVirtualVudoOfferReward();
    }

    /// <summary>
    /// Frost counts merges anywhere on the table, not just those in or beside this slot. With 3
    /// left, a merge saves 2 and stops at the second check; the merge that thaws the slot goes on
    /// to tell listeners and refresh mergeability.
    /// </summary>
    public void UpdateFrozenSlotAfterMerge()
    {
        if (!GetIsFrozen())
            return;

        elements.FrozenSlotRemainingMergeCount--;
        RefreshFrozenSlotVisual(animate: true);
        CopyElementsToLevelRecord();
        if (GetIsFrozen())
            return;

        FrozenStateChanged?.Invoke();
        RefreshMergeableSlots();
    }

    /// <summary>
    /// Returns true only if the colour changed; an unsuitable trigger or a choice equal to the
    /// current index leaves the visual and the record alone.
    /// </summary>
    public bool TryUpdateColoredSlotColor(ColoredSlotColorUpdateTrigger trigger)
    {
        if (!InGameElementBehaviorLookup.CanUpdateColoredSlotColor(this, trigger))
            return false;

        var next = ColoredSlotColorSelection.SelectNextColor(
            GetColoredSlotColorSource(), GetColoredSlotSpecificVudoIndex(), GetColoredSlotCurrentVudoIndex(), SlotOpened.SlotIndex, Level.VudoInfos);
        if (next == GetColoredSlotCurrentVudoIndex())
            return false;

        elements.SetColoredSlotCurrentVudoIndex(next);
        RefreshColoredSlotVisual();
        coloredVisual?.PlayColorChangeFeedback();
        CopyElementsToLevelRecord();
        return true;
    }

    void ListenForElements()
    {
        this.Listen(EventTypes.MERGE, OnMerge);
        this.Listen(EventTypes.TRANSFER_COMPLETE, OnTransferComplete);
        // CoinsInPlay is read when the delay ends, so a slot that has left play by then opens no
        // key.
        this.Listen(EventTypes.SHUFFLE_COMPLETE, () => Tweens.Later(this, KeyAfterShuffleSeconds, () => CoinsInPlay?.OpenKey()));
        this.Listen(EventTypes.KEY_OPEN_TO_LOCK, () => CoinsInPlay?.CheckHiddenCoins());
        this.Listen(EventTypes.TARGET_REACHED, OnTargetReached);
        this.Listen(EventTypes.LEVEL_COMPLETE, OnNewValueOpened);
    }

    /// <summary>
    /// A completed slot keeps its previous kind as current, so it can still pass here.
    /// </summary>
    VudoSlot? CoinsInPlay => CurrentActiveSlot is VudoSlot holder && IsInPlay ? holder : null;

    void OnMerge(object? parameter)
    {
        if (!IsInPlay)
            return;

        UpdateFrozenSlotAfterMerge();
        TryUpdateColoredSlotColor(ColoredSlotColorUpdateTrigger.EveryMerge);
        if (parameter is MergeEventParameters merge)
        {
            DamageWoodenSlot(merge);
            ReduceRopeSlotCount(merge);
        }

        CoinsInPlay?.DecreaseCounter();
    }

    void OnTransferComplete(object? parameter)
    {
        if (CoinsInPlay is not { } holder)
            return;

        if (parameter is TransferCompletedParameters move && move.FromSlotIndex == holder.SlotIndex)
            holder.OpenKey();
        // Any completed move counts, not just one from this slot. The short delay gives
        // CancelBombCountdowns time to drop the check by its tag.
        if (holder.GetBombList().Count > 0)
            Tweens.Later(this, Time.Delta, holder.CheckBomb).Tagged(BombCountdownTag);
    }

    void OnTargetReached()
    {
        if (IsInPlay)
            TryUpdateColoredSlotColor(ColoredSlotColorUpdateTrigger.GoalUpdate);
    }

    void OnNewValueOpened()
    {
        // Takes only the colour values from the blank record; the other elements keep theirs.
        if (GetHasColoredSlot() && IsInPlay)
            RestoreColoredSlotState(new SlotVirtual());
    }

    void DamageWoodenSlot(MergeEventParameters merge)
    {
        if (!GetHasActiveWoodenSlot() || !InGameElementBehaviorLookup.AreNeighbours(Table!.SlotSystems, SlotOpened.SlotIndex, merge.SlotIndex))
            return;

        var remaining = GetWoodenSlotRemainingDurability() - 1;
        // Goes to elements directly, because this class's own SetWoodenSlot would redraw without
        // animation. With 2 left the slot stays wooden at 1; with 1 left the flag turns false at
        // 0.
        elements.SetWoodenSlot(remaining > 0, GetWoodenSlotInitialDurability(), remaining);
        RefreshWoodenSlotVisual(animate: true);
        CopyElementsToLevelRecord();
        if (remaining == 0)
            RefreshMergeableSlots();
    }

    void ReduceRopeSlotCount(MergeEventParameters merge)
    {
        if (!InGameElementBehaviorLookup.CanReduceRopeSlotCount(this, merge, Table?.SlotSystems))
            return;

        if (--elements.RopeSlotRemainingCount == 0)
            elements.ClearRopeSlot();

        RefreshRopeSlotVisual(animate: true);
        CopyElementsToLevelRecord();
        if (!GetHasActiveRopeSlot())
            RefreshMergeableSlots();
    }
}
