/*
 * Opens each returning-player notice in the running game on a prepared save, so that it can be
 * viewed without an old save to migrate.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>Gallery exhibits of the notices for returning players.</summary>
public sealed class MigrationExhibits : IExhibits
{
    static readonly PreparedSave player = new(3);

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("migration-welcome", player, static () => MigrationBetweenControlsUIController.Instance?.ShowOffer()),
        Exhibit.InGame("migration-home", player, static () => MigrationHomePageUIController.Instance?.ShowOffer()),
        Exhibit.InGame("migration-prices", player, ShowNewPrices),
        Exhibit.InGame("restart-required", player, NativePurchaseRecovery.Show),
    ];

    static void ShowNewPrices()
    {
        // The panel is opened directly, not through MigrationHomePageController, so no conversion
        // is prepared. Compare has to fill the tiles first, because ShowOffer doesn't.
        var panel = MigrationScaledEconomyUIController.Instance!;
        panel.Compare(new() { MoneyBefore = 1250, MoneyAfter = 3750 });
        panel.ShowOffer();
    }
}
