/*
 * Puts the themed picture and the loading bar on one canvas, then adds the splash's remote
 * configuration parts and the state reset.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>The first picture, while the game gets ready.</summary>
public static class SplashScene
{
    /// <summary>
    /// Must equal the name registered in VellacorGame: IsCurrentSplash compares against it, and a
    /// mismatch would stop the load of the game scene.
    /// </summary>
    public const string Name = "SplashScene";

    public static void Build(Scene scene)
    {
        var page = Canvas.Add("Splash").Object;
        page.Add<SplashSceneThemeChanger>();
        page.Add<SplashSceneLoadingBarController>();
        RemoteConfigInstaller.InstallInSplash(scene);
        scene.Add<GameStateResetController>();
    }
}
