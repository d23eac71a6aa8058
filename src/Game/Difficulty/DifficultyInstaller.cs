using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the difficulty engine to the level scene.</summary>
public static class DifficultyInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerDDA>();
        scene.Add<DDAResolver>();
        scene.Add<DDAController>();
        scene.Add<ChapterPerformanceController>();
    }
}
