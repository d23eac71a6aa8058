using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>The first picture, while the game gets ready.</summary>
public static class SplashScene
{
    public static void Build(Scene scene)
    {
        scene.Add<SplashSceneLoadingBarController>();
        scene.Add<RemoteConfigController>();
    }
}
