/*
 * Adds everything the wheel needs to one scene: its events, prizes, reports, rules, screen and
 * home button.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the spin wheel to the level scene.</summary>
public static class SpinInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerSpin>();
        scene.Add<SpinCreatorController>();
        scene.Add<SpinEventListener>();
        EventFunctions.AddFields(SpinEventListener.AddFixedFields, order: 5, static config => config.SpinActive);
        // Can come before the screen is added, because the home turns look up SpinUI.Instance only
        // when they open it.
        SpinController.Install(scene);
        scene.AddPanel<SpinUI>();
        HomePage.AddButton<HomePageSpinController>(HomePlace.Right, order: 5);
    }
}
