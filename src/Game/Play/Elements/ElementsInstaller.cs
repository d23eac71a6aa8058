/*
 * Sets up a level scene for the elements: first their event bus, then the controllers and managers
 * that react to play, and last the tutorial panels.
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
        // Each activation controller listens for checkpoints only as a component of the scene, so
        // a new kind of coin needs its own line here.
        scene.Add<HiddenVudoActivationController>();
        scene.Add<RainbowVudoActivationController>();
        scene.Add<IcedVudoActivationController>();
        scene.Add<StickedVudoActivationController>();
        scene.Add<BombsManager>();
        scene.Add<KeysManager>();

        scene.AddPanel<HiddenVudo_Tutorial>();
        scene.AddPanel<RainbowVudo_Tutorial>();
        scene.AddPanel<IcedVudo_Tutorial>();
        scene.AddPanel<StickedVudo_Tutorial>();
        scene.AddPanel<ShutteredVudo_Tutorial>();
        scene.AddPanel<ShutteredSlot_Tutorial>();
        scene.AddPanel<FrozenSlot_Tutorial>();
        scene.AddPanel<GlassBlocker_Tutorial>();
        scene.AddPanel<ColoredSlot_Tutorial>();
    }
}
