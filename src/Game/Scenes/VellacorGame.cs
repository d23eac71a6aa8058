/*
 * Registers the scenes, assembly and warm-ups with the engine. Level must stay third, since the
 * splash controller treats scene index 2 as the game scene.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>What the engine must know of this game.</summary>
public static class VellacorGame
{
    public static GameDefinition Definition { get; } = new(
        "Vellacor",
        [new("Bootstrap", BootstrapScene.Build), new("SplashScene", SplashScene.Build), new("Level", LevelScene.Build)],
        typeof(VellacorGame).Assembly)
    {
        WarmUps = LevelSceneWarmUps.All,
    };
}
