/*
 * Edits the elements of a level in place: what its slots carry and the limits for dealing more. A
 * saved level enters through SyncSavedLevelInGameElements, which ends in ApplyInGameElementsSetup
 * to clear what is switched off. A fresh one gets its coloured and wooden settings slot by slot
 * while CreateSlot builds it, then goes through PlaceSlotElements once its slots exist.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Applies the element switches to a level. A disabled element is also removed from saved levels.</summary>
partial class CheckRemoteLevelData
{
    /// <summary>Removes disabled elements from a saved level.</summary>
    /// <param name="controlledByDDA">The difficulty engine places the slot elements itself.</param>
    public static void SyncSavedLevelInGameElements(LevelValuesVirtual savedLevel, int inGameElementStage, bool controlledByDDA)
    {
        // GetLevelData passes true for a DDAVersion above 0. The stage syncs are then skipped, but
        // the clearing below still runs.
        if (!controlledByDDA)
        {
            GlassBlockerStageController.SyncLevelData(savedLevel, inGameElementStage);
            FrozenSlotStageController.SyncLevelData(savedLevel, inGameElementStage);
            ColoredSlotStageController.SyncLevelData(savedLevel, inGameElementStage);
            RopeSlotStageController.SyncLevelData(savedLevel, inGameElementStage, applyPlacement: false);
            WoodenSlotStageController.SyncLevelData(savedLevel, inGameElementStage, applyPlacement: false);
        }

        // Comes last, so that an element a stage sync has just put on a slot goes again if its
        // switch is off.
        ApplyInGameElementsSetup(savedLevel);
    }

    public static void ApplyInGameElementsSetup(LevelValuesVirtual level)
    {
        // The new list holds the same slot objects, so clearing them changes the level. The two
        // lists of initial slots are included because a disabled element would otherwise survive
        // there.
        List<SlotVirtual> slots = [.. level.Slots, .. level.SlotInitialDatas, .. level.SlotInitialDatasForCheckpoint];
        if (!InGameElementsActivation.IsShutterVudoGroupActive)
        {
            SetShutterDeal(level, 0, 0, 0, ShutterState.Open);
            slots.ForEach(MakeShutteredCoinsOrdinary);
        }

        // Shuttered slots have their own switch, apart from the one for shuttered coins above, so
        // either can be off alone.
        if (!InGameElementsActivation.IsShutterSlotActive)
            slots.ForEach(static slot => (slot.HasShutter, slot.shutterState) = (false, ShutterState.Open));

        if (!InGameElementsActivation.IsFrozenSlotActive)
            slots.ForEach(static slot => slot.SetFrozenSlot(false, 0, 0));

        if (!InGameElementsActivation.IsGlassBlockerActive)
        {
            level.SetMaxGlassBlockerCountWithDeal(0);
            level.SetPercentageOfGlassBlockerDeal(0);
            slots.ForEach(static slot => slot.ClearGlassBlocker());
        }

        if (!InGameElementsActivation.IsColoredSlotActive)
        {
            level.SetColoredSlotRules(null);
            slots.ForEach(static slot => slot.ClearColoredSlot());
        }

        if (!InGameElementsActivation.IsWoodenSlotActive)
        {
            level.SetWoodenSlotRules(null);
            slots.ForEach(static slot => slot.ClearWoodenSlot());
        }

        if (!InGameElementsActivation.IsRopeSlotActive)
        {
            level.SetRopeSlotRules(null);
            slots.ForEach(static slot => slot.ClearRopeSlot());
        }
    }

    /// <summary>
    /// The setter also runs when the slot gets no colour, with false as its first argument.
    /// HasConflict is given the slot as it stands at this moment, so the order of the calls in
    /// CreateSlot matters.
    /// </summary>
    public static void ApplyColoredSlotConfig(SlotVirtual slot, SlotScriptable slotConfig) => slot.SetColoredSlot(
        InGameElementsActivation.IsColoredSlotActive && slotConfig.HasColoredSlot
            && !SlotInGameElementCompatibility.HasConflict(slot, SlotInGameElementType.Colored),
        slotConfig.ColoredSlotColorSource, slotConfig.ColoredSlotSpecificVudoIndex, slotConfig.ColoredSlotUpdateTrigger, -1);

    public static void ApplyWoodenSlotConfig(SlotVirtual slot, SlotScriptable slotConfig) => slot.SetWoodenSlot(
        InGameElementsActivation.IsWoodenSlotActive && slotConfig.HasWoodenSlot
            && !SlotInGameElementCompatibility.HasConflict(slot, SlotInGameElementType.Wooden),
        slotConfig.WoodenSlotDurability, slotConfig.WoodenSlotDurability);

    /// <summary>Places the table's own slot elements on a fresh level, then those of the stage.</summary>
    static void PlaceSlotElements(LevelValuesVirtual level, List<SlotScriptable> configs, int stage, ShutterBalance shutters)
    {
        ShutteredSlotPlacement.Apply(configs, level, InGameElementsActivation.IsShutterSlotActive && shutters.PlaceShutteredSlot);
        FrozenSlotPlacement.Apply(configs, level, InGameElementsActivation.IsFrozenSlotActive);
        FrozenSlotStageController.ApplyToFreshLevel(level, stage);
        ShutteredSlotStageController.SyncLevelData(level, stage);
        // ApplyRules is handed just the level, neither stage nor rules, so the rules are stored on
        // the level first.
        level.SetColoredSlotRules(ColoredSlotStageController.ResolveRules(stage));
        ColoredSlotStageController.ApplyRules(level, resetProgress: false);
        RopeSlotStageController.SyncLevelData(level, stage, applyPlacement: true);
        WoodenSlotStageController.SyncLevelData(level, stage, applyPlacement: true);
    }

    static void MakeShutteredCoinsOrdinary(SlotVirtual slot)
    {
        slot.VudoShutterStates ??= [];
        // Pads the states to one per coin, so that index i is valid in both lists below. With 5
        // coins and 3 states, two Open ones are added.
        while (slot.VudoShutterStates.Count < slot.VudoUsageTypes.Count)
            slot.AddVudoShutterState(ShutterState.Open);

        for (var i = 0; i < slot.VudoUsageTypes.Count; i++)
        {
            if (slot.VudoUsageTypes[i] != VudoUsageType.ShutteredVudo)
                continue;

            // Changing the kind in place keeps the number and the order of the coins, and with
            // them the match between the lists.
            slot.VudoUsageTypes[i] = VudoUsageType.InGameVudo;
            slot.VudoShutterStates[i] = ShutterState.Open;
            // Ordinary coins carry no group id, as in AddCoins. The id list may be shorter than
            // the coin list, and then there is nothing to reset.
            if (i < slot.GUIDList.Count)
                slot.GUIDList[i] = SpawnManager.NoGroup;
        }
    }

    static void SetShutterDeal(LevelValuesVirtual level, int groups, float percentage, int count, ShutterState state)
    {
        level.MaxShutteredVudoGroupCountWithDeal = groups;
        level.PercentageOfShutteredVudoDeal = percentage;
        level.MaxShutteredVudoCountWithDeal = count;
        level.ShutteredVudoInitialState = state;
    }
}
