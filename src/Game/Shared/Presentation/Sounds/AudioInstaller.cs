using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds sound effects and music to the level scene.</summary>
public static class AudioInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<AudioEventManager>();
        scene.Add<AudioController>();
    }
}
