namespace Quenmarsh.Vellacor.Endless;

/// <summary>Decides how many frozen slots a level gets, from the difficulty settings or the stage's balance.</summary>
public static class FrozenSlotStageController
{
    /// <summary>Returns the first frozen slot, or -1. Without settings and without a row, nothing changes.</summary>
    public static int SyncLevelData(
        LevelValuesVirtual level, int stage, DDAFrozenSlotSettings? settings = null, InGameElementPerTypeLimits? limits = null, bool resetProgress = false)
    {
        if (settings is null)
        {
            if (FrozenSlotBalanceController.Instance.GetBalance(stage) is not { } row)
                return -1;

            settings = new() { IsActive = row.PlaceFrozenSlot, SlotCount = 1, RequiredMergeCount = row.MergeCount };
        }

        var isPlaced = InGameElementsActivation.IsFrozenSlotActive && settings is { IsActive: true, RequiredMergeCount: > 0 };
        var count = isPlaced ? InGameElementPerTypeLimitResolver.Clamp(InGameElementLimitType.FrozenSlot, settings.SlotCount, limits) : 0;
        return FrozenSlotPlacement.SyncOpenedSlots(level, count, settings.RequiredMergeCount, settings.PlacementMode, resetProgress).FirstOrDefault(-1);
    }

    public static int ApplyToFreshLevel(LevelValuesVirtual level, int stage) => SyncLevelData(level, stage, resetProgress: true);
}
