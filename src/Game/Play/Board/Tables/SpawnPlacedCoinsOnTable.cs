namespace Quenmarsh.Vellacor.Endless;

/// <summary>Puts the saved coins on a new table, slot by slot. A slot takes taps as soon as its coins lie there.</summary>
public static class SpawnPlacedCoinsOnTable
{
    /// <param name="isCurrent">Checked before and after each slot; false stops the placement.</param>
    public static IEnumerator<Wait> COR_SpawnPlacedCoins(SlotController slotController, Func<bool>? isCurrent = null) =>
        Spawn(slotController, GlobalVariables.CurrentLevelData.Slots, static index => index, isCurrent);

    /// <summary>The coins as they lay at the last checkpoint.</summary>
    public static IEnumerator<Wait> COR_SpawPlacedCoinsFromCheckpoint(SlotController slotController) =>
        Spawn(slotController, GlobalVariables.CurrentLevelData.SlotInitialDatasForCheckpoint, OpenedValue, null);

    /// <param name="isCurrent">Checked before each slot and group; false stops the placement.</param>
    /// <param name="onCompleted">Runs only if the placement reached its end.</param>
    public static IEnumerator<Wait> COR_SpawnChallengeModeCoins(
        ChallengeLevelTablePropertiesScriptable selectedLevel, SlotController slotController, Func<bool> isCurrent, Action onCompleted)
    {
        AudioEnum.Deal.Raise();
        foreach (var (slot, initial) in slotController.SlotSystems.Zip(selectedLevel.SlotInitialValues))
        {
            foreach (var group in initial.PlacedCoinsOnSlot ?? [])
            {
                if (!isCurrent())
                    yield break;

                yield return slotController.Run(
                    SpawnManager.Instance!.COR_SpawnBundle(slot, WithGroupId(group), VudoSpawnReason.ByCreatingLevel, isCurrent: isCurrent));
            }

            if (!isCurrent())
                yield break;

            slot.SlotOpened.SetIsClickable(true);
        }

        onCompleted();
    }

    /// <summary>Brings the coins of a slot that the tutorial has kept closed until now.</summary>
    public static void SpawnLater(SlotSystem slot, SlotVirtual saved)
    {
        for (var i = 0; i < saved.PlacedVudoIndexes.Count; i++)
            SpawnCoin(slot, slot, saved, i, static index => index, spawnInSlot: false, stream: null);

        (slot.CurrentActiveSlot as VudoSlot)?.AddAttachments(saved);
    }

    static IEnumerator<Wait> Spawn(SlotController slotController, List<SlotVirtual> records, Func<int, int> valueOf, Func<bool>? isCurrent)
    {
        Sequence? lastSpawn = null;
        var stream = new CoinStream(slotController.SlotSystems.Zip(records, static (slot, saved) => (slot, saved.PlacedVudoIndexes.Count)));
        var isTutorial = TutorialController.Instance is { IsTutorialCompleted: false, IsNewer: true };
        if (!isTutorial)
            AudioEnum.Deal.Raise();

        for (var i = 0; i < records.Count && i < slotController.SlotSystems.Count; i++)
        {
            if (isCurrent?.Invoke() == false)
                yield break;

            var (slot, saved) = (slotController.SlotSystems[i], records[i]);
            if (slot.IsValidSlotType(SlotType.SlotOpened, SlotType.SlotRentable))
            {
                var spawnInSlot = isTutorial || IsProtected(saved);
                for (var k = 0; k < saved.PlacedVudoIndexes.Count; k++)
                    lastSpawn = SpawnCoin(slotController, slot, saved, k, valueOf, spawnInSlot, stream);

                (slot.CurrentActiveSlot as VudoSlot)?.AddAttachments(saved);
            }

            yield return lastSpawn is null ? Wait.NextFrame : lastSpawn;
            if (isCurrent?.Invoke() == false)
                yield break;

            slot.SlotOpened.SetIsClickable(true);
        }

        // A save can be made between a move and the reveal or break that follows it.
        foreach (var holder in slotController.SlotSystems.Select(static slot => slot.CurrentActiveSlot).OfType<VudoSlot>())
        {
            holder.RepairIcedCoins();
            holder.RepairLockedCoins(id => records.Exists(saved => HoldsKey(saved, id)));
            holder.CheckHiddenCoins();
        }

        slotController.RemoveClearedGlass();
    }

    static Sequence SpawnCoin(
        Component owner, SlotSystem slot, SlotVirtual saved, int place, Func<int, int> valueOf, bool spawnInSlot, CoinStream? stream) =>
        owner.Run(SpawnManager.Instance!.COR_Spawn(
            slot, saved.VudoUsageTypes[place], VudoSpawnReason.ByCreatingLevel, valueOf(saved.PlacedVudoIndexes[place]), 1, spawnInSlot,
            saved.GetGUIID(place), shutterState: saved.GetVudoShutterState(place), stream: stream));

    /// <summary>Locks and keys keep the id that pairs them; other special groups get one of their own.</summary>
    static PlacedCoinsOnSlot WithGroupId(PlacedCoinsOnSlot group)
    {
        var copy = BuiltInSetups.Clone(group);
        copy.guiid = group.vudoUsageType switch
        {
            VudoUsageType.InGameVudo => SpawnManager.NoGroup,
            VudoUsageType.Rainbow => SpawnManager.RainbowGroup,
            VudoUsageType.LockedVudo or VudoUsageType.KeyVudo => group.guiid,
            _ => Guid.NewGuid().ToString(),
        };
        return copy;
    }

    static bool HoldsKey(SlotVirtual saved, string? id) =>
        saved.VudoUsageTypes.Index().Any(coin => coin.Item == VudoUsageType.KeyVudo && saved.GetGUIID(coin.Index) == id);

    static int OpenedValue(int vudoIndex) => vudoIndex < 0 ? vudoIndex : GameDataContainer.Instance.GetVudoByEnum(vudoIndex).vudoIndex;

    /// <summary>Coins don't fly through a closed shutter or through ice.</summary>
    static bool IsProtected(SlotVirtual saved) => saved is { HasShutter: true, shutterState: ShutterState.Closed } || saved.GetIsFrozen();
}
