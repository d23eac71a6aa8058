namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lays panes of glass over pairs of neighbouring slots that a deal serves.</summary>
public static class GlassBlockerDealPlacement
{
    /// <summary>Fill percentages closer than this count as equal.</summary>
    const int PercentDecimals = 3;

    /// <param name="coverage">Percentage of a slot's places; negative covers the coins that each slot holds.</param>
    /// <returns>The number of panes laid.</returns>
    public static int Apply(IEnumerable<SlotDealInfo> dealInfos, SlotController table, int maxBlockerCount, float coverage)
    {
        var candidates = dealInfos.Where(IsEligible).ToList();
        var laid = 0;
        while (laid < maxBlockerCount && FindBestHorizontalPair(candidates, Math.Min(coverage, 100)) is var (first, second))
        {
            laid += LinkSlots(first, second, table, coverage) ? 1 : 0;
            candidates.Remove(first);
            candidates.Remove(second);
        }

        return laid;
    }

    /// <summary>A pane with no coin in front of either slot could never be cleared, so it gives up the top coin of the fuller slot.</summary>
    public static void EnsurePlayableFronts(IReadOnlyList<SlotSystem> slots)
    {
        foreach (var slot in slots)
        {
            if (!TryGetLinkedSlot(slot, slots, out var partner) || slot.GetGlassBlockerFrontVudoCount() + partner.GetGlassBlockerFrontVudoCount() > 0)
                continue;

            var blocked = Math.Min(slot.GetGlassBlockerBlockedVudoCount(), partner.GetGlassBlockerBlockedVudoCount());
            var safe = Math.Clamp(Math.Max(CoinCount(slot), CoinCount(partner)) - 1, 0, blocked);
            slot.SetGlassBlockerBlockedVudoCount(safe);
            partner.SetGlassBlockerBlockedVudoCount(safe);
        }
    }

    /// <summary>Finds the other slot under a slot's pane. False unless both link to each other.</summary>
    public static bool TryGetLinkedSlot(SlotSystem slot, IReadOnlyList<SlotSystem> slots, [NotNullWhen(true)] out SlotSystem? partner)
    {
        partner = slot.GetHasGlassBlocker() ? slots.ElementAtOrDefault(slot.GetGlassBlockerLinkedSlotIndex()) : null;
        return partner is not null && partner != slot && partner.GetGlassBlockerId() == slot.GetGlassBlockerId()
            && slots.ElementAtOrDefault(partner.GetGlassBlockerLinkedSlotIndex()) == slot;
    }

    static bool IsEligible(SlotDealInfo entry) =>
        entry is { SpawnableVudoCount: >= 1, slotSystem.SlotType: SlotType.SlotOpened } && CoinCount(entry.slotSystem) > 0
        && SlotInGameElementCompatibility.IsFreeOfSlotElements(entry.slotSystem);

    static (SlotDealInfo First, SlotDealInfo Second)? FindBestHorizontalPair(List<SlotDealInfo> candidates, float coverage)
    {
        var pairs = (from first in candidates
                     from second in candidates
                     where first.slotSystem.SlotOpened.y == second.slotSystem.SlotOpened.y
                         && first.slotSystem.SlotOpened.x + 1 == second.slotSystem.SlotOpened.x
                     select (first, second)).ToList();
        return pairs.Count == 0 ? null : pairs.MaxBy(pair => (Score(pair.first.slotSystem, pair.second.slotSystem, coverage), Chance.Value));
    }

    /// <summary>
    /// Higher is better: first the number of slots filled exactly to the coverage; with one such slot the other's fill; with none,
    /// how close both are to the coverage.
    /// </summary>
    static (int Matching, float Fit) Score(SlotSystem first, SlotSystem second, float coverage)
    {
        if (coverage < 0)
            return default;

        var (a, b) = (OffsetFromCoverage(first), OffsetFromCoverage(second));
        var matching = (a == 0 ? 1 : 0) + (b == 0 ? 1 : 0);
        return (matching, matching == 0 ? -MathF.Abs(a) - MathF.Abs(b) : a + b);

        float OffsetFromCoverage(SlotSystem slot) => MathF.Round(100f * CoinCount(slot) / slot.SlotOpened.slots.Count - coverage, PercentDecimals);
    }

    static bool LinkSlots(SlotDealInfo first, SlotDealInfo second, SlotController table, float coverage)
    {
        var (a, b) = (first.slotSystem, second.slotSystem);
        var (blockedA, blockedB) = (CoinCount(a), CoinCount(b));
        if (coverage >= 0)
            blockedA = blockedB = (int)MathF.Ceiling(Math.Min(coverage, 100) * Math.Min(a.SlotOpened.slots.Count, b.SlotOpened.slots.Count) / 100);
        if (blockedA <= 0 || blockedB <= 0)
            return false;

        var id = Guid.NewGuid().ToString("N");
        a.SetGlassBlocker(id, table.SlotSystems.IndexOf(b), blockedA, blockedA, playRemoval: false);
        b.SetGlassBlocker(id, table.SlotSystems.IndexOf(a), blockedB, blockedB, playRemoval: false);
        first.hasGlassBlocker = second.hasGlassBlocker = true;
        return true;
    }

    static int CoinCount(SlotSystem slot) => slot.SlotOpened.GetFullSlotPlacePointsCount();
}
