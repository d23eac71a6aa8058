/*
 * Builds the booster part of a level scene in one call: the event manager and controllers, then
 * the hammer on a canvas of its own, then the buy menu, tutorials and shuffle animation as panels.
 * Nothing is wired together here; components such as ShuffleController and HammerController are
 * reached through their static Instance.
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
        scene.Add<BoosterActivationController>();
        scene.Add<BoostersController>();
        scene.Add<BoosterTargetRings>();
        // The hammer is a child of its canvas, so it can be switched on and off without touching
        // the canvas. It starts switched off.
        var hammer = Canvas.Add("Hammer", CanvasLayers.ResourceBar).Object.AddChild("Hammer");
        hammer.Add<HammerController>();
        hammer.SetActive(false);

        scene.AddPanel<BuyBoosterMenu>();
        scene.AddPanel<FreeMoveTutorial>();
        scene.AddPanel<HammerTutorial>();
        scene.AddPanel<ShuffleTutorial>();
        scene.AddPanel<ReverseTutorial>();
        scene.AddPanel<UndoTutorial>();
        scene.AddPanel<FreeMovePopupTutorial>();
        scene.AddPanel<HammerPopupTutorial>();
        scene.AddPanel<ReversePopupTutorial>();
        scene.AddPanel<ShuffleAnimation>();
    }
}
