/*
 * Predicts where the newer elements first show up, by testing the start of each level against the
 * same settings that limit them in play. BuildCurrent collects the levels and their checkpoint
 * stages, adds levels known only to the difficulty system, and asks EligibleElements what can
 * appear at each. That method gets a count per element from the helpers below, where difficulty
 * settings go before the stage's balance, and then applies the per-type limits.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Works out the first level at which each of the newer elements can appear.</summary>
public static class InGameElementTutorialSchedule
{
    /// <summary>One entry per element that appears at all, ordered by level and then by element.</summary>
    public static List<(int Stage, Element Element)> BuildCurrent()
    {
        if (!InGameElementsActivation.AreNewInGameElementsActive)
            return [];

        var usesDifficulty = GlobalVariables.RemoteConfigRecord.DDAVersion != 0;
        // Stays null when the difficulty version is 0 or there is no resolver; the stage balances
        // then decide alone.
        var chapters = usesDifficulty ? DDAResolver.Instance?.GetInGameElementsByCheckpoint() : null;
        var elementStages = GetElementStageByLevel();
        // Levels without a checkpoint of their own get stage 0, for which EligibleElements reads
        // no limiter. Levels already listed keep their stage.
        foreach (var level in chapters?.Keys ?? [])
            elementStages.TryAdd(level, 0);

        var firstLevels = new Dictionary<Element, int>();
        // The dictionary is sorted by level, so the first level stored for an element is also its
        // lowest.
        foreach (var (level, stage) in elementStages)
        {
            // A level without difficulties still yields one null entry and is checked once by its
            // stage. With several difficulties, one that allows the element is enough.
            IEnumerable<DDAIGEParams?> difficulties = chapters?.GetValueOrDefault(level) ?? [];
            foreach (var element in difficulties.DefaultIfEmpty().SelectMany(dda => EligibleElements(stage, dda, usesDifficulty)))
                firstLevels.TryAdd(element, level);
        }

        return [.. firstLevels.Select(static first => (first.Value, first.Key)).Order()];
    }

    /// <summary>True if a special coin unlocks at the level, or a newer element first appears there.</summary>
    public static bool IntroducesElement(int level) =>
        Scenes.All<InGameElementActivationController>().Any(coin => coin.GetActivationStage() == level)
        || BuildCurrent().Exists(entry => entry.Stage == level);

    /// <summary>The checkpoint stage at which each level starts, by level number.</summary>
    public static SortedDictionary<int, int> GetElementStageByLevel()
    {
        var stages = new SortedDictionary<int, int> { [1] = 1 };
        foreach (var (position, point) in BalancesController.Instance.GameplayLevelUpBalance.GetFlatList().Index())
        {
            // A zero-based position p is stage p + 1, and the next level starts one stage after
            // the checkpoint. Checkpoints at positions 4 and 9 make level 2 start at stage 6 and
            // level 3 at stage 11.
            if (point.IsRealCheckPoint)
                stages[stages.Count + 1] = position + 2;
        }

        return stages;
    }

    static IEnumerable<Element> EligibleElements(int stage, DDAIGEParams? dda, bool usesDifficulty)
    {
        var limiter = stage >= 1 ? IngameElementLimiterController.Instance.GetLimiterBalance(stage) : null;
        // The difficulty's limits go first, then the stage's, then a default set.
        var limits = dda?.PerTypeLimits ?? limiter?.PerTypeLimits ?? new();
        // A missing maximum compares as false, so shuttered coins and glass panes, which are dealt
        // in groups, are left out. While difficulty is in use, the stage's maximum is not
        // consulted here.
        var allowsGroups = (usesDifficulty ? dda?.MaxElementGroupCountByDeal : limiter?.MaxElementGroupCountByDeal) > 0;
        (Element Element, InGameElementLimitType Type, int Count)[] counts =
        [
            (Element.ShutteredVudo, InGameElementLimitType.ShutteredVudo, allowsGroups ? ShutteredGroups(stage, dda?.ShutteredVudo) : 0),
            (Element.ShutteredSlot, InGameElementLimitType.ShutteredSlot, ShutteredSlots(stage, dda?.ShutteredSlot)),
            (Element.FrozenSlot, InGameElementLimitType.FrozenSlot, FrozenSlots(stage, dda?.FrozenSlot)),
            (Element.GlassBlocker, InGameElementLimitType.GlassBlocker, allowsGroups ? Panes(stage, dda?.GlassBlocker) : 0),
            (Element.ColoredSlot, InGameElementLimitType.ColoredSlot, ColoredSlots(stage, dda?.ColoredSlot)),
        ];
        // An element counts only if its tutorial is enabled and something is left after the limit:
        // a count of 2 clamped to 0 drops it.
        return from entry in counts
               where NewInGameElementTutorialProgress.IsEnabled(entry.Element) && limits.Clamp(entry.Type, entry.Count) > 0
               select entry.Element;
    }

    static int ShutteredGroups(int stage, DDAShutteredVudoSettings? settings)
    {
        // Settings that are missing or invalid hand over to the stage's row. Valid but inactive
        // ones give 0 without looking at it.
        if (settings?.IsValid() == true)
            return settings is { IsActive: true, PercentageOfVudoDeal: > 0, MaxVudoCountInOneGroupByDeal: > 0 } ? settings.MaxGroupCountByDeal : 0;

        var row = ShutterBalanceController.Instance.GetBalance(stage);
        return row is { PlaceShutteredVudoGroup: true, PercentageOfVudoDeal: > 0, MaxVudoCountInOneGroupByDeal: > 0 } ? row.MaxVudoGroupCountByDeal : 0;
    }

    static int ShutteredSlots(int stage, DDAShutteredSlotSettings? settings)
    {
        // Settings that exist decide alone, so inactive ones give 0 even if the stage would place
        // slots.
        if (settings is not null)
            return settings.IsActive ? settings.SlotCount : 0;

        var row = ShutterBalanceController.Instance.GetBalance(stage);
        // A negative count in the row stands for one slot, while 0 means none: -1 gives 1 and 3
        // gives 3.
        return !row.PlaceShutteredSlot ? 0 : row.ShutteredSlotCount < 0 ? 1 : row.ShutteredSlotCount;
    }

    static int FrozenSlots(int stage, DDAFrozenSlotSettings? settings)
    {
        if (settings is not null)
            return settings is { IsActive: true, RequiredMergeCount: >= 1 } ? settings.SlotCount : 0;

        // The stage's row only switches the element on or off here, so it counts as one slot, and
        // only if at least one merge is required.
        return FrozenSlotBalanceController.Instance.GetBalance(stage) is { PlaceFrozenSlot: true, MergeCount: >= 1 } ? 1 : 0;
    }

    static int Panes(int stage, DDAGlassBlockerSettings? settings)
    {
        if (settings is not null)
            return settings is { IsActive: true, PercentageOfDeal: > 0 } ? settings.MaxBlockerCountByDeal : 0;

        var row = GlassBlockerBalanceController.Instance.GetBalance(stage);
        // A maximum alone isn't enough: with a share of 0 percent no pane is expected, so the
        // count is 0.
        return row.PercentageOfGlassBlockerDeal > 0 ? row.MaxGlassBlockerCountWithDeal : 0;
    }

    static int ColoredSlots(int stage, DDAColoredSlotSettings? settings)
    {
        if (settings is not null)
            return settings.IsActive ? settings.SlotCount : 0;

        // A stage without a row has no coloured slots; otherwise each rule stands for one.
        return ColoredSlotBalanceController.Instance.GetBalance(stage)?.SlotRules.Count ?? 0;
    }
}
