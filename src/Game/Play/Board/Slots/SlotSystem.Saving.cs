namespace Quenmarsh.Vellacor.Endless;

/// <summary>Writes the slot into the level's values.</summary>
partial class SlotSystem
{
    /// <summary>Does nothing in a challenge, and for a slot that isn't on the table in play.</summary>
    public void SetSlotValuesToCurrentLevelData() => CopyToLevelRecord(isWithTable: false);

    /// <summary>Used when the whole table is saved; keeps the saved coins of a slot that is not open yet.</summary>
    public void SetSlotValuesWithTable() => CopyToLevelRecord(isWithTable: true);

    /// <summary>Writes only the slot's elements; its saved coins stay as they are.</summary>
    public void CopyElementsToLevelRecord()
    {
        if (TryGetLevelRecords(out var saved, out var place))
            saved[place].SetElements(elements);
    }

    bool TryGetLevelRecords([NotNullWhen(true)] out List<SlotVirtual>? saved, out int place)
    {
        place = TableManager.CurrentSlots?.SlotSystems.IndexOf(this) ?? -1;
        saved = GlobalVariables.CurrentLevelData?.Slots;
        return !GameStateManager.IsInChallenge && place >= 0 && place < saved?.Count;
    }

    /// <summary>A new record of the slot as it is now, in the form in which it is saved.</summary>
    public SlotVirtual CaptureRecord() => WriteInto(new SlotVirtual());

    void CopyToLevelRecord(bool isWithTable)
    {
        if (CurrentActiveSlot is null || !TryGetLevelRecords(out var saved, out var place))
            return;

        saved[place] = WriteInto(isWithTable && CurrentActiveSlot is not VudoSlot ? saved[place].Copy() : new SlotVirtual());
    }

    SlotVirtual WriteInto(SlotVirtual slot)
    {
        slot.slotType = SlotType;
        slot.rentableSlotState = SlotRentable.GetRentableSlotState();
        slot.SlotOpenPrice = GetSlotOpenPrice();
        slot.SlotCurrentPrice = GetSlotCurrentPrice();
        slot.SetElements(elements);
        if (SlotType == SlotType.SlotOpened)
        {
            SetCoins(slot, SlotOpened);
            slot.AddSlotWoodList(SlotOpened.SlotWoodList);
        }
        else if (SlotType == SlotType.SlotRentable)
        {
            SetCoins(slot, SlotRentable);
            slot.RentRemainingTimeToClose = SlotRentable.GetCloseTimer();
        }

        return slot;
    }

    static void SetCoins(SlotVirtual slot, VudoSlot from)
    {
        var coins = from.GetOpenedSlotInfo();
        slot.PlacedVudoIndexes = coins.PlacedVudoIndexes;
        slot.VudoUsageTypes = coins.VudoUsageTypes;
        slot.GUIDList = coins.GUUIDList;
        slot.VudoShutterStates = coins.VudoShutterStates;
        if (coins.VudoUsageTypes.Exists(static type => type is VudoUsageType.IcedVudo or VudoUsageType.BombedVudo))
            from.GetAllVudoBundleInfos().ForEach(slot.AddCounters);
    }
}
