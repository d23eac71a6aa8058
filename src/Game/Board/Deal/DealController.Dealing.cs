using Quenmarsh.Vellacor.Utility;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>How the coins come onto the slots.</summary>
partial class DealController
{
    const int ShufflesPerSlot = 2;

    /// <summary>The first deal of a new player who is led through the game.</summary>
    static readonly (int VudoIndex, int Count)[] tutorialCoins = [(2, 5), (1, 4), (2, 4)];

    readonly List<Sequence> spawns = [];

    static bool IsForTutorial => TutorialController.Instance is { IsTutorialCompleted: false } tutorial && tutorial.GetTutorialVariant() >= 2;

    IEnumerator<Wait> DealForTutorial(SlotController slots)
    {
        var empty = slots.GetAllOpenedSlots().FindAll(static slot =>
            InGameElementBehaviorLookup.CanReceiveDeal(slot) && slot.CurrentActiveSlot is IPointsInSlot points && points.IsEmptyAllSlots());
        if (empty.Count < tutorialCoins.Length)
            yield break;

        foreach (var (slot, (vudoIndex, count)) in empty.Zip(tutorialCoins))
            yield return Spawn(slot, vudoIndex, count);
    }

    IEnumerator<Wait> DealAsPlanned(SlotController slots)
    {
        var extraSlots = DDADealCalculations.GetExtraDealToSlotCount();
        var placements = new DealPlacements();
        var available = GetAvailableSlotsForDeal(slots);
        var count = DDADealCalculations.CalculateAndGetVudoGiveableSlotCount(available);
        AudioEventManager.Instance?.Raise(null, AudioEnum.Deal);
        foreach (var planned in Plan(available, placements).Take(count))
        {
            if (planned.SpawnableVudoCount > 0)
                Raise(EventTypes.SNAPSHOT_INGAME);

            (planned.slotSystem.CurrentActiveSlot as IVudoOffer)?.DeleteVirtualVudoOfferReward();
            Deal(planned, placements);
        }

        if (extraSlots > 0)
        {
            yield return FlightTime;
            extraSlots = DealAgain(GetAvailableSlotsForDeal(slots), extraSlots, placements);
        }

        yield return Wait.Until(() => spawns.TrueForAll(static spawn => !spawn.IsRunning));
        placements.Report(extraSlots);
    }

    /// <summary>A second batch onto slots that already hold coins.</summary>
    /// <returns>How many slots got one.</returns>
    int DealAgain(List<SlotSystem> available, int most, DealPlacements placements)
    {
        most = Math.Min(most, DDADealCalculations.CalculateAndGetVudoGiveableSlotCount(available));
        var served = 0;
        foreach (var planned in Plan(available, placements, static points => !points.IsEmptyAllSlots()))
        {
            if (served < most && planned.SpawnableVudoCount > 0 && Deal(planned, placements) > 0)
                served++;
        }

        return served;
    }

    /// <summary>Every slot gets a value and a number of coins; the order is random, the values take turns.</summary>
    static List<SlotDealInfo> Plan(List<SlotSystem> available, DealPlacements placements, Func<IPointsInSlot, bool>? isServed = null)
    {
        placements.Allow(available.Count);
        available.ShuffleList(ShufflesPerSlot * available.Count);
        var plan = new List<SlotDealInfo>();
        foreach (var (place, slot) in available.Index())
        {
            if (slot.CurrentActiveSlot is not IPointsInSlot points || isServed?.Invoke(points) == false)
                continue;

            var count = DealCalculations.CalculateSpawnableVudoCount(points.GetEmptySlotPlacePointCount());
            plan.Add(new SlotDealInfo(slot, count, DealGetSpawnableVudoInfo.CalculateAndGetSpawnableVudoInfo(place, withDifficulty: true)));
        }

        placements.Place(plan, available);
        return plan;
    }

    /// <returns>How many coins the slot really gets.</returns>
    int Deal(SlotDealInfo planned, DealPlacements placements)
    {
        var count = Limits.Resolve(planned.SpawnableVudoCount, planned.VudoIndex);
        Spawn(planned.slotSystem, planned.VudoIndex, count);
        planned.isDealedToSlot = true;
        if (count > 0)
            placements.Count(planned);

        return count;
    }

    /// <summary>The coins of several slots come side by side, one a frame each.</summary>
    Sequence Spawn(SlotSystem slot, int vudoIndex, int count)
    {
        var spawn = StartSequence(SpawnManager.Instance!.COR_Spawn(slot, VudoUsageType.InGameVudo, VudoSpawnReason.ByDeal, vudoIndex, count));
        spawns.Add(spawn);
        return spawn;
    }
}
