/*
 * Adds the home page's event bus, controller and pipeline to the scene, then creates three
 * canvases for background, page and footer and hands them to UIManager. The canvases start
 * switched off, and background and footer controllers are added lazily.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the home page to the level scene. Its parts are built on the first visit.</summary>
public static class HomeInstaller
{
    const float FadeOutSeconds = 0.22f;

    public static void Install(Scene scene)
    {
        // MainPageController listens to this bus as soon as it becomes active, so the bus is added
        // before it.
        scene.Add<MainPageEventManager>();
        scene.Add<MainPageController>();
        scene.Add<MainPageEventPipelineManager>();

        var screens = scene.Part<UIManager>();
        screens.HomepageBackgroundMeta = AddCanvas("Home background", CanvasLayers.Pages);
        screens.HomepageBackgroundMeta.AddLazy<HomepageBackgroundMetaController>();
        screens.MainMenuCanvas = AddCanvas("Home page", CanvasLayers.Pages);
        LiveOpsInstaller.LimitColumns(screens.MainMenuCanvas.Add<HomePage>());
        screens.FooterCanvas = AddCanvas("Home footer", CanvasLayers.HomeFooter);
        screens.FooterCanvas.AddLazy<MainPageFooterUIController>();
        AddDebugSection(scene);
    }

    static void AddDebugSection(Scene scene)
    {
        var section = scene.DebugSection("Home page")
            .Info(static () => MainPageEventPipelineManager.Instance?.GetCanSkipBlockReason() ?? "")
            .Button("Play token pop-ins", LiveOpsPopInAnimation_SO.Test)
            .Button("Next background", static () => TheCreated<HomepageBackgroundMetaController>()?.ChangeBackgroundByButton(1));
        foreach (var type in Enum.GetValues<DDA_LevelDifficultyType>())
        {
            // The start must differ from the target or there would be no change to see: Normal is
            // reached from Hard, the others from Normal.
            var from = type == DDA_LevelDifficultyType.Normal ? DDA_LevelDifficultyType.Hard : DDA_LevelDifficultyType.Normal;
            section.Button($"Play button: {from} to {type}", () => TheCreated<MainPageUIController>()?.PreviewPlayButtonTransition(from, type));
        }
    }

    static SceneObject AddCanvas(string name, int order)
    {
        var canvas = Canvas.Add(name, order).Object;
        // Switched off before the fade is attached, so the new canvas starts hidden. Later it
        // appears at once and takes 0.22 seconds to go.
        canvas.SetActive(false);
        Kit.Fade(canvas, FadeOutSeconds, inSeconds: 0);
        return canvas;
    }
}
