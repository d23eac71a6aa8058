/*
 * Carries out a finished plan as a sequence. The old coins leave their slots first, then the new
 * ones are written to the level record, and only then are they spawned bundle by bundle.
 * IsShuffling is true from the first step until the settling pause is over. ShuffleButtonClicked
 * starts the sequence, and a change to the main menu or to another table stops it.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The shuffle animation: coins whirl into the middle of the board and fly to their new slots.</summary>
partial class ShuffleController
{
    const float WhirlSeconds = 0.3f;

    /// <summary>The first coins fly out while the last ones are still flying in.</summary>
    const float RespawnDelaySeconds = 0.22f;

    const float SettleSeconds = 0.5f;

    IEnumerator<Wait> ShuffleSequence(
        SlotController table, List<SlotSystem> slots, List<ShufflePlacement> placements, ShuffleLocation shuffleLocation, bool rvAdWatched)
    {
        IsShuffling = true;
        try
        {
            EventTypesBooster.BOOSTER_SHUFFLE_STARTED.Raise();
            // The mean of the slot positions. The count can't be zero, because a plan exists only
            // if each bundle found a slot.
            var middle = slots.Aggregate(Vector3.Zero, static (sum, slot) => sum + slot.Object.Transform.Position) / slots.Count;
            slots.ForEach(slot => RemoveCoins(slot, middle));
            // Must follow RemoveCoins, which has each slot saved without its playable coins, and
            // precede the first wait.
            WriteToLevelRecord(table, placements);
            // Lists the bundles in the order in which the loop below spawns them; all spawns share
            // this one stream.
            var stream = new CoinStream(placements.Select(static placement => (placement.Slot, placement.Bundle.count)), RespawnDelaySeconds) { From = middle };
            foreach (var (slot, bundle) in placements)
            {
                AudioEnum.Shuffle.Raise();
                yield return StartSequence(SpawnManager.Instance!.COR_SpawnBundle(slot, bundle, VudoSpawnReason.ByShuffle, stream: stream));
            }

            slots.ForEach(static slot => (slot.CurrentActiveSlot as VudoSlot)?.CheckHiddenCoins());
            if (table.RemoveClearedGlass() is { IsRunning: true } reveal)
                yield return reveal;

            table.FetchSaveableSlotsList();
            yield return SettleSeconds;
            if (Config is { IngameElementDeal: true })
                EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();
        }
        finally
        {
            // Runs on an exception or an early disposal too, so the flag doesn't stay set. The
            // completion event below is raised only after a full run, and not for play on or
            // revive.
            IsShuffling = false;
            EventTypesBooster.BOOSTER_SHUFFLE_ENDED.Raise();
        }

        if (shuffleLocation == ShuffleLocation.Shuffle)
            EventTypes.SHUFFLE_COMPLETE.Raise(new ShuffleCompleteEventParameters(rvAdWatched));
    }

    static void RemoveCoins(SlotSystem slot, Vector3 middle)
    {
        (slot.CurrentActiveSlot as IVudoOffer)?.DeleteVirtualVudoOfferReward();
        // The copy is needed because the loop takes coins off the slot it reads from. Coins
        // outside the playable area stay.
        foreach (var coin in ((IPointsInSlot)slot.CurrentActiveSlot!).GetAllAttachedCoins().Where(InGameElementBehaviorLookup.IsVudoInPlayableArea).ToList())
        {
            coin.Attachment?.Release(coin);
            coin.RemoveFromSlot(setParentNull: false);
            // The coin has already left its slot, so it is destroyed only once the whirl ends.
            coin.VudoMovement.WhirlTo(middle, WhirlSeconds).OnComplete(coin.DestroySequence);
        }

        slot.CurrentActiveSlot.OnSlotSave();
    }

    /// <summary>Writes the result into the level record up front, so quitting mid-animation keeps the paid shuffle.</summary>
    static void WriteToLevelRecord(SlotController table, List<ShufflePlacement> placements)
    {
        foreach (var (slot, bundle) in placements)
        {
            var saved = GlobalVariables.CurrentLevelData.GetSlot(table.SlotSystems.IndexOf(slot));
            saved.AddCounters(bundle);
            // The record holds one entry per coin, so a bundle of 3 adds three to each of these
            // lists. The four calls must stay together to keep the entries aligned.
            for (var i = 0; i < bundle.count; i++)
            {
                saved.AddPlacedVudoIndex(bundle.vudoIndex);
                saved.AddVudoUsageTypes(bundle.vudoUsageType);
                saved.AddGUID(bundle.guiid ?? SpawnManager.NoGroup);
                saved.AddVudoShutterState(bundle.shutterState);
            }
        }
    }
}
