using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds ads and their daily caps to the level scene.</summary>
public static class AdsInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<AdsController>();
        scene.Add<RVCapControllerForLevelCompleteReward>();
        scene.Add<RVCapControllerForRevive>();
    }
}
