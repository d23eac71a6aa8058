using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>The first picture, while the game gets ready.</summary>
public static class SplashScene
{
    public static void Build(Scene scene)
    {
        var page = Canvas.Add("Splash").Object;
        page.Add<SplashSceneThemeChanger>();
        page.Add<SplashSceneLoadingBarController>();
        scene.Add<RemoteConfigController>();
        scene.Add<GameStateResetController>();
    }
}
