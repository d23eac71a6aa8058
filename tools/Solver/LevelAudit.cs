namespace Solver;

/// <summary>Checks what must hold for the level list as a whole.</summary>
public static class LevelAudit
{
    public static IEnumerable<string> FindFaults(IReadOnlyList<Level> levels)
    {
        foreach (var alike in levels.GroupBy(ShapeOf).Where(static alike => alike.Count() > 1))
            yield return $"Levels {string.Join(" and ", alike.Select(static level => level.UniqueID))} may differ only in numbers or slot order.";

        var hardestThird = levels.OrderBy(static level => level.LevelHardness).TakeLast((levels.Count + 2) / 3);
        foreach (var level in hardestThird.Where(static level => GreedyPlayer.Wins(level) > 0))
            yield return $"Level {level.UniqueID} is in the hardest third, but a greedy player wins it.";
    }

    /// <summary>The sizes and kinds of the groups, which neither renumbering nor reordering the slots changes.</summary>
    static string ShapeOf(Level level) => string.Join('|', level.SlotInitialValues
        .Select(static slot => string.Join(' ', (slot.PlacedCoinsOnSlot ?? []).Select(static group => $"{group.vudoUsageType}{group.count}")))
        .Where(static shape => shape != "").Order(StringComparer.Ordinal));
}
