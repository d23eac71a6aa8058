namespace Quenmarsh.Vellacor.Endless;

/// <summary>Finds a slot for every bundle of a shuffle.</summary>
public sealed class ShufflePlacementPlan
{
    const int MaxAlternativePlacementAttempts = 4096;

    /// <summary>Coins without rules of their own, such as bombs, need a little more room than just theirs.</summary>
    const int LeastRoomForOthers = 2;

    readonly IReadOnlyList<SlotSystem> slots;
    readonly IReadOnlyList<PlacedCoinsOnSlot> bundles;

    /// <summary>The free places of each slot. Everything in front of the glass is taken off it first.</summary>
    readonly int[] room;

    /// <summary>How many slots would take each bundle.</summary>
    readonly int[] destinations;

    /// <summary>The slot of each bundle, as its place in the list.</summary>
    readonly int[] chosen;

    int attemptsLeft = MaxAlternativePlacementAttempts;

    ShufflePlacementPlan(IReadOnlyList<SlotSystem> slots, IReadOnlyList<PlacedCoinsOnSlot> bundles)
    {
        (this.slots, this.bundles) = (slots, bundles);
        room = [.. slots.Select(static slot => new SlotContents(slot).Room)];
        destinations = [.. bundles.Select(bundle => slots.Index().Count(slot => CanPlace(slot.Item, bundle, room[slot.Index])))];
        chosen = new int[bundles.Count];
    }

    /// <summary>Each bundle goes to the first slot, from its own turn on, that has room and takes it.</summary>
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
        remainingSpace >= Math.Max(GetRequiredSpace(slot, bundle), LeastRoomFor(bundle.vudoUsageType))
        && InGameElementBehaviorLookup.CanShuffleVudoIntoSlot(slot, bundle.vudoIndex, bundle.vudoUsageType);

    static int LeastRoomFor(VudoUsageType type)
    {
        if (InGameElementBehaviorLookup.TryGet(type, out var behavior))
            return behavior.Booster.MinimumEmptySlotCountForShuffle;

        return type == VudoUsageType.InGameVudo ? 0 : LeastRoomForOthers;
    }

    /// <summary>The choosiest bundles first, and of these the largest.</summary>
    bool PlaceGreedily()
    {
        int[] free = [.. room];
        foreach (var position in Enumerable.Range(0, bundles.Count).OrderBy(i => destinations[i]).ThenByDescending(i => bundles[i].count))
        {
            var slot = Turns(position).FirstOrDefault(slot => CanPlace(slots[slot], bundles[position], free[slot]), -1);
            if (slot < 0)
                return false;

            chosen[position] = slot;
            free[slot] -= GetRequiredSpace(slots[slot], bundles[position]);
        }

        return true;
    }

    /// <summary>Goes back and tries other slots for the bundles before, until all fit or the attempts are used up.</summary>
    bool TryAlternativePlacements(int position, int[] free)
    {
        if (position == bundles.Count)
            return true;

        foreach (var slot in Turns(position))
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

    /// <summary>Every slot once, beginning at the bundle's own turn.</summary>
    IEnumerable<int> Turns(int position) => Enumerable.Range(position, slots.Count).Select(turn => turn % slots.Count);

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
