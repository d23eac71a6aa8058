using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the difficulty engine to the level scene.</summary>
[StandIn("difficulty engine")]
public static class DifficultyInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerDDA>();
    }
}
