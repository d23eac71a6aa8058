namespace Quenmarsh.Vellacor.Endless;

/// <summary>Deletes every coin of one value, and cleans up what that uncovers: hidden coins, keys and glass.</summary>
partial class SlotController
{
    /// <summary>Slots whose pane is broken and whose hidden coins are still to be revealed.</summary>
    readonly List<SlotSystem> exposedGlassSlots = [];

    public void OnDeleteAllGivenVudoType(int deleteableVudoIndex)
    {
        DeleteVudoTypeForDDATrim(deleteableVudoIndex, []);
        CompleteVudoCleanup(null);
    }

    /// <summary>Deletes without the clean-up; the caller runs <see cref="CompleteGlassBlockerRemoval"/> after its last value.</summary>
    /// <param name="trimmedVudoIndexes">Hidden groups of these values are about to be deleted too, so they aren't revealed.</param>
    public void DeleteVudoTypeForDDATrim(int deleteableVudoIndex, IReadOnlyCollection<int> trimmedVudoIndexes) =>
        FinishDeletion(SlotSystems.FindAll(slot => Delete(slot, deleteableVudoIndex, trimmedVudoIndexes)));

    /// <param name="onCompleted">Called when the slot has settled.</param>
    public void OnDeleteGivenVudoTypeInGivenSlot(SlotBase currentActiveSlotBase, int deleteableVudoIndex, Action? onCompleted)
    {
        if (currentActiveSlotBase is VudoSlot && currentActiveSlotBase.GetAttachedSlotSystem() is { } slot)
            FinishDeletion(Delete(slot, deleteableVudoIndex, []) ? [slot] : []);

        CompleteVudoCleanup(onCompleted);
    }

    /// <summary>Breaks the slot's pane if both fronts are empty. The caller then runs <see cref="CompleteGlassBlockerRemoval"/>.</summary>
    public bool TryRemoveClearedGlassBlocker(SlotSystem? slot) =>
        slot is not null && GlassBlockerRemoval.TryRemoveClearedPair(slot, SlotSystems, exposedGlassSlots);

    /// <summary>Breaks every cleared pane on the table and starts the reveal, which can be waited for.</summary>
    public Sequence RemoveClearedGlass()
    {
        if (SlotSystems.Count(TryRemoveClearedGlassBlocker) > 0)
            ControlAndCheckManager.RecountElements();

        return StartSequence(CompleteGlassBlockerRemoval());
    }

    /// <summary>Reveals what the broken panes uncovered. Only one reveal runs at a time.</summary>
    public IEnumerator<Wait> CompleteGlassBlockerRemoval()
    {
        while (IsRevealingGlassHiddenCoins)
            yield return Wait.NextFrame;

        if (exposedGlassSlots.Count == 0)
            yield break;

        IsRevealingGlassHiddenCoins = true;
        try
        {
            while (exposedGlassSlots.Count > 0)
            {
                List<SlotSystem> exposed = [.. exposedGlassSlots];
                exposedGlassSlots.Clear();
                yield return StartSequence(GlassBlockerRemoval.RevealHiddenCoins(exposed));
            }
        }
        finally
        {
            IsRevealingGlassHiddenCoins = false;
        }

        RefreshMergeableSlots();
        ControlAndCheckManager.Instance?.HandleDealButton();
    }

    /// <summary>False if the slot holds no coin of the value.</summary>
    static bool Delete(SlotSystem slot, int vudoIndex, IReadOnlyCollection<int> keptHidden)
    {
        if (slot.CurrentActiveSlot is not VudoSlot holder || holder.GetSpesificVudoCountByGivenIndex(vudoIndex) == 0)
            return false;

        holder.CancelHold();
        var coins = holder.GetAllAttachedCoins();
        var uncovered = coins.Zip(coins.Skip(1))
            .Where(pair => pair.First.vudoIndex != vudoIndex && pair.Second.vudoIndex == vudoIndex).Select(static pair => pair.First).ToList();
        var keys = uncovered.Where(static coin => coin.vudoUsageType == VudoUsageType.KeyVudo)
            .SelectMany(key => holder.GetVudoBundleByGuid(key.guiid, VudoUsageType.KeyVudo));
        var deleted = coins.Where(coin => coin.vudoIndex == vudoIndex).Union(keys).ToList();

        var covered = deleted.Count(static coin => !InGameElementBehaviorLookup.IsVudoInPlayableArea(coin));
        foreach (var (order, coin) in deleted.Index())
        {
            // While the table's look is frozen, the coin leaves when that ends.
            if (coin.CheckpointTrimPresentation is not { IsHolding: true })
                LeavingCoin.Show(coin, order);

            coin.MemberOfSlotPlacePoint!.DestroyVudoForMerge();
        }

        if (covered > 0)
            slot.SetGlassBlockerBlockedVudoCount(slot.GetGlassBlockerBlockedVudoCount() - covered);

        holder.SlideAllCoinsToBack();
        foreach (var hidden in uncovered.Where(coin => coin.vudoUsageType == VudoUsageType.HiddenVudo && !keptHidden.Contains(coin.vudoIndex)).ToList())
        {
            if (holder.GetVudoBundleByGuid(hidden.guiid, VudoUsageType.HiddenVudo) is { Count: > 0 } group)
                holder.ConvertToOrdinary(group, hidden.vudoIndex, VudoSpawnReason.ConvertFromHiddenVudo);
        }

        return true;
    }

    static void NotifyDeleted()
    {
        if (GlobalVariables.RemoteConfigRecord is { InGameBoostersActive: true })
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();

        BoardVudoCounter.NotifyBoardChanged();
    }

    void FinishDeletion(List<SlotSystem> changedSlots)
    {
        changedSlots.ForEach(slot => TryRemoveClearedGlassBlocker(slot));
        NotifyDeleted();
    }

    void CompleteVudoCleanup(Action? onCompleted)
    {
        if (IsRevealingGlassHiddenCoins || exposedGlassSlots.Exists(GlassBlockerRemoval.HasExposedHiddenCoins))
        {
            StartSequence(CompleteVudoCleanupAfterGlassRemoval(onCompleted));
            return;
        }

        if (exposedGlassSlots.Count > 0)
            RefreshMergeableSlots();

        exposedGlassSlots.Clear();
        onCompleted?.Invoke();
    }

    IEnumerator<Wait> CompleteVudoCleanupAfterGlassRemoval(Action? onCompleted)
    {
        yield return StartSequence(CompleteGlassBlockerRemoval());
        NotifyDeleted();
        EventTypes.TABLE_CHANGED_SAVE_IT.Raise();
        onCompleted?.Invoke();
    }
}
