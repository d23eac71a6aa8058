/*
 * Builds the visual layers around the table: backdrop, resource panel, page switching and reward
 * flights. It needs the PoolingManager in the scene beforehand, because the money flights register
 * their pools with it.
 */
using Quenmarsh.PoolingSystem;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the backdrop, the resource bar, reward flights and the screen switching to the level scene.</summary>
public static class PresentationInstaller
{
    public static void Install(Scene scene)
    {
        var backdrop = Picture.Add(Canvas.Add("Backdrop", CanvasLayers.Backdrop), new BackdropArt(Screen.Width, Screen.Height));
        // The backdrop covers the whole screen, so it must not take touches itself.
        backdrop.CatchesTouches = false;
        scene.Add<ThemeManager>().Backdrop = backdrop;
        Canvas.Add("Resources").Object.Add<ResourcePanelUI>();
        scene.Add<UIManager>();

        var flights = Canvas.Add("Flights", CanvasLayers.Flights).Object;
        flights.Add<IndicatorCanvas>();
        flights.Add<AfterMergeIndicatorsController>();
        flights.Add<MoneyVirtualController>().RegisterPools(scene.Part<PoolingManager>());
        scene.AddPanel<IAPPurchaseCompleted>();
    }
}
