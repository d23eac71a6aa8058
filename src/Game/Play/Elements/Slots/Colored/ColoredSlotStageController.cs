/*
 * Turns a stage's balance or the difficulty settings into slot rules, stores them on the level and
 * spreads them over its slot records. SyncLevelData resolves the rules, then either clears the
 * records or applies the rules and, if settings are given, picks colours. InitializeColors applies
 * the rules already stored on the level again and fills in missing colours. The class keeps no
 * state of its own; the level carries it between calls.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Writes the coloured slots of a stage into a level's slot records.</summary>
public static class ColoredSlotStageController
{
    /// <param name="resetProgress">False lets a slot that keeps its rule keep its colour.</param>
    public static void SyncLevelData(
        LevelValuesVirtual level, int stage, DDAColoredSlotSettings? settings = null, InGameElementPerTypeLimits? limits = null, bool resetProgress = false)
    {
        level.SetColoredSlotRules(ResolveRules(stage, settings, limits));
        if (level.ColoredSlotRules.Count == 0)
        {
            // ApplyRules returns at once when there are no rules, so old coloured slots have to be
            // cleared here.
            foreach (var record in level.AllRecords())
                record.ClearColoredSlot();
            return;
        }

        // Must come before the colour selection, which visits only slots marked as coloured and
        // fills only colours below 0. Without settings, new slots stay uncoloured until
        // InitializeColors.
        ApplyRules(level, resetProgress);
        if (settings is not null)
            ApplyDDAColorSelection(level, settings);
    }

    /// <summary>One rule per coloured slot. Slots that the difficulty engine adds repeat the stage's last rule.</summary>
    public static List<ColoredSlotRule> ResolveRules(int stage, DDAColoredSlotSettings? settings = null, InGameElementPerTypeLimits? limits = null)
    {
        if (!InGameElementsActivation.IsColoredSlotActive || settings is { IsActive: false })
            return [];

        var local = ColoredSlotBalanceController.Instance.GetBalance(stage)?.SlotRules ?? [];
        var count = InGameElementPerTypeLimitResolver.Clamp(InGameElementLimitType.ColoredSlot, settings?.SlotCount ?? local.Count, limits);
        // Also covers a stage without a row: the settings can still ask for slots, which then use
        // the active values and change with every merge.
        var fallback = local.LastOrDefault() ?? new(ColoredSlotColorSource.ActiveVudoGroup, 0, ColoredSlotColorUpdateTrigger.EveryMerge);
        // With local rules A and B and a count of 4 this gives A, B, B, B; with a count of 1 only
        // A.
        return [.. Enumerable.Range(0, count).Select(i => local.ElementAtOrDefault(i) ?? fallback)];
    }

    /// <summary>Gives the level's rules to the slots that are already coloured, then to the first eligible ones.</summary>
    public static void ApplyRules(LevelValuesVirtual level, bool resetProgress)
    {
        if (level.ColoredSlotRules is not { Count: > 0 } rules)
            return;

        // The sort is stable and Zip stops at the shorter list. With eligible slots 0, 2 and 5, of
        // which 5 is coloured, and rules A and B, slot 5 gets A, slot 0 gets B, and slot 2 finds
        // no rule and is cleared.
        var ruleBySlot = SlotPlacement.EligibleIndexes(level, SlotInGameElementType.Colored)
            .OrderByDescending(index => level.Slots[index].HasColoredSlot).Zip(rules).ToDictionary();
        for (var i = 0; i < level.Slots.Count; i++)
        {
            foreach (var record in level.RecordsAt(i))
                ApplyRule(record, ruleBySlot.GetValueOrDefault(i), resetProgress);
        }
    }

    /// <summary>Gives every coloured slot that has no colour yet its first one.</summary>
    public static void InitializeColors(LevelValuesVirtual level)
    {
        if (!InGameElementsActivation.IsColoredSlotActive)
            return;

        ApplyRules(level, resetProgress: false);
        for (var i = 0; i < level.Slots.Count; i++)
        {
            foreach (var record in level.RecordsAt(i).Where(static record => record.HasColoredSlot))
            {
                // A saved colour of 0 or more comes back unchanged unless the source is
                // SpecificVudoGroup, so repeated calls do not move it.
                record.SetColoredSlotCurrentVudoIndex(ColoredSlotColorSelection.SelectInitialColor(
                    record.ColoredSlotColorSource, record.ColoredSlotSpecificVudoIndex, record.ColoredSlotCurrentVudoIndex, i, level.VudoInfos));
            }
        }
    }

    static void ApplyRule(SlotVirtual record, ColoredSlotRule? rule, bool resetProgress)
    {
        if (rule is null)
            record.ClearColoredSlot();
        else if (resetProgress || !HasSameRule(record, rule))
            record.SetColoredSlot(true, rule.ColorSource, rule.SpecificVudoIndex, rule.UpdateTrigger, SlotVirtual.UnassignedColoredSlotVudoIndex);
    }

    /// <summary>
    /// Sources other than SpecificVudoGroup compare as index 0, so a record that holds 0 still
    /// matches such a rule with index 5 and keeps its colour.
    /// </summary>
    static bool HasSameRule(SlotVirtual record, ColoredSlotRule rule) =>
        record.HasColoredSlot && record.ColoredSlotColorSource == rule.ColorSource && record.ColoredSlotUpdateTrigger == rule.UpdateTrigger
        && record.ColoredSlotSpecificVudoIndex
            == (rule.ColorSource == ColoredSlotColorSource.SpecificVudoGroup ? Math.Max(0, rule.SpecificVudoIndex) : 0);

    /// <summary>Draws one colour per slot, so that all of its records get the same one.</summary>
    static void ApplyDDAColorSelection(LevelValuesVirtual level, DDAColoredSlotSettings settings)
    {
        foreach (var (i, _) in level.Slots.Index().Where(static slot => slot.Item.HasColoredSlot))
        {
            // If a slot's records hold -1 and 3, saved is 3, the selection returns it unchanged,
            // and only the first record is written.
            var saved = level.RecordsAt(i).Select(static record => record.GetColoredSlotCurrentVudoIndex()).FirstOrDefault(static color => color >= 0, -1);
            var color = ColoredSlotColorSelection.SelectDDAInitialColor(settings.ColorMode, settings.LevelsBelowHighestActiveVudo, saved, level.VudoInfos);
            foreach (var record in level.RecordsAt(i).Where(static record => record.ColoredSlotCurrentVudoIndex < 0))
                record.SetColoredSlotCurrentVudoIndex(color);
        }
    }
}
