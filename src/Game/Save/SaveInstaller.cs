using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds loading and saving to the level scene.</summary>
public static class SaveInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<SaveLoadController>();
        scene.Add<OldReceipts>();
    }
}
