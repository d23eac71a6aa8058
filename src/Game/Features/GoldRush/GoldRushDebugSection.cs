/*
 * Adds a section to the developer panel whose buttons and toggles act on the live
 * DrillOfferController. Install only registers callbacks; each one looks up the controller when it
 * runs, so nothing here holds a reference or state of its own.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's buttons on the developer panel.</summary>
static class GoldRushDebugSection
{
    const int RecoveredMilestones = 5;

    /// <summary>
    /// The null check is suppressed, so a callback that runs while no controller exists throws.
    /// </summary>
    static DrillOfferController Offer => DrillOfferController.Instance!;

    public static void Install(Scene scene)
    {
        var section = scene.DebugSection("Gold rush")
            .Info(static () => Offer.Describe())
            .Button("Offer it now", static () => Offer.ForceOfferDrillOfferFromDevelopmentSettings())
            .Button("Win a level", static () => Offer.ChangeWinCount(1))
            .Button("Win 10 levels", static () => Offer.ChangeWinCount(10))
            .Button("Take a win away", static () => Offer.ChangeWinCount(-1))
            .Button("Buy the tier", static () => Offer.BuyForFree())
            .Button("End a bought cycle", static () => Offer.SimulateExpiredRecovery(RecoveredMilestones))
            .Toggle("Always on", static () => Offer.ForceActiveForTesting, static value => Offer.ForceActiveForTesting = value)
            .Toggle("Holiday pause", static () => Offer.IsHolidayOverrideActive, static value => Offer.IsHolidayOverrideActive = value)
            .Toggle("Hide among many buttons", static () => Offer.IsHomePageClutterControlEnabled, static value => Offer.IsHomePageClutterControlEnabled = value);
        // Each pass of the loop has its own tier variable, which the lambda captures, so "Tier:
        // Whale" sets Whale and not the last value of the enum.
        foreach (var tier in Enum.GetValues<DrillOfferTier>())
            section.Button($"Tier: {tier}", () => Offer.SetTier(tier));
    }
}
