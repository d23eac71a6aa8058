/*
 * Plans and runs the coin spawns of one deal, as steps that Dealing drives. A tutorial deal fills
 * empty slots one after another from a fixed list. An ordinary deal goes through Plan, a cut to
 * the allowed number of slots, glass, Prepare and then Deal for each entry, and may add a second
 * batch without special elements. Its spawns run side by side and are collected in spawns, which
 * Dealing clears beforehand and the planned deal waits on at its end. Each batch sets stream
 * before its first spawn, as the spawns take it along.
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

    static bool IsForTutorial => TutorialController.Instance is { IsTutorialCompleted: false, IsNewer: true };

    IEnumerator<Wait> DealForTutorial(SlotController slots)
    {
        var empty = slots.GetAllOpenedSlots().FindAll(static slot =>
            InGameElementBehaviorLookup.CanReceiveDeal(slot) && slot.CurrentActiveSlot is IPointsInSlot points && points.IsEmptyAllSlots());
        // With fewer than three such slots nothing is spawned, yet Dealing still finishes normally
        // and reports zero coins.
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
        // Keeps the first count entries: with 7 planned and 5 allowed, two go from index 5 on;
        // with 4 planned, none go. This must precede Prepare, where entries use up the deal
        // limits.
        plan.RemoveRange(Math.Min(count, plan.Count), Math.Max(0, plan.Count - count));
        var elements = new ElementDeal(Limits);
        // Glass comes before Prepare, because ChooseGroup gives no special group to an entry
        // marked with glass.
        elements.DealGlassBlockers(plan, slots);
        Prepare(plan, elements);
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
            // Slots are looked up afresh, since the first batch has changed their room. The
            // request is replaced by the number really served, which is what Report passes on.
            extraSlots = DealAgain(GetAvailableSlotsForDeal(slots), extraSlots, placements);
        }

        yield return Wait.Until(() => spawns.TrueForAll(static spawn => !spawn.IsRunning));
        placements.Report(extraSlots);
        FinishElements(slots, plan, elements);
    }

    /// <summary>
    /// Runs once the spawns have stopped. It gets the first batch's plan only, since the second
    /// batch has no elements.
    /// </summary>
    static void FinishElements(SlotController slots, List<SlotDealInfo> plan, ElementDeal elements)
    {
        if (elements.GlassBlockerCount > 0)
            GlassBlockerDealPlacement.EnsurePlayableFronts(slots.SlotSystems);

        // The limits or a retired value can leave a hidden group without its cover.
        foreach (var planned in plan.Where(static planned => planned.Cover is not null))
            (planned.slotSystem.CurrentActiveSlot as VudoSlot)?.CheckHiddenCoins();

        if (elements.GlassBlockerCount > 0 || plan.Exists(static planned => planned.Group is not null))
            ControlAndCheckManager.RecountElements();
    }

    /// <summary>A second batch onto slots that already hold coins.</summary>
    /// <returns>How many slots got one.</returns>
    int DealAgain(List<SlotSystem> available, int most, DealPlacements placements)
    {
        most = Math.Clamp(most, 1, DDADealCalculations.CalculateAndGetVudoGiveableSlotCount(available));
        var plan = Plan(available, placements, static points => !points.IsEmptyAllSlots());
        plan.RemoveAll(static planned => planned.SpawnableVudoCount == 0);
        Prepare(plan);
        // DealtVudoCount is set by Prepare, so entries that the limits cut to zero can only be
        // passed over now, and don't count towards most.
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
        // place also counts slots that are skipped below, so a skipped slot still uses up its turn
        // in the cycle of values.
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

    /// <summary>Decides what each entry really deals, so that the flights of all coins can be scheduled together.</summary>
    void Prepare(List<SlotDealInfo> plan, ElementDeal? elements = null)
    {
        foreach (var planned in plan)
        {
            planned.Group = elements?.ChooseGroup(planned);
            // Limits.Resolve counts what it grants, so it runs once per entry, in plan order, and
            // not for a group: under a difficulty limit of 6, two entries of 4 become 4 and 2.
            planned.DealtVudoCount = planned.Group?.count ?? Limits.Resolve(planned.SpawnableVudoCount, planned.VudoIndex);
            if (planned.Group is { vudoUsageType: VudoUsageType.HiddenVudo })
                planned.Cover = elements!.ChooseCover();
        }

        // A cover comes after its group on the same slot, so its coins are added: a group of 4
        // with 2 on top is entered as 6.
        stream = new CoinStream(plan.Select(static planned => (planned.slotSystem, planned.DealtVudoCount + (planned.Cover?.count ?? 0))));
    }

    void Deal(SlotDealInfo planned, DealPlacements placements)
    {
        if (planned.Group is null)
            Spawn(planned.slotSystem, planned.VudoIndex, planned.DealtVudoCount);
        else
            spawns.Add(StartSequence(SpawnGroup(planned.slotSystem, planned.Group, planned.Cover)));

        planned.isDealedToSlot = true;
        // A placement counts only if coins were dealt and neither glass nor shutters lie over
        // them; an entry that the limits cut to zero thus stays out of the report.
        if (planned is { DealtVudoCount: > 0, hasGlassBlocker: false, Group: null or { vudoUsageType: not VudoUsageType.ShutteredVudo } })
            placements.Count(planned);
    }

    IEnumerator<Wait> SpawnGroup(SlotSystem slot, PlacedCoinsOnSlot group, PlacedCoinsOnSlot? cover)
    {
        var spawn = StartSequence(SpawnManager.Instance!.COR_SpawnBundle(
            slot, group, VudoSpawnReason.ByDeal, isCurrent: () => !GameDataContainer.Instance.IsClosed(group.vudoIndex), stream: stream));
        ControlAndCheckManager.RecountElements();
        if (group.vudoUsageType == VudoUsageType.StickedVudo)
            AudioEnum.StickedVudoSpawn.Raise();

        // The cover waits for the whole group, so that it ends up on top.
        yield return spawn;
        if (cover is not null)
            yield return Spawn(slot, cover.vudoIndex, cover.count);
    }

    /// <summary>Starts one slot's spawn, one coin per frame. It stops if the value is retired meanwhile.</summary>
    Sequence Spawn(SlotSystem slot, int vudoIndex, int count)
    {
        var spawn = StartSequence(SpawnManager.Instance!.COR_Spawn(
            slot, VudoUsageType.InGameVudo, VudoSpawnReason.ByDeal, vudoIndex, count, isCurrent: () => !GameDataContainer.Instance.IsClosed(vudoIndex), stream: stream));
        spawns.Add(spawn);
        return spawn;
    }
}
