/*
 * Turns the difficulty settings or the stage's balance row into a shutter count, a starting state
 * and a placement mode for ShutteredSlotPlacement. The count passes through Allowed, which applies
 * the feature switch and the per-type limit. A count of 0 still goes on to the placement, because
 * that is what removes the shutters a level already has.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Decides how many shuttered slots a level gets, from the difficulty settings or the stage's balance.</summary>
public static class ShutteredSlotStageController
{
    /// <summary>Returns the first shuttered slot, or -1.</summary>
    public static int SyncLevelData(
        LevelValuesVirtual level, int stage, DDAShutteredSlotSettings? settings = null, InGameElementPerTypeLimits? limits = null, bool includeCheckpoint = false)
    {
        // Valid settings decide alone, even when inactive: the count is then 0 and the stage's row
        // is not read. Their shutters start closed.
        if (settings?.IsValid() == true)
            return Sync(Allowed(settings.IsActive, settings.SlotCount), ShutterState.Closed, settings.PlacementMode);

        var row = ShutterBalanceController.Instance.GetBalance(stage);
        // A count of -1 marks a row without a number, which keeps an existing shutter. A row with
        // 0 or more chooses its slots anew.
        return row.ShutteredSlotCount >= 0
            ? Sync(Allowed(row.PlaceShutteredSlot, row.ShutteredSlotCount), row.SlotInitialState, row.ShutteredSlotPlacementMode)
            : ShutteredSlotPlacement.SyncSingleOpenedSlot(level, includeCheckpoint, Allowed(row.PlaceShutteredSlot, 1) > 0, row.SlotInitialState);

        int Allowed(bool isPlaced, int count) => isPlaced && InGameElementsActivation.IsShutterSlotActive
            ? InGameElementPerTypeLimitResolver.Clamp(InGameElementLimitType.ShutteredSlot, count, limits)
            : 0;

        // An empty choice gives -1, as 0 would name the first slot.
        int Sync(int count, ShutterState state, DDAShutteredSlotPlacementMode mode) =>
            ShutteredSlotPlacement.SyncOpenedSlots(level, includeCheckpoint, count, state, mode).FirstOrDefault(-1);
    }
}
