namespace Quenmarsh.Vellacor.Endless;

/// <summary>Removing every coin of one value, because it is retired or room is needed.</summary>
partial class SlotController
{
    public void OnDeleteAllGivenVudoType(int deleteableVudoIndex)
    {
        foreach (var slot in SlotSystems)
            Delete(slot.CurrentActiveSlot, deleteableVudoIndex);

        NotifyDeleted();
    }

    /// <param name="onCompleted">Called when the slot has settled.</param>
    public void OnDeleteGivenVudoTypeInGivenSlot(SlotBase currentActiveSlotBase, int deleteableVudoIndex, Action? onCompleted)
    {
        if (Delete(currentActiveSlotBase, deleteableVudoIndex))
            NotifyDeleted();

        onCompleted?.Invoke();
    }

    /// <summary>False when the slot isn't one that holds coins.</summary>
    static bool Delete(SlotBase? slot, int vudoIndex)
    {
        if (slot is not VudoSlot holder)
            return false;

        if (holder.GetSpesificVudoCountByGivenIndex(vudoIndex) == 0)
            return true;

        // Release the held bundle before its coins are deleted.
        if (GlobalVariables.HoldedSlotBase == holder)
            ControlAndCheckManager.PutBackHeldCoins();

        var leaving = 0;
        foreach (var place in holder.GetSlotPlacePoints())
        {
            if (place.attachedVudo is not { } coin || coin.vudoIndex != vudoIndex)
                continue;

            // While the table's look is frozen, the coin leaves when that ends.
            if (coin.CheckpointTrimPresentation is not { IsHolding: true })
                LeavingCoin.Show(coin, leaving++);

            place.DestroyVudoForMerge();
        }

        holder.SlideAllCoinsToBack();
        return true;
    }

    static void NotifyDeleted()
    {
        if (GlobalVariables.RemoteConfigRecord is { InGameBoostersActive: true })
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();

        BoardVudoCounter.NotifyBoardChanged();
    }
}
