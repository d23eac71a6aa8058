/*
 * Settles a level's pane limit, deal percentage and coverage from one source, caps the limit, and
 * on request first wipes the panes already on its records.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Writes a level's glass values from the difficulty settings or the stage's balance.</summary>
public static class GlassBlockerStageController
{
    public static void SyncLevelData(
        LevelValuesVirtual level, int stage, DDAGlassBlockerSettings? settings = null, InGameElementPerTypeLimits? limits = null, bool resetExistingBlockers = false)
    {
        var row = GlassBlockerBalanceController.Instance.GetBalance(stage);
        var (count, percentage, coverage) = (row.MaxGlassBlockerCountWithDeal, row.PercentageOfGlassBlockerDeal, row.CoveredVudoPercentage);
        // Null or invalid settings leave the stage's row in force; valid but inactive ones turn
        // glass off with 0, 0 and -1.
        if (settings?.IsValid() == true)
            (count, percentage, coverage) = settings.IsActive ? (settings.MaxBlockerCountByDeal, settings.PercentageOfDeal, settings.CoveredVudoPercentage) : (0, 0, -1);

        if (resetExistingBlockers)
            ClearExistingBlockers(level);

        count = InGameElementPerTypeLimitResolver.Clamp(InGameElementLimitType.GlassBlocker, count, limits);
        level.SetMaxGlassBlockerCountWithDeal(count);
        // A count capped to 0 zeroes the percentage too: a row with 2 panes at 30 percent is then
        // stored as 0 and 0.
        level.SetPercentageOfGlassBlockerDeal(count >= 1 ? percentage : 0);
        level.SetGlassBlockerCoveredVudoPercentage(coverage);
    }

    public static void ClearExistingBlockers(LevelValuesVirtual level)
    {
        foreach (var record in level.AllRecords())
            record.ClearGlassBlocker();
    }
}
