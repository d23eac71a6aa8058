using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the language manager, unless an earlier scene has.</summary>
public static class LocalizationInstaller
{
    public static void Install(Scene scene)
    {
        if (LocalizationManager.Instance is null)
            scene.Add<LocalizationManager>();
    }
}
