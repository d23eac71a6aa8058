namespace Quenmarsh.Vellacor.Endless;

/// <summary>Rebuilds slots from their records, replacing only the coins that differ. A new coin flies in from where an equal one was removed.</summary>
public sealed class BoardRestore
{
    readonly List<(int VudoIndex, Vector3 Position)> removed = [];

    /// <summary>
    /// Restores elements and coins. A slot that was opened in its record is opened again; other kinds stay as they are now. A slot that was
    /// opened since loses its coins, which lie in the other slots' records.
    /// </summary>
    public void Restore(IEnumerable<(SlotSystem Slot, SlotVirtual Record)> slots)
    {
        var holders = new List<(VudoSlot Holder, SlotVirtual Record)>();
        foreach (var (slot, record) in slots)
        {
            if (record.slotType == SlotType.SlotOpened && slot.SlotType != SlotType.SlotOpened)
            {
                slot.ChangeSlotType(SlotType.SlotOpened, playOpenSequence: true, calledFromLoad: false);
                slot.SlotOpened.SetIsClickable(true);
            }

            slot.SetElements(record);
            if (slot.CurrentActiveSlot is not VudoSlot holder)
                continue;

            if (slot.SlotType == record.slotType)
                holders.Add((holder, record));
            else
                RemoveCoins(holder, firstPlace: 0);
        }

        foreach (var (holder, record) in holders)
        {
            var hasPlanks = record.SlotWoodList.Count > 0;
            RemoveCoins(holder, hasPlanks ? 0 : CountKeptCoins(holder, record));
            if (hasPlanks && holder is SlotOpened opened)
                opened.Planks.UpdateWoodList(record.SlotWoodList);
        }

        foreach (var (holder, record) in holders)
            AddCoins(holder, record);
    }

    /// <summary>Removes the coins from a place upwards.</summary>
    public void RemoveCoins(VudoSlot slot, int firstPlace)
    {
        foreach (var coin in slot.GetAllAttachedCoins().Skip(firstPlace))
        {
            removed.Add((coin.vudoIndex, coin.Object.Transform.Position));
            coin.DestroySequence();
        }
    }

    /// <summary>Adds the record's coins above those that the slot still holds.</summary>
    public void AddCoins(VudoSlot slot, SlotVirtual record)
    {
        for (var place = slot.GetFullSlotPlacePointsCount(); place < record.PlacedVudoIndexes.Count; place++)
        {
            var coin = SpawnManager.Instance!.SpawnVudo(
                record.VudoUsageTypes[place], record.PlacedVudoIndexes[place], record.GetGUIID(place), slot.slots[place], record.GetVudoShutterState(place));
            Show(coin, slot);
        }

        slot.AddAttachments(record);
    }

    /// <summary>Ordinary coins stay as far up as they match. Special coins are always rebuilt, which also restores their counters.</summary>
    static int CountKeptCoins(VudoSlot slot, SlotVirtual record) => slot.GetAllAttachedCoins()
        .Zip(record.PlacedVudoIndexes, record.VudoUsageTypes)
        .TakeWhile(static place => place is { First.vudoUsageType: VudoUsageType.InGameVudo, Third: VudoUsageType.InGameVudo } && place.First.vudoIndex == place.Second)
        .Count();

    void Show(VudoBase coin, VudoSlot slot)
    {
        var place = coin.MemberOfSlotPlacePoint!.Object.Transform.Position;
        var candidates = removed.FindAll(old => old.VudoIndex == coin.vudoIndex);
        if (candidates.Count == 0)
        {
            coin.SetVudoLocation(delay: 0);
            return;
        }

        var origin = candidates.MinBy(old => Vector3.DistanceSquared(old.Position, place));
        removed.Remove(origin);
        coin.Object.Transform.Position = origin.Position;
        if (origin.Position != place)
            TransferController.Instance?.MoveSpawnedVudo(slot.GetAttachedSlotSystem()!, coin, delay: 0);
    }
}
