/*
 * Turns the bundles taken off the board into a new list for the shuffle planner. Ordinary coins of
 * equal value are merged into full stacks up to a limit, while the special kinds are only cut to
 * their maximum numbers. Kinds not selected here are absent from the result, so the caller keeps
 * shuttered bundles apart. The order of the list matters, since the planner tries slots by a
 * bundle's position.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Regroups the shuffled coins into as many full stacks as allowed and leaves the other bundles as they are.</summary>
public static class CoinsReOrganizationController
{
    const int FullStack = SlotPlan.Places;
    const int MaxStacks = 999;

    /// <param name="maxMergeableSlotPercent">The share of the opened slots that may hold a full stack.</param>
    public static List<PlacedCoinsOnSlot> ReOrganizeCoins(
        IReadOnlyList<PlacedCoinsOnSlot> vudoBundlesValues,
        int maxMergeableSlotPercent,
        int maxHiddenVudoGroupCount,
        int maxRainbowVudoCount,
        int maxStickedVudoGroupCount,
        int maxIcedVudoGroupCount)
    {
        IEnumerable<PlacedCoinsOnSlot> Of(VudoUsageType type) => vudoBundlesValues.Where(bundle => bundle.vudoUsageType == type);

        // The limit counts groups, not bundles, so a group that spans several bundles is kept or
        // dropped whole. Bundles without an id count as one group.
        IEnumerable<PlacedCoinsOnSlot> Groups(VudoUsageType type, int most) =>
            Of(type).GroupBy(static bundle => bundle.guiid).Take(most).SelectMany(static group => group);

        List<PlacedCoinsOnSlot> special =
        [
            .. Groups(VudoUsageType.IcedVudo, maxIcedVudoGroupCount),
            .. Groups(VudoUsageType.HiddenVudo, maxHiddenVudoGroupCount),
            .. Groups(VudoUsageType.StickedVudo, maxStickedVudoGroupCount),
            .. Of(VudoUsageType.Rainbow).Take(maxRainbowVudoCount),
        ];
        var ordinary = Of(VudoUsageType.InGameVudo).ToList();
        var full = ordinary.FindAll(static bundle => bundle.count == FullStack);
        var missing = MaxFullStacks(maxMergeableSlotPercent) - full.Count;
        // With the allowance already used up nothing is merged, and the loose bundles keep their
        // order.
        if (missing <= 0)
            return [.. full.OrderBy(static bundle => bundle.vudoIndex), .. special, .. ordinary.Where(static bundle => bundle.count < FullStack)];

        var (stacks, rest) = Stack(ordinary, missing);
        return
        [
            .. stacks.OrderByDescending(static bundle => bundle.vudoIndex),
            .. special,
            .. rest.OrderByDescending(static bundle => bundle.vudoIndex).ThenByDescending(static bundle => bundle.count),
        ];
    }

    /// <summary>
    /// Rounds up, so 25 percent of 10 opened slots gives 3, and even 0 percent allows one stack.
    /// </summary>
    static int MaxFullStacks(int percent) =>
        Math.Clamp((int)Math.Ceiling(percent / 100.0 * GetSetPlayerDataValues.GetOpenedSlotCount()), 1, MaxStacks);

    /// <summary>Stacks the lowest values first, as they block the board most.</summary>
    static (List<PlacedCoinsOnSlot> Stacks, List<PlacedCoinsOnSlot> Loose) Stack(List<PlacedCoinsOnSlot> ordinary, int most)
    {
        List<PlacedCoinsOnSlot> stacks = [];
        List<PlacedCoinsOnSlot> rest = [];
        foreach (var value in ordinary.GroupBy(static bundle => bundle.vudoIndex).OrderBy(static value => value.Key))
        {
            // Limited both by the coins of this value and by the stacks still allowed.
            var made = Math.Min(value.Sum(static bundle => bundle.count) / FullStack, most - stacks.Count);
            for (var i = 0; i < made; i++)
                stacks.Add(new PlacedCoinsOnSlot { vudoIndex = value.Key, count = FullStack, guiid = SpawnManager.NoGroup });

            var used = made * FullStack;
            foreach (var bundle in value)
            {
                // Takes the stacked coins out of the bundles in turn, changing their counts in
                // place. If a full stack were 10, bundles of 4, 5 and 3 would give up 4, 5 and 1,
                // and the last would stay with 2 coins.
                var taken = Math.Min(used, bundle.count);
                used -= taken;
                bundle.count -= taken;
                if (bundle.count > 0)
                    rest.Add(bundle);
            }
        }

        return (stacks, rest);
    }
}
