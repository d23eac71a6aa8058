using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the boosters to the level scene.</summary>
public static class BoostersInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerBooster>();
        scene.Add<ShuffleController>();
    }
}
