/*
 * Adds the two controllers that run the migrations and the three panels they find through
 * Instance; without its panel, a controller doesn't start the conversion.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the take-over of older saves to the level scene.</summary>
public static class MigrationInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<MigrationBetweenControls>();
        scene.Add<MigrationHomePageController>();

        scene.AddPanel<MigrationBetweenControlsUIController>();
        scene.AddPanel<MigrationHomePageUIController>();
        scene.AddPanel<MigrationScaledEconomyUIController>();
    }
}
