/*
 * Settles which rope rule a level has and hands it to the placement. Valid difficulty settings
 * take precedence over the stage's balance row, and the feature switch and the per-type limit can
 * veto both. The rule is stored on the level first, because RopeSlotPlacement reads it from there.
 * Slots are then rewritten only if placement is asked for or a saved rope has to go.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Resolves a level's rope from the difficulty settings or the stage's balance.</summary>
public static class RopeSlotStageController
{
    /// <param name="applyPlacement">False keeps the saved rope, unless the stage says that there is none.</param>
    public static void SyncLevelData(
        LevelValuesVirtual level,
        int stage,
        bool applyPlacement,
        DDARopeSlotSettings? settings = null,
        InGameElementPerTypeLimits? limits = null,
        bool resetProgress = false)
    {
        var row = RopeSlotBalanceController.Instance.GetBalance(stage);
        // Invalid settings count as missing, so the stage's row decides instead.
        if (settings?.IsValid() == false)
            settings = null;

        var rule = ResolveRule(row, settings, limits);
        level.SetRopeSlotRules([rule]);
        // With the feature on but neither settings nor a row, nothing says that there is no rope,
        // so a saved one stays.
        var mustClear = rule is null && (settings is not null || row is not null || !InGameElementsActivation.IsRopeSlotActive);
        if (applyPlacement || mustClear)
            RopeSlotPlacement.ApplyRules(level, resetProgress);
    }

    static RopeSlotRule? ResolveRule(RopeSlotBalance? row, DDARopeSlotSettings? settings, InGameElementPerTypeLimits? limits)
    {
        // Settings that are present but inactive win over an active row. The limit is tested with
        // a count of 1, so a result of 0 means no rope.
        if (!InGameElementsActivation.IsRopeSlotActive || !(settings?.IsActive ?? row?.IsActive ?? false)
            || InGameElementPerTypeLimitResolver.Clamp(InGameElementLimitType.RopeSlot, 1, limits) < 1)
        {
            return null;
        }

        // Without settings, the check above passes only for an active row, so row can't be null
        // here.
        return settings is null
            ? row!.SlotRules.FirstOrDefault()
            : new(settings.Type, settings.ColorSelectionMode, settings.PlacementMode, settings.StartingCount)
            {
                ColorSource = settings.ColorSource,
                SpecificVudoIndex = settings.SpecificVudoIndex,
                UseLegacySpecificVudo = settings.UseLegacySpecificVudo,
            };
    }
}
