using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the live calendar's tools and the shared reward popups to the level scene.</summary>
public static class LiveOpsInstaller
{
    public static void Install(Scene scene)
    {
        LiveOpsDebug.Install(scene);
    }
}
