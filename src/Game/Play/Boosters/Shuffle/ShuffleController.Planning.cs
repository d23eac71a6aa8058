/*
 * Works out a shuffle without touching the board, which lets CanShuffle use it as a mere test. The
 * playable coins are read as bundles, regrouped or thinned out, and handed to ShufflePlacementPlan
 * with the slots in random order. A placement counts only if HasMoveAfter accepts the simulated
 * board. The resulting slots and placements go to ShuffleSequence, which removes and spawns the
 * real coins.
 */
using Quenmarsh.Vellacor.Utility;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Plans which coins are respawned, and on which slots.</summary>
partial class ShuffleController
{
    const int MaxHiddenGroups = 2;
    const int MaxRainbowBundles = 5;
    const int MaxTiedGroups = 2;
    const int MaxIcedGroups = 2;

    /// <summary>Size limit of an ordinary bundle that isn't a full stack.</summary>
    const int MaxCoinsInBundle = 5;

    /// <summary>Share of the bundles removed when boosters are switched off.</summary>
    const float RemovedShare = 0.4f;

    const int DrawsPerSlot = 2;

    /// <summary>Slot orders to try before coins are removed to make room.</summary>
    const int SlotOrderAttempts = 4;

    /// <summary>
    /// Tries several slot orders with the same bundles, then gives up one loose bundle and starts
    /// again. Each round shortens the list, so the search ends: 3 loose bundles allow at most 4
    /// rounds of 4 orders, 16 tries. On failure the placements are empty.
    /// </summary>
    static bool TryCreateShufflePlan(SlotController table, int mergeableSlotPercent, out List<SlotSystem> slots, out List<ShufflePlacement> placements)
    {
        slots = GetShuffleSlots(table);
        var bundles = PrepareVudoBundles(slots, mergeableSlotPercent);
        do
        {
            for (var i = 0; i < SlotOrderAttempts; i++)
            {
                // Bundles are tried on slots by position, so a new slot order gives a different
                // placement.
                slots.ShuffleList(DrawsPerSlot * slots.Count);
                if (!ShufflePlacementPlan.TryCreate(slots, bundles, out placements))
                    continue;

                placements = AddNormalCoinsToPlan(slots, placements);
                // Checked after the extra coins are added, as they take up room and may create a
                // move themselves.
                if (HasMoveAfter(table, slots, placements))
                    return true;
            }
        }
        while (RemoveLowestBundle(bundles));

        placements = [];
        return false;
    }

    static List<SlotSystem> GetShuffleSlots(SlotController table) =>
        table.GetAllOpenedSlots().FindAll(static slot => !slot.IsOfferActive && InGameElementBehaviorLookup.CanShuffleSlot(slot));

    static List<PlacedCoinsOnSlot> PrepareVudoBundles(List<SlotSystem> slots, int mergeableSlotPercent)
    {
        var bundles = slots.SelectMany(TakeBundles).ToList();
        var shuttered = bundles.FindAll(static bundle => bundle.vudoUsageType == VudoUsageType.ShutteredVudo);
        // Shuttered bundles skip the regrouping, thinning and clamping, and are put back at the
        // end.
        var others = bundles.Except(shuttered).ToList();
        if (Config is { InGameBoostersActive: true })
        {
            others = CoinsReOrganizationController.ReOrganizeCoins(
                others, mergeableSlotPercent, MaxHiddenGroups, MaxRainbowBundles, MaxTiedGroups, MaxIcedGroups);
            ClampIngameVudoCount(others, clampMergeables: false);
        }
        else
        {
            others = [.. others.OrderBy(static bundle => bundle.vudoUsageType).ThenBy(static bundle => bundle.vudoIndex)];
            var taken = (int)(others.Count * RemovedShare);
            // Drops every second bundle from the low end of the sorted list. With 10 bundles taken
            // is 4, so indexes 0, 2, 4 and 6 go, and the other six follow in reverse order.
            others = [.. others.Where((_, i) => i % 2 == 1 || i >= 2 * taken).Reverse()];
            ClampIngameVudoCount(others, clampMergeables: true);
        }

        return [.. others, .. shuttered];
    }

    /// <summary>The playable bundles, bottom to top. An ice block split by glass gets a new group id.</summary>
    static List<PlacedCoinsOnSlot> TakeBundles(SlotSystem slot)
    {
        var points = (IPointsInSlot)slot.CurrentActiveSlot!;
        var first = InGameElementBehaviorLookup.GetFirstPlayableVudoOrder(slot);
        // Looks below the first playable coin for ice groups. If such a group continues above, its
        // upper part is about to move away and must not share an id with the part that stays.
        // Bundles of the same split group get the same new id.
        var newNames = points.GetAllAttachedCoins().Take(first)
            .Where(static coin => coin.vudoUsageType == VudoUsageType.IcedVudo)
            .Select(static coin => coin.guiid ?? SpawnManager.NoGroup).Distinct()
            .ToDictionary(static name => name, static _ => Guid.NewGuid().ToString());
        var bundles = points.GetVudoBundleInfos(first);
        foreach (var bundle in bundles.Where(static bundle => bundle.vudoUsageType == VudoUsageType.IcedVudo))
            bundle.guiid = newNames.GetValueOrDefault(bundle.guiid ?? SpawnManager.NoGroup, bundle.guiid!);

        return bundles;
    }

    /// <summary>Shortens bundles, stopping at the first bundle of the two newest values.</summary>
    static void ClampIngameVudoCount(List<PlacedCoinsOnSlot> bundles, bool clampMergeables)
    {
        var newest = GlobalVariables.CurrentLevelData.LastOpenedVudoNumber - 1;
        foreach (var bundle in bundles.Where(static bundle => !InGameElementBehaviorLookup.TryGet(bundle.vudoUsageType, out _)))
        {
            // Ends the whole pass, so the list order decides which bundles are shortened. With
            // LastOpenedVudoNumber at 8, the first bundle of value 7 or 6 stops it, and those
            // after it keep their size.
            if (bundle.vudoIndex == newest || bundle.vudoIndex == newest - 1)
                return;

            // Cuts a bundle of 7 to 5 coins. Full stacks survive only when clampMergeables is
            // false, which protects the stacks that ReOrganizeCoins has just built.
            if (clampMergeables || bundle.count != SlotPlan.Places)
                bundle.count = Math.Min(bundle.count, MaxCoinsInBundle);
        }
    }

    /// <summary>Removes the lowest loose bundle. False if only full stacks are left.</summary>
    static bool RemoveLowestBundle(List<PlacedCoinsOnSlot> bundles)
    {
        // Among equal values the smallest bundle goes first. Special kinds and full stacks are
        // never chosen.
        var lowest = bundles.Where(static bundle => bundle.vudoUsageType == VudoUsageType.InGameVudo && bundle.count < SlotPlan.Places)
            .OrderBy(static bundle => bundle.vudoIndex).ThenBy(static bundle => bundle.count)
            .FirstOrDefault();
        return lowest is not null && bundles.Remove(lowest);
    }

    /// <summary>Adds one ordinary coin per hidden bundle, on the next slot that accepts it.</summary>
    static List<ShufflePlacement> AddNormalCoinsToPlan(List<SlotSystem> slots, List<ShufflePlacement> placements)
    {
        var values = GameDataContainer.Instance.GetNotClosedOpenedCoins();
        if (values.Count == 0)
            return placements;

        // The room left after all placements, including later ones, so an extra coin can't take a
        // place that the plan needs.
        var free = Fill(slots, placements).ToDictionary(static filled => filled.Slot, static filled => filled.Room);
        var all = new List<ShufflePlacement>();
        foreach (var placement in placements)
        {
            all.Add(placement);
            // A hidden bundle that needs a cover already got its extra coin from
            // ShufflePlacementPlan.
            if (ShufflePlacementPlan.NeedsHiddenCover(placement.Slot, placement.Bundle)
                || !InGameElementBehaviorLookup.TryGet(placement.Bundle.vudoUsageType, out var behavior) || !behavior.Booster.AddsNormalVudoAfterShuffle)
            {
                continue;
            }

            var drawn = values[Chance.Range(0, values.Count - 1)].vudoIndex;
            var value = DealGetSpawnableVudoInfo.CalculateAndGetSpawnableVudoInfo(drawn, withDifficulty: false).vudoIndex;
            // The search begins at the bundle's own slot and wraps round: from index 3 of 5 slots
            // it goes 3, 4, 0, 1, 2. If no slot accepts the coin, it is left out.
            var turn = slots.IndexOf(placement.Slot);
            var taker = slots.Skip(turn).Concat(slots.Take(turn))
                .FirstOrDefault(slot => free[slot] > 0 && InGameElementBehaviorLookup.CanShuffleVudoIntoSlot(slot, value, VudoUsageType.InGameVudo));
            if (taker is null)
                continue;

            // Placed right after its bundle, because the list order is also the order of spawning.
            all.Add(ShufflePlacement.OfOneCoin(taker, value));
            free[taker]--;
        }

        return all;
    }

    /// <summary>A board that had room for a deal only has to keep it, so that no coins are removed for the sake of a move.</summary>
    static bool HasMoveAfter(SlotController table, List<SlotSystem> slots, List<ShufflePlacement> placements)
    {
        // Joins the slots outside the shuffle, as they are now, with the shuffled ones as planned,
        // since a move may involve both.
        var before = SlotContents.Of(table);
        var untouched = before.Where(contents => !slots.Contains(contents.Slot));
        List<SlotContents> all = [.. untouched, .. Fill(slots, placements)];
        return all.Exists(static slot => slot.IsComplete) || PossibleMoves.Exist(all) || (before.Exists(HasRoomForDeal) && all.Exists(HasRoomForDeal));
    }

    static bool HasRoomForDeal(SlotContents contents) =>
        contents is { Slot.SlotType: SlotType.SlotOpened, Room: > NoMoreMovesController.MaxFreePlaces }
        && InGameElementBehaviorLookup.IsSlotInteractionAllowed(contents.Slot);

    static List<SlotContents> Fill(List<SlotSystem> slots, List<ShufflePlacement> placements)
    {
        var filled = slots.ConvertAll(static slot => new SlotContents(slot));
        // Adds the bundles in placement order, the order in which they will be spawned. Each
        // placement's slot must be in the given list, or Find returns null and this throws.
        foreach (var placement in placements)
            filled.Find(contents => contents.Slot == placement.Slot)!.Add(placement.Bundle);

        return filled;
    }
}
