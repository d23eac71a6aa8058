namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Applies the difficulty engine's placements to one deal: some slots get their top value, others
/// a different one. Entries only swap slots, so the coins dealt stay the same.
/// </summary>
sealed class DealPlacements
{
    readonly Kind correct = new(DDADealCalculations.GetCorrectVudoPlacementPossibility());
    readonly Kind wrong = new(DDADealCalculations.GetWrongVudoPlacementPossibility());

    /// <summary>Sets how many placements the next batch may make.</summary>
    public void Allow(int slots)
    {
        correct.Left = correct.Percentage * slots / 100;
        wrong.Left = wrong.Percentage * slots / 100;
    }

    public void Place(List<SlotDealInfo> plan, List<SlotSystem> slots)
    {
        correct.Place(plan, slots, static (values, slot, top) =>
            values.Where(value => value.VudoIndex == top).Select(static value => Take(value.Waiting, static _ => true)).FirstOrDefault());
        wrong.Place(plan, slots, static (values, slot, top) =>
            values.Where(value => value.VudoIndex != top)
                .Select(value => Take(value.Waiting, planned => planned.slotSystem != slot))
                .FirstOrDefault(static found => found is not null));
    }

    /// <summary>Counts an entry that dealt at least one coin.</summary>
    public void Count(SlotDealInfo dealt)
    {
        correct.Count(dealt);
        wrong.Count(dealt);
    }

    /// <summary>Reports the applied placements to the difficulty engine.</summary>
    public void Report(int extraSlots)
    {
        if (DDAController.Instance is not { } difficulty)
            return;

        if (correct.Applied > 0)
            difficulty.RaiseLuckyDropDDAEvaluationEventIfApplied(correct.Percentage);

        if (wrong.Applied > 0)
            difficulty.RaiseDiffDropDDAEvaluationEventIfApplied(wrong.Percentage);

        if (extraSlots > 0)
            difficulty.RaiseExtraDealDDAEvaluationEvent(extraSlots);
    }

    static SlotDealInfo? Take(Queue<SlotDealInfo> waiting, Func<SlotDealInfo, bool> fits)
    {
        while (waiting.TryDequeue(out var planned))
        {
            if (!planned.isDealedToSlot && fits(planned))
                return planned;
        }

        return null;
    }

    /// <summary>Planned coins of one value, in the order of the plan.</summary>
    sealed record Value(int VudoIndex, Queue<SlotDealInfo> Waiting);

    sealed class Kind(int percentage)
    {
        readonly HashSet<SlotDealInfo> placed = [];

        public int Percentage => percentage;

        /// <summary>Slots that may still be chosen.</summary>
        public int Left { get; set; }

        public int Applied { get; private set; }

        public void Place(List<SlotDealInfo> plan, List<SlotSystem> slots, Func<List<Value>, SlotSystem, int, SlotDealInfo?> choose)
        {
            var values = plan.GroupBy(static planned => planned.VudoIndex).Select(static value => new Value(value.Key, new(value))).ToList();
            foreach (var slot in slots)
            {
                if (Left < 1)
                    return;

                if ((slot.CurrentActiveSlot as IPointsInSlot)?.GetLastFullSlotPlacePoint()?.attachedVudo is not { } top
                    || choose(values, slot, top.vudoIndex) is not { } chosen)
                    continue;

                Exchange(plan, chosen, slot);
                placed.Add(chosen);
                Left--;
            }
        }

        public void Count(SlotDealInfo dealt) => Applied += placed.Contains(dealt) ? 1 : 0;

        static void Exchange(List<SlotDealInfo> plan, SlotDealInfo chosen, SlotSystem slot)
        {
            if (plan.Find(planned => planned != chosen && planned.slotSystem == slot) is { } other)
                other.slotSystem = chosen.slotSystem;

            chosen.slotSystem = slot;
            chosen.isDealedToSlot = true;
        }
    }
}
