using Quenmarsh.Vellacor.Core;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>What lives as long as the program. It goes on to the splash screen at once.</summary>
public static class BootstrapScene
{
    public static void Build(Scene scene)
    {
        scene.Add<GameManager>();
        scene.Add<VersionController>();
        scene.Add<LogMessageListener>();
        scene.Add<UnsavedNotice>();
        scene.Add<PushNotificationManager>();
        LocalizationInstaller.Install(scene);
        PublisherInstaller.Install(scene);
        Scenes.Load("SplashScene");
    }
}
