/*
 * Turns the difficulty settings, or else the stage's row, into a rule list, stores it on the level
 * and then lets WoodenSlotPlacement put the covers on the slots.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Resolves a level's wooden covers from the difficulty settings or the stage's balance.</summary>
public static class WoodenSlotStageController
{
    /// <param name="applyPlacement">False keeps the saved covers, unless the stage says that there are none.</param>
    public static void SyncLevelData(
        LevelValuesVirtual level,
        int stage,
        bool applyPlacement,
        DDAWoodenSlotSettings? settings = null,
        InGameElementPerTypeLimits? limits = null,
        bool resetProgress = false)
    {
        var row = WoodenSlotBalanceController.Instance.GetBalance(stage);
        // Invalid settings count as absent, so the stage's row decides instead.
        if (settings?.IsValid() == false)
            settings = null;

        // The rules must be stored first, because the check below and ApplyRules both read them
        // from the level.
        level.SetWoodenSlotRules(ResolveRules(row, settings, limits));
        // An empty rule list clears saved covers only if settings or a row exist, or the element
        // is off. With no source at all, saved covers stay.
        var mustClear = level.WoodenSlotRules.Count == 0 && (settings is not null || row is not null || !InGameElementsActivation.IsWoodenSlotActive);
        if (applyPlacement || mustClear)
            WoodenSlotPlacement.ApplyRules(level, resetProgress, settings?.PlacementMode ?? row?.PlacementMode ?? WoodenSlotPlacementMode.Random);
    }

    static List<WoodenSlotRule> ResolveRules(WoodenSlotBalance? row, DDAWoodenSlotSettings? settings, InGameElementPerTypeLimits? limits)
    {
        if (!InGameElementsActivation.IsWoodenSlotActive || !(settings?.IsActive ?? row?.IsActive ?? false))
            return [];

        // Without settings, the check above passes only through an active row, so the row can't be
        // null here.
        var count = InGameElementPerTypeLimitResolver.Clamp(InGameElementLimitType.WoodenSlot, settings?.SlotCount ?? row!.SlotRules.Count, limits);
        return settings is null ? row!.SlotRules[..count] : [.. Enumerable.Repeat(new WoodenSlotRule { Durability = settings.Durability }, count)];
    }
}
