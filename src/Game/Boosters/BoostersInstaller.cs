/*
 * Puts the booster event manager, the shuffle that rearranges the coins and a controller for each
 * kind of booster into the given scene, in one call.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the boosters to the level scene.</summary>
public static class BoostersInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerBooster>();
        scene.Add<ShuffleController>();
        scene.Add<RentBoosterController>();
        scene.Add<UndoBoosterController>();
        scene.Add<FreeMoveBoosterController>();
        scene.Add<ShuffleBoosterController>();
        scene.Add<ReverseBoosterController>();
        scene.Add<HammerBoosterController>();
    }
}
