namespace Quenmarsh.Vellacor.Endless;

/// <summary>Finds a slot for every bundle of a shuffle.</summary>
public sealed class ShufflePlacementPlan
{
    const int MaxAlternativePlacementAttempts = 4096;

    /// <summary>Minimum free places for kinds without a behaviour record, such as bombs.</summary>
    const int DefaultMinRoom = 2;

    readonly IReadOnlyList<SlotSystem> slots;
    readonly IReadOnlyList<PlacedCoinsOnSlot> bundles;

    /// <summary>Free places of each slot once its playable coins are removed.</summary>
    readonly int[] room;

    /// <summary>How many slots would take each bundle.</summary>
    readonly int[] destinations;

    /// <summary>The slot index chosen for each bundle.</summary>
    readonly int[] chosen;

    int attemptsLeft = MaxAlternativePlacementAttempts;

    ShufflePlacementPlan(IReadOnlyList<SlotSystem> slots, IReadOnlyList<PlacedCoinsOnSlot> bundles)
    {
        (this.slots, this.bundles) = (slots, bundles);
        room = [.. slots.Select(static slot => new SlotContents(slot).Room)];
        destinations = [.. bundles.Select(bundle => slots.Index().Count(slot => CanPlace(slot.Item, bundle, room[slot.Index])))];
        chosen = new int[bundles.Count];
    }

    /// <summary>Places bundle i on the first slot from index i on that has room and accepts it.</summary>
    public static bool TryCreate(IReadOnlyList<SlotSystem> slots, IReadOnlyList<PlacedCoinsOnSlot> bundles, out List<ShufflePlacement> placements)
    {
        var plan = new ShufflePlacementPlan(slots, bundles);
        var isComplete = bundles.Count > 0 && !plan.destinations.Contains(0)
            && (plan.PlaceGreedily() || plan.TryAlternativePlacements(0, [.. plan.room]));
        placements = isComplete ? plan.Placements() : [];
        return isComplete;
    }

    /// <summary>A hidden coin in a coloured slot needs one of its value on top, or nothing could ever open it.</summary>
    public static bool NeedsHiddenCover(SlotSystem slot, PlacedCoinsOnSlot bundle) =>
        bundle.vudoUsageType == VudoUsageType.HiddenVudo && InGameElementsActivation.IsColoredSlotActive && slot.GetHasColoredSlot();

    static int GetRequiredSpace(SlotSystem slot, PlacedCoinsOnSlot bundle) => bundle.count + (NeedsHiddenCover(slot, bundle) ? 1 : 0);

    static bool CanPlace(SlotSystem slot, PlacedCoinsOnSlot bundle, int remainingSpace) =>
        remainingSpace >= Math.Max(GetRequiredSpace(slot, bundle), MinRoomFor(bundle.vudoUsageType))
        && InGameElementBehaviorLookup.CanShuffleVudoIntoSlot(slot, bundle.vudoIndex, bundle.vudoUsageType);

    static int MinRoomFor(VudoUsageType type)
    {
        if (InGameElementBehaviorLookup.TryGet(type, out var behavior))
            return behavior.Booster.MinimumEmptySlotCountForShuffle;

        return type == VudoUsageType.InGameVudo ? 0 : DefaultMinRoom;
    }

    /// <summary>Places the most constrained bundles first, the largest among equals.</summary>
    bool PlaceGreedily()
    {
        int[] free = [.. room];
        foreach (var position in Enumerable.Range(0, bundles.Count).OrderBy(i => destinations[i]).ThenByDescending(i => bundles[i].count))
        {
            var slot = SlotsFrom(position).FirstOrDefault(slot => CanPlace(slots[slot], bundles[position], free[slot]), -1);
            if (slot < 0)
                return false;

            chosen[position] = slot;
            free[slot] -= GetRequiredSpace(slots[slot], bundles[position]);
        }

        return true;
    }

    /// <summary>Backtracks until all bundles fit or the attempts run out.</summary>
    bool TryAlternativePlacements(int position, int[] free)
    {
        if (position == bundles.Count)
            return true;

        foreach (var slot in SlotsFrom(position))
        {
            if (--attemptsLeft < 0)
                return false;

            if (!CanPlace(slots[slot], bundles[position], free[slot]))
                continue;

            var needed = GetRequiredSpace(slots[slot], bundles[position]);
            free[slot] -= needed;
            chosen[position] = slot;
            if (TryAlternativePlacements(position + 1, free))
                return true;

            free[slot] += needed;
        }

        return false;
    }

    /// <summary>All slot indexes, rotated to start at the bundle's position.</summary>
    IEnumerable<int> SlotsFrom(int position) => Enumerable.Range(position, slots.Count).Select(turn => turn % slots.Count);

    List<ShufflePlacement> Placements()
    {
        var placements = new List<ShufflePlacement>();
        foreach (var (position, bundle) in bundles.Index())
        {
            var slot = slots[chosen[position]];
            placements.Add(new ShufflePlacement(slot, bundle));
            if (NeedsHiddenCover(slot, bundle))
                placements.Add(ShufflePlacement.OfOneCoin(slot, bundle.vudoIndex));
        }

        return placements;
    }
}
