namespace Quenmarsh.Vellacor.Endless;

/// <summary>Puts a level's wooden rules on its slots.</summary>
public static class WoodenSlotPlacement
{
    /// <summary>
    /// Each rule takes an existing cover of its durability, else any existing cover, else a new slot. Other slots lose their cover.
    /// </summary>
    /// <returns>The chosen slots, in rule order.</returns>
    public static List<int> ApplyRules(LevelValuesVirtual level, bool resetProgress, WoodenSlotPlacementMode mode)
    {
        var (rules, slots) = (level.WoodenSlotRules, level.Slots);
        var candidates = SlotPlacement.EligibleIndexes(level, SlotInGameElementType.Wooden);
        var chosen = rules.ConvertAll(rule => SlotPlacement.TakeFirst(
            candidates, index => slots[index].HasWoodenSlot && slots[index].WoodenSlotInitialDurability == rule.Durability));
        chosen = chosen.ConvertAll(slot => slot >= 0 ? slot : SlotPlacement.TakeFirst(candidates, index => slots[index].HasWoodenSlot));

        var highest = RopeSlotColorSelection.GetAvailableVudoIndexes(level).LastOrDefault(-1);
        chosen = chosen.ConvertAll(slot =>
            slot >= 0 || candidates.Count == 0 ? slot : SlotPlacement.Take(candidates, slots, (SlotPlacement.Mode)mode, highest));

        for (var i = 0; i < slots.Count; i++)
        {
            foreach (var record in level.RecordsAt(i))
                ApplyRule(record, rules.ElementAtOrDefault(chosen.IndexOf(i)), resetProgress);
        }

        return chosen.FindAll(static slot => slot >= 0);
    }

    static void ApplyRule(SlotVirtual record, WoodenSlotRule? rule, bool resetProgress)
    {
        if (rule is null)
            record.ClearWoodenSlot();
        else if (resetProgress || !record.HasWoodenSlot || record.WoodenSlotInitialDurability != rule.Durability)
            record.SetWoodenSlot(true, rule.Durability, rule.Durability);
    }
}
