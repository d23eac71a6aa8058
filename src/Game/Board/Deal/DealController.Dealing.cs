/*
 * Runs a deal as a sequence of waits, either the fixed tutorial coins or a planned deal. A planned
 * deal draws up one entry per slot, trims the list, resolves each count against the limits and
 * then starts a spawn for each entry. The coin stream must be built from the final counts before
 * the first spawn, because Spawn hands on whatever the field holds. Started spawns gather in one
 * list, which the planned deal waits on before it reports.
 */
using Quenmarsh.Vellacor.Utility;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Plans a deal and spawns its coins.</summary>
partial class DealController
{
    const int ShufflesPerSlot = 2;

    /// <summary>The fixed coins of the tutorial deal.</summary>
    static readonly (int VudoIndex, int Count)[] tutorialCoins = [(2, 5), (1, 4), (2, 4)];

    readonly List<Sequence> spawns = [];

    CoinStream? stream;

    /// <summary>
    /// False also when there is no tutorial controller, as null fails the pattern.
    /// </summary>
    static bool IsForTutorial => TutorialController.Instance is { IsTutorialCompleted: false, IsNewer: true };

    IEnumerator<Wait> DealForTutorial(SlotController slots)
    {
        var empty = slots.GetAllOpenedSlots().FindAll(static slot =>
            InGameElementBehaviorLookup.CanReceiveDeal(slot) && slot.CurrentActiveSlot is IPointsInSlot points && points.IsEmptyAllSlots());
        // Zip stops at the shorter list, so with two empty slots the third bundle would be dropped
        // silently; nothing is dealt instead.
        if (empty.Count < tutorialCoins.Length)
            yield break;

        stream = new CoinStream(empty.Zip(tutorialCoins, static (slot, coins) => (slot, coins.Count)));
        foreach (var (slot, (vudoIndex, count)) in empty.Zip(tutorialCoins))
            yield return Spawn(slot, vudoIndex, count);
    }

    IEnumerator<Wait> DealAsPlanned(SlotController slots)
    {
        var extraSlots = DDADealCalculations.GetExtraDealToSlotCount();
        var placements = new DealPlacements();
        var available = GetAvailableSlotsForDeal(slots);
        var count = DDADealCalculations.CalculateAndGetVudoGiveableSlotCount(available);
        AudioEnum.Deal.Raise();
        var plan = Plan(available, placements);
        // Cut only after planning, so the placements see the full plan. With 5 entries and a count
        // of 3 the last two go; with a count of 7 the range is (5, 0) and nothing does.
        plan.RemoveRange(Math.Min(count, plan.Count), Math.Max(0, plan.Count - count));
        Prepare(plan);
        foreach (var planned in plan)
        {
            if (planned.SpawnableVudoCount > 0)
                EventTypes.SNAPSHOT_INGAME.Raise();

            (planned.slotSystem.CurrentActiveSlot as IVudoOffer)?.DeleteVirtualVudoOfferReward();
            Deal(planned, placements);
        }

        if (extraSlots != 0)
        {
            yield return FlightTime;
            // The slots are looked up anew because the first batch took places. From here on the
            // number means slots served, not slots asked for.
            extraSlots = DealAgain(GetAvailableSlotsForDeal(slots), extraSlots, placements);
        }

        yield return Wait.Until(() => spawns.TrueForAll(static spawn => !spawn.IsRunning));
        placements.Report(extraSlots);
    }

    /// <summary>A second batch onto slots that already hold coins.</summary>
    /// <returns>How many slots got one.</returns>
    int DealAgain(List<SlotSystem> available, int most, DealPlacements placements)
    {
        most = Math.Clamp(most, 1, DDADealCalculations.CalculateAndGetVudoGiveableSlotCount(available));
        var plan = Plan(available, placements, static points => !points.IsEmptyAllSlots());
        plan.RemoveAll(static planned => planned.SpawnableVudoCount == 0);
        Prepare(plan);
        // Slots whose count the limits cut to 0 don't use up the quota: counts 3, 0, 2, 4 with a
        // quota of 2 serve the first and third.
        var served = plan.Where(static planned => planned.DealtVudoCount > 0).Take(most).ToList();
        foreach (var planned in served)
            Deal(planned, placements);

        return served.Count;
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
            // The place counts skipped slots too: if the first of three is skipped, the others ask
            // with 1 and 2.
            plan.Add(new SlotDealInfo(slot, count, DealGetSpawnableVudoInfo.CalculateAndGetSpawnableVudoInfo(place, withDifficulty: true)));
        }

        placements.Place(plan, available);
        return plan;
    }

    void Prepare(List<SlotDealInfo> plan)
    {
        foreach (var planned in plan)
            planned.DealtVudoCount = Limits.Resolve(planned.SpawnableVudoCount, planned.VudoIndex);

        // Built after the loop, since DealtVudoCount is 0 until resolved. Spawns already running
        // keep the stream they were given.
        stream = new CoinStream(plan.Select(static planned => (planned.slotSystem, planned.DealtVudoCount)));
    }

    void Deal(SlotDealInfo planned, DealPlacements placements)
    {
        Spawn(planned.slotSystem, planned.VudoIndex, planned.DealtVudoCount);
        // Marked even when no coins were dealt, though only entries with coins are counted.
        planned.isDealedToSlot = true;
        if (planned.DealtVudoCount > 0)
            placements.Count(planned);
    }

    /// <summary>Starts one slot's spawn, one coin per frame. It stops if the value is retired meanwhile.</summary>
    Sequence Spawn(SlotSystem slot, int vudoIndex, int count)
    {
        // The check is a lambda, so it reads the value's state whenever it is asked, not just at
        // the start.
        var spawn = StartSequence(SpawnManager.Instance!.COR_Spawn(
            slot, VudoUsageType.InGameVudo, VudoSpawnReason.ByDeal, vudoIndex, count, isCurrent: () => !GameDataContainer.Instance.IsClosed(vudoIndex), stream: stream));
        spawns.Add(spawn);
        return spawn;
    }
}
