/*
 * Makes a level's slot records agree with its first rope rule. ApplyRules chooses one slot, clears
 * the rope from the others and then writes the rule to the chosen one, in each of the level's slot
 * lists. A rope that already stands on an eligible slot stays there, and its colour and remaining
 * count survive if it was made by the same rule and no reset is asked for. The level's
 * RopeSlotRules must therefore be set before the call.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Puts a level's rope rule on one of its slots.</summary>
public static class RopeSlotPlacement
{
    /// <summary>Keeps an existing rope where it is, otherwise chooses a slot. All other ropes are cleared.</summary>
    /// <returns>The roped slot; -1 for none.</returns>
    public static int ApplyRules(LevelValuesVirtual level, bool resetProgress)
    {
        var rule = level.RopeSlotRules.FirstOrDefault();
        // Without a rule this is -1, which matches no slot, so the loop clears them all.
        var chosen = rule is null ? -1 : SelectSlot(level, rule);
        for (var i = 0; i < level.Slots.Count; i++)
        {
            if (i == chosen)
                continue;

            foreach (var record in level.RecordsAt(i))
                record.ClearRopeSlot();
        }

        if (chosen >= 0)
            ApplyRule(level, chosen, rule!, resetProgress);

        return chosen;
    }

    static int SelectSlot(LevelValuesVirtual level, RopeSlotRule rule)
    {
        var candidates = SlotPlacement.EligibleIndexes(level, SlotInGameElementType.Rope);
        var roped = candidates.FindAll(index => level.Slots[index].HasRopeSlot);
        // Prefers a rope made by this rule. If there is none, the first roped slot still keeps its
        // place, and ApplyRule starts it afresh.
        if (roped.Count > 0)
            return roped.FirstOrDefault(index => HasSameRule(level.Slots[index], rule), roped[0]);

        var highest = RopeSlotColorSelection.GetAvailableVudoIndexes(level).LastOrDefault(-1);
        // The cast relies on the rope's placement modes having the same numbers as
        // SlotPlacement.Mode.
        return candidates.Count == 0 ? -1 : SlotPlacement.Take(candidates, level.Slots, (SlotPlacement.Mode)rule.PlacementMode, highest);
    }

    static void ApplyRule(LevelValuesVirtual level, int index, RopeSlotRule rule, bool resetProgress)
    {
        // Read before the loop overwrites the record. The colour comes from the slot in play and
        // goes to all of its records, so they can't end up with different colours.
        var saved = KeepsProgress(level.Slots[index]) ? level.Slots[index].RopeSlotRequiredVudoIndex : -1;
        var required = RopeSlotColorSelection.SelectInitialColor(rule, saved, level);
        foreach (var record in level.RecordsAt(index))
        {
            // Progress is kept per record: with a starting count of 5, the slot in play can stay
            // at 2 while the record of the table's start stays at 5.
            var remaining = KeepsProgress(record) ? record.RopeSlotRemainingCount : rule.StartingCount;
            record.SetRopeSlot(true, ColorSourceOf(rule), rule.SpecificVudoIndex, required, rule.StartingCount, remaining);
        }

        bool KeepsProgress(SlotVirtual record) => !resetProgress && HasSameRule(record, rule);
    }

    /// <summary>
    /// A changed colour source, starting count or fixed value makes it a different rule, and the
    /// saved progress is dropped.
    /// </summary>
    static bool HasSameRule(SlotVirtual record, RopeSlotRule rule) =>
        record.HasRopeSlot && record.RopeSlotColorSource == ColorSourceOf(rule) && record.RopeSlotStartingCount == rule.StartingCount
        && record.RopeSlotSpecificVudoIndex == (rule.UseLegacySpecificVudo ? rule.SpecificVudoIndex : 0);

    static RopeSlotColorSource ColorSourceOf(RopeSlotRule rule) => rule switch
    {
        { Type: RopeSlotType.Normal } => RopeSlotColorSource.None,
        { UseLegacySpecificVudo: true } => RopeSlotColorSource.SpecificVudoGroup,
        _ => RopeSlotColorSource.ActiveVudoGroup,
    };
}
