/*
 * Builds the payload of level progression events by adding groups of keys to the caller's
 * dictionary. AddProgressionEvents runs the fixed block first, then the element switches, the
 * optional slot counts, the per-checkpoint usage counters and the mission fields. The switches,
 * counts and counters use TryAdd, so a key set earlier, by the caller or the fixed block, keeps
 * its value. That makes the order of the groups part of the result.
 */
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The further parameters of level progression events.</summary>
partial class EventFunctions
{
    const string ProgressionError = "Error in AddProgressionEvents: ";

    /// <summary>Appends the fixed block and the progression keys, and returns the dictionary.</summary>
    public EventData AddProgressionEvents(EventData additionalData, int realCheckPointOverride = 0, bool includeSlotElementCounts = true)
    {
        // The same override goes to the fixed block and to the mission capture below, so change
        // both together or one event may describe two levels.
        var data = AddFixedEvents(additionalData, realCheckPointOverride: realCheckPointOverride);
        AddGroup(data, AddElementSwitches, ProgressionError);
        if (includeSlotElementCounts)
            AddSlotElementCounts(data);

        AddGroup(data, AddLevelCounters, ProgressionError);
        AddGroup(
            data,
            block => MissionVudoProgress.AppendMissionFields(block, MissionVudoProgress.CaptureForProgression(realCheckPointOverride)),
            "Error in AddProgressionEvents MissionVudo: ");
        return data;
    }

    /// <summary>Counts the elements on the opened and rentable slots of the main table.</summary>
    public void AddSlotElementCounts(EventData additionalData) => AddGroup(additionalData, static data =>
    {
        // In a challenge, or without an active main table, the count keys stay absent rather than
        // being sent as 0.
        if (GameStateManager.IsInChallenge
            || TableManager.Instance?.currentActiveTable is not { gamePlayType: GamePlayType.InGameMode, slotController.SlotSystems: { } all })
        {
            return;
        }

        var slots = all.FindAll(static slot => slot.IsValidSlotType(SlotType.SlotOpened, SlotType.SlotRentable));
        // Shutter, glass and colour counts are 0 while their element is switched off, whatever the
        // slot itself says; the frozen count has no such check.
        var shuttered = slots.FindAll(static slot => InGameElementsActivation.IsShutterSlotActive && slot.GetHasShutter());
        var glassBlocked = slots.Where(static slot => InGameElementsActivation.IsGlassBlockerActive && slot.GetHasGlassBlocker());
        data.TryAdd("FrozenSlotCount", slots.Count(static slot => slot.GetIsFrozen()));
        data.TryAdd("ShutteredSlotCount", shuttered.Count);
        data.TryAdd("ClosedShutteredSlotCount", shuttered.Count(static slot => slot.GetShutterState() == ShutterState.Closed));
        data.TryAdd("ColoredSlotCount", slots.Count(static slot => InGameElementsActivation.IsColoredSlotActive && slot.GetHasColoredSlot()));
        // One blocker can cover several slots, so ids are counted rather than slots: ids 7, 7 and
        // 9 give 2.
        data.TryAdd("GlassBlockerCount", glassBlocked.DistinctBy(static slot => slot.GetGlassBlockerId()).Count());
    }, ProgressionError);

    static void AddElementSwitches(EventData data)
    {
        // Without a config the two defaults differ: deals count as on, new elements as off.
        data.TryAdd("IngameElementDeal", Config?.IngameElementDeal ?? true);
        data.TryAdd("NewInGameElementsActive", Config?.NewInGameElementsActive ?? false);
        data.TryAdd("ShutteredVudoConfigEnabled", InGameElementsActivation.IsShutterVudoGroupActive);
        data.TryAdd("ShutteredSlotConfigEnabled", InGameElementsActivation.IsShutterSlotActive);
        data.TryAdd("FrozenSlotConfigEnabled", InGameElementsActivation.IsFrozenSlotActive);
        data.TryAdd("GlassBlockerConfigEnabled", InGameElementsActivation.IsGlassBlockerActive);
        data.TryAdd("ColoredSlotConfigEnabled", InGameElementsActivation.IsColoredSlotActive);
    }

    static void AddLevelCounters(EventData data)
    {
        // These counters cover the current checkpoint and take no account of the level override.
        data.TryAdd("BoosterUsedInCP", GetBoostersUsedCountInCP());
        data.TryAdd("ShuffleUsedInCP", GetShuffleUsedCountInCheckpoint());
        data.TryAdd("HammerUsedInCP", GetHammerUsedCountInCheckpoint());
        data.TryAdd("FreeMoveUsedInCP", GetFreeMoveUsedCountInCheckpoint());
        data.TryAdd("RentUsedInCP", GetRentUsedCountInCheckpoint());
        data.TryAdd("PlayOnUsedInCP", GetPlayOnUsedCountInCheckpoint());
        data.TryAdd("ReviveUsedInCP", GetReviveUsedCountInCheckpoint());
    }
}
