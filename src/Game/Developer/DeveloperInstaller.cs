using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the developer tools to the level scene. Their screens are only built in developer mode.</summary>
public static class DeveloperInstaller
{
    const string OverlayName = "Developer overlay";

    public static void Install(Scene scene)
    {
        scene.Add<GameHackController>();
        Canvas.Add("Developer panel", CanvasLayers.DeveloperPanel).Object.AddHidden<SettingsPanelController>();

        var overlay = Canvas.Add(OverlayName, CanvasLayers.DeveloperOverlay).Object.AddHidden<DeveloperOverlay>();
        var quickButtons = overlay.AddHidden<DeveloperQuickButtons>();
        quickButtons.SetActive(true);
        var levels = scene.Part<LevelManager>();
        levels.BuildTypeObjects.Add(overlay);
        levels.DebugButtonObjects.Add(quickButtons);
    }

    /// <summary>Keeps the developer buttons out of the gallery's pictures.</summary>
    public static void HideOverlay(Scene scene) => scene.Roots.First(static root => root.Name == OverlayName).Get<Canvas>()!.IsDrawn = false;
}
