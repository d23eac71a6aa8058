/*
 * Wires the difficulty engine into a scene: the event bus first, then the resolver and the
 * controllers, then the debug panel, which is added hidden on its own canvas layer.
 */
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
        Canvas.Add("Difficulty panel", CanvasLayers.DifficultyPanel).Object.AddHidden<DDADebugPanelView>();
        // The info text is evaluated through a lambda, and without a controller its parts are
        // simply blank.
        scene.DebugSection("Difficulty")
            .Info(static () => $"Version {DDAState.Version}, {DDAController.Instance?.CurrentDifficulty}, "
                + $"{DDAController.Instance?.DebugHistory.UnreadActiveSettingsChangeCount} unread changes")
            .Button("Open difficulty panel", DDADebugPanelView.Open)
            .Button("Next difficulty", static () => DDAController.Instance?.CycleDifficultyFromDebugButton());
    }
}
