namespace Quenmarsh.Vellacor.Endless;

/// <summary>Removing every coin of one value, because it is retired or room is needed.</summary>
partial class SlotController
{
    public void OnDeleteAllGivenVudoType(int deleteableVudoIndex)
    {
        foreach (var slot in SlotSystems)
            Delete(slot.CurrentActiveSlot, deleteableVudoIndex);

        TellDeleted();
    }

    /// <param name="onCompleted">Called when the slot has settled.</param>
    public void OnDeleteGivenVudoTypeInGivenSlot(SlotBase currentActiveSlotBase, int deleteableVudoIndex, Action? onCompleted)
    {
        if (Delete(currentActiveSlotBase, deleteableVudoIndex))
            TellDeleted();

        onCompleted?.Invoke();
    }

    /// <summary>False when the slot isn't one that holds coins.</summary>
    static bool Delete(SlotBase? slot, int vudoIndex)
    {
        if (slot is not VudoSlot holder)
            return false;

        if (holder.GetSpesificVudoCountByGivenIndex(vudoIndex) == 0)
            return true;

        // Nobody goes on holding coins that are gone.
        if (GlobalVariables.HoldedSlotBase == holder)
            ControlAndCheckManager.PutBackHeldCoins();

        foreach (var place in holder.GetSlotPlacePoints())
        {
            if (place.attachedVudo?.vudoIndex == vudoIndex)
                place.DestroyVudoForMerge();
        }

        holder.SlideAllCoinsToBack();
        return true;
    }

    static void TellDeleted()
    {
        if (GlobalVariables.RemoteConfigRecord is { InGameBoostersActive: true })
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();

        BoardVudoCounter.NotifyBoardChanged();
    }
}
