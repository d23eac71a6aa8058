namespace Quenmarsh.Vellacor.Endless;

/// <summary>Adds the support desk to the level scene.</summary>
public static class SupportInstaller
{
    public static void Install(Scene scene) => scene.Add<SupportDeskManager>().Object.Add<LocalHelpPage>();
}
