/*
 * Adds the components for special coins and slot elements to a scene in one call: two for elements
 * in general, an activation controller for each of four coin kinds, and the bomb and key managers.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds special coins and slot elements to the level scene.</summary>
public static class ElementsInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerInGameElements>();
        scene.Add<InGameElementsController>();
        scene.Add<HiddenVudoActivationController>();
        scene.Add<RainbowVudoActivationController>();
        scene.Add<IcedVudoActivationController>();
        scene.Add<StickedVudoActivationController>();
        scene.Add<BombsManager>();
        scene.Add<KeysManager>();
    }
}
