using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the first-time tutorial to the level scene.</summary>
public static class TutorialInstaller
{
    public static void Install(Scene scene)
    {
        Canvas.Add("Tutorial", CanvasLayers.Tutorial).Object.Add<TutorialController>();
        scene.Add<ObjectiveTargetTutorialTrigger>();
    }
}
